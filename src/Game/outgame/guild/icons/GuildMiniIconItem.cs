/*
 * Holds what a small emblem tile needs, built either from a guild, which may be null, or from an
 * icon id and a short name. Both constructors resolve the emblem through Find, so the tile
 * receives a record and needs no lookup.
 */
using structure;

namespace Main.Community.UserGuild;

/// <summary>A small emblem with the guild's short name, or the place of a guild that is missing.</summary>
public sealed class GuildMiniIconItem
{
    public GuildMiniIconItem(Guild? aGuild, bool aIsJoin, int aRank, Action<Guild>? aOnTapCallback)
    {
        (Guild, IsJoin, Rank, OnTapCallback) = (aGuild, aIsJoin, aRank, aOnTapCallback);
        if (aGuild is null) return;
        Record = Find(aGuild.iconId);
        ShortName = aGuild.ShortName();
    }

    public GuildMiniIconItem(int aIconId, string aShortName, bool aIsJoin, int aRank) =>
        (Record, ShortName, IsJoin, Rank) = (Find(aIconId), aShortName, aIsJoin, aRank);

    public Guild? Guild { get; }
    public bool IsJoin { get; }
    public KyMasterDataExItemGuildIconRecord? Record { get; }
    public string ShortName { get; } = "";

    /// <summary>The grade; 0 for none.</summary>
    public int Rank { get; }
    public Action<Guild>? OnTapCallback { get; }

    /// <summary>
    /// An unknown id gives the first available record; null comes back only when that list is empty
    /// too.
    /// </summary>
    private static KyMasterDataExItemGuildIconRecord? Find(int id) =>
        KyMasterDataExItemGuildIcon.GetRecordById(id) ?? KyMasterDataExItemGuildIcon.GetAvailableRecordList().FirstOrDefault();
}
