namespace Vandrix;

/// <summary>A range for each part of a vector.</summary>
[TemplateRecord]
public sealed class MinMaxVector3
{
    public Vector3 Min;
    public Vector3 Max;

    public Vector3 EvaluateRandom() => RandomEx.Range(Min, Max);
}
