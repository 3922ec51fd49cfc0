/*
 * Carries the settings for a guard effect: its name, bone, offsets and scales. Initialize has to
 * run before the bone or a costume's scale is asked for, since it looks the bone up by name and
 * stores the variation that GetScaleOffset compares. CopyParam hands the settings, with that
 * variation, to another instance.
 */
namespace Vandrix;

/// <summary>Tells which effect shows a hero's guard, and where on its model.</summary>
public sealed class KyBattleFxGuard : Component
{
    public string BaseBoneName = "", EffectName = "";
    public Vector3 PositionOffset, RotationOffset, ScaleOffset = Vector3.One;
    public float ParticleScale = 1;
    public bool IsAttach = true;
    public HeroAttachType AttachType;

    /// <summary>Other scales for some costumes.</summary>
    public List<OverrideParameter> OverrideParameters = [];
    [NotInTemplate] public Transform? BaseBone;

    private int variationNum;

    public void Initialize(int variationNum)
    {
        BaseBone = YbUtility.GetSceneObjectTransform(Transform, BaseBoneName);
        this.variationNum = variationNum;
    }

    /// <summary>
    /// The first entry for the current variation wins. With entries for 2 and 5 and variation 3
    /// none is found, and ScaleOffset holds.
    /// </summary>
    public Vector3 GetScaleOffset() => OverrideParameters.Find(other => other.Variation == variationNum)?.Scale ?? ScaleOffset;

    /// <summary>All but the bone itself; both share the list.</summary>
    public void CopyParam(KyBattleFxGuard? aDst)
    {
        if (aDst == null) return;
        aDst.BaseBoneName = BaseBoneName;
        aDst.EffectName = EffectName;
        aDst.PositionOffset = PositionOffset;
        aDst.RotationOffset = RotationOffset;
        aDst.ScaleOffset = ScaleOffset;
        aDst.ParticleScale = ParticleScale;
        aDst.IsAttach = IsAttach;
        aDst.AttachType = AttachType;
        aDst.OverrideParameters = OverrideParameters;
        aDst.variationNum = variationNum;
    }

    [TemplateRecord]
    public sealed class OverrideParameter
    {
        public int Variation;
        public Vector3 Scale = Vector3.One;
    }
}
