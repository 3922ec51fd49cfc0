using System.Collections;

namespace Vandrix;

// How the second body is put somewhere else, and how its copies follow it. The hero's client counts the warps that they must share.
public sealed partial class KyBattleHeroVarideControl
{
    /// <summary>How far behind its hero, or ahead of her, it comes back.</summary>
    private const float ReturnGap = 2;
    /// <summary>A copy is put at a place that is so far away when it is told of it, or so far as it goes on.</summary>
    private const float WarpGapOnReceipt = 12, WarpGap = 20;
    private const float RemoteYawTolerance = 10, RemoteTurnRate = 5;

    private bool m_isWarpReservation, isPositionLock;
    private int m_syncLocalWarpCount, m_remoteWarpCount;
    /// <summary>The received place, moved on by the copy's own steps.</summary>
    private Vector3 m_remotePos;
    private float m_remoteRotY, m_remoteSyncOffTimer;

    private bool IsVuvudiruSpecialKill => m_owner.VuvudiruSpecialKill;

    /// <param name="syncWarp">only the hero's client does it; the others follow when they hear of it</param>
    public void Warp(Vector3 position, bool updateTargetPosition, bool syncWarp)
    {
        m_isWarpReservation = false;
        if (syncWarp && !IsLocalOwner) return;
        if (syncWarp) m_syncLocalWarpCount++;

        m_agent.Warp(position);
        m_heroVaride.Warp(position);
        if (m_targetObj != null || updateTargetPosition) m_targetPos = position;
        m_remotePos = position;
        m_heroVaride.SetMove(Vector3.Zero);
        m_beltConveyorList.Clear();
        m_preBeltConveyorSpeed = Vector3.Zero;
        m_isOnBeltConveyor = false;
        m_enterJetParamList.Clear();
    }

    public void WarpEqualOwner() => Warp(OwnerPlace.Position, false, false);
    public void WarpBackOwner(bool syncWarp) => Warp(OwnerPlace.Position - OwnerPlace.Forward * ReturnGap, false, syncWarp);

    /// <summary>In a moment it drops out of the air beside its hero, unless it is put elsewhere first.</summary>
    public void WarpBackOwnerJump(bool syncWarp)
    {
        if (IsVuvudiruSpecialKill || m_isWarpReservation || !SceneObject.ActiveInHierarchy) return;

        m_isWarpReservation = true;
        StartRoutine(WarpOwnerJumpExe(syncWarp));
    }

    /// <summary>While its hero is carried off, it stays at this place for the next step.</summary>
    public void LockPosition(bool flag, Vector3 position)
    {
        isPositionLock = flag;
        if (flag) Warp(position, false, false);
    }

    public void SyncOff(float seconds) => m_remoteSyncOffTimer = seconds;

    public void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.varideStatus = new structure.VarideStatus
    {
        id = m_owner.Hero.Id,
        position = Position.ToPosition(),
        rotationY = Transform.EulerAngles.Y,
        warpCount = m_syncLocalWarpCount,
    };

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (m_remoteSyncOffTimer > 0 || syncInfo.varideStatus is not { } status || status.id != m_owner.Hero.Id) return;
        Vector3 place = status.position.ToVector3(), gap = place - Position;
        if (!float.IsFinite(gap.LengthSquared() + status.rotationY)) return;

        float tolerance = m_heroVaride.Height * (m_heroVaride.IsGround() ? 1 : 10);
        if (!IsLocalOwner && (Flat(gap).Length() > WarpGapOnReceipt || MathF.Abs(gap.Y) > tolerance)) JumpToOriginal(place);
        m_remotePos = place;
        m_remoteRotY = status.rotationY;
        m_remoteWarpCount = status.warpCount;
    }

    private IEnumerator WarpOwnerJumpExe(bool syncWarp)
    {
        yield return new WaitSeconds(m_warpDelay);
        if (!m_isWarpReservation) yield break;

        Vector3 place = OwnerPlace.Position, forward = OwnerPlace.Forward;
        Warp(place + Vector3.UnitY * m_warpHeight + forward * (HasRoomBehindOwner() ? -ReturnGap : ReturnGap), false, syncWarp);
        m_heroVaride.SetRotation(OwnerPlace.Rotation);
    }

    private bool HasRoomBehindOwner()
    {
        Vector3 back = -OwnerPlace.Forward, start = OwnerPlace.Position - back * 0.5f + Vector3.UnitY;
        return !Physics.SphereCast(start, m_heroVaride.Radius, back, out _, ReturnGap + 0.5f, LAYER_MASK_BG, TriggerHits.Ignore)
            && Physics.RayCast(start + back, -Vector3.UnitY, out _, 2, LAYER_MASK_BG, TriggerHits.Ignore);
    }

    private void JumpToOriginal(Vector3 place)
    {
        m_heroVaride.Warp(place);
        m_heroVaride.SetRotation(m_remoteRotY);
        m_agent.Warp(place);
    }

    /// <returns>whether the copy has been drawn towards where it ought to be</returns>
    private bool AdjustToRemotePos(Vector3 move, ref Vector3 slide, float dt)
    {
        KyBattleHeroVaride body = m_heroVaride;
        Vector3 gap = Flat(m_remotePos - Position);
        bool isOnOtherLevel = body.IsGround() && MathF.Abs(m_remotePos.Y - Position.Y) > body.Height + MathF.Abs(move.Y);
        if (gap.Length() > WarpGap || isOnOtherLevel)
        {
            JumpToOriginal(m_remotePos);
            return false;
        }

        bool hasTarget = m_targetObj != null;
        if (!hasTarget || MathF.Abs(Maths.DeltaAngle(body.TargetRotY, m_remoteRotY)) > RemoteYawTolerance) body.MoveRotation(m_remoteRotY);
        if (!hasTarget && body.InterRotY < float.Epsilon) body.SetRotation(Maths.LerpAngle(body.RotY, m_remoteRotY, RemoteTurnRate * dt));
        if (gap.LengthSquared() <= MathF.Max(0.01f, move.Length() * dt)) return false;

        // The slide moves the goal along with the body, so its share is taken off beforehand.
        Vector3 share = gap * MathF.Min(1, dt);
        slide += share;
        m_remotePos -= share;
        return true;
    }
}
