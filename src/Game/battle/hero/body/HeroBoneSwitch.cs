namespace Vandrix;

/// <summary>Hides or shows bones of a hero for as long as it is in a state, a mode or a level, however that comes to an end.</summary>
public sealed class HeroBoneSwitch : Component
{
    public List<Rule> Rules = [];

    private KyBattleHero m_hero = null!;

    protected override void CreationStep()
    {
        m_hero = GetComponent<KyBattleHero>()!;
        foreach (Rule rule in Rules) rule.StateHashes = Array.ConvertAll(rule.States, Animator.StringToHash);
    }

    /// <summary>All that end go first, so that one rule can take a bone over from another.</summary>
    protected override void FrameStep()
    {
        if (!m_hero.IsReady()) return;
        foreach (Rule rule in Rules)
        {
            if (!rule.IsInForce || Holds(rule)) continue;
            rule.IsInForce = false;
            m_hero.HeroAnimation.ClearBoneScale(rule.Bone);
        }
        foreach (Rule rule in Rules)
        {
            if (rule.IsInForce || !Holds(rule)) continue;
            rule.IsInForce = true;
            m_hero.HeroAnimation.SetBoneScale(rule.Bone, new Vector3(rule.Scale));
        }
    }

    private bool Holds(Rule rule)
    {
        if (rule.Mode >= 0 && m_hero.param_mode_change != rule.Mode) return false;
        if (rule.Level >= 0 && (m_hero.int_hero_custom_level != rule.Level || m_hero.IsSpecialSkillStart())) return false;
        if (rule.States.Length == 0) return true;
        if (Array.IndexOf(rule.StateHashes, m_hero.GetStateHash()) < 0) return false;
        float played = m_hero.GetAnimatonNormalizedTime();
        return played >= rule.From && played < rule.To;
    }

    /// <summary>The scale that a bone has while all that the rule tells is so.</summary>
    [TemplateRecord]
    public sealed class Rule
    {
        public string Bone = "";
        public float Scale;
        public string[] States = [];

        /// <summary>In passes of the state's clip.</summary>
        public float From, To = float.MaxValue;

        /// <summary>Below 0: any. A level shows only after the close-up with which the special that brings it begins.</summary>
        public int Mode = -1, Level = -1;

        internal int[] StateHashes = [];
        internal bool IsInForce;
    }
}
