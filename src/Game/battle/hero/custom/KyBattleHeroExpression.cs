namespace Vandrix;

/// <summary>Turns bones of a model after others, when the animation has been applied.</summary>
[StepOrder(100)]
public sealed class KyBattleHeroExpression : Component
{
    public List<ConstraintSettings> constraintSettingsList = [];

    public enum SrcCount { One = 0, Two = 1 }
    public enum ConstraintCompareType { Max = 0, Min = 1 }
    public enum ConstraintAxis { None = 0, DstX = 1, DstY = 2, DstZ = 3 }

    /// <summary>Each angle from 0 to below 360.</summary>
    public static Vector3 GetInspectorRotationValueMethod(Transform transform) => transform.LocalEulerAngles;

    /// <summary>Limits that are the wrong way round are no mistake: the lower one is asked first.</summary>
    public static float Clamp(float val, float min, float max) => val < min ? min : MathF.Min(val, max);

    protected override void AfterFrameStep()
    {
        foreach (ConstraintSettings setting in constraintSettingsList)
        {
            if (setting.DstObject == null || (setting.SrcObject1 == null && setting.SrcObject2 == null)) continue;

            setting.DstObject.LocalRotation = Maths.Euler(Distribute(setting, SourceAngles(setting)));
        }
    }

    /// <summary>What one source says, or the larger or smaller angles of two.</summary>
    internal static Vector3 Mix(ConstraintSettings setting, Vector3 first, Vector3 second)
    {
        if (setting.SrcObjectCount == SrcCount.One || setting.SrcObject2 == null) return first;
        if (setting.SrcObject1 == null) return second;
        return setting.CompareType == ConstraintCompareType.Max ? Vector3.Max(first, second) : Vector3.Min(first, second);
    }

    /// <summary>The sources' angles, each on the axis that gets it.</summary>
    internal static Vector3 Distribute(ConstraintSettings setting, Vector3 angles)
    {
        Vector3 source = angles + setting.DstRotationOffset, result = Vector3.Zero;
        Place(setting, setting.ConstraintSrcX, setting.InvertRotX ? -source.X : source.X, ref result);
        Place(setting, setting.ConstraintSrcY, setting.InvertRotY ? -source.Y : source.Y, ref result);
        Place(setting, setting.ConstraintSrcZ, setting.InvertRotZ ? -source.Z : source.Z, ref result);
        return result;
    }

    private static Vector3 SourceAngles(ConstraintSettings setting) => Mix(
        setting,
        setting.SrcObject1 == null ? Vector3.Zero : GetInspectorRotationValueMethod(setting.SrcObject1),
        setting.SrcObject2 == null ? Vector3.Zero : GetInspectorRotationValueMethod(setting.SrcObject2));

    private static void Place(ConstraintSettings setting, ConstraintAxis axis, float angle, ref Vector3 result)
    {
        if (axis == ConstraintAxis.None) return;

        int index = axis - ConstraintAxis.DstX;
        result[index] = Clamp(angle, setting.DstRotationMinLimit[index], setting.DstRotationMaxLimit[index]);
    }

    /// <summary>One bone that follows one or two others. Angles are in degrees.</summary>
    [TemplateRecord]
    public sealed class ConstraintSettings
    {
        public SrcCount SrcObjectCount;
        public ConstraintCompareType CompareType;
        /// <summary>Where each angle of the source goes.</summary>
        public ConstraintAxis ConstraintSrcX, ConstraintSrcY, ConstraintSrcZ;
        public Transform? SrcObject1, SrcObject2, DstObject;
        public Vector3 DstRotationMinLimit = new(-180), DstRotationMaxLimit = new(180);
        /// <summary>Added to the source's angles.</summary>
        public Vector3 DstRotationOffset;
        public bool InvertRotX, InvertRotY, InvertRotZ;
    }
}
