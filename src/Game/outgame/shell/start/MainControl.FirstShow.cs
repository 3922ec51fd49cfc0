/*
 * Opens the first screen for a player whose login is done. ShowMainInit loads the card filter and
 * the home's hero, lets OpenScene uncover the scene, then has the footer show its first view,
 * whose answer reaches GoToDestination. That method picks the screen from the menuDestination and
 * rematch request in KyGameStatus, and then clears both. Until then the steps before it read the
 * same destination, so nothing on the way may change it.
 */
using System.Reactive;
using System.Reactive.Linq;
using System.Text.Json;
using Main.CacheData;
using Main.Common;
using static Vandrix.KyGameStatus;

namespace Main;

// The player is in: the home opens, or the screen that a battle has left from.
public sealed partial class MainControl
{
    private const int GreetingVoices = 80;
    private const float FlashSeconds = 0.2f;

    /// <summary>
    /// Set by the first ShowMainInit, so that a later call on the same object does not put the
    /// saved filter over one chosen since.
    /// </summary>
    private bool m_IsLoadSaveData;

    private static EMenuDestination Destination => KyGameStatus.Instance.menuDestination;

    /// <summary>
    /// A rematch request counts as not at home even with Top, because GoToDestination may open the
    /// battle menu then. StartStep reads this to choose the music, long before both values are
    /// cleared.
    /// </summary>
    private static bool OpensAtHome => Destination == EMenuDestination.Top && !KyGameStatus.Instance.IsRequestRematch();

    public void ShowMainInit()
    {
        if (!m_IsLoadSaveData) LoadCardFilter();
        m_IsLoadSaveData = true;
        // User must be set by now, as mainHeroId is read without a check. The scene opens only
        // once the hero is loaded, and a failure of either step ends in OfferRestart.
        Follow(heroManager.LoadInitAsObservable(ObservableUserData.User!.mainHeroId).SelectMany(static _ => OpenScene()), _ =>
        {
            KyTutorialManager.Instance.PlayAllHomeTutorial();
            if (Destination == EMenuDestination.Top) FooterMenu.Instance.HomeView.PlayVoiceGroupId = GreetingVoices;
            Follow(FooterMenu.Instance.ShowInitViewAsObservable(), GoToDestination);
            RequestItemDelivery();
            if (GlobalExceptionHandler.IsValid) GlobalExceptionHandler.Instance.TrySendCachedErrorReport();
            if (TimeoutSessionLogSender.IsValid) TimeoutSessionLogSender.Instance.TrySendTimeoutSessions();
        });
    }

    /// <summary>
    /// An empty text or a saved JSON null leaves the present filter alone. Only broken JSON is
    /// caught; other errors go up to the caller.
    /// </summary>
    private static void LoadCardFilter()
    {
        try
        {
            string saved = KySave.LoadHomeValue(ESaveId.HomeCardFilter, "");
            if (saved.Length > 0 && JsonSerializer.Deserialize<Account.DeckEdit.CardList.FilterInfo>(saved) is { } filter)
                ObservableUserData.CardFilter = filter;
        }
        catch (JsonException)
        {
            // The lists show all cards then.
        }
    }

    private static IObservable<Unit> OpenScene()
    {
        KyBattleGuiAdvice.StopLoadingTips();
        KySceneManager scenes = KySceneManager.Instance;
        // At the top the stream follows the transition itself. Elsewhere it gives its value once
        // the effect is shown, and the transition is only started then, so the next step does not
        // wait for its end.
        if (Destination == EMenuDestination.Top) return scenes.PlayOpenTransitionAsObservable();

        // It grows behind the covered picture and in its colour: on another one it would be seen as a blot.
        return HomeTransitionEffect.Instance.ShowAndWaitEffect(FlashSeconds, scenes.CoverColor, isForce: true)
            .Do(_ => scenes.PlayOpenTransition(ignoreTimeScale: false));
    }

    private static void ShowDestination(FooterMenu footer)
    {
        // A destination whose condition fails falls to the last case: Trial without a CARD menu
        // only hides the effect and leaves the player at home. Top matches no case, as OpenScene
        // showed no effect for it.
        switch (Destination)
        {
            case EMenuDestination.Challenge when !ObservableUserData.CanPlayCompetitionBattleOnly() && footer.Has(MenuMode.BATTLE):
                MainViewArgs.Instance.BattleViewMode = BattleViewMode.SINGLE;
                // Challenge needs singleGame to be set, since its hero is read without a check.
                MainViewArgs.Instance.SingleHeroId = KyGameStatus.Instance.singleGame!.heroId;
                footer.ShowBattleMenu(cameraanim: true, roomidview: false, Destination, returnFromBattle: false);
                break;
            case EMenuDestination.Trial when footer.Has(MenuMode.CARD):
                footer.ShowCardMenu(cameraanim: true);
                break;
            case EMenuDestination.Replay or EMenuDestination.Competition when footer.Has(MenuMode.BATTLE):
                footer.ShowBattleMenu(cameraanim: true, roomidview: false, Destination, Destination == EMenuDestination.Competition);
                break;
            case EMenuDestination.StageMakerMenu when KyStageMakerViewManager.IsValid:
                KyStageMakerViewManager.Instance.ShowMainSceneMenu(true);
                break;
            case EMenuDestination.Shop when footer.Has(MenuMode.GACHA):
                footer.ShowGachaMenu(cameraanim: true, card: true, shop: true);
                break;
            case not EMenuDestination.Top:
                HomeTransitionEffect.Instance.HideEffect(-1);
                break;
        }
    }

    /// <summary>The windows of the home have closed by now, but news may have opened.</summary>
    private bool WantsAnotherMatch(FooterMenu footer) =>
        KyGameStatus.Instance.IsRequestRematch()
        && Destination == EMenuDestination.Top
        && MainContentViewManager.CurrentView == footer.HomeView
        && footer.Has(MenuMode.BATTLE);

    private void GoToDestination(bool isShowHomeWindow)
    {
        CodeAhead.Begin(nameof(Main), typeof(MainControl).Assembly, typeof(packet.GamePacket).Assembly, typeof(CodeAhead).Assembly);
        // Both early returns leave the destination and the rematch request as they are, so that
        // after a restart the player still gets to the screen that was asked for.
        if (ObservableUserData.Highlight is { isMaintenance: true })
        {
            HomeTransitionEffect.Instance.HideEffect(-1);           // the home has told of it and stays closed
            return;
        }
        if (MainContentViewManager.CurrentView == null)
        {
            OfferRestart(new InvalidOperationException("The home screen could not be shown."));
            return;
        }
        FooterMenu footer = FooterMenu.Instance;
        // The rematch goes before everything else. If the home has shown a window of its own, the
        // destination is dropped, not put off, because the lines below reset it either way.
        if (WantsAnotherMatch(footer)) footer.OpenBattleMenu();
        else if (!isShowHomeWindow) ShowDestination(footer);
        KyGameStatus.Instance.menuDestination = EMenuDestination.Top;
        KyGameStatus.Instance.SetIsRequestRematch(false);
        profileControl.HideTrackingNumber();
        KyGameStatus.Instance.stageMakerStageData.Clear();
    }
}
