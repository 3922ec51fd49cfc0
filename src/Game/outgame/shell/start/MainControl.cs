/*
 * Holds the parts of the home scene and starts it each time it opens. StartStep clears what the
 * last visit left, ties the input blockers to the connections and then calls init, from where the
 * login leads to ShowMainInit. Later the footer's buttons come to OnClickFotterButton, which lets
 * the current screen save before JumpTo changes it. PauseStep registers the local notifications
 * when the app is left and removes them at its return.
 */
using Main.CacheData;
using Main.Common;
using Main.Util;
using Main.Windows;
using Network.Http;
using Network.WebSocket;
using Zt.Orv;

namespace Main;

/// <summary>Leads the home scene: logs the player in each time it is opened, and knows its parts.</summary>
public sealed partial class MainControl : Singleton<MainControl>
{
    public const string HomeMusic = "bgm_main01";
    private const int FrameRate = 30;

    public Camera? mainCamera;
    /// <summary>
    /// The null! only quiets the compiler: no code here fills these fields, and StartStep uses
    /// several of them without a check.
    /// </summary>
    public SceneObject blockingImage = null!;
    /// <summary>
    /// StartStep ties the first two to the socket's and the http connection's state. IsBlocking
    /// asks these two, but not blockingByWindow.
    /// </summary>
    public BlockInput blockingBySocket = null!, blockingByHttp = null!, blockingByWindow = null!;
    public ProfileControl profileControl = null!;
    public Sns.SNSViewControl sNSViewControl = null!;
    public MainContentView? singleBattleView, viewShop, cardGachaResultView;
    public SignUp.SignUpControl signUpControl = null!;
    public SimpleHtmlWindow simpleHtmlWindow = null!;
    public InMenuHtmlWindow inMenuHtmlWindow = null!;
    public NoauthWebView noauthWebView = null!;
    public World.HeroManager heroManager = null!;
    public HomeUtil homeUtil = null!;

    public Camera? MainCamera => mainCamera;
    public Sns.SNSViewControl SNSViewControl => sNSViewControl;
    public MainContentView? ViewShop => viewShop;
    public MainContentView? CardGachaResultView => cardGachaResultView;
    public SignUp.SignUpControl SignUpControl => signUpControl;
    public SimpleHtmlWindow SimpleHtmlWindow => simpleHtmlWindow;
    public InMenuHtmlWindow InMenuHtmlWindow => inMenuHtmlWindow;
    public NoauthWebView NoauthWebView => noauthWebView;
    public World.HeroManager HeroManager => heroManager;
    public HomeUtil HomeUtil => homeUtil;
    /// <summary>
    /// Null until the last step of StartStep, so it can't be used from init.
    /// </summary>
    public MainUrlSchemeController UrlSchemeController { get; private set; } = null!;
    public MainContentViewManager MainContentViewManager => MainContentViewManager.Instance;

    /// <summary>Of the home's hero, when the player last went home by the footer.</summary>
    public int Bm00BeforeCostumeNo { get; set; }
    public bool IsBM00SpecialReaction { get; set; }

    public PlayerInfo PlayerInfo() => profileControl.playerInfo;

    /// <summary>Whether input waits for a screen change or an answer.</summary>
    public bool IsBlocking() =>
        MainContentViewManager.BlockInput.IsBlocking() || blockingBySocket.IsBlocking() || blockingByHttp.IsBlocking();

    /// <summary>Nothing but the stage is shown.</summary>
    public bool isVisibleMain() => MainContentViewManager.CurrentView == null && !IsBlocking();

    public bool IsTopViewHome()
    {
        MainContentView home = FooterMenu.Instance.topViewHome;
        // Also true when the home lies in the stack under another screen.
        return MainContentViewManager.CurrentView == home || MainContentViewManager.ViewStack.Contains(home);
    }

    /// <summary>Leaves all screens for one of the footer's. Each can save its work, but not refuse.</summary>
    public void OnClickFotterButton(MainContentView topView)
    {
        MainContentViewManager screens = MainContentViewManager;
        MainContentView? current = screens.CurrentView;
        // A press on the button of the screen already shown does nothing, and neither does any
        // press on a screen that hides the back button.
        if (current == topView || (current != null && current.hideBackButton)) return;
        if (topView is Sns.SNSHomeView) NoteHomeHero();
        if (current == null)
        {
            topView.ShowNoStack();
            return;
        }
        screens.SetBlocking(true);
        // Input stays blocked while the current screen saves its work. If that fails, the player
        // stays there and input is freed again.
        MainContentViewManager.AskToGo(current).Subscribe(_ => JumpTo(topView), _ => screens.SetBlocking(false)).BindTo(this);
    }

    protected override void CreationStep()
    {
        base.CreationStep();
        Time.TargetFrameRate = FrameRate;
    }

    protected override void StartStep()
    {
        // Comes first, so that the steps after it no longer see the user of a local battle.
        EndLocalSaveMode();
        PrepareServices();
        FoxUtility.foxRecord(FoxUtility.FoxFlg.ACCESS);
        blockingBySocket.SetBlock(false);
        blockingByHttp.SetBlock(false);
        blockingByWindow.SetBlock(false);
        blockingImage.SetActive(false);
        // Has to exist before init, which may log in at the platform.
        ORVCore.CreateInstance(launchingZone: null);
        MainContentViewManager.SetBlocking(false);
        ObservableSocketUI.Instance.Loading(false);
        // The scene starts covered. Each way out of the login has to open it, be it the home, the
        // sign-up or an error dialog.
        KySceneManager.Instance.SetStateBlackOut();

        profileControl.BeforeInit();
        sNSViewControl.BeforeInit();
        signUpControl.BeforeInit();
        // Subscribed before init, so that the very first request of the login already blocks
        // input.
        ObservableSocket.Connecting.Subscribe(blockingBySocket.SetBlock).BindTo(this);
        ObservableHttp.Connecting.Subscribe(blockingByHttp.SetBlock).BindTo(this);
        MainContentViewManager.OnPreShowContentViewAsObservable().Subscribe(static _ => MainViewArgs.Instance.Clear()).BindTo(this);
        if (OpensAtHome) KyAudioManager.PlayBgm(HomeMusic);         // any other screen begins with its own
        ScreenMusic.Follow(MainContentViewManager, this);
        KyAudioManager.LoadCommon();
        init();
        UrlSchemeController = new MainUrlSchemeController(this);
    }

    protected override void PauseStep(bool isPaused)
    {
        if (isPaused)
        {
            OutgameDialogManager.Instance.CloseWaitingModalDialog();
            KyLocalNotification.RegisterSystemLocalNotification();
            return;
        }
        // Something may have been paid for while the app was away. Before the login this call does
        // nothing.
        RequestItemDelivery();
        KyLocalNotification.UnregisterSystemLocalNotification();
    }

    protected override void FocusStep(bool hasFocus)
    {
        if (hasFocus) ObservableSocket.SendHeartbeat(0);
    }

    /// <summary>
    /// Leaves the same notifications behind as a pause does; PrepareServices removes them at the
    /// next start.
    /// </summary>
    protected override void QuitStep() => KyLocalNotification.RegisterSystemLocalNotification();

    protected override void DestructionStep()
    {
        base.DestructionStep();
        // Otherwise the platform could still call back into an object that is gone.
        ORVCallbackHandler.UnregisterCallbackByObject(this);
    }

    private static void PrepareServices()
    {
        YbAssetBundleLoaderEx.Instance.SetDirty(refreshManifest: false);
        ObservableUserData.LastUpdateInfomation = 0;
        // IsValid is asked first, since the manager need not exist when the home opens.
        if (KyMiniGameManager.IsValid) KyMiniGameManager.Instance.SetVisible(FadeType.BACKWARD_OUT, fromBanner: false);
        KyMatchingProgress.SetVisible(false);
        KyLocalNotification.UnregisterSystemLocalNotification();
        KyLocalNotification.RegisterCallback();
    }

    private void NoteHomeHero()
    {
        World.Hero hero = heroManager.currentHomeHero;
        IsBM00SpecialReaction = hero.IsBM00SpecialTapAnimation();
        // A hero missing from the user's data counts as costume 0.
        Bm00BeforeCostumeNo = ObservableUserData.Hero.Get(hero.loadedHeroId)?.costumeNo ?? 0;
    }

    private void JumpTo(MainContentView topView)
    {
        MainContentViewManager screens = MainContentViewManager;
        // A screen that is already in the stack is gone back to, not opened a second time.
        if (screens.ViewStack.Contains(topView)) screens.BackToTopView();
        else screens.JumpToOtherTopView(topView);
    }
}
