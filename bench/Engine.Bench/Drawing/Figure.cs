/*
 * Makes a skinned figure and its running motion from one bone table, s_bones. Build shapes the
 * mesh and binds it to the table's rest positions, Create makes a transform per entry in the same
 * order, and Pose turns those transforms by index. The bone numbers written into Build, AddTrunk,
 * AddLimbs and Pose are positions in the list that MakeBones returns, so moving or inserting a
 * bone means changing them all together.
 */
using System.Numerics;

namespace Engine.Bench.Drawing;

/// <summary>A small figure of 40 bones and about 3,800 triangles, and a run for it: the load of one hero.</summary>
internal static class Figure
{
    /// <summary>
    /// Positions are in the figure's own space, not relative to the parent, and a parent stands
    /// before its children.
    /// </summary>
    private static readonly (int Parent, Vector3 At)[] s_bones = MakeBones();

    public static Mesh Build(int look)
    {
        uint skin = 0xB4CFFA, cloth = 0xFFFFFF, leather = 0x8C6A5A, gold = 0x50D8F8, dark = 0x3A2C28;
        // The look picks the hair colour by % 5 and shifts the fringe by -.1, 0 or .1 by % 3.
        uint hair = ((uint[])[0x3C2A24, 0x5AA8F0, 0xE8E0D8, 0x4040C8, 0x70C8A0])[look % 5];
        var m = new ShapeBuilder();
        m.Ball(new Vector3(0, 1.28f, 0), new Vector3(.33f, .31f, .31f), 4, skin, 22, 14);
        m.Ball(new Vector3(0, 1.345f, -.045f), new Vector3(.36f, .315f, .33f), 4, hair, 20, 12);
        for (int i = 0; i < 11; i++)
        {
            // Eleven strands fan out from -1.6 to 1.6 radians around the front of the head, before
            // the look's shift.
            float a = (i - 5) * .32f + (look % 3 - 1) * .1f;
            Vector3 from = new(MathF.Sin(a) * .26f, 1.5f - MathF.Abs(a) * .06f, MathF.Cos(a) * .24f - .02f);
            // Odd strands end .05 lower and the outer ones are shorter in drop from their roots,
            // which gives a ragged edge.
            Vector3 to = new(MathF.Sin(a * 1.1f) * .37f, 1.33f - i % 2 * .05f - MathF.Abs(a) * .05f, MathF.Cos(a) * .345f);
            m.Tube(
                [new(from, .01f, .01f, 4, 7), new(
                    Vector3.Lerp(from, to, .4f) + new Vector3(0, .03f, 0), .09f, .06f, 4, 7), new(to, .004f, .004f, 4, 7)],
                7,
                hair);
        }
        // The back hair passes from bone 4 to 5 and 6, so it swings when Pose turns those two.
        m.Tube(
            [new(new(0, 1.5f, -.2f), .05f, .05f, 4, 5), new(new(0, 1.4f, -.42f), .15f, .12f, 5, 5), new(new(0, 1.15f, -.5f), .11f, .09f, 5, 6, .6f), new(new(0, .9f, -.46f), .01f, .01f, 6, 6)],
            10,
            hair);
        foreach (int s in (int[])[-1, 1])
        {
            m.Ball(new Vector3(s * .125f, 1.235f, .292f), new Vector3(.047f, .07f, .022f), 4, dark, 10, 7);
            // The offset of -.015 is not mirrored by s, so the highlight sits on the same side in
            // both eyes.
            m.Ball(new Vector3(s * .125f - .015f, 1.262f, .31f), new Vector3(.014f, .02f, .01f), 4, 0xFFFFFF, 6, 5);
            m.Ball(new Vector3(s * .2f, 1.15f, .262f), new Vector3(.04f, .018f, .01f), 4, 0x9A96FA, 8, 5);
        }
        AddTrunk(m, cloth, dark, gold);
        for (int k = 0; k < 2; k++) AddLimbs(m, k, cloth, leather, gold);
        Mesh mesh = m.Build("Figure" + look);
        // Bones rest without rotation, so moving by -At is the whole inverse of the rest pose. The
        // order and the names match those in Create.
        mesh.SetBones(
            [.. s_bones.Select(static (_, i) => "Bone" + i)], [.. s_bones.Select(static b => Matrix4x4.CreateTranslation(-b.At))]);
        return mesh;
    }

    /// <summary>A living figure: its mesh and 40 transforms that move it.</summary>
    public static (SceneObject Root, Transform[] Bones) Create(Mesh mesh, Material material, Color team)
    {
        var root = new SceneObject(mesh.Name);
        var bones = new Transform[s_bones.Length];
        for (int i = 0; i < bones.Length; i++)
        {
            (int parent, Vector3 at) = s_bones[i];
            bones[i] = new SceneObject("Bone" + i).Transform;
            bones[i].SetParent(parent < 0 ? root.Transform : bones[parent], keepWorldPlacement: false);
            // The table's positions become local by subtracting the parent's: bone 8 at (-.07,
            // .92, 0) under bone 2 at (0, .82, 0) gets (-.07, .1, 0).
            bones[i].LocalPosition = parent < 0 ? at : at - s_bones[parent].At;
        }
        var skin = new SceneObject("Skin", typeof(SkinnedMeshRenderer));
        skin.Transform.SetParent(root.Transform, keepWorldPlacement: false);
        SkinnedMeshRenderer renderer = skin.GetComponent<SkinnedMeshRenderer>()!;
        (renderer.SharedMesh, renderer.Bones, renderer.SharedMaterial, renderer.Tint) = (mesh, bones, material, team);
        return (root, bones);
    }

    public static void Pose(Transform[] bones, float time, float run)
    {
        (float s, float c) = MathF.SinCos(time);
        for (int i = 0; i < bones.Length; i++)
            bones[i].LocalRotation = i switch
            {
                0 => Turn(.12f * run, s * .12f * run, 0),
                2 => Turn(0, -s * .22f * run, 0),
                4 => Turn(-.1f * run, s * .1f * run, 0),
                5 or 6 => Turn(.25f * run + .06f * c, .1f * s, 0),
                9 => Turn(-s * .8f * run, 0, .35f + .03f * c),
                14 => Turn(s * .8f * run, 0, -.35f - .03f * c),
                10 or 15 => Turn(-.9f * run - .25f, 0, 0),
                18 => Turn(s * .85f * run, 0, 0),
                22 => Turn(-s * .85f * run, 0, 0),
                19 => Turn((.7f + .6f * c) * run, 0, 0),
                23 => Turn((.7f - .6f * c) * run, 0, 0),
                >= 26 and <= 34 => Turn(.28f * run + .07f * MathF.Sin(time * 1.7f - i % 3), 0, 0),
                _ => Quaternion.Identity,
            };
        // Starts from the rest position, so the bounce does not add up over calls. The absolute
        // value gives two hops a stride, highest when the legs pass each other.
        bones[0].LocalPosition = s_bones[0].At + new Vector3(0, MathF.Abs(c) * .07f * run, 0);
    }

    private static void AddTrunk(ShapeBuilder m, uint cloth, uint dark, uint gold)
    {
        // Rings between two joints share their weight between both bones, so the trunk bends
        // without a crease. The first ring is almost a point and closes the bottom.
        m.Tube(
            [new(new(0, .54f, 0), .01f, .01f, 0, 0), new(new(0, .56f, 0), .18f, .14f, 0, 0), new(new(0, .66f, 0), .15f, .12f, 0, 1, .5f), new(new(0, .78f, 0), .16f, .125f, 1, 2, .5f),
                new(new(0, .9f, 0), .17f, .125f, 2, 2), new(new(0, .98f, 0), .08f, .08f, 2, 3, .5f),
                new(new(0, 1.04f, 0), .06f, .06f, 3, 4, .5f)], 16, cloth, 1);
        m.Tube(
            [new(new(0, .63f, 0), .13f, .1f, 0, 1, .4f), new(new(0, .64f, 0), .175f, .145f, 0, 1, .4f), new(new(0, .69f, 0), .17f, .14f, 0, 1, .6f), new(new(0, .70f, 0), .12f, .1f, 0, 1, .6f)],
            16,
            dark);
        m.Tube(
            [new(new(0, .95f, 0), .1f, .1f, 2, 35), new(new(0, .965f, .01f), .17f, .155f, 3, 35, .4f), new(new(0, 1.02f, .01f), .16f, .15f, 3, 35, .4f), new(new(0, 1.04f, 0), .08f, .08f, 3, 3)],
            16,
            gold);
        // A cape: a flat tube.
        m.Tube(
            [new(new(0, .94f, -.13f), .14f, .012f, 29, 2, .5f), new(new(0, .82f, -.18f), .2f, .014f, 29, 30, .5f), new(new(0, .7f, -.21f), .23f, .014f, 30, 30), new(new(0, .58f, -.24f), .26f, .014f, 30, 31, .5f),
                new(new(0, .42f, -.28f), .3f, .014f, 31, 31), new(new(0, .3f, -.3f), .3f, .01f, 31, 31)], 20, cloth, 1);
        // Bone 37 hangs from 16, the second arm's hand, so the grip and the blade follow that arm.
        m.Tube([new(new(.45f, .58f, -.08f), .018f, .018f, 37), new(new(.45f, .58f, .08f), .02f, .02f, 37)], 6, dark);
        m.Tube(
            [new(new(.45f, .58f, .08f), .012f, .05f, 37), new(new(.45f, .58f, .6f), .012f, .06f, 37, 38), new(new(.45f, .6f, .78f), .001f, .001f, 38)],
            6,
            0xFFF4E4);
    }

    private static void AddLimbs(ShapeBuilder m, int k, uint cloth, uint leather, uint gold)
    {
        // k = 0 gives side -1 with arm bones from 8 and leg bones from 18; k = 1 gives side 1 with
        // 13 and 22. These starts have to match the order in MakeBones.
        int s = k * 2 - 1, a = 8 + k * 5, l = 18 + k * 4;
        Vector3 shoulder = s_bones[a + 1].At, elbow = s_bones[a + 2].At, hand = s_bones[a + 3].At;
        // The first ring lies a fifth of the upper arm behind the shoulder, nearly a point, so the
        // sleeve is closed inside the body.
        m.Tube(
            [new(shoulder - (elbow - shoulder) * .2f, .01f, .01f, a, a + 1, .5f), new(shoulder, .075f, .07f, a, a + 1, .6f), new((shoulder + elbow) / 2, .06f, .058f, a + 1, a + 1),
                new(elbow, .052f, .05f, a + 1, a + 2, .5f), new((elbow + hand) / 2, .058f, .055f, a + 2, a + 2),
                new(hand, .045f, .042f, a + 2, a + 3, .5f)], 12, cloth, 1);
        m.Ball(hand + new Vector3(s * .03f, -.03f, 0), new Vector3(.07f), a + 3, leather, 12, 8);
        m.Ball(shoulder + new Vector3(s * .02f, .03f, 0), new Vector3(.1f, .075f, .1f), a + 1, gold, 12, 7);
        Vector3 hip = s_bones[l].At, knee = s_bones[l + 1].At, foot = s_bones[l + 2].At;
        // Runs from foot to hip, and its last ring gives the hips' bone 0 a share of .4 to keep
        // the joint joined.
        m.Tube(
            [new(foot, .05f, .05f, l + 2, l + 1, .5f), new((foot + knee) / 2, .068f, .068f, l + 1, l + 1), new(knee, .07f, .07f, l + 1, l, .5f), new((knee + hip) / 2, .085f, .085f, l, l),
                new(hip + new Vector3(0, .04f, 0), .08f, .08f, l, 0, .4f)], 12, 0xD8D0C8);
        m.Tube(
            [new(new(s * .11f, 0, .03f), .02f, .02f, l + 2, l + 3, .4f), new(new(s * .11f, .015f, .045f), .085f, .14f, l + 2, l + 3, .4f), new(new(s * .11f, .08f, .03f), .08f, .12f, l + 2, l + 3, .2f),
                new(new(s * .11f, .14f, 0), .075f, .08f, l + 2, l + 2), new(new(s * .11f, .23f, 0), .085f, .085f, l + 1, l + 2, .4f),
                new(new(s * .11f, .25f, 0), .05f, .05f, l + 1, l + 1)], 12, leather);
    }

    private static (int, Vector3)[] MakeBones()
    {
        var b = new List<(int, Vector3)>
        {
            (-1, new(0, .62f, 0)), (0, new(0, .70f, 0)), (1, new(0, .82f, 0)), (2, new(0, .95f, 0)), (3, new(0, 1.0f, 0)),
            (4, new(0, 1.3f, -.3f)), (5, new(0, 1.1f, -.45f)), (4, new(0, 1.6f, 0)),
        };
        // The whole list is built before AddRange adds it, so b.Count is the index of the chain's
        // first bone: at 8, the parents are 2, 8, 9, 10 and 11.
        foreach (int s in (int[])[-1, 1])               // arms: 8 to 12 and 13 to 17
            b.AddRange(
                [(2, new(s * .07f, .92f, 0)), (b.Count, new(s * .16f, .91f, 0)), (b.Count + 1, new(s * .29f, .77f, 0)), (b.Count + 2, new(s * .41f, .63f, 0)), (b.Count + 3, new(s * .46f, .57f, 0))]);
        foreach (int s in (int[])[-1, 1])               // legs: 18 to 21 and 22 to 25
            b.AddRange(
                [(0, new(s * .1f, .58f, 0)), (b.Count, new(s * .11f, .34f, 0)), (b.Count + 1, new(s * .11f, .1f, 0)), (b.Count + 2, new(s * .11f, .04f, .12f))]);
        for (int c = 0; c < 3; c++)                     // cape: 26 to 34
            b.AddRange(
                [(2, new((c - 1) * .12f, .92f, -.14f)), (b.Count, new((c - 1) * .16f, .72f, -.2f)), (b.Count + 1, new((c - 1) * .2f, .5f, -.25f))]);
        // Parents 35, 16 and 37 are fixed numbers that count on exactly 35 bones being in the list
        // by now.
        b.AddRange(
            [(3, new(0, .98f, .1f)), (35, new(.05f, .85f, .16f)), (16, new(.45f, .58f, .05f)), (37, new(.45f, .58f, .6f)), (4, new(0, 1.2f, .3f))]);
        return [.. b];
    }

    /// <summary>
    /// The system function takes yaw first, so x and y change places; angles are in radians.
    /// </summary>
    private static Quaternion Turn(float x, float y, float z) => Quaternion.CreateFromYawPitchRoll(y, x, z);
}
