using message;
using Servers.Game.Battles;
using structure;

namespace Servers.Game.Matching;

/// <summary>Puts those who wait into battles, in the order in which they came. Nothing of it outlives the server.</summary>
internal sealed class MatchMaker(GameServerSettings settings, OpenBattles battles, Connections connections, TimeProvider time)
{
    private const int Blue = 1, Red = 2;

    private readonly List<Waiting> _waiting = [];

    /// <param name="Since">a time stamp</param>
    private sealed record Waiting(Arena Arena, Player Player, long Since)
    {
        public int UserId => Player.user!.userId;
    }

    /// <summary>A player waits once: for what the player has asked for last.</summary>
    public void Join(Arena arena, Player player)
    {
        var entry = new Waiting(arena, player, time.GetTimestamp());
        Leave(entry.UserId);
        _waiting.Add(entry);
    }

    public void Leave(int userId) => _waiting.RemoveAll(entry => entry.UserId == userId);

    /// <summary>Ends a wait, and tells the program that has begun it.</summary>
    public void Cancel(int userId)
    {
        if (_waiting.Find(entry => entry.UserId == userId) is not { } cancelled) return;
        Leave(userId);
        Arena arena = cancelled.Arena;
        connections.Push(
            userId, new PshRankMatch { type = PshRankMatch.EventType.EVENT_CANCEL, arenaType = arena.Type, arenaId = arena.Id });
    }

    public void Tick()
    {
        if (_waiting.Count == 0) return;
        foreach (IGrouping<(ArenaType, int), Waiting> queue in _waiting.ToLookup(static entry => (entry.Arena.Type, entry.Arena.Id)))
        {
            int places = queue.First().Arena.Places;
            foreach (Waiting[] group in queue.Chunk(places))
                if (group.Length == places || time.GetElapsedTime(group[0].Since) >= settings.MatchingWait) Start(group);
        }
    }

    private void Start(Waiting[] group)
    {
        Arena arena = group[0].Arena;
        Vandrix.KyMasterDataArenaStageRecord stage = arena.DrawStage(settings.Chance);
        var push = new PshRankMatch
        {
            type = PshRankMatch.EventType.EVENT_COMPLETE_MATCHING,
            arenaType = arena.Type,
            arenaId = arena.Id,
            stageId = stage.stage_id,
            bgmId = stage.bgm_id,
            hostId = group[0].UserId,
            battleServer = battles.Relay,
        };
        Seat([.. group.Select(static entry => entry.Player), .. arena.Bots.Draw(arena.Places - group.Length, settings.Chance)], push);
        var type = arena.Type == ArenaType.ARENA_TYPE_RANK ? common.BattleType.BATTLE_TYPE_RANKING : common.BattleType.BATTLE_TYPE_ENJOY;
        push.battleId = battles.Open(new BattlePlan(type, arena.Id, stage.stage_id, stage.bgm_id, [.. push.team1, .. push.team2]));
        foreach (Waiting entry in group)
        {
            Leave(entry.UserId);
            connections.Push(entry.UserId, push);
        }
    }

    /// <summary>Blue and red in turns, so that humans play against each other. All numbers count from 1.</summary>
    private static void Seat(Player[] players, PshRankMatch push)
    {
        foreach ((int index, Player player) in players.Index())
        {
            (List<Player> team, player.groupId) = index % 2 == 0 ? (push.team1, Blue) : (push.team2, Red);
            team.Add(player);
            (player.playerIndex, player.groupIndex, player.teamIndex) = (index + 1, team.Count, team.Count);
        }
    }
}
