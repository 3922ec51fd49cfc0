/*
 * Keeps the skill context that SetParam hands over and then calls WhenTold, the hook in which
 * subclasses react to it. Until that call the fields hold their defaults, with -1 for the card
 * slot.
 */
namespace Vandrix;

/// <summary>A part of an effect that knows whose skill it comes from.</summary>
public class KyBattleFxSubObject : YbComponent
{
    protected internal KyBattleHeroControl? m_battleHeroControl;
    protected internal KySkillParamGrowth? m_skillParamGrowth;
    protected internal int m_cardSlotNo = -1;
    protected internal bool m_isSpecial;
    protected internal EGroupId m_groupId;
    protected internal EAttributeType m_attributeType;

    public void SetParam(
        KyBattleHeroControl? aBattleHeroControl, KySkillParamGrowth? aSkillParamGrowth, int aCardSlotNo, bool aIsSpecial,
        EGroupId aGroupId, EAttributeType aAttributeType)
    {
        m_battleHeroControl = aBattleHeroControl;
        m_skillParamGrowth = aSkillParamGrowth;
        m_cardSlotNo = aCardSlotNo;
        m_isSpecial = aIsSpecial;
        m_groupId = aGroupId;
        m_attributeType = aAttributeType;
        // Stays last, because overrides read the fields that are set above.
        WhenTold();
    }

    protected virtual void WhenTold() { }
}
