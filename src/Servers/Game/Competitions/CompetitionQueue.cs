using common;
using message;
using Protocol;
using Servers.Game.Battles;
using Servers.Game.Matching;
using structure;
using static message.PshCompeBattle.EventType;

namespace Servers.Game.Competitions;

/// <summary>
/// Puts the members of competitions into battles, blue against red: whoever has waited longest goes first, and the computer takes the
/// places for which nobody comes. Nothing of it outlives the server; clients enter again by themselves.
/// </summary>
internal sealed class CompetitionQueue(GameServerSettings settings, OpenBattles battles, Connections connections, TimeProvider time)
{
    private readonly Dictionary<int, Field> _fields = [];

    /// <summary>
    /// How long one waits while somebody is on the way back from a battle. Players pass the results at their own pace, and those who began
    /// their next battles apart would stay apart for the whole competition.
    /// </summary>
    private readonly TimeSpan _waitForReturn = 3 * settings.MatchingWait;

    public bool IsEmpty => _fields.Count == 0;

    /// <summary>One who is waiting already keeps the place, with the hero and the deck of now.</summary>
    /// <param name="arena">the competition's rules and stages</param>
    /// <param name="end">of its battles, in seconds since 1970</param>
    public void Enter(Arena arena, int end, Player player, CompetitionTeam team)
    {
        Field field = FieldOf(arena, end);
        field.Watchers.RemoveAll(watcher => watcher.Profile.userId == player.UserId());
        long since = field.Waiting.Find(entrant => entrant.UserId == player.UserId())?.Since ?? time.GetTimestamp();
        field.Waiting.RemoveAll(entrant => entrant.UserId == player.UserId());
        field.Waiting.Add(new Entrant(player, team, since));
        field.LastEntry[player.UserId()] = (int)time.GetUtcNow().ToUnixTimeSeconds();
    }

    /// <param name="target">whose next battle the player wants to see; 0 for any</param>
    public void Watch(Arena arena, int end, Profile watcher, int target)
    {
        Field field = FieldOf(arena, end);
        field.Waiting.RemoveAll(entrant => entrant.UserId == watcher.userId);
        field.Watchers.RemoveAll(known => known.Profile.userId == watcher.userId);
        field.Watchers.Add(new Watcher(watcher, target));
    }

    public bool Has(int competition, int userId) =>
        _fields.TryGetValue(competition, out Field? field) && (field.Waiting.Exists(entrant => entrant.UserId == userId)
            || field.Watchers.Exists(watcher => watcher.Profile.userId == userId));

    public void Leave(int userId)
    {
        foreach (Field field in _fields.Values)
        {
            field.Waiting.RemoveAll(entrant => entrant.UserId == userId);
            field.Watchers.RemoveAll(watcher => watcher.Profile.userId == userId);
        }
    }

    /// <summary>The competition was called off. Those who wait are told.</summary>
    public void Close(int competition)
    {
        if (!_fields.Remove(competition, out Field? field)) return;
        var push = new PshCompeBattle { type = EVENT_DELETE, compeRoomId = competition };
        foreach (int userId in field.UserIds) connections.Push(userId, push);
    }

    public void CloseForMaintenance()
    {
        foreach (int competition in _fields.Keys.ToArray()) Close(competition);
    }

    /// <summary>Who has last entered when, and how many watch each member now.</summary>
    public (IReadOnlyDictionary<int, int> LastEntry, Dictionary<int, int> Watched) Look(int competition)
    {
        if (!_fields.TryGetValue(competition, out Field? field)) return (new Dictionary<int, int>(), []);
        Dictionary<int, int> watched = field.Watchers.Where(static watcher => watcher.Target > 0)
            .CountBy(static watcher => watcher.Target).ToDictionary();
        foreach ((int userId, (string battle, int audience)) in field.LastBattle)
            if (audience > 0 && battles.EndOf(battle) is null) watched[userId] = watched.GetValueOrDefault(userId) + audience;
        return (field.LastEntry, watched);
    }

    public void Tick()
    {
        if (_fields.Count == 0) return;
        long now = time.GetUtcNow().ToUnixTimeSeconds();
        foreach ((int competition, Field field) in _fields.ToArray())
        {
            if (now >= field.End) _fields.Remove(competition);
            else while (StartNext(competition, field)) { }
        }
    }

    private Field FieldOf(Arena arena, int end)
    {
        if (!_fields.TryGetValue(arena.Id, out Field? field)) _fields[arena.Id] = field = new Field(arena, end);
        return field;
    }

    /// <returns>false when nobody can go yet</returns>
    private bool StartNext(int competition, Field field)
    {
        List<Entrant> blue = field.Next(CompetitionTeam.TEAM_BLUE), red = field.Next(CompetitionTeam.TEAM_RED);
        int size = field.Arena.TeamSize;
        bool isFull = blue.Count == size && red.Count == size;
        bool isDue = HaveWaited(settings.MatchingWait) && (HaveWaited(_waitForReturn) || !field.LastBattle.Any(IsComingBack));
        if (!isFull && !isDue) return false;
        field.Waiting.RemoveAll(entrant => blue.Contains(entrant) || red.Contains(entrant));
        Start(competition, field, blue.ConvertAll(static entrant => entrant.Player), red.ConvertAll(static entrant => entrant.Player));
        return true;

        bool HaveWaited(TimeSpan wait) => blue.Concat(red).Any(entrant => time.GetElapsedTime(entrant.Since) >= wait);

        bool IsComingBack(KeyValuePair<int, (string Battle, int Audience)> last) =>
            !field.UserIds.Contains(last.Key) && battles.EndOf(last.Value.Battle) is { } end && !end.Absent.Contains(last.Key);
    }

    private void Start(int competition, Field field, List<Player> blue, List<Player> red)
    {
        Arena arena = field.Arena;
        int[] members = [.. blue.Concat(red).Select(Teams.UserId)];
        List<Profile> audience = field.TakeWatchers(members);
        BattlePlan plan = arena.Plan(blue, red, settings.Chance, settings.StageId) with
        {
            Audience = audience.ConvertAll(static watcher => watcher.userId),
        };
        string battle = battles.Open(plan);
        // Who is not back by now is not waited for again.
        foreach ((int member, (string last, _)) in field.LastBattle)
            if (battles.EndOf(last) is not null) field.LastBattle.Remove(member);
        foreach (int member in members) field.LastBattle[member] = (battle, audience.Count);
        PshCompeBattle push = new PshCompeBattle
        {
            type = EVENT_COMPLETE_MATCHING,
            battleRoomId = long.Parse(battle),
            compeRoomId = competition,
            hostId = plan.HostId,
            regulationList = arena.Rules,
            stageId = plan.StageId,
            bgmId = plan.BgmId,
        }
        .With(static push => push.team1, blue)
        .With(static push => push.team2, red)
        .With(static push => push.ruleValue, plan.RuleValues)
        .With(static push => push.audiences, audience);
        foreach (int userId in members.Concat(plan.Audience))
        {
            PshCompeBattle call = VdxSerializer.Copy(push);
            call.battleServer = battles.RelayFor(userId, battle);
            connections.Push(userId, call);
        }
    }

    /// <param name="Since">a time stamp</param>
    private sealed record Entrant(Player Player, CompetitionTeam Team, long Since)
    {
        public int UserId => Player.UserId();
    }

    private sealed record Watcher(Profile Profile, int Target);

    /// <summary>One competition.</summary>
    private sealed class Field(Arena arena, int end)
    {
        public Arena Arena => arena;
        public int End => end;
        public List<Entrant> Waiting { get; } = [];
        public List<Watcher> Watchers { get; } = [];
        public Dictionary<int, int> LastEntry { get; } = [];
        public Dictionary<int, (string Battle, int Audience)> LastBattle { get; } = [];
        public IEnumerable<int> UserIds =>
            Waiting.Select(static entrant => entrant.UserId).Concat(Watchers.Select(static watcher => watcher.Profile.userId));

        public List<Entrant> Next(CompetitionTeam team) =>
            [.. Waiting.Where(entrant => entrant.Team == team).OrderBy(static entrant => entrant.Since).Take(arena.TeamSize)];

        /// <summary>As many as the competition lets watch one battle.</summary>
        public List<Profile> TakeWatchers(int[] members)
        {
            List<Watcher> taken =
                [.. Watchers.Where(watcher => watcher.Target == 0 || members.Contains(watcher.Target)).Take(arena.MaxAudience)];
            Watchers.RemoveAll(taken.Contains);
            return taken.ConvertAll(static watcher => watcher.Profile);
        }
    }
}
