/*
 * Checks what mesh renderers give to be drawn: which material a renderer owns, which part of a
 * mesh is drawn with which material, and where bones carry a skin. A fresh stage is made before
 * each test and disposed after it, so scene objects are created only while one exists. Tests of
 * materials read the properties alone; the others call Step and then read Pictures.List, which
 * holds what that frame draws.
 */
using Engine.Testing;

namespace Engine.Tests.Drawing;

public sealed class RendererTests
{
    private Stage _stage = null!;

    [SetUp]
    public void Enter() => _stage = new Stage();

    [TearDown]
    public void Leave() => _stage.Dispose();

    [Test]
    public void Reading_the_own_material_copies_it_once_for_this_renderer()
    {
        var shared = new Material(Shader.Hero) { Name = "an00_body", Color = Color.Red };
        MeshRenderer first = new SceneObject("First").AddComponent<MeshRenderer>(),
            second = new SceneObject("Second").AddComponent<MeshRenderer>();
        Material?[] list = [shared, shared];
        (first.SharedMaterials, second.SharedMaterials) = (list, list);
        Assert.That(first.SharedMaterial, Is.SameAs(shared));

        Material own = first.Material!;
        Assert.That((own.Name, own.Color), Is.EqualTo(("an00_body (Instance)", Color.Red)));
        own.Color = Color.Blue;
        // The getter has put its copy into the first slot, so SharedMaterial now gives the copy
        // too, and the blue does not reach the shared material.
        Assert.That((first.Material, first.SharedMaterial, shared.Color), Is.EqualTo((own, own, Color.Red)));
        Assert.That(second.SharedMaterial, Is.SameAs(shared), "the lists are not the same one");
        Assert.That(first.Materials, Has.Length.EqualTo(2).And.Member(own).And.Not.Member(shared));
    }

    /// <summary>
    /// Where a material comes from decides what the getter does: one made from another material is
    /// returned as it was set, one made from a shader is replaced by a copy on reading.
    /// </summary>
    [Test]
    public void A_copy_that_code_gives_to_a_renderer_is_its_own_but_an_asset_is_not()
    {
        var asset = new Material(Shader.Stage) { Name = "key" };
        MeshRenderer renderer = new SceneObject("Key").AddComponent<MeshRenderer>();
        var copy = new Material(asset);
        renderer.Material = copy;
        Assert.That(renderer.Material, Is.SameAs(copy));
        renderer.Material = asset;
        Assert.That(renderer.Material, Is.Not.SameAs(asset));
        Assert.That(renderer.Material!.Name, Is.EqualTo("key (Instance)"));
    }

    [Test]
    public void Every_part_of_a_mesh_has_its_material_and_more_of_them_draw_the_last_part_again()
    {
        Mesh mesh = EngineObject.Copy(Mesh.Cube);
        mesh.Set(mesh.Corners, mesh.Indices, [new SubMesh(0, 18), new SubMesh(18, 18)]);
        MeshRenderer renderer = new SceneObject("Box") { Layer = 12 }.AddComponent<MeshRenderer>();
        renderer.Mesh = mesh;
        // Slots are matched to parts by index: the first draws part 0, the empty second draws
        // nothing, and the third, having no part of its own, draws part 1. That leaves two items
        // for three slots.
        renderer.SharedMaterials = [new Material(Shader.Stage), null, new Material(Shader.Hero)];
        _stage.Step();
        Assert.That(Pictures.List.Items.ToArray().Select(static i => (i.Part, i.Layer)), Is.EqualTo([(0, (byte)12), (1, (byte)12)]));
    }

    [Test]
    public void A_skin_follows_its_bones_which_are_found_by_their_names()
    {
        var mesh = new Mesh { Name = "arm" };
        MeshVertex At(float y, uint bone) => new() { Position = new Vector3(0, y, 0), Bones = bone, Weights = 255 };
        mesh.Set([At(0, 0), At(1, 0), At(2, 1)], [0, 1, 2]);
        // The second matrix leads into the space of Lower, which rests at height 1, so the corner
        // at height 2 is at 1 there.
        mesh.SetBones(["Upper", "Lower"], [Matrix4x4.Identity, Matrix4x4.CreateTranslation(0, -1, 0)]);

        var figure = new SceneObject("Figure");
        Transform upper = new SceneObject("Upper").Transform, lower = new SceneObject("Lower").Transform;
        upper.SetParent(figure.Transform);
        lower.SetParent(upper);
        lower.LocalPosition = new Vector3(0, 1, 0);
        SkinnedMeshRenderer skin = new SceneObject("Skin").AddComponent<SkinnedMeshRenderer>();
        skin.Transform.SetParent(figure.Transform);
        (skin.SharedMesh, skin.SharedMaterial) = (mesh, new Material(Shader.Hero));
        Assert.That(skin.Bones, Is.EqualTo([upper, lower]));

        figure.Transform.Position = new Vector3(10, 0, 0);
        lower.LocalEulerAngles = new Vector3(0, 0, -90);        // bends to the right
        // The turn lays the last corner 1 to the right of Lower, which gives (10 + 1, 1, 0); the
        // other two stay at (10, 0, 0) and (10, 1, 0).
        Assert.That((skin.Bounds.Min, skin.Bounds.Max), Is.EqualTo((new Vector3(10, 0, 0), new Vector3(11, 1, 0))).Using<(Vector3, Vector3)>(static (a, b) =>
            (a.Item1 - b.Item1).Length() + (a.Item2 - b.Item2).Length() < 1e-5f));
        _stage.Step();
        DrawItem item = Pictures.List.Items[0];
        // A bone takes three rows, so the second one begins 3 behind the first. A row times the
        // corner, with 1 as fourth part, gives one coordinate.
        ReadOnlySpan<Vector4> rows = Pictures.List.Bones[(item.Bones + 3)..];
        var tip = new Vector4(0, 2, 0, 1);
        Assert.That(Vector4.Dot(rows[0], tip), Is.EqualTo(11).Within(1e-5f));
        Assert.That(Vector4.Dot(rows[1], tip), Is.EqualTo(1).Within(1e-5f));
    }

    [Test]
    public void An_object_that_appears_in_this_frame_is_drawn_in_it()
    {
        _stage.Step();
        // Maker adds its box only while the second step runs, so the list has to be filled after
        // components have started.
        new SceneObject("Maker").AddComponent<Maker>();
        _stage.Step();
        Assert.That(Pictures.List.Items.Length, Is.EqualTo(1));
    }

    private sealed class Maker : Component
    {
        protected internal override void StartStep()
        {
            MeshRenderer box = new SceneObject("Box").AddComponent<MeshRenderer>();
            (box.Mesh, box.SharedMaterial) = (Mesh.Cube, new Material(Shader.Stage));
        }
    }
}
