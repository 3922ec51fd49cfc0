/*
 * Keeps the hero's current target, the forecast of the next one and the list of objects in its
 * attack area, and decides when a target is dropped or taken. The list is emptied at each
 * Moment.Step and has to be filled again through AddAttackTarget before UpdateTarget runs, since a
 * hero missing from it counts as lost unless locked. UpdateTarget clears targets when the game
 * ends or targeting pauses, and otherwise handles computer and player heroes apart. For a player
 * it first lets go of a lost target and then searches for a new one. Those decisions go out
 * through KyBattleController.SetVandrixTarget, while SetTarget and Take write the field itself.
 */
using static Vandrix.KyBattleHeroControl;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>Whom the hero strikes or walks to, and when it lets go.</summary>
public sealed class HeroTargets(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>In frames.</summary>
    private const int m_forecastTargetSearchInterval = 5;

    /// <summary>
    /// Holds what has been reported since the last Moment.Step, without nulls or duplicates.
    /// </summary>
    private readonly List<KyBattleObject> m_attackTargetList = [];
    private KyBattleObject? m_targetObj, m_forecastTargetObj, m_effectTargetObj, m_OtherTargetObj, m_lastCounterTarget;
    private Vector3 m_targetPos;
    /// <summary>
    /// Counts calls down to the next search; 0 makes the next call search at once.
    /// </summary>
    private int m_forecastTargetSearchFrame;
    /// <summary>
    /// Excuses a hero target from being in m_attackTargetList. Death, hiding or a blocked view
    /// still end the targeting.
    /// </summary>
    private bool m_isTargetObjLock;

    public KyBattleObject? Current => m_targetObj;

    /// <summary>Where the target is, or a place to walk to without one.</summary>
    public Vector3 Place => m_targetPos;

    /// <summary>Whom the hero would take if it stood still.</summary>
    public KyBattleObject? Forecast => m_forecastTargetObj;

    /// <summary>Whom alone some effects of the hero are shown to.</summary>
    public KyBattleObject? EffectTarget => m_effectTargetObj;

    public KyBattleObject? OtherTarget => m_OtherTargetObj;

    /// <summary>Whom the hero has countered last.</summary>
    public KyBattleObject? LastCounterTarget => m_lastCounterTarget;

    public bool HasAttackTargets => m_attackTargetList.Count > 0;

    public override void Forget(Moment moment)
    {
        // The current target and the forecast outlive the step; the list of those in reach does
        // not.
        if (moment == Moment.Step) m_attackTargetList.Clear();
    }

    /// <summary>Takes a target where it is found, without a way to it.</summary>
    public void Take(KyBattleObject? target) => m_targetObj = target;

    /// <summary>The hero or the target has moved.</summary>
    public void MoveTo(Vector3 place) => m_targetPos = place;

    /// <summary>Marks somebody for whoever has no other target, until the next state.</summary>
    public void Mark(KyBattleObject? target) => m_OtherTargetObj = target;

    public void NoteCounter(KyBattleObject? attacker) => m_lastCounterTarget = attacker;

    /// <summary>A card that is being played keeps its target, even out of reach.</summary>
    public void Lock(bool isLocked) => m_isTargetObjLock = isLocked;

    public bool IsInAttackArea(KyBattleObject target) => m_attackTargetList.Contains(target);

    /// <summary>
    /// Stores target and place together and runs what hangs on a change. The comparisons with
    /// m_targetObj must come before it is overwritten.
    /// </summary>
    public void SetTarget(Vector3 aPos, KyBattleObject? aObj, bool aIsDush, bool aSyncDash)
    {
        // A place with NaN or infinity rejects the whole call, so the old target stays as well.
        if (!IsFinite(aPos)) return;
        // A different object is a new foe. Clearing the target counts just when the old one was a
        // hero that has died, so letting go of a living hero does not call MeetFoe.
        bool isNewFoe = aObj != null ? aObj != m_targetObj : IsHero(m_targetObj) && m_targetObj.Hp < 1;
        if (isNewFoe) Rule.MeetFoe();
        // Once the game has ended, whatever was asked for becomes no target at the hero's own
        // place. This precedes isChange, so dropping an old target still counts as a change.
        if (KyBattleController.IsGameEnded)
        {
            aObj = null;
            aPos = Position;
        }
        bool isChange = aObj != m_targetObj;
        if (isChange)
        {
            Control.m_agent.Warp(Position);
            if (Hero.IsReady()) Hero.CancelTaunt();
        }
        // Written even when the target is the same, so a repeated call can update the place alone.
        m_targetPos = aPos;
        m_targetObj = aObj;
        if (aSyncDash) Control.Stick.SetIsInputDash(aIsDush);
        // Comes last, so the new target is already stored when the camera is set again.
        if (isChange) ReframeTarget();
    }

    public void SetEffectTarget(KyBattleObject? aObj) => m_effectTargetObj = aObj;

    /// <summary>
    /// Ignores null and repeats, so an object reported several times within a step is weighed once.
    /// </summary>
    public void AddAttackTarget(KyBattleObject? aTarget)
    {
        if (aTarget != null && !m_attackTargetList.Contains(aTarget)) m_attackTargetList.Add(aTarget);
    }

    /// <summary>
    /// Takes the object out of each role it may hold here: the list, the current target and the
    /// target of the hits. An object not in the list does no harm.
    /// </summary>
    public void RemoveAttackTarget(KyBattleObject aTarget)
    {
        m_attackTargetList.Remove(aTarget);
        if (aTarget == m_targetObj) ClearVandrixTarget();
        if (aTarget == Control.Hits.Target) Control.Hits.MeanFor(null);
    }

    public void UpdateTarget()
    {
        // The hold on a capture is given up first; the updates below take it again if the land is
        // still the target.
        Control.Capture.LetGo();
        if (KyBattleController.IsGameEnded || KyBattleController.IsGameExit)
        {
            Control.Aim.Drop();
            ClearVandrixTarget();
        }
        else if (IsTargetingPaused())
        {
            // During a pause the card's target and the forecast go too, but the special skill
            // keeps being aimed.
            Control.Aim.DropCardTarget();
            m_forecastTargetObj = null;
            ClearVandrixTarget();
            Control.Aim.UpdateSpecialSkillTarget();
        }
        else if (Control.IsLocalPlayer)
        {
            // A hero that is not local reaches none of these branches, so nothing is searched for
            // it here.
            if (Control.IsEnableAI) UpdateComputerTarget();
            else UpdatePlayerTarget();
        }
    }

    public void ClearVandrixTarget() => KyBattleController.SetVandrixTarget(Control, null);

    private void ReframeTarget()
    {
        // The camera is touched just for the hero that owns it, and then only if its present
        // setting is one of the two that frame a target.
        if (!KyBattleController.IsPlayerCameraOwner(Control) || Control.IsNonControllableAI()) return;
        if (Control.GetCurrentCameraParam() is { type: (int)CAM_TYPE_TARGET or (int)CAM_TYPE_TARGET_MID } camera)
            KyBattleController.SetPlayerCameraParam(Control, camera);
    }

    private bool IsTargetingPaused()
    {
        if (Rule.ThrowsTraps && Hero.IsName(KyBattleHeroBase.Skill_SetHash)) return true;
        // A hero action pauses targeting, except for a HERO_DEFENDER whose rule does not drop the
        // target.
        if (Hero.IsHeroAction() && (Rule.ActionDropsTarget || Control.HeroRecord.hero_type != (int)HERO_DEFENDER)) return true;
        return Control.IsHeroActionReleased || Control.IsFrozenByDebuff || Hero.IsSpecialAttackEnding();
    }

    private void UpdateComputerTarget()
    {
        // Drops targets but does not choose new ones. Invisibility counts for every computer hero,
        // the line of sight only for controllable ones.
        if (m_targetObj != null && m_targetObj.IsInvisible()) ClearVandrixTarget();
        else if (!Control.IsNonControllableAI())
        {
            if (IsHero(m_targetObj) && !CanSee(m_targetObj)) ClearVandrixTarget();
            else if (m_targetObj is KyStageLand land) Control.Capture.HoldAlmostFinishedCapture(land);
        }
        Control.Aim.DropCardTarget();
        Control.Aim.UpdateSpecialSkillTarget();
    }

    private void UpdatePlayerTarget()
    {
        // The aim is renewed before SearchTarget, which compares its forecast with the skill's
        // target.
        Control.Aim.UpdateSkillTarget();
        Control.Aim.UpdateSpecialSkillTarget();
        bool isOwnLand = m_targetObj is KyStageLand && m_targetObj.GroupId == Hero.GroupId;
        // A land that has come to the hero's own side is no longer worth holding, unless a capture
        // or skill is still running on it.
        if (isOwnLand && !Hero.IsLandCapturing() && !Hero.IsSkillAttacking()) ClearVandrixTarget();
        // Tested afresh, because the line above may have cleared the target.
        if (m_targetObj is KyStageLand land) Control.Capture.HoldAlmostFinishedCapture(land);

        // During a capture the dash button hurries it.
        bool isCapturing = Hero.IsLandCapturing() || Control.IsPrepareCapturing;
        bool isWalking = Control.IsInputMove, isDashing = Control.IsInputDash;
        // Outside a capture either walking or dashing counts as moving. During one, walking counts
        // only without dash, and a capture that is almost done is not broken off by input.
        bool isMoving = !Control.Capture.IsAlmostDone && (isCapturing ? isWalking && !isDashing : isWalking || isDashing);
        if (m_targetObj != null && (IsLost(m_targetObj) || (isMoving && !IsCommittedToTarget())))
        {
            // The lock belongs to the dropped target; left set, it would excuse the next one from
            // being in reach.
            m_isTargetObjLock = false;
            ClearVandrixTarget();
        }
        SearchTarget(isMoving);
    }

    /// <summary>
    /// Reasons to keep the target although the player moves. They do not help against IsLost.
    /// </summary>
    private bool IsCommittedToTarget() =>
        Control.Cards.IsQueued || Hero.IsSkillAttacking() || Hero.IsLandCaptureStart() || Control.DashAttacks.IsAttackComing;

    /// <summary>
    /// A target that is neither land nor hero is not lost by these rules.
    /// </summary>
    private bool IsLost(KyBattleObject target) => target is KyStageLand land ? IsLandLost(land) : IsHero(target) && IsHeroLost(target);

    private bool IsHeroLost(KyBattleObject target)
    {
        if (target.Hp < 1 || target.IsHide() || target.IsInvisible()) return true;
        if (!m_isTargetObjLock && !m_attackTargetList.Contains(target)) return true;
        KyCardReal? card = Control.Cards.Playing;
        // Without a card in play the view must be free; a card may be of a kind that needs no ray.
        bool needsSight = card is null || KyBattleUtility.IsNeedRaycheckSkillTarget(card.m_skillParamGrowth);
        if (needsSight && !CanSee(target, HeroAim.StepHeightOf(card))) return true;
        bool isUsingSkill = Hero.IsSkillAttacking() || Hero.IsSpecialAttaking() || Hero.IsSpecialAttackEnding();
        // A friend remains a target just as long as a skill, special attack or hero action is
        // using it.
        return target.GroupId == Hero.GroupId && !isUsingSkill && !Control.IsInOrAfterHeroAction;
    }

    private bool IsLandLost(KyStageLand land)
    {
        // A running or nearly finished capture keeps the land before guarding or distance is
        // looked at.
        if (Control.Capture.IsAlmostDone || Hero.IsLandCapturing()) return false;
        if (Control.Cards.IsQueued || Hero.IsSkillAttacking()) return false;
        return !Control.CanLandCapture(land, true) || land.m_isGuarding || !land.IsInCaptureArea(Control);
    }

    /// <summary>
    /// The ray is as long as the distance to the target, so range is not judged here, just what
    /// stands between.
    /// </summary>
    public bool CanSee(KyBattleObject target, float stepHeight = 0) =>
        SeesThroughWalls() || Control.CheckRaycastTarget(target, Control.DistanceTo(target), 0.5f, stepHeight);

    private bool SeesThroughWalls() =>
        Hero.GetBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_HERO_MODE_CHANGE_FM) is { Param3: 1 };

    /// <summary>A hero that stands still takes the best enemy of its search area.</summary>
    private void SearchTarget(bool isMoving)
    {
        // With a target, or when dead, the forecast is reset so that the next search starts
        // without waiting.
        if (m_targetObj != null || Hero.Hp < 1)
        {
            ClearForecast();
            return;
        }
        if (!Control.Attacks.IsEnabled)
        {
            Control.Aim.Drop();
            return;
        }
        // From 0 the first call searches at once; the counter then starts at 5 and the fifth call
        // after it searches again.
        if (--m_forecastTargetSearchFrame <= 0)
        {
            m_forecastTargetSearchFrame = m_forecastTargetSearchInterval;
            m_forecastTargetObj = FindBestAttackTarget();
        }
        KyBattleObject? aimedAt = Control.SkillTargetObj;
        // While moving, the forecast is kept but not taken. It also waits while a skill aims at
        // somebody else.
        if (isMoving || m_forecastTargetObj == null || (aimedAt != null && aimedAt != m_forecastTargetObj)) return;
        KyBattleController.SetVandrixTarget(Control, m_forecastTargetObj);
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
            // The distance includes the difference in height, the direction is taken flat. The
            // lowest score wins.
            float score = KyBattleUtility.CalcTargetDist(way.Length(), Vector3.Dot(Transform.Forward, Flat(way).Normalized()));
            // Sight is tested last, so a ray is cast just for a candidate that would lead.
            if (score >= bestScore || !CanSee(candidate)) continue;
            best = candidate;
            bestScore = score;
        }
        return best;
    }

    public bool IsWithinAttackHeight(KyBattleObject target)
    {
        float rise = target.Transform.Position.Y - Position.Y;
        // A circular attack area ignores height. Otherwise the two bodies must meet vertically:
        // with a hero of height 2 and a target of 1.5, the rise may run from -1.5 to 2.
        return Control.HeroRecord.at_area_shape == (int)AREA_CIRCLE || (rise >= -target.Height && rise <= Hero.Height);
    }
}
