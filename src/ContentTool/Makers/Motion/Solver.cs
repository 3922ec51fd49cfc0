namespace Vandrix.ContentTool;

/// <summary>
/// Finds the joints for a pose: soles on the ground, hands at their places, the weapon in the fist and never in the floor.
/// </summary>
public sealed partial class Solver
{
    private readonly Rig _rig;
    private readonly Build _build;
    private readonly Pose _pose;
    private readonly Prop _prop;

    /// <summary>The frame before, unless this one may jump.</summary>
    private readonly Stance? _before;

    private readonly Stance _stance;
    private readonly Quaternion _root, _hipsTurn, _chest, _head;
    private readonly Foot[] _feet = new Foot[2];
    private Vector3 _hips;

    private Solver(Rig rig, Pose pose, Prop prop, Stance? before)
    {
        (_rig, _build, _pose, _prop, _before) = (rig, rig.Build, pose, prop, before);
        _stance = new Stance(rig) { Mood = (int)pose["mood"] };
        _root = Turn(pose["turn"]);
        _hipsTurn = _root * Turn(pose["hip", 3], pose["hip", 4], pose["hip", 5]);
        _chest = _root * Turn(pose["chest"], pose["chest", 1], pose["chest", 2]);
        _head = _root * Turn(pose["head"], pose["head", 1], pose["head", 2]);
        _hips = rig.At("Hips") + Vector3.Transform(pose.Vector("hip") * _build.Leg, _root);
    }

    /// <param name="before">the frame before, unless this one may jump</param>
    public static Stance Solve(Rig rig, Pose pose, Prop prop, Stance? before = null)
    {
        var solver = new Solver(rig, pose, prop, before);
        solver.PlaceFeet();
        solver.PlaceTrunk();
        solver.PlaceLegs();
        solver.PlaceArms();
        solver.PlaceTheRest();
        return solver._stance;
    }

    /// <summary>Feet first: they stand where the pose says; hips that are too high or too far come down.</summary>
    private void PlaceFeet()
    {
        for (int i = 0; i < 2; i++)
        {
            (string side, float sign) = Rig.Sides[i];
            string foot = FootOf(i);
            _feet[i] = FootAt(side, sign, foot);

            Vector3 hip = _rig.At(side + "UpLeg"), knee = _rig.At(side + "Leg"), ankle = _rig.At(side + "Foot");
            Vector3 joint = _hips + Vector3.Transform(hip - _rig.At("Hips"), _hipsTurn), stands = _feet[i].Ankle;
            float longest = 0.995f * ((knee - hip).Length() + (ankle - knee).Length());
            float level = new Vector2(joint.X - stands.X, joint.Z - stands.Z).Length();
            float highest = stands.Y + MathF.Sqrt(MathF.Max(0.05f, longest * longest - level * level));
            if (joint.Y > highest && _pose[foot, 2] < 0.02f) _hips.Y -= joint.Y - highest;
        }
    }

    private Foot FootAt(string side, float sign, string foot)
    {
        float leg = _build.Leg, heel = _pose[foot, 4];
        Quaternion turn = _root * Turn(sign * _pose[foot, 3]);
        var flat = Vector3.Transform(new(sign * _pose[foot] * leg, MathF.Max(0, _pose[foot, 2]) * leg, _pose[foot, 1] * leg), _root);

        // It tilts over its toes or over its heel.
        Vector3 ankle = _rig.At(side + "Foot"), middle = ankle with { Y = 0, Z = 0 };
        Vector3 pivot = heel > 0 ? _rig.At(side + "ToeBase") with { Y = 0 } : ankle with { Y = 0, Z = -0.055f * _build.Foot };
        Quaternion tilted = turn * Turn(0, heel);
        return new Foot(flat + Vector3.Transform(pivot - middle, turn) + Vector3.Transform(ankle - pivot, tilted), tilted, heel);
    }

    private void PlaceTrunk()
    {
        Put("Reference", default, Quaternion.Identity);
        PlaceSpine();

        // Who has something on the back lies on it, and so lies higher.
        float lowest = _rig.LowestOfLoad(_stance.Places[_rig["Spine2"]], _chest);
        if (lowest < 0)
        {
            _hips.Y -= lowest;
            PlaceSpine();
        }
        Put("Neck", Quaternion.Slerp(_chest, _head, 0.45f));
        Put("Head", _head);
        Put("HeadTop", _head);
    }

    private void PlaceSpine()
    {
        Put("Hips", _hips, _hipsTurn);
        Put("Spine", Quaternion.Slerp(_hipsTurn, _chest, 0.35f));
        Put("Spine1", Quaternion.Slerp(_hipsTurn, _chest, 0.72f));
        Put("Spine2", _chest);
    }

    private void PlaceLegs()
    {
        for (int i = 0; i < 2; i++)
        {
            (string side, float sign) = Rig.Sides[i];
            Foot foot = _feet[i];
            // The knee bends in the plane of the toes: ahead of a hanging leg, below one that is thrown back.
            Quaternion toes = Turn(sign * _pose[FootOf(i), 3] * 0.8f + _pose["hip", 3] * 0.35f + sign * 4);
            var across = Vector3.Transform(Vector3.UnitX, _root * toes);
            Vector3 joint = Joint(side + "UpLeg");
            Vector3 pole = Vector3.Cross(foot.Ankle - joint, across);
            Limb(side + "UpLeg", side + "Leg", side + "Foot", joint, foot.Ankle, pole, Vector3.UnitZ);
            _stance.Turns[_rig[side + "Foot"]] = foot.Turn;
            Put(side + "ToeBase", foot.Turn * Turn(0, -Math.Clamp(foot.Heel, 0, 55)));
        }
    }

    private void PlaceArms()
    {
        LiftWeapon();
        if (_pose["drop"] > 0) DropWeapon(_pose["drop"]);

        LeftArm();
        var swing = Quaternion.CreateFromAxisAngle(Rig.ArmWay(1), _pose["lh", 4] * Degree);
        var bend = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -_pose["lh", 5] * Degree);
        _stance.Turns[_rig["LeftHand"]] = _stance.Turns[_rig["LeftForeArm"]] * swing * bend;
        if (_pose["both"] > 0) HoldWithLeft(_pose["both"]);
    }

    private void LeftArm() => Arm("Left", 1, "lh", raise: 0);

    /// <returns>the way of the forearm</returns>
    private Vector3 RightArm() => Arm("Right", -1, "rh", _lift);

    private Vector3 Arm(string side, float sign, string hand, float raise)
    {
        // The shoulder follows the hand a little.
        Vector3 way = Toward(sign * _pose[hand], _pose[hand, 1]);
        Vector3 relaxed = Unit(new(sign * 0.35f, -0.94f, 0.1f));
        var shrug = Quaternion.Slerp(Quaternion.Identity, Between(relaxed, way), 0.17f);
        Put(side + "Shoulder", _chest * shrug);

        Vector3 from = Joint(side + "Arm"), to = from + Vector3.Transform(way, _chest) * _pose[hand, 2] * _build.Arm;
        if (sign < 0) to.Y = MathF.Max(to.Y, _prop.Girth + 0.08f) + raise; // a broad prop keeps the fist off the floor
        var elbow = Quaternion.CreateFromAxisAngle(way, sign * _pose[hand, 3] * Degree);
        var pole = Vector3.Transform(Unit(new(sign * 0.55f, -0.75f, -0.60f)), _chest * elbow);
        Limb(side + "Arm", side + "ForeArm", side + "Hand", from, to, pole, -Vector3.UnitZ);
        return Unit(_stance.Places[_rig[side + "Hand"]] - _stance.Places[_rig[side + "ForeArm"]]);
    }

    /// <summary>What goes along with the bones that the pose has placed.</summary>
    private void PlaceTheRest()
    {
        foreach ((string side, float _) in Rig.Sides) Put(side + "HandMiddle3", _stance.Turns[_rig[side + "Hand"]]);
        Put("weapon1spin", _stance.Turns[_rig["weapon1"]]);
        Put("weapon2", _stance.Turns[_rig["LeftHand"]]);
        foreach ((string chain, string _) in Rig.Chains)
            for (int i = 1; i <= Rig.ChainLength; i++) Put(chain + i, _stance.Turns[_rig.Bones[_rig[chain + i]].Parent]);
        PlaceOwnBones();
    }

    /// <summary>They go with their parents; a pose can move the first three beyond that.</summary>
    private void PlaceOwnBones()
    {
        string[] groups = ["own1", "own2", "own3"];
        foreach ((int index, int bone) in _rig.Own.Index())
        {
            int parent = _rig.Bones[bone].Parent;
            (Vector3 turn, Vector3 shift) = index < groups.Length ? (_pose.Vector(groups[index]), _pose.Vector(groups[index], 3)) : default;
            _stance.Places[bone] = _stance.Places[parent] + Vector3.Transform(_rig.LocalRest(bone) + shift, _stance.Turns[parent]);
            _stance.Turns[bone] = _stance.Turns[parent] * Turn(turn.X, turn.Y, turn.Z);
        }
    }

    private static string FootOf(int side) => side == 0 ? "lf" : "rf";

    /// <summary>Puts a bone where its parent carries it.</summary>
    private void Put(string bone, Quaternion turn) => Put(bone, Joint(bone), turn);
    private void Put(string bone, Vector3 place, Quaternion turn) =>
        (_stance.Places[_rig[bone]], _stance.Turns[_rig[bone]]) = (place, turn);

    private Vector3 Joint(string bone)
    {
        int i = _rig[bone], parent = _rig.Bones[i].Parent;
        return _stance.Places[parent] + Vector3.Transform(_rig.Bones[i].Position - _rig.Bones[parent].Position, _stance.Turns[parent]);
    }

    /// <summary>Two bones from a joint to a target; the middle joint bends toward the pole.</summary>
    private void Limb(string upper, string lower, string end, Vector3 from, Vector3 to, Vector3 pole, Vector3 bindPole)
    {
        Vector3 a = _rig.At(lower) - _rig.At(upper), b = _rig.At(end) - _rig.At(lower), way = to - from;
        float la = a.Length(), lb = b.Length(), far = Math.Clamp(way.Length(), MathF.Abs(la - lb) + 0.02f, (la + lb) * 0.998f);
        way = Unit(way);
        pole = Unit(pole - way * Vector3.Dot(pole, way));
        float along = (la * la - lb * lb + far * far) / (2 * far), away = MathF.Sqrt(MathF.Max(0, la * la - along * along));
        Vector3 middle = from + way * along + pole * away, last = from + way * far;
        Vector3 hinge = Vector3.Cross(pole, way), bindHinge = Vector3.Cross(bindPole, Unit(a + b));
        _stance.Places[_rig[upper]] = from;
        _stance.Places[_rig[lower]] = middle;
        _stance.Places[_rig[end]] = last;
        _stance.Turns[_rig[upper]] = Align(a, bindHinge, middle - from, hinge);
        _stance.Turns[_rig[lower]] = _stance.Turns[_rig[end]] = Align(b, bindHinge, last - middle, hinge);
    }

    private static Quaternion Between(Vector3 from, Vector3 to)
    {
        var axis = Vector3.Cross(from, to);
        return axis.LengthSquared() < 1e-8f
            ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(Unit(axis), MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1)));
    }

    /// <param name="Heel">how far it is tilted, in degrees: above 0 the heel is lifted</param>
    private readonly record struct Foot(Vector3 Ankle, Quaternion Turn, float Heel);
}
