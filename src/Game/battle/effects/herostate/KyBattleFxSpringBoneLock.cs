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
        SpringBone[] bones = GetComponentsInChildren<SpringBone>(true);
        foreach (StateEvent rule in m_lockEvents)
        {
            rule.HashNames();
            rule.LockSpringBones = [.. rule.LockSpringBones.Union(bones.Where(bone => rule.BoneNames.Contains(bone.Name)))];
        }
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

        /// <summary>More bones, by name: a kit's template is written before the model has any to point at.</summary>
        public string[] BoneNames = [];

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
