namespace Vandrix;

/// <summary>A hero's status in battle: what its record, level, cards, medals and the battle's rule add up to.</summary>
/// <remarks>The totals are worked out when one of those changes, never by reading them.</remarks>
public sealed partial class KyBattleHeroReal : YbDisposable
{
    private readonly KySkillParamGrowth m_heroSpecialParamGrowth = new(), m_heroPassiveParamGrowth = new(), m_heroActionParamGrowth = new();
    private KyHeroReal? m_heroRealLink;
    private KyCardDeck? m_cardDeckLink;
    private KyCardReal? m_equipCardRealLink;
    private int m_equipCardSlotNo;
    private int m_heroLevel = 1;

    public KyBattleHeroReal() { }
    public KyBattleHeroReal(KyHeroReal aHeroReal, KyCardDeck aCardDeck) => SetHeroReal(aHeroReal, aCardDeck);

    // Of a status that is bound to its hero.
    public KyHeroReal HeroRealLink => m_heroRealLink!;
    public KyMasterDataHeroRecord HeroRecordLink => HeroRealLink.HeroRecordLink;
    public KyCardDeck CardDeckLink => m_cardDeckLink!;

    public KySkillParamGrowth HeroSpecialParamGrowth => m_heroSpecialParamGrowth;
    public KySkillParamGrowth HeroPassiveParamGrowth => m_heroPassiveParamGrowth;
    public KySkillParamGrowth HeroActionParamGrowth => m_heroActionParamGrowth;
    public KyCardReal? EquipCardRealLink => m_equipCardRealLink;
    public int EquipCardSlotNo => m_equipCardSlotNo;
    public int HeroLevel => m_heroLevel;

    public void SetHeroReal(KyHeroReal aHeroReal, KyCardDeck aCardDeck)
    {
        m_heroRealLink = aHeroReal;
        SetCardDeck(aCardDeck);
    }

    public void SetCardDeck(KyCardDeck aCardDeck)
    {
        m_cardDeckLink = aCardDeck;
        _setupStatus();
    }

    public bool IsValid() => m_heroRealLink is not null && m_heroRealLink.IsValid();

    /// <summary>Takes only a card that its deck has marked as equipped.</summary>
    public bool EquipCard(KyCardReal? aCardReal, int aSlotNo)
    {
        if (!IsValid() || aCardReal is null || !aCardReal.UseBattleSystem() || !aCardReal.BattleCardSystem!.m_isEquip) return false;
        m_equipCardRealLink = aCardReal;
        m_equipCardSlotNo = aSlotNo;
        return _setupStatus();
    }

    public EAttributeType GetCurrentAttributeType() =>
        IsValid() && m_equipCardRealLink is not null ? m_equipCardRealLink.GetAttributeType() : EAttributeType.None;

    public bool RecalcStatus() => IsValid() && _setupStatus();

    /// <summary>The level stays.</summary>
    public bool Rematch()
    {
        m_equipCardRealLink = null;
        m_equipCardSlotNo = 0;
        RecalcStatus();
        return true;
    }

    /// <summary>The parameter counts the levels that can be gained, so the top one is one above it.</summary>
    public bool AddHeroLevel(int aLevel)
    {
        if (m_heroLevel > (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.BT_LV_MAX).param1) return false;
        m_heroLevel = int.CreateSaturating((long)m_heroLevel + aLevel);
        RecalcStatus();
        return true;
    }

    public void ResetLevel()
    {
        m_heroLevel = 1;
        RecalcStatus();
    }

    /// <summary>None in an ordinary battle.</summary>
    public KyGameStatus.CustomRule? GetCustomRule() => _getCustomRule();

    protected override void _onDisposeManaged()
    {
        m_heroSpecialParamGrowth.Dispose();
        m_heroPassiveParamGrowth.Dispose();
        m_heroActionParamGrowth.Dispose();
        m_heroRealLink = null;
        m_cardDeckLink = null;
        m_equipCardRealLink = null;
    }

    private static KyGameStatus.CustomRule? _getCustomRule()
    {
        if (!KyGameStatus.IsValid) return null;
        if (KyBattleController.IsCustomBattle) return KyGameStatus.Instance.customRule;
        if (KyBattleController.IsEventBattle) return KyGameStatus.Instance.eventRule;
        return KyBattleController.IsCompeBattle ? KyGameStatus.Instance.compeRule : null;
    }
}
