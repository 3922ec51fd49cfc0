/*
 * Ride notes the local places of the model and the camera and starts the ride; AfterFrameStep then
 * moves both by the seat each frame, and GetOff ends it. Disabling or destroying the component
 * also gets them off, so a ride does not outlast the effect.
 */
namespace Vandrix;

/// <summary>Carries a hero's model, and the camera with it, on the seat of a moving effect.</summary>
public sealed class KyBattleFxRideObject : Component
{
    public Transform? m_ridePosition;

    private Transform? m_rideObject, m_rideCamera;
    private bool m_getOffRecovery, m_isRideing;
    private Vector3 m_getOffRecoveryLocalPoint, m_getOffRecoveryCameraLocalPoint;

    /// <param name="getOffRecovery">both go back to their places afterwards</param>
    public void Ride(Transform rideObject, Transform? rideCamera, bool getOffRecovery)
    {
        m_rideObject = rideObject;
        m_rideCamera = rideCamera;
        m_getOffRecovery = getOffRecovery;
        m_getOffRecoveryLocalPoint = rideObject.LocalPosition;
        if (rideCamera != null) m_getOffRecoveryCameraLocalPoint = rideCamera.LocalPosition;
        m_isRideing = true;
        // Seats the model at once instead of leaving it at its old place until the next step.
        AfterFrameStep();
    }

    public void GetOff()
    {
        if (!m_isRideing) return;
        // Cleared before anything is put back, so a later call from DisablingStep or
        // DestructionStep finds no ride and cannot restore the places a second time.
        m_isRideing = false;
        if (!m_getOffRecovery) return;
        if (m_rideObject != null) m_rideObject.LocalPosition = m_getOffRecoveryLocalPoint;
        if (m_rideCamera != null) m_rideCamera.LocalPosition = m_getOffRecoveryCameraLocalPoint;
    }

    protected override void AfterFrameStep()
    {
        // Without a seat nothing is moved, yet the ride still counts and GetOff still restores.
        if (!m_isRideing || m_ridePosition == null) return;
        if (m_rideObject != null) m_rideObject.Position = m_ridePosition.Position;
        if (m_rideCamera != null) m_rideCamera.Position += m_ridePosition.TransformDirection(m_ridePosition.LocalPosition);
    }

    protected override void DisablingStep() => GetOff();
    protected override void DestructionStep() => GetOff();
}
