namespace Vandrix.ContentTool;

// The weapon in the right fist, and the left hand that helps to hold it.
public sealed partial class Solver
{
    /// <summary>Degrees a frame by which a fist can roll round its forearm.</summary>
    private const float MostRoll = 50;

    /// <summary>How far the right hand comes up beyond its pose.</summary>
    private float _lift;

    /// <summary>What touches the floor stays on it: the hand comes up by as much as the prop would sink in.</summary>
    private void LiftWeapon()
    {
        int weapon = _rig["weapon1"];
        for (int i = 0; i < 5; i++)
        {
            HoldWeapon(RightArm());
            float tip = _prop.Lowest(_stance.Places[weapon], _stance.Turns[weapon]);
            if (tip > -0.005f) break;
            _lift = MathF.Min(_lift - tip, _build.Arm * 0.9f);
        }
        // Where the arm cannot lift it far enough, the prop slides through the fist.
        _stance.Places[weapon].Y -= MathF.Min(0, _prop.Lowest(_stance.Places[weapon], _stance.Turns[weapon]) + 0.02f);
    }

    /// <summary>It sinks to the floor by so much of the way, and the hand goes down with it.</summary>
    private void DropWeapon(float share)
    {
        int weapon = _rig["weapon1"];
        var turn = Quaternion.Slerp(_stance.Turns[weapon], _root * Turn(_pose["aim"]) * _prop.Lying, share);
        float least = -_prop.Lowest(default, turn);
        float height = MathF.Max(least, float.Lerp(_stance.Places[weapon].Y, least, share));
        _lift += MathF.Max(height, 0.06f) - _stance.Places[weapon].Y;
        HoldWeapon(RightArm());
        _stance.Places[weapon].Y = height;
        _stance.Turns[weapon] = turn;
    }

    /// <summary>Turns the fist so that the weapon points where the pose says; wrist and grip share the bend.</summary>
    private void HoldWeapon(Vector3 forearm)
    {
        int hand = _rig["RightHand"], weapon = _rig["weapon1"];
        Vector3 way = WayOfWeapon(_stance.Places[hand].Y - _lift - 0.02f);

        // The thumb turns to the side where the weapon lies; a weapon along the forearm leaves it where it is by nature.
        Quaternion fore = _stance.Turns[_rig["RightForeArm"]];
        Vector3 side = way + Vector3.Transform(new(-0.08f, 0.08f, 0.30f), fore);
        side = Unit(side - forearm * Vector3.Dot(side, forearm));
        if (_before != null) side = RolledToward(Vector3.Transform(_before.Thumb, fore), side, forearm);
        _stance.Thumb = Vector3.Transform(side, Quaternion.Conjugate(fore));

        float apart = MathF.Acos(Math.Clamp(Vector3.Dot(way, forearm), -1, 1)) / 2;
        Vector3 Between(float angle) => forearm * MathF.Cos(angle) + side * MathF.Sin(angle);
        Vector3 along = Between(apart - MathF.PI / 4), fist = Between(apart + MathF.PI / 4);
        _stance.Turns[hand] = Align(Vector3.UnitZ, Rig.ArmWay(-1), fist, along);
        ShareRoll("Right");

        Vector3 grip = _rig.Bones[weapon].Position - _rig.Bones[hand].Position;
        var spin = Quaternion.CreateFromAxisAngle(way, _pose["aim", 2] * Degree);
        _stance.Places[weapon] = _stance.Places[hand] + Vector3.Transform(grip, _stance.Turns[hand]);
        _stance.Turns[weapon] = spin * Align(Vector3.UnitZ, Rig.ArmWay(-1), way, along);
    }

    /// <summary>Where it points: a long prop is tilted until both its ends clear the floor.</summary>
    /// <param name="room">below the fist</param>
    private Vector3 WayOfWeapon(float room)
    {
        var way = Vector3.Transform(Toward(_pose["aim"], _pose["aim", 1]), _root);
        float lowest = (_prop.Girth - room) / _prop.Tip, highest = room / _prop.Butt;
        float steep = Math.Clamp(way.Y, Math.Clamp(lowest, -1, 0.9f), Math.Clamp(highest, -0.9f, 1));
        return steep == way.Y ? way : Unit(way with { Y = 0 }) * MathF.Sqrt(1 - steep * steep) + new Vector3(0, steep, 0);
    }

    /// <summary>A weapon that passes the line of the forearm would whip the thumb round it in one frame.</summary>
    private static Vector3 RolledToward(Vector3 from, Vector3 to, Vector3 axis)
    {
        float roll = MathF.Atan2(Vector3.Dot(Vector3.Cross(from, to), axis), Vector3.Dot(from, to));
        return Vector3.Transform(from, Quaternion.CreateFromAxisAngle(axis, Math.Clamp(roll, -MostRoll * Degree, MostRoll * Degree)));
    }

    /// <param name="share">of the way from where the pose has the hand</param>
    private void HoldWithLeft(float share)
    {
        int weapon = _rig["weapon1"], hand = _rig["LeftHand"], shoulder = _rig["LeftShoulder"];
        Vector3 upperArm = _rig.At("LeftArm") - _rig.At("LeftShoulder");
        Vector3 from = _stance.Places[shoulder] + Vector3.Transform(upperArm, _stance.Turns[shoulder]);
        _stance.Places[_rig["LeftArm"]] = from;

        var way = Vector3.Transform(Vector3.UnitZ, _stance.Turns[weapon]);
        var down = Vector3.Transform(Rig.ArmWay(-1), _stance.Turns[weapon]);
        Vector3 hold = _stance.Places[weapon] + way * _prop.SecondGrip + down * _prop.SecondDrop;
        var to = Vector3.Lerp(_stance.Places[hand], hold - Unit(hold - from) * Rig.GripReach * _build.Hand, share);
        var pole = Vector3.Transform(new(0.6f, -0.8f, -0.2f), _chest);
        Limb("LeftArm", "LeftForeArm", "LeftHand", from, to, pole, -Vector3.UnitZ);

        Vector3 forearm = Unit(_stance.Places[hand] - _stance.Places[_rig["LeftForeArm"]]);
        Vector3 along = Unit(forearm - way * Vector3.Dot(forearm, way) * 0.7f);
        _stance.Turns[hand] = Quaternion.Slerp(_stance.Turns[hand], Align(Rig.ArmWay(1), Vector3.UnitZ, along, way), share);
        ShareRoll("Left");
    }

    /// <summary>Half of the hand's roll is taken over by the forearm, as bones do it.</summary>
    private void ShareRoll(string side)
    {
        int hand = _rig[side + "Hand"], fore = _rig[side + "ForeArm"];
        Vector3 along = Unit(_rig.Bones[hand].Position - _rig.Bones[fore].Position);
        Quaternion local = Quaternion.Conjugate(_stance.Turns[fore]) * _stance.Turns[hand];
        float roll = 2 * MathF.Atan2(Vector3.Dot(new(local.X, local.Y, local.Z), along), local.W);
        if (roll > MathF.PI) roll -= MathF.Tau;
        if (roll < -MathF.PI) roll += MathF.Tau;
        // Beyond what an arm can do it lets go again, so that a full turn has no jump.
        const float Most = 1.9f;
        float taken = MathF.Abs(roll) < Most ? roll / 2 : MathF.Sign(roll) * Most / 2 * (MathF.PI - MathF.Abs(roll)) / (MathF.PI - Most);
        _stance.Turns[fore] *= Quaternion.CreateFromAxisAngle(along, taken);
    }
}
