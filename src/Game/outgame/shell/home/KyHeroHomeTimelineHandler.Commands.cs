/*
 * Carries out the named commands in a hero's clips: hiding a bone for some frames, and fixing or
 * freeing bones. Bones are looked up in boneTransformDictionary, which Init fills, so a name that
 * is not there is passed over.
 */
namespace Vandrix;

public sealed partial class KyHeroHomeTimelineHandler
{
    private const float FramesASecond = 30;

    /// <summary>The scale from before the first command, and how many commands still hide the bone.</summary>
    private readonly Dictionary<Transform, (Vector3 Scale, int Count)> m_hiddenBones = [];

    public void SendCustom(string aCommand, string[] aStringParams, int[] aIntParams, float[] aFloatParams)
    {
        switch (aCommand)
        {
            // Both lists need a first entry, or the command does nothing. 45 frames become 1.5
            // seconds.
            case "InvisibleBone" when aStringParams is [string name, ..] && aFloatParams is [float frames, ..]:
                if (boneTransformDictionary.TryGetValue(name, out Transform? hidden)) HideBone(hidden, frames / FramesASecond);
                break;
            case "FixBoneTransform":
                foreach (Transform bone in BonesOf(aStringParams)) FixBone(bone);
                break;
            case "UnfixBoneTransform":
                foreach (Transform bone in BonesOf(aStringParams))
                    YbUtility.SetComponentEnable(bone.GetComponent<KyBattleFxFixBoneTransform>(), false);
                break;
        }
    }

    private IEnumerable<Transform> BonesOf(string[] names) =>
        names.Where(boneTransformDictionary.ContainsKey).Select(name => boneTransformDictionary[name]);

    private void HideBone(Transform bone, float seconds)
    {
        (Vector3 scale, int count) = m_hiddenBones.GetValueOrDefault(bone, (bone.LocalScale, 0));
        // When a second command overlaps the first, the scale kept is the stored one, not the zero
        // that the bone has by then. The count goes 1, 2, then 1 and 0 as the timers end, and only
        // the last gives the scale back.
        m_hiddenBones[bone] = (scale, count + 1);
        bone.LocalScale = Vector3.Zero;
        Streams.Timer(seconds).Subscribe(_ => ReleaseBone(bone)).BindTo(this);
    }

    private void ReleaseBone(Transform bone)
    {
        m_hiddenBones.Remove(bone, out (Vector3 Scale, int Count) hidden);
        if (hidden.Count > 1) m_hiddenBones[bone] = (hidden.Scale, hidden.Count - 1);
        else if (bone != null) bone.LocalScale = hidden.Scale;
    }

    private void FixBone(Transform bone)
    {
        KyBattleFxFixBoneTransform fixer = bone.SceneObject.GetOrAddComponent<KyBattleFxFixBoneTransform>();
        fixer.ReferenceTransform = boneTransformDictionary.GetValueOrDefault("Character1_Reference");
        // Without the reference bone the component has been added, but nothing is captured and it
        // is not switched on here.
        if (fixer.ReferenceTransform == null) return;
        fixer.CaptureCurrentTransform();
        fixer.Enabled = true;
    }
}
