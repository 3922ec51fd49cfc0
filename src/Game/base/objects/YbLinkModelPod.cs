/*
 * Builds on the base class, which makes the model below this object, then copies the pod, moves
 * the model into it and hangs the pod below this object. Either template may be none, and the
 * other copy is still made.
 */
namespace Vandrix;

/// <summary>A model that sits in a pod below this object.</summary>
public sealed class YbLinkModelPod : YbLinkModel
{
    public SceneObject? podTemplate;

    // Where the model sits in the pod.
    public Vector3 defaultLocalPositionOffset;
    public Quaternion defaultLocalRotationOffset = Quaternion.Identity;

    public SceneObject? InstancedPod { get; set; }

    public override void GenerateSceneObject()
    {
        base.GenerateSceneObject();
        SceneObject? model = InstancedSceneObject, pod = podTemplate == null ? null : Copy(podTemplate);
        InstancedPod = pod;
        if (model != null && pod != null)
        {
            // The base has already placed the model; the position and rotation set next replace
            // that with its seat in the pod.
            model.Transform.SetParent(pod.Transform);
            (model.Transform.LocalPosition, model.Transform.LocalRotation) = (defaultLocalPositionOffset, defaultLocalRotationOffset);
        }
        if (pod != null) YbUtility.SetTransformParent(pod.Transform, Transform);
        if (model != null) KeepMoving(model);
    }

    protected override void DestructionStep()
    {
        // Must come before the base step, which sets InstancedSceneObject to null.
        if (InstancedSceneObject != null)
        {
            Destroy(InstancedSceneObject);
            Destroy(InstancedPod);
        }
        base.DestructionStep();
    }
}
