using Engine;

namespace Vandrix.ContentTool.Tests.Makers;

/// <summary>The game's own heroes, as players see them.</summary>
public sealed class HeroTests
{
    public static string[] Heroes => [.. GameContent.Source.Files("heroes", ".txt").Select(file => Path.GetFileNameWithoutExtension(file))];

    [TestCaseSource(nameof(Heroes))]
    public void Feet_stand_props_stay_above_the_floor_and_no_limb_flips(string name) =>
        Assert.That(MotionCheck.Of(Make(name, 0.6f), new ClipBook("clips", GameContent.Source.Text("clips/hero.txt"), new Mistakes())), Is.Empty);

    [TestCaseSource(nameof(Heroes))]
    public void Bodies_are_closed_and_within_the_budget(string name)
    {
        Figure battle = Make(name, 0.6f), menu = Make(name, 1);
        Assert.That((battle.Model.Count, menu.Model.Count), Is.LessThan((6000, 10500)).Using<(int, int)>((a, b) => a.Item1 < b.Item1 && a.Item2 < b.Item2 ? -1 : 1));
        Assert.That(HoleCheck.ShareOfHoles(battle.Model), Is.LessThan(0.01f));
        Assert.That(battle.Rig.Bones, Has.Count.LessThanOrEqualTo(RenderList.MaxBones));
    }

    /// <summary>The game is left-handed: seen from behind, the weapon is on the right.</summary>
    [Test]
    public void Heroes_hold_their_weapon_in_the_right_hand()
    {
        Mesh mesh = Handover.ToMesh(Make(Heroes[0], 0.6f));
        int weapon = Array.IndexOf(mesh.BoneNames, "weapon1");
        Assert.That(mesh.BindPoses[weapon].Translation.X, Is.LessThan(0), "the way from the mesh to a bone at the right goes to the left");
        Assert.That(Outward(mesh), Is.GreaterThan(0), "triangles show their fronts");
    }

    private static Figure Make(string name, float detail)
    {
        var mistakes = new Mistakes();
        var figure = new Figure(new Recipe(name, GameContent.Source.Text($"heroes/{name}.txt"), mistakes), detail);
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
