using System.Reactive.Linq;
using System.Reflection;
using Engine.Ui;
using Main;
using Main.Abatar.CardGacha;
using Main.Abatar.HeroGacha;
using Main.Battle.GuildPersonalRanking;
using Main.Battle.GuildRankingHistory;
using Main.CacheData;
using Main.Common;
using Main.Community.UserGuild;
using Main.Competition;
using Main.Windows;
using message;
using Network.WebSocket;

namespace Servers.Tests.Clients;

/// <summary>Inside a <see cref="Client"/> at home: opens its screens and windows, and tells what they show.</summary>
internal static class Showings
{
    /// <summary>
    /// What these show comes from a draw just before, to which the test has roads; or they show nothing but the dialogs that follow them.
    /// </summary>
    private static readonly Type[] s_leftOut =
    [
        typeof(ReviewReminder),
        typeof(SingleGachaStartView), typeof(MultipleGachaStartView), typeof(GachaCardView), typeof(CardGachaResultView),
        typeof(MultipleGachaResultView), typeof(HeroGachaStartView), typeof(GachaResultView),
    ];

    /// <summary>Products of the season's shop.</summary>
    private const int FirstCostume = 21, SecondCostume = 22;
    private const int Stage = 4;

    private static Component? s_open;

    /// <summary>That is held on the server.</summary>
    public static int Competition { get; set; }

    private static MainContentViewManager Screens => MainContentViewManager.Instance;

    /// <summary>The scene may have begun anew, as after a payment of which nobody knows the outcome.</summary>
    public static bool IsHome => MainControl.IsValid
        && Screens.CurrentView != null && Screens.CurrentView == Screens.rootView && !WindowsManager.Instance.IsActiveWindow() && !MainControl.Instance.IsBlocking();

    /// <summary>All that the home scene has.</summary>
    public static string[] All() => [.. Parts().Select(NameOf)];

    /// <summary>The same scene gets another player, with everything that is theirs.</summary>
    public static void ChangePlayer(string sno)
    {
        KyGameStatus.Instance.userSno = sno;
        ObservableSocket.Request(GameChannel.MakeReqAuth())
            .SelectMany(static answer => ObservableSocket.Request(new ReqLogin { userId = answer.userId }))
            .Subscribe(static answer =>
            {
                Directory.Delete(Path.Combine(Application.DataFolder, "save"), recursive: true);     // what this machine remembers of the other
                ObservableUserData.Clear();
                KyGameStatus status = KyGameStatus.Instance;
                (status.userId, status.userName) = (answer.user!.userId, answer.user.name);
                ObservableUserData.User = answer.user;
            }, static error => Log.Uncaught(error));
    }

    public static void Open(string name, bool isSecond)
    {
        s_open = Find(name);
        if (s_open is MainContentView screen) ShowScreen(screen, isSecond);
        else OpenWindow(s_open, new Samples(isSecond));
    }

    public static bool IsOpen() => s_open is MainContentView screen ? Screens.CurrentView == screen : ((IOpenClose)s_open!).IsOpen();

    /// <summary>Once in a while: closes what is open, as the player's buttons do.</summary>
    public static void Leave()
    {
        if (!MainControl.IsValid) return;
        if (WindowsManager.Instance.IsActiveWindow()) WindowsManager.Instance.CloseWindow();
        else if (OutgameDialogManager.Instance.IsOpenedModalDialog()) OutgameDialogManager.Instance.CloseModalDialog();
        else if (!MainControl.Instance.IsBlocking()) Screens.OnClickBackButton();
    }

    /// <summary>A line for each picture and text: where it stands, what it is, and how it looks.</summary>
    public static string[] Look()
    {
        List<string> lines = [];
        foreach (Graphic graphic in s_open!.GetComponentsInChildren<Graphic>())
        {
            if (!graphic.Enabled || AlphaOf(graphic) <= 0.01f) continue;
            string? what = graphic switch
            {
                TextLabel { Text.Length: > 0 } label => $"\"{label.Text}\"",
                Image image => $"{(image.Sprite == null ? "plate" : image.Sprite.Name)} {image.FillAmount:0.0}",
                _ => null,
            };
            if (what is null || IsNews(graphic)) continue;
            Selectable? button = graphic.GetComponentInParent<Selectable>();
            string state = button != null && !button!.IsInteractable ? " off" : "";
            lines.Add($"{PathOf(graphic.Transform)}: {what}{state}");
        }
        return [.. lines];
    }

    /// <summary>The player is on this screen, with nothing over it, and can go on.</summary>
    public static bool IsOn(string name) => MainControl.IsValid && Screens.CurrentView == Find(name)
        && !WindowsManager.Instance.IsActiveWindow() && !MainControl.Instance.IsBlocking();

    public static bool IsWindow(string name) => Find(name) is IOpenClose;

    /// <summary>Presses the next of the open window's buttons, or holds it for as long as it wants to be held.</summary>
    /// <returns>its name; none when all have been pressed</returns>
    public static string? Press(int index)
    {
        (string Name, Action Press)[] all = Presses();
        if (index >= all.Length) return null;
        all[index].Press();
        return all[index].Name;
    }

    /// <returns>none when there is no such button</returns>
    public static string? NameOfPress(int index) => Presses().ElementAtOrDefault(index).Name;

    public static bool CanPress(string name) => Array.Exists(Presses(), press => press.Name == name);

    /// <summary>As an impatient player does: the back key, and then every button.</summary>
    public static void PressAll()
    {
        WindowsManager.Instance.PressBackKey();
        foreach ((_, Action press) in Presses()) press();
    }

    private static (string Name, Action Press)[] Presses() =>
    [
        .. s_open!.GetComponentsInChildren<Button>().Where(static button => button.IsInteractable)
            .Select(static button => (PathOf(button.Transform), (Action)button.Click.Raise)),
        .. s_open.GetComponentsInChildren<EventHelperLongPressConfirm>().Where(static hold => hold.btnPress.IsInteractable)
            .Select(static hold => (PathOf(hold.Transform), (Action)hold.onFinish.Raise)),
    ];

    private static IEnumerable<Component> Parts() => MainControl.Instance.GetComponentsInChildren<Component>(includeInactive: true)
        .Where(static part => part is MainContentView or IOpenClose).Where(static part => !s_leftOut.Contains(part.GetType()));

    private static Component Find(string name) => Parts().First(part => NameOf(part) == name);
    private static string NameOf(Component part) => $"{part.Name} ({part.GetType().Name})";

    /// <summary>Most screens load what they show. These are told by the one that leads to them.</summary>
    private static void ShowScreen(MainContentView screen, bool isSecond)
    {
        MainViewArgs args = MainViewArgs.Instance;
        var samples = new Samples(isSecond);
        structure.Guild guild = ObservableUserData.User!.guildList[0];
        switch (screen)
        {
            case Main.Abatar.HeroProfileView: args.ConfirmHeroId = ObservableUserData.User.mainHeroId; break;
            case CardInfoView: args.CardId = ObservableUserData.Card.List()[isSecond ? 1 : 0].cardId; break;
            case Main.Battle.Single.SingleBattleInfoView or Main.Battle.Single.SingleBattleView:
                (args.SingleHeroId, args.SingleChallengeNo) = (ObservableUserData.User.mainHeroId, isSecond ? 1 : 0);
                break;
            case Main.Battle.Rank.ArenaRoomView: args.ArenaRoomHost = true; break;
            case GuildRankingHistoryView history: history.Ready(guild.guildId); break;
            case GuildPersonalRankingView ranking: ranking.Ready(guild.guildId, SeasonScenes.FirstSeason); break;
            case GuildTopView top: top.Ready(guild, null); break;
            case GuildForceLeaveView expulsion: expulsion.Ready(guild); break;
            case GuildCheckEntryView entries: entries.Ready(guild); break;
            case GuildMigrationSelectView heirs: heirs.Ready(guild); break;
            case KyStageMakerUiStageDetailView stage:
                stage.Ready(
                    KyStageMakerUiStageDetailView.Mode.OtherPlayerStage,
                    samples.Make<KyStageMakerUiStageDetailView.StageDetailInfo>());
                break;
            case CompeTopView room: room.Ready(Competition, common.CompeUserStatus.STATUS_NONE, false, false); break;
            case CompeDetailView detail: detail.Ready(RoomOf(samples)); break;
            case CompePrizeWinnersView winners: winners.Ready(samples.Make<ResGetCompetitionResult>(), RoomOf(samples)); break;
            case Main.Battle.Custom.CustomRoomView:
                (args.CustomRoomHost, args.JoinRoomAsAudience, args.StageId) = (true, isSecond, Stage);
                (args.HeroId, args.DeckIndex) = (ObservableUserData.User.mainHeroId, ObservableUserData.User.mainDeckNo);
                break;
            case Main.Battle.SeasonShop.SeasonShopExchangeHeroView offer:
                ObservableMasterData.Load<KyMasterDataSeasonShop>().Subscribe(_ =>
                {
                    KyMasterDataSeasonShopRecord product = KyMasterDataSeasonShop.GetRecordById(isSecond ? SecondCostume : FirstCostume)!;
                    offer.Show(product, KyMasterDataReward.GetRecordById(product.reward_id)!);
                });
                return;
        }
        screen.Show();
    }

    private static CompeTopState RoomOf(Samples samples)
    {
        var state = new CompeTopState();
        state.Init(samples.Make<ResGetCompetitionInfo>(), common.CompeUserStatus.STATUS_NONE);
        return state;
    }

    private static void OpenWindow(Component window, Samples samples)
    {
        MethodInfo ready = window.GetType().GetMethods().Where(static method => method.Name == "Ready")
            .MaxBy(static method => method.GetParameters().Length)!;
        object?[] arguments = [.. ready.GetParameters().Select(parameter => samples.Make(parameter.ParameterType))];
        if (window is ChangeDeckCard) arguments[0] = (ObservableUserData.User!.mainDeckNo, ObservableUserData.Card.List()[0].cardId);
        if (arguments[0] is FollowWindow.OpenContext card)
        {
            card.user2!.userId = ObservableUserData.User!.userId;               // one that the server knows
            (card.isRedisplay, card.onMoveToOtherView, card.onReturnAndCloseWindow) = (false, null, null);
            card.cardInfoList = [.. Enumerable.Repeat(card.cardInfoList[0], KyGameDefine.CARD_DECK_SLOT_NUM)];
        }
        ready.Invoke(window, arguments);
        WindowsManager.Instance.AddCurrent((IOpenClose)window);
        ((IOpenClose)window).Open();
    }

    /// <summary>A mark for what is new: it is there until it was seen.</summary>
    private static bool IsNews(Graphic graphic) =>
        graphic.Name == "New" || (graphic.Transform.Parent != null && graphic.Transform.Parent!.Name == "New");

    private static float AlphaOf(Graphic graphic)
    {
        float alpha = graphic.Color.A;
        for (Transform? t = graphic.Transform; t != null; t = t!.Parent)
        {
            CanvasGroup? group = t!.SceneObject.GetComponent<CanvasGroup>();
            if (group != null) alpha *= group!.Alpha;
        }
        return alpha;
    }

    private static string PathOf(Transform place)
    {
        string path = place.Name;
        for (Transform? t = place.Parent; t != null && t != s_open!.Transform; t = t!.Parent) path = $"{t!.Name}/{path}";
        return path;
    }
}
