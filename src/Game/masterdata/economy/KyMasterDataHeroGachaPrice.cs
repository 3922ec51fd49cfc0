using System.Reactive;

namespace Vandrix;

/// <summary>What a draw of each hero gacha costs players of a battle rank.</summary>
public sealed class KyMasterDataHeroGachaPrice : MasterTable<KyMasterDataHeroGachaPrice, KyMasterDataHeroGachaPriceList>
{
    /// <summary>What somebody pays.</summary>
    /// <param name="battleRank">the highest that the player ever had</param>
    public static KyMasterDataHeroGachaPriceRecord? GetRecord(int gacahId, int battleRank)
    {
        foreach (KyMasterDataHeroGachaPriceRecord row in Rows.recordList)
            if (row.gacha_id == gacahId && row.ge_battle_rank <= battleRank && battleRank <= row.le_battle_rank) return row;
        return null;
    }

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero_Gacha_Price";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataHeroGachaPriceList : MasterList<KyMasterDataHeroGachaPriceRecord>;

public sealed class KyMasterDataHeroGachaPriceRecord : MasterRecord
{
    [RowOf(typeof(KyMasterDataHeroGachaRecord))] public int gacha_id;

    /// <summary>The lowest and the highest battle rank of the players that the row is for.</summary>
    [Names(typeof(structure.BattleRank), "BATTLE_RANK_")] public int ge_battle_rank, le_battle_rank;

    [TextOf(TEXT_GROUP_INDEX.GACHATEXT)] public int button_name_id;

    /// <summary>For a debugger.</summary>
    public string button_name = "";

    public int price;
    [RowOf(typeof(KyMasterDataTicketRecord))] public int ticket_id;
}

public static class KyMasterDataHeroGachaRecordPrice_Extensions
{
    public static string button_name(this KyMasterDataHeroGachaPriceRecord record) => GachaRules.Text(record.button_name_id);
}
