namespace Vandrix.ContentTool;

public record struct Bone(string Name, int Parent, Vector3 Position);

/// <summary>
/// The one skeleton of all heroes, in the measures of a build: X is the figure's left, Y up, Z ahead; the arms hang halfway.
/// </summary>
public sealed class Rig
{
    public const string C = "Character1_";
    public const int ChainLength = 3;

    public List<Bone> Bones { get; } = [];
    public Build Build { get; }
    private readonly Dictionary<string, int> _index = [];

    /// <summary>The outermost points of what the back carries, from the chest's bone at rest.</summary>
    public Vector3[] Load { get; set; } = [];

    /// <summary>
    /// Chains for cloth and hair that swing by themselves: A and B from the neck, C and D from the head, E and F from the hips.
    /// </summary>
    public static readonly (string Name, string Parent)[] Chains =
    [
        ("swayA", "Spine2"), ("swayB", "Spine2"), ("swayC", "Head"), ("swayD", "Head"), ("swayE", "Hips"), ("swayF", "Hips"),
    ];

    public Rig(Build build)
    {
        Build = build;
        float hip = build.Leg, neck = build.Leg + build.Torso, x = build.Hip * 0.62f;
        Add("Reference", "", default);
        Add("Hips", "Reference", new(0, hip + build.Torso * 0.08f, 0));
        Add("Spine", "Hips", new(0, hip + build.Torso * 0.30f, 0));
        Add("Spine1", "Spine", new(0, hip + build.Torso * 0.50f, 0));
        Add("Spine2", "Spine1", new(0, hip + build.Torso * 0.70f, 0));
        Add("Neck", "Spine2", new(0, neck, 0));
        Add("Head", "Neck", new(0, neck + 0.035f, 0.01f));
        Add("HeadTop", "Head", new(0, neck + 0.02f + build.Head, 0));
        foreach ((string side, float s) in Sides)
        {
            Vector3 shoulder = Shoulder(s);
            Add(side + "Shoulder", "Spine2", new(s * 0.04f, shoulder.Y + 0.005f, 0));
            Add(side + "Arm", side + "Shoulder", shoulder);
            Add(side + "ForeArm", side + "Arm", shoulder + ArmWay(s) * build.Arm * 0.5f);
            Add(side + "Hand", side + "ForeArm", Wrist(s));
            Add(side + "HandMiddle3", side + "Hand", Wrist(s) + ArmWay(s) * 0.10f * build.Hand);
            Add(side + "UpLeg", "Hips", new(s * x, hip, 0));
            Add(side + "Leg", side + "UpLeg", new(s * x, hip * 0.53f, 0.004f));
            Add(side + "Foot", side + "Leg", new(s * x, hip * Ankle, -0.004f));
            Add(side + "ToeBase", side + "Foot", new(s * x, 0.02f, 0.105f * build.Foot));
        }
        Add("weapon1", "RightHand", Grip);
        Add("weapon1spin", "weapon1", Grip);
        Add("weapon2", "LeftHand", Wrist(1) + ArmWay(1) * GripReach * build.Hand);
        foreach ((string name, string parent) in Chains)
            for (int i = 1; i <= ChainLength; i++)
                Add(name + i, i == 1 ? parent : name + (i - 1), Bones[this[parent]].Position - new Vector3(0, 0.1f * (i - 1), 0.1f));
    }

    public const float Ankle = 0.13f, GripReach = 0.062f;
    public static readonly (string Name, float Sign)[] Sides = [("Left", 1), ("Right", -1)];

    public static Vector3 ArmWay(float side) => new(side * 0.7071f, -0.7071f, 0);
    public Vector3 Shoulder(float side) => new(side * Build.Shoulder, Build.Leg + Build.Torso * 0.875f, -0.004f);
    public Vector3 Wrist(float side) => Shoulder(side) + ArmWay(side) * Build.Arm;
    public Vector3 Grip => Wrist(-1) + ArmWay(-1) * GripReach * Build.Hand;

    private static string Full(string name) => name.StartsWith("sway") || name.StartsWith("weapon") ? name : C + name;

    private void Add(string name, string parent, Vector3 position)
    {
        _index[name] = Bones.Count;
        Bones.Add(new(Full(name), parent == "" ? -1 : _index[parent], position));
    }

    /// <summary>The bones that only this hero has, in the order of its recipe.</summary>
    public List<int> Own { get; } = [];

    public int AddOwn(string name, int parent, Vector3 position)
    {
        Own.Add(_index[name] = Bones.Count);
        Bones.Add(new Bone(name, parent, position));
        return Own[^1];
    }

    public bool Has(string name) => _index.ContainsKey(name);

    /// <summary>Whether a bone is that other one, or lies below it.</summary>
    public bool Hangs(int bone, int on) => bone == on || (bone > on && Hangs(Bones[bone].Parent, on));

    /// <summary>Whether a bone belongs to what the right hand holds.</summary>
    public bool IsHeld(int bone) => Hangs(bone, this["weapon1"]);

    /// <summary>The number of a bone by its short name: "Head" for "Character1_Head".</summary>
    public int this[string name] => _index[name];

    public Vector3 At(string name) => Bones[this[name]].Position;

    /// <summary>The place of a bone at rest, from its parent.</summary>
    public Vector3 LocalRest(int bone) =>
        Bones[bone].Position - (Bones[bone].Parent is >= 0 and var parent ? Bones[parent].Position : default);

    public Func<Vector3, Skin> On(string bone)
    {
        var skin = new Skin(this[bone]);
        return _ => skin;
    }

    /// <summary>Bones one after another; around each joint the next one takes over softly.</summary>
    public Func<Vector3, Skin> Along(float blend, params string[] names)
    {
        int[] bones = names.Select(name => this[name]).ToArray();
        Vector3[] joints = bones.Select(b => Bones[b].Position).ToArray();
        Vector3[] ways = joints.Select(
            (joint, i) => Unit((i + 1 < joints.Length ? joints[i + 1] : 2 * joint - joints[i - 1]) - joints[Math.Max(0, i - 1)])).ToArray();
        return p =>
        {
            var skin = new Skin(bones[0]);
            for (int i = 1; i < bones.Length; i++)
                if (Smooth(-blend, blend, Vector3.Dot(p - joints[i], ways[i])) is > 0 and var share)
                    skin = share >= 1 ? new(bones[i]) : new(bones[i - 1], bones[i], share);
            return skin;
        };
    }

    public Func<Vector3, Skin> Trunk() => Along(Build.Torso * 0.13f, "Hips", "Spine", "Spine1", "Spine2", "Neck");
    public Func<Vector3, Skin> ArmOf(string side) => Along(0.045f, side + "Shoulder", side + "Arm", side + "ForeArm", side + "Hand");
    public Func<Vector3, Skin> LegOf(string side) => Along(0.055f, "Hips", side + "UpLeg", side + "Leg", side + "Foot");

    /// <summary>A skirt hangs on the hips and is pushed by the leg on its side.</summary>
    public Func<Vector3, Skin> Skirt(float push = 0.55f)
    {
        int hips = this["Hips"], leftLeg = this["LeftUpLeg"], rightLeg = this["RightUpLeg"];
        return p =>
        {
            float share = push * Smooth(Build.Leg + 0.03f, Build.Leg * 0.72f, p.Y), left = Smooth(-Build.Hip, Build.Hip, p.X);
            return new(hips, leftLeg, share * left, rightLeg, share * (1 - left));
        };
    }

    /// <summary>Lays a swinging chain along a cloth or a braid and returns the rule that hangs points on it.</summary>
    public Func<Vector3, Skin> Sway(char chain, params Vector3[] joints)
    {
        string[] names = Enumerable.Range(1, ChainLength).Select(i => $"sway{chain}{i}").ToArray();
        for (int i = 0; i < ChainLength; i++) Bones[this[names[i]]] = Bones[this[names[i]]] with { Position = joints[i] };
        Ends[chain] = joints[^1];
        return Along((joints[1] - joints[0]).Length() * 0.4f, names);
    }

    /// <summary>Puts the bone of turning props at a hub.</summary>
    public void MoveSpin(Vector3 hub, Vector3 axis) =>
        (Bones[this["weapon1spin"]], SpinAxis) = (Bones[this["weapon1spin"]] with { Position = hub }, axis);

    public Vector3 SpinAxis { get; private set; } = Vector3.UnitY;

    /// <summary>The free end of every chain in use.</summary>
    public SortedDictionary<char, Vector3> Ends { get; } = [];
}
