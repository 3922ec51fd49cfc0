/*
 * Works out a guild's permissions from its master and join status, and passes its texts through
 * ApplyNgword. A null guild counts as one not joined, with no members and empty texts.
 */
using Main.CacheData;
using structure;

namespace Vandrix;

/// <summary>What the player may do in a guild, and its texts as they may be shown.</summary>
public static class Guild_Extensions
{
    public static bool IsGuildMaster(this Guild? aGuild) =>
        aGuild?.guildMaster is { } master && ObservableUserData.User.IsMyself(master.userId);

    /// <summary>Its details are loaded.</summary>
    public static bool IsSetInfo(this Guild? aGuild) => aGuild?.members.Count > 0;
    /// <summary>
    /// A master is refused here even when joined; CanDissolve is the master's counterpart.
    /// </summary>
    public static bool CanLeave(this Guild? aGuild) => !aGuild.IsGuildMaster() && aGuild.CanPost();
    public static bool CanDissolve(this Guild? aGuild) => aGuild.IsGuildMaster();
    /// <summary>
    /// Takes a second member: a master alone has a MemberNum of 1 and gets false.
    /// </summary>
    public static bool CanMigration(this Guild? aGuild) => aGuild.IsGuildMaster() && aGuild.MemberNum() > 1;
    public static bool CanPost(this Guild? aGuild) => aGuild?.joinStatus == Guild.JoinStatus.JOINED;
    /// <summary>
    /// The loaded list wins over memberNum, which serves only until the details are there.
    /// </summary>
    public static int MemberNum(this Guild? aGuild) => aGuild.IsSetInfo() ? aGuild!.members.Count : aGuild?.memberNum ?? 0;

    public static string Name(this Guild? aGuild) => (aGuild?.name ?? "").ApplyNgword();
    public static string ShortName(this Guild? aGuild) => (aGuild?.shortName ?? "").ApplyNgword();
    public static string Description(this Guild? aGuild) => (aGuild?.description ?? "").ApplyNgword();
    public static string Notice(this Guild? aGuild) => (aGuild?.notice ?? "").ApplyNgword();
}
