using System.Reactive;

namespace Vandrix;

/// <summary>The heroes' sounds. Chance picks one out of a group.</summary>
public sealed class KyMasterDataSoundSe : MasterTable<KyMasterDataSoundSe, KyMasterDataSoundSeList>
{
    /// <param name="aGroupId">one of the SE_ numbers of <see cref="MASTER_SOUND_ID"/></param>
    public static KyMasterDataSoundSeRecord? GetRecord(int aHeroId, int aGroupId, int aHeroVariationId) =>
        Rows.GetRecordRandom(aHeroId, aGroupId, aHeroVariationId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Sound_Se";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataSoundSeList : MasterList<KyMasterDataSoundSeRecord>
{
    /// <summary>The hero who has the sounds that all share.</summary>
    private const int CommonHero = 1;

    private readonly Dictionary<(int HeroId, int HeroVariationId), KySeHeroGroupList> m_seHeroGroupList = [];

    public KyMasterDataSoundSeRecord? GetRecordRandom(int aHeroId, int aGroupId, int aHeroVariationId)
    {
        if (_isCommon(aGroupId)) aHeroId = CommonHero;
        if (!m_seHeroGroupList.TryGetValue((aHeroId, aHeroVariationId), out KySeHeroGroupList? hero))
            m_seHeroGroupList[(aHeroId, aHeroVariationId)] = hero = _createSeHeroList(aHeroId, aHeroVariationId);
        return hero.GetRecordRandom(aHeroId * 100 + aGroupId);
    }

    private static bool _isCommon(int aGroupId) => aGroupId == (int)MASTER_SOUND_ID.SE_AUDIENCE_BATTLESTART;

    /// <summary>
    /// In each group the costume's own sounds take the place of the general ones above them; general ones below them join in.
    /// </summary>
    private KySeHeroGroupList _createSeHeroList(int aHeroId, int aHeroVariationId)
    {
        var hero = new KySeHeroGroupList(aHeroId, aHeroVariationId);
        KySeGroup? group = null;
        int variation = 0;
        foreach (KyMasterDataSoundSeRecord row in recordList)
        {
            if (row.hero_id != aHeroId || (row.hero_variation_id != 0 && row.hero_variation_id != aHeroVariationId)) continue;
            if (group is null || row.group_id != group.GroupId)
            {
                if (group is not null) hero.SeGroupList.Add(group);
                (group, variation) = (new KySeGroup(row.group_id), row.hero_variation_id);
            }
            else if (row.hero_variation_id != 0 && row.hero_variation_id != variation)
                (group, variation) = (new KySeGroup(row.group_id), row.hero_variation_id);
            group.Add(row);
        }
        if (group is not null) hero.SeGroupList.Add(group);
        return hero;
    }

    /// <summary>All that one hero in one costume can be heard with.</summary>
    public sealed class KySeHeroGroupList(int heroId, int heroVariationId)
    {
        public int HeroId { get; } = heroId;
        public int HeroVariationId { get; } = heroVariationId;
        public List<KySeGroup> SeGroupList { get; } = [];

        /// <param name="aGroupId">with the hero's id in it</param>
        public KyMasterDataSoundSeRecord? GetRecordRandom(int aGroupId)
        {
            foreach (KySeGroup group in SeGroupList)
                if (group.GroupId == aGroupId) return group.GetRecordRandom();
            return null;
        }
    }

    public sealed class KySeGroup(int groupId) : WeightedRows<KyMasterDataSoundSeRecord>(groupId);
}

public sealed class KyMasterDataSoundSeRecord : MasterRecord, IWeightedRow
{
    /// <summary>1 for sounds that all heroes share.</summary>
    public int hero_id;

    /// <summary>The hero's id * 100 + the group: 101010 are the steps of hero 1010.</summary>
    [Grouped] public int group_id;

    [Asset("sounds/{file}")] public string file = "";
    public float weight = 1;

    /// <summary>By how much chance changes the pitch, up and down.</summary>
    public float data00;

    /// <summary>The costume that the sound belongs to; 0 for all.</summary>
    public int hero_variation_id;

    float IWeightedRow.Weight => weight;
}
