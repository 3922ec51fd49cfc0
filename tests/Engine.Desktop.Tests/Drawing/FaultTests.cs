/*
 * Checks that a fault stays local: a broken shader, an oversized texture, a throwing component or
 * a destroyed resource must not spoil the rest of the picture. Faults of shaders and textures are
 * read from the stage with TakeErrors after drawing, while an exception from a component comes out
 * of Draw itself. The remaining tests cover changes to resources between frames and the gradual
 * preparation of programs.
 */
namespace Engine.Desktop.Tests.Drawing;

public sealed class FaultTests
{
    [Test]
    public void A_broken_shader_is_reported_once_and_glares()
    {
        using var studio = new Studio();
        var programs = new ShaderPrograms(studio.Painter.Gl, studio.Painter.Textures);
        // The reader is kept before it is replaced; if the new one called programs.Read, it would
        // call itself without end.
        Func<string, string> read = programs.Read;
        programs.Read = file => file == "lit"
            ? read(file).Replace("void main()", "void main() { nonsense }", StringComparison.Ordinal)
            : read(file);
        // The painter's own programs are put back in the finally block, so a failed check does not
        // leave the broken shader in use.
        ShaderPrograms whole = studio.Painter.Programs;
        studio.Painter.Programs = programs;
        try
        {
            Studio.Box(Studio.Plain(Color.Green), Vector3.Zero);
            Texture2D p = studio.Draw();
            Assert.That(Color.FromBytes(p.Pixels[32 * 64 + 32]), Is.EqualTo(new Color(1, 0, 0)).Or.EqualTo(new Color(1, 0, 1)));
            // A second frame with the same fault must not add a second report, so the errors are
            // counted after it.
            studio.Draw();
            Assert.That(studio.Stage.TakeErrors(), Has.Length.EqualTo(1).And.All.Contains("lit"));
        }
        finally { studio.Painter.Programs = whole; }
    }

    [Test]
    public void A_texture_that_the_card_cannot_take_glares_and_one_that_is_gone_is_white()
    {
        using var studio = new Studio();
        // The width is chosen to be more than a graphics card accepts. The name is set because the
        // report has to contain it.
        var texture = new Texture2D(100_000, 1) { Name = "banner", Filter = FilterMode.Point };
        Material material = Studio.Plain(Color.White);
        material.SetTexture("_EmissionTex", texture);
        Studio.Box(material, Vector3.Zero).Transform.LocalScale = new Vector3(4, 4, 0.1f);
        Texture2D p = studio.Draw();
        Assert.That(Enumerable.Range(20, 20).Select(x => p.At(x, 32)).Distinct(), Is.EquivalentTo(["black", "ff00ff"]));
        Assert.That(studio.Stage.TakeErrors(), Has.Length.EqualTo(1).And.All.Contains("banner"));
        // The material still refers to the destroyed texture and must now draw as if it were
        // white.
        EngineObject.DestroyNow(texture);
        Assert.That(studio.Draw().At(32, 32), Is.EqualTo("white"));
    }

    [Test]
    public void A_thing_that_breaks_while_it_describes_itself_leaves_the_others_alone()
    {
        using var studio = new Studio();
        new SceneObject("Broken").AddComponent<Broken>();
        Studio.Box(Studio.Plain(Color.Red), Vector3.Zero);
        Assert.That(studio.Draw, Throws.InvalidOperationException.With.Message.Contains("no picture of me"));
        var picture = new Texture2D(1, 1);
        // Draw threw and returned no picture, so the target is read directly to see that the red
        // box was drawn all the same.
        picture.ReadPixels(studio.Target);
        Assert.That(picture.At(32, 32), Is.EqualTo("red"));
    }

    [Test]
    public void Changed_and_destroyed_meshes_and_materials_are_followed()
    {
        using var studio = new Studio();
        // Combine changes the mesh in place, so the test works on a copy and leaves the shared
        // cube as it is.
        Mesh mesh = EngineObject.Copy(Mesh.Cube);
        Material material = Studio.Plain(Color.Red);
        Studio.Box(material, Vector3.Zero).Mesh = mesh;
        Assert.That(studio.Draw().At(40, 32), Is.EqualTo("black"));
        // Pixel 40 is about 0.7 units right of the centre: outside the cube with its half width of
        // 0.5, inside once it is scaled to a half width of 2.
        mesh.Combine([(Mesh.Cube, Matrix4x4.CreateScale(4))]);
        material.SetColor("_EmissionColor", Color.Blue);
        Assert.That(studio.Draw().At(40, 32), Is.EqualTo("blue"));
        EngineObject.DestroyNow(mesh);
        Assert.That(studio.Draw().At(32, 32), Is.EqualTo("black"));
    }

    [Test]
    public void Programs_are_prepared_one_a_frame_and_leave_no_trace()
    {
        using var studio = new Studio();
        Studio.Box(Studio.Plain(Color.Red), Vector3.Zero);
        uint[] before = studio.Draw().Pixels;
        studio.Painter.IsWarmingUp = true;
        // Warming up has to end by itself within 30 frames, and each frame on the way must equal
        // the one drawn before it began. The bound keeps the test from running for ever.
        for (int i = 0; i < 30 && studio.Painter.IsWarmingUp; i++) Assert.That(studio.Draw().Pixels, Is.EqualTo(before));
        Assert.That(studio.Painter.IsWarmingUp, Is.False);
    }

    private sealed class Broken : Component, IDrawn
    {
        public void AddTo(RenderList list) => throw new InvalidOperationException("no picture of me");
    }
}
