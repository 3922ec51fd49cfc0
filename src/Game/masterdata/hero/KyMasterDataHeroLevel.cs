namespace Vandrix;

/// <summary>The curves on which heroes, cards and skills grow: which share of the way from min to max each level has come.</summary>
public sealed class KyMasterDataHeroLevel : MasterTable<KyMasterDataHeroLevel, KyMasterDataHeroLevelList>
{
    public static KyMasterDataHeroLevelRecord? GetRecordById(int aId) => Rows.GetRecordById(aId);

    /// <summary>0 for an unknown curve, or while there is no table.</summary>
    public static float GetRatioByIdLevel(int aId, int aLevel) => Rows.GetRatioByIdLevel(aId, aLevel);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Hero_Level";

    protected override void _onCompleteLoad(bool aIsSuccess)
    {
        if (aIsSuccess) Rows.ToLevelList();
    }
}

public sealed class KyMasterDataHeroLevelList : MasterList<KyMasterDataHeroLevelRecord>
{
    private readonly RowIndex<int, KyMasterDataHeroLevelRecord> m_byId = new(static row => row.id);

    public KyMasterDataHeroLevelRecord? GetRecordById(int aId) => m_byId.Find(recordList, aId);
    public KyMasterDataHeroLevelRecord? GetRecordByIndex(int aIndex) =>
        aIndex >= 0 && aIndex < recordList.Count ? recordList[aIndex] : null;
    public float GetRatioByIdLevel(int aId, int aLevel) => GetRecordById(aId)?.GetRatioByLevel(aLevel) ?? 0;
    public void ToLevelList() => recordList.ForEach(static row => row.ToLevelList());
}

/// <summary>A curve. Each even level lies in the middle between its neighbours.</summary>
public sealed class KyMasterDataHeroLevelRecord : MasterRecord
{
    // PERF: every grown value of the game looks here.
    private float[] m_levelList = [];

    [Id, Names(typeof(MASTER_HERO_ID), "GROWTH_")] public int id;

    public float
        lv1, lv3, lv5, lv7, lv9, lv11, lv13, lv15, lv17, lv19, lv21, lv23, lv25, lv27, lv29, lv31, lv33, lv35, lv37, lv39, lv41, lv43, lv45, lv47, lv49,
        lv51, lv53, lv55, lv57, lv59, lv61, lv63, lv65, lv67, lv69, lv71, lv73, lv75, lv77, lv79, lv81, lv83, lv85, lv87, lv89, lv91, lv93, lv95, lv97, lv99;

    public void ToLevelList() => m_levelList =
    [
        lv1, lv3, lv5, lv7, lv9, lv11, lv13, lv15, lv17, lv19, lv21, lv23, lv25, lv27, lv29, lv31, lv33, lv35, lv37, lv39, lv41, lv43, lv45,
        lv47, lv49,
        lv51, lv53, lv55, lv57, lv59, lv61, lv63, lv65, lv67, lv69, lv71, lv73, lv75, lv77, lv79, lv81, lv83, lv85, lv87, lv89, lv91, lv93,
        lv95, lv97, lv99,
    ];

    /// <summary>Levels below the first count as even ones.</summary>
    public float GetRatioByLevel(int aLevel)
    {
        if (m_levelList.Length == 0) ToLevelList();
        int at = (KyGameDefine.GetLevelClamped(aLevel) - 1) / 2;
        float ratio = m_levelList[at];
        return aLevel % 2 == 1 || at + 1 == m_levelList.Length ? ratio : (ratio + m_levelList[at + 1]) * 0.5f;
    }
}
