/*
 * Draws canvases with the real painter and compares single pixels with colour names. Each test
 * makes a Studio, hangs graphics on a canvas through Add, and reads the picture back with Draw for
 * the camera's texture or DrawWindow for the window. Both pictures are 64 by 64. Graphics are
 * placed from the bottom while pixels are read from the top, so canvas height y is found in pixel
 * row 63 - y.
 */
using Engine.Ui;

namespace Engine.Desktop.Tests.Ui;

public sealed class CanvasPixelTests
{
    private static Canvas Canvas() => new SceneObject("canvas", typeof(Canvas)).GetComponent<Canvas>()!;

    /// <summary>Its place is counted from the canvas' lower left corner.</summary>
    private static T Add<T>(Component parent, float x, float y, float width, float height, Color color) where T : Graphic
    {
        var graphic = new SceneObject("graphic", typeof(T)).GetComponent<T>()!;
        RectTransform rect = graphic.RectTransform;
        // With anchors and pivot at zero, as set next, AnchoredPosition is the offset between the
        // two lower left corners and SizeDelta is the whole size.
        rect.SetParent(parent.Transform, keepWorldPlacement: false);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.Zero, Vector2.Zero);
        (rect.AnchoredPosition, rect.SizeDelta, graphic.Color) = (new Vector2(x, y), new Vector2(width, height), color);
        return graphic;
    }

    /// <summary>Red above, blue below.</summary>
    private static Texture2D TwoRows(TextureWrap wrap = TextureWrap.Clamp) =>
        new(2, 2, [0xFF0000FF, 0xFF0000FF, 0xFFFF0000, 0xFFFF0000]) { Filter = FilterMode.Point, Wrap = wrap };

    [Test]
    public void Overlays_lie_over_the_cameras_picture_the_right_way_up()
    {
        using var studio = new Studio();
        // Without a target texture the camera draws into the window, so its picture lies beneath
        // the overlays.
        studio.Camera.TargetTexture = null;
        Studio.Box(Studio.Plain(Color.Green), Vector3.Zero);
        Canvas canvas = Canvas();
        Add<Image>(canvas, 0, 0, 10, 10, Color.Red);
        Add<Image>(canvas, 0, 54, 10, 10, Color.Blue);
        // Overlaps the blue image in columns 5 to 9; being added later, it must win at column 7.
        Add<Image>(canvas, 5, 54, 10, 10, Color.White);
        // Covers pixel rows 44 to 63, so the texture's red row must show in 44 to 53 and its blue
        // row below.
        Add<RawImage>(canvas, 44, 0, 20, 20, Color.White).Texture = TwoRows();
        Texture2D p = studio.DrawWindow();
        Assert.That((p.At(2, 60), p.At(2, 2), p.At(7, 2), p.At(32, 32)), Is.EqualTo(("red", "blue", "white", "green")));
        Assert.That((p.At(54, 48), p.At(54, 60)), Is.EqualTo(("red", "blue")));
    }

    [Test]
    public void Sprites_fade_with_their_group_and_keep_their_edges_when_stretched()
    {
        using var studio = new Studio();
        Canvas canvas = Canvas();
        var texture = new Texture2D(4, 4);
        Array.Fill(texture.Pixels, 0xFFFFFFFF);
        Image image = Add<Image>(canvas, 8, 8, 40, 40, Color.White);
        image.Sprite = Sprite.FromTexture(texture);
        // The image spans columns 8 to 47 and pixel rows 16 to 55, so the points read are its left
        // edge, its last corner and the first column outside.
        Texture2D p = studio.DrawWindow();
        Assert.That((p.At(8, 20), p.At(47, 55), p.At(7, 20)), Is.EqualTo(("white", "white", "black")));
        canvas.SceneObject.AddComponent<CanvasGroup>().Alpha = 0.5f;
        // Half of white over a black background is about 128 in the lowest byte, which is red.
        Assert.That(studio.DrawWindow().Pixels[20 * 64 + 20] & 255, Is.EqualTo(128).Within(2));
    }

    [Test]
    public void A_canvas_in_the_world_is_hidden_by_what_stands_before_it()
    {
        using var studio = new Studio();
        Canvas canvas = Canvas();
        canvas.Space = CanvasSpace.World;
        (canvas.RectTransform.SizeDelta, canvas.Transform.LocalScale) = (new Vector2(64), new Vector3(0.1f));
        // From the camera at z -5, the canvas lies behind the green box at z 0 and in front of the
        // blue one at z 3.
        canvas.Transform.Position = new Vector3(0, 0, 1);
        Add<Image>(canvas, 0, 0, 64, 64, Color.Red);
        Studio.Box(Studio.Plain(Color.Green), new Vector3(0.8f, 0, 0));
        Studio.Box(Studio.Plain(Color.Blue), new Vector3(-0.8f, 0, 3));
        Texture2D p = studio.Draw();
        Assert.That((p.At(44, 32), p.At(26, 32)), Is.EqualTo(("green", "red")));
        // The camera draws into its texture and a world canvas needs a camera, so the window stays
        // black.
        Assert.That(studio.DrawWindow().At(32, 32), Is.EqualTo("black"), "it is no overlay");
    }

    [Test]
    public void A_cameras_picture_stands_upright_on_a_canvas()
    {
        using var studio = new Studio();
        // The box stands above the middle, so a texture shown upside down would swap the two
        // colours read below.
        Studio.Box(Studio.Plain(Color.Red), new Vector3(0, 1.5f, 0));
        Add<RawImage>(Canvas(), 0, 0, 64, 64, Color.White).Texture = studio.Target;
        Texture2D p = studio.DrawWindow();
        Assert.That((p.At(32, 16), p.At(32, 48)), Is.EqualTo(("red", "black")));
    }

    [Test]
    public void A_transition_wipes_its_picture_away_along_the_pattern()
    {
        using var studio = new Studio();
        RawImage image = Add<RawImage>(Canvas(), 0, 0, 64, 64, Color.White);
        var material = new Material(Shader.Find("UI/Transition")!);
        // The left half has the value 0x40, about 0.25, and the right half 0xC0, about 0.75. A
        // cutoff of 0.5 lies between them and wipes one half only; point filtering keeps the
        // border sharp.
        material.SetTexture("_Gradation", new Texture2D(2, 1, [0xFF404040, 0xFFC0C0C0]) { Filter = FilterMode.Point });
        image.Material = material;
        (string, string) At(float cutoff, int invert = 0)
        {
            material.SetFloat("_Cutoff", cutoff);
            material.SetInt("_Invert", invert);
            Texture2D p = studio.DrawWindow();
            return (p.At(16, 32), p.At(48, 32));
        }
        Assert.That(At(0), Is.EqualTo(("white", "white")));
        Assert.That(At(0.5f), Is.EqualTo(("black", "white")));
        Assert.That(At(0.5f, invert: 1), Is.EqualTo(("white", "black")));
        Assert.That(At(1), Is.EqualTo(("black", "black")));
    }
}
