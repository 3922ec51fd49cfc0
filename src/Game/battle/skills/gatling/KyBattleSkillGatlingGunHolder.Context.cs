using battle;

namespace Vandrix;

public sealed partial class KyBattleSkillGatlingGunHolder
{
    /// <summary>All in which guns differ. The owner keeps it, and what the owner changes counts at once.</summary>
    public sealed class KyBattleSkillGatlingGunContext
    {
        public required KyBattleHeroControl HeroControl { get; set; }
        public required KySkillParamGrowth SkillParamGrowth { get; set; }

        /// <summary>Of the search for the wall, which begins so high above the holder.</summary>
        public float CastRadius { get; set; }
        public float CastStartHeight { get; set; }

        /// <summary>Half the stream's height.</summary>
        public float OverwrapRadius { get; set; }
        public float DamageInterval { get; set; }

        /// <summary>Between the two distances the damage falls from all to the value.</summary>
        public float DamageReductionMinDistance { get; set; }
        public float DamageReductionMaxDistance { get; set; }
        public float DamageReductionValue { get; set; }
        public ATK_ATTR AttackAttribute { get; set; }
        public ATK_ATTR_2 AttackAttribute2 { get; set; }
        public int CardId { get; set; }

        /// <summary>The power of a hit; below 0 it is worked out for each one.</summary>
        public int FixedDamageAmount { get; set; }

        /// <summary>The time between hits is the owner's own, with its hit stops and spells.</summary>
        public bool UseHeroDeltaTime { get; set; }

        /// <summary>Where the stream meets the wall, and on each hero in it.</summary>
        public string EntityHitEffectName { get; set; } = "";
        public string HeroHitEffectName { get; set; } = "";
        public string LauncherEffectName { get; set; } = "";
        public string? MuzzleFlashEffectName { get; set; }
        public string DestroyEffectName { get; set; } = "";

        /// <summary>The muzzles; without any the stream begins at the holder.</summary>
        public Transform?[]? EmitTransforms { get; set; }
        public Vector3 EmitOffset { get; set; }

        /// <summary>Kept, since the skill lets go of its row at the battle's end before the guns are gone.</summary>
        public KyMasterDataCardSkillRecord Record => field ??= SkillParamGrowth.SkillParamLink!;

        /// <summary>The share of the power that is left so far along the stream.</summary>
        public float RateAt(float distance)
        {
            if (distance >= DamageReductionMaxDistance || DamageReductionMaxDistance <= 0) return DamageReductionValue;

            float fallen = Maths.InverseLerp(DamageReductionMinDistance, DamageReductionMaxDistance, distance);
            return distance >= DamageReductionMinDistance ? Maths.Lerp(1, DamageReductionValue, fallen) : 1;
        }
    }
}
