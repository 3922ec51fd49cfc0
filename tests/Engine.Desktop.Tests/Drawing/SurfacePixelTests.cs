/*
 * Checks how surfaces are shaded: light and shade, team colours, ink lines, dissolving walls,
 * shadows, fog, point lights and texture placement. Each test builds a small scene in a Studio,
 * draws it and reads pixels, mostly as Color fractions through ColorAt so that they can be
 * compared within a tolerance. Scene-wide settings go through SceneLook and Pictures, the rest
 * through materials, lights and the camera. Some tests draw to the window instead, by taking the
 * camera's target texture away and stepping the stage.
 */
namespace Engine.Desktop.Tests.Drawing;

public sealed class SurfacePixelTests
{
    /// <summary>
    /// Pixels are stored row by row from the top, so the index is y times the width plus x. It
    /// returns the channels as numbers, for checks where a colour name would be too coarse.
    /// </summary>
    private static Color ColorAt(Texture2D picture, int x, int y) => Color.FromBytes(picture.Pixels[y * picture.Width + x]);

    [Test]
    public void Light_makes_two_tones_and_the_shade_deepens_the_colour()
    {
        using var studio = new Studio();
        // The light travels to the left and slightly ahead, so the right side of the sphere is lit
        // and the left side lies in shade.
        new SceneObject("Light").AddComponent<Light>().Transform.Forward = new Vector3(-1, 0, 0.2f);     // from the right
        var material = new Material(Shader.Hero) { Color = new Color(0.8f, 0.5f, 0.4f) };
        // A black rim adds no light that would shift the expected tones.
        material.SetColor("_RimColor", Color.Black);
        Studio.Box(material, Vector3.Zero).Mesh = Mesh.Sphere;
        Texture2D p = studio.Draw();
        Color lit = ColorAt(p, 35, 32), dark = ColorAt(p, 28, 32);
        // The lit tone is expected at (0.816, 0.5, 0.388) and the shaded one at about (0.605,
        // 0.285, 0.260). Green and blue lose a larger part than red, so the shade is a deeper
        // colour and not just a darker one.
        Assert.That((lit.R, lit.G, lit.B), Is.EqualTo((0.8f * 1.02f, 0.5f, 0.4f * 0.97f)).Using<(float, float, float)>(Close));
        Assert.That((dark.R, dark.G, dark.B),
            Is.EqualTo((0.8f * 0.9f * 0.84f, 0.5f * 0.75f * 0.76f, 0.4f * 0.7f * 0.93f)).Using<(float, float, float)>(Close));
    }

    [Test]
    public void The_teams_colour_shows_where_the_fourth_byte_says()
    {
        using var studio = new Studio();
        // The corners are changed in place below, so this must be a copy of the shared cube.
        Mesh mesh = EngineObject.Copy(Mesh.Cube);
        // The fourth byte is 255 on the right half and 0 on the left, while the other three are
        // white everywhere. A difference between the halves therefore comes from that byte.
        for (int i = 0; i < mesh.Corners.Length; i++) mesh.Corners[i].Color = mesh.Corners[i].Position.X > 0 ? 0xFFFFFFFF : 0x00FFFFFF;
        SceneLook.AmbientLight = Color.White;
        var material = new Material(Shader.Hero);
        material.SetColor("_SColor", Color.White);
        MeshRenderer box = Studio.Box(material, Vector3.Zero);
        (box.Mesh, box.Tint) = (mesh, Color.Blue);
        Texture2D p = studio.Draw();
        // Column 28 lies on the left half and 36 on the right, so the blue tint is expected at 36.
        Color free = ColorAt(p, 28, 32), team = ColorAt(p, 36, 32);
        Assert.That(free.R, Is.GreaterThan(0.6f));
        Assert.That((team.R, team.B > 0.8f),
            Is.EqualTo((free.R * 0.2f, true)).Using<(float, bool)>(static (a, b) => a.Item1 < b.Item1 + 0.2f && a.Item2 == b.Item2));
    }

    [Test]
    public void Ink_surrounds_a_thing_in_its_own_darkened_colour_and_can_be_hidden()
    {
        using var studio = new Studio(200, 200);
        Pictures.Quality = Quality.OfLevel(1);
        studio.Camera.BackgroundColor = Color.White;
        new SceneObject("Light").AddComponent<Light>();
        var material = new Material(Shader.Hero) { Color = Color.Red };
        material.SetFloat("_Outline", 1);                // four pixels
        Studio.Box(material, Vector3.Zero);
        Color[] row = Row(studio.Draw());
        // Red and its dark ink both have little green while the background is white, so these are
        // the two ends of the box with its lines.
        int first = Array.FindIndex(row, static c => c.G < 0.5f), last = Array.FindLastIndex(row, static c => c.G < 0.5f);
        // One pixel inwards avoids an edge pixel that may be mixed with the background. The ink of
        // a red thing is a red of 0.3, not black.
        Assert.That((row[first + 1].R, row[last - 1].R), Is.EqualTo((0.3f, 0.3f)).Using<(float, float)>(static (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.02f));
        material.SetFloat("_OutlineAlphaScale", 0);
        row = Row(studio.Draw());
        // The old width minus the new one is what both lines took together: about four pixels a
        // side, with room for rounding.
        Assert.That(last - first - (Array.FindLastIndex(row, static c => c.G < 0.5f) - Array.FindIndex(row, static c => c.G < 0.5f)),
            Is.InRange(6, 9), "both lines are gone");
    }

    /// <summary>One pixel in four is left, so that the thing can still be told.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void What_stands_before_the_place_to_be_seen_dissolves_but_neither_the_floor_nor_what_lies_beside(bool isInWindow)
    {
        using var studio = new Studio();
        if (isInWindow) studio.Camera.TargetTexture = null;
        Material wall = Studio.Plain(Color.Red);
        wall.SetFloat("_NearFade", 1);
        // The wall's front is at z = 2.5, 7.5 away from the camera, and it fills the view. The
        // blue wall behind it shows through wherever it dissolves.
        Studio.Box(wall, new Vector3(0, 0, 3)).Transform.LocalScale = new Vector3(20, 20, 1);
        Studio.Box(Studio.Plain(Color.Blue), new Vector3(0, 0, 20)).Transform.LocalScale = new Vector3(60, 60, 1);
        // Runs a frame and returns the share of red in a block of 4 by 4 pixels: 4 of 16 give
        // 0.25. The block is needed because a dissolved wall loses single pixels, so one pixel
        // alone would say nothing.
        float Left(int x, int y)
        {
            studio.Stage.Step();
            Texture2D picture = isInWindow ? Texture2D.FromWindow() : studio.Draw();
            return Enumerable.Range(0, 16).Count(i => picture.At(x + i % 4, y + i / 4) == "red") / 16f;
        }
        Assert.That(Left(30, 30), Is.EqualTo(1), "nothing has to be seen");

        // The place lies behind the wall. The blocks at rows 30 and 38 meet the wall close to the
        // line of sight and keep a quarter; those at rows 8 and 56 meet it about three units above
        // and below and stay whole.
        studio.Camera.Sight = new Sight(new Vector3(0, 0, 12), Radius: 3, Floor: -2);
        (float middle, float above, float below, float floor) = (Left(30, 30), Left(30, 8), Left(30, 38), Left(30, 56));
        Assert.That((middle, above, below, floor), Is.EqualTo((0.25f, 1f, 0.25f, 1f)));

        // At z = 1.5 the place is nearer than the wall's front at 2.5, so the wall hides nothing
        // and stays whole. Radius and floor are kept.
        studio.Camera.Sight = studio.Camera.Sight with { Place = new Vector3(0, 0, 1.5f) };
        Assert.That(Left(30, 30), Is.EqualTo(1), "the wall stands behind the place");
    }

    [Test]
    public void Things_cast_shadows_on_the_ground_in_the_window_only()
    {
        using var studio = new Studio();
        studio.Camera.Transform.Position = new Vector3(0, 6, -6);
        studio.Camera.Transform.LookAt(Vector3.Zero);
        // The light falls at 45 degrees to the right. The pillar is 2 high and ends at x = 0.5, so
        // its shadow on the floor reaches x = 2.5: 1.4 lies in it and -1.4 does not.
        new SceneObject("Light").AddComponent<Light>().Transform.Forward = new Vector3(1, -1, 0);
        Material white = new(Shader.Find("Plain_BG")!);
        Studio.Box(white, new Vector3(0, -0.5f, 0)).Transform.LocalScale = new Vector3(40, 1, 40);
        Studio.Box(white, new Vector3(0, 1, 0)).Transform.LocalScale = new Vector3(1, 2, 1);
        Vector3 inShade = studio.Camera.WorldToScreenPoint(new Vector3(1.4f, 0, 0)),
            free = studio.Camera.WorldToScreenPoint(new Vector3(-1.4f, 0, 0));
        // How much darker the shaded point is than the free one. 63 minus y turns a screen point,
        // counted from below, into a picture row.
        float Shade(Texture2D p) => ColorAt(p, (int)free.X, 63 - (int)free.Y).G - ColorAt(p, (int)inShade.X, 63 - (int)inShade.Y).G;

        // Here the level keeps its own shadow setting. The first check draws into a texture and
        // expects no difference; the second takes the same scene to the window.
        Pictures.Quality = Quality.OfLevel(2);
        Assert.That(Shade(studio.Draw()), Is.Zero.Within(0.01f));
        studio.Camera.TargetTexture = null;
        studio.Stage.Step();
        Assert.That(Shade(Texture2D.FromWindow()), Is.GreaterThan(0.15f));
    }

    /// <summary>
    /// The box's front is 5 away. Linear fog from 0 to 10 covers 5 / 10 = 0.5. With density 0.1,
    /// exponential fog covers 1 - e^-0.5 = 0.393 and the squared kind 1 - e^-0.25 = 0.221. White
    /// fog over black makes the green channel equal to that share.
    /// </summary>
    [TestCase(FogMode.Linear, 0.5f)]
    [TestCase(FogMode.Exponential, 0.393f)]
    [TestCase(FogMode.ExponentialSquared, 0.221f)]
    public void Fog_covers_what_is_far(FogMode mode, float share)
    {
        using var studio = new Studio();
        (SceneLook.Fog, SceneLook.FogMode, SceneLook.FogColor, SceneLook.FogStart, SceneLook.FogEnd, SceneLook.FogDensity) =
            (true, mode, Color.White, 0, 10, 0.1f);
        Studio.Box(Studio.Plain(Color.Black), new Vector3(0, 0, 0.5f));      // its front is 5 away
        Assert.That(ColorAt(studio.Draw(), 32, 32).G, Is.EqualTo(share).Within(0.01f));
    }

    [Test]
    public void Points_of_light_reach_as_far_as_they_say_on_high_levels()
    {
        using var studio = new Studio();
        Studio.Box(new Material(Shader.Find("Plain_BG")!) { Color = new Color(0.2f, 0.2f, 0.2f) }, Vector3.Zero).Transform.LocalScale =
            new Vector3(20, 20, 0.1f);
        Light light = new SceneObject("Lamp").AddComponent<Light>();
        (light.Kind, light.Color, light.Range, light.Transform.Position) = (LightKind.Point, Color.Red, 2, new Vector3(1.5f, 0, -0.5f));
        // The wall is grey, so red minus green is zero until the red lamp reaches it.
        float Glow(Texture2D p, int x) => ColorAt(p, x, 32).R - ColorAt(p, x, 32).G;
        Assert.That(Glow(studio.Draw(), 48), Is.Zero.Within(0.02f));
        Pictures.Quality = Pictures.Quality with { PointLights = true };
        // Column 48 is right behind the lamp at x = 1.5. Column 10 is near x = -2, about 3.5 units
        // from the lamp and beyond its range of 2.
        Texture2D lit = studio.Draw();
        Assert.That((Glow(lit, 48) > 0.1f, Glow(lit, 10)),
            Is.EqualTo((true, 0f)).Using<(bool, float)>(static (a, b) => a.Item1 == b.Item1 && MathF.Abs(a.Item2 - b.Item2) < 0.02f));
    }

    [Test]
    public void Textures_follow_scale_and_offset_counted_from_below()
    {
        using var studio = new Studio();
        var quarters = new Texture2D(2, 2, [0xFF0000FF, 0xFF00FF00, 0xFFFF0000, 0xFFFFFFFF]) { Filter = FilterMode.Point, Wrap = TextureWrap.Repeat };   // red green / blue white
        Material material = Studio.Plain(Color.White);
        material.SetTexture("_EmissionTex", quarters);
        Studio.Box(material, Vector3.Zero).Transform.LocalScale = new Vector3(4, 4, 0.1f);
        Texture2D p = studio.Draw();
        Assert.That((p.At(20, 20), p.At(44, 20), p.At(20, 44), p.At(44, 44)), Is.EqualTo(("red", "green", "blue", "white")));
        // Half the scale spreads half the texture over the box, starting from its lower left
        // corner, so blue fills it. The offset of a half each way then moves on to the upper right
        // quarter, green.
        material.MainTextureScale = new Vector2(0.5f);
        Assert.That(studio.Draw().At(32, 32), Is.EqualTo("blue"), "the lower left quarter fills the thing");
        material.MainTextureOffset = new Vector2(0.5f, 0.5f);
        Assert.That(studio.Draw().At(32, 32), Is.EqualTo("green"));
    }

    /// <summary>
    /// The colours of the picture's middle row, from left to right.
    /// </summary>
    private static Color[] Row(Texture2D picture) =>
        [.. Enumerable.Range(0, picture.Width).Select(x => ColorAt(picture, x, picture.Height / 2))];
    /// <summary>
    /// The differences of the three channels are added up, so they share the tolerance of 0.02
    /// between them.
    /// </summary>
    private static bool Close((float, float, float) a, (float, float, float) b) =>
        MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) + MathF.Abs(a.Item3 - b.Item3) < 0.02f;
}
