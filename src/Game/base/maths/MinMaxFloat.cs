/*
 * Draws random numbers between two bounds and limits given ones to them.
 */
namespace Vandrix;

/// <summary>A range of numbers.</summary>
[TemplateRecord]
public sealed class MinMaxFloat
{
    public float Min;
    public float Max;

    public float EvaluateRandom() => Randoms.Range(Min, Max);
    /// <summary>
    /// NaN fails both comparisons and comes back unchanged.
    /// </summary>
    public float Clamp(float value) => value < Min ? Min : value > Max ? Max : value;
}
