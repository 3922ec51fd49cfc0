using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>Writes the spring bones of a hero's cloth and hair into its model, and the balls of its body that they stay out of.</summary>
internal sealed class HeroSprings(Rig rig)
{
    /// <summary>The pull to rest as a share of a bone's length, what a step takes of its speed, its weight in metres a step.</summary>
    private static readonly (float Stiffness, float Drag, float Weight) s_cloth = (0.24f, 0.22f, 0.008f), s_hair = (0.42f, 0.24f, 0.005f);

    private readonly Dictionary<int, (string Name, Vector3 Place, float Radius)> _balls = new()
    {
        [rig["Hips"]] = ("BallHips", new Vector3(0, -0.05f, 0), rig.Build.Belly + 0.03f),
        [rig["Spine"]] = ("BallBelly", Vector3.Zero, rig.Build.Belly + 0.025f),
        [rig["Spine2"]] = ("BallChest", Vector3.Zero, rig.Build.Belly + 0.03f),
        [rig["Head"]] = ("BallHead", (rig.At("HeadTop") - rig.At("Head")) * 0.52f, rig.Build.Head * 0.42f),
    };

    public void WriteManager(TreeWriter tree)
    {
        IEnumerable<string> bones =
            rig.Ends.Keys.SelectMany(chain => Enumerable.Range(1, Rig.ChainLength).Select(link => $"~sway{chain}{link}"));
        if (rig.Ends.Count > 0) tree.Line(1, $"+ SpringManager springBones=[{string.Join(", ", bones)}]");
    }

    /// <summary>What stands below a bone's own line.</summary>
    public void WriteBelow(TreeWriter tree, int bone, int level)
    {
        if (rig.Ends.Count > 0 && _balls.TryGetValue(bone, out var ball))
            tree.Line(level, $"{ball.Name}{At(Handover.Mirrored(ball.Place))} | SpringCollider radius={Number(ball.Radius)}");
        if (rig.Bones[bone].Name is not ['s', 'w', 'a', 'y', char chain, char digit]) return;
        if (!rig.Ends.TryGetValue(chain, out Vector3 end)) return;

        int link = digit - '0';
        string tip = $"sway{chain}{link + 1}";
        Vector3 way = Handover.Mirrored((link < Rig.ChainLength ? rig.At(tip) : end) - rig.Bones[bone].Position);
        (float stiffness, float drag, float weight) = chain is 'C' or 'D' ? s_hair : s_cloth;
        tree.Line(level, $"+ SpringBone child={tip} boneAxis={Size(Unit(way))} radius=0.02")
            .Line(level + 2, $"stiffnessForce = {Number(stiffness * way.Length())}")
            .Line(level + 2, $"dragForce = {Number(drag)}")
            .Line(level + 2, $"springForce = {Size(new Vector3(0, -weight, 0))}")
            .Line(level + 2, $"colliders = [{string.Join(", ", _balls.Values.Select(static each => "~" + each.Name))}]");
        if (link == Rig.ChainLength) tree.Line(level, tip + At(way));
    }
}
