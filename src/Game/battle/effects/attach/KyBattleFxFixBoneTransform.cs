/*
 * Keeps each transform of the branch in a fixed pose relative to ReferenceTransform. CreationStep
 * collects the branch, CaptureCurrentTransform records the offsets, and AfterFrameStep turns them
 * back into world poses; until a capture it changes nothing. The three arrays share one index, so
 * they must keep the same length and order.
 */
namespace Vandrix;

/// <summary>Lets a branch of bones move stiffly with another bone, in the pose that was captured.</summary>
public sealed class KyBattleFxFixBoneTransform : Component
{
    public Transform? ReferenceTransform;

    private Transform[] transformCaches = [];
    private Vector3[] fixPositionOffsets = [];
    private Quaternion[] fixRotationOffsets = [];
    private bool m_isCaptured;

    public void CaptureCurrentTransform()
    {
        if (ReferenceTransform == null) return;
        for (int i = 0; i < transformCaches.Length; i++)
        {
            if (transformCaches[i] == null) continue;
            fixPositionOffsets[i] = ReferenceTransform.InverseTransformPoint(transformCaches[i].Position);
            // The conjugate undoes the reference's rotation: a bone at 120 degrees about Y under a
            // reference at 90 stores 30, and once the reference turns to 100 the bone is put at
            // 130.
            fixRotationOffsets[i] = Quaternion.Conjugate(ReferenceTransform.Rotation) * transformCaches[i].Rotation;
        }
        m_isCaptured = true;
    }

    protected override void CreationStep()
    {
        transformCaches = GetComponentsInChildren<Transform>();
        fixPositionOffsets = new Vector3[transformCaches.Length];
        fixRotationOffsets = new Quaternion[transformCaches.Length];
    }

    protected override void AfterFrameStep()
    {
        if (!m_isCaptured || ReferenceTransform == null) return;
        for (int i = 0; i < transformCaches.Length; i++)
        {
            if (transformCaches[i] == null) continue;
            transformCaches[i].Position = ReferenceTransform.TransformPoint(fixPositionOffsets[i]);
            transformCaches[i].Rotation = ReferenceTransform.Rotation * fixRotationOffsets[i];
        }
    }
}
