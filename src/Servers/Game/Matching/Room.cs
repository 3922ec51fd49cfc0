using packet;
using Protocol;
using structure;

namespace Servers.Game.Matching;

/// <summary>
/// Where players and an audience gather under a number. Everybody in it hears of each change; it ends when its host goes.
/// </summary>
internal abstract class Room(Connections connections, int number, int hostId, int maxAudience)
{
    /// <summary>What both kinds of room tell, each under numbers of its own.</summary>
    public enum Event { Join, Leave, JoinAudience, LeaveAudience, Delete, DeleteForMaintenance }

    public int Number => number;
    public int HostId => hostId;
    public int MaxAudience => maxAudience;
    public List<Player> Players { get; } = [];
    public List<Profile> Audience { get; } = [];

    /// <summary>
    /// What its players have written to guilds and followers, to gather others. It ends with the room, and when its writer goes.
    /// </summary>
    public List<RoomInfo> Invitations { get; } = [];
    public IEnumerable<int> UserIds => Players.Select(Teams.UserId).Concat(Audience.Select(static watcher => watcher.userId));

    protected abstract int Seats { get; }

    /// <summary>One who asks again does not stand in his own way.</summary>
    public bool HasSeatFor(int userId) => Players.Count(player => player.UserId() != userId) < Seats;
    public bool HasStandFor(int userId) => Audience.Count(watcher => watcher.userId != userId) < MaxAudience;

    public virtual void Add(Player player)
    {
        Players.Add(player);
        Tell(Event.Join, player.UserId());
    }

    public void Add(Profile watcher)
    {
        Audience.Add(watcher);
        Tell(Event.JoinAudience, watcher.userId);
    }

    /// <summary>Those who stay are told, with lists that leave the leaver out.</summary>
    public virtual void Remove(int userId)
    {
        Invitations.RemoveAll(invitation => invitation.userId == userId);
        if (Players.RemoveAll(player => player.UserId() == userId) > 0) Tell(Event.Leave, userId);
        if (Audience.RemoveAll(watcher => watcher.userId == userId) > 0) Tell(Event.LeaveAudience, userId);
    }

    /// <param name="guildId">0: to the followers</param>
    public virtual RoomInfo InvitationOf(Profile writer, string text, int now, int guildId) => new()
    {
        userId = writer.userId,
        userName = writer.name,
        userIcon = writer.iconNo,
        official = writer.official,
        userMessage = text,
        roomId = Number,
        time = now,
        guildId = guildId,
        hostUserId = HostId,
    };

    /// <summary>In the place of the writer's last one to the same people.</summary>
    public void Invite(RoomInfo invitation)
    {
        Invitations.RemoveAll(before => before.userId == invitation.userId && before.guildId == invitation.guildId);
        Invitations.Add(invitation);
    }

    public void Tell(Event what, int aboutUserId) => Tell(PushOf(what, aboutUserId));

    /// <summary>For this one the room is gone.</summary>
    public void ShowOut(int userId) => Tell(userId, PushOf(Event.Delete, aboutUserId: 0));

    protected void Tell(IMessage<Rpc> push)
    {
        foreach (int userId in UserIds) Tell(userId, push);
    }

    protected void Tell(int userId, IMessage<Rpc> push) => connections.Push(userId, push);

    protected abstract IMessage<Rpc> PushOf(Event what, int aboutUserId);
}
