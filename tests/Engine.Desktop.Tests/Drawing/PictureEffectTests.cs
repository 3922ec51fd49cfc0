/*
 * Checks the effects that work on a finished picture: colour tables, bloom, depth of field, smooth
 * edges and picture copies. An effect is added as a component to the camera's scene object, and
 * the next Draw shows its result. Most tests set Pictures.Quality first, because the level and the
 * number of samples decide which effects run and how. Table builds the lookup textures, including
 * ones that change nothing and merely put an effect in the way.
 */
namespace Engine.Desktop.Tests.Drawing;

public sealed class PictureEffectTests
{
    /// <summary>
    /// Builds a colour table as a strip of 16 tiles of 16 by 16 pixels: blue picks the tile, red
    /// the column and green the row. Red 1, green 2, blue 3 is stored at 2 * 256 + 3 * 16 + 1 = 561
    /// and asks colorOf for (17, 34, 51). The factor 17 spreads the steps 0 to 15 over 0 to 255.
    /// The callback returns red in the low byte, and alpha is filled in here.
    /// </summary>
    private static Texture2D Table(Func<int, int, int, uint> colorOf)
    {
        var pixels = new uint[16 * 16 * 16];
        for (int b = 0; b < 16; b++)
            for (int g = 0; g < 16; g++)
                for (int r = 0; r < 16; r++) pixels[g * 256 + b * 16 + r] = colorOf(r * 17, g * 17, b * 17) | 0xFF000000;
        return new Texture2D(256, 16, pixels);
    }

    [Test]
    public void A_colour_table_changes_colours_by_its_share_and_spares_the_mask()
    {
        using var studio = new Studio();
        Pictures.Quality = Quality.OfLevel(2) with { Shadow = false };
        Studio.Box(Studio.Plain(Color.Red), new Vector3(-1, 0, 0));
        // In bytes this is 51, 102 and 153, multiples of 17 that fall exactly on table entries.
        // The swapped colour, 336699 in the order blue, green, red, is therefore met without
        // rounding.
        Studio.Box(Studio.Plain(new Color(0.2f, 0.4f, 0.6f)), new Vector3(1, 0, 0));
        ColorTable table = studio.Camera.SceneObject.AddComponent<ColorTable>();
        table.Texture = Table(static (r, g, b) => (uint)(b | g << 8 | r << 16));        // red and blue change places
        Texture2D p = studio.Draw();
        Assert.That((p.At(20, 32), p.At(44, 32)), Is.EqualTo(("blue", "336699")));
        table.Blend = 0.5f;
        // Half the share leaves half the red and brings half the blue. The mask drops green and
        // alpha, and the three values allow for 127.5 being rounded either way.
        Assert.That(studio.Draw().Pixels[32 * 64 + 20] & 0xFF00FF, Is.EqualTo(0x800080).Or.EqualTo(0x7F0080).Or.EqualTo(0x80007F));
        (table.Blend, table.Mask) = (1, new Texture2D(1, 2, [0xFFFFFFFF, 0xFF000000]) { Filter = FilterMode.Point });
        p = studio.Draw();
        // Both rows lie on the red box, one on each side of the middle, so the difference comes
        // from the mask alone: blue where it is white, unchanged where it is black.
        Assert.That((p.At(20, 29), p.At(20, 35)), Is.EqualTo(("blue", "red")), "the mask's upper half is white");
        table.Enabled = false;
        Assert.That(studio.Draw().At(20, 32), Is.EqualTo("red"));
    }

    [Test]
    public void Bloom_glows_around_what_is_brighter_than_its_threshold_from_level_3_on()
    {
        using var studio = new Studio();
        // A colour of 3 lies above what the screen can show but is still compared with the bloom
        // threshold at its full value.
        Studio.Box(Studio.Plain(new Color(3, 3, 3)), Vector3.Zero);
        Bloom bloom = studio.Camera.SceneObject.AddComponent<Bloom>();
        Pictures.Quality = Quality.OfLevel(2) with { Shadow = false };
        Assert.That(studio.Draw().At(20, 32), Is.EqualTo("black"));
        Pictures.Quality = Quality.OfLevel(3) with { Shadow = false };
        Texture2D p = studio.Draw();
        // The box ends about 6 pixels from the centre, so light at column 20, 12 pixels away, can
        // only be glow.
        Assert.That((p.At(20, 32) == "black", p.At(32, 32)), Is.EqualTo((false, "white")));
        // The box's brightness of 3 is now below the threshold, so the glow has to vanish.
        bloom.Threshold = 5;
        Assert.That(studio.Draw().At(20, 32), Is.EqualTo("black"));
    }

    [Test]
    public void Depth_of_field_blurs_the_far_and_leaves_its_distance_sharp()
    {
        using var studio = new Studio();
        Pictures.Quality = Quality.OfLevel(5) with { Shadow = false };
        (studio.Camera.Near, studio.Camera.Far) = (0.3f, 100);
        Studio.Box(Studio.Plain(Color.Red), new Vector3(-1, 0, 0));
        // The front of this box is at z = 40, 45 away from the camera and far outside the focus.
        // The front of the red box is 4.5 away, which is the focus distance set below.
        Studio.Box(Studio.Plain(Color.Green), new Vector3(12, 0, 45)).Transform.LocalScale = new Vector3(10);
        // Draws a new frame and counts the pixels of the pure colour in the middle row. Blurred
        // edges mix with the background and no longer count, so a smaller number means a softer
        // box.
        int Count(string color)
        {
            Texture2D p = studio.Draw();
            return Enumerable.Range(0, 64).Count(x => p.At(x, 32) == color);
        }

        (int red, int green) = (Count("red"), Count("green"));
        // Added after both counts, which serve as the sharp reference.
        DepthOfField dof = studio.Camera.SceneObject.AddComponent<DepthOfField>();
        (dof.FocusDistance, dof.FocusRange) = (4.5f, 2);
        // Makes sure that both boxes were wide enough for the comparison to mean something.
        Assert.That((red > 10, green > 10), Is.EqualTo((true, true)));
        Assert.That(Count("red"), Is.EqualTo(red));
        Assert.That(Count("green"), Is.LessThan(green - 3));
    }

    /// <summary>
    /// Run with one and with several samples per pixel, since the first camera's picture has to
    /// survive in both cases.
    /// </summary>
    [TestCase(1)]
    [TestCase(4)]
    public void A_second_camera_with_effects_keeps_what_the_first_has_drawn(int samples)
    {
        using var studio = new Studio();
        Pictures.Quality = Quality.OfLevel(2) with { Shadow = false, Samples = samples };
        Studio.Box(Studio.Plain(Color.Red), new Vector3(0, 1.5f, 0));
        Studio.Box(Studio.Plain(Color.Green), Vector3.Zero, layer: 3);
        studio.Camera.CullingMask = 1;
        Camera second = new SceneObject("Second").AddComponent<Camera>();
        second.CopyFrom(studio.Camera);
        (second.Depth, second.CullingMask, second.Clear) = (1, 1 << 3, ClearMode.Depth);
        // This table returns each colour unchanged. It makes the second camera go through an
        // effect, so a lost red box would be the fault of that path and not of the table.
        second.SceneObject.AddComponent<ColorTable>().Texture = Table(static (r, g, b) => (uint)(r | g << 8 | b << 16));
        Texture2D p = studio.Draw();
        Assert.That((p.At(32, 16), p.At(32, 32), p.At(2, 2)), Is.EqualTo(("red", "green", "black")));
    }

    /// <summary>
    /// llvmpipe draws on the processor, so level 2 stays at one sample there and gets four on a
    /// hardware card. Level 1 takes one sample on either.
    /// </summary>
    [TestCase("llvmpipe (LLVM 15.0.6, 256 bits)", 1)]
    [TestCase("NVIDIA GeForce RTX 3060/PCIe/SSE2", 4)]
    public void Only_a_real_card_looks_at_pixels_several_times(string card, int samples)
    {
        // The machine is shared by the whole program, so the finally block sets a plain one again
        // even when the check fails.
        Application.Machine = new NoMachine { GraphicsName = card };
        try { Assert.That((Quality.OfLevel(2).Samples, Quality.OfLevel(1).Samples), Is.EqualTo((samples, 1))); }
        finally { Application.Machine = new NoMachine(); }
    }

    [TestCase(1, false)]
    [TestCase(4, true)]
    public void Edges_are_smooth_where_a_card_does_it_for_nothing(int samples, bool isSmooth)
    {
        using var studio = new Studio();
        Pictures.Quality = Quality.OfLevel(5) with { Shadow = false, Samples = samples };
        MeshRenderer box = Studio.Box(Studio.Plain(Color.Red), Vector3.Zero);
        box.Transform.LocalScale = new Vector3(3);
        // The tilt gives slanted edges; upright ones could fall between pixels and would say
        // nothing about smoothing.
        box.Transform.EulerAngles = new Vector3(0, 0, 20);
        studio.Camera.SceneObject.AddComponent<ColorTable>().Texture = Table(static (r, g, b) => (uint)(r | g << 8 | b << 16));
        studio.Camera.SceneObject.AddComponent<DepthOfField>().FocusRange = 9999;
        // Without smoothing there are two colours, box and background. Mixed edge pixels add more.
        // The unchanging table and the huge focus range add no colours of their own, so the test
        // shows whether smoothing survives the effects.
        Assert.That(studio.Draw().Pixels.Distinct().Count() > 2, Is.EqualTo(isSmooth));
    }

    [Test]
    public void A_copy_of_the_picture_comes_in_its_own_size()
    {
        using var studio = new Studio();
        Studio.Box(Studio.Plain(Color.Red), new Vector3(0, 1.5f, 0));
        // The copy has half the width and height of the window picture, so the red box near (32,
        // 16) is found at (16, 8). The lower pixel shows that the copy is not upside down.
        studio.Camera.PictureCopy = new RenderTexture(32, 32);
        studio.Camera.TargetTexture = null;
        studio.Stage.Step();
        var picture = new Texture2D(1, 1);
        picture.ReadPixels(studio.Camera.PictureCopy);
        Assert.That((picture.Width, picture.At(16, 8), picture.At(16, 24)), Is.EqualTo((32, "red", "black")));
    }
}
