/*
 * Greets the player in a new season and, if asked to, plays the fall of the rank. SetData comes
 * first: it works out the new rank, the text and the points, and starts the background's load.
 * BeforeOpen then shows either the next or the close button, and WaitForBackground unlocks it when
 * the picture is there or the wait runs out. The next button starts StartRankResetEffect, which
 * unlocks the close button at its end. The load and the routines share m_running, so a SetData
 * after the opening would also cancel the wait that unlocks the button.
 */
using System.Collections;
using System.Reactive.Disposables;
using System.Reactive.Linq;
using Main.Sns;
using Network.WebSocket;
using structure;
using static structure.BattleRank;

namespace Main.Windows;

/// <summary>Opens a new season, and shows where it has set the player's rank back to.</summary>
public sealed class StartSeasonRankReset : BaseWindow<Common.VoidItem>
{
    /// <summary>
    /// In seconds. A picture that is slow or fails to come must not keep the player locked in.
    /// </summary>
    private const float LongestWait = 5;

    public RawImage background = null!;
    public AlphaTween twnFlash = null!;
    public RectTransform arrow = null!;
    public Button btnNext = null!;
    public CanvasGroup rankResetCanvasGroup = null!;
    public TextLabel description = null!;
    public TEXT_ID_SEASON descriptionTextId;

    /// <summary>For the lower half of S1, its upper half, S2 and S3.</summary>
    public ArrowAnimationParameter[] arrowAnimationParameters = [];
    public float rankResetVisibleAnimationDelay, rankResetVisibleAnimationDuration, btnCloseActiveDelay;
    public Ease rankResetVisibleAnimationEaseType;

    /// <summary>Stands in the place of the reset until that is played, and where there is none.</summary>
    public SceneObject m_greeting = null!;

    /// <summary>The picture's load and the waits. They end when the window closes.</summary>
    private readonly CompositeDisposable m_running = [];
    /// <summary>
    /// Holds the action that switches the download indicator off. Setting it to null runs that
    /// action, and doing so again has no effect.
    /// </summary>
    private readonly SerialDisposable m_indicator = new();
    private BattleRank rank;
    /// <summary>
    /// Both serve GetEffectIndex, which needs them only to tell the halves of S1 apart.
    /// </summary>
    private int battlePoint, needBattlePoint;
    private bool playsRankReset;

    /// <summary>To be called before the window is shown.</summary>
    public void SetData(string backgroundImageUrl, int totalBattlePoint, int beforeRankResetBattlePoint, bool playRankReset)
    {
        btnClose!.Interactable = false;
        int rankBefore = KyMasterDataSeasonPoint.GetByTotalBattlePoint(beforeRankResetBattlePoint)?.id ?? 0;
        rank = (BattleRank)KyMasterDataSeasonPoint.GetResetRankByTotalBP(beforeRankResetBattlePoint);
        playsRankReset = playRankReset;
        description.Text = string.Format(
            KyMasterDataText.GetText(descriptionTextId),
            KyBattleRankUtility.GetBattleRankAlphabet(rankBefore),
            KyBattleRankUtility.GetBattleRankAlphabet((int)rank));
        if (KyMasterDataSeasonPoint.GetByRank((int)rank) is { } own && KyMasterDataSeasonPoint.GetByRank((int)rank + 1) is { } next)
        {
            // With rank_up at 1000 for this rank and 1400 for the next, and a total of 900,
            // needBattlePoint is 400 and battlePoint 400 + 900 - 1000 = 300.
            needBattlePoint = next.rank_up - own.rank_up;
            battlePoint = needBattlePoint + totalBattlePoint - own.rank_up;
        }
        LoadBackground(MainUtility.ReplaceWebViewURL(backgroundImageUrl));
    }

    public void OnClickNextButton()
    {
        m_running.Add(Streams.FromRoutine(StartRankResetEffect).Subscribe());
        // Hiding the button at once keeps the effect from being started twice. The close button
        // takes its place but stays locked until the effect has ended.
        btnNext.SceneObject.SetActive(false);
        btnClose!.SceneObject.SetActive(true);
    }

    /// <summary>
    /// Ranks below S1 share the first way. In S1 with a need of 400, 199 points give 0 and 200 give
    /// 1. S2 and S3 give 2 and 3 by their distance from A, which relies on the enum values
    /// following one another; higher ranks take the last way.
    /// </summary>
    public int GetEffectIndex(BattleRank rank, int battlePoint) => rank switch
    {
        < BATTLE_RANK_S1 => 0,
        BATTLE_RANK_S1 => needBattlePoint * 0.5f <= battlePoint ? 1 : 0,
        <= BATTLE_RANK_S3 => rank - BATTLE_RANK_A,
        _ => arrowAnimationParameters.Length - 1,
    };

    public override void OnBackKey()
    {
        // The back key stands for the next button while that can be pressed, so the player cannot
        // skip the reset with it.
        if (btnNext.SceneObject.ActiveSelf && btnNext.Interactable) btnNext.Click.Raise();
        else base.OnBackKey();
    }

    protected override void StartStep()
    {
        base.StartStep();
        Manager.Add(this);
        btnNext.Click.Add(OnClickNextButton);
        // Clear rather than Dispose, as the window may open again. Ending the load this way also
        // runs its Finally, which takes the indicator away.
        OnClose.Add(m_running.Clear);
        SceneObject.SetActive(false);
    }

    protected override void BeforeOpen()
    {
        btnClose!.SceneObject.SetActive(!playsRankReset);
        btnNext.SceneObject.SetActive(playsRankReset);
        btnClose.Interactable = btnNext.Interactable = false;
        description.SceneObject.SetActive(false);
        m_greeting.SetActive(true);
        rankResetCanvasGroup.Alpha = 0;
        // If the picture came before the opening, its subscriber has already run, so the flash is
        // played again for the player to see.
        if (background.Enabled) Flash();
        m_running.Add(Streams.FromRoutine(WaitForBackground).Subscribe());
    }

    protected override void DestructionStep()
    {
        m_running.Dispose();
        m_indicator.Dispose();
    }

    /// <summary>
    /// Takes a disabled tween for a finished one.
    /// </summary>
    private static IEnumerator UntilFinished(Tweener tween)
    {
        while (tween.Enabled) yield return null;
    }

    /// <summary>
    /// Counts unscaled time, so a changed time scale does not stretch the wait. The condition is
    /// checked before each frame; if it holds at the start, no frame is spent.
    /// </summary>
    private static IEnumerator Wait(float seconds, Func<bool> isOver)
    {
        for (float waited = 0; waited < seconds && !isOver(); waited += Time.UnscaledDelta) yield return null;
    }

    private void LoadBackground(string url)
    {
        m_running.Clear();
        // Marks the picture as not there yet; BeforeOpen and WaitForBackground both go by this.
        background.Enabled = false;
        // Has to come before the flag is raised. Otherwise replacing the old action below would
        // run it and switch the new indicator off.
        m_indicator.Disposable = null;
        ObservableSocketUI.Instance.Downloading = true;
        m_indicator.Disposable = Disposable.Create(static () =>
        {
            // The action may run while the game is being torn down, when the singleton can be gone
            // already.
            if (ObservableSocketUI.IsValid) ObservableSocketUI.Instance.Downloading = false;
        });
        // Finally runs on completion, on failure and on disposal, so the indicator does not
        // outlast the load.
        m_running.Add(WebTextureCache.Instance.LoadUntilThere(url).Finally(() => m_indicator.Disposable = null).Subscribe(picture =>
        {
            background.ShowFitted(picture, background.GetComponent<LayoutElement>()!);
            Flash();
        }));
    }

    private void Flash()
    {
        twnFlash.SceneObject.SetActive(true);
        twnFlash.PlayFromStart();
    }

    private IEnumerator WaitForBackground()
    {
        yield return Wait(LongestWait, () => background.Enabled);
        (playsRankReset ? btnNext : btnClose!).Interactable = true;
        // After a timeout the indicator goes although the load runs on; a late picture is still
        // shown, with its flash.
        m_indicator.Disposable = null;
    }

    private IEnumerator StartRankResetEffect()
    {
        ArrowAnimationParameter way = arrowAnimationParameters[GetEffectIndex(rank, battlePoint)];
        m_greeting.SetActive(false);
        // The arrow is put at its start and the effects are hidden before the fade, so that
        // nothing from an earlier play comes into view with it.
        arrow.AnchoredPosition = way.from;
        SetActiveArrowEffects(false);
        yield return UntilFinished(GetVisibleRankResetAnimation());
        yield return UntilFinished(GetArrowAnimation(way));
        way.effect.SetActive(true);
        description.SceneObject.SetActive(true);
        yield return Wait(btnCloseActiveDelay, static () => false);
        btnClose!.Interactable = true;
    }

    private void SetActiveArrowEffects(bool isActive)
    {
        foreach (ArrowAnimationParameter way in arrowAnimationParameters) way.effect.SetActive(isActive);
    }

    private AlphaTween GetVisibleRankResetAnimation()
    {
        var fade = AlphaTween.Begin(
            rankResetCanvasGroup.SceneObject, 0, 1, rankResetVisibleAnimationDuration, rankResetVisibleAnimationDelay);
        fade.Ease = rankResetVisibleAnimationEaseType;
        return fade;
    }

    private AnchoredPositionTween GetArrowAnimation(ArrowAnimationParameter way)
    {
        var move = AnchoredPositionTween.Begin(arrow.SceneObject, way.from, way.to, way.duration, way.delay);
        move.Ease = way.easeType;
        return move;
    }

    /// <summary>The timing of a movement.</summary>
    public class AnimationParameter
    {
        public float delay, duration;
        public Ease easeType;
    }

    /// <summary>A way of the arrow. Its effect, like the description, plays whenever it is shown.</summary>
    [TemplateRecord]
    public sealed class ArrowAnimationParameter : AnimationParameter
    {
        public Vector2 from, to;
        public SceneObject effect = null!;
    }
}
