using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Main.Windows;
using static Vandrix.SystemTextMaster.SystemTextId;
using static Vandrix.YbAssetBundleLoaderEx;

namespace Main;

/// <summary>What many screens of the menus share.</summary>
public static partial class MainUtility
{
    private const int Megabyte = 1024 * 1024;

    /// <summary>Puts the server's address into that of a page or a picture.</summary>
    public static string ReplaceWebViewURL(string url) =>
        KyGameStatus.FillInWebViewUrl(url).Replace("/web/", "/tw_web/", StringComparison.Ordinal);

    /// <summary>The same, out of a text. "" while the texts are not loaded.</summary>
    public static string ReplaceWebViewURL(TEXT_GROUP_INDEX aGroupId, int aTextId) =>
        KyMasterDataText.IsTextReady(aGroupId) && KyGameStatus.IsValid
            ? ReplaceWebViewURL(KyMasterDataText.GetText(aGroupId, aTextId))
            : "";

    public static string GetInfomationBannerUrl(TEXT_GROUP_INDEX aGroupId, int aTextId) => ReplaceWebViewURL(aGroupId, aTextId);

    /// <summary>Opens the support's page in the browser, with what it needs to know of this machine.</summary>
    public static void OpenInquiry() => YbAssetBundleLoaderEx.Instance.GetRevisionAsObservable().Subscribe(static revision =>
        Application.Machine.OpenAddress(ReplaceWebViewURL(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_INQUIRY_URL))
            + $"?assets={Uri.EscapeDataString(revision)}"
            + $"&SystemMemory={SystemInfo.SystemMemorySize}"
            + $"&GraphicsMemory={SystemInfo.GraphicsMemorySize}"
            + $"&Language={Application.SystemLanguage}"
            + $"&device={Uri.EscapeDataString(SystemInfo.DeviceModel)}"
            + $"&OSVersion={Uri.EscapeDataString(SystemInfo.OperatingSystem)}"
            + $"&customerNo={Uri.EscapeDataString(ObservableUserData.User?.inquiryCode ?? "")}"));

    public static void OpenDataRescueForm() => OpenDataRescueForm(ObservableUserData.User?.inquiryCode);

    public static void OpenDataRescueForm(string? inquiryCode) => Application.Machine.OpenAddress((inquiryCode is null
        ? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_DATARESCUE_URL_NO_CODE)
        : string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_DATARESCUE_URL), Uri.EscapeDataString(inquiryCode))).Trim());

    /// <summary>The program's version: "2.10.0" is 2010000. A part that is no number counts as 0.</summary>
    public static int BundleVersionToNumber() =>
        Application.Version.Split('.').Aggregate(
            0, static (number, part) => number * 1000 + (int.TryParse(part, out int value) ? value : 0));

    /// <summary>The size of a picture that just fits into a box. A side of 0 or less sets no limit.</summary>
    public static Vector2 GetPreserveAspect(float preferredWidth, float preferredHeight, float width, float height)
    {
        var size = new Vector2(width, height);
        if (width <= 0 || height <= 0 || (preferredWidth <= 0 && preferredHeight <= 0)) return size;
        float byWidth = preferredWidth > 0 ? preferredWidth / width : float.MaxValue;
        float byHeight = preferredHeight > 0 ? preferredHeight / height : float.MaxValue;
        return size * MathF.Min(byWidth, byHeight);
    }

    /// <summary>Asks first if it is much; a "no" is an error. The home screen is away meanwhile.</summary>
    public static IObservable<Unit> DownloadAllChangedAssets(TargetAssetType target) => Observable.Defer(() =>
    {
        YbAssetBundleLoaderEx loader = YbAssetBundleLoaderEx.Instance;
        loader.SetDirty(refreshManifest: false);
        return ReportDownload(target, structure.TutorialId.TUTORIAL_ID_BATTLE_RESOURCE_DL_START)
            .SelectMany(_ => ObservableExtension.RetryWhen(
                loader.GetChangedAssetsTotalSize(target), e => loader.HandleExceptionAsObservable(e, $"{target}")))
            .Do(static _ => ShowHomeScreen(false))
            .SelectMany(AskToDownload)
            .SelectMany(_ => loader.DownloadAllChangedAssetsAsObservable(target))
            .SelectMany(_ => ReportDownload(target, structure.TutorialId.TUTORIAL_ID_BATTLE_RESOURCE_DL_END))
            .Finally(static () => ShowHomeScreen(true));
    });

    public static void MoveToArenaRoom(
        BattleViewMode battleViewMode, bool isRoomHost, int roomId, int arenaId, RankMatchMode rankMatchMode, bool arenaRoomMatch)
    {
        MainViewArgs args = MainViewArgs.Instance;
        args.BattleViewMode = battleViewMode;
        args.ArenaRoomHost = isRoomHost;
        args.ArenaRoomId = roomId;
        args.ArenaId = arenaId;
        args.IsStageMaker = false;
        args.RankMatchMode = rankMatchMode;
        args.ArenaRoomMatch = arenaRoomMatch;
        MoveToRoom();
    }

    public static void MoveToCustomRoom(bool isRoomHost, int roomId, bool isStageMaker)
    {
        MainViewArgs args = MainViewArgs.Instance;
        args.BattleViewMode = BattleViewMode.CUSTOM;
        args.CustomRoomHost = isRoomHost;
        args.CustomRoomId = roomId;
        args.ArenaId = 0;
        args.IsStageMaker = isStageMaker;
        args.RankMatchMode = RankMatchMode.NORMAL;
        args.ArenaRoomMatch = false;
        MoveToRoom();
    }

    /// <summary>A notice that the player closes.</summary>
    internal static void Tell(TEXT_ID_MAIN title, TEXT_ID_MAIN message, Action? read = null, TEXT_ID_MAIN? button = null) =>
        OutgameDialogManager.Instance.ShowInfomationDialog(
            KyMasterDataText.GetText(title),
            KyMasterDataText.GetText(message),
            read,
            button is { } label ? KyMasterDataText.GetText(label) : null);

    /// <returns>true, after a notice, while the player's rank is too low for free battles</returns>
    public static bool CheckFreeBattleConditionAndNotice()
    {
        int lowestRank = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.ENJOY_ARENA_PARAM).param1;
        if ((int)ObservableUserData.User!.mostBattleRank >= lowestRank) return false;
        Tell(TEXT_ID_MAIN.TX_MAIN_BATTLE_UI_ENJOY_BATTLE, TEXT_ID_MAIN.TX_MAIN_ENJOY_BATTLE_ERROR_STARTED);
        return true;
    }

    /// <param name="openType">the text id of the banner that was tapped, or 0</param>
    public static void OpenMinigame(int openType)
    {
        KyMiniGameManager.LaunchSetting setting = openType switch
        {
            0 => MinigameOfTheDay(),
            (int)TEXT_ID_INFOMATION.TX_INFO_MINIGAME_DIZEZIVER => KyMiniGameManager.LaunchSetting.DizeZiver with { IsForceLaunch = true },
            (int)TEXT_ID_INFOMATION.TX_INFO_MINIGAME_LOVEVANDRIX =>
                KyMiniGameManager.LaunchSetting.LoveVandrix with { IsForceLaunch = true },
            _ => KyMiniGameManager.LaunchSetting.ArenaDefault,
        };
        bool isRhythmGame = setting.Cassette == KyMiniGameManager.SelectCassette.LiveAreana;
        string? title = isRhythmGame ? KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_MINIGAME_WINDOW_DIZEZIVER_HEADER) : null;
        WindowsManager.Instance.Show<MiniGameWindow, MiniGameWindow.Setting>(new MiniGameWindow.Setting(setting, FromBanner: true, title));
    }

    /// <summary>Whether rows for a region are for this client.</summary>
    public static bool IsRegion(int masterRegion) => masterRegion != (int)MASTER_REWARD_ID.REGION_JP;

    private static KyMiniGameManager.LaunchSetting MinigameOfTheDay()
    {
        int april = KyMiniGameManager.IsInApril
            ? (int)(KyMasterDataAll.GetById(vdx_Param_All_ID.MINIGAME_AFDAY_LAUNCH_SETTING)?.param2 ?? 0)
            : 0;
        return (KyMiniGameManager.SelectCassette)april switch
        {
            KyMiniGameManager.SelectCassette.LiveAreana => KyMiniGameManager.LaunchSetting.DizeZiver,
            KyMiniGameManager.SelectCassette.LoveVandrix => KyMiniGameManager.LaunchSetting.LoveVandrix,
            _ => KyMiniGameManager.LaunchSetting.ArenaDefault,
        };
    }

    private static IObservable<Unit> ReportDownload(TargetAssetType target, structure.TutorialId step) =>
        target == TargetAssetType.StageMakerAssetOnly ? Observable.Return(Unit.Default) : KyTutorialManager.UpdateTutorialProgress(step);

    private static void ShowHomeScreen(bool isShown)
    {
        MainContentView? current = MainContentViewManager.IsValid ? MainContentViewManager.Instance.CurrentView : null;
        if (current is Sns.SNSHomeView && current != null) current.SceneObject.SetActive(isShown);
    }

    private static IObservable<bool> AskToDownload(long bytes)
    {
        long threshold = YbAssetBundleLoaderEx.Instance.AssetBundleSizeThreshold;
        if (threshold < 1 || bytes < threshold) return Observable.Return(true);
        return OutgameDialogManager.Instance.ShowConfirmCancelDialogAsObservable(
            SystemTextMaster.GetText(TX_HOME_ASSETBUNDLE_ALLDOWNLOAD_DIALOG_TITLE),
            SystemTextMaster.GetText(TX_HOME_ASSETBUNDLE_ALLDOWNLOAD_DIALOG_BODY)
                .Replace("{size_mb}", $"{threshold / Megabyte}", StringComparison.Ordinal),
            SystemTextMaster.GetText(Okay),
            SystemTextMaster.GetText(Cancel),
            handleBackButtonOnBlocking: true)
                .Select(static isWanted => isWanted ? true : throw new OperationCanceledException("The download was declined."));
    }

    private static void MoveToRoom()
    {
        Battle.BattleMenuUtility.ChooseMainHeroAndDeck();
        FooterMenu.Instance.ShowBattleMenu(cameraanim: true, roomidview: true, KyGameStatus.EMenuDestination.Top, returnFromBattle: false);
    }
}
