/*
 * Gives access to a player's hero rows through one current set. The constructor makes the hero's
 * own set current, OverwriteMasterData puts another in its place and ResetMasterData brings the
 * own set back, while the id and HeroInfo stay the same throughout.
 */
namespace Vandrix;

/// <summary>A player's hero with its rows of the tables. A change of form puts other rows in their place for a while.</summary>
public sealed class KyHeroReal : YbDisposable
{
    private readonly int m_id;
    private readonly Rows m_own;
    private Rows m_current;

    public KyHeroReal(int userId, structure.HeroInfo heroInfo, KyMasterDataHeroRecord hero, KyMasterDataCardSkillRecord? special,
        KyMasterDataCardSkillRecord? passive, KyMasterDataCardSkillRecord? action)
    {
        m_id = userId;
        HeroInfo = heroInfo;
        m_own = new Rows(hero, special, passive, action);
        m_current = m_own;
    }

    public structure.HeroInfo HeroInfo { get; }
    public KyMasterDataHeroRecord HeroRecordLink => m_current.Hero;
    public KyMasterDataCardSkillRecord? HeroSpecialRecordLink => m_current.Special;
    public KyMasterDataCardSkillRecord? HeroPassiveRecordLink => m_current.Passive;
    public KyMasterDataCardSkillRecord? HeroActionRecordLink => m_current.Action;

    public bool IsValid() => !KyGameDefine.IsInvalidId(m_id);

    /// <summary>
    /// Replaces all four rows at once: a null skill reads as null and does not fall back to the
    /// hero's own. A second call drops the first set, so a reset returns to the own rows.
    /// </summary>
    public void OverwriteMasterData(KyMasterDataHeroRecord hero, KyMasterDataCardSkillRecord? special,
        KyMasterDataCardSkillRecord? passive,
        KyMasterDataCardSkillRecord? action) => m_current = new Rows(hero, special, passive, action);

    public void ResetMasterData() => m_current = m_own;

    private readonly record struct Rows(KyMasterDataHeroRecord Hero, KyMasterDataCardSkillRecord? Special,
        KyMasterDataCardSkillRecord? Passive,
        KyMasterDataCardSkillRecord? Action);
}
