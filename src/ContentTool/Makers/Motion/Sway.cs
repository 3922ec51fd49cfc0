namespace Vandrix.ContentTool;

/// <summary>
/// Swings cloth and hair behind a moving figure: the rule of the game's spring bones, so that pictures show what players will see.
/// </summary>
public sealed class Sway(Rig rig)
{
    private const float Stiffness = 0.10f, Drag = 0.30f, Gravity = 0.0055f;
    private readonly Dictionary<int, (Vector3 Now, Vector3 Before)> _tips = [];

    /// <param name="drift">how far the figure moved ahead since the last frame</param>
    public void Step(Stance s, float drift)
    {
        (Vector3, float)[] balls =
        [
            (s.Places[rig["Spine"]], rig.Build.Belly + 0.045f), (s.Places[rig["Spine2"]], rig.Build.Belly + 0.05f),
                (s.Places[rig["Hips"]] - new Vector3(0, 0.05f, 0), rig.Build.Belly + 0.05f),
            (Vector3.Lerp(s.Places[rig["Head"]], s.Places[rig["HeadTop"]], 0.52f), rig.Build.Head * 0.46f),
        ];
        foreach ((char chain, Vector3 end) in rig.Ends)
            for (int i = 1; i <= Rig.ChainLength; i++)
            {
                int bone = rig[$"sway{chain}{i}"], parent = rig.Bones[bone].Parent;
                s.Places[bone] = s.Places[parent]
                    + Vector3.Transform(rig.Bones[bone].Position - rig.Bones[parent].Position, s.Turns[parent]);
                Vector3 rest = (i < Rig.ChainLength ? rig.At($"sway{chain}{i + 1}") : end) - rig.Bones[bone].Position;
                float length = rest.Length();
                var way = Vector3.Transform(rest / length, s.Turns[parent]);
                Vector3 root = s.Places[bone];
                (Vector3 now, Vector3 before) = _tips.GetValueOrDefault(bone, (root + way * length, root + way * length));
                (now, before) = (now - new Vector3(0, 0, drift * 0.55f), before - new Vector3(0, 0, drift * 0.55f));
                Vector3 next = now + (now - before) * (1 - Drag) + way * length * Stiffness - new Vector3(0, Gravity, 0);
                next = root + Unit(next - root) * length;
                foreach ((Vector3 centre, float radius) in balls)
                    if ((next - centre).LengthSquared() < radius * radius)
                        next = root + Unit(centre + Unit(next - centre) * radius - root) * length;
                if (next.Y < 0.02f) next.Y = 0.02f;
                _tips[bone] = (next, now);
                var axis = Vector3.Cross(way, next - root);
                float angle = MathF.Acos(Math.Clamp(Vector3.Dot(way, Unit(next - root)), -1, 1));
                s.Turns[bone] = axis.LengthSquared() < 1e-10f
                    ? s.Turns[parent]
                    : Quaternion.CreateFromAxisAngle(Unit(axis), angle) * s.Turns[parent];
            }
    }
}
