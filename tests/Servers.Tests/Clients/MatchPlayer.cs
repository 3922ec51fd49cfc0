using battle;
using structure;

namespace Servers.Tests.Clients;

/// <summary>
/// Uses the relay client as a battle does, without heroes: it sends at a battle's rates, answers the relay's notices and notes what comes.
/// </summary>
internal sealed class MatchPlayer
{
    // In frames: a hero that moves, the host's state of the game, the score.
    private const int SyncEvery = 3, GameEvery = 15, ScoreEvery = 150;

    private readonly KyNetworkManager _network = SceneObject.Find("Relay")!.GetComponent<KyNetworkManager>()!;
    private readonly Player[] _players;
    private readonly int _userId;
    private int _frame;

    public MatchPlayer(message.PshRankMatch match, int userId)
    {
        (_players, _userId, HostId) = ([.. match.team1, .. match.team2], userId, match.hostId);
        KyMasterDataAllRecord resending = KyMasterDataAll.GetById("PACKET_RESEND_TIMES_LIMIT")!;
        KyNetworkController.SetPacketResendTimesLimit((int)resending.param1);
        KyNetworkController.SetPacketResendInterval(resending.param2);
        KyNetworkController.SetResendOverTimesLimit(1);

        KyNetworkController.MltActionCallback += (sender, action) => Actions.Add((sender, action.subId));
        KyNetworkController.MltSyncHeroCallback += (_, _) => SyncsHeard++;
        KyNetworkController.PshPlayerTimeOutCallback += notice =>
        {
            TakeOver(notice.userId);
            _network.SendReqAltPlayer(new ReqAltPlayer { userId = notice.userId });
        };
        KyNetworkController.PshChangeHostCallback += notice =>
        {
            KyNetworkController.ChangeHostUser(HostId = notice.hostId);
            if (HostId == _userId) notice.cpuUserIds.ForEach(TakeOver);
            _network.SendReqChangeHostComplete(new ReqChangeHostComplete { userId = _userId, hostId = HostId });
        };
        KyNetworkController.PshTimeOutCallback += notice => Return(notice.hostId);
        KyNetworkController.ReqPlayerReturnCallback += (_, request) =>
        {
            TakenOver.Remove(request.userId);
            KyNetworkController.RegistRealPlayer(PlayerOf(request.userId));
            _network.SendResPlayerReturn(new ResPlayerReturn { userId = request.userId }, request.userId);
        };
        KyNetworkController.ResPlayerReturnCallback += _ => IsPlaying = true;

        _network.StartRoutine(KyNetworkController.BeginBattle(PlayerOf(userId), match.battleId, HostId, match.battleServer!.serverId, match.battleServer.port,
            common.BattleType.BATTLE_TYPE_RANKING, [.. _players.Where(static player => player.isBot)], answer =>
            {
                IsPlaying = answer.result == ResJoinGame.ResultType.SUCCESS;
                KyNetworkController.SetHeaderPlayerState(HeaderPlayerState.IN_BATTLE);
            }));
        foreach (Player human in _players.Where(static player => !player.isBot)) KyNetworkController.RegistRealPlayer(human);
    }

    public int HostId { get; private set; }

    /// <summary>Has joined, and steers the own hero.</summary>
    public bool IsPlaying { get; private set; }
    public bool IsStarted { get; set; }
    public int TimesReturned { get; private set; }

    /// <summary>Whose heroes this client has been told to play.</summary>
    public SortedSet<int> TakenOver { get; } = [];

    /// <summary>Guaranteed messages as they came; the test empties it.</summary>
    public List<(int Sender, int Number)> Actions { get; } = [];
    public int SyncsHeard { get; private set; }
    public long[] Traffic => _network.UdpInfo();

    public void Act(int number) => _network.SendMltAction(new MltAction { subId = number }, _userId);

    /// <summary>Once a frame.</summary>
    public void Play()
    {
        _frame++;
        if (!IsPlaying)
        {
            if (TimesReturned > 0 && _frame % GameEvery == 0) _network.SendReqPlayerReturn(new ReqPlayerReturn { userId = _userId });
            return;
        }
        if (_frame % SyncEvery == 0)
        {
            _network.SendMltSyncHero(new MltSyncHero { heroes = { new SyncHeroInfo { userId = _userId, pos = new Position { x = _frame } } } }, _userId);
            _network.SendMltSyncHeroBuff(new MltSyncHeroBuff(), _userId);
            _network.SendMltSyncSkillObject(new MltSyncSkillObject(), _userId);
        }
        if (_frame % ScoreEvery == 0) _network.SendMltSyncBattleScore(new MltSyncBattleScore(), _userId);
        if (_frame % GameEvery == 0 && HostId == _userId)
            _network.SendPshSyncGame(new PshSyncGame { syncGame = new SyncGame { isStarted = IsStarted } });
    }

    private void TakeOver(int userId)
    {
        TakenOver.Add(userId);
        KyNetworkController.UnregistRealPlayer(PlayerOf(userId));
    }

    private void Return(int hostId)
    {
        if (KyNetworkController.IsDuringRelogin() && hostId == HostId) return;
        (IsPlaying, HostId) = (false, hostId);
        TimesReturned++;
        KyNetworkController.ChangeHostUser(hostId);
        KyNetworkController.SetConnectionLost();
        KyNetworkController.OnStartRelogin();
        KyNetworkController.ResetResendPacketCache();
    }

    private Player PlayerOf(int userId) => _players.Single(player => player.user!.userId == userId);
}
