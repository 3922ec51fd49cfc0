namespace Vandrix;

/// <summary>Numbers for what the hero's skills place on the stage; they agree on all clients.</summary>
public sealed class SkillObjectNumbers(KyBattleHeroControl control) : HeroTopic(control)
{
    public const int MAX_SKILL_RANGE_OBJECT_ID_CACHE_COUNT = 20;

    private readonly List<int> m_skillRangeObjectIdCache = [];
    private int m_skillSequenceNo, m_skillRangeObjectId, m_skillRangeObjectIdCacheIndex;
    private int m_damageFieldCount, m_damageFieldTotalDamage = -1;

    public int SequenceNo => m_skillSequenceNo;

    /// <summary>The newest objects, in no order.</summary>
    public IReadOnlyList<int> Newest => m_skillRangeObjectIdCache;

    /// <summary>How many fields of damage the hero has laid, and what the last one has done in all.</summary>
    public int DamageFieldCount => m_damageFieldCount;

    /// <inheritdoc cref="DamageFieldCount"/>
    public int DamageFieldTotalDamage => m_damageFieldTotalDamage;

    public void Begin(int first) => m_skillSequenceNo = m_skillRangeObjectId = first;
    public int Next() => m_skillSequenceNo = ++m_skillRangeObjectId;
    public void SyncSkillRangeObjectId(int objectId) => m_skillRangeObjectId = Math.Max(m_skillRangeObjectId, objectId);
    public void SyncSkillSequenceNo(int sequenceNo) => m_skillSequenceNo = Math.Max(m_skillSequenceNo, sequenceNo);

    public int AddDamageField() => ++m_damageFieldCount;
    public void SyncDamageFields(int count) => m_damageFieldCount = count;
    public void NoteFieldDamage(int total) => m_damageFieldTotalDamage = total;

    /// <summary>The newest objects are remembered, so that a late record does not bring back one that has ended.</summary>
    public void AddSkillRangeObjectId(int objectId)
    {
        if (m_skillRangeObjectIdCache.Contains(objectId)) return;
        if (m_skillRangeObjectIdCache.Count < MAX_SKILL_RANGE_OBJECT_ID_CACHE_COUNT) m_skillRangeObjectIdCache.Add(objectId);
        else m_skillRangeObjectIdCache[m_skillRangeObjectIdCacheIndex] = objectId;
        m_skillRangeObjectIdCacheIndex = (m_skillRangeObjectIdCacheIndex + 1) % MAX_SKILL_RANGE_OBJECT_ID_CACHE_COUNT;
    }
}
