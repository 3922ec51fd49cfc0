using Main.CacheData;
using Network.WebSocket;

namespace Vandrix;

/// <summary>The heroes' costumes.</summary>
public sealed class KyMasterDataHeroVariation : MasterTable<KyMasterDataHeroVariation, KyMasterDataHeroVariationList>
{
    /// <summary>The numbers of the costumes that the player is offered for a hero, in the order in which they are shown.</summary>
    public List<int> GetVariationList(int heroId)
    {
        long now = ServerDateTime.Now().Ticks;
        List<int> owned = ObservableUserData.Hero.Get(heroId)?.costumeList ?? [];
        return
        [
            .. Rows.recordList.Where(row => row.hero_id == heroId
                && row.display_flag == 1
                && now >= row.open_date
                && (!row.IsDisplayOnlyOwner() || owned.Contains(row.costume_id)))
                .OrderBy(static row => row.display_order).Select(static row => row.costume_id),
        ];
    }

    public KyMasterDataHeroVariationRecord? GetByHeroIdAndVariationId(int heroId, int variationId) =>
        Rows.GetRecordById(heroId, variationId);

    /// <summary>The costume that a tune belongs to.</summary>
    public KyMasterDataHeroVariationRecord? GetHeroIdListByBgmId(int bgmId) => Rows.FindByBgm(bgmId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero_Variation";
}

public sealed class KyMasterDataHeroVariationList : MasterList<KyMasterDataHeroVariationRecord>
{
    private readonly RowIndex<(int, int), KyMasterDataHeroVariationRecord> m_byCostume = new(static row => (row.hero_id, row.costume_id));
    private readonly RowIndex<int, KyMasterDataHeroVariationRecord> m_byBgm = new(static row => row.bgm_id);

    public KyMasterDataHeroVariationRecord? GetRecordById(int heroId, int costumeId) => m_byCostume.Find(recordList, (heroId, costumeId));
    public KyMasterDataHeroVariationRecord? FindByBgm(int id) => m_byBgm.Find(recordList, id);
}

public sealed class KyMasterDataHeroVariationRecord : MasterRecord
{
    [Id, RowOf(typeof(KyMasterDataHeroRecord))] public int hero_id;

    /// <summary>0 is how everybody knows the hero.</summary>
    [Id, Asset("Hero/{hero_id.file}_{costume_id:00}", "HeroHome/{hero_id.file}_{costume_id:00}_home", "Hero/ui_game_deck_{hero_id.file}_{costume_id:00}",
        "Hero/ui_game_face_{hero_id.file}_{costume_id:00}",
        "Hero/ui_battle_hero_cutin_{hero_id.file}_{costume_id:00}")]
    public int costume_id;

    public int display_order;

    /// <summary>Only 1 offers the costume; with 0 even those who have it fight in costume 0.</summary>
    public int display_flag;

    /// <summary>0 leaves the hero its own theme.</summary>
    [RowOf(typeof(KyMasterDataSoundBgmRecord))] public int bgm_id;

    /// <summary>From when it is offered; 0 for always.</summary>
    [Date] public long open_date;
    [Flag] public int display_only_owner;

    public bool IsDisplayOnlyOwner() => display_only_owner == 1;
    public bool IsMatchRecord(int heroId, int costumeId) => hero_id == heroId && costume_id == costumeId;
}
