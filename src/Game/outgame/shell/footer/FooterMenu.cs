/*
 * Switches the home scene between its top screens and keeps mode, camera and slide direction in
 * agreement. A tap enters through OnTap, other code through the Show methods; they set
 * IsAnimeCamera and reach ShowTopView, which waits for the camera animation to load and then hands
 * the screen to MainControl. The screen's OnViewGo calls SetTweenGroup, which stores the new mode
 * and chooses the transition, while OnViewChanged brings header and footer in line. MenuMode
 * values index both topViewList and btnList, so all three must keep one order.
 */
using System.Collections;
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Util;

namespace Main;

/// <summary>The home scene's row of buttons, which switches between the top screens. A button whose screen is missing is off.</summary>
public sealed partial class FooterMenu : Singleton<FooterMenu>
{
    public const string CAMERA_HOME_TO_GACHA = "ch_cam_anim_menu_default_to_gacha00";
    public const string CAMERA_GACHA_TO_HOME = "ch_cam_anim_menu_gacha_to_default00";

    /// <summary>The groups of <c>ui/parts/Fades</c>.</summary>
    private const int ToTheRight = 1, ToTheLeft = 2, WithCamera = 3;

    public Sns.SNSHomeView topViewHome = null!;
    public Battle.MenuListView? topViewBattle;
    public MainContentView? topViewHero;
    public Account.DeckEdit.EditDeckView2? topViewCard;
    public Abatar.MenuListView? topViewGacha;

    /// <summary>The camera has begun its way home, or away from there.</summary>
    public UiEvent OnHomeView = new(), OnOtherView = new();
    public UiEvent OnGoToHeroProfileView = new(), OnBackFromHeroProfileView = new();

    /// <summary>In the order of <see cref="MenuMode"/>.</summary>
    private MainContentView?[] topViewList = [];

    /// <summary>Whether the next change of the top screen moves the camera and slides the screens.</summary>
    public bool IsAnimeCamera { get; set; }

    public Sns.SNSHomeView HomeView => topViewHome;
    public Battle.MenuListView? BattleMenuView => topViewBattle;
    public MainContentView? HeroListView => topViewHero;
    public Account.DeckEdit.EditDeckView2? CardListView => topViewCard;
    public Abatar.MenuListView? GachaMenuView => topViewGacha;

    private static MainContentViewManager Screens => MainContentViewManager.Instance;
    private static HomeUtil Home => MainControl.Instance.HomeUtil;
    /// <summary>
    /// The mode is kept in MainViewArgs, so this class holds no copy that could drift from it.
    /// </summary>
    private static MenuMode Mode { get => MainViewArgs.Instance.MenuMode; set => MainViewArgs.Instance.MenuMode = value; }

    public bool Has(MenuMode mode) => topViewList[(int)mode] != null;
    public bool IsTopView(MainContentView? view) => view != null && topViewList.Contains(view);
    public bool IsTopView() => IsTopView(Screens.CurrentView);
    public Sns.SNSHomeView GetTopViewHome() => topViewHome;

    public void ShowHomeMenu(bool cameraanim, bool ignoreOnViewComplete)
    {
        IsAnimeCamera = cameraanim;
        topViewHome.IgnoreOnViewComplete = ignoreOnViewComplete;
        ShowTopView(topViewHome);
    }

    /// <summary>
    /// The screen is handed over only when the load delivers its value, so the camera clip is there
    /// before the transition needs it.
    /// </summary>
    public void ShowTopView(MainContentView view) => Home.MainCameraAnimationLoadAsObservable(CameraTo(view), uiBlock: false)
        .Subscribe(_ => MainControl.Instance.OnClickFotterButton(view)).BindTo(this);

    public void ShowBattleMenu(bool cameraanim, bool roomidview, KyGameStatus.EMenuDestination menuDestination, bool returnFromBattle)
    {
        // Without a battle screen the call ends before any state is touched. Otherwise the options
        // are written to the screen before it is shown.
        if (topViewBattle == null) return;
        IsAnimeCamera = cameraanim;
        topViewBattle.isShowIdroom = roomidview;
        topViewBattle.menuDestination = menuDestination;
        topViewBattle.isReturnFromBattle = returnFromBattle;
        // When the battle screen is already the present one there is nothing to switch to, so its
        // completion event is raised directly.
        if (Screens.CurrentView == topViewBattle) topViewBattle.OnViewComplate.Raise();
        else ShowTopView(topViewBattle);
    }

    /// <summary>As by its button. While the battles of a competition go on, it leads into their room.</summary>
    public void OpenBattleMenu()
    {
        var destination = KyGameStatus.EMenuDestination.Top;
        // The room is stored before the menu opens with the Competition destination. It becomes
        // null if no joined competition is found; without the direct move the stored room is left
        // as it was.
        if (ObservableUserData.IsMoveDirectlyToCompe())
        {
            destination = KyGameStatus.EMenuDestination.Competition;
            KyGameStatus.Instance.compeRoom = ObservableUserData.GetJoinCompeInfo()?.CompeRoom;
        }
        ShowBattleMenu(cameraanim: true, roomidview: false, destination, returnFromBattle: false);
    }

    public void ShowHeroMenu(bool cameraanim) => Show(topViewHero, cameraanim);
    public void ShowCardMenu(bool cameraanim) => Show(topViewCard, cameraanim);

    public void ShowGachaMenu(bool cameraanim, bool card, bool shop)
    {
        // Both flags must be on the screen before Show starts the switch. A missing gacha screen
        // is skipped here and again in Show.
        if (topViewGacha != null) (topViewGacha.IsCardGachaView, topViewGacha.IsShowShopView) = (card, shop);
        Show(topViewGacha, cameraanim);
    }

    /// <summary>
    /// Shows home without the camera load and without MainControl, so the mode is set by hand.
    /// </summary>
    public void ShowInitView()
    {
        topViewHome.Show();
        Mode = MenuMode.HOME;
    }

    /// <summary>One value when the home screen has come to rest or has refused: whether it has opened a window of its own.</summary>
    public IObservable<bool> ShowInitViewAsObservable() => Streams.FromRoutine<bool>((observer, _) => ShowHomeFirst(observer));

    public void OnClickCloseMenuBack() => Screens.OnClickBackButton();
    /// <summary>
    /// Within this class the mode changes only when a top screen comes in, so under a stacked
    /// screen it still names the top screen to return to.
    /// </summary>
    public void OnClickCloseMenuClose() => MainControl.Instance.OnClickFotterButton(topViewList[(int)Mode]!);

    public void SetGachaBadge()
    {
        if (topViewGacha != null) topViewGacha.SetGachaBadge();
    }

    /// <summary>The card screen builds its list anew when it is next shown.</summary>
    public void SetRedrawFlgViewCard()
    {
        if (topViewCard != null) topViewCard.reDrawCardList = true;
    }

    public void OnGoToHeroProfile()
    {
        int heroId = MainViewArgs.Instance.ConfirmHeroId;
        // Costume 0 is used when the user has no record for this hero.
        World.HeroManager.Instance.ChangeCurrentHomeHero(heroId, ObservableUserData.Hero.Get(heroId)?.costumeNo ?? 0, false, false)
            .Subscribe(static _ => Home.TrgSelected()).BindTo(this);
        // Raised right after the hero change is started; it does not wait for that stream to
        // deliver.
        OnGoToHeroProfileView.Raise();
    }

    public void OnBackFromHeroProfile() => OnBackFromHeroProfileView.Raise();

    protected override void CreationStep()
    {
        base.CreationStep();
        // Missing screens keep their place as null: without a hero screen index 2 is null and the
        // card screen stays at 3. StartStep and Has rely on this list being filled.
        topViewList = [topViewHome, topViewBattle, topViewHero, topViewCard, topViewGacha];
    }

    protected override void StartStep()
    {
        // Comes before the subscriptions and the loop, which use the button list and the panel's
        // tween.
        PrepareButtons();
        Screens.OnViewChangedAsObservable().Subscribe(OnViewChanged).BindTo(this);
        // No current view means that the first screen is about to appear. SetFotterButtonsPanel
        // could not serve here, as it reads its flags from the current view.
        Screens.BeforeDisplayAsObservable()
            .Where(static _ => Screens.CurrentView == null)
            .Subscribe(_ => SetVisibleButtons(true))
            .BindTo(this);
        MessageBroker.Default.Receive<Events.MainFooterMenuEvents.RequestSetVisibleButtonsPanel>()
            .Subscribe(wish => SetVisibleButtonsPanel(wish.IsVisible)).BindTo(this);
        foreach (MenuMode mode in Enum.GetValues<MenuMode>())
        {
            MainContentView? view = topViewList[(int)mode];
            // A missing screen gets no tap handler and no transition.
            if (view == null) continue;
            btnList[(int)mode].OnClickUnique(_ => OnTap(mode, view)).BindTo(this);
            // Mode is read when the event fires, so it is still the screen being left, while the
            // loop's own mode is the one being entered.
            view.OnViewGo.Add(() => SetTweenGroup(Mode, mode));
        }
        buttonsPanel.SetActive(false);
        SetActiveBadgeCardGacha(false);
        SetActiveBadgeHeroGacha(false);
    }

    /// <summary>
    /// The clip depends only on whether the way leads home: battle, hero and card share the one
    /// named for gacha.
    /// </summary>
    private string CameraTo(MainContentView view) => view == topViewHome ? CAMERA_GACHA_TO_HOME : CAMERA_HOME_TO_GACHA;

    private void Show(MainContentView? view, bool cameraanim)
    {
        if (view == null) return;
        IsAnimeCamera = cameraanim;
        ShowTopView(view);
    }

    /// <summary>The start of the home and the end of the lessons may wait for the same showing.</summary>
    private IEnumerator ShowHomeFirst(IObserver<bool> observer)
    {
        // Null means that there is no answer yet. The end event of the home screen or a refused
        // display fills it in, and the loop below waits for either.
        bool? hasOpenedWindow = null;
        // Kept in a variable so that the very same delegate can be removed again after the wait.
        Action<bool> note = hasOpened => hasOpenedWindow = hasOpened;
        topViewHome.OnViewCompleteEnd += note;
        using IDisposable refusal = Screens.BeforeDisplayAsObservable()
            .Take(1)
            .Where(static isShown => !isShown)
            .Subscribe(_ => hasOpenedWindow = false);
        // Both listeners are attached before this call, so an answer given during it is not lost.
        topViewHome.Show();
        while (hasOpenedWindow is null) yield return null;
        topViewHome.OnViewCompleteEnd -= note;
        observer.OnNext(hasOpenedWindow.Value);
    }

    private void OnViewChanged(MainContentView? view)
    {
        if (view == null) return;
        // A stacked screen clears the flag, so the next change of the top screen is animated only
        // if its caller asks for it again.
        if (!IsTopView(view)) IsAnimeCamera = false;
        UpdateCompeProgress(view);
        SetFotterButtonsPanel();
    }

    /// <summary>
    /// Waits for the camera clip with the UI blocked, then leaves the rest to the same methods that
    /// other code calls. Battle and gacha go through their own, since their screens need options
    /// first.
    /// </summary>
    private IObservable<Unit> OnTap(MenuMode mode, MainContentView view)
    {
        Focus.ForgetScreens();
        return Home.MainCameraAnimationLoadAsObservable(CameraTo(view), uiBlock: true).Do(_ =>
        {
            // Checked after the load and not at the tap, because the screen may have changed in
            // between.
            if (Screens.CurrentView == view) return;
            if (mode == MenuMode.BATTLE) OpenBattleMenu();
            else if (mode == MenuMode.GACHA) ShowGachaMenu(cameraanim: true, card: true, shop: false);
            else Show(view, cameraanim: true);
        });
    }

    private void SetTweenGroup(MenuMode current, MenuMode next)
    {
        // The mode is stored before EnableButtons, which reads it to decide which button is chosen
        // and switched off. The old mode remains available as the parameter.
        Mode = next;
        EnableButtons(true);
        if (!IsAnimeCamera) return;
        // Any way from or to home takes the camera group for both screens. Otherwise the order of
        // the modes gives the side: battle to gacha is 1 < 4, so ToTheRight, and the way back is
        // ToTheLeft.
        bool movesCamera = current == MenuMode.HOME || next == MenuMode.HOME;
        int group = current < next ? ToTheRight : ToTheLeft;
        topViewList[(int)current]!.SetTweenGroupWithBannar(movesCamera ? WithCamera : group);
        topViewList[(int)next]!.SetTweenGroupWithBannar(movesCamera ? WithCamera : group);
        // Between two screens other than home the camera stays, and neither OnHomeView nor
        // OnOtherView is raised.
        if (!movesCamera) return;
        UiEvent arrival = next == MenuMode.HOME ? OnHomeView : OnOtherView;
        Home.MainCameraAnimationLoadAndBlendAsObservable(CameraTo(topViewList[(int)next]!), uiBlock: false)
            .Subscribe(_ => arrival.Raise())
            .BindTo(this);
    }
}
