using common;
using Engine;
using Engine.Testing;
using Main.CacheData;
using Main.Competition;
using message;
using Network.WebSocket;
using packet;
using Protocol;
using Vandrix;

namespace Game.Tests;

/// <summary>
/// A player who opens the room of a competition. What the game server says there is up to the test. The benchmarks use it as well.
/// </summary>
public sealed class RoomVisit : IDisposable
{
    public const int RoomId = 7, OwnerId = 50, FirstMember = 1000, TermMinutes = 30, CountingMinutes = 5;

    private readonly Collector _player = new();
    private readonly ISocketTransport _before = WebSocket.Transport;
    private readonly ScriptedSockets _server = new();
    private readonly Dictionary<Type, Func<Record, Record?>> _answers = [];

    public RoomVisit()
    {
        _server.Arrived = Take;
        WebSocket.Transport = _server;
        ObservableSocket.Close();
        Begin(CompetitionState.STATE_RECRUIT);
    }

    public Stage Stage => _player.World.Stage;
    public static CompeTopView Screen => CompeMenuManager.Instance.TopView;
    public static int Me => ObservableUserData.User!.userId;
    public static int Now => ServerDateTime.Now().ToUnixTime();

    /// <summary>What the server tells of the room from now on.</summary>
    public ResGetCompetitionInfo Info { get; private set; } = new();
    public CompetitionRoom Room => Info.room!;

    /// <summary>The competitions' requests that have come, in their order.</summary>
    public List<Record> Asked { get; } = [];

    /// <summary>The battles that the player was about to enter.</summary>
    public List<ReqPrepareBattle> Prepared { get; } = [];

    /// <summary>What every request is answered from now on.</summary>
    public Result? RefusesAll { get; set; }

    /// <summary>The names of those that tell where the player wants to be.</summary>
    public string Moves => string.Join(' ', Asked
        .Where(static asked => asked is ReqEntryCompeBattle or ReqLeaveCompeBattle or ReqEntryCompeBattleAsAudience
            or ReqLeaveEntryCompeBattleAsAudience or ReqLeaveCompetitionRoom)
        .Select(static asked => asked.GetType().Name["Req".Length..]));

    /// <summary>A room with members in both teams, in which the player is in the blue one.</summary>
    /// <param name="secondsLeft">of the phase</param>
    public void Begin(CompetitionState phase, int secondsLeft = 600, int others = 6)
    {
        int term = TermMinutes * 60, counting = CountingMinutes * 60;
        int start = Now + secondsLeft - phase switch
        {
            CompetitionState.STATE_RECRUIT => 0,
            CompetitionState.STATE_BATTLE => term,
            CompetitionState.STATE_AGGREGATE => term + counting,
            _ => term + counting + 2 * secondsLeft,
        };
        Info = new ResGetCompetitionInfo
        {
            room = new CompetitionRoom
            {
                roomId = RoomId,
                name = "Evening cup",
                sponsorUserName = "Olga",
                createUserId = OwnerId,
                capacity = 200,
                competitionState = phase,
                competitionStartTime = start,
                competitionTermMinutes = TermMinutes,
                isJoined = true,
                sponsorOsType = KyGameStatus.GetOsType(),
            },
            regulationList = new BattleRegulationList(),
            memberList = { Member(Me, CompetitionTeam.TEAM_BLUE) },
        };
        for (int i = 0; i < others; i++)
            Info.memberList.Add(Member(FirstMember + i, i % 2 == 0 ? CompetitionTeam.TEAM_BLUE : CompetitionTeam.TEAM_RED));
        Asked.Clear();
        _answers.Clear();
        On<ReqGetCompetitionInfo>(_ => Info);
    }

    public static CompeMemberProfile Member(int userId, CompetitionTeam team) => new()
    {
        userId = userId,
        name = userId == Me ? "Marlo" : $"Member {userId}",
        team = team,
        compeJoinDate = userId,
        mainHeroId = 1010,
        battleRank = BattleRank.BATTLE_RANK_B,
    };

    /// <summary>Other requests are answered by an empty record.</summary>
    /// <param name="answer">none: the request waits for <see cref="Reply"/></param>
    public void On<TRequest>(Func<TRequest, Record?> answer) where TRequest : Record =>
        _answers[typeof(TRequest)] = request => answer((TRequest)request);

    public void Refuse<TRequest>(Result result) where TRequest : Record => On<TRequest>(_ => throw new ResultException(result));

    /// <summary>Answers the request that came last.</summary>
    public void Reply(Record answer) => Tell(_server.Ids.Last(), Result.SUCCESS, answer);

    /// <summary>The push comes with the next frame.</summary>
    public void Tell(Record push) => Tell(0, Result.SUCCESS, push);

    public void Push(Record push)
    {
        Tell(push);
        Step(2);
    }

    /// <summary>The way into the room begins.</summary>
    public static void Enter(bool isReturn = false) => CompeMenuManager.Instance
        .ShowTop(aIsStack: true, RoomId, CompeUserStatus.STATUS_JOINED, aIsMoveDirectly: isReturn, isReturn);

    public void Open(bool isReturn = false)
    {
        Enter(isReturn);
        Walk("until CompeTopView/Evening cup\nwait 12");
    }

    /// <summary>Home again, whatever is open.</summary>
    public void Leave()
    {
        while (OutgameDialogManager.Instance.IsOpenedModalDialog()) OutgameDialogManager.Instance.CloseModalDialog();
        Main.Windows.WindowsManager.Instance.CloseWindow();
        _answers.Clear();
        On<ReqGetCompetitionInfo>(_ => Info);
        Step(15);
        var screens = Main.Common.MainContentViewManager.Instance;
        _player.World.Until(() =>
        {
            if (screens.CurrentView == Screen && !Main.MainControl.Instance.IsBlocking()) Screen.Back();
            return screens.CurrentView != Screen;
        }, "the room is left", 20);
        Step(30);
        Main.MainControl.Instance.OnClickFotterButton(Main.FooterMenu.Instance.topViewHome);
        Step(45);
    }

    public void Walk(string lines) => _player.Walk(lines);

    public void Step(int frames = 1)
    {
        for (int i = 0; i < frames; i++)
        {
            _player.World.Network.Advance(Stage.Frame);
            _player.World.Step();
        }
    }

    public void Wait(float seconds) => Step((int)MathF.Round(seconds / Stage.Frame));

    public void Dispose()
    {
        ObservableSocket.Close();
        WebSocket.Transport = _before;
        _player.Dispose();
    }

    private static Record EmptyAnswerTo(Record request) => (Record)Activator.CreateInstance(request.GetType().GetInterfaces()
        .Single(static role => role.IsGenericType && role.GetGenericTypeDefinition() == typeof(IRequest<,>)).GenericTypeArguments[1])!;

    private void Take(GamePacket packet)
    {
        Record request = packet.rpc!.GetMessages()[0].message;
        if (request.GetType().Name.Contains("Compe", StringComparison.Ordinal) || request is ReqSendChat) Asked.Add(request);
        if (request is ReqPrepareBattle battle) Prepared.Add(battle);
        int id = packet.session!.reqestId;
        try
        {
            if (RefusesAll is { } refusal) throw new ResultException(refusal);
            Record? answer = _answers.TryGetValue(request.GetType(), out Func<Record, Record?>? answering)
                ? answering(request)
                : EmptyAnswerTo(request);
            if (answer is not null) Tell(id, Result.SUCCESS, answer);
        }
        catch (ResultException refused)
        {
            Tell(id, refused.Result(), null);
        }
    }

    private void Tell(int requestId, Result result, Record? body)
    {
        byte[] message = ScriptedSockets.Seal(new GamePacket
        {
            session = new Session { reqestId = requestId, result = result },
            rpc = body is null ? null : Rpc.Of((IMessage<Rpc>)body),
        });
        MainThread.Post(() => _server.Last.Client.Received(message));
    }
}
