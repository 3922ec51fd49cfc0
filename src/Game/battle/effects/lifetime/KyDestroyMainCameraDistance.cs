/*
 * Compares the distance to the main camera with a limit each frame and destroys the object on
 * reaching it.
 */
namespace Vandrix;

/// <summary>Destroys its object once the camera is far away.</summary>
public sealed class KyDestroyMainCameraDistance : Component
{
    public float m_distancce;

    private Transform? m_MainCameraTransform;
    private float m_sqrDistance;

    protected override void StartStep()
    {
        // Squared once to spare a root per frame: 10 becomes 100.
        m_sqrDistance = m_distancce * m_distancce;
        Camera? camera = App.MainCamera;
        if (camera != null) m_MainCameraTransform = camera.Transform;
    }

    protected override void FrameStep()
    {
        // Without a camera at the start, the object stays.
        if (m_MainCameraTransform == null) return;
        if (Vector3.DistanceSquared(Transform.Position, m_MainCameraTransform.Position) >= m_sqrDistance) Destroy(SceneObject);
    }
}
