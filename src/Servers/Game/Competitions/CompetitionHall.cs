using common;
using message;
using packet;
using Protocol;

namespace Servers.Game.Competitions;

/// <summary>
/// Who has which competition's room open, and what they are told there. Talk and results of battles are gathered for a moment: in a
/// large competition each of them would be a push to everybody. Nothing of it outlives the server.
/// </summary>
internal sealed class CompetitionHall(Connections connections, TimeProvider time)
{
    private static readonly TimeSpan s_gathering = TimeSpan.FromSeconds(0.5);

    private readonly Dictionary<int, Room> _rooms = [];
    private readonly Dictionary<int, int> _placeOf = [];
    private long _lastNews;

    /// <summary>What has been said up to now he knows: the room was shown to him with it.</summary>
    /// <param name="reads">the team whose talk the player follows; TEAM_ALL for both</param>
    public void Enter(int competition, int userId, CompetitionTeam reads)
    {
        Leave(userId);
        TellNews(competition);
        if (!_rooms.TryGetValue(competition, out Room? room)) _rooms[competition] = room = new Room();
        room.Guests[userId] = reads;
        _placeOf[userId] = competition;
    }

    public void Leave(int userId)
    {
        if (!_placeOf.Remove(userId, out int competition)) return;
        _rooms[competition].Guests.Remove(userId);
        if (_rooms[competition].Guests.Count == 0) _rooms.Remove(competition);
    }

    /// <param name="exceptId">who has caused it, and knows</param>
    public void Tell(int competition, IMessage<Rpc> push, int exceptId = 0)
    {
        if (!_rooms.TryGetValue(competition, out Room? room)) return;
        foreach (int userId in room.Guests.Keys)
            if (userId != exceptId) connections.Push(userId, push);
    }

    /// <param name="readers">the team that may read it; none: everybody</param>
    /// <param name="deaf">those who block the writer</param>
    public void Tell(int competition, ChatMessage message, CompetitionTeam readers, IReadOnlyList<int> deaf)
    {
        if (_rooms.TryGetValue(competition, out Room? room)) room.Talk.Add((message, readers, deaf));
    }

    public void Tell(int competition, CompeBattleLog battle)
    {
        if (_rooms.TryGetValue(competition, out Room? room)) room.Battles.Add(battle);
    }

    public void Tick()
    {
        if (_rooms.Count == 0 || time.GetElapsedTime(_lastNews) < s_gathering) return;
        _lastNews = time.GetTimestamp();
        foreach (int competition in _rooms.Keys) TellNews(competition);
    }

    private void TellNews(int competition)
    {
        if (!_rooms.TryGetValue(competition, out Room? room)) return;
        if (room.Battles.Count > 0) Tell(competition, new PshCompeBattleLogUpdate().With(static push => push.battleLog, room.Battles));
        foreach (IGrouping<CompetitionTeam, int> readers in room.Guests.ToLookup(static guest => guest.Value, static guest => guest.Key))
            TellTalk(room, readers);
        room.Battles.Clear();
        room.Talk.Clear();
    }

    private void TellTalk(Room room, IGrouping<CompetitionTeam, int> readers)
    {
        var heard = room.Talk.FindAll(
            said => said.Readers == CompetitionTeam.TEAM_NONE || readers.Key == CompetitionTeam.TEAM_ALL || said.Readers == readers.Key);
        foreach (int userId in readers)
        {
            PshSendChat push = new PshSendChat().With(
                static push => push.chatMessageList, heard.Where(said => !said.Deaf.Contains(userId)).Select(static said => said.Message));
            if (push.chatMessageList.Count > 0) connections.Push(userId, push);
        }
    }

    private sealed class Room
    {
        public Dictionary<int, CompetitionTeam> Guests { get; } = [];
        public List<(ChatMessage Message, CompetitionTeam Readers, IReadOnlyList<int> Deaf)> Talk { get; } = [];
        public List<CompeBattleLog> Battles { get; } = [];
    }
}
