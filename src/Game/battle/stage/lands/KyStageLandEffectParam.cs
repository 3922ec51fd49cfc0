namespace Vandrix;

/// <summary>Another colour that the key of a free land has for a while.</summary>
public sealed class KyStageLandEffectParam
{
    public const int Stain = 1;

    /// <summary>From 1: which of the special materials.</summary>
    public int effectType;

    /// <summary>Seconds.</summary>
    public float validTime, elapsedTime;
    public KyStageLandFxKeyColor? stageLandFxKeyColorLink;
}
