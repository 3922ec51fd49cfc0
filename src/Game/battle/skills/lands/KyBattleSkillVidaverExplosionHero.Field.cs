/*
 * Strikes enemy heroes in a blast's area when they enter and again after each full interval.
 * Initialze must follow the adding of the component: it reads the interval, the falloff and the
 * span of time from the skill, and works out the power once for all hits. IsValidTarget holds the
 * rule of who can be struck and when, and SendDamage turns each hit into an attack that weakens
 * with the distance.
 */
using battle;

namespace Vandrix;

public sealed partial class KyBattleSkillVidaverExplosionHero
{
    /// <summary>
    /// For a short time it strikes the enemies inside through every defence, the harder the nearer they are to its middle.
    /// </summary>
    public sealed class KyBattleSkillVidaverExplosionField : KyBattleSkillFieldBase<KyBattleHeroControl, bool>
    {
        /// <summary>
        /// Used both for working out the power and for the attack itself, so the two must stay the
        /// same.
        /// </summary>
        private const ATK_ATTR attackAttribute = ATK_ATTR.DAMAGE_SKILL | ATK_ATTR.SKILL | ATK_ATTR.SPECIAL | ATK_ATTR.PENETRATION;

        private KyBattleHeroControl? heroControl;
        private float interval = 0.5f, damageEndTime = 3, range, localElapsedTime;

        /// <summary>The share of the damage that is left at the edge.</summary>
        private float damageReductionRatio = 1;

        private Vector3 position;
        private int damageAmount;
        private List<float>? paramsBuffer = [];

        public float DamageStartTime { get; private set; } = 2;

        public void Initialze(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth, Vector3 position, float range)
        {
            this.heroControl = heroControl;
            this.position = position;
            this.range = range;
            localElapsedTime = 0;
            KyMasterDataCardSkillRecord record = skillParamGrowth.SkillParamLink!;
            int slot = record.GetSkillIndex(MASTER_CARD_ID.SKILL_HERO_EXPLOSION);
            // Slots count from 1, and 0 means that the skill has no such effect. The times then
            // stay as they were and no power is worked out.
            if (slot == 0) return;

            KySkillParamGrowth.Parameter blast = skillParamGrowth.EffectAt(slot - 1);
            interval = SkillInterval.Of(blast.param1);
            damageReductionRatio = blast.param2;
            DamageStartTime = blast.param3;
            damageEndTime = blast.param4;
            // A new list for each start, since the attacks are handed this very list.
            paramsBuffer = [];
            damageAmount =
                KyBattleUtility.CalcSkillPower(heroControl.BattlePlayer, record, skillParamGrowth, 1, ref paramsBuffer, attackAttribute);
        }

        protected override bool IsValidTarget(KyBattleHeroControl targetObject) =>
            heroControl != null && !targetObject.IsDead && targetObject.Hero.GroupId != heroControl.Hero.GroupId
            && localElapsedTime >= DamageStartTime && localElapsedTime < damageEndTime;

        protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper) => SendDamage(targetObjectWrapper.TargetObject);

        protected override void FrameStep()
        {
            base.FrameStep();
            localElapsedTime += KyGameTimer.Obj.deltaTime;
            // Subtracting keeps the remainder: with an interval of 0.5, a time of 1.2 gives two
            // hits and leaves 0.2. The interval must be above zero, or the loop would not end.
            foreach (ObjectWrapper inside in Wrappers)
                for (; inside.Time >= interval; inside.Time -= interval) SendDamage(inside.TargetObject);
        }

        private void SendDamage(KyBattleHeroControl targetHeroControl)
        {
            if (heroControl == null || targetHeroControl == null) return;
            KyBattleHero target = targetHeroControl.Hero;
            var attack = new AttackParam
            {
                owner = heroControl.Hero,
                sender = heroControl.Hero,
                attr = attackAttribute,
                param = paramsBuffer,
                hit_pos = target.GetHitPosition(),
                from_pos = position,
                to_pos = target.Transform.Position,
            };
            // With a damage of 1000, a range of 30 and a share of 0.4, a hero 15 away gives 0.5
            // here, so the factor is 0.7 and the power 700.
            float outward = Maths.InverseLerp(0, range, Vector3.Distance(target.Transform.Position, position));
            attack.SetAndFixOverflowPower(damageAmount * Maths.Lerp(1, damageReductionRatio, outward));
            KyBattleController.NotifyAttack(heroControl, target, ref attack, null);
        }
    }
}
