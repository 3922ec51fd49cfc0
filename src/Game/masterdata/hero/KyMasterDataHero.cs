namespace Vandrix;

/// <summary>The heroes.</summary>
public sealed class KyMasterDataHero : MasterTable<KyMasterDataHero, KyMasterDataHeroList>
{
    public static KyMasterDataHeroRecord? GetById(int aId) => Rows.Find(aId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero";
}

public sealed class KyMasterDataHeroList : MasterList<KyMasterDataHeroRecord>
{
    private readonly RowIndex<int, KyMasterDataHeroRecord> m_byId = new(static row => row.id);

    public KyMasterDataHeroRecord? Find(int id) => m_byId.Find(recordList, id);
}

public sealed class KyMasterDataHeroRecord : MasterRecord
{
    [Id] public int id;
    [TextOf(TEXT_GROUP_INDEX.HERO)] public int text_name, text_short_name;

    /// <summary>Factors on what the deck gives, at the lowest and at the highest level.</summary>
    public float life_min, life_max, def_min, def_max, at_min, at_max, mv_speed_min;
    public int skill_pow;

    /// <summary>The short name that the hero's assets are called by.</summary>
    public string file = "";

    public string ShortName => KyMasterDataText.GetText(TEXT_GROUP_INDEX.HERO, text_short_name);
    public string Name => KyMasterDataText.GetText(TEXT_GROUP_INDEX.HERO, text_name);
}
