using System.Security.Cryptography;
using message;
using Servers.Relay;
using structure;

namespace Servers.Game.Matching;

/// <summary>Puts those who wait into battles, in the order in which they came. Nothing of it outlives the server.</summary>
internal sealed class MatchMaker(GameServerSettings settings, IBattleRooms rooms, Connections connections, TimeProvider time)
{
    private const int BattleIdLength = 16, Blue = 1, Red = 2;

    /// <summary>Any but 0, with which clients would not look at the port.</summary>
    private const int RelayId = 1;

    /// <summary>How long players can say that they come.</summary>
    private static readonly TimeSpan s_battleLife = TimeSpan.FromMinutes(10);

    private readonly List<Waiting> _waiting = [];
    private readonly List<Battle> _battles = [];

    /// <param name="Since">a time stamp</param>
    private sealed record Waiting(Arena Arena, Player Player, long Since)
    {
        public int UserId => Player.user!.userId;
    }

    private sealed record Battle(string Id, int[] Humans, long Since);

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

    /// <returns>none for a battle that is unknown or long past</returns>
    public IReadOnlyList<int>? HumansOf(string battleId) => _battles.Find(battle => battle.Id == battleId)?.Humans;

    public void Tick()
    {
        while (_battles.Count > 0 && time.GetElapsedTime(_battles[0].Since) > s_battleLife) _battles.RemoveAt(0);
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
        string id = RandomNumberGenerator.GetHexString(BattleIdLength, lowercase: true);
        var battle = new Battle(id, [.. group.Select(static entry => entry.UserId)], time.GetTimestamp());
        _battles.Add(battle);
        rooms.Open(battle.Id, battle.Humans);

        Vandrix.KyMasterDataArenaStageRecord stage = arena.DrawStage(settings.Chance);
        var push = new PshRankMatch
        {
            type = PshRankMatch.EventType.EVENT_COMPLETE_MATCHING,
            arenaType = arena.Type,
            arenaId = arena.Id,
            stageId = stage.stage_id,
            bgmId = stage.bgm_id,
            battleId = battle.Id,
            hostId = battle.Humans[0],
            battleServer = new common.ServerInfo
            {
                type = common.ServerInfo.Type.BATTLE_SERVER,
                serverId = RelayId,
                ip = settings.Addresses.Host,
                port = rooms.Port,
            },
        };
        Seat([.. group.Select(static entry => entry.Player), .. arena.Bots.Draw(arena.Places - group.Length, settings.Chance)], push);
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
