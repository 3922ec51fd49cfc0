/*
 * Keeps a model's bones by name, holds scales on them and steers the weight of its look.
 * SetUpBones has to run first, because lookups and scale changes go through the dictionary it
 * fills. SetBoneScale only notes the wanted scale in a work list, and SetBoneWork.Apply writes it
 * to the bone and its springs. UpdateLookIK brings the look's weight to its target, step by step
 * or at once.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vandrix;

public sealed partial class KyBattleHeroAnimation
{
    public List<DefaultBoneScaleSetting> m_defaultBoneSettingList = [];
    public Transform? m_transHead;

    /// <summary>What the hero looks at. It leaves the model when that comes to life, and ends with it.</summary>
    public Transform? m_transLookAt;

    private readonly Dictionary<string, Transform> m_dicTransforms = [];
    /// <summary>
    /// Holds, for each bone name that has any, the springs on that bone and below it, so that a
    /// scale change can reach them without a new search.
    /// </summary>
    private readonly Dictionary<string, SpringBone[]> m_springBoneTransforms = [];
    private readonly List<SetBoneWork> m_setBoneWorkList = [];
    private BodyIk? m_bodyIK;
    private GrounderIk? m_grounderIK;
    private LookAtIk? m_lookIK;
    private float m_lookIKWeight = 1, m_targetLookIKWeight = 1;

    public Transform? HeadTransform => m_transHead;
    public Transform? LookAtTransform => m_transLookAt;
    public BodyIk? BodyIK => m_bodyIK;
    public GrounderIk? GrounderIK => m_grounderIK;
    public LookAtIk? LookIK => m_lookIK;
    public float TargetLookIKWeight { get => m_targetLookIKWeight; set => m_targetLookIKWeight = value; }

    /// <summary>In the next frame the look's weight jumps to its target.</summary>
    public bool IsDirectSettingLookIKWeight { get; set; }

    /// <summary>Seconds into the state that shows.</summary>
    public float CurrentAnimationTime
    {
        get
        {
            // Normalized time is a share of the length: 0.5 of a 2 second state gives 1 second. A
            // state without a finite length borrows that of the first shown clip, and with no clip
            // the answer is 0. The buffer is shared with ExecZeroFrameBoneScaleEvent, so its
            // content does not outlast either call.
            StateInfo state = m_animator.GetShownState();
            if (state.NormalizedTime <= float.Epsilon) return 0;
            if (float.IsFinite(state.Length)) return state.NormalizedTime * state.Length;
            m_animator.GetShownClips(clipsBuffer);
            return clipsBuffer.Count > 0 ? state.NormalizedTime * clipsBuffer[0].Clip.Length : 0;
        }
    }

    public string? GetCurrentClipName() => m_animator.GetMostWeightedClipName();

    public Transform? FindTransform(string aName) => TryGetBoneTransform(aName, out Transform? bone) ? bone : null;

    /// <summary>
    /// An entry whose transform compares equal to null counts as not found, so callers need no
    /// second test.
    /// </summary>
    public bool TryGetBoneTransform(string boneName, [NotNullWhen(true)] out Transform? transform) =>
        m_dicTransforms.TryGetValue(boneName, out transform) && transform != null;

    public void OverwriteTransform(string key, Transform transform) => m_dicTransforms[key] = transform;

    /// <summary>From the end of this frame on the bone keeps this scale, whatever its clips say.</summary>
    public void SetBoneScale(string a_boneName, Vector3 a_scale)
    {
        if (!TryGetBoneTransform(a_boneName, out Transform? bone)) return;
        SetBoneWork? work = FindBoneWork(bone);
        // The work remembers the bone's scale at this moment. A second call only changes the
        // wanted scale: a bone at 1 that is set to 2 and then to 3 still goes back to 1 when
        // cleared.
        if (work is null) m_setBoneWorkList.Add(work = new SetBoneWork(bone, m_springBoneTransforms.GetValueOrDefault(a_boneName, [])));
        work.scale = a_scale;
    }

    /// <summary>Gives the bone the scale back that it had before <see cref="SetBoneScale"/>.</summary>
    public void ClearBoneScale(string boneName)
    {
        if (!TryGetBoneTransform(boneName, out Transform? bone) || FindBoneWork(bone) is not { } work) return;
        // The old scale is written at once, and the work must then leave the list, or a later
        // Apply would bring the held scale back.
        work.Apply(work.default_scale);
        m_setBoneWorkList.Remove(work);
    }

    /// <summary>For a model that is shown before its first frame: hides now what its clip hides at the start.</summary>
    public void ExecZeroFrameBoneScaleEvent()
    {
        m_animator.GetCurrentClips(0, clipsBuffer);
        AnimationClip? clip = GetMostWeightAnimationClip(clipsBuffer);
        if (clip == null) return;
        // Only events at exactly time 0 of the heaviest clip on layer 0 count. They take the usual
        // way through DoEvent, so ClearBoneScale can undo them later.
        foreach (HeroParamEvent ev in ParamEvents)
            if (ev is { time: 0, type: (int)HeroEventType.BoneScale } && ev.anim == clip.Name) DoEvent(ev);
    }

    protected override void DestructionStep()
    {
        // SetUpBones took this object out of the model's hierarchy, so it would not go when the
        // model is destroyed.
        if (m_transLookAt != null) Destroy(m_transLookAt.SceneObject);
    }

    private void SetUpBones()
    {
        m_bodyIK = GetComponent<BodyIk>();
        m_grounderIK = GetComponent<GrounderIk>();
        m_lookIK = GetComponent<LookAtIk>();
        // Both weights start from the component's own value, so the first update causes no jump.
        if (m_lookIK != null) m_lookIKWeight = m_targetLookIKWeight = m_lookIK.Weight;

        foreach (Transform bone in GetComponentsInChildren<Transform>())
        {
            // The first bone of a name wins; a later one of the same name is skipped together with
            // its springs.
            if (!m_dicTransforms.TryAdd(bone.Name, bone)) continue;
            SpringBone[] springs = bone.GetComponentsInChildren<SpringBone>();
            if (springs.Length > 0) m_springBoneTransforms[bone.Name] = springs;
        }
        // The cameras come after the bones and overwrite any bone of the same name, so events can
        // use them as a base like a bone. Outside a battle only "Camera" is entered.
        if (KyBattleController.IsValid)
        {
            AddCamera("BattleCamera", KyBattleController.GetBattleAnimationCameraTransform());
            AddCamera("Camera", KyBattleController.GetBattleCameraBaseTransform());
        }
        else if (App.MainSceneMainCamera != null) AddCamera("Camera", App.MainSceneMainCamera.Transform);

        // Detached only after the loop above, so that the target is still found by name if it was
        // part of the model.
        if (m_transLookAt != null) m_transLookAt.Parent = null;
        // Has to come last, as SetBoneScale ignores names that are not yet in the dictionary.
        foreach (DefaultBoneScaleSetting setting in m_defaultBoneSettingList) SetBoneScale(setting.boneName, setting.boneScale);
    }

    private void AddCamera(string name, Transform? camera)
    {
        if (camera != null) m_dicTransforms[name] = camera;
    }

    private SetBoneWork? FindBoneWork(Transform bone)
    {
        foreach (SetBoneWork work in m_setBoneWorkList)
            if (work.bone_trans == bone) return work;
        return null;
    }

    private void UpdateLookIK(float dt)
    {
        if (m_lookIK == null) return;
        m_lookIKWeight = IsDirectSettingLookIKWeight
            ? m_targetLookIKWeight
            : KyGameUtility.CalcInterpolation(m_lookIKWeight, m_targetLookIKWeight, KyBattleParam.HERO_LOOKIK_WEIGHT_INTER, dt);
        // The jump holds for one update; after it the weight is interpolated again until someone
        // sets the flag anew.
        IsDirectSettingLookIKWeight = false;
        m_lookIK.Weight = m_lookIKWeight;
    }

    /// <summary>A bone whose scale is held, with the springs that hang on it.</summary>
    private sealed class SetBoneWork(Transform bone, SpringBone[] springBones)
    {
        public readonly Transform bone_trans = bone;
        public readonly Vector3 default_scale = bone.LocalScale;
        public Vector3 scale;

        public void Apply(Vector3 localScale)
        {
            // The bone can be gone while its work is still listed; its springs are then left alone
            // too.
            if (bone_trans == null) return;
            bone_trans.LocalScale = localScale;
            foreach (SpringBone spring in springBones) spring.UpdateScale();
        }
    }
}

/// <summary>A scale that a bone of a model has from the start.</summary>
[TemplateRecord]
public sealed class DefaultBoneScaleSetting
{
    public string boneName = "";
    public Vector3 boneScale = Vector3.One;
}
