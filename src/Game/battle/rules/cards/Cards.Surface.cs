/*
 * Declares the shape of the card, deck, hero and medal types without any behaviour: each method,
 * property and written constructor throws NotSupportedException when used. Code can compile
 * against these signatures, but calling them gets no result. Only the fields hold data, and no
 * member here reads or changes them.
 */
using System.Collections;
using System.Reactive;
using battle;

namespace Vandrix;

public static class KyCardUtility
{
    public static float GetLevelGrowthRatioStatus(KyMasterDataCardRecord? aMdCardRecord, int aLevel) => throw new NotSupportedException();
    public static structure.CardInfo CreateCardInfo(int aCardId, int aExp, int aCount) => throw new NotSupportedException();
    public static structure.CardInfo CreateCardInfoByLevel(int aCardId, int aLevel) => throw new NotSupportedException();
}

/// <summary>
/// The one constructor throws, so no instance can be had and the fields and properties below serve
/// for type checking only.
/// </summary>
public sealed class KyCardReal : YbDisposable
{
    public KyMasterDataCardRecord? m_mdCardRecordLink;
    public KyMasterDataCardSkillRecord? m_mdCardSkillRecordLink;
    public readonly KySkillParamGrowth m_skillParamGrowth = new();
    /// <summary>
    /// The initialiser of m_skillParamGrowth runs before this body, so a KySkillParamGrowth is made
    /// even though the caller gets an exception and no card.
    /// </summary>
    public KyCardReal(int id, structure.CardInfo? cardInfo, KyMasterDataCardRecord? cardRecord, KyMasterDataCardSkillRecord? skillRecord) => throw new NotSupportedException();
    public int Id => throw new NotSupportedException();
    public int Exp => throw new NotSupportedException();
    public int Level => throw new NotSupportedException();
    public structure.CardInfo? CardInfo => throw new NotSupportedException();
    public KyMasterDataCardRecord? MdCardRecordLink => throw new NotSupportedException();
    public KyMasterDataCardSkillRecord? MdCardSkillRecordLink => throw new NotSupportedException();
    public KyCardParamGrowth CardParamGrowth => throw new NotSupportedException();
    public KyBattleCardSystem? BattleCardSystem => throw new NotSupportedException();
    public bool UseBattleSystem() => throw new NotSupportedException();
    public EAttributeType GetAttributeType() => throw new NotSupportedException();
    public bool HasSkillType(int type) => throw new NotSupportedException();
    public bool HasSkillType(MASTER_CARD_ID type) => throw new NotSupportedException();
}

public sealed class KyCardParamGrowth
{
    public float Life => throw new NotSupportedException();
    public float Deffence => throw new NotSupportedException();
    public float Attack => throw new NotSupportedException();
    public float SkillTime => throw new NotSupportedException();
}

/// <summary>
/// It has no written constructor, so it can be created; its two fields then start as false and 0
/// and change only when a caller sets them.
/// </summary>
public sealed class KyBattleCardSystem
{
    public bool m_isEquip;
    public int m_useCount;
    public void ExecSkill(KyBattleHeroControl? hero, float coolTimeRatio) => throw new NotSupportedException();
    public bool IsCoolDown() => throw new NotSupportedException();
    public float GetCoolDownTime() => throw new NotSupportedException();
    public float GetCoolDownTimeRatio() => throw new NotSupportedException();
}

public sealed class KyCardDeck : YbDisposable
{
    /// <summary>
    /// Four empty slots, with indexes 0 to 3. The array itself cannot be replaced, but its elements
    /// can, and writing to them directly is the way to fill a slot here, as SetCardReal throws
    /// whatever the slot number.
    /// </summary>
    public readonly KyCardReal?[] m_cardRealList = new KyCardReal?[4];
    public void SetCardReal(int aSlotNo, KyCardReal? card) => throw new NotSupportedException();
    public KyCardReal? GetCardReal(int aSlotNo, bool isOutputErrorLog = false) => throw new NotSupportedException();
}

/// <summary>
/// As with KyCardReal, the constructor throws, so neither IsValid nor the record links can be
/// reached on a real object.
/// </summary>
public sealed class KyHeroReal : YbDisposable
{
    public KyHeroReal(int userId, structure.HeroInfo heroInfo, KyMasterDataHeroRecord hero, KyMasterDataCardSkillRecord? special, KyMasterDataCardSkillRecord? passive, KyMasterDataCardSkillRecord? action) => throw new NotSupportedException();
    public bool IsValid() => throw new NotSupportedException();
    public structure.HeroInfo HeroInfo => throw new NotSupportedException();
    public KyMasterDataHeroRecord HeroRecordLink => throw new NotSupportedException();
    public KyMasterDataCardSkillRecord? HeroSpecialRecordLink => throw new NotSupportedException();
    public KyMasterDataCardSkillRecord? HeroPassiveRecordLink => throw new NotSupportedException();
    public KyMasterDataCardSkillRecord? HeroActionRecordLink => throw new NotSupportedException();
    public void OverwriteMasterData(KyMasterDataHeroRecord hero, KyMasterDataCardSkillRecord? special, KyMasterDataCardSkillRecord? passive, KyMasterDataCardSkillRecord? action) => throw new NotSupportedException();
    public void ResetMasterData() => throw new NotSupportedException();
}

public sealed class KyHeroMedalParam
{
    /// <summary>
    /// Throws as soon as the property is read, not at the first step of a loop over it, because it
    /// is no iterator.
    /// </summary>
    public IEnumerable<int> MedalTypes => throw new NotSupportedException();
    public void CalcHeroMedalParam(int aCostumeNo, List<structure.HeroMedalInfo>? aHeroMedalList) => throw new NotSupportedException();
    public float Get(int medalType) => throw new NotSupportedException();
}
