using static Vandrix.KyBattleHeroControl;

namespace Vandrix;

/// <summary>The hero's side of taking a land. How fast that goes, and when it is over, the land decides.</summary>
public sealed class HeroCapture(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>The speed at which a hero that takes a land is drawn to its edge.</summary>
    private const float CaptureApproachSpeed = 2;

    private bool m_trgLandCapture, m_trgLandCaptureFailed, m_isIgnoreCancelCaptureLand;
    private Vector3 m_captureLandPos;
    private float m_captureLandRadius, m_captureLandElapsedTime;
    private int m_captureLandId, m_captureLandGuardingCount;

    public bool IsPreparing => m_trgLandCapture;
    public bool HasFailed => m_trgLandCaptureFailed;

    /// <summary>The capture is so near to its end that the stick does not break it off.</summary>
    public bool IsAlmostDone => m_isIgnoreCancelCaptureLand;
    public int LandId => m_captureLandId;
    public Vector3 LastSuccessCaptureLandPosition { get; private set; }
    public int GuardingCount => m_captureLandGuardingCount;

    public override void Forget(Moment moment)
    {
        if (moment == Moment.State) m_trgLandCaptureFailed = false;
    }

    public void Cancel()
    {
        Hero.CancelLandCapture();
        m_trgLandCapture = false;
    }

    /// <param name="dashCheck">a dashing hero runs past</param>
    public bool CanLandCapture(KyStageLand land, bool dashCheck)
    {
        if (!Control.SceneObject.ActiveInHierarchy || Hero.Hp < 1 || land.GroupId == Hero.GroupId) return false;
        if (IsTooBusyToCapture() || IsKeptFromCapture()) return false;
        if (Control.TargetObj != null && Control.TargetObj != land) return false;
        if (!Control.IsEnableAI)
        {
            if (!Hero.IsLandCapturing() && Control.IsInputMove && !Control.IsInputDash) return false;
            if (dashCheck && Hero.IsDashing()) return false;
        }
        bool isBusy = Control.SpecialSkill.IsComing || Control.SpecialSkill.IsEndComing || Control.IsInputSkillAttack();
        if (isBusy && Control.IsLocalPlayer) return false;
        return !IsCarriedPastLand() && !Control.Areas.IsInJet;
    }

    public void CaptureLand(KyStageLand land)
    {
        if (KyBattleController.IsGameResultCutting || Hero.IsVuvudiruStun() || Hero.IsFallDeathDebuff) return;
        Hero.LandCapture();
        m_trgLandCapture = true;
        m_trgLandCaptureFailed = false;
        m_captureLandPos = land.Transform.Position;
        m_captureLandRadius = land.Radius;
        m_captureLandId = land.Id;
        m_captureLandGuardingCount = land.GuardingCount;
        KyBattleController.SetVandrixTarget(Control, land);
        m_captureLandElapsedTime = 0;
    }

    public void FailedCaptureLand(KyStageLand land)
    {
        if (KyBattleController.IsGameResultCutting || land.Id != m_captureLandId) return;
        FailCapture();
        if (Control.TargetObj == land) Control.Targets.ClearVandrixTarget();
    }

    public void SuccessCaptureLand(KyStageLand land)
    {
        if (KyBattleController.IsGameResultCutting || land.Id != m_captureLandId) return;
        LastSuccessCaptureLandPosition = land.Transform.Position;
        Hero.LandCaptureSuccess();
        if (!Hero.IsLandCaptureSuccess()) Player.CaptureLand();
        m_captureLandElapsedTime = 0;
    }

    private bool IsTooBusyToCapture() =>
        Hero.IsLandCaptureFailed() || Hero.IsAnyAttacking() || Control.IsInOrAfterHeroAction || Hero.IsSpecialAttackEnding()
        || Hero.IsHeroActionStart() || Hero.IsDashSkillJumping() || !Hero.IsGround() || Hero.IsRespawning() || Hero.IsDeading();

    private bool IsKeptFromCapture() =>
        Control.IsKnockedAbout || Hero.IsDashDamaging() || Hero.IsFreezeTimeBuff || Hero.IsBerserkDebuff
        || (Hero.IsStanDebuff && !Hero.IsMuteki(true)) || Control.Hindrances.IsForcedIdle || Control.IsSuperHuge;

    private bool IsCarriedPastLand() => Control.Track.IsMoving && Control.Belts.CarryPastLands;

    public void ActionCaptureLand(float dt)
    {
        if (Hero.TrigChangeStateTag())
        {
            Control.ResetStateFlag();
            if (Control.IsLocalPlayer)
                KyNetworkController.SendActionCapturingLand(m_captureLandId, Control.UserId, m_captureLandGuardingCount);
        }
        m_trgLandCapture = false;
        HoldAtLandEdge(dt);
        if (IsCaptureGoingOn())
        {
            Hero.LandCapturing(Control.IsInputDash);
            return;
        }
        if (!Hero.IsLandCaptureLooping() && !Hero.IsLandCaptureFastLooping()) return;
        FailCapture();
        if (!Control.IsLocalPlayer || Control.IsEnableAI) return;
        Control.Targets.ClearVandrixTarget();
        Control.SetNeedSyncNow();
    }

    private void HoldAtLandEdge(float dt)
    {
        Vector3 toLand = Flat(m_captureLandPos - Position).Normalized();
        Vector3 goal = m_captureLandPos - toLand * (Hero.DischargeRadius + m_captureLandRadius);
        Vector3 step = Maths.MoveTowards(Vector3.Zero, Flat(goal - Position), CaptureApproachSpeed * dt);
        Control.TurnTowards(toLand);
        Hero.AddMove(ref step);
        Control.m_agent.Warp(m_captureLandPos);
    }

    private bool IsCaptureGoingOn()
    {
        if (KyBattleController.IsGameEnded || KyBattleController.IsGameExit) return false;
        bool isLocal = Control.IsLocalPlayer;
        if (Control.TargetObj is KyStageLand land && land.Id == m_captureLandId) return !isLocal || land.IsInCaptureArea(Control);
        return !isLocal && Control.IsEnableAI && Control.TargetObj == null;
    }

    private void FailCapture()
    {
        Hero.LandCaptureFailed();
        m_trgLandCaptureFailed = true;
        m_captureLandElapsedTime = 0;
    }

    /// <summary>A capture that is about to succeed goes on whatever the stick says, though not for ever.</summary>
    private bool _checkIgnoreChaptureLand(KyStageLand? land)
    {
        if (land == null || !Control.IsLocalPlayer || land.m_completeGroupId == Hero.GroupId) return false;
        float limit = BattleParam.IGNORE_CANCEL_CAPTURE_LAND_LIMIT_TIME;
        return land.RestCaptureTime() < BattleParam.IGNORE_CANCEL_CAPTURE_LAND_REST_TIME + float.Epsilon
            && (limit == 0 || m_captureLandElapsedTime <= limit);
    }

    /// <summary>The stick can break the capture off, unless <see cref="HoldAlmostFinishedCapture"/> holds it anew in this frame.</summary>
    public void LetGo() => m_isIgnoreCancelCaptureLand = false;

    public void HoldAlmostFinishedCapture(KyStageLand land)
    {
        if (!(Hero.IsLandCapturing() || Hero.IsLandCaptureFailed()) || !_checkIgnoreChaptureLand(land)) return;
        m_isIgnoreCancelCaptureLand = true;
        m_captureLandElapsedTime += Hero.deltaTime;
    }
}
