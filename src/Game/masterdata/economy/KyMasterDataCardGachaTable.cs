using System.Reactive;
using Network.WebSocket;

namespace Vandrix;

/// <summary>What the card gachas hold, one pattern after the other.</summary>
public sealed class KyMasterDataCardGachaTable : MasterTable<KyMasterDataCardGachaTable, KyMasterDataCardGachaTableList>
{
    /// <summary>The number of the pattern that ends next; 0 when all have ended.</summary>
    public static int FindPattern(int gachaId)
    {
        if (!IsValid || Instance.m_masterData == null)
        {
            Log.Error("KyMasterDataCardGachaTable is null.");
            return 0;
        }
        long now = ServerDateTime.Now().Ticks;
        KyMasterDataCardGachaTableRecord? next = null;
        foreach (KyMasterDataCardGachaTableRecord row in Rows.recordList)
            if (row.gacha_id == gachaId && now <= row.end_date && (next is null || row.end_date < next.end_date)) next = row;
        return next?.pattern ?? 0;
    }

    public static KyMasterDataCardGachaTableRecord? GetRecordByKey(int gachaId, int pattern) => Rows.GetRecordByKey(gachaId, pattern);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Card_Gacha_Table";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataCardGachaTableList : MasterList<KyMasterDataCardGachaTableRecord>
{
    private readonly RowIndex<(int Gacha, int Pattern), KyMasterDataCardGachaTableRecord> m_byKey =
        new(static row => (row.gacha_id, row.pattern));

    public KyMasterDataCardGachaTableRecord? GetRecordByKey(int gachaId, int pattern) => m_byKey.Find(recordList, (gachaId, pattern));
}

public sealed class KyMasterDataCardGachaTableRecord : MasterRecord
{
    [Id, RowOf(typeof(KyMasterDataCardGachaRecord))] public int gacha_id;

    /// <summary>What draws call it by.</summary>
    [Id, Between(1, int.MaxValue)] public int pattern;

    /// <summary>The web address of the banner.</summary>
    [TextOf(TEXT_GROUP_INDEX.GACHA)] public int image;

    /// <summary>Read by nobody.</summary>
    public int txt_info;

    /// <summary>The web address of the page about it; without one the game shows its own.</summary>
    [TextOf(TEXT_GROUP_INDEX.GACHA)] public int information_id;

    /// <summary>Read by nobody.</summary>
    public int sheet_id;

    /// <summary>Multiplies the energy that comes with a card.</summary>
    public float energy_rate;

    /// <summary>The shares of the rarities, from the most common up. Only the first four have cards.</summary>
    public float ratio_rare1, ratio_rare2, ratio_rare3, ratio_rare4, ratio_rare5, ratio_rare6, ratio_rare7, ratio_rare8;
    public float ratio_rare9, ratio_rare10;

    /// <summary>The last moment of the pattern.</summary>
    [Date] public long end_date;
}
