namespace Vandrix;

// What others tell the hero to do, and ask of it. Each topic does and answers its own.
public partial class KyBattleHeroControl
{
    // Stick
    public void SetMoveDir(Vector3 aDir, bool aIsDash, int aRot) => Stick.SetMoveDir(aDir, aIsDash, aRot);
    public void SetIsInputDash(bool isDash) => Stick.SetIsInputDash(isDash);
    public void InputBackStep() => Stick.InputBackStep();
    public void ResetInputBuffer() => Stick.ResetInputBuffer();
    public void StopInputSync() => Stick.StopInputSync();
    public void ForgetOwnersInput() => Stick.ForgetOwnersInput();
    public void ResetInputSync() => Stick.ResetInputSync();
    public void MergeInput(List<structure.Stick> received) => Stick.MergeInput(received);
    public bool IsInputSkillAttack() => Cards.IsWaiting;
    public bool IsInputSpecialAttack() => SpecialSkill.IsComing;

    public void BackStep()
    {
        if (!KyBattleController.IsGameResultCutting) m_hero.BackStep();
    }

    // Computer play
    public KyBattleHeroAIBt? BattleHeroAIBt => Computer.Driver;
    public bool IsEnableAI => Computer.IsInCharge;
    public bool IsNonControllableAI() => Computer.IsNonControllableAI;

    public void SetBattleHeroAI(KyBattleHeroAIBt driver, string aiFileName, bool isEnabled, int aiLevel) =>
        Computer.SetBattleHeroAI(driver, aiFileName, isEnabled, aiLevel);

    public void SetIsBattleHeroAiEnable(bool isEnabled)
    {
        if (Computer.Driver != null) Computer.Driver.IsEnableAI = isEnabled;
    }

    public void SetAiErrand(AiErrand errand)
    {
        if (Computer.Driver != null) Computer.Driver.Errand = errand;
    }

    public void SetIsScriptControllableAI(bool isControllable)
    {
        if (Computer.Driver != null) Computer.Driver.IsScriptControllableAI = isControllable;
    }

    public void SwitchIsBattleHeroAiEnable()
    {
        if (Computer.Driver == null) return;
        Computer.Driver.IsEnableAI = !Computer.Driver.IsEnableAI;
        if (!Computer.Driver.IsEnableAI) Targets.ClearVandrixTarget();
    }

    // Lands
    public bool CanLandCapture(KyStageLand land, bool dashCheck) => Capture.CanLandCapture(land, dashCheck);
    public void CaptureLand(KyStageLand land) => Capture.CaptureLand(land);
    public void FailedCaptureLand(KyStageLand land) => Capture.FailedCaptureLand(land);
    public void SuccessCaptureLand(KyStageLand land) => Capture.SuccessCaptureLand(land);

    // Cards
    public bool CanSkillAttack() => Cards.CanSkillAttack();
    public bool CanSkillAttack(out string reason) => Cards.CanSkillAttack(out reason);

    public virtual bool SkillAttack(int aSlotNo, float remoteRandomValue = 0, bool ignoreSilent = false) =>
        Cards.SkillAttack(aSlotNo, remoteRandomValue, ignoreSilent);

    public void CancelSkill() => Cards.CancelSkill();
    public void SyncSkillIndex(int index) => Cards.SyncSkillIndex(index);
    public void SetRemoteSkillIndex(int index) => Cards.SetRemoteSkillIndex(index);
    public int GetLastSkillIndex(int slot) => Cards.GetLastSkillIndex(slot);
    public void SetLastSkillIndex(int slot, int index) => Cards.SetLastSkillIndex(slot, index);
    public void ChangeEquipCard(EAttributeType attribute) => Cards.ChangeEquipCard(attribute);
    protected virtual void ActionSkillAttack(float dt) => Cards.ActionSkillAttack(dt);

    // Normal and dash attacks
    public void SetRemoteAttackTarget(KyBattleObject? target) => Attacks.SetRemoteAttackTarget(target);
    public void EndAttack(KyBattleObject? target) => Attacks.EndAttack(target);
    public int IncreaseAttackCount() => Hits.IncreaseAttackCount();

    public void NotifyAttack(KyBattleObject? attackTarget, int targetGenerateCount, float power, int attr, int overrideSkillRecordId) =>
        Hits.NotifyAttack(attackTarget, targetGenerateCount, power, attr, overrideSkillRecordId);

    public void AddForceAttackInfo(KyBattleObject target, float power, int attr) => Hits.AddForceAttackInfo(target, power, attr);
    public void ProcessingExitForceAttack() => Hits.ProcessingExitForceAttack();
    public int GetLocalForceAttackCount() => Hits.GetLocalForceAttackCount();
    public void DashAttack() => DashAttacks.DashAttack();
    public void SpecialDashAttack() => DashAttacks.SpecialDashAttack();
    public void DashSkillJump(bool fromRemote, Vector3 from, Vector3 to, Vector3 speed) =>
        DashAttacks.DashSkillJump(fromRemote, from, to, speed);
    public void SetExecSkillJumpAttack() => DashAttacks.SetExecSkillJumpAttack();

    // The special
    public bool CanSpecialSkillAttack() => SpecialSkill.CanSpecialSkillAttack();
    public bool CanVezodidaAirDrop() => SpecialSkill.CanVezodidaAirDrop();
    public bool SpecialAttackLocal() => SpecialSkill.SpecialAttackLocal();

    /// <inheritdoc cref="HeroSpecial.SpecialAttack"/>
    public bool SpecialAttack(float remoteParam1, float remoteParam2, Vector3 remoteFrom, Vector3 remoteTo) =>
        SpecialSkill.SpecialAttack(remoteParam1, remoteParam2, remoteFrom, remoteTo);

    public void SetSpecialAttackEndTime(float endTime, float restoreMeshTime) =>
        SpecialSkill.SetSpecialAttackEndTime(endTime, restoreMeshTime);
    public void ResetSpecialAttackEndTimer(bool all) => SpecialSkill.ResetSpecialAttackEndTimer(all);
    public bool IsRemainSpecialSkillEndTime() => SpecialSkill.IsRemainSpecialSkillEndTime();
    public void SetGrowthSpecialSkillRange(float time, float range) => SpecialSkill.SetGrowthSpecialSkillRange(time, range);

    // The action that is held
    public bool IsHeroActionEnabled { get => Hold.IsHeroActionEnabled; set => Hold.Press(value); }
    public bool IsHeroActionCharged => Hold.IsHeroActionCharged;
    public bool InvalidHeroAction => Hold.InvalidHeroAction;
    public float HeroActionLocalTotalElapsedTime => Hold.HeroActionLocalTotalElapsedTime;
    public void SetHeroActionEnabled(bool isEnabled) => Hold.SetHeroActionEnabled(isEnabled);
    public void SetHeroAction(List<KyHeroAction> actions) => Hold.SetHeroAction(actions);
    public void CancelHeroAction() => Hold.CancelHeroAction();

    public void EndHeroAction(Vector3 fromPosition, Vector3 toPosition, float remoteElapsedTime) =>
        Hold.EndHeroAction(fromPosition, toPosition, remoteElapsedTime);

    /// <inheritdoc cref="HeroHold.SendSkillSyncForHeroAction"/>
    public void SendSkillSyncForHeroAction(
        int skillNumber, Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType) =>
        Hold.SendSkillSyncForHeroAction(skillNumber, position, to, attackRate, attribute, targetId, targetType);

    public bool Taunt() => Taunting.Taunt();

    public bool MenuContentSpecificHeroOption
    {
        get => Taunting.MenuContentSpecificHeroOption;
        set => Taunting.ChooseOrder(value);
    }
}
