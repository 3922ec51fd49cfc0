using System.Collections;
using System.Reactive;
using battle;

namespace Vandrix;

public partial class KyBattlePlayer : YbDisposable
{
    public int m_id, m_groupId, m_continuousKillCount;
    public EUserType m_userType;
    public structure.Player? m_playerInfoLink;
    public KyBattleHero m_heroLink = null!;
    public KyBattleHeroControl m_heroControlLink = null!;
    public readonly KyBattleHeroReal m_battleHeroReal = new();
    public KyCardDeck? m_cardDeckLink;
    public readonly KyBattlePlayerSkillGauge m_battlePlayerSkillGauge = new();
    public readonly KyBattlePlayerScore m_battlePlayerScore = null!;
    public float m_externalSkillGuageIncreasingRatio;
    public KyBattleGuiSkillRange? m_guiSkillRange;
    public KyHeroFaceTextureController? m_heroFaceTextureController;
    public readonly KyBattlePlayerEffectHolder m_battlePlayerEffectHolder = new();
    public KyBattlePlayer(int aId) => throw new NotSupportedException();
    public void SetPlayerInfo(structure.Player aPlayerInfo, EUserType aUserType) => throw new NotSupportedException();
    public void SetupDeck(KyCardDeck aCardDeck, bool aIsCardDeckOwner) => throw new NotSupportedException();
    public void SetupHero(KyHeroReal aHeroReal, KyCardDeck aCardDeck, bool aIsHeroRealOwner) => throw new NotSupportedException();
    public void LinkHeroControl(KyBattleHeroControl control) => throw new NotSupportedException();
    public void StartBattle() => throw new NotSupportedException();
    public void Rematch() => throw new NotSupportedException();
    public void AddLevel() => throw new NotSupportedException();
    public void ResetLevel() => throw new NotSupportedException();
    public void CaptureLand() => throw new NotSupportedException();
    public void SwitchIsEnableBattleAI() => throw new NotSupportedException();
    public bool EquipCardFirst() => throw new NotSupportedException();
    public bool IsValid() => throw new NotSupportedException();
    public bool IsHeroControllerLinked() => throw new NotSupportedException();
    public bool IsDead() => throw new NotSupportedException();
    public bool IsOwner() => throw new NotSupportedException();
    public bool IsFriend() => throw new NotSupportedException();
    public bool IsAnyAttacking() => throw new NotSupportedException();
    public bool HasTargetObject() => throw new NotSupportedException();
    public bool CanAddSkillGauge() => throw new NotSupportedException();
    public bool IsSkillGagueMax() => throw new NotSupportedException();
    public bool EquipCard(int aSlotNo) => throw new NotSupportedException();
    public bool IsGroupId(int group) => throw new NotSupportedException();
    public int GetHeroId() => throw new NotSupportedException();
    public int GetRoleType() => throw new NotSupportedException();
    public int GetHeroLevel() => throw new NotSupportedException();
    public string GetName() => throw new NotSupportedException();
    public string GetHeroName() => throw new NotSupportedException();
    public string GetHeroShortcutName() => throw new NotSupportedException();
    public int GetCurrentEquipCardSlotNo() => throw new NotSupportedException();
    public EAttributeType GetCurrentEquipAttribute() => throw new NotSupportedException();
    public Color GetCurrentEquipAttributeColor() => throw new NotSupportedException();
    public EAttributeType GetCardAttribute(int aSlotNo) => throw new NotSupportedException();
    public KyCardReal? GetCardReal(int slot) => throw new NotSupportedException();
    public int GetCardLevelTotal() => throw new NotSupportedException();
    public int GetAttributeSlotNo(EAttributeType attribute) => throw new NotSupportedException();
    public int GetUsableCardSlotNoRandom(int areaShape, float range, bool isOverRange, List<int>? skillTypes) => throw new NotSupportedException();
    public float GetCooldownTime(int aSlotNo) => throw new NotSupportedException();
    public void SyncCooldownTime(int aSlotNo, float time) => throw new NotSupportedException();
    public KySkillParamGrowth GetSpecialSkillParamGrowth() => throw new NotSupportedException();
    public KySkillParamGrowth? GetSkillParamGrowth(int slot) => throw new NotSupportedException();
    public KyBattleObject? GetTargetBattleObject() => throw new NotSupportedException();
    public int GetTargetBattleObjectId() => throw new NotSupportedException();
    public KyBattleObject? GetSkillTargetBattleObject() => throw new NotSupportedException();
    public int GetDeathCount() => throw new NotSupportedException();
    public int GetKillCount() => throw new NotSupportedException();
    public KyBattleDeathRecord? GetLastDeathRecord() => throw new NotSupportedException();
    public int GetLastKilledUserId() => throw new NotSupportedException();
    public void AddSkillGauge(float deltaTime, float ratio, bool ignoreMedal) => throw new NotSupportedException();
    public void AddSkillGaugeFixed(float amount, float ratio, bool ignoreMedal) => throw new NotSupportedException();
    public virtual bool OnDamage(AttackParam aAttackParam, int aDamage, bool aIsWeak, int aBeforeHp) => throw new NotSupportedException();
    public void SetHeroFaceId(int aId) => throw new NotSupportedException();
}

public sealed class KyBattleDeathRecord
{
    public DEATH_REASON m_deathReason;
}

public sealed class KyBattlePlayerEffectHolder
{
    public KyBattleFxHeroExecSkillAura? m_battleFxHeroExecSkillAura;
    public KyBattleFxHeroUnleash? m_battleFxHeroUnleash;
}

public class KyBattlePlayerSkillGauge
{
    public const float MaxValue = 1000;
    public float CurrentValue => throw new NotSupportedException();
    public void SetCurrentValue(float value) => throw new NotSupportedException();
    public void ResetCurrentValue() => throw new NotSupportedException();
    public float GetFillRatio() => throw new NotSupportedException();
    public virtual void AddGauge(float aAdd) => throw new NotSupportedException();
}

public sealed class KyBattlePlayerScore
{
    public float ExpandingAreaTimeSecondsTemp;
    public void AddCardSkillCount(int aAdd) => throw new NotSupportedException();
    public void AddSpecialSkillCount(int aAdd) => throw new NotSupportedException();
    public void AddHeroActionCount(int aAdd) => throw new NotSupportedException();
    public void AddChangeAttrCount(int aAdd) => throw new NotSupportedException();
    public void AddHeal(int aAdd) => throw new NotSupportedException();
    public void AddCardHealCount(int aAdd) => throw new NotSupportedException();
    public void AddActionHealCount(int aAdd) => throw new NotSupportedException();
    public void AddHeroSkillHealCount(int aAdd) => throw new NotSupportedException();
    public void AddMovingDistance(float distance) => throw new NotSupportedException();
    public void AddMovingDistanceRaw(float distance) => throw new NotSupportedException();
    public void AddExpandingAreaTimeSeconds(float seconds) => throw new NotSupportedException();
    public int KillCount => throw new NotSupportedException();
    public int DeathCount => throw new NotSupportedException();
    public int AssistCount => throw new NotSupportedException();
    public int KillAssistCount => throw new NotSupportedException();
    public int CaptureCount => throw new NotSupportedException();
    public int SentDamage => throw new NotSupportedException();
    public int ReceivedDamage => throw new NotSupportedException();
    public int Heal => throw new NotSupportedException();
    public int BattleScore() => throw new NotSupportedException();
    public int GetBattlePointBaseCapture() => throw new NotSupportedException();
    public int GetBattlePointKill() => throw new NotSupportedException();
    public int GetBattlePointAssist() => throw new NotSupportedException();
    public int GetBattlePointGood() => throw new NotSupportedException();
    // Set by every change; who sends the score clears it.
    public bool NeedsSending;
    public common.BattleScore ToBattleScoreStructure() => throw new NotSupportedException();
    public void CopyFromBattleScoreStructure(common.BattleScore? score) => throw new NotSupportedException();
}

public static class KyBattleResultExp
{
    public static long GetCurrentLevelNeedExpHero(int heroId, int level) => throw new NotSupportedException();
    public static int GetLevelHero(int heroId, long exp) => throw new NotSupportedException();
    public static long CalcGetExp(List<KyBattleResultExpDetail> details) => throw new NotSupportedException();
}

public sealed class KyBattleResultExpDetail
{
    public int Id;
    public EBattleExpType Type;
    public float BaseValue, CalcedValue;
}
