using Main.CacheData;
using Main.Common;
using Network.WebSocket;
using structure;
using static packet.Result;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Community.UserGuild;

/// <summary>Keeps the records of guilds, and the player's list of them, in order.</summary>
public static class GuildUtility
{
    /// <summary>The player's guilds, and none for each further one that the player could be in.</summary>
    public static List<Guild?> FilledGuildList
    {
        get
        {
            List<Guild?> slots = [.. OwnGuilds];
            while (slots.Count < JoinLimit) slots.Add(null);
            return slots;
        }
    }

    /// <summary>Joined and asked for.</summary>
    internal static List<Guild> OwnGuilds => ObservableUserData.User!.guildList;

    /// <summary>How many guilds the player can be in or ask for.</summary>
    internal static int JoinLimit => (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.GUILD_JOIN_LIMIT).param1;

    /// <summary>The player can join or ask for one more.</summary>
    internal static bool HasRoomForGuild => OwnGuilds.Count < JoinLimit;

    /// <summary>A row for each place that the player has for a guild.</summary>
    public static List<GuildItem> GetGuildList(EGuildComponentType aGuildComponentType, Action<GuildItem>? aOnTapCallback) =>
        FilledGuildList.ConvertAll(guild => guild is null
            ? new GuildItem(null, EGuildComponentType.NotJoin, null)
            : new GuildItem(guild, aGuildComponentType, aOnTapCallback));

    /// <inheritdoc cref="GetGuildList"/>
    public static List<GuildNoButtonItem> GetGuildNoButtonList(EGuildNoButtonComponentType aGuildComponentType) =>
        FilledGuildList.ConvertAll(guild =>
            new GuildNoButtonItem(guild, guild is null ? EGuildNoButtonComponentType.NotJoin : aGuildComponentType));

    /// <summary>The target keeps its rank grade and its icons.</summary>
    public static void CopyGuildInfo(Guild aTargetGuild, Guild aNewGuild)
    {
        if (ReferenceEquals(aTargetGuild, aNewGuild)) return;
        aTargetGuild.guildId = aNewGuild.guildId;
        aTargetGuild.uniqueId = aNewGuild.uniqueId;
        aTargetGuild.name = aNewGuild.name;
        aTargetGuild.shortName = aNewGuild.shortName;
        aTargetGuild.description = aNewGuild.description;
        aTargetGuild.notice = aNewGuild.notice;
        aTargetGuild.guildMaster = aNewGuild.guildMaster;
        aTargetGuild.members.Clear();
        aTargetGuild.members.AddRange(aNewGuild.members);
        aTargetGuild.memberNum = aNewGuild.MemberNum();
        aTargetGuild.joinType = aNewGuild.joinType;
        aTargetGuild.iconId = aNewGuild.iconId;
        aTargetGuild.isMainGuild = aNewGuild.isMainGuild;
        aTargetGuild.openDate = aNewGuild.openDate;
        aTargetGuild.memberCapacity = aNewGuild.memberCapacity;
        aTargetGuild.isQueueRequest = aNewGuild.isQueueRequest;
        aTargetGuild.joinRank = aNewGuild.joinRank;
        aTargetGuild.joinStatus = aNewGuild.joinStatus;
        aTargetGuild.isHideMember = aNewGuild.isHideMember;
        aTargetGuild.guildUserMessage.Clear();
        aTargetGuild.guildUserMessage.AddRange(aNewGuild.guildUserMessage);
    }

    /// <returns>the record in the player's list, for a guild that is there; else the target</returns>
    public static Guild AddGuildInfo(Guild aTargetGuild, Guild aAddGuildInfo)
    {
        CopyGuildInfo(aTargetGuild, aAddGuildInfo);
        if (ObservableUserData.User!.guildList.Find(own => own.guildId == aTargetGuild.guildId) is not { } listed) return aTargetGuild;
        CopyGuildInfo(listed, aAddGuildInfo);
        return listed;
    }

    /// <summary>The main guild first, then the oldest.</summary>
    public static void SortMyGuildList()
    {
        List<Guild> guilds = OwnGuilds;
        SortGuildListByOpenDate(ref guilds);
        if (guilds.Find(static guild => guild.isMainGuild) is not { } main) return;
        guilds.Remove(main);
        guilds.Insert(0, main);
    }

    /// <summary>The oldest first.</summary>
    public static void SortGuildListByOpenDate(ref List<Guild> guildList) =>
        guildList?.Sort(static (a, b) => a.openDate.CompareTo(b.openDate));

    /// <summary>After the player has left a guild, or has chosen another main one.</summary>
    internal static void SetMainGuild(int guildId)
    {
        foreach (Guild guild in OwnGuilds) guild.isMainGuild = guild.guildId == guildId;
    }

    /// <summary>The player is no longer in the guild, and asks for it no more.</summary>
    internal static void Forget(Guild guild) => OwnGuilds.RemoveAll(own => own.guildId == guild.guildId);

    /// <summary>The guild is gone, and lists leave it out from now on.</summary>
    internal static void ForgetDissolved(Guild guild)
    {
        Forget(guild);
        MainViewArgs.Instance.DissolvedGuildId.Add(guild.guildId);
    }

    public static string GetJoinTypeToString(Guild.JoinType aJoinType) => aJoinType switch
    {
        Guild.JoinType.APPROVAL => KyMasterDataText.GetText(TX_GUILD_CREATE_CONDITION_APPROVAL),
        Guild.JoinType.FREE => KyMasterDataText.GetText(TX_GUILD_CREATE_CONDITION_FREE),
        Guild.JoinType.STOP => KyMasterDataText.GetText(TX_GUILD_CREATE_CONDITION_STOP),
        _ => "",
    };

    /// <param name="aBattleRank">the lowest one that may join; F for no condition</param>
    public static string GetJoinRankToString(BattleRank aBattleRank) => aBattleRank == BattleRank.BATTLE_RANK_F
        ? KyMasterDataText.GetText(TX_GUILD_CREATE_CONDITION_FREE)
        : KyBattleRankUtility.GetBattleRankAlphabet((int)aBattleRank) + KyMasterDataText.GetText(TX_GUILD_CREATE_CONDITION_RANK);

    /// <summary>
    /// Whether the server says that what was asked is decided already: the guild, the member or the request is gone. After any other
    /// failure, also a lost answer, nobody knows, and what is shown stays as it is.
    /// </summary>
    internal static bool IsSettled(Exception e) => (e as ResultException)?.Result()
        is ERROR_GUILD_DISSOLVED or (>= ERROR_GUILD_NOT_JOIN and <= ERROR_GUILD_ALREADY_FORCE_LEAVE);

    /// <summary>Tells why a request has failed. If the player has lost the guild, its screen is left.</summary>
    public static void DispErrorAndBackIfNotJoin(Guild aTargetGuild, Exception e) =>
        OutgameDialogManager.Instance.ShowInfomationDialog(e, () =>
        {
            switch ((e as ResultException)?.Result())
            {
                case ERROR_GUILD_DISSOLVED:
                    ForgetDissolved(aTargetGuild);
                    break;
                case ERROR_GUILD_ALREADY_FORCE_LEAVE:
                    Forget(aTargetGuild);
                    aTargetGuild.members.RemoveAll(static member => ObservableUserData.User.IsMyself(member.userId));
                    break;
                default: return;
            }
            MainContentViewManager.Instance.OnClickBackButton();
        });

    /// <summary>The server's own words for what the client knows beforehand.</summary>
    internal static void TellRefusal(TEXT_ID_NETWORK reason) => ObservableMasterData.LoadText(TEXT_GROUP_INDEX.NETWORK).Subscribe(
        _ => OutgameDialogManager.Instance.ShowInfomationDialog(
            KyMasterDataText.GetText(TX_MAIN_COMMON_WINDOW_ERROR_TITLE), KyMasterDataText.GetText(reason), null, null),
        static _ => { });
}
