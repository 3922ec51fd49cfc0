namespace Vandrix;

/// <summary>The bedtime story: each use tells its next chapter. One hero has a picture and lines of her own.</summary>
public sealed class KyBattleSkillStoryTeller : ScriptedChat
{
    private static readonly Dictionary<string, int> g_sequenceMap = [];

    public string m_storyGroupTag = "";
    public SceneObject? m_vareriOnly, m_other;

    private bool m_isOwnCard;

    static KyBattleSkillStoryTeller() => Loop.WasReset += ResetSequence;

    public static void ResetSequence() => g_sequenceMap.Clear();

    public void Init(KyBattleHeroControl aOwner)
    {
        m_isOwnCard = aOwner.Is(MASTER_HERO_ID.LR00);
        if (m_vareriOnly != null) m_vareriOnly.SetActive(m_isOwnCard);
        if (m_other != null) m_other.SetActive(!m_isOwnCard);
    }

    protected override void EnablingStep() =>
        TellAndEnd(() => NextLines(g_sequenceMap, m_storyGroupTag).Where(line => m_isOwnCard || !line.IsOnlyVareri));
}
