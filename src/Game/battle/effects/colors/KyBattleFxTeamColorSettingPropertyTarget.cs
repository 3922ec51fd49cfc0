/*
 * Writes a team's values into the materials and particle systems of one branch. Collect has to run
 * first, since Adapt only walks the lists that it fills. Each value class picks its variant by
 * group and bloom through TeamValues; those for materials add a shader property, those for
 * particles a custom stream. Only gradients fall back to a plain team colour when they are unset.
 */
namespace Vandrix;

/// <summary>A branch of an effect with the values that it takes from its team.</summary>
public sealed class KyBattleFxTeamColorSettingPropertyTarget : EffectColorTarget
{
    public KyBattleFxTeamColorSettingPropertyTargetFloat[] FloatValueList = [];
    public KyBattleFxTeamColorSettingPropertyTargetColor[] ColorValueList = [];
    public KyBattleFxTeamColorSettingPropertyTargetCustomDataColor[] CustomDataColorList = [];
    public KyBattleFxTeamColorSettingPropertyTargetCustomDataGradient[] CustomDataGradientList = [];

    /// <summary>
    /// Collect gathers no materials while this is false. A further list of material values must be
    /// counted here too, or a branch that has only such values would never receive them.
    /// </summary>
    protected override bool HasMaterialValues => FloatValueList.Length + ColorValueList.Length > 0;

    internal void Adapt(EGroupId group, bool isBloom)
    {
        foreach (Material material in TargetMaterialList)
        {
            foreach (var value in FloatValueList) material.SetFloat(value.PropertyID, value.GetValue(group, isBloom));
            foreach (var value in ColorValueList) material.SetColor(value.PropertyID, value.GetValue(group, isBloom));
        }
        foreach (ParticleSystem particle in TargetParticleList)
        {
            foreach (var value in CustomDataColorList) particle.SetCustom(value.CustomData, value.GetValue(group, isBloom));
            // Comes after the colours, which clear the gradient of their stream; for a stream
            // named in both lists the gradient is what remains.
            foreach (var value in CustomDataGradientList) particle.SetCustom(value.CustomData, value.GetValue(group, isBloom));
            var edge = particle.GetComponent<TeamEdge>();
            // Only particle systems that carry a TeamEdge take this step, and it depends on the
            // group but not on bloom.
            if (edge != null) edge.Adapt(group);
        }
    }
}

/// <summary>A value for nobody and one for each team, with bloom and without.</summary>
[TemplateRecord]
public abstract class TeamValues<T>
{
    public T? DefaultBloom, DefaultNonBloom, BlueBloom, BlueNonBloom, RedBloom, RedNonBloom;

    /// <summary>
    /// Groups other than blue and red get the default pair: red without bloom gives RedNonBloom, an
    /// unlisted group DefaultNonBloom.
    /// </summary>
    public virtual T? GetValue(EGroupId aGroupId, bool aIsBloom) => aGroupId switch
    {
        EGroupId.Blue => aIsBloom ? BlueBloom : BlueNonBloom,
        EGroupId.Red => aIsBloom ? RedBloom : RedNonBloom,
        _ => aIsBloom ? DefaultBloom : DefaultNonBloom,
    };
}

/// <summary>The same for a property of materials.</summary>
public abstract class TeamPropertyValues<T> : TeamValues<T>
{
    public string PropertyName = "";
    private int? _PropertyID;

    /// <summary>
    /// The name is resolved once, on the first read, and the result is kept for this object, so
    /// that Adapt doesn't look it up for every material.
    /// </summary>
    public int PropertyID => _PropertyID ??= Shader.PropertyId(PropertyName);
}

/// <summary>
/// Has no preset values and no fallback: a variant that is left alone is written to the material as
/// 0.
/// </summary>
public sealed class KyBattleFxTeamColorSettingPropertyTargetFloat : TeamPropertyValues<float>;

public sealed class KyBattleFxTeamColorSettingPropertyTargetColor : TeamPropertyValues<Color>;

public sealed class KyBattleFxTeamColorSettingPropertyTargetCustomDataColor : TeamValues<Color>
{
    public ParticleCustomData CustomData;

    /// <summary>
    /// These presets are only starting values. GetValue isn't overridden here, so a colour that is
    /// set to transparent black stays so and doesn't turn into the team's colour.
    /// </summary>
    public KyBattleFxTeamColorSettingPropertyTargetCustomDataColor()
    {
        DefaultBloom = DefaultNonBloom = Color.White;
        BlueBloom = BlueNonBloom = Color.Blue;
        RedBloom = RedNonBloom = Color.Red;
    }
}

public sealed class KyBattleFxTeamColorSettingPropertyTargetCustomDataGradient : TeamValues<Gradient>
{
    /// <summary>
    /// One pair for all instances; it is handed out directly and must not be altered by whoever
    /// receives it.
    /// </summary>
    private static readonly Gradient s_blue = EffectColors.Solid(Color.Blue), s_red = EffectColors.Solid(Color.Red);

    public ParticleCustomData CustomData;

    /// <summary>A team without a gradient gets its plain colour.</summary>
    public override Gradient? GetValue(EGroupId aGroupId, bool aIsBloom)
    {
        Gradient? gradient = base.GetValue(aGroupId, aIsBloom);
        // A gradient counts as unset if it is null or if all its alpha keys are 0 and all its
        // colour keys black. Black keys with a single alpha above 0 are therefore kept as a real
        // choice.
        if (!EffectColors.IsClear(gradient)) return gradient;
        // Without a team there is no plain colour to use, so the unset gradient, possibly null,
        // goes back as it is.
        return aGroupId switch { EGroupId.Blue => s_blue, EGroupId.Red => s_red, _ => gradient };
    }
}
