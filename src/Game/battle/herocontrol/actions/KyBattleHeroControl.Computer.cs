/*
 * Passes switches on to the computer driver in m_battleHeroAIBt and makes an idle computer hero
 * step aside. SetBattleHeroAI has to come first, since without a driver the other switches do
 * nothing. The sidestep works apart from the driver, with two timers: aiIdleTime counts up to a
 * step and aiRandomMoveTime counts the step down.
 */
namespace Vandrix;

// The switches by which the computer takes a hero over and gives it back.
public partial class KyBattleHeroControl
{
    /// <summary>
    /// SidestepTime is both the wait before a step and the time the step lasts.
    /// </summary>
    private const float SidestepTime = 0.7f, SidestepLength = 3;

    public void SetBattleHeroAI(KyBattleHeroAIBt driver, string aiFileName, bool isEnabled, int aiLevel)
    {
        m_battleHeroAIBt = driver;
        driver.Load(aiFileName, isEnabled, (EGroupId)m_hero.GroupId, aiLevel);
    }

    public void SetIsBattleHeroAiEnable(bool isEnabled)
    {
        if (m_battleHeroAIBt != null) m_battleHeroAIBt.IsEnableAI = isEnabled;
    }

    public void SetAiErrand(AiErrand errand)
    {
        if (m_battleHeroAIBt != null) m_battleHeroAIBt.Errand = errand;
    }

    public void SetIsScriptControllableAI(bool isControllable)
    {
        if (m_battleHeroAIBt != null) m_battleHeroAIBt.IsScriptControllableAI = isControllable;
    }

    /// <summary>The player has lost control of the hero, or has it back.</summary>
    public void SetNonControllableAI(bool isNonControllable)
    {
        // Leaves early when nothing changes, so the stick's visibility is updated only on a real
        // change.
        if (m_battleHeroAIBt == null || m_battleHeroAIBt.IsNonControllableAI == isNonControllable) return;
        m_battleHeroAIBt.IsNonControllableAI = isNonControllable;
        KyBattleUtility.UpdateInputStickVisibleForAi();
    }

    public void SwitchIsBattleHeroAiEnable()
    {
        if (m_battleHeroAIBt == null) return;
        m_battleHeroAIBt.IsEnableAI = !m_battleHeroAIBt.IsEnableAI;
        // The target chosen under the computer is not left to the player.
        if (!m_battleHeroAIBt.IsEnableAI) ClearVandrixTarget();
    }

    public bool IsNonControllableAI() => m_battleHeroAIBt != null && m_battleHeroAIBt.IsNonControllableAI;

    /// <summary>A computer player that stands idle beside its enemy steps aside to try from there.</summary>
    private void UpdateAIIdleRandomMove()
    {
        if (m_hero.IsBerserkDebuff) return;
        float dt = KyGameTimer.Game.deltaTime;
        if (aiRandomMoveTime > 0) aiRandomMoveTime -= dt;
        else
        {
            // Back to 0 as soon as the hero is not idle or its target no longer lives, so only
            // unbroken waiting counts.
            aiIdleTime = m_hero.IsIdle() && IsLivingHero(m_targetObj) ? aiIdleTime + dt : 0;
            if (aiIdleTime <= SidestepTime) return;
            aiIdleTime = 0;
            aiRandomMoveTime = SidestepTime;
            Vector3 side = Randoms.Range(0f, 1f) > 0.5f ? Transform.Right : -Transform.Right;
            aiRandomMoveTargetPosition = Position + side * SidestepLength;
        }
        // Reached at each call while the step lasts, with the same goal; during the wait the
        // method returns before it.
        SetTarget(aiRandomMoveTargetPosition, null, aIsDush: false, aSyncDash: false);
    }
}
