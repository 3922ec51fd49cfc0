namespace Vandrix;

[Flags]
public enum FollowFlag { None = 0, X = 1, Y = 2, Z = 4, XZ = 5, All = 7 }

/// <summary>What an attached effect lags behind, and how. Effects that were copied from each other share it.</summary>
[TemplateRecord]
public sealed class FollowParam
{
    public Transform? followTransform;

    /// <summary>The part of the gap that a second closes; 0 closes it at once.</summary>
    public float followInter;
    public FollowFlag flag;
    public bool isIgnoreTimeScale = true;

    /// <summary>The effect lies on the floor below.</summary>
    public bool isFloorTracking;
}
