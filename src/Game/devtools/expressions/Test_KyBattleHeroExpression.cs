/*
 * Turns destination bones by the mixed angles of one or two source bones, and reports the values
 * in the log and on labels. AfterFrameStep goes through constraintSettingsList and skips entries
 * without a source or a destination; Apply reads the angles, passes them through Mix and
 * Distribute of KyBattleHeroExpression and sets the bone's local rotation. The order of the list
 * matters, since a later constraint can read a bone that an earlier one has just turned. The
 * constraints share one timer for the labels.
 */
using System.Globalization;

namespace Vandrix;

/// <summary>Tries constraints for a hero's face: turns bones by the turns of others, and shows both.</summary>
public sealed partial class Test_KyBattleHeroExpression : Component
{
    /// <summary>The oldest conversions go.</summary>
    private const int MostConversions = 1000;

    public List<KyBattleHeroExpression.ConstraintSettings> constraintSettingsList = [];
    public TextLabel? src1Tmp, src2Tmp, dstTmp;

    /// <summary>In seconds; it grows with each constraint.</summary>
    public float elapsedTime, timeToLog = 0.5f;
    public List<EulerAngleData> eulerAngleDataList = [];

    /// <summary>The other angles that lead to the same rotation.</summary>
    public static Vector3 GetSameRotationEulerAngles(Vector3 angles) =>
        new(Normalize(180 - angles.X), Normalize(angles.Y + 180), Normalize(angles.Z + 180));

    /// <summary>Below -360 it stays negative.</summary>
    public static float Normalize(float x) => (x > 0 ? x : x + 360) % 360;

    /// <inheritdoc cref="KyBattleHeroExpression.Clamp"/>
    public static float Clamp(float val, float min, float max) => KyBattleHeroExpression.Clamp(val, min, max);

    protected override void AfterFrameStep()
    {
        foreach (KyBattleHeroExpression.ConstraintSettings settings in constraintSettingsList)
            if ((settings.SrcObject1 != null || settings.SrcObject2 != null) && settings.DstObject != null)
                Apply(settings, settings.DstObject);
    }

    private void Apply(KyBattleHeroExpression.ConstraintSettings settings, Transform bone)
    {
        Vector3 first = settings.SrcObject1 == null ? default : GetInspectorRotationValueMethod(settings.SrcObject1);
        if (settings.SrcObject1 != null) LogSource(settings.SrcObject1, first);
        // The second source is read only when the settings ask for two, even if a bone is set. A
        // source that is not read counts as zero angles, so Mix still gets two vectors.
        Vector3 second = settings.SrcObjectCount == KyBattleHeroExpression.SrcCount.Two && settings.SrcObject2 != null
            ? GetInspectorRotationValueMethod(settings.SrcObject2)
            : default;

        // This comes before the rotation is set, so the log shows the destination as it was. The
        // reading also adds to eulerAngleDataList.
        LogDestination(bone, GetInspectorRotationValueMethod(bone));
        Vector3 angles = KyBattleHeroExpression.Distribute(settings, KyBattleHeroExpression.Mix(settings, first, second));
        bone.LocalRotation = Maths.Euler(angles);
        Log.Info($"    final : DstObject.localRotation == {Text(bone.LocalRotation)}");
        Log.Info($"        mixRot == {Text(angles)}");

        // With five constraints and frames of 0.02 seconds this grows by 0.1 a frame, so the
        // labels change about every five frames instead of every 25. The constraint that reaches
        // the limit is the one whose values are shown.
        elapsedTime += Time.Delta;
        if (elapsedTime < timeToLog) return;
        elapsedTime = 0;
        Show(src1Tmp, settings.SrcObject1, first);
        Show(src2Tmp, settings.SrcObject2, second);
        Show(dstTmp, bone, angles);
    }

    private static void Show(TextLabel? label, Transform? bone, Vector3 angles)
    {
        if (label != null && bone != null)
            label.Text = string.Create(CultureInfo.InvariantCulture, $"{bone.Name}\n  x= {angles.X}, y= {angles.Y}, z= {angles.Z}");
    }

    private static void LogSource(Transform bone, Vector3 shown)
    {
        Vector3 angles = Rounded(bone.LocalEulerAngles, 100);
        Quaternion turn = Rounded(bone.LocalRotation, 10000);
        Log.Info($"srcRot1 == {bone.Name}");
        Log.Info($"    localEulerAngles == {Text(angles)} :  (  {Text(GetSameRotationEulerAngles(angles))} )  : quat == {Text(turn)}");
        Log.Info($"    srcRot1          == {Text(shown)}");
    }

    private static void LogDestination(Transform bone, Vector3 shown)
    {
        // Left unrounded, unlike the source's angles, so these digits can differ slightly from the
        // converted ones, which start from hundredths.
        Vector3 angles = bone.LocalEulerAngles;
        Log.Info($"<color=red>DstObject == {bone.Name}</color>");
        Log.Info($"    <color=red>localEulerAngles == {Text(angles)} : (  {Text(GetSameRotationEulerAngles(angles))} )  : quat == "
            + $"{Text(bone.LocalRotation)}</color>");
        Log.Info($"    <color=red>dstRot          == {Text(shown)}</color>");
    }

    /// <summary>
    /// The invariant culture keeps a point as the decimal sign, so the commas only separate values.
    /// </summary>
    private static string Text(Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"{v.X}, {v.Y}, {v.Z}");
    private static string Text(Quaternion q) => string.Create(CultureInfo.InvariantCulture, $"{q.X}, {q.Y}, {q.Z}, {q.W}");

    /// <summary>
    /// The second argument is the number of steps in one unit: with 100, 12.346 becomes 1234.6,
    /// then 1235, then 12.35. An exact half goes to the even neighbour.
    /// </summary>
    private static float Rounded(float value, float steps) => MathF.Round(value * steps) / steps;
    private static Vector3 Rounded(Vector3 v, float steps) => new(Rounded(v.X, steps), Rounded(v.Y, steps), Rounded(v.Z, steps));

    /// <summary>
    /// The result may no longer have a length of exactly one, so use it for comparing and logging
    /// and not for turning a bone.
    /// </summary>
    private static Quaternion Rounded(Quaternion q, float steps) =>
        new(Rounded(q.X, steps), Rounded(q.Y, steps), Rounded(q.Z, steps), Rounded(q.W, steps));
}
