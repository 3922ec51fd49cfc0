using System.Reactive.Linq;
using common;
using Main.CacheData;
using Main.Common;
using Main.Events;

namespace Lobby;

/// <summary>The lounge's members: to see their cards, to send one away, or to make one the host.</summary>
public sealed class MemberListView : MainContentView
{
    public MemberListList memberListList = null!;

    /// <summary>Shown in an empty list. Members can leave while it is open.</summary>
    public SceneObject m_goNobody = null!;

    private Argument argument = new(ViewMode.Follow);

    public enum ViewMode { Follow, Kick, TransferHost }

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableMasterData.Load<KyMasterDataHero>()).Select(_ =>
        {
            memberListList.SetData(argument, GetFilteredPlayers(argument.Mode));
            return true;
        });

    /// <summary>Those who have left for a while come last.</summary>
    public static List<LobbyPlayer> GetFilteredPlayers(ViewMode viewMode)
    {
        List<LobbyPlayer> away = KyLobbyMain.Instance.LobbyPlayerStatusManagerLink.GetTempLeavePlayerList();
        return
        [
            .. KyBattlePlayerManager.Players.OfType<KyLobbyPlayer>()
                .Select(static player => player.LobbyPlayerLink!)
                .Concat(away)
                .Where(player => CanVisiblePlayer(viewMode, player)),
        ];
    }

    /// <summary>Nobody can be sent away or made the host by himself.</summary>
    public static bool CanVisiblePlayer(ViewMode viewMode, LobbyPlayer player) =>
        viewMode == ViewMode.Follow || !ObservableUserData.User.IsMyself(player.userId);

    protected override void CreationStep()
    {
        base.CreationStep();
        MessageBroker.Default.Receive<MainContentViewEvents.ShowMemberList>().Subscribe(request =>
        {
            argument = request.Argument;
            Show();
        }).BindTo(this);
    }

    protected override void FrameStep() => m_goNobody.SetActive(memberListList.DataSource.Count == 0);

    /// <summary>What the list is opened for.</summary>
    public sealed class Argument(ViewMode mode)
    {
        public ViewMode Mode { get; } = mode;
    }
}
