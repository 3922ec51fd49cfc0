using Main.CacheData;
using structure;

namespace Main;

/// <summary>Keeps the records of guilds, and the player's list of them, in order.</summary>
public static class GuildUtility
{
    /// <summary>The player's guilds, and none for each further one that the player could be in.</summary>
    public static List<Guild?> FilledGuildList
    {
        get
        {
            List<Guild?> slots = [.. ObservableUserData.User!.guildList];
            while (slots.Count < (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.GUILD_JOIN_LIMIT).param1) slots.Add(null);
            return slots;
        }
    }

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

    /// <summary>The oldest first.</summary>
    public static void SortGuildListByOpenDate(ref List<Guild> guildList) => guildList?.Sort(static (a, b) => a.openDate.CompareTo(b.openDate));

    /// <summary>The main guild first, then the oldest.</summary>
    public static void SortMyGuildList()
    {
        List<Guild> guilds = ObservableUserData.User!.guildList;
        SortGuildListByOpenDate(ref guilds);
        if (guilds.Find(static guild => guild.isMainGuild) is not { } main) return;
        guilds.Remove(main);
        guilds.Insert(0, main);
    }
}
