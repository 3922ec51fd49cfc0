namespace Vandrix;

/// <summary>The tomato fight and its shouts, which go on from battle to battle.</summary>
public sealed class KyBattleSkillTomatoFestival : ScriptedChat
{
    public const string LIMITED_CHILD_HIERARCHY = "pt_skill_tomato";
    public const int LIMITED_VALUE = 20, UNLIMITED_VALUE = 150;

    private static readonly Dictionary<string, int> g_sequenceMap = [];

    public string m_annotationGroupTag = "";

    /// <summary>For a hero who grows huge.</summary>
    public AudioClip? m_scaleUpSE, m_scaleDownSE;

    public float m_scaleUpSEDelayTime, m_scaleDownSEDelayTime = 1;

    private bool m_isActive;

    static KyBattleSkillTomatoFestival() => Loop.WasReset += g_sequenceMap.Clear;

    public void Init(KyBattleHeroControl heroControl)
    {
        ShowFx.LimitParticles(SceneObject, LIMITED_CHILD_HIERARCHY, LIMITED_VALUE, UNLIMITED_VALUE);
        if (heroControl.SceneObject.TryGetComponent(out KyBattleSkillSuperHuge? huge))
        {
            (huge.ScaleUpSE, huge.ScaleUpSEDelayTime) = (m_scaleUpSE, m_scaleUpSEDelayTime);
            (huge.ScaleDownSE, huge.ScaleDownSEDelayTime) = (m_scaleDownSE, m_scaleDownSEDelayTime);
        }
        m_isActive = true;
    }

    protected override void EnablingStep() => TellAndEnd(() => NextLines(g_sequenceMap, m_annotationGroupTag));

    protected override void AfterFrameStep()
    {
        if (!m_isActive || KyBattleController.IsGameRunning) return;
        m_isActive = false;
        ShowFx.End(SceneObject);
    }
}
