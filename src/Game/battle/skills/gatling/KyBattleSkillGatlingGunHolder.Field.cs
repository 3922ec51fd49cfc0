/*
 * Turns the heroes inside the stream's box into attacks and hit effects. The base class keeps one
 * wrapper for each hero: OnObjectEnter sends the first hit and attaches an effect, and FrameStep
 * then moves the effects and sends the hits that have come due. Initialize must come first, since
 * the context gives the interval, the power and the effect name. The holder sizes the box and sets
 * EffectPositionLocalYOffset.
 */
namespace Vandrix;

public sealed partial class KyBattleSkillGatlingGunHolder
{
    /// <summary>The stream's volume. It hits a hero who enters at once, then at its interval, and shows an effect on each.</summary>
    public sealed class KyBattleSkillGatlingGunField : GatlingField<KyBattleFxInOutEffect>
    {
        /// <summary>The stream's height above the field.</summary>
        [NotInTemplate] public float EffectPositionLocalYOffset;

        private List<float>? dummyParameterBuffer = [];
        private List<float> parameterBuffer = [];

        public void Initialize(KyBattleSkillGatlingGunContext context)
        {
            this.context = context;
            parameterBuffer = [context.Record.id];
            // Written back into the context, because UpdateLocalDamage reads the interval from
            // there each frame.
            context.DamageInterval = SkillInterval.Of(context.DamageInterval);
            if (context.UseHeroDeltaTime) ExternalTimer = context.HeroControl.Hero;
        }

        public void SendDamage(KyBattleHero target)
        {
            var attack = new AttackParam
            {
                owner = context.HeroControl.Hero,
                sender = context.HeroControl.Hero,
                attr = context.AttackAttribute,
                attr2 = context.AttackAttribute2,
                param = parameterBuffer,
                from_pos = Transform.Position,
                to_pos = target.Transform.Position,
                hit_pos = target.GetHitPosition(),
                card_id = context.CardId,
            };
            // Only the distance along the stream counts, and a hero behind the field counts as 0.
            // With distances 4 and 10, a value of 0.5 and a fixed 200, a hero 7 ahead takes 0.75 *
            // 200 = 150.
            attack.SetAndClampPower(PowerAt(context.RateAt(MathF.Max(0, DistanceAhead(target)))));
            KyBattleController.NotifyAttack(context.HeroControl, target, ref attack, null);
        }

        public void UpdateEffectPositions()
        {
            foreach (ObjectWrapper wrapper in Wrappers)
            {
                if (wrapper.Data == null || wrapper.TargetObject == null) continue;

                KyBattleHero hero = HeroOf(wrapper);
                // The radius is taken off so that the effect sits on the hero's near side: 5 ahead
                // with radius 0.5 gives 4.5.
                Vector3 ahead = Transform.Forward * MathF.Max(0, DistanceAhead(hero) - hero.Radius);
                wrapper.Data.Transform.Position = Transform.Position + ahead + Transform.Up * EffectPositionLocalYOffset;
                wrapper.Data.Transform.Rotation = Transform.Rotation;
            }
        }

        public void UpdateLocalDamage()
        {
            foreach (ObjectWrapper wrapper in Wrappers)
            {
                // A long frame gives several hits and the rest is kept: at 0.5 with an interval of
                // 0.2 it hits twice and leaves 0.1. The interval must be above 0 for this to end.
                for (; wrapper.Time >= context.DamageInterval; wrapper.Time -= context.DamageInterval)
                    if (wrapper.TargetObject != null) SendDamage(HeroOf(wrapper));
            }
        }

        protected override void FrameStep()
        {
            base.FrameStep();
            UpdateEffectPositions();
            UpdateLocalDamage();
        }

        protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper)
        {
            // Lets go of an effect still held by the wrapper, which would otherwise lose its only
            // reference below.
            OnObjectExit(targetObjectWrapper);
            SendDamage(HeroOf(targetObjectWrapper));
            targetObjectWrapper.Data =
                GetInOutEffectComponent(SkillFx.At(Transform.Position, Transform.Rotation, context.HeroHitEffectName));
            if (targetObjectWrapper.Data != null) targetObjectWrapper.Data.PlayIn(reset: true);
            UpdateEffectPositions();
        }

        protected override void OnObjectExit(ObjectWrapper targetObjectWrapper)
        {
            Hide(targetObjectWrapper.Data);
            // Once dropped, the effect is no longer moved and plays out where it last stood.
            targetObjectWrapper.Data = null;
        }

        private static KyBattleHero HeroOf(ObjectWrapper wrapper) => wrapper.TargetObject.HeroControl!.Hero;
        private float DistanceAhead(KyBattleHero hero) => Vector3.Dot(Transform.Forward, hero.Transform.Position - Transform.Position);

        private float PowerAt(float rate)
        {
            // A fixed 0 is an amount too. Only below 0 is the power worked out from the owner's
            // strength at this hit, with the rate already in it.
            if (context.FixedDamageAmount >= 0) return rate * context.FixedDamageAmount;

            dummyParameterBuffer?.Clear();
            return KyBattleUtility.CalcSkillPower(
                context.HeroControl.BattlePlayer, context.Record, context.SkillParamGrowth, rate, ref dummyParameterBuffer, 0);
        }
    }
}
