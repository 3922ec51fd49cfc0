/*
 * Keeps the hero's attack or capture target up to date. UpdateTarget clears it when the battle is
 * over or the hero is busy, and otherwise hands the local hero to the computer or player branch.
 * The player branch refreshes the card and special aims first, then drops a lost target, and last
 * lets SearchTarget take a new one, which relies on the fresh m_skillTarget. Targets chosen or
 * cleared here go through KyBattleController.SetVandrixTarget, while SetTarget is where position
 * and object are stored.
 */
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Whom the hero strikes or walks to, and when it lets go.
public partial class KyBattleHeroControl
{
    public void SetTarget(Vector3 aPos, KyBattleObject? aObj, bool aIsDush, bool aSyncDash)
    {
        // A position with NaN or infinity voids the whole call, so the old object stays too.
        if (!IsFinite(aPos)) return;
        // Clearing the target counts as a new foe only if the old one was a hero with no Hp left;
        // merely letting go of a living hero does not reset the voice flag.
        bool isNewFoe = aObj != null ? aObj != m_targetObj : IsHero(m_targetObj) && m_targetObj.Hp < 1;
        if (isNewFoe) m_VaruduPassiveVoiceCallEnd = false;
        if (KyBattleController.IsGameEnded)
        {
            aObj = null;
            aPos = Position;
        }
        // Compared after the end-of-game override, so a target passed in after the end counts as
        // null here.
        bool isChange = aObj != m_targetObj;
        if (isChange)
        {
            m_agent.Warp(Position);
            if (m_hero.IsReady()) m_hero.CancelTaunt();
        }
        m_targetPos = aPos;
        m_targetObj = aObj;
        // Without aSyncDash the present dash input is left as it is.
        if (aSyncDash) m_isInputDash = aIsDush;
        if (isChange) ReframeTarget();
    }

    /// <summary>
    /// The flag changes only through this method; places that write m_skillTarget directly leave it
    /// as it was.
    /// </summary>
    public void SetSkillTargetObj(KyBattleObject? aObj, bool isRequiredSync)
    {
        m_skillTarget = aObj;
        IsRequiredSyncSkillTargetObj = isRequiredSync;
    }

    public void SetEffectTarget(KyBattleObject? aObj) => m_effectTargetObj = aObj;

    public void AddAttackTarget(KyBattleObject? aTarget)
    {
        // Null and duplicates are ignored, so a single Remove is enough to take a target out.
        if (aTarget != null && !m_attackTargetList.Contains(aTarget)) m_attackTargetList.Add(aTarget);
    }

    public void RemoveAttackTarget(KyBattleObject aTarget)
    {
        m_attackTargetList.Remove(aTarget);
        // The list is only a pool of candidates; the current target and m_attackTarget are held
        // apart from it and must be let go separately.
        if (aTarget == m_targetObj) ClearVandrixTarget();
        if (aTarget == m_attackTarget) m_attackTarget = null;
    }

    /// <summary>Whether nothing of the stage stands between the hero and a target within a range.</summary>
    public bool CheckRaycastTarget(KyBattleObject aTarget, float aRange, float heightRatio = 0.5f, float ignoreStepHeight = 0) =>
        KyBattleUtility.CheckRaycastTarget(m_hero, aTarget, aRange, LayerFlag.BG, heightRatio, ignoreStepHeight);

    protected void UpdateTarget()
    {
        // Starts false on each call, before the branches that consult it.
        m_isIgnoreCancelCaptureLand = false;
        if (KyBattleController.IsGameEnded || KyBattleController.IsGameExit)
        {
            m_skillTarget = m_specialSkillTarget = null;
            ClearVandrixTarget();
        }
        else if (IsTargetingPaused())
        {
            // Unlike at the end of the battle, the special's aim goes on being updated during a
            // pause.
            m_skillTarget = m_forecastTargetObj = null;
            ClearVandrixTarget();
            UpdateSpecialSkillTarget();
        }
        else if (IsLocalPlayer)
        {
            if (IsEnableAI) UpdateComputerTarget();
            else UpdatePlayerTarget();
        }
    }

    private void ClearVandrixTarget() => KyBattleController.SetVandrixTarget(this, null);

    /// <summary>
    /// Sets the current camera parameters again, and only for the camera's owner and the two target
    /// camera types.
    /// </summary>
    private void ReframeTarget()
    {
        if (!KyBattleController.IsPlayerCameraOwner(this) || IsNonControllableAI()) return;
        if (GetCurrentCameraParam() is { type: (int)CAM_TYPE_TARGET or (int)CAM_TYPE_TARGET_MID } camera)
            KyBattleController.SetPlayerCameraParam(this, camera);
    }

    private bool IsTargetingPaused()
    {
        if (Is(YK00) && m_hero.IsName(KyBattleHeroBase.Skill_SetHash)) return true;
        // Defenders keep their target during the hero action, except SD00.
        if (m_hero.IsHeroAction() && (Is(SD00) || HeroRecord.hero_type != (int)HERO_DEFENDER)) return true;
        return IsHeroActionReleased || IsFrozenByDebuff || m_hero.IsSpecialAttackEnding();
    }

    private void UpdateComputerTarget()
    {
        // An invisible target is dropped for any computer hero; the sight check and the capture
        // hold are skipped for a non-controllable one.
        if (m_targetObj != null && m_targetObj.IsInvisible()) ClearVandrixTarget();
        else if (!IsNonControllableAI())
        {
            if (IsHero(m_targetObj) && !CanSee(m_targetObj)) ClearVandrixTarget();
            else if (m_targetObj is KyStageLand land) HoldAlmostFinishedCapture(land);
        }
        m_skillTarget = null;
        UpdateSpecialSkillTarget();
    }

    private void UpdatePlayerTarget()
    {
        UpdateSkillTarget();
        UpdateSpecialSkillTarget();
        // Land that already belongs to the hero's side has nothing left to capture, so it is let
        // go once no capture or skill is running.
        bool isOwnLand = m_targetObj is KyStageLand && m_targetObj.GroupId == m_hero.GroupId;
        if (isOwnLand && !m_hero.IsLandCapturing() && !m_hero.IsSkillAttacking()) ClearVandrixTarget();
        if (m_targetObj is KyStageLand land) HoldAlmostFinishedCapture(land);

        // During a capture the dash button hurries it.
        bool isCapturing = m_hero.IsLandCapturing() || m_trgLandCapture;
        // With move and dash both held, a capturing hero does not count as moving and the capture
        // goes on; outside a capture the same input counts as moving. The ignore flag overrides
        // both.
        bool isMoving = !m_isIgnoreCancelCaptureLand && (isCapturing ? m_isInputMove && !m_isInputDash : m_isInputMove || m_isInputDash);
        // A lost target goes even if the hero is committed to it; mere movement gives it up only
        // if no card, skill, capture start or dash attack is under way.
        if (m_targetObj != null && (IsLost(m_targetObj) || (isMoving && !IsCommittedToTarget())))
        {
            m_isTargetObjLock = false;
            ClearVandrixTarget();
        }
        SearchTarget(isMoving);
    }

    private bool IsCommittedToTarget() =>
        m_reservedExecCardSlotQueue.Count > 0 || m_hero.IsSkillAttacking() || m_hero.IsLandCaptureStart() || m_trgDashAttaking;

    /// <summary>
    /// Targets that are neither land nor hero are never lost by this test.
    /// </summary>
    private bool IsLost(KyBattleObject target) => target is KyStageLand land ? IsLandLost(land) : IsHero(target) && IsHeroLost(target);

    private bool IsHeroLost(KyBattleObject target)
    {
        if (target.Hp < 1 || target.IsHide() || target.IsInvisible()) return true;
        // A locked target may be outside the attack list; an unlocked one must still be in it.
        if (!m_isTargetObjLock && !m_attackTargetList.Contains(target)) return true;
        KyCardReal? card = m_execCardSlot >= 0 ? m_battlePlayer.GetCardReal(m_execCardSlot) : null;
        // Without a card in use this is a normal attack, which needs a clear line; a card needs
        // one only if its skill asks for it.
        bool needsSight = card is null || KyBattleUtility.IsNeedRaycheckSkillTarget(card.m_skillParamGrowth);
        if (needsSight && !CanSee(target, StepHeightOf(card))) return true;
        bool isUsingSkill = m_hero.IsSkillAttacking() || m_hero.IsSpecialAttaking() || m_hero.IsSpecialAttackEnding();
        // A target on the hero's own side is held only as long as a skill, special or hero action
        // is using it.
        return target.GroupId == m_hero.GroupId && !isUsingSkill && !IsInOrAfterHeroAction;
    }

    private bool IsLandLost(KyStageLand land)
    {
        // A running capture or a waiting card holds the land, whatever the checks below would say.
        if (m_isIgnoreCancelCaptureLand || m_hero.IsLandCapturing()) return false;
        if (m_reservedExecCardSlotQueue.Count > 0 || m_hero.IsSkillAttacking()) return false;
        return !CanLandCapture(land, true) || land.m_isGuarding || !land.IsInCaptureArea(this);
    }

    /// <summary>
    /// The present distance is passed as the range, so walls decide and not reach.
    /// </summary>
    private bool CanSee(KyBattleObject target, float stepHeight = 0) =>
        SeesThroughWalls() || CheckRaycastTarget(target, DistanceTo(target), 0.5f, stepHeight);

    private bool SeesThroughWalls() =>
        Is(FM00) && m_hero.GetBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_HERO_MODE_CHANGE_FM) is { Param3: 1 };

    /// <summary>A hero that stands still takes the best enemy of its search area.</summary>
    private void SearchTarget(bool isMoving)
    {
        if (m_targetObj != null || m_hero.Hp < 1)
        {
            // A dead hero, or one with a target, needs no forecast; clearing it makes the next
            // free call search at once.
            ClearForecast();
            return;
        }
        if (!m_isAttackEnable)
        {
            m_skillTarget = m_specialSkillTarget = null;
            return;
        }
        // Decremented before the test, so an interval of 5 searches on every fifth call; from 0 it
        // searches immediately.
        if (--m_forecastTargetSearchFrame <= 0)
        {
            m_forecastTargetSearchFrame = m_forecastTargetSearchInterval;
            m_forecastTargetObj = FindBestAttackTarget();
        }
        // A moving hero keeps the forecast without engaging it. A card aimed at someone else also
        // holds the attack back, so that the two do not pull the hero to different targets.
        if (isMoving || m_forecastTargetObj == null || (m_skillTarget != null && m_skillTarget != m_forecastTargetObj)) return;
        KyBattleController.SetVandrixTarget(this, m_forecastTargetObj);
        ClearForecast();
    }

    private void ClearForecast()
    {
        m_forecastTargetSearchFrame = 0;
        m_forecastTargetObj = null;
    }

    private KyBattleObject? FindBestAttackTarget()
    {
        KyBattleObject? best = null;
        float bestScore = float.MaxValue;
        foreach (KyBattleObject candidate in m_attackTargetList)
        {
            if (candidate == null || !IsWithinAttackHeight(candidate)) continue;
            Vector3 way = candidate.Transform.Position - Position;
            // Distance includes height, while the direction is flattened. No angle is cut off;
            // facing only enters the score.
            float score = KyBattleUtility.CalcTargetDist(way.Length(), Vector3.Dot(Transform.Forward, Flat(way).Normalized()));
            if (score >= bestScore || !CanSee(candidate)) continue;
            best = candidate;
            bestScore = score;
        }
        return best;
    }

    /// <summary>
    /// Heroes with a circular attack area ignore height. For others, with a hero 2 high and a
    /// target 1.5 high, the target may be from 1.5 below to 2 above.
    /// </summary>
    private bool IsWithinAttackHeight(KyBattleObject target)
    {
        float rise = target.Transform.Position.Y - Position.Y;
        return HeroRecord.at_area_shape == (int)AREA_CIRCLE || (rise >= -target.Height && rise <= m_hero.Height);
    }
}
