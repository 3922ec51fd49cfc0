namespace Main.Community.UserGuild;

/// <summary>A guild's emblem with its grade.</summary>
public sealed class GuildIconItem(KyMasterDataExItemGuildIconRecord? aIconRecord, bool aIsSelected, int aRank, Action<int>? aOnTapCallback)
{
    /// <summary>For an id that the table lacks, the first emblem stands in.</summary>
    public GuildIconItem(int aIconId, bool aIsSelected, int aRank, Action<int>? aOnTapCallback)
        : this(Find(aIconId), aIsSelected, aRank, aOnTapCallback) { }

    public KyMasterDataExItemGuildIconRecord? GuildIcon { get; } = aIconRecord;
    public bool IsSelected { get; set; } = aIsSelected;

    /// <summary>The grade; 0 for none.</summary>
    public int Rank { get; } = aRank;
    public Action<int>? OnTapCallback { get; } = aOnTapCallback;

    internal static KyMasterDataExItemGuildIconRecord? Find(int id) =>
        KyMasterDataExItemGuildIcon.GetRecordById(id) ?? KyMasterDataExItemGuildIcon.GetAvailableRecordList().FirstOrDefault();
}
