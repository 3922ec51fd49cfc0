/*
 * Lets a hero begin, hold and end the taking of a land. CanLandCapture tells whether it may begin,
 * and CaptureLand copies the land's place, radius, id and guarding count into the m_captureLand
 * fields that the later steps work with. While the state lasts, ActionCaptureLand draws the hero
 * to the edge and fails the capture once its conditions no longer hold. FailedCaptureLand and
 * SuccessCaptureLand bring the result from outside and act only if the land's id is the stored
 * one.
 */
namespace Vandrix;

// The hero's side of taking a land. How fast that goes, and when it is over, the land decides.
public partial class KyBattleHeroControl
{
    /// <summary>The speed at which a hero that takes a land is drawn to its edge.</summary>
    private const float CaptureApproachSpeed = 2;

    /// <param name="dashCheck">a dashing hero runs past</param>
    public bool CanLandCapture(KyStageLand land, bool dashCheck)
    {
        if (!SceneObject.ActiveInHierarchy || m_hero.Hp < 1 || land.GroupId == m_hero.GroupId) return false;
        if (IsTooBusyToCapture() || IsKeptFromCapture()) return false;
        // A hero with no target may take any land, but one that is after something else is not
        // stopped by a land on its way.
        if (m_targetObj != null && m_targetObj != land) return false;
        if (!IsEnableAI)
        {
            // Walking keeps a hero from beginning a capture but does not refuse one already on.
            // With the dash input held, only the next test can refuse.
            if (!m_hero.IsLandCapturing() && m_isInputMove && !m_isInputDash) return false;
            if (dashCheck && m_hero.IsDashing()) return false;
        }
        if (IsLocalPlayer && (m_trgSpecialAttack || m_trgSpecialAttackEnd || IsInputSkillAttack())) return false;
        return !IsCarriedPastLand() && !Areas.IsInJet;
    }

    public void CaptureLand(KyStageLand land)
    {
        if (KyBattleController.IsGameResultCutting || m_hero.IsVuvudiruStun() || m_hero.IsFallDeathDebuff) return;
        m_hero.LandCapture();
        m_trgLandCapture = true;
        m_trgLandCaptureFailed = false;
        m_captureLandPos = land.Transform.Position;
        m_captureLandRadius = land.Radius;
        m_captureLandId = land.Id;
        m_captureLandGuardingCount = land.GuardingCount;
        KyBattleController.SetVandrixTarget(this, land);
        // Starts the time that _checkIgnoreChaptureLand compares with its limit.
        m_captureLandElapsedTime = 0;
    }

    public void FailedCaptureLand(KyStageLand land)
    {
        // A result for an earlier land is dropped: a hero that has gone from land 3 to land 5
        // ignores a failure of 3.
        if (KyBattleController.IsGameResultCutting || land.Id != m_captureLandId) return;
        FailCapture();
        // A target chosen in the meantime is kept.
        if (m_targetObj == land) ClearVandrixTarget();
    }

    public void SuccessCaptureLand(KyStageLand land)
    {
        if (KyBattleController.IsGameResultCutting || land.Id != m_captureLandId) return;
        LastSuccessCaptureLandPosition = land.Transform.Position;
        m_hero.LandCaptureSuccess();
        // Skipped when the hero is already in its success state, so a repeated success is not
        // passed on to the player again.
        if (!m_hero.IsLandCaptureSuccess()) m_battlePlayer.CaptureLand();
        m_captureLandElapsedTime = 0;
    }

    private bool IsTooBusyToCapture() =>
        m_hero.IsLandCaptureFailed() || m_hero.IsAnyAttacking() || IsInOrAfterHeroAction || m_hero.IsSpecialAttackEnding()
        || m_hero.IsDashSkillJumping() || !m_hero.IsGround() || m_hero.IsRespawning() || m_hero.IsDeading();

    private bool IsKeptFromCapture() =>
        IsKnockedAbout || m_hero.IsDashDamaging() || m_hero.IsFreezeTimeBuff || m_hero.IsBerserkDebuff
        || (m_hero.IsStanDebuff && !m_hero.IsMuteki(true)) || m_isForcedIdle || IsSuperHuge;

    /// <summary>
    /// The squared length is compared, so 0.0001 means a level speed of 0.01.
    /// </summary>
    private bool IsCarriedPastLand() => Flat(m_Velocity).LengthSquared() > 0.0001f && Belts.CarryPastLands;

    private void ActionCaptureLand(float dt)
    {
        if (m_hero.TrigChangeStateTag())
        {
            ResetStateFlag();
            if (IsLocalPlayer) KyNetworkController.SendActionCapturingLand(m_captureLandId, UserId, m_captureLandGuardingCount);
        }
        // The request is used up now that the state has begun.
        m_trgLandCapture = false;
        HoldAtLandEdge(dt);
        if (IsCaptureGoingOn())
        {
            m_hero.LandCapturing(m_isInputDash);
            return;
        }
        // Before the loop has started, a capture that no longer holds is not failed yet; a later
        // call does that.
        if (!m_hero.IsLandCaptureLooping() && !m_hero.IsLandCaptureFastLooping()) return;
        FailCapture();
        // Only a hero steered by the local player drops its target and asks for a sync.
        if (!IsLocalPlayer || IsEnableAI) return;
        ClearVandrixTarget();
        m_isNeedSyncNow = true;
    }

    private void HoldAtLandEdge(float dt)
    {
        Vector3 toLand = Flat(m_captureLandPos - Position).Normalized();
        // The goal lies where the two circles touch. With the land at x 10, radii of 3 and 0.5 and
        // the hero at x 0, it is x 6.5, and a dt of 0.1 moves the hero 0.2 towards it. A hero
        // standing too far in is moved outwards.
        Vector3 goal = m_captureLandPos - toLand * (m_hero.DischargeRadius + m_captureLandRadius);
        Vector3 step = Maths.MoveTowards(Vector3.Zero, Flat(goal - Position), CaptureApproachSpeed * dt);
        TurnTowards(toLand);
        m_hero.AddMove(ref step);
        m_agent.Warp(m_captureLandPos);
    }

    private bool IsCaptureGoingOn()
    {
        if (KyBattleController.IsGameEnded || KyBattleController.IsGameExit) return false;
        // Without this land as target only a copy run by the computer goes on, and only while it
        // has no target at all.
        if (m_targetObj is not KyStageLand land || land.Id != m_captureLandId) return !IsLocalPlayer && IsEnableAI && m_targetObj == null;
        // Only the local player measures the area.
        return !IsLocalPlayer || land.IsInCaptureArea(this);
    }

    private void FailCapture()
    {
        m_hero.LandCaptureFailed();
        m_trgLandCaptureFailed = true;
        m_captureLandElapsedTime = 0;
    }

    /// <summary>A capture that is about to succeed goes on whatever the stick says, though not for ever.</summary>
    private bool _checkIgnoreChaptureLand(KyStageLand? land)
    {
        if (land == null || !IsLocalPlayer || land.m_completeGroupId == m_hero.GroupId) return false;
        // A limit of 0 means none. With a rest time of 0.5 and a limit of 2, a land that needs 0.4
        // more holds the hero for about 2 seconds at most.
        float limit = BattleParam.IGNORE_CANCEL_CAPTURE_LAND_LIMIT_TIME;
        return land.RestCaptureTime() < BattleParam.IGNORE_CANCEL_CAPTURE_LAND_REST_TIME + float.Epsilon
            && (limit == 0 || m_captureLandElapsedTime <= limit);
    }

    private void HoldAlmostFinishedCapture(KyStageLand land)
    {
        if (!(m_hero.IsLandCapturing() || m_hero.IsLandCaptureFailed()) || !_checkIgnoreChaptureLand(land)) return;
        m_isIgnoreCancelCaptureLand = true;
        // Grows only while the hero is being held, so the limit counts that time and not the whole
        // capture.
        m_captureLandElapsedTime += m_hero.deltaTime;
    }
}
