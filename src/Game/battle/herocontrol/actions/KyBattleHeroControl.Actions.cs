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
    public bool IsInputSkillAttack() => m_requestCardSlot >= 0 || m_reservedExecCardSlotQueue.Count > 0;
    public bool IsInputSpecialAttack() => m_trgSpecialAttack;
    public void SetExecSkillJumpAttack() => m_trigSkillJumpAttack = true;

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
}
