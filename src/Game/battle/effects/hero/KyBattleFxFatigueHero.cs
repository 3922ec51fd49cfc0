namespace Vandrix;

/// <summary>Tires its hero in some states and rests it in others, and tells the animator how tired it is.</summary>
public sealed class KyBattleFxFatigueHero : Component
{
    public enum FatigueType { Recovery = 0, Fatigue = 1 }

    /// <summary>What some states do.</summary>
    [TemplateRecord]
    public sealed class MotionParam
    {
        public string[] motionNames = [];

        /// <summary>It holds in all states but those.</summary>
        public bool isExclusive;

        /// <summary>A second.</summary>
        public float wight = 1;

        public FatigueType type;
        internal HashSet<int> motionHashs = [];
    }

    public MotionParam[] m_motions = [];
    public float m_fatigueMin, m_fatigueMax = 100;

    private KyBattleHero? m_hero;
    private float m_fatigue;

    protected override void StartStep()
    {
        m_hero = GetComponent<KyBattleHero>();
        foreach (MotionParam motion in m_motions) motion.motionHashs = [.. motion.motionNames.Select(Animator.StringToHash)];
    }

    protected override void FrameStep()
    {
        if (m_hero == null || !m_hero.IsReady()) return;
        int state = m_hero.GetStateHash();
        foreach (MotionParam motion in m_motions)
        {
            if (motion.motionHashs.Contains(state) == motion.isExclusive) continue;
            m_fatigue += KyGameTimer.Game.deltaTime * (motion.type == FatigueType.Fatigue ? motion.wight : -motion.wight);
            if (m_hero.IsDeading()) m_fatigue = 0;
            m_fatigue = Math.Clamp(m_fatigue, m_fatigueMin, m_fatigueMax);
            m_hero.SetFatigue(m_fatigue);
        }
    }
}
