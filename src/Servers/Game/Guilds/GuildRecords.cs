using Servers.Game.Seasons;
using Servers.Storage;
using structure;

namespace Servers.Game.Guilds;

/// <summary>Guilds as they are shown to the player who asks.</summary>
internal static class GuildRecords
{
    /// <summary>As lists show it: with the number of its members in place of their names.</summary>
    public static Guild Summary(Call call, GuildEntry guild)
    {
        GuildTie? own = call.Store.GuildTies.Find(guild.Id, call.Player.Id);
        bool isMaster = guild.Master == call.Player.Id;
        return new Guild
        {
            guildId = guild.Id,
            uniqueId = $"{guild.Id}",
            name = guild.Name,
            shortName = guild.ShortName,
            description = guild.Description,
            notice = guild.Notice,
            guildMaster = call.Accounts.Find(guild.Master)!.Profile(),
            memberNum = call.Store.GuildTies.Count(guild.Id, TieState.Joined),
            memberCapacity = GuildTerms.Of(call).Members,
            joinType = guild.JoinType,
            joinRank = (int)guild.JoinRank,
            joinStatus = StatusOf(own),
            isMainGuild = own is { IsMain: true },
            isQueueRequest = isMaster && call.Store.GuildTies.Count(guild.Id, TieState.Requested) > 0,
            isHideMember = guild.HidesMembers,
            openDate = guild.Founded,
            iconId = guild.IconId,
            rankGrade = GradeOf(call, guild.Id),
        };
    }

    /// <summary>With the members, unless the guild hides them from this player. Only members read each other's comments.</summary>
    public static Guild Whole(Call call, GuildEntry guild)
    {
        Guild shown = Summary(call, guild);
        bool isMember = shown.joinStatus == Guild.JoinStatus.JOINED;
        if (guild.HidesMembers && !isMember) return shown;
        List<GuildTie> members = call.Store.GuildTies.OfGuild(guild.Id, TieState.Joined);
        shown.members.AddRange(members.Select(member => call.Accounts.Find(member.Account)!.Profile()));
        if (!isMember) return shown;
        shown.guildUserMessage.AddRange(members.Where(static member => member.Comment.Length > 0)
            .Select(static member => new GuildUserMessage { userId = member.Account, message = member.Comment }));
        return shown;
    }

    /// <summary>The guilds that take up the player's places, joined or asked for.</summary>
    public static IEnumerable<Guild> OfPlayer(Call call) =>
        call.Store.GuildTies.OfPlayer(call.Player.Id).Select(tie => Summary(call, call.Store.Guilds.Find(tie.Guild)!));

    /// <summary>The guilds that somebody is in, for the others to see.</summary>
    public static IEnumerable<Guild> JoinedBy(Call call, int account) => call.Store.GuildTies.OfPlayer(account)
        .Where(static tie => tie.State == TieState.Joined)
        .Select(tie => Summary(call, call.Store.Guilds.Find(tie.Guild)!));

    private static Guild.JoinStatus StatusOf(GuildTie? tie) => tie?.State switch
    {
        TieState.Requested => Guild.JoinStatus.JOIN_REQUEST,
        TieState.Joined => Guild.JoinStatus.JOINED,
        TieState.Left => Guild.JoinStatus.LEAVE,
        TieState.Expelled => Guild.JoinStatus.FORCE_LEAVE,
        TieState.Withdrawn => Guild.JoinStatus.JOIN_REQUEST_CANCEL,
        _ => Guild.JoinStatus.NONE,
    };

    /// <summary>By the guild's place in the present season; 0 without points.</summary>
    public static int GradeOf(Call call, int guild) =>
        SeasonCalendar.At(call.Tables, call.Now)?.season.id is { } season
        && GuildRankings.OfSeason(call.Store, season).Find(guild) is { } line
            ? GuildRankings.GradeOf(call, line.Place)?.rank_grade ?? 0
            : 0;
}
