using common;
using Protocol;
using Servers.Game.Requests;
using Servers.Storage;
using structure;
using Vandrix;
using Result = packet.Result;

namespace Servers.Game.Competitions;

/// <summary>Competitions as they are shown to the player who asks.</summary>
internal static class CompetitionRecords
{
    /// <summary>Refuses the request when there is none of this number, or none any more.</summary>
    public static CompetitionEntry Find(Call call, int id) => Refuse.UnlessThere(
        call.Store.Competitions.Find(id),
        call.Store.Competitions.HasBeen(id) ? Result.ERROR_COMPE_EXPIRED_VIEWING : Result.ERROR_COMPE_ROOM_NOT_FOUND);

    /// <summary>The same, and when it has been called off or is over.</summary>
    public static CompetitionEntry FindOpen(Call call, int id)
    {
        CompetitionEntry entry = Find(call, id);
        Refuse.Unless(entry.Outcome != CompetitionOutcome.Finished, Result.ERROR_COMPE_ALREADY_END);
        Refuse.Unless(entry.Outcome == CompetitionOutcome.Open, Result.ERROR_COMPE_ALREADY_DISSOLVE);
        return entry;
    }

    /// <summary>Refuses the request of a player who is no member.</summary>
    public static CompetitionMember Member(Call call, CompetitionEntry entry) =>
        Refuse.UnlessThere(call.Store.CompetitionMembers.Find(entry.Id, call.Player.Id), Result.ERROR_COMPE_ALREADY_START);

    /// <summary>Without the password, whoever asks.</summary>
    public static CompetitionRoom Room(Call call, CompetitionEntry entry)
    {
        CompetitionMember? own = call.Store.CompetitionMembers.Find(entry.Id, call.Player.Id);
        CompetitionRoom room = VdxSerializer.Copy(entry.Terms);
        room.roomId = entry.Id;
        room.competitionState = entry.StateAt(call.Now);
        room.joinedUserNum = call.Store.CompetitionMembers.Count(entry.Id, CompetitionTeam.TEAM_BLUE)
            + call.Store.CompetitionMembers.Count(entry.Id, CompetitionTeam.TEAM_RED);
        room.isJoined = own is not null;
        room.userStatus = StatusOf(entry, own);
        return room;
    }

    public static List<CompeMemberProfile> Members(Call call, CompetitionEntry entry) =>
        call.Store.CompetitionMembers.All(entry.Id).ConvertAll(member => Profile(call, member));

    public static CompeMemberProfile Profile(Call call, CompetitionMember member)
    {
        CompeMemberProfile profile = call.Accounts.ProfileOf(member.Account).ToCompeMemberProfile();
        profile.compeJoinDate = member.Since;
        profile.team = member.Team;
        return profile;
    }

    /// <summary>None for a team without one.</summary>
    public static CompeGuildInfo? Guild(Call call, int guildId)
    {
        if (call.Store.Guilds.Find(guildId) is not { } guild) return null;
        return new CompeGuildInfo
        {
            name = guild.Name,
            shortName = guild.ShortName,
            iconId = guild.IconId,
            rankGrade = Guilds.GuildRecords.GradeOf(call, guildId),
        };
    }

    /// <summary>Whose messages a member reads. An organiser who only watches reads those of both teams.</summary>
    public static CompetitionTeam ReadBy(CompetitionEntry entry, CompetitionMember? member) => member switch
    {
        null => CompetitionTeam.TEAM_NONE,
        { Team: CompetitionTeam.TEAM_NONE } when member.Account == entry.Creator => CompetitionTeam.TEAM_ALL,
        _ => member.Team,
    };

    private static CompeUserStatus StatusOf(CompetitionEntry entry, CompetitionMember? own)
    {
        if (own is null) return CompeUserStatus.STATUS_NONE;
        if (own.HasSeenResult) return CompeUserStatus.STATUS_REWARD_RECEIVED;
        return entry.Outcome == CompetitionOutcome.Dissolved ? CompeUserStatus.STATUS_COMPE_DISSOLVED : CompeUserStatus.STATUS_JOINED;
    }
}
