using Engine;

namespace Vandrix.ContentTool.Tests.Makers;

/// <summary>The game's own heroes, as players see them.</summary>
public sealed class HeroTests
{
    public static string[] Heroes => [.. GameContent.Source.Files("heroes", ".txt").Select(file => Path.GetFileNameWithoutExtension(file))];

    [Test]
    public void Feet_stand_props_stay_above_the_floor_and_no_limb_flips()
    {
        var common = new ClipBook("clips", GameContent.Source.Text("clips/hero.txt"), new Mistakes());
        AllAre(name => MotionCheck.Of(Make(name, 0.6f, isShaded: false), Kit.Of(GameContent.Source, name).Book(common)));
    }

    /// <summary>A look chooses how a hero strikes ("attack1.slam"). That must not make it faster or slower than others.</summary>
    [Test]
    public void All_ways_to_strike_hit_at_the_same_frames()
    {
        const string File = "clips/hero.txt";
        var book = new ClipBook(File, GameContent.Source.Text(File), new Mistakes());
        string[] strikes = [.. Word.Lines(GameContent.Source.Text(File)).Select(static line => line.Words)
            .Where(static words => words[0].Text == "clip" && words[1].Text.StartsWith("attack", StringComparison.Ordinal))
            .Select(static words => words[1].Text)
            .Where(static name => name.Contains('.') && !Manner.Holds.Contains(name.Split('.')[1]))];
        Assert.That(strikes, Is.Not.Empty);
        Assert.Multiple(() =>
        {
            foreach (string name in strikes)
                Assert.That(Rules(name),
                    Is.EqualTo(Rules(name.Split('.')[0], name.EndsWith(".spray", StringComparison.Ordinal) ? "horn" : "")), name);
        });

        string Rules(string name, string hold = "")
        {
            Clip clip = book[name, new Manner(hold, "")];
            IEnumerable<string> marks = clip.Marks.Where(static mark => mark.Text.Split('=', '+')[0] is not ("SE" or "Effect" or "Voice"))
                .Select(static mark => $"{mark.Frame} {mark.Text}");
            return $"{clip.Frames}: {string.Join(", ", marks)}";
        }
    }

    [Test]
    public void Bodies_are_closed_and_within_the_budget()
    {
        AllAre(Findings);

        static IEnumerable<string> Findings(string name)
        {
            Figure battle = Make(name, 0.6f), menu = Make(name, 1, isShaded: false);
            if (battle.Model.Count >= 6000 || menu.Model.Count >= 12000)
                yield return $"{name}: {battle.Model.Count} and {menu.Model.Count} triangles";
            if (HoleCheck.ShareOfHoles(battle.Model) is >= 0.01f and var holes) yield return $"{name}: holes {holes:P1}";
            if (battle.Rig.Bones.Count > RenderList.MaxBones) yield return $"{name}: {battle.Rig.Bones.Count} bones";
        }
    }

    /// <summary>Code finds them by name, and does nothing when it does not.</summary>
    [TestCase("nt00", "hair1 hair2")]
    [TestCase("re00", "pack_bone_Hips pack_bone_Reference1")]
    [TestCase("gg00", "weapon_Left_move weapon_Right_move")]
    [TestCase("nh00", "weapon1_assaultrifle1 weapon2_shotgun1 weapon3_bazooka")]
    [TestCase("fs00", "mask")]
    [TestCase("sd00", "weapon_sword")]
    [TestCase("fm00", "mask1")]
    [TestCase("mc00", "R_wep_eff")]
    [TestCase("ar00", "Stirringstick1")]
    [TestCase("tb00", "LargeSword_hand1_loot")]
    public void Heroes_have_the_bones_that_the_game_asks_for(string name, string bones) =>
        Assert.That(Make(name, 0.6f, isShaded: false).Rig.Bones.Select(static bone => bone.Name), Is.SupersetOf(bones.Split(' ')));

    /// <summary>The game is left-handed: seen from behind, the weapon is on the right.</summary>
    [Test]
    public void Heroes_hold_their_weapon_in_the_right_hand()
    {
        Mesh mesh = Handover.ToMesh(Make(Heroes[0], 0.6f));
        int weapon = Array.IndexOf(mesh.BoneNames, "weapon1");
        Assert.That(mesh.BindPoses[weapon].Translation.X, Is.LessThan(0), "the way from the mesh to a bone at the right goes to the left");
        Assert.That(Outward(mesh), Is.GreaterThan(0), "triangles show their fronts");
    }

    /// <summary>Tells the findings of all heroes at once.</summary>
    private static void AllAre(Func<string, IEnumerable<string>> findings)
    {
        string[] all = [.. Heroes.AsParallel().AsOrdered().SelectMany(findings)];
        Assert.That(all, Is.Empty, string.Join('\n', all));
    }

    private static Figure Make(string name, float detail, bool isShaded = true)
    {
        var mistakes = new Mistakes();
        var figure = new Figure(new Recipe(name, GameContent.Source.Text($"heroes/{name}.txt"), mistakes), detail, isShaded);
        Assert.That(mistakes.All, Is.Empty);
        return figure;
    }

    /// <summary>The volume that the triangles enclose, above 0 when they run clockwise seen from outside.</summary>
    private static float Outward(Mesh mesh)
    {
        float volume = 0;
        for (int i = 0; i < mesh.Indices.Length; i += 3)
            volume += Vector3.Dot(Corner(i), Vector3.Cross(Corner(i + 1), Corner(i + 2)));
        return volume;

        Vector3 Corner(int i) => mesh.Corners[mesh.Indices[i]].Position;
    }
}
