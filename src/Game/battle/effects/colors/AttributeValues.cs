/*
 * Holds eight variants of a value and picks one by attribute and bloom. GetValue chooses the bloom
 * half and Choose the attribute within it. The colour and gradient classes override GetValue to
 * replace an unset variant by a plain colour, whereas floats are returned as they are. The
 * material classes add a shader property and the custom data classes a particle stream.
 */
namespace Vandrix;

/// <summary>A value without an attribute and one for each of them, with bloom and without.</summary>
[TemplateRecord]
public abstract class AttributeValues<T>
{
    public T? DefaultBloom, DefaultNonBloom, FireBloom, FireNonBloom, WaterBloom, WaterNonBloom, TreeBloom, TreeNonBloom;

    /// <summary>
    /// Gives both bloom variants of an attribute the same starting value.
    /// </summary>
    protected AttributeValues(T? none, T? fire, T? water, T? tree)
    {
        DefaultBloom = DefaultNonBloom = none;
        FireBloom = FireNonBloom = fire;
        WaterBloom = WaterNonBloom = water;
        TreeBloom = TreeNonBloom = tree;
    }

    public virtual T? GetValue(EAttributeType aAttributeType, bool aIsBloom) => aIsBloom
        ? Choose(aAttributeType, DefaultBloom, FireBloom, WaterBloom, TreeBloom)
        : Choose(aAttributeType, DefaultNonBloom, FireNonBloom, WaterNonBloom, TreeNonBloom);

    /// <summary>
    /// An attribute other than these three gets the value for none.
    /// </summary>
    protected static T? Choose(EAttributeType attribute, T? none, T? fire, T? water, T? tree) => attribute switch
    {
        EAttributeType.Fire => fire,
        EAttributeType.Water => water,
        EAttributeType.Tree => tree,
        _ => none,
    };
}

/// <summary>Colours by attribute; one that is left transparent black is the attribute's plain colour.</summary>
public abstract class AttributeColors() : AttributeValues<Color>(Color.White, Color.Red, Color.Blue, Color.Green)
{
    public override Color GetValue(EAttributeType aAttributeType, bool aIsBloom)
    {
        Color color = base.GetValue(aAttributeType, aIsBloom);
        // Clear counts as unset: Water with a clear WaterBloom gives blue. Without an attribute
        // the clear colour itself comes back, as it is passed in as the value for none.
        return color == Color.Clear ? Choose(aAttributeType, color, Color.Red, Color.Blue, Color.Green) : color;
    }
}

public sealed class KyBattleFxAttributeColorSettingPropertyTargetFloat() : AttributeValues<float>(1, 1, 1, 1)
{
    public string PropertyName = "";
    private int? _PropertyID;

    /// <summary>
    /// Looked up on the first read and then kept, so PropertyName must be set before that; a later
    /// change of the name has no effect.
    /// </summary>
    public int PropertyID => _PropertyID ??= Shader.PropertyId(PropertyName);
}

public sealed class KyBattleFxAttributeColorSettingPropertyTargetColor : AttributeColors
{
    public string PropertyName = "";
    private int? _PropertyID;

    public int PropertyID => _PropertyID ??= Shader.PropertyId(PropertyName);
}

public sealed class KyBattleFxAttributeColorSettingPropertyTargetCustomDataColor : AttributeColors
{
    public ParticleCustomData CustomData;
}

public sealed class KyBattleFxAttributeColorSettingPropertyTargetCustomDataGradient() : AttributeValues<Gradient>(null, null, null, null)
{
    /// <summary>
    /// Shared by all instances, so a change to one of these gradients would show in every effect
    /// that falls back to it.
    /// </summary>
    private static readonly Gradient
        s_fire = EffectColors.Solid(Color.Red), s_water = EffectColors.Solid(Color.Blue), s_tree = EffectColors.Solid(Color.Green);

    public ParticleCustomData CustomData;

    /// <summary>An attribute without a gradient gets its plain colour.</summary>
    public override Gradient? GetValue(EAttributeType aAttributeType, bool aIsBloom)
    {
        Gradient? gradient = base.GetValue(aAttributeType, aIsBloom);
        // For no attribute the unset gradient is returned unchanged, which may be null.
        return EffectColors.IsClear(gradient) ? Choose(aAttributeType, gradient, s_fire, s_water, s_tree) : gradient;
    }
}
