/*
 * Changes a hero's model on command: it hides or pins bones, switches parts, sets animator
 * parameters and writes colours into materials. Hiding a bone has an effect that must be undone
 * later: InvisibleBone scales it to zero and counts a holder in m_hiddenBones, ReleaseBone counts
 * down after the wait, and DisablingStep restores whatever is left. Bone names for hiding come
 * from m_transDic, which StartStep fills, so until then InvisibleBone does nothing.
 */
namespace Vandrix;

public sealed partial class KyBattleHeroCustom
{
    /// <summary>
    /// Turns a clip's frame counts into seconds: 45 frames hide a bone for 1.5 seconds.
    /// </summary>
    private const float ClipFramesPerSecond = 30;

    /// <summary>The scale that each hidden bone gets back, and how many commands still hide it.</summary>
    private readonly Dictionary<Transform, (Vector3 Scale, int Holders)> m_hiddenBones = [];
    /// <summary>
    /// Filled by SetRim on first use, and looked up again if the renderer is gone.
    /// </summary>
    private SkinnedMeshRenderer? mainRendererCache;

    private void InvisibleBone(string[] texts, float[] floats)
    {
        if (texts is not [string name, ..] || floats is not [float frames, ..] || !m_transDic.TryGetValue(name, out Transform? bone))
            return;
        (Vector3 scale, int holders) = m_hiddenBones.GetValueOrDefault(bone, (bone.LocalScale, 0));
        // The scale is taken from the bone only if it has no entry yet. A bone already hidden has
        // scale zero, and storing that would lose the real one. A second overlapping command thus
        // keeps the first scale and raises the holders to 2.
        m_hiddenBones[bone] = (scale, holders + 1);
        bone.LocalScale = Vector3.Zero;
        this.CallAfterTime(frames / ClipFramesPerSecond, () => ReleaseBone(bone));
    }

    private void ReleaseBone(Transform bone)
    {
        // The entry is taken out and put back with one holder fewer while others remain. With 2
        // holders the first release leaves the bone hidden and the second restores it.
        m_hiddenBones.Remove(bone, out (Vector3 Scale, int Holders) hidden);
        if (hidden.Holders > 1) m_hiddenBones[bone] = (hidden.Scale, hidden.Holders - 1);
        else if (bone != null) bone.LocalScale = hidden.Scale;
    }

    /// <summary>The waits end with the component, and must leave no bone hidden.</summary>
    protected override void DisablingStep()
    {
        foreach ((Transform bone, (Vector3 scale, _)) in m_hiddenBones)
            if (bone != null) bone.LocalScale = scale;
        m_hiddenBones.Clear();
        // Goes together with the clearing above: a release that still ran would find no entry, get
        // a default scale of zero and flatten the bone.
        StopAllRoutines();
    }

    private static void FixBones(KyBattleHeroControl control, string[] names)
    {
        KyBattleHeroAnimation bones = control.Hero.HeroAnimation;
        Transform? reference = bones.FindTransform("Character1_Reference");
        if (reference == null) return;
        foreach (string name in names)
        {
            if (!bones.TryGetBoneTransform(name, out Transform? bone)) continue;
            // A repeated command reuses the keeper that is already on the bone and captures the
            // pose afresh.
            var keeper = bone.SceneObject.GetOrAddComponent<KyBattleFxFixBoneTransform>();
            keeper.ReferenceTransform = reference;
            // The capture comes after the reference is set and before the keeper is enabled, so
            // the keeper starts from the present pose.
            keeper.CaptureCurrentTransform();
            keeper.Enabled = true;
        }
    }

    private static void UnfixBones(KyBattleHeroControl control, string[] names)
    {
        // The keeper is switched off but stays on the bone, ready for the next FixBones.
        foreach (string name in names)
            if (control.Hero.HeroAnimation.TryGetBoneTransform(name, out Transform? bone))
                With(bone.GetComponent<KyBattleFxFixBoneTransform>(), static keeper => keeper.Enabled = false);
    }

    private static void SetActive(KyBattleHeroControl control, string[] names, int[] flags)
    {
        // Inactive parts are included, or a part that was switched off could not be found to
        // switch on again.
        Transform[] parts = control.GetComponentsInChildren<Transform>(includeInactive: true);
        // Names and flags pair by index, and a name without a flag is switched off: names A, B
        // with the single flag 1 show A and hide B. All parts that bear the name are switched.
        for (int i = 0; i < names.Length; i++)
            foreach (Transform part in parts)
                if (part.Name == names[i]) part.SceneObject.SetActive(i < flags.Length && flags[i] != 0);
    }

    private static void SetAnimatorParameter(KyBattleHeroControl control, string[] names, int[] ints, float[] floats)
    {
        Animator animator = control.Hero.animator!;
        for (int i = 0; i < names.Length; i++)
        {
            // Ints win when there are as many as names, then floats by the same test. If neither
            // count fits, nothing is set.
            if (ints.Length == names.Length) SetParameter(animator, names[i], ints[i]);
            else if (floats.Length == names.Length) animator.SetFloat(names[i], floats[i]);
        }
    }

    /// <summary>A flag can only be set this way, whatever the value.</summary>
    private static void SetParameter(Animator animator, string name, int value)
    {
        // The prefix picks the kind of parameter. With trg_ a value of 0 resets the trigger and
        // another sets it. A name with neither prefix is an integer.
        if (name.StartsWith("bool_", StringComparison.Ordinal)) animator.SetBool(name, true);
        else if (!name.StartsWith("trg_", StringComparison.Ordinal)) animator.SetInteger(name, value);
        else if (value != 0) animator.SetTrigger(name);
        else animator.ResetTrigger(name);
    }

    private void ChangeMesh(string[] texts)
    {
        if (meshSelector != null && texts is [string name, ..]) meshSelector.ChangeMesh(name);
    }

    /// <summary>
    /// Reads four floats without a test, so callers check the count first.
    /// </summary>
    private static Color ColorOf(float[] floats) => new(floats[0], floats[1], floats[2], floats[3]);

    private void ChangeColor(float[] floats)
    {
        if (colorChanger == null) return;
        // The patterns match exact lengths of six, five or four floats, and another count changes
        // nothing. Four floats carry no time, so 0 seconds is passed.
        switch (floats)
        {
            case [_, _, _, _, float seconds, float emission]: colorChanger.SetColor(ColorOf(floats), 1, seconds, emission, false); break;
            case [_, _, _, _, float seconds]: colorChanger.SetColor(ColorOf(floats), 1, seconds, false); break;
            case [_, _, _, _]: colorChanger.SetColor(ColorOf(floats), 1, 0, false); break;
        }
    }

    private static KyBattleFxHeroExecSkillAura? AuraOf(KyBattleHeroControl control) =>
        control.BattlePlayer.m_battlePlayerEffectHolder.m_battleFxHeroExecSkillAura;

    private static void SetOutlineColor(KyBattleHeroControl control, float[] floats)
    {
        KyBattleFxHeroExecSkillAura? aura = AuraOf(control);
        if (aura != null && floats.Length >= 4) aura.SetHeroOutLineColor(ColorOf(floats));
    }

    /// <summary>
    /// A missing renderer gives an empty sequence, so callers can loop without a test. OfType also
    /// drops empty material slots.
    /// </summary>
    private static IEnumerable<Material> MaterialsOf(SkinnedMeshRenderer? renderer) =>
        renderer == null ? [] : renderer.Materials.OfType<Material>();

    /// <summary>
    /// Binds the command to one level, so a clip can send a colour for each and only the matching
    /// one is applied. The level is read when the command runs.
    /// </summary>
    private static DgCustomFunc ChangeOutlineColorAt(int qualityLevel) => (control, _, _, floats) =>
    {
        if (KyConfigParam.QualityLevel == qualityLevel) ChangeOutlineColor(control, floats);
    };

    private static void ChangeOutlineColor(KyBattleHeroControl control, float[] floats)
    {
        if (floats.Length < 4) return;
        foreach (Material material in MaterialsOf(control.Hero.GetSkinnedMeshRenderer()))
            material.SetColor("_OutlineColor", ColorOf(floats));
    }

    private static void OffsetShadow(KyBattleHeroControl control, float[] floats)
    {
        if (floats is not [float x, float y, ..]) return;
        foreach (Material material in MaterialsOf(control.Hero.GetSkinnedMeshRenderer()))
        {
            material.SetFloat("_X_Offset", x);
            material.SetFloat("_Y_Offset", y);
        }
    }

    /// <param name="texts">"SkipInAnimationTransition" or anything else, then the clip that must be showing</param>
    private void SetRimLighting(KyBattleHeroControl control, string[] texts, float[] floats)
    {
        if (floats is not [_, _, _, float alpha, float min, float max, float exposure, ..]) return;
        Animator animator = control.Hero.animator!;
        if (texts is ["SkipInAnimationTransition", ..] && animator.IsInTransition(0)) return;
        if (texts is [_, string clip, ..] && clip != animator.GetMostWeightedClipName()) return;
        // Exposure counts in doublings: 2 makes the colour four times as strong, -1 halves it.
        // Alpha is put back afterwards so that the exposure does not scale it.
        SetRim(control, (ColorOf(floats) * MathF.Pow(2, exposure)) with { A = alpha }, min, max);
    }

    private void SetRim(KyBattleHeroControl control, Color color, float min, float max)
    {
        if (mainRendererCache == null) mainRendererCache = control.GetComponentInChildren<SkinnedMeshRenderer>();
        foreach (Material material in MaterialsOf(mainRendererCache))
        {
            material.SetColor("_RimColor", color);
            material.SetFloat("_RimMin", min);
            material.SetFloat("_RimMax", max);
        }
    }
}
