using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>What the hero gachas hold, one pattern after the other.</summary>
public sealed class KyMasterDataHeroGachaTable : MasterTable<KyMasterDataHeroGachaTable, KyMasterDataHeroGachaTableList>
{
    /// <summary>The number of the pattern that ends next; 0 when all have ended.</summary>
    public static int FindPattern(int gachaId)
    {
        long now = ServerDateTime.Now().Ticks;
        KyMasterDataHeroGachaTableRecord? next = null;
        foreach (KyMasterDataHeroGachaTableRecord row in Rows.recordList)
            if (row.gacha_id == gachaId && now <= row.end_date && (next is null || row.end_date < next.end_date)) next = row;
        return next?.pattern ?? 0;
    }

    public static KyMasterDataHeroGachaTableRecord? GetRecordByKey(int gachaId, int pattern) => Rows.GetRecordByKey(gachaId, pattern);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero_Gacha_Table";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataHeroGachaTableList : MasterList<KyMasterDataHeroGachaTableRecord>
{
    private readonly RowIndex<(int Gacha, int Pattern), KyMasterDataHeroGachaTableRecord> m_byKey =
        new(static row => (row.gacha_id, row.pattern));

    public KyMasterDataHeroGachaTableRecord? GetRecordByKey(int gachaId, int pattern) => m_byKey.Find(recordList, (gachaId, pattern));
}

public sealed class KyMasterDataHeroGachaTableRecord : MasterRecord
{
    [Id, RowOf(typeof(KyMasterDataHeroGachaRecord))] public int gacha_id;

    /// <summary>What draws call it by.</summary>
    [Id, Between(1, int.MaxValue)] public int pattern;

    /// <summary>The web address of the banner.</summary>
    [TextOf(TEXT_GROUP_INDEX.GACHA)] public int image;

    /// <summary>Read by nobody.</summary>
    public int txt_info;

    /// <summary>The web address of the page about it; without one the game shows its own.</summary>
    [TextOf(TEXT_GROUP_INDEX.GACHA)] public int information_id;

    /// <summary>Read by nobody.</summary>
    public string information = "";

    /// <summary>What the server draws among.</summary>
    [Names("1 new_hero, 2 heroes_and_costumes")] public int sheet_id;

    /// <summary>The last moment of the pattern.</summary>
    [Date] public long end_date;
}

public static class KyMasterDataHeroGachaTableRecord_Extensions
{
    public static string information(this KyMasterDataHeroGachaTableRecord record) => GachaRules.Text(record.information_id);
}
