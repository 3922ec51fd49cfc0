/*
 * Joins a card's info with its rows from the tables and works out its level, values and skill for
 * one battle. FromInfo looks up the rows and calls the constructor, which fixes the level first,
 * since the values, the cool-down and the skill's growth are all derived from it. Disposing
 * releases the skill's growth and drops the cool-down state.
 */
namespace Vandrix;

/// <summary>One card of a deck in battle, grown to its level.</summary>
public sealed class KyCardReal : YbDisposable
{
    public readonly KySkillParamGrowth m_skillParamGrowth = new();
    public KyMasterDataCardRecord? m_mdCardRecordLink;
    public KyMasterDataCardSkillRecord? m_mdCardSkillRecordLink;

    /// <param name="id">its slot, from 1</param>
    /// <param name="skillRecord">none where cards only give their values, as in the lobby</param>
    public KyCardReal(int id, structure.CardInfo? cardInfo, KyMasterDataCardRecord? cardRecord, KyMasterDataCardSkillRecord? skillRecord)
    {
        // Ids count from 1 and slots from 0, so id 1 is slot 0; FromInfo adds the 1 that is taken
        // off here.
        SlotNo = id - 1;
        CardInfo = cardInfo;
        m_mdCardRecordLink = cardRecord;
        m_mdCardSkillRecordLink = skillRecord;
        Level = cardInfo is null || cardRecord is null ? KyGameDefine.MIN_LEVEL : GetBattleLevel(cardInfo);
        CardParamGrowth = new KyCardParamGrowth(cardRecord, Level);
        // Without info or a row the card stays at the lowest level, and UseBattleSystem returns
        // false.
        if (cardInfo is null || cardRecord is null) return;

        BattleCardSystem = new KyBattleCardSystem(CardParamGrowth.SkillTime, skillRecord);
        if (skillRecord is not null)
            m_skillParamGrowth.SetParamAndCalcGrowth(skillRecord, Level, cardRecord.skill_growth, KySkillParamGrowth.Type.Card, cardInfo.cardId);
    }

    public int Id => CardInfo?.cardId ?? KyGameDefine.INVALID_ID;
    public int Exp => CardInfo?.exp ?? 0;
    public int SlotNo { get; }
    public int Level { get; }
    public structure.CardInfo? CardInfo { get; }
    public KyMasterDataCardRecord? MdCardRecordLink => m_mdCardRecordLink;
    public KyMasterDataCardSkillRecord? MdCardSkillRecordLink => m_mdCardSkillRecordLink;
    public KyCardParamGrowth CardParamGrowth { get; }

    /// <summary>None for a card that the tables do not know.</summary>
    public KyBattleCardSystem? BattleCardSystem { get; private set; }

    /// <summary>A card with its rows from the tables. One that this client does not know gets those of the stand-in.</summary>
    public static KyCardReal FromInfo(int slotNo, structure.CardInfo info)
    {
        KyMasterDataCard cards = KyMasterDataCard.Instance;
        // Only the rows are replaced: Id still gives the id that was sent, while element, values
        // and skill come from the substitute.
        KyMasterDataCardRecord? card = cards.GetRecordById(info.cardId) ?? cards.GetRecordById(KyMasterDataCard.FAIL_SAFE_CARD_ID);
        return new KyCardReal(slotNo + 1, info, card, card is null ? null : KyMasterDataCardSkill.Instance.GetRecordById(card.skill_id));
    }

    public bool UseBattleSystem() => BattleCardSystem is not null;
    public EAttributeType GetAttributeType() => (EAttributeType)(m_mdCardRecordLink?.attr_type ?? 0);
    public bool HasSkillType(int type) => m_mdCardSkillRecordLink is { } skill && skill.HasSkillType(type);
    public bool HasSkillType(MASTER_CARD_ID type) => HasSkillType((int)type);

    protected override void _onDisposeManaged()
    {
        m_skillParamGrowth.Dispose();
        BattleCardSystem = null;
    }

    private static int GetBattleLevel(structure.CardInfo info)
    {
        int level = KyGameDefine.GetLevelClamped(KyMasterDataCardExp.Instance.GetLevelByExp(info.cardId, info.exp));
        if (KyBattleController.CustomRule is not { } rule) return level;
        // A maximum of 0 sets no limit. The minimum is applied last and so wins: level 10 with
        // maximum 5 and minimum 7 gives 7.
        if (rule.cardLevelMax > 0) level = Math.Min(level, rule.cardLevelMax);
        return Math.Max(level, rule.cardLevelMin);
    }
}
