using Servers.Tests.Clients;

namespace Game.Bench;

/// <summary>
/// All servers, two teams and one who watches, over a bad network. They meet in ranked matches, or in rooms on a stage that one of them has
/// built.
/// </summary>
internal sealed class OnlineMeeting : IDisposable
{
    private const int UsualTeam = 3;
    private const string BuiltName = "Proving ground";

    private static readonly string[] s_names = ["Anna", "Ben", "Cleo", "Dan", "Eve", "Finn", "Gil", "Hana", "Ivo", "Jun", "Kit"];

    private readonly int _teamSize;
    private readonly bool _isOnBuiltStage;

    public OnlineMeeting(Arguments arguments, int seed, Verdicts verdicts, bool reusesCode = false)
    {
        string stage = arguments.Text("stage") ?? "st01";
        _isOnBuiltStage = !stage.StartsWith("st", StringComparison.Ordinal);
        _teamSize = arguments.Number("team", UsualTeam);
        if (!_isOnBuiltStage && _teamSize != UsualTeam) throw new ArgumentException("Only a stage of pieces takes teams of another size.");

        Party = new Party(seed, _isOnBuiltStage ? 1 : int.Parse(stage[2..])) { OnError = verdicts.Note, ReusesCode = reusesCode };
        Client[] all = Party.Start(s_names[..(arguments.Number("players", 2 * _teamSize) + 1)]);
        (Players, Watcher) = (all[..^1], all[^1]);
        Party.SpoilNetwork(arguments.Number("loss", 10) / 100.0);
        int framesOfPicture = arguments.Number("slow", 1);
        for (int i = 0; i < Players.Length; i += 2) Party.FramesOfPicture[Players[i]] = framesOfPicture;
        if (!_isOnBuiltStage) return;
        Party.Publish(all[0], BuiltName, ground: stage);
        Party.PassPopups(all[0]);
    }

    public Party Party { get; }
    public Client[] Players { get; }
    public Client Watcher { get; }

    /// <summary>On to the first frame in which all players load the battle.</summary>
    /// <param name="seconds">how long the game lasts</param>
    public void Gather(int seconds)
    {
        if (_isOnBuiltStage) Party.Meet(Players, Watcher, BuiltName, _teamSize, seconds);
        else Party.Seek(Players, seconds);
        Party.UntilAll(Players, static () => KyNetworkController.IsServer(), "all are loading");
        if (!_isOnBuiltStage) Party.Spectate(Watcher, Players[0]);
    }

    public void Dispose() => Party.Dispose();
}
