/*
 * Draws coloured boxes through a Studio camera and checks single pixels to pin down projection,
 * hiding, layers, clearing and render targets. A test creates its own Studio, places boxes, calls
 * Draw and compares the colour names that At returns. The tests place the camera at z = -5 looking
 * ahead, where one unit at z = 0 covers about 11 pixels of the 64 by 64 picture. Picture rows
 * count from the top, while screen points and viewport parts count from below.
 */
namespace Engine.Desktop.Tests.Drawing;

public sealed class CameraPixelTests
{
    /// <summary>
    /// Shared by the tests of this class, which assign these materials to boxes but do not change
    /// them.
    /// </summary>
    private readonly Material _red = Studio.Plain(Color.Red), _green = Studio.Plain(Color.Green), _blue = Studio.Plain(Color.Blue);

    [Test]
    public void The_world_has_x_to_the_right_y_up_and_z_ahead()
    {
        using var studio = new Studio();
        Studio.Box(_red, new Vector3(1.5f, 0, 0));
        Studio.Box(_green, new Vector3(0, 1.5f, 0));
        Studio.Box(_blue, new Vector3(0, 0, 5));
        Texture2D p = studio.Draw();
        // An offset of 1.5 units is about 16 pixels: x = 1.5 lands on column 48, and y = 1.5 on
        // row 16, since rows count downwards. The black pixel at column 16 rules out a mirrored x
        // axis. Blue, straight ahead, stays in the centre.
        Assert.That((p.At(48, 32), p.At(32, 16), p.At(32, 32), p.At(16, 32)), Is.EqualTo(("red", "green", "blue", "black")));
    }

    [Test]
    public void The_near_hides_the_far_and_a_positive_yaw_turns_right()
    {
        using var studio = new Studio();
        Studio.Box(_red, new Vector3(0, 0, 2));
        Studio.Box(_green, Vector3.Zero);
        Assert.That(studio.Draw().At(32, 32), Is.EqualTo("green"));
        Studio.Box(_blue, new Vector3(2.9f, 0, 0));
        // Turned 30 degrees, the camera looks at x = 5 * tan(30°) = 2.89 in the plane z = 0, which
        // is where the blue box stands. A turn the other way would miss it.
        studio.Camera.Transform.EulerAngles = new Vector3(0, 30, 0);
        Assert.That(studio.Draw().At(32, 32), Is.EqualTo("blue"));
    }

    [Test]
    public void What_a_camera_says_of_a_point_is_where_it_is_drawn()
    {
        // A picture that is not square and a turn about three axes expose swapped sides or a wrong
        // order of rotations, which a straight view would hide.
        using var studio = new Studio(90, 160);
        studio.Camera.Transform.EulerAngles = new Vector3(10, -20, 15);
        var place = new Vector3(-2, 1, 2);
        // The small box keeps the hit narrow, so a point that is several pixels off fails.
        Studio.Box(_red, place).Transform.LocalScale = new Vector3(0.2f);
        Vector3 at = studio.Camera.WorldToScreenPoint(place);
        // The screen point counts y from the bottom edge and the picture counts rows from the top,
        // hence 160 - 1 - y.
        Assert.That(studio.Draw().At((int)at.X, 160 - 1 - (int)at.Y), Is.EqualTo("red"));
    }

    [Test]
    public void Cameras_share_a_target_each_in_its_part_and_with_its_layers()
    {
        using var studio = new Studio();
        Studio.Box(_red, Vector3.Zero).Transform.LocalScale = new Vector3(20, 20, 0.1f);
        Studio.Box(_green, new Vector3(0, 0, -1), layer: 3).Transform.LocalScale = new Vector3(20, 20, 0.1f);
        // Bit 0 lets this camera see the red wall, which has the default layer, and not the green
        // one on layer 3.
        studio.Camera.CullingMask = 1;
        Camera second = new SceneObject("Second").AddComponent<Camera>();
        // CopyFrom has to come before the assignments below, or it would overwrite them. Depth 1
        // makes the second camera draw after the first.
        second.CopyFrom(studio.Camera);
        (second.Depth, second.CullingMask, second.ViewportRect) = (1, 1 << 3, new Rect(0.5f, 0, 0.5f, 0.25f));
        Texture2D p = studio.Draw();
        // The second camera's part covers columns 32 to 63 and the lowest quarter, rows 48 to 63.
        // So (50, 60) is green while (10, 60) and (50, 40) lie outside it. (50, 10) would be green
        // if the part were counted from the top.
        Assert.That((p.At(10, 60), p.At(50, 60), p.At(50, 40), p.At(50, 10)), Is.EqualTo(("red", "green", "red", "red")),
            "the part is counted from the lower left");
    }

    /// <summary>
    /// The first camera fills the picture with a red wall at z = -2; the second sees just the green
    /// box behind it. Color wipes the red, so the corner turns blue. Depth keeps the red but
    /// forgets how near it was, so green shows in the middle. Nothing keeps the depths too, and the
    /// wall goes on hiding the box.
    /// </summary>
    [TestCase(ClearMode.Color, "blue")]
    [TestCase(ClearMode.Depth, "red")]
    [TestCase(ClearMode.Nothing, "red")]
    public void A_later_camera_clears_what_it_is_told_to(ClearMode clear, string left)
    {
        using var studio = new Studio();
        Studio.Box(_red, new Vector3(0, 0, -2)).Transform.LocalScale = new Vector3(20, 20, 0.1f);
        MeshRenderer far = Studio.Box(_green, new Vector3(0, 0, 3), layer: 3);
        studio.Camera.CullingMask = 1;
        Camera second = new SceneObject("Second").AddComponent<Camera>();
        second.CopyFrom(studio.Camera);
        (second.Depth, second.CullingMask, second.Clear, second.BackgroundColor) = (1, 1 << 3, clear, Color.Blue);
        Texture2D p = studio.Draw();
        Assert.That(p.At(2, 2), Is.EqualTo(left));
        Assert.That(p.At(32, 32), Is.EqualTo(clear == ClearMode.Nothing ? "red" : "green"), "only the old depths hide what lies behind");
    }

    [Test]
    public void A_camera_that_is_off_draws_into_its_texture_when_asked()
    {
        using var studio = new Studio();
        Camera camera = studio.Camera;
        camera.Enabled = false;
        Studio.Box(_red, Vector3.Zero);
        studio.Draw();
        // The texture is set after the frame, so what is found in it can only come from the
        // explicit Render.
        camera.TargetTexture = new RenderTexture(30, 20);
        camera.Render();
        // The starting size does not matter: ReadPixels takes over the size of the texture it
        // reads, as the check for 30 by 20 shows.
        var picture = new Texture2D(1, 1);
        picture.ReadPixels(camera.TargetTexture);
        Assert.That((picture.Width, picture.Height, picture.At(15, 10), picture.At(2, 2)), Is.EqualTo((30, 20, "red", "black")));

        // No frame runs between the release and the next Render. Green can appear only if Render
        // itself provides the texture again and collects the new box, which stands before the red
        // one.
        camera.TargetTexture.Release();
        Studio.Box(_green, new Vector3(0, 0, -1));
        camera.Render();
        picture.ReadPixels(camera.TargetTexture);
        Assert.That(picture.At(15, 10), Is.EqualTo("green"), "what was released is taken anew, and the scene looked at anew");
    }

    [Test]
    public void A_replacement_shader_draws_everything_as_one()
    {
        using var studio = new Studio();
        Studio.Box(_red, Vector3.Zero);
        // The colour is set globally because the replacement shader is used instead of the box's
        // own. The red box must come out white, and the empty background stays black.
        Shader.SetGlobal(Shader.PropertyId("_COLORMASK_Color"), Color.White);
        studio.Camera.ReplacementShader = Shader.Find("Hidden/ColorMaskShader2");
        Texture2D p = studio.Draw();
        Assert.That((p.At(32, 32), p.At(2, 2)), Is.EqualTo(("white", "black")));
    }

    [Test]
    public void What_a_camera_drew_stands_upright_on_other_things()
    {
        using var studio = new Studio();
        Studio.Box(_red, new Vector3(0, 1.5f, 0));
        // The first camera must not see the screen on layer 3, since that screen shows the texture
        // this camera draws into.
        studio.Camera.CullingMask = 1;
        // With black as its own colour, the screen shows nothing but the emission texture.
        var screen = new Material(Shader.Stage) { Color = Color.Black };
        screen.SetTexture("_EmissionTex", studio.Target);
        screen.SetColor("_EmissionColor", Color.White);
        Studio.Box(screen, Vector3.Zero, layer: 3).Transform.LocalScale = new Vector3(4, 4, 0.1f);
        Camera second = new SceneObject("Second").AddComponent<Camera>();
        // The higher depth, set after the copy, makes the second camera draw when the first one's
        // picture is finished. Its separate target keeps it from reading and writing the same
        // texture.
        second.CopyFrom(studio.Camera);
        (second.Depth, second.CullingMask, second.TargetTexture) = (1, 1 << 3, new RenderTexture(64, 64));
        studio.Draw();
        var picture = new Texture2D(1, 1);
        picture.ReadPixels(second.TargetTexture);
        // The screen is 4 units high and covers about rows 10 to 54, so the red box from the upper
        // half appears near row 20. Upside down, it would be at row 44.
        Assert.That((picture.At(32, 20), picture.At(32, 44)), Is.EqualTo(("red", "black")));
    }

    [Test]
    public void The_window_shows_the_same_as_a_texture_in_any_scale()
    {
        using var studio = new Studio();
        Studio.Box(_red, new Vector3(0, 1.5f, 0));
        Studio.Box(_green, new Vector3(1.5f, 0, 0));
        Texture2D inTexture = studio.Draw();
        // Without a target texture the camera draws to the window; Step runs the frame, and
        // FromWindow reads the result.
        studio.Camera.TargetTexture = null;
        studio.Stage.Step();
        Assert.That(Texture2D.FromWindow().Pixels, Is.EqualTo(inTexture.Pixels));
        // Half scale must not change the size of the window picture: it is still 64 wide, and the
        // boxes stay in their places.
        Pictures.Scale = 0.5f;
        studio.Stage.Step();
        Texture2D small = Texture2D.FromWindow();
        Assert.That((small.Width, small.At(32, 14), small.At(50, 32), small.At(14, 32)), Is.EqualTo((64, "red", "green", "black")));
    }
}
