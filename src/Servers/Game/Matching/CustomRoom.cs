using common;
using message;
using packet;
using Protocol;
using Servers.Game.Battles;
using structure;
using Vandrix;
using static message.PshCustomRoom.EventType;

namespace Servers.Game.Matching;

/// <summary>Two teams under their host's rules.</summary>
internal sealed class CustomRoom(Connections connections, int number, int hostId, CustomRules rules)
    : Room(connections, number, hostId, rules.MaxAudience)
{
    /// <summary>Who waits for somebody of the other team to change places; 0 for nobody.</summary>
    private int _changeTeamId;

    public CustomRules Rules => rules;

    protected override int Seats => 2 * rules.List.TeamSize();

    public override RoomInfo InvitationOf(Profile writer, string text, int now, int guildId)
    {
        RoomInfo invitation = base.InvitationOf(writer, text, now, guildId);
        invitation.isStageMaker = rules.IsStageMaker;
        return invitation;
    }

    /// <summary>Into the smaller team.</summary>
    public override void Add(Player player)
    {
        player.groupId = Team(Teams.Blue).Count <= Team(Teams.Red).Count ? Teams.Blue : Teams.Red;
        base.Add(player);
    }

    /// <summary>One who waits for a place in the leaver's team gets it.</summary>
    public override void Remove(int userId)
    {
        if (_changeTeamId == userId) _changeTeamId = 0;
        base.Remove(userId);
        if (Find(_changeTeamId) is { } waiting && HasPlaceOpposite(waiting)) ChangeTeam(waiting);
    }

    /// <summary>While one player waits, the others of that team can neither ask nor accept.</summary>
    public bool MayChangeTeam(int userId) =>
        Find(userId) is { } player && (Find(_changeTeamId) is not { } waiting || waiting == player || waiting.groupId != player.groupId);

    /// <summary>Goes over if there is a free place. Else it asks for a change of places, withdraws that, or accepts another's.</summary>
    public void AskToChangeTeam(int userId)
    {
        if (Find(userId) is not { } player) return;
        Player? waiting = Find(_changeTeamId);
        if (waiting is null && HasPlaceOpposite(player)) ChangeTeam(player);
        else if (waiting is not null && waiting != player) ChangeTeam(player, waiting);
        else
        {
            _changeTeamId = waiting is null ? userId : 0;
            Tell(Describe(EVENT_CHANGE_USER_STATE, userId));
        }
    }

    /// <summary>The battle's host is one who plays: the room's host, unless he watches.</summary>
    public void Start(OpenBattles battles, Content.Tables tables, Random chance)
    {
        List<Player> blue = Team(Teams.Blue), red = Team(Teams.Red);
        BattlePlan plan = rules.Plan(tables, blue, red, chance) with
        {
            HostId = (Find(HostId) ?? Players[0]).UserId(),
            Audience = Audience.ConvertAll(static watcher => watcher.userId),
        };
        PshCustomRoom push = Describe(EVENT_START_BATTLE, HostId);
        push.player.Clear();
        push.player.AddRange(plan.Players);
        push.hostId = plan.HostId;
        push.battleId = battles.Open(plan);
        foreach (int userId in UserIds)
        {
            PshCustomRoom call = VdxSerializer.Copy(push);
            call.battleServer = battles.RelayFor(userId, push.battleId);
            Tell(userId, call);
        }
    }

    protected override IMessage<Rpc> PushOf(Event what, int aboutUserId) => Describe(what switch
    {
        Event.Join => EVENT_JOIN,
        Event.Leave => EVENT_LEAVE,
        Event.JoinAudience => EVENT_JOIN_AUDIENCE,
        Event.LeaveAudience => EVENT_LEAVE_AUDIENCE,
        Event.Delete => EVENT_DELETE,
        _ => EVENT_DELETE_FOR_MAINTENANCE,
    }, aboutUserId);

    private static int Opposite(Player player) => player.groupId == Teams.Blue ? Teams.Red : Teams.Blue;

    private Player? Find(int userId) => Players.Find(player => player.UserId() == userId);
    private List<Player> Team(int group) => Players.FindAll(player => player.groupId == group);
    private bool HasPlaceOpposite(Player player) => Team(Opposite(player)).Count < rules.List.TeamSize();

    private void ChangeTeam(params Player[] movers)
    {
        foreach (Player mover in movers) mover.groupId = Opposite(mover);
        _changeTeamId = 0;
        Tell(Describe(EVENT_CHANGE_USER_STATE, movers[0].UserId()));
    }

    /// <summary>With copies of the players: a push is written out later, and they may have changed sides by then.</summary>
    private PshCustomRoom Describe(PshCustomRoom.EventType what, int aboutUserId)
    {
        var push = new PshCustomRoom
        {
            type = what,
            roomId = Number,
            userId = aboutUserId,
            changeTeamId = _changeTeamId,
            hostId = HostId,
            stageId = rules.StageId,
            randomStage = rules.IsRandomStage,
            bgmId = rules.BgmId,
            regulationList = rules.List,
            maxAudienceNum = MaxAudience,
        };
        push.ruleValue.AddRange(Teams.RuleValues(rules.List));
        push.player.AddRange(Players.Select(VdxSerializer.Copy));
        push.audiences.AddRange(Audience);
        return push;
    }
}
