using message;
using Servers.Game.Seasons;
using Servers.Storage;
using structure;

namespace Servers.Game.Requests;

/// <summary>The rankings of players and guilds.</summary>
internal static class RankingRequests
{
    private const int LongestPage = 100, MostFriends = 1000;

    public static ResGetBattleRanking GetPlace(Call call, ReqGetBattleRanking request) => new()
    {
        rankingInfo = EntryOf(
            Refuse.UnlessThere(call.Accounts.Find(request.user_id)),
            PlayerRankings.Of(call.Store, request.season_id, request.rankParamType)),
    };

    public static ResGetBattleRankingList GetPage(Call call, ReqGetBattleRankingList request)
    {
        CheckPage(request.offset, request.limit);
        List<Standing> page = PlayerRankings.Of(call.Store, request.season_id, request.rankParamType).Page(request.offset, request.limit);
        return new ResGetBattleRankingList().With(
            static answer => answer.rankingInfo,
            page.Select((line, index) => EntryOf(call.Accounts.ProfileOf(line.Member), line, request.offset + index)));
    }

    /// <summary>The player among those whom he follows, in the order of their points. Who has none comes last.</summary>
    public static ResGetFriendBattleRankingList GetFriends(Call call, ReqGetFriendBattleRankingList request)
    {
        Leaderboard board = PlayerRankings.Of(call.Store, request.season_id, request.rankParamType);
        return new ResGetFriendBattleRankingList().With(
            static answer => answer.rankingInfo,
            call.Store.Follows.Of(call.Player.Id, 0, MostFriends)
                .Select(static tie => tie.Other)
                .Prepend(call.Player.Id)
                .Select(id => board.Find(id) is { } line
                    ? EntryOf(call.Accounts.ProfileOf(id), line, board.OffsetOf(line))
                    : new RankingInfo { profile = call.Accounts.ProfileOf(id) })
                .OrderByDescending(static entry => entry.point));
    }

    /// <summary>With a guild, the page has it in its middle; it is empty when that guild has no points.</summary>
    public static ResGetGuildRankingList GetGuilds(Call call, ReqGetGuildRankingList request)
    {
        CheckPage(request.offset, request.limit);
        var answer = new ResGetGuildRankingList();
        if (SeasonCalendar.At(call.Tables, call.Now)?.season.id is not { } season) return answer;
        Leaderboard board = GuildRankings.OfSeason(call.Store, season);
        int offset = request.offset;
        if (request.guildId != 0)
        {
            if (board.Find(request.guildId) is not { } own) return answer;
            offset = Math.Max(0, board.OffsetOf(own) - request.limit / 2);
        }
        answer.guildRankingInfos.AddRange(board.Page(offset, request.limit).Select(line => GuildEntryOf(call, line)));
        return answer;
    }

    public static ResGetGuildRankingHistoryList GetGuildHistory(Call call, ReqGetGuildRankingHistoryList request)
    {
        RankedGuild guild = GuildOf(call, request.guildId);
        List<GuildRankingHistoryInfo> seasons = call.Store.RankedGuilds.SeasonsOf(guild.Id).ConvertAll(past => ResultOf(call, guild, past));
        int? present = SeasonCalendar.At(call.Tables, call.Now)?.season.id;
        return new ResGetGuildRankingHistoryList
        {
            guildName = guild.Name,
            guildIconId = guild.IconId,
            guildRankGrade = seasons.Find(season => season.seasonId == present)?.rankGrade ?? 0,
        }.With(static answer => answer.historyInfos, seasons);
    }

    /// <summary>A guild that hides its members shows them to those who are in it.</summary>
    public static ResGetGuildPersonalRankingList GetGuildMembers(Call call, ReqGetGuildPersonalRankingList request)
    {
        RankedGuilds guilds = call.Store.RankedGuilds;
        RankedGuild guild = GuildOf(call, request.guildId);
        GuildSeason season = guilds.SeasonsOf(guild.Id).Find(past => past.Season == request.seasonId)
            ?? new GuildSeason(request.seasonId, guild.IconId, call.Now);
        GuildRankingHistoryInfo result = ResultOf(call, guild, season);
        var answer = new ResGetGuildPersonalRankingList
        {
            guildName = guild.Name,
            guildIconId = result.iconId,
            guildRankGrade = result.rankGrade,
            guildRanking = result.ranking,
            guildPoint = result.point,
            lastAggregateDate = season.Counted,
            isHideMember = guild.HidesMembers && call.Store.GuildTies.Find(guild.Id, call.Player.Id) is not { State: TieState.Joined },
        };
        if (answer.isHideMember) return answer;
        return answer.With(
            static answer => answer.guildPersonalRankingInfos,
            guilds.Shares(guild.Id, season.Season).Select((share, index) => MemberEntryOf(call, share.Account, share.Points, index + 1)));
    }

    public static void CheckPage(int offset, int limit) => Refuse.Unless(offset >= 0 && limit is >= 0 and <= LongestPage);

    private static RankingInfo EntryOf(Account player, Leaderboard board) => board.Find(player.Id) is { } line
        ? EntryOf(player.Profile(), line, board.OffsetOf(line))
        : new RankingInfo { profile = player.Profile() };

    private static RankingInfo EntryOf(Profile player, Standing line, int offset) =>
        new() { ranking = line.Place, point = line.Points, rankValue = offset + 1, profile = player };

    private static RankedGuild GuildOf(Call call, int id)
    {
        RankedGuild guild = Refuse.UnlessThere(call.Store.RankedGuilds.Find(id));
        Refuse.Unless(!guild.IsDissolved, packet.Result.ERROR_GUILD_DISSOLVED);
        return guild;
    }

    private static GuildRankingInfo GuildEntryOf(Call call, Standing line)
    {
        RankedGuild guild = call.Store.RankedGuilds.Find(line.Member)!;
        return new GuildRankingInfo
        {
            ranking = line.Place,
            rankGrade = GuildRankings.GradeOf(call, line.Place)?.rank_grade ?? 0,
            guildId = guild.Id,
            guildName = guild.Name,
            guildIconId = guild.IconId,
            guildPoint = line.Points,
            isCloseGuild = guild.IsDissolved,
        };
    }

    private static GuildRankingHistoryInfo ResultOf(Call call, RankedGuild guild, GuildSeason season)
    {
        Standing line = GuildRankings.OfSeason(call.Store, season.Season).Find(guild.Id) ?? default;
        return new GuildRankingHistoryInfo
        {
            seasonId = season.Season,
            iconId = season.IconId,
            ranking = line.Place,
            point = line.Points,
            rankGrade = GuildRankings.GradeOf(call, line.Place)?.rank_grade ?? 0,
        };
    }

    private static GuildPersonalRankingInfo MemberEntryOf(Call call, int account, int points, int place)
    {
        User user = call.Accounts.Find(account)!.User;
        return new GuildPersonalRankingInfo
        {
            ranking = place,
            battlePoint = points,
            userId = account,
            userName = user.name,
            iconNo = user.iconNo,
            battleRank = user.battleRank,
        };
    }
}
