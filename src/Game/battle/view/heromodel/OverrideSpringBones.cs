/*
 * Watches the state of the animator's first layer and, when it changes, switches override values
 * on the spring bones off and on. CreationStep resolves bone names and state names once into a
 * table from state hash to sets, so later edits of those names have no effect. FrameStep compares
 * hashes and calls End on the sets of the state left, then Begin on those of the state entered.
 */
namespace Vandrix;

/// <summary>Gives some spring bones other values while the animator is in certain states.</summary>
public sealed class OverrideSpringBones : Component
{
    public Animator? animator;

    /// <summary>Of two for the same state and bone the later one holds.</summary>
    public OverrideParameters[] parameters = [];

    private readonly Dictionary<int, List<OverrideParameters>> boneOverrideParameters = [];
    /// <summary>
    /// The state that FrameStep handled last; its sets are the ones to end at the next change.
    /// </summary>
    private int beforeAnimationShortNameHash = -1;

    protected override void CreationStep()
    {
        SpringBone[] bones = GetComponentsInChildren<SpringBone>(includeInactive: true);
        foreach (OverrideParameters set in parameters)
        {
            set.TargetSpringBones = Array.FindAll(bones, bone => set.targets.Contains(bone.Name));
            foreach (int state in set.animationStateNameList.Select(Animator.StringToHash))
            {
                boneOverrideParameters.TryAdd(state, []);
                boneOverrideParameters[state].Add(set);
            }
        }
    }

    protected override void FrameStep()
    {
        if (animator == null) return;
        int state = animator.GetCurrentState(0).ShortNameHash;
        if (state == beforeAnimationShortNameHash) return;
        // Ending comes first because End clears every override on its bones. In the other order, a
        // bone that both states share would lose the values just given to it.
        if (boneOverrideParameters.TryGetValue(beforeAnimationShortNameHash, out List<OverrideParameters>? left))
            foreach (OverrideParameters set in left) set.End();
        beforeAnimationShortNameHash = state;
        if (boneOverrideParameters.TryGetValue(state, out List<OverrideParameters>? entered))
            foreach (OverrideParameters set in entered) set.Begin();
    }

    /// <summary>Values for the bones of certain names, in the states of certain names.</summary>
    [TemplateRecord]
    public sealed class OverrideParameters
    {
        public string[] targets = [];
        public List<string> animationStateNameList = [];
        public SpringBone.OverrideVector3Parameter boneAxis = new() { overrideParameter = Vector3.UnitY };
        public SpringBone.OverrideFloatParameter radius = new() { overrideParameter = 0.5f };
        public SpringBone.OverrideFloatParameter stiffnessForce = new() { overrideParameter = 0.2f };
        public SpringBone.OverrideFloatParameter dragForce = new() { overrideParameter = 0.1f };
        public SpringBone.OverrideVector3Parameter springForce = new() { overrideParameter = new Vector3(0, -0.05f, 0) };
        [NotInTemplate] public SpringBone[] TargetSpringBones = [];

        public string[] Targets => targets;
        public List<string> SerializedAnimationStateNameList => animationStateNameList;

        /// <summary>
        /// Copies the in-use flags along with the values. A later set for the same bone therefore
        /// replaces all five: if the earlier one overrides the radius and the later one does not
        /// use it, the bone falls back to its own radius.
        /// </summary>
        public void Begin()
        {
            foreach (SpringBone bone in TargetSpringBones)
            {
                boneAxis.CopyTo(bone.OverrideBoneAxis);
                radius.CopyTo(bone.OverrideRadius);
                stiffnessForce.CopyTo(bone.OverrideStiffnessForce);
                dragForce.CopyTo(bone.OverrideDragForce);
                springForce.CopyTo(bone.OverrideSpringForce);
            }
        }

        /// <summary>
        /// Only the flags are cleared; the bone's own fields were never written, so they count
        /// again at once.
        /// </summary>
        public void End()
        {
            foreach (SpringBone bone in TargetSpringBones) bone.SetAllIsOverrideUse(false);
        }
    }
}
