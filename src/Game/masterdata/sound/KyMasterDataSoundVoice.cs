using System.Reactive;

namespace Vandrix;

/// <summary>What the heroes say. Chance picks one out of a group.</summary>
public sealed class KyMasterDataSoundVoice : MasterTable<KyMasterDataSoundVoice, KyMasterDataSoundVoiceList>
{
    /// <param name="aGroupId">one of the VO_ numbers of <see cref="MASTER_SOUND_ID"/></param>
    public static KyMasterDataSoundVoiceRecord? GetRecordRandom(int aHeroId, int aGroupId) => Rows.GetRecordRandom(aHeroId, aGroupId);

    public static KyMasterDataSoundVoiceRecord? GetRecord(int aHeroId, string aFileName) => Rows.GetRecord(aHeroId, aFileName);
    public static KyMasterDataSoundVoiceList.KyVoiceGroup? GetVoiceGroup(int aHeroId, int aGroupId) =>
        Rows.GetVoiceGroup(aHeroId, aGroupId);

    protected override string _getMasterDataName() => "MasterData/vdx_Param_Sound_Voice";
    protected override IObservable<Unit> _parseFromJson(string aJsonTxt) => ParseList(aJsonTxt);
}

public sealed class KyMasterDataSoundVoiceList : MasterList<KyMasterDataSoundVoiceRecord>
{
    private readonly Dictionary<int, KyVoiceHeroGroupList> m_voiceHeroGroupList = [];

    public KyMasterDataSoundVoiceRecord? GetRecordRandom(int aHeroId, int aGroupId) => GetVoiceGroup(aHeroId, aGroupId)?.GetRecordRandom();
    public KyMasterDataSoundVoiceRecord? GetRecord(int aHeroId, string aFileName) => OfHero(aHeroId).GetRecord(aFileName);
    public KyVoiceGroup? GetVoiceGroup(int aHeroId, int aGroupId) => OfHero(aHeroId).GetVoiceGroup(aHeroId * 10000 + aGroupId);

    private KyVoiceHeroGroupList OfHero(int heroId)
    {
        if (!m_voiceHeroGroupList.TryGetValue(heroId, out KyVoiceHeroGroupList? hero))
            m_voiceHeroGroupList[heroId] = hero = _createVoiceHeroList(heroId);
        return hero;
    }

    private KyVoiceHeroGroupList _createVoiceHeroList(int aHeroId)
    {
        var hero = new KyVoiceHeroGroupList(aHeroId);
        foreach (KyMasterDataSoundVoiceRecord row in recordList)
        {
            if (row.hero_id != aHeroId) continue;
            if (hero.VoiceGroupList.Count == 0 || hero.VoiceGroupList[^1].GroupId != row.group_id)
                hero.VoiceGroupList.Add(new KyVoiceGroup(row.group_id, row.play_target));
            hero.VoiceGroupList[^1].Add(row);
        }
        return hero;
    }

    /// <summary>All that one hero says.</summary>
    public sealed class KyVoiceHeroGroupList(int heroId)
    {
        public int HeroId { get; } = heroId;
        public List<KyVoiceGroup> VoiceGroupList { get; } = [];

        /// <param name="aGroupId">with the hero's id in it</param>
        public KyMasterDataSoundVoiceRecord? GetRecordRandom(int aGroupId) => GetVoiceGroup(aGroupId)?.GetRecordRandom();

        public KyMasterDataSoundVoiceRecord? GetRecord(string aFileName)
        {
            foreach (KyVoiceGroup group in VoiceGroupList)
                foreach (KyMasterDataSoundVoiceRecord row in group.RecordList)
                    if (row.file == aFileName) return row;
            return null;
        }

        /// <param name="aGroupId">with the hero's id in it</param>
        public KyVoiceGroup? GetVoiceGroup(int aGroupId)
        {
            foreach (KyVoiceGroup group in VoiceGroupList)
                if (group.GroupId == aGroupId) return group;
            return null;
        }
    }

    public sealed class KyVoiceGroup(int groupId, int playTarget) : WeightedRows<KyMasterDataSoundVoiceRecord>(groupId)
    {
        /// <summary>Who hears the group: one of the PLAYTARGET_ numbers.</summary>
        public int PlayTarget { get; } = playTarget;

        /// <param name="otherThanThis">what was heard last, so that nothing is said twice in a row</param>
        public KyMasterDataSoundVoiceRecord? GetRecordRandom(KyMasterDataSoundVoiceRecord? otherThanThis) => Pick(otherThanThis);
    }
}

public sealed class KyMasterDataSoundVoiceRecord : MasterRecord, IWeightedRow
{
    [RowOf(typeof(KyMasterDataHeroRecord))] public int hero_id;

    /// <summary>The hero's id * 10000 + the group.</summary>
    [Grouped] public int group_id;

    /// <summary>Who hears the voice. The first row decides for its group.</summary>
    [Names(typeof(MASTER_SOUND_ID), "PLAYTARGET_")] public int play_target = (int)MASTER_SOUND_ID.PLAYTARGET_ALL;

    [Asset("sounds/{file}")] public string file = "";
    public float weight = 1;

    /// <summary>The mouth's shapes, a character each.</summary>
    public string facial = "";

    public int priority_level;

    float IWeightedRow.Weight => weight;
}
