using message;
using Protocol;
using Servers.Game.Battles;
using structure;
using static message.PshRankMatch.EventType;

namespace Servers.Game.Matching;

/// <summary>
/// Puts those who wait into battles: who came first goes first, with those of the nearest ranks, and a team stays together. Nothing of
/// it outlives the server.
/// </summary>
internal sealed class MatchMaker(GameServerSettings settings, OpenBattles battles, Connections connections, TimeProvider time)
{
    /// <summary>So many ranks may lie between players who are matched before their wait is over.</summary>
    private const int NearRanks = 2;

    private readonly List<Squad> _waiting = [];

    public bool IsEmpty => _waiting.Count == 0;

    /// <summary>None of them may be waiting already.</summary>
    public void Join(Arena arena, List<Player> players, List<Profile> audience) =>
        _waiting.Add(new Squad(arena, players, audience, time.GetTimestamp()));

    /// <summary>A player takes the whole team along, and the others are told. One of the audience goes alone.</summary>
    /// <param name="tellsLeaver">the player has not asked for it</param>
    public void Leave(int userId, bool tellsLeaver)
    {
        if (_waiting.Find(squad => squad.UserIds.Contains(userId)) is not { } left) return;
        if (tellsLeaver) Tell(left, [userId], EVENT_CANCEL);
        if (left.Audience.RemoveAll(watcher => watcher.userId == userId) > 0) return;
        _waiting.Remove(left);
        Tell(left, left.UserIds.Except([userId]), EVENT_CANCEL);
    }

    public void CloseForMaintenance()
    {
        foreach (Squad squad in _waiting) Tell(squad, squad.UserIds, EVENT_DELETE_FOR_MAINTENANCE);
        _waiting.Clear();
    }

    public void Tick()
    {
        for (int turn = 0; turn < _waiting.Count;)
        {
            Squad first = _waiting[turn];
            bool isDue = time.GetElapsedTime(first.Since) >= settings.MatchingWait;
            List<Squad> met = Gather(first, isDue);
            if (isDue || met.Sum(static squad => squad.Players.Count) == 2 * first.Arena.TeamSize)
            {
                Start(first.Arena, met);
                turn = 0;
            }
            else turn++;
        }
    }

    /// <summary>The largest first, each to the side with fewer players, so that humans play against each other.</summary>
    private static (List<Player> Blue, List<Player> Red) Divide(IEnumerable<Squad> squads)
    {
        List<Player> blue = [], red = [];
        foreach (Squad squad in squads.OrderByDescending(static squad => squad.Players.Count))
            (blue.Count <= red.Count ? blue : red).AddRange(squad.Players);
        return (blue, red);
    }

    private List<Squad> Gather(Squad first, bool takesAnyRank)
    {
        Arena arena = first.Arena;
        IEnumerable<Squad> others = _waiting
            .Where(other => other != first && (other.Arena.Type, other.Arena.Id) == (arena.Type, arena.Id))
            .Where(other => takesAnyRank || Math.Abs(other.Rank - first.Rank) <= NearRanks)
            .OrderBy(other => Math.Abs(other.Rank - first.Rank));
        List<Squad> met = [first];
        foreach (Squad other in others)
        {
            (List<Player> blue, List<Player> red) = Divide([.. met, other]);
            if (Math.Max(blue.Count, red.Count) <= arena.TeamSize) met.Add(other);
        }
        return met;
    }

    private void Start(Arena arena, List<Squad> squads)
    {
        _waiting.RemoveAll(squads.Contains);
        (List<Player> blue, List<Player> red) = Divide(squads);
        List<Profile> audience = [.. squads.SelectMany(static squad => squad.Audience)];
        BattlePlan plan = arena.Plan(blue, red, settings.Chance, settings.StageId) with
        {
            Audience = audience.ConvertAll(static watcher => watcher.userId),
        };
        var push = new PshRankMatch
        {
            type = EVENT_COMPLETE_MATCHING,
            arenaType = arena.Type,
            arenaId = arena.Id,
            stageId = plan.StageId,
            bgmId = plan.BgmId,
            hostId = plan.HostId,
            battleId = battles.Open(plan),
        };
        push.team1.AddRange(blue);
        push.team2.AddRange(red);
        push.audiences.AddRange(audience);
        foreach (int userId in squads.SelectMany(static squad => squad.UserIds))
        {
            PshRankMatch call = VdxSerializer.Copy(push);
            call.battleServer = battles.RelayFor(userId, push.battleId);
            connections.Push(userId, call);
        }
    }

    private void Tell(Squad squad, IEnumerable<int> userIds, PshRankMatch.EventType what)
    {
        var push = new PshRankMatch { type = what, arenaType = squad.Arena.Type, arenaId = squad.Arena.Id };
        foreach (int userId in userIds) connections.Push(userId, push);
    }

    /// <summary>A lone player, or the members of an arena room.</summary>
    /// <param name="Since">a time stamp</param>
    private sealed record Squad(Arena Arena, List<Player> Players, List<Profile> Audience, long Since)
    {
        public int Rank { get; } = Players.Max(static player => (int)player.user!.battleRank);
        public IEnumerable<int> UserIds => Players.Select(Teams.UserId).Concat(Audience.Select(static watcher => watcher.userId));
    }
}
