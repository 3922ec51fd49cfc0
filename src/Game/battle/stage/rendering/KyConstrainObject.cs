namespace Vandrix;

/// <summary>Takes over the local place, angles and scale of another object whenever that has moved, each with an offset.</summary>
public sealed class KyConstrainObject : Component
{
    public Transform? SourceObject;
    public bool constrainPosition = true, constrainRotation = true, constrainScale = true;
    public Vector3 offsetPosition, offsetRotation, offsetScale;

    private Matrix4x4 m_lastSeen;

    protected override void FrameStep()
    {
        if (SourceObject == null || SourceObject.LocalToWorld == m_lastSeen) return;
        m_lastSeen = SourceObject.LocalToWorld;
        if (constrainPosition) Transform.LocalPosition = SourceObject.LocalPosition + offsetPosition;
        if (constrainRotation) Transform.LocalEulerAngles = SourceObject.LocalEulerAngles + offsetRotation;
        if (constrainScale) Transform.LocalScale = SourceObject.LocalScale + offsetScale;
    }
}
