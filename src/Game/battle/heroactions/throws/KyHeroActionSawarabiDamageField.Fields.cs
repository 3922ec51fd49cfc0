/*
 * Decides whom the strip's trigger strikes, how often and with which effects. The shared base
 * strikes on entry and at every interval and builds the attack, while the derived fields pick
 * valid targets and an effect list. For heroes that list depends on where they stand relative to
 * the transporter, which the damage field hands over after Initialize. The push is written anew
 * for each use by SetTransportParamBuffer.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// Whom the strip hurts, and whom it carries along.
public sealed partial class KyHeroActionSawarabiDamageField
{
    /// <summary>Strikes whoever comes in, and again at every interval.</summary>
    public abstract class StripField<T> : KyBattleSkillFieldBase<T, bool> where T : Component
    {
        protected KyBattleHeroControl heroControl = null!;
        private KySkillParamGrowth skillParamGrowth = null!;
        /// <summary>
        /// Scratch list that the power calculation needs by reference; Strike empties it first so
        /// that entries don't pile up from hit to hit.
        /// </summary>
        private List<float>? dummyParam = [];
        private float damageInterval;

        protected KyMasterDataCardSkillRecord Record => skillParamGrowth.SkillParamLink!;

        public virtual void Initialize(KyBattleHeroControl ctrl, KySkillParamGrowth growth)
        {
            heroControl = ctrl;
            skillParamGrowth = growth;
            damageInterval = SkillInterval.Of(growth.Skill03Param02);
        }

        protected abstract void SendDamage(T target);

        protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper) => SendDamage(targetObjectWrapper.TargetObject);

        protected override void FrameStep()
        {
            base.FrameStep();
            // Catches up on whole intervals and keeps the rest: with an interval of 0.5 and a time
            // of 1.2, the target is struck twice and 0.2 remains. The interval has to be above
            // zero, or the loop would not end.
            foreach (ObjectWrapper inside in Wrappers)
                for (; inside.Time >= damageInterval; inside.Time -= damageInterval) SendDamage(inside.TargetObject);
        }

        /// <summary>
        /// Turns away the dead, and everyone as long as no hero is set. TARGET_FRIEND includes the
        /// hero itself, TARGET_EXCEPT_SELF takes both sides, and a target kind not listed lets
        /// everyone through.
        /// </summary>
        protected bool IsMeant(KyBattleObject target) => heroControl != null && target.Hp > 0 && (MASTER_CARD_ID)Record.target switch
        {
            TARGET_ENEMY => target.GroupId != heroControl.Hero.GroupId,
            TARGET_FRIEND => target.GroupId == heroControl.Hero.GroupId,
            TARGET_ME => target == heroControl.Hero,
            TARGET_EXCEPT_SELF => target != heroControl.Hero,
            _ => true,
        };

        /// <summary>
        /// The hero counts as the attacker, and from_pos is its present place, not the strip's. The
        /// power is worked out anew for each hit.
        /// </summary>
        protected void Strike(KyBattleObject target, List<float> effects)
        {
            if (heroControl == null || target == null) return;
            var attack = new AttackParam
            {
                owner = heroControl.Hero,
                sender = heroControl.Hero,
                attr = ATK_ATTR.HERO_ACTION | ATK_ATTR.DAMAGE_SKILL,
                param = effects,
                from_pos = heroControl.Transform.Position,
                to_pos = target.Transform.Position,
                hit_pos = target.GetHitPosition(),
            };
            dummyParam?.Clear();
            attack.SetAndClampPower(
                KyBattleUtility.CalcSkillPower(heroControl.BattlePlayer, Record, skillParamGrowth, 1, ref dummyParam, ATK_ATTR.NONE));
            KyBattleController.NotifyAttack(heroControl, target, ref attack, null);
        }
    }

    /// <summary>Carries the heroes at the front along, and only hurts those behind it.</summary>
    public sealed class SawarabiField : StripField<KyBattleHeroControl>
    {
        internal KyHeroActionSawarabiTransporter? _transporter;
        private List<float> paramBuffer = [], transportBuffer = [];

        public override void Initialize(KyBattleHeroControl ctrl, KySkillParamGrowth growth)
        {
            base.Initialize(ctrl, growth);
            paramBuffer = [Record.id];
        }

        /// <summary>
        /// Makes a new list instead of emptying the old one, so an attack that still holds the
        /// former list keeps its direction. The direction stays as given here, even if the hero
        /// turns while the strip rolls.
        /// </summary>
        public void SetTransportParamBuffer(Vector3 dir, float speed)
        {
            transportBuffer = [];
            transportBuffer.AddEffect(SKILL_PUSH_OVER_WRITE, dir.X, dir.Y, dir.Z, speed);
            transportBuffer.AddEffect(SKILL_LARGE_DAMAGE);
            transportBuffer.Add(Record.id);
        }

        protected override bool IsValidTarget(KyBattleHeroControl targetObject) => IsMeant(targetObject.Hero);

        protected override void SendDamage(KyBattleHeroControl target)
        {
            if (target == null) return;
            // Measured in the transport point's own space, where Z runs along the strip. With the
            // point 5 along it, a hero at 5.5 has Z 0.5 and is carried, while one at 4 has Z -1
            // and is only hurt. Once the transporter stops pushing, nobody is carried.
            bool isCarried = _transporter != null && _transporter.IsEnablePushAttack
                && _transporter.TransportPoint.Transform.InverseTransformPoint(target.Transform.Position).Z >= 0;
            Strike(target.Hero, isCarried ? transportBuffer : paramBuffer);
        }
    }

    /// <summary>Knocks the lobby's loose things about.</summary>
    public sealed class SawarabiFieldForLobbyReact : StripField<KyLobbyReactObject>
    {
        private List<float> transportBuffer = [];

        public override void Initialize(KyBattleHeroControl ctrl, KySkillParamGrowth growth)
        {
            base.Initialize(ctrl, growth);
            // Holds no direction or speed, so it can be built once and used for every strip.
            transportBuffer = EffectList.Of(SKILL_LARGE_DAMAGE, Record.id, p2: 1);
        }

        protected override bool IsValidTarget(KyLobbyReactObject targetObject) => IsMeant(targetObject);
        protected override void SendDamage(KyLobbyReactObject target) => Strike(target, transportBuffer);
    }
}
