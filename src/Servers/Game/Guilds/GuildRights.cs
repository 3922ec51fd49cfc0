/*
 * Holds the checks that guild requests make before they change or show anything. They build on one
 * another: Find refuses missing and dissolved guilds, FindAsMember adds the joined tie,
 * FindAsMaster the mastership. A check either returns what it found or throws, so callers need no
 * test of their own. None of them writes to the store.
 */
using Network.WebSocket;
using packet;
using Servers.Game.Requests;
using Servers.Storage;
using structure;

namespace Servers.Game.Guilds;

/// <summary>Who may do what. Each question refuses the request when the answer is no, with the code that tells why.</summary>
internal static class GuildRights
{
    public static GuildEntry Find(Call call, int id)
    {
        GuildEntry guild = Refuse.UnlessThere(call.Store.Guilds.Find(id));
        Refuse.Unless(!guild.IsDissolved, Result.ERROR_GUILD_DISSOLVED);
        return guild;
    }

    public static (GuildEntry Guild, GuildTie Tie) FindAsMember(Call call, int id)
    {
        GuildEntry guild = Find(call, id);
        return (guild, MemberTie(call, guild, call.Player.Id));
    }

    /// <summary>
    /// Membership is tested first, so somebody outside the guild is told about that and not about
    /// lacking permission.
    /// </summary>
    public static GuildEntry FindAsMaster(Call call, int id)
    {
        GuildEntry guild = FindAsMember(call, id).Guild;
        Refuse.Unless(guild.Master == call.Player.Id, Result.ERROR_NOT_PERMISSION);
        return guild;
    }

    /// <summary>
    /// Without a tie, or with one that is requested, rejected or withdrawn, the answer is that the
    /// account has not joined.
    /// </summary>
    public static GuildTie MemberTie(Call call, GuildEntry guild, int account)
    {
        GuildTie? tie = call.Store.GuildTies.Find(guild.Id, account);
        if (tie is { State: TieState.Joined }) return tie;
        throw new ResultException(tie?.State switch
        {
            TieState.Left => Result.ERROR_GUILD_ALREADY_LEAVE,
            TieState.Expelled => Result.ERROR_GUILD_ALREADY_FORCE_LEAVE,
            _ => Result.ERROR_GUILD_NOT_JOIN,
        });
    }

    /// <summary>The request to join that waits for its answer.</summary>
    public static GuildTie RequestTie(Call call, GuildEntry guild, int account)
    {
        GuildTie? tie = call.Store.GuildTies.Find(guild.Id, account);
        if (tie is { State: TieState.Requested }) return tie;
        // A withdrawn request and a missing tie both count as cancelled.
        throw new ResultException(tie?.State switch
        {
            TieState.Joined => Result.ERROR_GUILD_ALREADY_JOIN,
            TieState.Left => Result.ERROR_GUILD_ALREADY_LEAVE,
            TieState.Expelled => Result.ERROR_GUILD_ALREADY_FORCE_LEAVE,
            TieState.Rejected => Result.ERROR_GUILD_ALREADY_REJECT,
            _ => Result.ERROR_GUILD_ALREADY_CANCEL_ENTRY,
        });
    }

    /// <summary>
    /// Requests that wait count too. With a limit of 3, a player with 2 joined guilds and 1 request
    /// gets no further place.
    /// </summary>
    public static void CheckPlaceOfOwn(Call call) => Refuse.Unless(
        call.Store.GuildTies.OfPlayer(call.Player.Id).Count < GuildTerms.Of(call).GuildsOfPlayer, Result.ERROR_GUILD_JOIN_CAPACITY_OVER);

    public static void CheckSeat(Call call, GuildEntry guild) => Refuse.Unless(
        call.Store.GuildTies.Count(guild.Id, TieState.Joined) < GuildTerms.Of(call).Members, Result.ERROR_GUILD_MEMBER_CAPACITY_OVER);

    /// <summary>The guild takes the player who asks, at once or after a look at the request.</summary>
    public static void CheckAdmission(Call call, GuildEntry guild)
    {
        GuildTie? before = call.Store.GuildTies.Find(guild.Id, call.Player.Id);
        // No tie at all passes, and so does one that was left, rejected, withdrawn or ended by
        // expulsion; the last is looked at again below.
        Refuse.Unless(before?.State is not (TieState.Joined or TieState.Requested), Result.ERROR_GUILD_ALREADY_JOIN);
        CheckPlaceOfOwn(call);
        Refuse.Unless(guild.JoinType != Guild.JoinType.STOP, Result.ERROR_GUILD_RECRUIT_SUSPENDED);
        Refuse.Unless(call.Player.User.battleRank >= guild.JoinRank, Result.ERROR_GUILD_NOT_ENOUGH_RANK);
        // Since is the time of the expulsion, in seconds. Expelled at 1000 and barred for 86400,
        // the player is refused up to 87399 and may ask again at 87400.
        bool isBarred = before is { State: TieState.Expelled } && call.Now < before.Since + GuildTerms.Of(call).SecondsBarred;
        bool isBlocked = call.Store.Blocks.Has(guild.Master, call.Player.Id);
        // Both reasons share one code, so the player is not told which of them applies.
        Refuse.Unless(!isBarred && !isBlocked, Result.ERROR_GUILD_JOIN_RESTRICTION);
        CheckSeat(call, guild);
    }
}
