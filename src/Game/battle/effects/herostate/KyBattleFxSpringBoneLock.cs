namespace Vandrix;

/// <summary>On a hero's model: keeps hair or cloth from swinging in the states whose clips pose it.</summary>
public sealed class KyBattleFxSpringBoneLock : Component, IHeroComponent
{
    public StateEvent[] m_lockEvents = [];

    private KyBattleHero? m_heroWorkHolder;
    private HeroMoment m_lastMoment;

    public void Initialize(int heroId, int heroVariation)
    {
        m_heroWorkHolder = Transform.Parent != null ? Transform.Parent.GetComponent<KyBattleHero>() : null;
        foreach (StateEvent rule in m_lockEvents) rule.HashNames();
    }

    protected override void FrameStep() => UpdateState();

    private void UpdateState()
    {
        if (m_heroWorkHolder == null) return;
        var moment = HeroMoment.Of(m_heroWorkHolder, m_heroWorkHolder);
        if (moment == m_lastMoment) return;
        m_lastMoment = moment;
        foreach (StateEvent rule in m_lockEvents) rule.Switch(rule.IsWanted(moment));
    }

    /// <summary>Some bones, and when they are locked.</summary>
    [TemplateRecord]
    public sealed class StateEvent : HeroStateRule
    {
        public SpringBone[] LockSpringBones = [];

        protected override void OnActivated()
        {
            foreach (SpringBone bone in LockSpringBones) bone.Lock();
        }

        protected override void OnDeactivated()
        {
            foreach (SpringBone bone in LockSpringBones) bone.Unlock();
        }
    }
}
