/*
 * Checks particles, strips, land discs, projectors, depth effects and lens flares by the pixels
 * they leave. Particles and strips get into the picture through Show, which adds a Drawer whose
 * delegate fills the RenderList whenever the scene is drawn. The delegate runs anew for each draw,
 * so a test can change a captured variable and draw again. Packed colours hold red in the lowest
 * byte and alpha in the highest: 0xFF0000FF is opaque red.
 */
namespace Engine.Desktop.Tests.Drawing;

public sealed class EffectPixelTests
{
    /// <summary>
    /// Shared by the tests here, so one that needs a texture works on a copy of it.
    /// </summary>
    private static readonly Material s_effect = new(Shader.Find("Effect")!);

    /// <summary>Adds to the list what a test wants to see.</summary>
    private sealed class Drawer : Component, IDrawn
    {
        /// <summary>
        /// The empty default lets AddTo run on a Drawer that has not been given anything to draw.
        /// </summary>
        public Action<RenderList> Draw { get; set; } = static _ => { };
        public void AddTo(RenderList list) => Draw(list);
    }

    private static void Show(Action<RenderList> draw) => new SceneObject("Drawer").AddComponent<Drawer>().Draw = draw;

    /// <summary>
    /// A particle of 3 by 0.5 reaches about 16 pixels sideways and 3 up or down: (40, 32) is inside
    /// and (32, 40) outside. The stretched one is 0.5 square and gets its length from Along, which
    /// points up, so it covers (32, 44), 12 pixels below the centre. The lying one shows nothing
    /// even in the middle, because the camera looks along its plane.
    /// </summary>
    [TestCase(ParticleShape.Facing, 40, 32, "red")]
    [TestCase(ParticleShape.Facing, 32, 40, "black")]
    [TestCase(ParticleShape.Stretched, 32, 44, "red")]
    [TestCase(ParticleShape.Stretched, 40, 32, "black")]
    [TestCase(ParticleShape.Lying, 40, 32, "black", TestName = "lying ones are seen from their edge")]
    [TestCase(ParticleShape.Upright, 40, 32, "red")]
    public void Particles_stand_as_their_shape_says(ParticleShape shape, int x, int y, string color)
    {
        using var studio = new Studio();
        // AddParticles returns room for the asked number of particles, here one, and the caller
        // fills it by index. The closing with expression replaces the size for the stretched
        // shape, so that its length can come from Along alone.
        Show(list => list.AddParticles(null, s_effect, 1, new Bounds(default, new Vector3(4)), 0, shape)[0] =
            new Particle { Size = new Vector2(3, 0.5f), Along = new Vector3(0, 3, 0), Color = 0xFF0000FF, Glow = 1 } with { Size = shape == ParticleShape.Stretched ? new Vector2(0.5f) : new Vector2(3, 0.5f) });
        Texture2D p = studio.Draw();
        Assert.That((p.At(x, y), p.At(32, 32)), Is.EqualTo((color, shape == ParticleShape.Lying ? "black" : "red")));
    }

    [Test]
    public void A_particle_shows_its_cell_upright_and_turns_counter_clockwise()
    {
        using var studio = new Studio();
        // Two columns, one row; the right cell is green above and blue below.
        var sheet = new Texture2D(2, 2, [0xFF0000FF, 0xFF00FF00, 0xFF0000FF, 0xFFFF0000]) { Filter = FilterMode.Point };
        // The copy keeps the sheet out of the shared material.
        var material = new Material(s_effect) { MainTexture = sheet };
        // The lambda captures the variable, not its value, so the later assignment turns the
        // particle in the next draw. Cell 1 is the right column, as cells count from 0, and a
        // white particle leaves the sheet's colours as they are.
        float turn = 0;
        Show(list => list.AddParticles(null, material, 1, new Bounds(default, new Vector3(4)), 0, ParticleShape.Facing, 2, 1)[0] =
            new Particle { Size = new Vector2(3), Color = uint.MaxValue, Glow = 1, Cell = 1, Rotation = turn });
        Texture2D p = studio.Draw();
        Assert.That((p.At(32, 25), p.At(32, 39)), Is.EqualTo(("green", "blue")));
        turn = MathF.PI / 2;
        p = studio.Draw();
        // A quarter turn takes the green from 7 pixels above the centre to 7 pixels left of it; a
        // clockwise turn would swap the two colours.
        Assert.That((p.At(25, 32), p.At(39, 32)), Is.EqualTo(("green", "blue")), "the upper edge went to the left");
    }

    [Test]
    public void Strips_of_one_item_are_bands_without_a_joint()
    {
        using var studio = new Studio();
        // A width of 0.6 is about 7 pixels on the screen, so the bands at y = 1.5 and -1.5 stay
        // well clear of the middle row.
        static StripPoint At(float x, float y) => new() { Position = new Vector3(x, y, 0), Width = 0.6f, Color = 0xFF00FF00 };
        Show(list =>
        {
            // AddStrips opens the item, and the AddStrip calls after it add their points to that
            // item, so it has to come first.
            list.AddStrips(null, s_effect, new Bounds(default, new Vector3(8)), 0);
            list.AddStrip([At(-2, 1.5f), At(0, 1.5f), At(2, 1.5f)]);
            list.AddStrip([At(-2, -1.5f), At(2, -1.5f)]);
            list.AddStrip([At(0, 0)]);
        });
        Texture2D p = studio.Draw();
        Assert.That((p.At(16, 16), p.At(45, 16), p.At(16, 47), p.At(45, 47)), Is.EqualTo(("green", "green", "green", "green")));
        // The middle row would show a joint between the end of one band and the start of the next.
        // It also shows that a strip of a single point draws nothing.
        Assert.That(Enumerable.Range(0, 64).Select(x => p.At(x, 32)), Is.All.EqualTo("black"));
    }

    [Test]
    public void Light_adds_up_and_glass_mixes()
    {
        using var studio = new Studio();
        // The red wall behind both particles is what their colours are added to or mixed with.
        Studio.Box(Studio.Plain(Color.Red), new Vector3(0, 0, 2)).Transform.LocalScale = new Vector3(20, 20, 0.1f);
        var glow = new Material(Shader.Find("Effect_Glow")!);
        Show(list => list.AddParticles(null, glow, 1, new Bounds(new Vector3(1, 0, 0), Vector3.One), 0)[0] = new Particle { Position = new Vector3(1, 0, 0), Size = Vector2.One, Color = 0xFF00FF00, Glow = 1 });
        Show(list => list.AddParticles(null, s_effect, 1, new Bounds(new Vector3(-1, 0, 0), Vector3.One), 0)[0] = new Particle { Position = new Vector3(-1, 0, 0), Size = Vector2.One, Color = 0x8000FF00, Glow = 1 });
        Texture2D p = studio.Draw();
        // Colours without a name are written as blue, green, red in hex. The glow adds full green
        // to full red: 00ffff. The glass has alpha 0x80, about 0.502, so it gives green 80 and
        // leaves 255 * 0.498 = 127 of the red, 7f.
        Assert.That((p.At(43, 32), p.At(21, 32)), Is.EqualTo(("00ffff", "00807f")));
    }

    [Test]
    public void A_land_shows_as_much_of_its_disc_as_its_cutoff_says()
    {
        using var studio = new Studio();
        studio.Camera.Transform.Position = new Vector3(0, 5, 0);
        // A pitch of 90 degrees makes the camera look straight down on the plate.
        studio.Camera.Transform.EulerAngles = new Vector3(90, 0, 0);
        var material = new Material(Shader.Find("Land_Area")!) { Color = Color.Blue, MainTextureScale = new Vector2(7) };
        material.SetFloat("_Cutoff", 0.5f);
        MeshRenderer plate = Studio.Box(material, Vector3.Zero);
        plate.Mesh = Mesh.Plane;
        plate.Transform.LocalScale = new Vector3(5);
        Texture2D p = studio.Draw();
        // The edge of the disc lies between 10 and 14 pixels from the centre. (42, 42) is 10 away
        // on both axes but 14 along the diagonal, so it is black for a disc and would be blue for
        // a square.
        Assert.That((p.At(32, 32), p.At(42, 32), p.At(46, 32), p.At(42, 42)), Is.EqualTo(("blue", "blue", "black", "black")));
    }

    [Test]
    public void A_projector_casts_its_picture_onto_the_tops_of_stiff_things()
    {
        using var studio = new Studio();
        studio.Camera.Transform.Position = new Vector3(0, 8, 0);
        studio.Camera.Transform.EulerAngles = new Vector3(90, 0, 0);
        (studio.Camera.Orthographic, studio.Camera.OrthographicSize) = (true, 4);       // 8 pixels a unit
        // The slab is 1 high with its middle at -0.5, so its top, the floor, is at y = 0.
        Studio.Box(Studio.Plain(Color.Green), new Vector3(0, -0.5f, 0)).Transform.LocalScale = new Vector3(20, 1, 20);
        Studio.Box(Studio.Plain(Color.Blue), new Vector3(1.5f, 0.5f, 0), layer: 3);
        Projector projector = new SceneObject("Mark").AddComponent<Projector>();
        projector.Transform.Position = new Vector3(0, 3, 0);
        projector.Transform.EulerAngles = new Vector3(90, 0, 0);
        var quarters = new Texture2D(2, 2, [0xFF0000FF, 0xFFFFFFFF, 0xFF000000, 0xFF000000]) { Filter = FilterMode.Point };     // red white / black black
        (projector.Material, projector.OrthographicSize, projector.IgnoreLayers) =
            (new Material(Shader.Find("Effect_Floor")!) { MainTexture = quarters }, 2, 1 << 3);
        Texture2D p = studio.Draw();
        // An orthographic size of 2 casts the picture over x and z from -2 to 2, pixels 16 to 48.
        // Column 10 lies outside and stays green. (44, 32) lies inside but on the blue box, whose
        // layer the projector ignores.
        Assert.That((p.At(20, 20), p.At(40, 20), p.At(20, 40), p.At(10, 32), p.At(44, 32)),
            Is.EqualTo(("red", "white", "black", "green", "blue")));
        // From y = 3 a reach of 2 ends at y = 1, one unit above the floor.
        projector.Far = 2;
        Assert.That(studio.Draw().At(20, 20), Is.EqualTo("green"), "the floor is out of reach");
    }

    [Test]
    public void A_picture_can_be_drawn_through_a_material_that_sees_its_depths()
    {
        using var studio = new Studio();
        (studio.Camera.Near, studio.Camera.Far) = (0.5f, 8.5f);
        Studio.Box(Studio.Plain(Color.Red), Vector3.Zero);       // its front is 4.5 away: half the way
        studio.Camera.SceneObject.AddComponent<MaterialEffect>().Material = new Material(Shader.Find("Depth_Grey")!);
        Texture2D p = studio.Draw();
        // The depth is shown as its share between near and far: (4.5 - 0.5) / (8.5 - 0.5) = 0.5,
        // which may round to 7f or 80. Where nothing was drawn the depth is that of the far end,
        // hence white.
        Assert.That((p.At(32, 32), p.At(2, 2)), Is.EqualTo(("808080", "white")).Or.EqualTo(("7f7f7f", "white")));
    }

    [Test]
    public void A_lens_flare_shines_through_nothing_solid()
    {
        using var studio = new Studio();
        new SceneObject("Sun").AddComponent<LensFlare>();
        Assert.That(studio.Draw().At(32, 32), Is.Not.EqualTo("black"));
        // The box is black so that light left in the centre could only come from the flare. It
        // reaches from z = -3 to 1 and stands between the camera and the flare.
        Studio.Box(Studio.Plain(Color.Black), new Vector3(0, 0, -1)).Transform.LocalScale = new Vector3(4);
        Assert.That(studio.Draw().At(32, 32), Is.EqualTo("black"));
    }
}
