using System.Reactive;

namespace Vandrix;

/// <summary>The two buttons of each card gacha, and what they cost players of a battle rank.</summary>
public sealed class KyMasterDataCardGachaPrice : MasterTable<KyMasterDataCardGachaPrice, KyMasterDataCardGachaPriceList>
{
    /// <summary>What somebody pays.</summary>
    /// <param name="battleRank">the highest that the player ever had</param>
    public static KyMasterDataCardGachaPriceRecord? GetRecord(int gacahId, int battleRank)
    {
        foreach (KyMasterDataCardGachaPriceRecord row in Rows.recordList)
            if (row.gacha_id == gacahId && row.ge_battle_rank <= battleRank && battleRank <= row.le_battle_rank) return row;
        return null;
    }

    /// <summary>Tells which of the two buttons a gacha has; its first row says so for everybody.</summary>
    public static void CheckButtonPrice(int gachaId, bool[] isEnable)
    {
        if (Rows.FirstOf(gachaId) is not { } row) return;
        isEnable[0] = row.button1_count > 0;
        isEnable[1] = row.button2_count > 0;
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Card_Gacha_Price";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataCardGachaPriceList : MasterList<KyMasterDataCardGachaPriceRecord>
{
    private readonly RowIndex<int, KyMasterDataCardGachaPriceRecord> m_byGacha = new(static row => row.gacha_id);

    public KyMasterDataCardGachaPriceRecord? FirstOf(int gachaId) => m_byGacha.Find(recordList, gachaId);
}

public sealed class KyMasterDataCardGachaPriceRecord : MasterRecord
{
    [RowOf(typeof(KyMasterDataCardGachaRecord))] public int gacha_id;

    /// <summary>The lowest and the highest battle rank of the players that the row is for.</summary>
    [Names(typeof(structure.BattleRank), "BATTLE_RANK_")] public int ge_battle_rank, le_battle_rank;

    [TextOf(TEXT_GROUP_INDEX.GACHATEXT)] public int button1_name_id;

    /// <summary>For a debugger.</summary>
    public string button1_name = "";

    /// <summary>How many draws the button makes; 0 when there is no such button.</summary>
    public int button1_count;
    public int button1_price;
    [RowOf(typeof(KyMasterDataTicketRecord))] public int button1_ticket;

    [TextOf(TEXT_GROUP_INDEX.GACHATEXT)] public int button2_name_id;

    /// <summary>For a debugger.</summary>
    public string button2_name = "";

    /// <summary>How many draws the button makes; 0 when there is no such button.</summary>
    public int button2_count;
    public int button2_price;
    [RowOf(typeof(KyMasterDataTicketRecord))] public int button2_ticket;

    public string Button1Name() => Button1Name(this.button1_name());
    public string Button1Name(string name) => name.Replace("#cnt", $"{button1_count}", StringComparison.Ordinal);
    public string Button2Name() => Button2Name(this.button2_name());
    public string Button2Name(string name) => name.Replace("#cnt", $"{button2_count}", StringComparison.Ordinal);
    public string Button1Detail() => "資料等待中";
}

public static class KyMasterDataCardGachaPriceRecord_Extensions
{
    public static string button1_name(this KyMasterDataCardGachaPriceRecord record) => GachaRules.Text(record.button1_name_id);
    public static string button2_name(this KyMasterDataCardGachaPriceRecord record) => GachaRules.Text(record.button2_name_id);
}
