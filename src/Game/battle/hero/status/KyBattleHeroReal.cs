namespace Vandrix;

/// <summary>A hero's status in battle.</summary>
public sealed partial class KyBattleHeroReal : YbDisposable
{
    public KyBattleHeroReal() { }
    public KyBattleHeroReal(KyHeroReal aHeroReal, KyCardDeck aCardDeck) { }
    public KyHeroReal HeroRealLink => null!;
    public KyMasterDataHeroRecord HeroRecordLink => null!;
    public KyCardDeck CardDeckLink => null!;
    public KySkillParamGrowth HeroSpecialParamGrowth => null!;
    public KySkillParamGrowth HeroPassiveParamGrowth => null!;
    public KySkillParamGrowth HeroActionParamGrowth => null!;
    public KyCardReal? EquipCardRealLink => null;
    public int EquipCardSlotNo => 0;
    public int HeroLevel => 0;
    public int TotalLife => 0;
    public float TotalDefense, TotalAttack, TotalAttackSpeedRatio, TotalSpeedRatio, TotalAttributeRatio, TotalAttackRangeRatio, TotalDashAttackPush, TotalSkillPower, ParamSkillPower, TotalCoolTimeRatio, TotalHeroSkillGaugeRatio, TotalCaptureSpeedRatio, TotalDefenseFireRatio, TotalDefenseWaterRatio, TotalDefenseWoodRatio, TotalStunTimeRatio, TotalSilentTimeRatio, TotalPoisonTimeRatio, CustomAttributeRatio;
    public void SetHeroReal(KyHeroReal aHeroReal, KyCardDeck aCardDeck) { }
    public void SetCardDeck(KyCardDeck aCardDeck) { }
    public bool IsValid() => false;
    public bool EquipCard(KyCardReal? aCardReal, int aSlotNo) => false;
    public EAttributeType GetCurrentAttributeType() => default;
    public bool RecalcStatus() => false;
    public bool Rematch() => false;
    public bool AddHeroLevel(int aLevel) => false;
    public void ResetLevel() { }
    public KyGameStatus.CustomRule? GetCustomRule() => null;
}
