namespace Vandrix;

/// <summary>Once charged, gives the row's effects to those in range at every interval, and one of them to the hero alone.</summary>
/// <param name="selfBuffIndex">the slot, from 1, that is the hero's own; 0 for none</param>
public sealed class KyHeroActionContinueBuff(float interval, float chargeTime, int selfBuffIndex, KySkillParamGrowth skillParamGrowth)
    : HeldHeroAction
{
    private readonly float interval = SkillInterval.Of(interval);
    private float currentChargeTime, elapsedTimeForInterval;
    private bool isCharged;
    private AttackParam attackParam, selfAttackParam;

    /// <summary>One hero's ring, while it reaches somebody and while it does not.</summary>
    private KyBattleFxInOutEffect? rinActiveEffect, rinInactiveEffect;

    public override bool IsChargeComplete => IsStarted && currentChargeTime >= chargeTime;

    public override void Initialize()
    {
        List<float> forOthers = [], forSelf = [];
        float lastValue = 0;
        for (int index = 0; index < KyGameDefine.SKILL_TYPE_MAX; index++)
        {
            KySkillParamGrowth.Parameter effect = skillParamGrowth.EffectAt(index);
            bool isOwn = index + 1 == selfBuffIndex;
            (isOwn ? forSelf : forOthers).AddEffect(effect);
            if (!isOwn) lastValue = effect.param1;
        }
        if (heroControl.Is(MASTER_HERO_ID.LN00)) forOthers.AddEffect(MASTER_CARD_ID.SKILL_NELO_HA_EFFECT, lastValue);
        attackParam = NewAttack(ATK_ATTR.NONE, [.. forOthers, Record.id]);
        selfAttackParam = NewAttack(ATK_ATTR.NONE, [.. forSelf, Record.id]);
        attackParam.from_pos = selfAttackParam.from_pos = Position;

        if (!heroControl.Is(MASTER_HERO_ID.RN00)) return;
        rinActiveEffect = CreateRing("fx_rn00_action_area01");
        rinInactiveEffect = CreateRing("fx_rn00_action_area00");
    }

    public override void Dispose()
    {
        if (rinActiveEffect != null) EngineObject.Destroy(rinActiveEffect.SceneObject);
        if (rinInactiveEffect != null) EngineObject.Destroy(rinInactiveEffect.SceneObject);
        base.Dispose();
    }

    protected override void StartInternal()
    {
        SetAllChargeEffectEnabled(true);
        currentChargeTime = elapsedTimeForInterval = 0;
        isCharged = false;
        ShowRings(active: false, inactive: true);
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        currentChargeTime += elapsedTime;
        elapsedTimeForInterval += elapsedTime;
        if (!isCharged)
        {
            if (currentChargeTime < chargeTime) return;
            isCharged = true;
            ShowActionRange();
            elapsedTimeForInterval = interval;
            CountUse();
        }
        for (; elapsedTimeForInterval >= interval; elapsedTimeForInterval -= interval)
        {
            List<KyBattleObject> targets = GetAffectObjects();
            foreach (KyBattleObject target in targets) Send(target, attackParam);
            if (selfBuffIndex != 0) Send(Hero, selfAttackParam);
            ShowRings(active: targets.Count > 0, inactive: targets.Count == 0);
        }
    }

    protected override void CancelInternal()
    {
        SetAllChargeEffectEnabled(false);
        HideActionRange();
        ShowRings(active: false, inactive: false);
    }

    private KyBattleFxInOutEffect? CreateRing(string name)
    {
        var ring = SkillFx.Under(Hero.Transform, name).Part<KyBattleFxInOutEffect>();
        if (ring == null) return null;
        ring.DestroyWhenOut = ring.InactivateInsteadDestroyWhenOut = true;
        ring.PlayOut(true, 0, false);
        return ring;
    }

    private void ShowRings(bool active, bool inactive)
    {
        Show(rinActiveEffect, active);
        Show(rinInactiveEffect, inactive);

        static void Show(KyBattleFxInOutEffect? ring, bool isShown)
        {
            if (ring == null) return;
            if (isShown) ring.PlayIn(false);
            else ring.PlayOut(false, 0, false);
        }
    }
}
