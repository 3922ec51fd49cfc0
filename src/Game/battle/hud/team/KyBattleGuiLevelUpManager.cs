/*
 * Plays the star for a level when EmitLevelUp is called, and shows the star root while the opening
 * tweens run. CreationStep hides the root and registers the callback that hides it again at their
 * end, which also turns IsTelling false.
 */
namespace Vandrix;

/// <summary>A star for each level that the local player's hero gains.</summary>
public sealed class KyBattleGuiLevelUpManager : Singleton<KyBattleGuiLevelUpManager>
{
    private const int FirstGainedLevel = 2;

    public SceneObject m_goAwakeStarRoot = null!;
    public KyTweenTarget m_twtgtAwakeStarRoot = new();

    /// <summary>The stars are seen for as long as it plays.</summary>
    public KyUguiTweenGroup m_twgrpAwakeStarOpen = new();

    /// <summary>A tween for each star.</summary>
    public KyUguiTweenGroup m_twgrpStarGet = new();
    private int m_lastLevel;

    public static bool IsTelling => IsValid && Instance.m_goAwakeStarRoot.ActiveInHierarchy;

    /// <summary>
    /// False also when there is no instance or Emit refuses the level, so true means that the
    /// tweens were started.
    /// </summary>
    public static bool EmitLevelUp(int aLevel) => IsValid && Instance.Emit(aLevel);

    public static bool EndBattle() => IsValid;

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_goAwakeStarRoot.SetActive(false);
        m_twtgtAwakeStarRoot.Initialize(aIsDisableTarget: true);
        m_twgrpAwakeStarOpen.Initialize();
        m_twgrpStarGet.Initialize();
        m_twgrpAwakeStarOpen.RegistTweenListEndCallback(() => m_goAwakeStarRoot.SetActive(false));
    }

    private bool Emit(int level)
    {
        // A missing list counts as empty, and the next line then refuses every level.
        Tweener?[] stars = m_twgrpStarGet.TweenList ?? [];
        if (level <= 0 || level > stars.Length) return false;
        if ((int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.BT_LV_MAX).param1 < m_lastLevel) return false;
        m_twtgtAwakeStarRoot.Initialize(aIsDisableTarget: false);
        m_goAwakeStarRoot.SetActive(true);
        m_twgrpAwakeStarOpen.Play(true);
        // Level 2 plays star 0 and level 3 star 1; level 1 would give -1 and is raised to star 0.
        KyGameUtility.PlayTweenBegining(stars[Math.Clamp(level - FirstGainedLevel, 0, stars.Length - 1)], true);
        m_lastLevel = level;
        return true;
    }
}
