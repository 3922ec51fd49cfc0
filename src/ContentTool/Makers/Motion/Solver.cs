namespace Vandrix.ContentTool;

/// <summary>
/// Finds the joints for a pose: soles on the ground, hands at their places, the weapon in the fist and never in the floor.
/// </summary>
public static class Solver
{
    /// <summary>Degrees a frame by which a fist can roll round its forearm.</summary>
    private const float MostRoll = 50;

    /// <param name="before">the frame before, unless this one may jump</param>
    public static Stance Solve(Rig rig, Pose pose, Prop prop, Stance? before = null)
    {
        var s = new Stance(rig) { Mood = (int)pose["mood"] };
        Build b = rig.Build;
        Quaternion root = Turn(pose["turn"]);
        Quaternion hipsTurn = root * Turn(pose["hip", 3], pose["hip", 4], pose["hip", 5]);
        Quaternion chest = root * Turn(pose["chest"], pose["chest", 1], pose["chest", 2]);
        Quaternion head = root * Turn(pose["head"], pose["head", 1], pose["head", 2]);
        Vector3 hips = rig.At("Hips") + Vector3.Transform(pose.Vector("hip") * b.Leg, root);

        // Feet first: they stand where the pose says; hips that are too high or too far come down.
        var feet = new (Vector3 Ankle, Quaternion Turn, float Heel)[2];
        for (int i = 0; i < 2; i++)
        {
            (string side, float sign) = Rig.Sides[i];
            string foot = i == 0 ? "lf" : "rf";
            Quaternion turn = root * Turn(sign * pose[foot, 3]);
            var flat = Vector3.Transform(new(sign * pose[foot] * b.Leg, MathF.Max(0, pose[foot, 2]) * b.Leg, pose[foot, 1] * b.Leg), root);
            float heel = pose[foot, 4];
            Vector3 ankle = rig.At(side + "Foot");
            Vector3 pivot = heel > 0 ? rig.At(side + "ToeBase") with { Y = 0 } : ankle with { Y = 0, Z = -0.055f * b.Foot };
            Vector3 middle = ankle with { Y = 0, Z = 0 };
            Quaternion tilted = turn * Turn(0, heel);
            feet[i] = (flat + Vector3.Transform(pivot - middle, turn) + Vector3.Transform(ankle - pivot, tilted), tilted, heel);
            Vector3 joint = hips + Vector3.Transform(rig.At(side + "UpLeg") - rig.At("Hips"), hipsTurn);
            float longest = 0.995f * ((rig.At(side + "Leg") - rig.At(side + "UpLeg")).Length() + (ankle - rig.At(side + "Leg")).Length()),
                level = new Vector2(joint.X - feet[i].Ankle.X, joint.Z - feet[i].Ankle.Z).Length();
            float highest = feet[i].Ankle.Y + MathF.Sqrt(MathF.Max(0.05f, longest * longest - level * level));
            if (joint.Y > highest && pose[foot, 2] < 0.02f) hips.Y -= joint.Y - highest;
        }

        void Put(string bone, Vector3 place, Quaternion turn) => (s.Places[rig[bone]], s.Turns[rig[bone]]) = (place, turn);
        Vector3 Joint(string bone)
        {
            int i = rig[bone], parent = rig.Bones[i].Parent;
            return s.Places[parent] + Vector3.Transform(rig.Bones[i].Position - rig.Bones[parent].Position, s.Turns[parent]);
        }
        void PutTrunk()
        {
            Put("Hips", hips, hipsTurn);
            Put("Spine", Joint("Spine"), Quaternion.Slerp(hipsTurn, chest, 0.35f));
            Put("Spine1", Joint("Spine1"), Quaternion.Slerp(hipsTurn, chest, 0.72f));
            Put("Spine2", Joint("Spine2"), chest);
        }
        Put("Reference", default, Quaternion.Identity);
        PutTrunk();

        // Who has something on the back lies on it, and so lies higher.
        float sunk = 0;
        foreach (Vector3 point in rig.Load) sunk = MathF.Min(sunk, s.Places[rig["Spine2"]].Y + Vector3.Transform(point, chest).Y);
        if (sunk < 0)
        {
            hips.Y -= sunk;
            PutTrunk();
        }
        Put("Neck", Joint("Neck"), Quaternion.Slerp(chest, head, 0.45f));
        Put("Head", Joint("Head"), head);
        Put("HeadTop", Joint("HeadTop"), head);

        for (int i = 0; i < 2; i++)
        {
            (string side, float sign) = Rig.Sides[i];
            // The knee bends in the plane of the toes: ahead of a hanging leg, below one that is thrown back.
            var across = Vector3.Transform(
                Vector3.UnitX, root * Turn(sign * pose[i == 0 ? "lf" : "rf", 3] * 0.8f + pose["hip", 3] * 0.35f + sign * 4));
            Vector3 joint = Joint(side + "UpLeg");
            Limb(
                rig,
                s,
                side + "UpLeg",
                side + "Leg",
                side + "Foot",
                joint,
                feet[i].Ankle,
                Vector3.Cross(feet[i].Ankle - joint, across),
                Vector3.UnitZ);
            s.Turns[rig[side + "Foot"]] = feet[i].Turn;
            Put(side + "ToeBase", Joint(side + "ToeBase"), feet[i].Turn * Turn(0, -Math.Clamp(feet[i].Heel, 0, 55)));
        }

        // What touches the floor stays on it: the hand comes up by as much as the prop would sink in.
        float lift = 0;
        for (int i = 0; i < 5; i++)
        {
            Vector3 forearm = Arm("Right", -1, pose["rh"], pose["rh", 1], pose["rh", 2], pose["rh", 3], lift);
            HoldWeapon(rig, s, pose, prop, root, forearm, lift, before);
            float lowest = prop.Lowest(s.Places[rig["weapon1"]], s.Turns[rig["weapon1"]]);
            if (lowest > -0.005f) break;
            lift = MathF.Min(lift - lowest, b.Arm * 0.9f);
        }
        // Where the arm cannot lift it far enough, the prop slides through the fist.
        s.Places[rig["weapon1"]].Y -= MathF.Min(0, prop.Lowest(s.Places[rig["weapon1"]], s.Turns[rig["weapon1"]]) + 0.02f);
        if (pose["drop"] > 0) Drop(pose["drop"]);
        Arm("Left", 1, pose["lh"], pose["lh", 1], pose["lh", 2], pose["lh", 3]);
        s.Turns[rig["LeftHand"]] = s.Turns[rig["LeftForeArm"]] * Quaternion.CreateFromAxisAngle(Rig.ArmWay(1),
            pose["lh", 4] * Degree) * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -pose["lh", 5] * Degree);
        if (pose["both"] > 0) HoldWithLeft(rig, s, prop, pose["both"], chest);
        foreach ((string side, float _) in Rig.Sides) Put(side + "HandMiddle3", Joint(side + "HandMiddle3"), s.Turns[rig[side + "Hand"]]);
        Put("weapon1spin", Joint("weapon1spin"), s.Turns[rig["weapon1"]]);
        Put("weapon2", Joint("weapon2"), s.Turns[rig["LeftHand"]]);
        foreach ((string chain, string _) in Rig.Chains)
            for (int i = 1; i <= Rig.ChainLength; i++) Put(chain + i, Joint(chain + i), s.Turns[rig.Bones[rig[chain + i]].Parent]);
        PlaceOwnBones(rig, s, pose);
        return s;

        // The hand goes down with it.
        void Drop(float share)
        {
            int weapon = rig["weapon1"];
            Quaternion turn = Quaternion.Slerp(s.Turns[weapon], root * Turn(pose["aim"]) * prop.Lying, share);
            float least = -prop.Lowest(default, turn), height = MathF.Max(least, float.Lerp(s.Places[weapon].Y, least, share));
            lift += MathF.Max(height, 0.06f) - s.Places[weapon].Y;
            Vector3 forearm = Arm("Right", -1, pose["rh"], pose["rh", 1], pose["rh", 2], pose["rh", 3], lift);
            HoldWeapon(rig, s, pose, prop, root, forearm, lift, before);
            (s.Places[weapon].Y, s.Turns[weapon]) = (height, turn);
        }

        Vector3 Arm(string side, float sign, float yaw, float pitch, float reach, float elbow, float raise = 0)
        {
            // The shoulder follows the hand a little.
            Vector3 way = Toward(sign * yaw, pitch);
            Vector3 relaxed = Unit(new(sign * 0.35f, -0.94f, 0.1f));
            var lift = Quaternion.Slerp(Quaternion.Identity, Between(relaxed, way), 0.17f);
            Put(side + "Shoulder", Joint(side + "Shoulder"), chest * lift);
            Vector3 from = Joint(side + "Arm"), to = from + Vector3.Transform(way, chest) * reach * b.Arm;
            if (sign < 0) to.Y = MathF.Max(to.Y, prop.Girth + 0.08f) + raise; // a broad prop keeps the fist off the floor
            var pole = Vector3.Transform(
                Unit(new(sign * 0.55f, -0.75f, -0.60f)), chest * Quaternion.CreateFromAxisAngle(way, sign * elbow * Degree));
            Limb(rig, s, side + "Arm", side + "ForeArm", side + "Hand", from, to, pole, -Vector3.UnitZ);
            return Unit(s.Places[rig[side + "Hand"]] - s.Places[rig[side + "ForeArm"]]);
        }
    }

    /// <summary>They go with their parents; a pose can move the first three beyond that.</summary>
    private static void PlaceOwnBones(Rig rig, Stance s, Pose pose)
    {
        string[] groups = ["own1", "own2", "own3"];
        foreach ((int index, int bone) in rig.Own.Index())
        {
            int parent = rig.Bones[bone].Parent;
            (Vector3 turn, Vector3 shift) = index < groups.Length ? (pose.Vector(groups[index]), pose.Vector(groups[index], 3)) : default;
            s.Places[bone] = s.Places[parent] + Vector3.Transform(rig.LocalRest(bone) + shift, s.Turns[parent]);
            s.Turns[bone] = s.Turns[parent] * Turn(turn.X, turn.Y, turn.Z);
        }
    }

    private static Quaternion Between(Vector3 from, Vector3 to)
    {
        var axis = Vector3.Cross(from, to);
        return axis.LengthSquared() < 1e-8f
            ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(Unit(axis), MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1)));
    }

    /// <summary>Two bones from a joint to a target; the middle joint bends toward the pole.</summary>
    private static void Limb(
        Rig rig, Stance s, string upper, string lower, string end, Vector3 from, Vector3 to, Vector3 pole, Vector3 bindPole)
    {
        Vector3 a = rig.At(lower) - rig.At(upper), b = rig.At(end) - rig.At(lower), way = to - from;
        float la = a.Length(), lb = b.Length(), far = Math.Clamp(way.Length(), MathF.Abs(la - lb) + 0.02f, (la + lb) * 0.998f);
        way = Unit(way);
        pole = Unit(pole - way * Vector3.Dot(pole, way));
        float along = (la * la - lb * lb + far * far) / (2 * far), away = MathF.Sqrt(MathF.Max(0, la * la - along * along));
        Vector3 middle = from + way * along + pole * away, last = from + way * far;
        Vector3 hinge = Vector3.Cross(pole, way), bindHinge = Vector3.Cross(bindPole, Unit(a + b));
        s.Places[rig[upper]] = from;
        s.Places[rig[lower]] = middle;
        s.Places[rig[end]] = last;
        s.Turns[rig[upper]] = Align(a, bindHinge, middle - from, hinge);
        s.Turns[rig[lower]] = s.Turns[rig[end]] = Align(b, bindHinge, last - middle, hinge);
    }

    /// <summary>Turns the fist so that the weapon points where the pose says; wrist and grip share the bend.</summary>
    private static void HoldWeapon(Rig rig, Stance s, Pose pose, Prop prop, Quaternion root, Vector3 forearm, float lift, Stance? before)
    {
        float yaw = pose["aim"];
        var way = Vector3.Transform(Toward(yaw, pose["aim", 1]), root);
        int hand = rig["RightHand"], weapon = rig["weapon1"];
        // A long prop is tilted until both its ends clear the floor.
        float room = s.Places[hand].Y - lift - 0.02f, lowest = (prop.Girth - room) / prop.Tip, highest = room / prop.Butt;
        float steep = Math.Clamp(way.Y, Math.Clamp(lowest, -1, 0.9f), Math.Clamp(highest, -0.9f, 1));
        if (steep != way.Y) way = Unit(way with { Y = 0 }) * MathF.Sqrt(1 - steep * steep) + new Vector3(0, steep, 0);
        // The thumb turns to the side where the weapon lies; a weapon along the forearm leaves it where it is by nature.
        Quaternion fore = s.Turns[rig["RightForeArm"]];
        Vector3 side = way + Vector3.Transform(new(-0.08f, 0.08f, 0.30f), fore);
        side = Unit(side - forearm * Vector3.Dot(side, forearm));
        if (before != null) side = RolledToward(Vector3.Transform(before.Thumb, fore), side, forearm);
        s.Thumb = Vector3.Transform(side, Quaternion.Conjugate(fore));
        float apart = MathF.Acos(Math.Clamp(Vector3.Dot(way, forearm), -1, 1)) / 2;
        Vector3 Between(float angle) => forearm * MathF.Cos(angle) + side * MathF.Sin(angle);
        Vector3 along = Between(apart - MathF.PI / 4), fist = Between(apart + MathF.PI / 4);
        s.Turns[hand] = Align(Vector3.UnitZ, Rig.ArmWay(-1), fist, along);
        Share(rig, s, "Right");
        s.Places[weapon] = s.Places[hand] + Vector3.Transform(rig.Bones[weapon].Position - rig.Bones[hand].Position, s.Turns[hand]);
        s.Turns[weapon] = Quaternion.CreateFromAxisAngle(way, pose["aim", 2] * Degree) * Align(Vector3.UnitZ, Rig.ArmWay(-1), way, along);
    }

    /// <summary>A weapon that passes the line of the forearm would whip the thumb round it in one frame.</summary>
    private static Vector3 RolledToward(Vector3 from, Vector3 to, Vector3 axis)
    {
        float roll = MathF.Atan2(Vector3.Dot(Vector3.Cross(from, to), axis), Vector3.Dot(from, to));
        return Vector3.Transform(from, Quaternion.CreateFromAxisAngle(axis, Math.Clamp(roll, -MostRoll * Degree, MostRoll * Degree)));
    }

    private static void HoldWithLeft(Rig rig, Stance s, Prop prop, float share, Quaternion chest)
    {
        int weapon = rig["weapon1"], hand = rig["LeftHand"];
        var way = Vector3.Transform(Vector3.UnitZ, s.Turns[weapon]);
        Vector3 from = s.Places[rig["LeftArm"]] = s.Places[rig["LeftShoulder"]]
            + Vector3.Transform(rig.At("LeftArm") - rig.At("LeftShoulder"), s.Turns[rig["LeftShoulder"]]);
        Vector3 hold = s.Places[weapon] + way * prop.SecondGrip + Vector3.Transform(Rig.ArmWay(-1), s.Turns[weapon]) * prop.SecondDrop;
        var to = Vector3.Lerp(s.Places[hand], hold - Unit(hold - from) * Rig.GripReach * rig.Build.Hand, share);
        Limb(rig, s, "LeftArm", "LeftForeArm", "LeftHand", from, to, Vector3.Transform(new(0.6f, -0.8f, -0.2f), chest), -Vector3.UnitZ);
        Vector3 forearm = Unit(s.Places[hand] - s.Places[rig["LeftForeArm"]]);
        Vector3 along = Unit(forearm - way * Vector3.Dot(forearm, way) * 0.7f);
        s.Turns[hand] = Quaternion.Slerp(s.Turns[hand], Align(Rig.ArmWay(1), Vector3.UnitZ, along, way), share);
        Share(rig, s, "Left");
    }

    /// <summary>Half of the hand's roll is taken over by the forearm, as bones do it.</summary>
    private static void Share(Rig rig, Stance s, string side)
    {
        int hand = rig[side + "Hand"], fore = rig[side + "ForeArm"];
        Vector3 along = Unit(rig.Bones[hand].Position - rig.Bones[fore].Position);
        Quaternion local = Quaternion.Conjugate(s.Turns[fore]) * s.Turns[hand];
        float roll = 2 * MathF.Atan2(Vector3.Dot(new(local.X, local.Y, local.Z), along), local.W);
        if (roll > MathF.PI) roll -= MathF.Tau;
        if (roll < -MathF.PI) roll += MathF.Tau;
        // Beyond what an arm can do it lets go again, so that a full turn has no jump.
        const float Most = 1.9f;
        float taken = MathF.Abs(roll) < Most ? roll / 2 : MathF.Sign(roll) * Most / 2 * (MathF.PI - MathF.Abs(roll)) / (MathF.PI - Most);
        s.Turns[fore] *= Quaternion.CreateFromAxisAngle(along, taken);
    }
}
