/*
 * Converts a bone's local rotation into signed angles, which Apply then mixes.
 * GetInspectorRotationValueMethod rounds the rotation, returns early at a gimbal lock, and
 * otherwise decides between the two sets of angles before ShownX and ShownAbout work out the
 * single values. Note keeps each converted result in eulerAngleDataList. The region labels only go
 * to the log and do not affect the angles.
 */
namespace Vandrix;

// A rotation has two sets of angles, and an editor shows the one that it was given. Which one that was, the rotation's sign tells.
public sealed partial class Test_KyBattleHeroExpression
{
    /// <summary>A bone's angles as an editor shows them: with a sign, and not always the smaller ones.</summary>
    public Vector3 GetInspectorRotationValueMethod(Transform bone)
    {
        // Rounding removes small float noise, which would defeat the exact comparisons in
        // IsGimbalLocked.
        Vector3 angles = Rounded(bone.LocalEulerAngles, 100);
        Quaternion turn = Rounded(bone.LocalRotation, 1000);
        bool isUpright = bone.TransformDirection(Vector3.UnitY).Y >= 0;
        LogFlags(bone, angles, turn, isUpright);
        if (IsGimbalLocked(angles, turn))
        {
            Log.Warning("        GimbalLock...");
            return angles;
        }

        // A quaternion and its negative are the same rotation, so a negative product means that
        // the bone holds the opposite sign from the one its signed angles give. That is read as
        // the other set: (10, 30, 40) becomes (170, -150, -140), and otherwise it stays as it is.
        bool isOther = Quaternion.Dot(turn, Maths.Euler(Signed(angles.X), Signed(angles.Y), Signed(angles.Z))) < 0;
        float x = ShownX(angles.X, isOther, isUpright), y = ShownAbout(angles.Y, isOther, isUpright ? "y0-1" : "Approximately 180  y56-1");
        float z = IsSame(turn.Y, turn.Z) || IsSame(angles.Y, angles.Z)
            ? Labelled(y, isUpright ? "y == z z80-1" : "Approximately y == z z90-1")
            : ShownAbout(angles.Z, isOther, isUpright ? "0 or 180 z0-1" : "Approximately  0 / 180  z91-1");
        Note(bone, angles, new Vector3(x, y, z));
        return new Vector3(x, y, z);
    }

    /// <summary>
    /// A turn of 90 degrees about X has equal X and W and meets the first test; one of -90 has
    /// opposite X and W and meets the second.
    /// </summary>
    private static bool IsGimbalLocked(Vector3 angles, Quaternion q) =>
        (q.Z == -q.Y && q.X == q.W) || (q.W == -q.X && q.Y == q.Z) || Math.Abs(angles.X) == 90;

    /// <summary>
    /// The tolerance grows with the values, to about 0.00018 near 180. The tiny second term lets
    /// two zeros count as the same, since the comparison is strict.
    /// </summary>
    private static bool IsSame(float a, float b) =>
        Math.Abs(a - b) < Math.Max(0.000001f * Math.Max(Math.Abs(a), Math.Abs(b)), 8 * float.Epsilon);

    private static float ShownX(float x, bool isOther, bool isUpright)
    {
        // An X strictly between 90 and 270 is returned as it is, whatever the sign said. Outside
        // that, 350 becomes -10, or -170 for the other set.
        if (x is > 90 and < 270) return x;
        string region = x <= 90 ? isUpright ? "0 以上 90 以下 x1-1" : "x51-1" : isUpright ? "270 以上 360 以下 x10-1" : "x61-1";
        return Labelled(isOther ? 180 - x : Signed(x), region);
    }

    /// <param name="flat">what is logged for an angle that only turns back</param>
    private static float ShownAbout(float angle, bool isOther, string flat)
    {
        // Both 0 and 180 come out as 0, whatever isOther says. Any other angle depends on it: 350
        // becomes 170 with it and -10 without.
        if (IsSame(angle, 180) || IsSame(angle, 0)) return Labelled(angle >= 180 ? angle - 180 : angle, flat);
        return isOther ? angle - 180 : Signed(angle);
    }

    private static float Signed(float angle) => angle > 180 ? angle - 360 : angle;

    private static float Labelled(float angle, string label)
    {
        Log.Info("        " + label);
        return angle;
    }

    private static void LogFlags(Transform bone, Vector3 angles, Quaternion turn, bool isUpright)
    {
        string colour = bone.Name.Contains("_Dst", StringComparison.Ordinal) ? "red" : "white";
        string head = $"<color={colour}>{bone.Name} : Vector3.Dot(transform.up, Vector3.up)";
        if (isUpright) Log.Info($"{head} TRUE</color>");
        else Log.Warning($"{head} False</color>");
        bool isRight = bone.TransformDirection(Vector3.UnitX).X >= 0, isForward = bone.TransformDirection(Vector3.UnitZ).Z >= 0;
        Log.Info($"<color={colour}>up >= 0f == {isUpright} : right >= 0f == {isRight} : forward >= 0f == {isForward}"
            + $" : quat == {IsSame(turn.Y, turn.Z)} : eluer == {IsSame(angles.Y, angles.Z)}</color>");
    }

    private void Note(Transform bone, Vector3 angles, Vector3 shown)
    {
        // One constraint can add three entries a frame, two sources and the destination, so the
        // list covers only a short time. Gimbal-locked readings return earlier and leave no entry.
        if (eulerAngleDataList.Count == MostConversions) eulerAngleDataList.RemoveAt(0);
        eulerAngleDataList.Add(new EulerAngleData
        {
            BaseTransform = bone,
            BaseLocalEulerAngleX = angles.X,
            BaseLocalEulerAngleY = angles.Y,
            BaseLocalEulerAngleZ = angles.Z,
            ConvetLocalEulerAngleX = shown.X,
            ConvetLocalEulerAngleY = shown.Y,
            ConvetLocalEulerAngleZ = shown.Z,
        });
    }
}
