namespace Vandrix;

/// <summary>Switches parts of an effect by what its owner does, and whom it is aimed at.</summary>
public sealed class KyBattleFxCustomOnOff : Component
{
    public PlayMode m_PlayMode;
    public Condition[] m_Conditions = [];

    /// <summary>When the conditions are looked at: as the effect is made, at its start, in every frame, or when code says so.</summary>
    public enum PlayMode { HeroEffect, Start, Update, Manual }

    public KyBattleObject? Owner { get; set; }
    public KyBattleObject? Target { get; set; }

    public void Play()
    {
        KyBattleHeroControl? owner = Companion.ControlOf(Owner);
        foreach (Condition condition in m_Conditions)
            if (condition.target != null) Apply(condition, condition.target, owner);
    }

    protected override void StartStep()
    {
        if (m_PlayMode == PlayMode.Start) Play();
    }

    protected override void FrameStep()
    {
        if (m_PlayMode == PlayMode.Update) Play();
    }

    private void Apply(Condition condition, SceneObject part, KyBattleHeroControl? owner)
    {
        switch (condition.type)
        {
            case Condition.Type.EagleCoopAttack:
                part.SetActive(IsEagleUponTarget(owner) == condition.flag);
                break;
            case Condition.Type.EagleCoopSpecialSkill:
                part.SetActive(WasEagleAfterTarget(owner) == condition.flag);
                break;
            case Condition.Type.RevengeCounterAttack when owner != null && condition.targetParticle != null:
                if (KyHeroActionRevengeCounter.GetCurrentRevengeCounter(owner) is not { } counter) break;
                float ratio = MathF.Min(1, (float)counter.getCurrentCumulatedDamage() / owner.Hero.MaxHp);
                condition.targetParticle.StartSpeed = condition.value + ratio * condition.growValue;
                break;
            case Condition.Type.VarudiruDashStart when owner != null && !owner.IsInputDash && condition.targetInOut != null:
                condition.targetInOut.PlayOut(false, 0, false);
                break;
        }
    }

    private bool IsEagleUponTarget(KyBattleHeroControl? owner) =>
        KyHeroActionEagleControl.EagleOf(owner) is var eagle && eagle != null
        && eagle.CurrentState == KyHeroActionEagle.State.NearAttack && eagle.Enemy != null && eagle.Enemy.Hero == Target;

    private bool WasEagleAfterTarget(KyBattleHeroControl? owner) =>
        KyHeroActionEagleControl.EagleOf(owner) is var eagle && eagle != null
        && Target != null && Target != Owner && eagle.TargetAsOfSpecialSkill == Target;

    /// <summary>What switches a part. Without a target it is skipped, whatever its type.</summary>
    [TemplateRecord]
    public sealed class Condition
    {
        public SceneObject? target;
        public ParticleSystem? targetParticle;
        public KyBattleFxInOutEffect? targetInOut;
        public Type type;

        /// <summary>Whether the target shows while the condition holds; or the particles' speed, and what revenge adds.</summary>
        public float value, growValue;

        public enum Type { None, EagleCoopAttack, EagleCoopSpecialSkill, RevengeCounterAttack, VarudiruDashStart }

        public bool flag => !Maths.Approximately(value, 0);
    }
}
