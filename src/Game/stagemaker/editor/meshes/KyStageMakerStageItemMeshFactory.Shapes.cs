/*
 * Builds the shared bodies of the pieces: ground from the faces still to be seen, slopes and walls
 * from a named part of the template. Each shape is merged on first demand, laid under CacheRoot
 * and kept in m_cacheMap; callers copy it or read its mesh, and must leave the shape itself
 * unchanged. The keys hold no time of day, so Clear has to run before templates for another one
 * are used.
 */
using static Vandrix.BlockConnectionStateBit;

namespace Vandrix;

// The shapes, which are made once and copied from then on.
public sealed partial class KyStageMakerStageItemMeshFactory
{
    private const int SideBits = 15, QuarterTurn = 90;

    /// <summary>
    /// The order is that of the neighbour bits: GroundShape tests bit i for face i, and the first
    /// four are the sides in SideBits.
    /// </summary>
    private static readonly string[] s_faces = ["_Front", "_Left", "_Back", "_Right", "_Top", "_Bottom"];

    /// <summary>By the sides on which the wall goes on.</summary>
    private static readonly (string Name, float Yaw)[] s_wallShapes = MakeWallShapes();

    /// <summary>How a wall between such neighbours is called, and how far it is turned, in degrees.</summary>
    public static string GetWallMeshName(BlockConnectionStateBit connectBit, out float meshRootRotY)
    {
        (string name, meshRootRotY) = s_wallShapes[(int)connectBit & SideBits];
        return name;
    }

    public static int BitCount(long bits) => BitOperations.PopCount((ulong)bits);

    /// <summary>The sides as something sees them that is turned by so many degrees.</summary>
    public static long BitRotationY(long bits, int rotY)
    {
        long sides = bits & SideBits;
        // Rounded to the nearest quarter, each turn moves front to left, left to back, back to
        // right and right to front. For 90 degrees that is (90 + 45) / 90 = 1 turn, and 1 (front)
        // becomes 2 (left); 350 gives 4 % 4 = 0. The angle should be 0 or more, as a negative one
        // makes no turn.
        for (int turns = (rotY + QuarterTurn / 2) / QuarterTurn % 4; turns > 0; turns--) sides = (sides << 1 | sides >> 3) & SideBits;
        return bits & ~SideBits | sides;
    }

    /// <summary>Two squares above each other, without anything between them.</summary>
    public static Mesh CreatePlaneMeshOfTopAndBottom()
    {
        var mesh = new Mesh { Name = "planeMesh" };
        // Corners 0 to 3 lie at height 1, 4 to 7 at 0. The lower triangles are wound the other way
        // round, so the two squares face opposite ways.
        mesh.Set(
            [
                new(-0.5f, 1, 0.5f), new(0.5f, 1, 0.5f), new(-0.5f, 1, -0.5f), new(0.5f, 1, -0.5f),
                new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(-0.5f, 0, -0.5f), new(0.5f, 0, -0.5f),
            ],
            [0, 1, 2, 1, 3, 2, 6, 5, 4, 7, 5, 6]);
        return mesh;
    }

    private static (string Name, float Yaw)[] MakeWallShapes()
    {
        // All 16 mixes of the four sides get an entry, so the masked lookup always finds a name.
        // Each yaw turns the shape from its entry at 0: the L joins front and left, and at -90
        // these become left and back.
        var shapes = new (string, float)[SideBits + 1];
        shapes[0] = ("_no_connect", 0);
        shapes[(int)BACK] = ("_one_connect", 0);
        shapes[(int)LEFT] = ("_one_connect", 90);
        shapes[(int)FRONT] = ("_one_connect", 180);
        shapes[(int)RIGHT] = ("_one_connect", -90);
        shapes[(int)FRONT_BACK] = ("_two_connect", 0);
        shapes[(int)LEFT_RIGHT] = ("_two_connect", 90);
        shapes[(int)(FRONT | LEFT)] = ("_L_connect", 0);
        shapes[(int)(LEFT | BACK)] = ("_L_connect", -90);
        shapes[(int)(BACK | RIGHT)] = ("_L_connect", -180);
        shapes[(int)(FRONT | RIGHT)] = ("_L_connect", -270);
        shapes[(int)(FRONT | LEFT | BACK)] = ("_T_connect", 0);
        shapes[(int)(LEFT | BACK | RIGHT)] = ("_T_connect", -90);
        shapes[(int)(FRONT | BACK | RIGHT)] = ("_T_connect", -180);
        shapes[(int)(FRONT | LEFT | RIGHT)] = ("_T_connect", 90);
        shapes[(int)FRONT_LEFT_BACK_RIGHT] = ("_X_connect", 0);
        return shapes;
    }

    /// <summary>Without the faces that neighbours hide. Larger pieces always show all of them.</summary>
    private SceneObject GroundShape(KyMasterDataStageMakerItemRecord row, SceneObject template, BlockConnectionStateBit neighbours)
    {
        int hidden = row.IsOneMeterCube() ? (int)neighbours : 0;
        // The bits are written in binary: front and top hidden, 1 + 16, give 10001 at the end.
        string key = $"mesh_{row.id}_{Convert.ToString(hidden, 2)}";
        if (m_cacheMap.TryGetValue(key, out SceneObject? shape)) return shape;
        var faces = new List<(Mesh, Matrix4x4)>(s_faces.Length);
        for (int i = 0; i < s_faces.Length; i++)
        {
            if ((hidden >> i & 1) != 0) continue;
            MeshRenderer face = FaceOf(template, s_faces[i]);
            // From the face's space through the world into the template's, so it does not matter
            // where the template stands.
            faces.Add((face.Mesh!, face.Transform.LocalToWorld * template.Transform.WorldToLocal));
        }
        // Taken from the front face even when that is hidden; the whole merged mesh gets this one
        // material.
        Material? material = FaceOf(template, s_faces[0]).SharedMaterial;
        return m_cacheMap[key] = StageMakerObjects.MakeMerged(key, faces, material, template.Layer, CacheRoot);
    }

    /// <summary>Which end of a row of slopes it is: left and right are the slope's own.</summary>
    private SceneObject SlopeShape(
        KyMasterDataStageMakerItemRecord row, SceneObject template, BlockConnectionStateBit neighbours, Transform? parent)
    {
        int yaw = parent == null ? 0 : (int)MathF.Round(parent.EulerAngles.Y);
        // A slope turned by 90 with a neighbour at the stage's front has it on its own left, and
        // so is the right end. Mixes other than left alone and left with right, even none at all,
        // fall to "_Left".
        string piece = (BlockConnectionStateBit)BitRotationY((long)neighbours & SideBits, yaw) switch
        {
            LEFT => "_Right",
            LEFT_RIGHT => "_Center",
            _ => "_Left",
        };
        return ShapeOf(row, template, piece);
    }

    /// <summary>What the template has under this name, as one mesh for each material.</summary>
    private SceneObject ShapeOf(KyMasterDataStageMakerItemRecord row, SceneObject template, string name)
    {
        string key = $"mesh_{row.id}_{name}";
        if (m_cacheMap.TryGetValue(key, out SceneObject? shape)) return shape;
        Transform source = PartOf(template, name);
        shape = StageMakerObjects.MakeNode(key, CacheRoot).SceneObject;
        int count = 0;
        // Sorted by material name, so that mesh_0 is the same whatever the order of the renderers;
        // TryTake later reads just one of them.
        foreach (IGrouping<string, MeshRenderer> group in source.GetComponentsInChildren<MeshRenderer>()
            .OrderBy(static renderer => renderer.SharedMaterial!.Name, StringComparer.Ordinal)
            .GroupBy(static renderer => renderer.SharedMaterial!.Name))
        {
            MeshRenderer first = group.First();
            List<(Mesh, Matrix4x4)> meshes =
                [.. group.Select(renderer => (renderer.Mesh!, renderer.Transform.LocalToWorld * template.Transform.WorldToLocal))];
            StageMakerObjects.MakeMerged($"mesh_{count++}", meshes, first.SharedMaterial, first.SceneObject.Layer, shape.Transform);
        }
        return m_cacheMap[key] = shape;
    }

    private static MeshRenderer FaceOf(SceneObject template, string name) => PartOf(template, name).GetComponent<MeshRenderer>()!;

    private static Transform PartOf(SceneObject template, string name)
    {
        Transform? part = template.Transform.Find(name);
        if (part == null) throw new InvalidOperationException($"The template \"{template.Name}\" has no part \"{name}\".");
        return part;
    }
}
