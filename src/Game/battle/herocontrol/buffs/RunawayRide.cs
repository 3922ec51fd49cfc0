/*
 * Stages a ride on a machine and its violent end. Start attaches two tracked effects and a looping
 * sound to the rider and sets the machine moving; End removes them again and plays the explosion;
 * Wreck deals the rider the damage. The class keeps no state: End finds what Start began only by
 * the shared effect names and sound name.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The card whose machine runs away with the hero until it meets a wall.</summary>
internal static class RunawayRide
{
    private const string RideEffect = "rupoRunChainSaw", TrailEffect = "rupoRunChainSaw02", Sound = "se_game_skill_chainsaw_loop";
    private const float WreckSeconds = 999, WreckShare = 99999;

    public static void Start(KyBattleHeroControl rider)
    {
        Transform body = rider.Transform;
        var ride = rider.Effect.TrackInWorld(RideEffect, "fx_skill_chainsaw", body.Rotation, FollowFlag.All).Part<KyBattleFxRideObject>();
        rider.Effect.TrackInWorld(TrailEffect, "fx_skill_chainsaw02", body.Rotation, FollowFlag.All);
        KyAudioManager.PlaySe3D(Sound, body.Position, 0, 0, true, true, body);
        // Effects and sound are already running here and still need End; only the coupling of hero
        // and camera is left out.
        if (ride == null) return;
        // The camera goes along only on the client whose camera follows this rider; elsewhere the
        // ride gets null.
        Transform? camera = KyBattleController.IsPlayerCameraOwner(rider) ? KyBattleController.GetBattleCameraBaseTransform() : null;
        ride.Ride(rider.Hero.m_heroAnim.Transform, camera, true);
    }

    /// <summary>The machine has thrown the hero off, and goes on without it.</summary>
    public static void End(KyBattleHeroControl rider)
    {
        rider.Effect.RemoveTrackableEffect(RideEffect);
        rider.Effect.RemoveTrackableEffect(TrailEffect);
        SkillFx.At(rider.Transform.Position, rider.Transform.Rotation, "fx_skill_chainsaw04");
        KyAudioManager.PlaySe3D("se_game_skill_chainsaw_explode", rider.Transform.Position);
        KyAudioManager.StopSe(Sound);
    }

    /// <summary>What the end costs the hero.</summary>
    public static void Wreck(KyBattleHeroControl rider, KyBattleObjectBuffDebuff ride)
    {
        KyBattleHero hero = rider.Hero;
        AttackParam crash = ride.additionalAttackParam;
        // The power is the hero's present Hp less a whole number of MaxHp: 800 Hp and a Param4 of
        // 0 give 800. The cast to float comes before the product, which therefore cannot wrap
        // around as an int.
        crash.SetAndClampPower(hero.Hp - (float)hero.MaxHp * (int)ride.Param4);
        hero.SendAttack(ref crash);

        // The lasting damage is put together here and not read from the card's record, which lends
        // only its area shape and category, or 0 for each without a record.
        var effect = new KySkillParamGrowth.Parameter
        {
            skillType = (int)SKILL_DAMAGE_OVER_TIME_SUICIDE,
            param1 = WreckSeconds,
            param2 = WreckShare
        };
        KyMasterDataCardSkillRecord? record = ride.ParamLink?.SkillParamLink;
        KyBattleObjectBuffDebuff? wreck = KyBattleUtility.CreateBattleObjectBuffDebuffFromSkill(
            hero.GetBuffDebuffIndex(), ride.ParamLink, ref effect, rider.UserId, EBuffDebuffArea.Personal, record?.area_shape ?? 0, null,
            record?.category ?? 0, ESkillSourceType.Card, rider);
        // Set before the entry is added, so that it carries the crash as its attack from the
        // start; skipped when no entry was made.
        wreck?.additionalAttackParam = crash;
        hero.AddBuffDebuff(wreck);
    }
}
