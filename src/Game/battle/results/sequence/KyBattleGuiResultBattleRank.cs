/*
 * Carries the rank window from its opening to its end and prepares what the gauge animates. Open
 * reads the result through _getResultInfo, sets the direction and the state, starts MoveGauge and
 * plays the opening tweens. The callbacks registered in CreationStep then move m_state: the end of
 * the opening leads to Running, the end of the closing to Complete. Without a usable result the
 * window goes straight to Complete, so a caller that waits on IsComplete can go on.
 */
using message;
using structure;

namespace Vandrix;

/// <summary>Shows what the battle has done to the player's points and rank.</summary>
public sealed partial class KyBattleGuiResultBattleRank : Singleton<KyBattleGuiResultBattleRank>
{
    public KyTweenTarget m_twTarget = new();

    /// <summary>By <see cref="EOpenCloseIndex"/>.</summary>
    public KyUguiTweenGroupList m_twGroupList = new();
    public Button? m_btnNext;
    public Image? m_imgRank;

    /// <summary>The points within the rank, and those gained or lost.</summary>
    public TextLabel m_txtBattlePoint = null!, m_txtAddBattlePoint = null!;

    /// <summary>The gauges, by <see cref="EBattlePointIndex"/>.</summary>
    public Image[] m_imgRankPontCircleList = [];

    /// <summary>What a change of rank shows and plays, by <see cref="ERankUpDownIndex"/>.</summary>
    public SceneObject[] m_goRankFlashList = [], m_goRankEffectList = [];
    public KyUguiTweenGroupList m_twgrpListRankUpDown = new();

    /// <summary>All show the rank's letters.</summary>
    public Image[] m_imgRankAlphabetList = [];
    /// <summary>
    /// In seconds. The delay holds for gains; a loss waits FallDelay instead. The duration covers
    /// the whole way, however many points it spans.
    /// </summary>
    public float m_gaugeAnimationDelay = 0.3f, m_gaugeAnimationDuration = 1;
    public Ease m_gaugeEaseType = Ease.OutCirc;

    /// <summary>The next loss costs the rank.</summary>
    public SceneObject m_goRankDownWarning = null!;

    /// <summary>Which made-up result is shown in a scene that was opened first.</summary>
    public bool m_dbgIsWin = true;

    private EState m_state;
    private EBattleResultGetBattlePointState m_battleResultGetBattlePointState;
    private ResFinishBattle? m_btlResultLink;

    public enum EState { None, WaitOpen, Running, Complete }

    public enum EBattleResultGetBattlePointState { None, Inc, Dec }

    /// <summary>
    /// Cast to int as an index, so the order must match the groups in m_twGroupList. The two enums
    /// below index their arrays in the same way.
    /// </summary>
    public enum EOpenCloseIndex { Open, Close }

    public enum EBattlePointIndex { Inc, Dec }

    public enum ERankUpDownIndex { Up, Down }

    public static void Open()
    {
        if (IsValid) Instance._open();
    }

    /// <summary>
    /// Running says that the opening tweens have ended; the gauge may still be moving.
    /// </summary>
    public static bool IsOpen() => IsValid && Instance.m_state == EState.Running;
    public static bool IsComplete() => IsValid && Instance.m_state == EState.Complete;

    /// <summary>
    /// Only starts the closing tweens. The state changes when they end, in the callback from
    /// CreationStep.
    /// </summary>
    public void OnButtonNext() => m_twGroupList.Play((int)EOpenCloseIndex.Close, true);

    protected override void CreationStep()
    {
        if (!CheckInstance()) return;
        m_twTarget.Initialize(aIsDisableTarget: true);
        m_twGroupList.Initialize();
        m_twgrpListRankUpDown.Initialize();
        m_twGroupList.TweenGroupList![(int)EOpenCloseIndex.Open].RegistTweenListEndCallback(() =>
        {
            // The player can go on before the opening has ended; a state that is already Complete
            // must then stay so.
            if (m_state == EState.WaitOpen) m_state = EState.Running;
        });
        m_twGroupList.TweenGroupList[(int)EOpenCloseIndex.Close].RegistTweenListEndCallback(() =>
        {
            m_state = EState.Complete;
            m_twTarget.SetIsTargetActive(false);
        });
        // The gauges start hidden, and _open shows the one for the direction of the points.
        foreach (Image gauge in m_imgRankPontCircleList) gauge.SceneObject.SetActive(false);
        m_goRankFlashList.SetActive(false);
        m_goRankEffectList.SetActive(false);
    }

    protected override void FrameStep()
    {
        if (m_state == EState.Running && YbUtility.IsPushAndroidBackKey()) OnButtonNext();
    }

    private ResFinishBattle? _getResultInfo()
    {
        // A result counts only if it has a user and the game status has one too. Otherwise null
        // lets _open finish at once, except in a scene that was opened first, which gets a made-up
        // win or loss.
        if (KyBattleGuiController.GetBattleResult() is { user: not null } result && KyGameStatus.Instance.user is not null) return result;
        if (KySceneManager.Instance.GetPrevSceneName().Length > 0) return null;
        return new ResFinishBattle
        {
            addBattlePoint = m_dbgIsWin ? 310 : -200,
            rankResult = m_dbgIsWin ? ResFinishBattle.RankResult.Up : ResFinishBattle.RankResult.None,
            user = m_dbgIsWin
                ? new() { battleRank = BattleRank.BATTLE_RANK_S1, battlePoint = 2210 }
                : new() { battleRank = BattleRank.BATTLE_RANK_F, battlePoint = 100 },
        };
    }

    private void _open()
    {
        m_btlResultLink = _getResultInfo();
        // A null result or user does not match, and the window is then complete without having
        // been shown.
        if (m_btlResultLink is not { user: { } user, addBattlePoint: int gained })
        {
            m_state = EState.Complete;
            return;
        }
        m_txtAddBattlePoint.Text = gained > 0 ? $"+{gained}" : $"{gained}";
        m_battleResultGetBattlePointState = gained switch
        {
            > 0 => EBattleResultGetBattlePointState.Inc,
            < 0 => EBattleResultGetBattlePointState.Dec,
            _ => EBattleResultGetBattlePointState.None,
        };
        // Gauge picks its image by the direction set just above, so this cannot come earlier.
        Gauge.SceneObject.SetActive(true);
        // MoveGauge waits only while the state is WaitOpen. Set after the routine's start, it
        // could let the gauge run before the window has opened.
        m_state = EState.WaitOpen;
        // battlePoint is the value after the battle, and taking the gain away gives the one
        // before: 2210 - 310 = 1900, or 100 + 200 = 300 for a loss.
        StartRoutine(MoveGauge(user.battleRank, user.battlePoint - gained, user.battlePoint));
        m_twTarget.SetIsTargetActive(true);
        m_twGroupList.Play((int)EOpenCloseIndex.Open, true);
    }
}
