/*
 * Takes the player from a serial to the first screen. init resumes the session if KyGameStatus
 * still has a user; otherwise the platform's or a developer's serial goes to LoginRequest.
 * OnAuthenticated sends new players to the sign-up and the others to Login, and OnLoggedIn stores
 * the user and lets ShowFirstScreen choose between tutorial, restriction notice and home. Requests
 * to the server run through Follow, where a failure ends in OfferRestart, while AfterMinimum goes
 * on even if its loading fails.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Util;
using Main.Windows;
using message;
using Network.WebSocket;

namespace Main;

// The second half of the way in: the account at the game server, and the first screen.
public sealed partial class MainControl
{
    private const string HomeSounds = "main";
    private const int SerialLength = 10, RestrictionLifted = 10;

    public void LoginRequest(string sno)
    {
        KyGameStatus.Instance.userSno = sno;
        LoginRequest(GameChannel.MakeReqAuth());
    }

    public void LoginRequest(ReqAuth req) => Follow(ObservableSocket.Request(req), OnAuthenticated);

    public void Login(int userId)
    {
        var request = new ReqLogin { userId = userId, saveConnectAccountType = KyOrvData.GetSaveConnectAccountType() };
        // The device is sent only while nothing is saved about it. The save comes before the
        // request, so a login that fails does not make the next one send it again.
        if (!KySave.ExistsHome(ESaveId.HomeDeviceInfo))
        {
            KySave.SaveHomeValue(ESaveId.HomeDeviceInfo, $"{SystemInfo.DeviceModel}:{SystemInfo.OperatingSystem}");
            request.deviceInfo = new() { deviceModel = SystemInfo.DeviceModel, operatingSystem = SystemInfo.OperatingSystem };
        }
        Follow(ObservableSocket.Request(request), answer =>
        {
            // The address has to be in place before AfterMinimum starts to load.
            OpenContentServer(answer.assetBundleServerUrl);
            AfterMinimum(() => OnLoggedIn(answer));
        });
    }

    public static void TakeServers(ResAuth answer)
    {
        KyGameStatus status = KyGameStatus.Instance;
        status.ServerRevision = answer.serverRevision;
        status.CompeServerRevision = answer.compeServerRevision;
        status.WebViewUrl = answer.webViewUrl;
        OpenContentServer(answer.assetBundleServerUrl);
    }

    /// <summary>What every screen needs.</summary>
    public IObservable<Unit> LoadMinimum() => Streams.WhenAll(
        KyAudioManager.LoadSEAsObservable(HomeSounds),
        KyAudioManager.LoadVoiceAsObservable(HomeSounds),
        ObservableMasterData.Load<KyMasterDataAll>(),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.COMMON),
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN)).Select(static _ => Unit.Default);

    /// <summary>Changes to the battle scene for the battle tutorial.</summary>
    public void ChangeTutorialScene(bool updateTutorialState, bool skipIfPlayed)
    {
        ObservableSocketUI.Instance.LoadingOnSceneChange(true);
        MainContentViewManager.SetBlocking(true);
        Follow(ObservableMasterData.Load<KyMasterDataAll>(), _ =>
        {
            // Runs only when the master data is there, so a failed load leaves the hero standing
            // and leads to OfferRestart.
            heroManager.DestroyCurrentHomeHero();
            KyMasterDataAllRecord first = KyMasterDataAll.GetRequired(vdx_Param_All_ID.ACCOUNT_INIT_PARAM00);
            // The table keeps its values as floats: param2 to param5 are the ids of the four
            // cards, so a param2 of 101.0 gives cardId 101. param1 goes into the tutorial game
            // below.
            var deck = new structure.BattleDeckInfo
            {
                card1 = NewCard(first.param2),
                card2 = NewCard(first.param3),
                card3 = NewCard(first.param4),
                card4 = NewCard(first.param5),
            };
            KyGameStatus.Instance.battleMode = KyGameStatus.EBattleMode.Tutorial;
            KyGameStatus.Instance.tutorialGame = new(updateTutorialState, skipIfPlayed, (int)first.param1, 0, deck);
            KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Game, isShowTips: false);
        });
    }

    private static structure.CardInfo NewCard(float id) =>
        new() { cardId = (int)id, count = 1, acquisitionDate = ServerDateTime.Now().ToUnixTime() };

    /// <summary>On the developers' road: the platform's member number, the one from the boot scene, or a new one.</summary>
    private static string DevelopersSerial()
    {
        // The platform's number wins, and 0 means that there is none. Then comes the saved serial,
        // if it is not empty.
        if (KyOrvManager.GetMemberNo() is not 0 and var member) return $"{member}";
        if (KySave.LoadUserSno() is { Length: > 0 } saved) return saved;
        // Format N gives 32 hex digits without dashes, of which the first ten are kept in
        // capitals. Saving them gives the developer the same account at the next start.
        string serial = Guid.NewGuid().ToString("N")[..SerialLength].ToUpperInvariant();
        KySave.SaveUserSno(serial);
        return serial;
    }

    private static void OpenContentServer(string address)
    {
        // An empty address keeps the one set before. A full login passes here twice, after ReqAuth
        // and after ReqLogin, so the later address wins if it is not empty. The loader is marked
        // ready in both cases.
        if (address.Length > 0) YbAssetBundleLoaderEx.Instance.ServerBaseUrl = address;
        YbAssetBundleLoaderEx.Instance.IsApplicationReady = true;
    }

    /// <summary>
    /// Must run before ShowMainInit, which reads the main hero from ObservableUserData.User.
    /// </summary>
    private static void TakeUser(ResLogin answer, structure.User user)
    {
        KyGameStatus status = KyGameStatus.Instance;
        (status.userSno, status.userId, status.userName) = (user.sno, user.userId, user.name);
        ObservableUserData.Replace(ObservableUserData.PhraseList.List(), user.phrase);
        ObservableUserData.User = user;
        ObservableUserData.SetLimitedPurchaseList(user.limitedPurchaseList);
        ObservableUserData.InnerAccountType = answer.innerAccountType;
        ObservableUserData.TwitterScreenName = answer.twitter_screen_name;
    }

    /// <summary>Whoever tries out a stage without a login comes here when that fails. The player of that battle has no account.</summary>
    private static void EndLocalSaveMode()
    {
        // Outside this mode the user must stay, or a player who comes back from a battle would
        // lose the login.
        if (!KyGameStatus.Instance.IsLocalSaveMode) return;
        KyGameStatus.Instance.IsLocalSaveMode = false;
        YbAssetBundleLoaderEx.Instance.IsForceUseCache = false;
        ObservableUserData.User = null;
    }

    private void init()
    {
        sNSViewControl.Init();
        KyGameStatus.ResetHomeCustomRule();
        KyGameStatus.ResetBattleMode();
        KyGameStatus.Instance.IsBattleFromLobby = false;            // still set after a battle that ended with the session
        Scenes.UnloadUnusedAssets();
        // With a user still there, neither the platform nor ReqAuth is asked again, and the home
        // opens without the welcome voice.
        if (KyGameStatus.Instance.user is not null)
        {
            KyLoginManager.Resume(aIsForceResume: false, () => AfterMinimum(ShowMainInit));
            return;
        }
        profileControl.ShowTrackingNumber();
        KyOrvManager.ClearLoginState();
        // Only a scene with build index 0 logs in at the platform. Any other index goes straight
        // to the game server with DevelopersSerial.
        if (Scenes.Active.BuildIndex == 0) LogInAtPlatform();
        else LoginRequest(DevelopersSerial());
    }

    private void OnAuthenticated(ResAuth answer)
    {
        TakeServers(answer);
        KyGameStatus.Instance.userId = answer.userId;
        KyGameStatus.Instance.IsSalvageAccount = answer.isSalvageAccount;
        YbAssetBundleLoaderEx.Instance.AssetBundleSizeThreshold = answer.assetBundleSizeThreshold;
        LoadStoreInfo();
        // A salvage account goes to the sign-up even if it is registered; only registered accounts
        // that are not salvaged reach Login.
        if (!answer.isRegisterd || answer.isSalvageAccount)
        {
            NotchDefaults.ApplyForNewUser();
            AfterMinimum(ShowSignUp);
            return;
        }
        NotchDefaults.ApplyForRegisteredUser();
        // True only for a guest whose flag is still set. The achievement service is then not asked
        // to authenticate.
        bool hasDeclinedGames = KySave.LoadIsShowGameCenterLogin() && KyOrvData.IsGuestLogin();
        if (!hasDeclinedGames) KyAchievementManager.Authenticate(null);
        Login(answer.userId);
    }

    private void ShowSignUp()
    {
        // Made visible while the scene is still covered, so that the transition opens on the
        // sign-up and not on an empty stage.
        signUpControl.SetVisible(true);
        KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
    }

    private void OnLoggedIn(ResLogin answer)
    {
        // Checked first, because user is taken as present only below. The scene is still black
        // from StartStep and has to be opened for the dialog to be seen.
        if (answer.isMaintenance)
        {
            KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
            WindowsManager.Instance.Show<MaintenanceDialog>();
            return;
        }
        TakeUser(answer, answer.user!);
        Follow(KyTutorialManager.GetTutorialProgress(), _ => ShowFirstScreen(answer.user!));
    }

    /// <summary>
    /// The tutorial comes before any restriction: without its end id in the list the battle
    /// tutorial starts. After that a restrictStatus of 0 or 10 goes straight to Welcome, while 1 to
    /// 9 or 11 shows the Restricting window first, which gets Welcome as its next step.
    /// </summary>
    private void ShowFirstScreen(structure.User user)
    {
        if (!KyGameStatus.Instance.tutorials.Contains((int)structure.TutorialId.TUTORIAL_SEQUENTIAL_ID_END))
            ChangeTutorialScene(updateTutorialState: true, skipIfPlayed: true);
        else if ((int)user.restrictStatus is < 1 or RestrictionLifted) Welcome();
        else
        {
            KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
            WindowsManager.Instance.Show<Restricting>(Welcome);
        }
    }

    private void Welcome()
    {
        HomeUtilBase.PlaySystemVoiceStatic(SoundSystemVoice.VO_SYS_MENU_WELCOME00);
        ShowMainInit();
    }

    /// <summary>The road goes on without what could not be loaded.</summary>
    private void AfterMinimum(Action next) => LoadMinimum().Subscribe(_ => next(), _ => next()).BindTo(this);

    /// <summary>One step of the road. When it fails the player is told, and can begin again.</summary>
    private void Follow<T>(IObservable<T> step, Action<T> next) => step.Subscribe(next, OfferRestart).BindTo(this);

    /// <summary>However the dialog is closed, the player gets on.</summary>
    private void OfferRestart(Exception error)
    {
        // Once a change of scene is under way, a failing step needs no dialog, since the scene it
        // belongs to is going. Otherwise the black cover is opened first, and the answer loads the
        // main scene anew, which runs StartStep again.
        if (KySceneManager.Instance.IsLeaving) return;
        Log.Warning($"The start of the home scene has failed: {error.Message}");
        KySceneManager.Instance.PlayOpenTransition(ignoreTimeScale: false);
        OutgameDialogManager.Instance
            .ShowConfirmDialog2AsObservable(
                Text(SystemTextMaster.SystemTextId.Check),
                Text(SystemTextMaster.SystemTextId.TX_NETWORK_URGENT_ERROR_MESSAGE_COMMON),
                Text(SystemTextMaster.SystemTextId.Retry))
            .Subscribe(static _ => KySceneManager.Instance.ChangeSceneWithCloseTransitionBlack(KySceneNameDefine.Main, isShowTips: false))
            .BindTo(this);
    }
}
