namespace Vandrix.ContentTool;

public sealed partial class Figure
{
    private const float Up = 0.7071f;

    /// <summary>Both sides, or the one that the option "only" names.</summary>
    private static IEnumerable<(string Name, float Sign)> SidesOf(RecipeLine line) =>
        line.Text("only", "") is var only && only == "" ? Rig.Sides
            : Rig.Sides.Where(side => side.Name.Equals(only, StringComparison.OrdinalIgnoreCase));

    /// <summary>A sleeve or a bare arm through girths at places from 0 (shoulder) to 1 (wrist).</summary>
    private void Arm(string side, float s, float cap, params ReadOnlySpan<(float At, float Girth, Paint Paint)> places)
    {
        var rings = new Ring[places.Length];
        for (int i = 0; i < places.Length; i++)
        {
            float r = places[i].Girth * Rig.Build.ArmGirth;
            rings[i] = new(
                Rig.Shoulder(s) + Rig.ArmWay(s) * places[i].At * Rig.Build.Arm, new(0, 0, r), new(s * Up * r, Up * r, 0), places[i].Paint);
        }
        Add(Piece(Rig.ArmOf(side)).Loft(10, 2, -1, cap, rings));
    }

    private void ArmsBare(RecipeLine line)
    {
        Paint skin = line.Paint("colour", "skin");
        float fat = line.Number("fat", 1);
        foreach ((string side, float s) in SidesOf(line))
            Arm(
                side,
                s,
                -1,
                (-0.10f, 0.85f, skin),
                (0.05f, 1.20f * fat, skin),
                (0.28f, 1.05f * fat, skin),
                (0.5f, 0.86f, skin),
                (0.66f, 0.98f * fat, skin),
                (1.02f, 0.66f, skin));
    }

    private void ArmsSleeve(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "main"), cuff = line.Paint("cuff", "trim");
        float loose = line.Number("loose", 1.12f), end = line.Number("to", 0.9f), wide = line.Number("wide", 1);
        foreach ((string side, float s) in SidesOf(line))
        {
            Arm(
                side,
                s,
                -1,
                (-0.13f, 0.78f, cloth),
                (0.01f, 1.20f * loose, cloth),
                (end * 0.35f, 1.10f * loose, cloth),
                (end * 0.58f, 0.98f * loose, cloth),
                    (end * 0.8f, 1.0f * loose * float.Lerp(1, wide, 0.4f), cloth), (end, 0.94f * loose * wide, cloth));
            float g = 0.94f * loose * wide;
            Arm(
                side,
                s,
                0,
                (end - 0.10f, g * 1.08f, cuff),
                (end - 0.08f, g * 1.20f, cuff),
                (end, g * 1.24f, cuff),
                (end + 0.02f, g * 1.12f, cuff),
                    (end - 0.01f, g * 0.8f, cuff.Tone(-0.3f)));
        }
    }

    /// <summary>
    /// Hands with three fingers and a thumb: the right one is a fist around the weapon, the left one open. A glove may have a cuff.
    /// </summary>
    private void HandsPlain(RecipeLine line)
    {
        Paint paint = line.Paint("colour", "skin"), cuff = line.Paint("cuff", line.Text("colour", "skin"));
        float length = line.Number("long", 0);
        foreach ((string side, float s) in Rig.Sides)
        {
            float k = Rig.Build.Hand;
            // In the hand's own space X is the thumb's side, Y the back of the hand, Z the way to the fingers.
            Part part = Piece(Rig.Along(0.02f, side + "ForeArm", side + "Hand"),
                place: new Matrix4x4(
                    0, 0, k, 0, s * Up * k, Up * k, 0, 0, s * Up * k, -Up * k, 0, 0, Rig.Wrist(s).X, Rig.Wrist(s).Y, Rig.Wrist(s).Z, 1));
            Ring Flat(float z, float x, float y, float middle = 0) => new(new(0, middle, z), new(x, 0, 0), new(0, y, 0), paint, 2.6f);
            part.Loft(8, 1, 0.1f, 0.4f, Flat(-0.012f, 0.021f, 0.019f), Flat(0.020f, 0.033f, 0.020f), Flat(0.056f, 0.037f, 0.018f, 0.002f));
            void Finger(float r, params Vector3[] joints)
            {
                var rings = new Ring[joints.Length];
                for (int i = 0; i < joints.Length; i++)
                {
                    Vector3 way = Unit(joints[Math.Min(i + 1, joints.Length - 1)] - joints[Math.Max(0, i - 1)]);
                    Vector3 across = Unit(Vector3.Cross(way, MathF.Abs(way.X) < 0.8f ? Vector3.UnitX : Vector3.UnitY));
                    rings[i] = new(joints[i], across * r, Vector3.Cross(way, across) * r, paint);
                }
                part.Loft(6, 1, 0.1f, 0.7f, rings);
            }
            for (int f = -1; f <= 1; f++)
            {
                float x = f * 0.0245f, reach = f == 0 ? 0.006f : 0;
                if (s < 0)
                    Finger(
                        0.0145f, new(x, 0.004f, 0.050f), new(x, 0.000f, 0.082f), new(x, -0.030f, 0.088f), new(x * 0.9f, -0.042f, 0.062f));
                else Finger(
                    0.0140f, new(x, 0.004f, 0.050f), new(x * 1.1f, 0.000f, 0.080f + reach), new(x * 1.12f, -0.016f, 0.108f + reach));
            }
            if (s < 0) Finger(0.0150f, new(0.024f, -0.004f, 0.014f), new(0.040f, -0.022f, 0.040f), new(0.024f, -0.046f, 0.064f));
            else Finger(0.0145f, new(0.022f, -0.002f, 0.012f), new(0.046f, -0.012f, 0.034f), new(0.056f, -0.022f, 0.062f));
            Add(part);
            if (length <= 0) continue;
            // A gauntlet that opens toward the elbow.
            float g = 1.02f, end = 0.96f - length;
            Arm(side, s, -1, (1.04f, g * 0.74f, paint), (0.90f, g * 0.92f, paint), (end, g * 1.22f, paint), (end - 0.005f, g * 1.32f, cuff),
                (end - 0.085f, g * 1.40f, cuff), (end - 0.095f, g * 1.25f, cuff), (end - 0.03f, g * 0.85f, cuff.Tone(-0.3f)));
        }
    }

    /// <summary>A leg through half widths at places from 0 (hip joint) to 1 (ankle).</summary>
    private void Leg(string side, float s, float capEnd, params ReadOnlySpan<(float At, float Girth, Paint Paint)> places)
    {
        var rings = new Ring[places.Length];
        float x = Rig.At("LeftUpLeg").X, hip = Rig.Build.Leg;
        for (int i = 0; i < places.Length; i++)
        {
            (float t, float r) = (places[i].At, places[i].Girth * Rig.Build.LegGirth);
            rings[i] = new(
                new(s * x, float.Lerp(hip, hip * Rig.Ankle, t), t is > 0.3f and < 0.75f ? 0.004f : -0.002f),
                new(r, 0, 0),
                new(0, 0, r * 1.04f),
                places[i].Paint);
        }
        Add(Piece(Rig.LegOf(side)).Loft(10, 2, 0.1f, capEnd, rings));
    }

    private void LegsTrousers(RecipeLine line)
    {
        Paint cloth = line.Paint("colour", "dark"), cuff = line.Paint("cuff", line.Text("colour", "dark"));
        float loose = line.Number("loose", 1), end = line.Number("to", 0.95f), hem = line.Number("hem", 0.78f);
        foreach ((string side, float s) in SidesOf(line))
            Leg(side, s, 0, (-0.14f, 0.94f, cloth), (0.04f, 1.04f * float.Lerp(1, loose, 0.5f), cloth), (end * 0.32f, 0.98f * loose, cloth),
                (end * 0.55f, 0.86f * loose, cloth),
                (end * 0.8f, 0.86f * loose, cloth),
                (end - 0.05f, hem * loose, cuff),
                (end, hem * loose * 1.02f, cuff));
    }

    private void LegsBare(RecipeLine line)
    {
        Paint skin = line.Paint("colour", "skin");
        bool below = line.Number("from", 0) > 0; // under a long skirt the thighs are left out: they could only poke through
        foreach ((string side, float s) in SidesOf(line))
            if (below) Leg(side, s, 0, (0.42f, 0.70f, skin), (0.52f, 0.66f, skin), (0.68f, 0.72f, skin), (1.05f, 0.50f, skin));
            else Leg(side, s, 0, (0, 0.95f, skin), (0.25f, 0.86f, skin), (0.5f, 0.66f, skin), (0.68f, 0.72f, skin), (1.05f, 0.50f, skin));
    }

    /// <summary>Boots with a shaft (high: share of the shin), a turned-down cuff and a thick sole.</summary>
    private void FeetBoots(RecipeLine line)
    {
        Paint leather = line.Paint("colour", "dark"), cuff = line.Paint("cuff", "trim"), sole = line.Paint("sole", "dark:-0.3"),
            tip = line.Paint("tip", line.Text("colour", "dark"));
        float high = line.Number("high", 0.5f), wide =
            line.Number("wide", 1.12f), toe = line.Number("toe", 1), k = Rig.Build.Foot, x = Rig.At("LeftUpLeg").X,
            curl = line.Number("curl", 0);
        foreach ((string side, float s) in SidesOf(line))
        {
            float ankle = 0.90f, top = ankle - high * 0.48f, g = wide;
            if (high > 0)
            {
                Leg(
                    side,
                    s,
                    0,
                    (top, g * 1.02f, leather),
                    (float.Lerp(top, ankle, 0.5f), g * 0.90f, leather),
                    (ankle, g * 0.84f, leather),
                    (1.03f, g * 0.92f, leather));
                float band = line.Number("band", 0.075f);
                if (band > 0)
                    Leg(
                        side,
                        s,
                        0,
                        (top - 0.015f, g * 0.8f, cuff.Tone(-0.3f)),
                        (top - 0.03f, g * 1.06f, cuff),
                        (top - 0.02f, g * 1.20f, cuff),
                            (top + band, g * 1.16f, cuff), (top + band + 0.01f, g * 1.0f, cuff));
            }
            Func<Vector3, Skin> foot = Rig.Along(0.03f, side + "Foot", side + "ToeBase");
            Ring Slice(float z, float half, float low, float top, Paint paint) =>
                new(new(s * x + s * MathF.Max(0, z) * 0.06f, low + 0.004f, z * k), new(half * k, 0, 0),
                    new(0, top * k - low, 0), paint, 2.5f, 0.05f);
            Add(Piece(foot).Loft(10, 2, 0.35f, 0.45f,
                Slice(-0.058f, 0.040f, 0.016f, 0.066f, leather),
                Slice(-0.030f, 0.052f, 0.016f, 0.092f, leather),
                Slice(0.020f, 0.053f, 0.016f, 0.098f, leather),
                Slice(0.070f, 0.056f * toe, 0.016f, 0.074f, tip),
                Slice(0.110f, 0.054f * toe, 0.016f + curl * 0.3f, 0.064f + curl * 0.5f, tip),
                Slice(0.142f, 0.036f * toe, 0.018f + curl, 0.048f + curl, tip)));
            Ring Plate(float z, float half) =>
                new(new(s * x + s * MathF.Max(0, z) * 0.06f, 0.010f, z * k), new(half * k, 0, 0), new(0, 0.010f, 0), sole, 4);
            Add(Piece(foot).Loft(8, 1, 0.1f, 0.1f, Plate(-0.072f, 0.034f), Plate(-0.050f, 0.054f), Plate(0.030f, 0.056f),
                Plate(0.100f, 0.060f * toe), Plate(0.140f, 0.046f * toe), Plate(0.158f, 0.022f * toe)));
        }
    }
}
