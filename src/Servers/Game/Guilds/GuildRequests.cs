/*
 * Founds, edits, finds and dissolves guilds. Create and Edit both build a whole GuildEntry from
 * the request and send it through Checked, which refuses or gives back the entry with cleaned
 * texts; only that one may go to the store. Memberships then does what follows from the change,
 * such as the founder's tie and the report to the rankings. The answers are built by GuildRecords,
 * which shows a guild as the asking player may see it.
 */
using message;
using packet;
using Servers.Game.Guilds;
using Servers.Game.Requests;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Guilds;

/// <summary>Guilds themselves: founding, changing, finding and ending them.</summary>
internal static class GuildRequests
{
    public static ResGetGuildList GetOwn(Call call, ReqGetGuildList request) =>
        new ResGetGuildList().With(static answer => answer.guildList, GuildRecords.OfPlayer(call));

    /// <summary>
    /// Anybody may ask about a guild that is not dissolved; Whole leaves out what a player who is
    /// no member may not read.
    /// </summary>
    public static ResGetGuildInfo GetInfo(Call call, ReqGetGuildInfo request) =>
        new() { guildInfo = GuildRecords.Whole(call, GuildRights.Find(call, request.guildId)) };

    public static ResCreateGuild Create(Call call, ReqCreateGuild request)
    {
        // Founding takes one of the player's places, so it is refused when joined guilds and
        // waiting requests already fill them.
        GuildRights.CheckPlaceOfOwn(call);
        Guild wish = Refuse.UnlessThere(request.guild);
        GuildEntry guild = call.Store.Guilds.Add(Checked(call, new GuildEntry
        {
            Name = wish.name,
            ShortName = wish.shortName,
            Description = wish.description,
            Notice = wish.notice,
            IconId = wish.iconId,
            JoinType = wish.joinType,
            JoinRank = (BattleRank)wish.joinRank,
            HidesMembers = wish.isHideMember,
            Master = call.Player.Id,
            Founded = call.Now,
        }));
        // Comes after Add, whose entry is the one the tie refers to. Join makes this the main
        // guild if the founder has none, and reports it to the rankings.
        new Memberships(call).Join(guild, call.Player.Id);
        return new ResCreateGuild { guild = GuildRecords.Whole(call, guild) };
    }

    public static ResEditGuild Edit(Call call, ReqEditGuild request)
    {
        // The copy keeps what the request cannot change, such as the id, the master and the
        // founding time.
        GuildEntry guild = Checked(call, GuildRights.FindAsMaster(call, request.guildId) with
        {
            Name = request.name,
            ShortName = request.shortName,
            Description = request.description,
            Notice = request.notice,
            IconId = request.iconId,
            JoinType = (Guild.JoinType)request.joinType,
            JoinRank = (BattleRank)request.joinRank,
            HidesMembers = request.isHideMember,
        });
        call.Store.Guilds.Change(guild);
        // The rankings are given the name, the icon and whether members are hidden, so an edit has
        // to be reported to them.
        new Memberships(call).Rank(guild);
        return new ResEditGuild { guild = GuildRecords.Whole(call, guild) };
    }

    public static ResCloseGuild Dissolve(Call call, ReqCloseGuild request)
    {
        var memberships = new Memberships(call);
        memberships.Dissolve(GuildRights.FindAsMaster(call, request.guildId));
        // Read after the guild has ended: if it was the player's main one, another joined guild
        // has taken its place, or the answer is 0 when none is left.
        return new ResCloseGuild { mainGuildId = memberships.MainOf(call.Player.Id) };
    }

    /// <summary>Without a word it finds what would be recommended.</summary>
    public static ResSearchGuild Search(Call call, ReqSearchGuild request) => new ResSearchGuild().With(
        static answer => answer.guildList,
        string.IsNullOrWhiteSpace(request.searchStr)
            ? Recommended(call)
            : call.Store.Guilds.Search(request.searchStr, GuildTerms.Of(call).Found).Select(guild => GuildRecords.Summary(call, guild)));

    public static ResGetRecommendGuild Recommend(Call call, ReqGetRecommendGuild request) =>
        new ResGetRecommendGuild().With(static answer => answer.guildList, Recommended(call));

    /// <summary>Those that the player could join, the liveliest first.</summary>
    private static List<Guild> Recommended(Call call)
    {
        // Full guilds are dropped only after the store has answered, so twice as many are asked
        // for. With Recommended at 10, 20 are fetched; if 6 are full, the first 10 of the other 14
        // are shown. If more than half are full, the list is shorter.
        GuildTerms terms = GuildTerms.Of(call);
        return [.. call.Store.Guilds.OpenTo(call.Player.Id, call.Player.User.battleRank, 2 * terms.Recommended)
            .Select(guild => GuildRecords.Summary(call, guild))
            .Where(static guild => guild.memberNum < guild.memberCapacity)
            .Take(terms.Recommended)];
    }

    /// <summary>The same guild with its texts as they may be stored.</summary>
    private static GuildEntry Checked(Call call, GuildEntry guild)
    {
        KyMasterDataAllRecord limits = call.Tables.Parameter(vdx_Param_All_ID.GUILD_INPUT_ITEM_LENGTH);
        string name = guild.Name;
        Refuse.Unless(call.Tables.BannedWords.CheckWord(ref name), Result.ERROR_INVALID_NAME);
        // Both values come from the client, partly by casts from numbers, and a cast to an enum
        // lets undefined values through.
        Refuse.Unless(Enum.IsDefined(guild.JoinType) && Enum.IsDefined(guild.JoinRank));
        // A hidden icon passes only if the stored guild has it already: an edit may keep such an
        // icon but not change to one.
        Refuse.Unless(call.Tables.GuildIcons.GetRecordById(guild.IconId) is { } icon && (icon.hide < 1 || HasIcon(call, guild)));
        GuildEntry clean = guild with
        {
            Name = PlayerText.Clean(call, guild.Name, (int)limits.param1),
            ShortName = PlayerText.Clean(call, guild.ShortName, (int)limits.param2),
            Description = PlayerText.Clean(call, guild.Description, (int)limits.param3, mayHaveLines: true),
            Notice = PlayerText.Clean(call, guild.Notice, (int)limits.param4),
        };
        // Tested after cleaning, since a text that was sent with characters may have none left.
        Refuse.Unless(clean.Name.Length > 0 && clean.ShortName.Length > 0);
        // The cleaned name is compared, as that is what gets stored. Leaving out the guild's own
        // id lets an edit keep the name.
        Refuse.Unless(!call.Store.Guilds.HasName(clean.Name, exceptId: guild.Id), Result.ERROR_GUILD_DUPLICATE_GUILD_NAME);
        return clean;
    }

    /// <summary>
    /// The entry passed in holds the wished icon, the store the present one. So Checked has to run
    /// before Guilds.Change, or this would hold for any icon.
    /// </summary>
    private static bool HasIcon(Call call, GuildEntry guild) => call.Store.Guilds.Find(guild.Id)?.IconId == guild.IconId;
}
