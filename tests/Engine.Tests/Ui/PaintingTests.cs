/*
 * Checks what CanvasPainter makes of a scene: how many draws, which corners, which colours and
 * which part of the atlas. A test sets up graphics on a canvas, lets Paint turn the canvas into a
 * CanvasPicture and inspects its Runs, Vertices or Version. Expected places are worked out from
 * the stage size, with graphics centred unless moved. Several tests change a graphic and paint
 * again, to see that the change arrives or that nothing is repainted without one.
 */
using Engine.Testing;
using Engine.Ui;

namespace Engine.Tests.Ui;

public sealed class PaintingTests
{
    private static Sprite Picture(int width, int height, Vector4 border = default)
    {
        var texture = new Texture2D(width, height);
        // Full white, so that a vertex colour or a pixel read back can be told from an empty
        // atlas.
        Array.Fill(texture.Pixels, uint.MaxValue);
        return new Sprite(texture, new Rect(0, 0, width, height), border);
    }

    private static CanvasPicture Paint() => CanvasPainter.Paint()[0];

    [Test]
    public void A_screen_of_pictures_plates_and_texts_is_one_draw_and_foreign_ones_cost_their_own()
    {
        using var stage = new Stage(400, 400);
        Canvas canvas = Screens.Canvas();
        Screens.Add<Image>(canvas, 100, 100).Sprite = Picture(20, 20);
        Screens.Add<Image>(canvas, 100, 100);
        Screens.Label(canvas, "天地");
        Screens.Add<Image>(canvas, 100, 100).Sprite = Picture(33, 7);
        stage.Step();
        Assert.That(Paint().Runs, Has.Count.EqualTo(1));
        var web = Screens.Add<RawImage>(canvas, 100, 100);
        web.Texture = new Texture2D(8, 8);
        Screens.Add<Image>(canvas, 100, 100);
        var background = Screens.Add<Image>(canvas, 100, 100);
        background.Sprite = Picture(5000, 10);
        stage.Step();
        // A run with null uses the shared atlas, one with a texture stands for a draw of its own.
        // The plain image between the two foreign pictures needs a second atlas run, because
        // joining it to the first would change what lies on top. The 5000 wide picture gets its
        // own run although it is an ordinary sprite.
        Assert.That(Paint().Runs.Select(static r => r.Texture), Is.EqualTo(new[] { null, web.Texture, null, background.Sprite.Texture }));
    }

    [Test]
    public void Later_siblings_lie_on_top()
    {
        using var stage = new Stage(400, 400);
        Canvas canvas = Screens.Canvas();
        Image a = Screens.Add<Image>(canvas, 100, 100), b = Screens.Add<Image>(canvas, 100, 100);
        (a.Color, b.Color) = (Color.Red, Color.Blue);
        // The vertices come in drawing order, so the last one belongs to the graphic on top.
        Assert.That(Paint().Vertices[^1].Color, Is.EqualTo(Color.Blue.ToBytes()));
        a.Transform.SetAsLastSibling();
        Assert.That(Paint().Vertices[^1].Color, Is.EqualTo(Color.Red.ToBytes()));
    }

    [Test]
    public void Masks_cut_exactly_and_groups_fade()
    {
        using var stage = new Stage(400, 400);
        RectTransform window = Screens.Box(Screens.Canvas(), 100, 100), inner = Screens.Box(window, 60, 60);
        inner.AnchoredPosition = new Vector2(40, 0);
        window.SceneObject.AddComponent<RectMask>();
        inner.SceneObject.AddComponent<RectMask>();
        var image = Screens.Add<Image>(inner, 100, 20);
        image.Sprite = Picture(64, 64);
        window.SceneObject.AddComponent<CanvasGroup>().Alpha = 0.5f;
        inner.SceneObject.AddComponent<CanvasGroup>().Alpha = 0.5f;
        ReadOnlySpan<UiVertex> corners = Paint().Vertices;
        // The window covers 150 to 250. The inner box is moved by 40 and covers 210 to 270, and
        // both masks together leave 210 to 250. The image, from 190 to 290 and 20 high, is cut to
        // the 40 between.
        Assert.That(Screens.Bounds(corners), Is.EqualTo(new Rect(210, 190, 40, 20)));
        // The alpha is the top byte. Nested groups multiply: 0.5 * 0.5 * 255 is about 64.
        Assert.That(corners[0].Color >> 24, Is.EqualTo(64).Within(1));
        float left = float.MaxValue, right = 0;
        foreach (UiVertex v in corners) (left, right) = (MathF.Min(left, v.Uv.X), MathF.Max(right, v.Uv.X));
        // 40 of the image's 100 are left, so the texture range must shrink to 0.4 of its 64
        // pixels; otherwise the picture would be squeezed instead of cut.
        Assert.That((right - left) * AtlasPage.Size, Is.EqualTo(64 * 0.4f).Within(0.01));

        image.Transform.LocalEulerAngles = new Vector3(0, 0, 45);
        // Turned by 45 degrees the bar reaches about 42 to either side of 240, past both mask
        // edges, so its bounds must end exactly at 210 and 250.
        Rect turned = Screens.Bounds(Paint().Vertices);
        Assert.That((turned.X, turned.MaxX), Is.EqualTo((210f, 250f)), "turned ones too");
    }

    [Test]
    public void What_did_not_change_is_not_painted_again()
    {
        using var stage = new Stage(400, 400);
        Canvas canvas = Screens.Canvas(), other = Screens.Canvas();
        Image image = Screens.Add<Image>(canvas, 100, 100);
        Screens.Add<Image>(other, 100, 100);
        RectTransform panel = Screens.Box(canvas, 10, 10);
        // One version for each canvas, in painting order: index 0 is the canvas being changed,
        // index 1 the one that should stay as it is.
        int[] Versions()
        {
            stage.Step();
            return [.. CanvasPainter.Paint().Select(static p => p.Version)];
        }
        int[] before = Versions();
        Assert.That(Versions(), Is.EqualTo(before));
        (image.Transform.LocalScale, image.Transform.SiblingIndex, image.Color) = (Vector3.One, 0, Color.White);
        Assert.That(Versions(), Is.EqualTo(before), "writing what is there already changes nothing");
        // The order matters, as each change builds on the state left by the one before: the image
        // is switched on again before it moves, and it is put into the panel before the panel is
        // scaled, hidden and faded, since an empty panel would have nothing to show for it.
        Action[] changes =
        [
            () => image.Color = Color.Red,
            () => image.RectTransform.AnchoredPosition += Vector2.One,
            () => image.Enabled = false,
            () => image.Enabled = true,
            () => image.SceneObject.SetActive(false),
            () => image.SceneObject.SetActive(true),
            () => image.Transform.SetParent(panel),
            () => panel.LocalScale *= 2,
            () => panel.SceneObject.SetActive(false),
            () => panel.SceneObject.SetActive(true),
            () => panel.SceneObject.AddComponent<CanvasGroup>().Alpha = 0.5f,
            () => Screens.Add<Image>(panel, 5, 5),
            () => Application.SetScreen(500, 400),
        ];
        foreach (Action change in changes)
        {
            change();
            int[] after = Versions();
            Assert.That(after[0], Is.GreaterThan(before[0]), $"change {Array.IndexOf(changes, change)}");
            // A new screen size concerns both canvases, so the last change is left out of this
            // check.
            if (change != changes[^1]) Assert.That(after[1], Is.EqualTo(before[1]));
            // Each change is measured against the one before it; against the first versions, a
            // change without effect would pass unnoticed.
            before = after;
        }
    }

    [Test]
    public void A_picture_that_changes_while_it_is_shown_is_taken_over()
    {
        using var stage = new Stage(400, 400);
        Image image = Screens.Add<Image>(Screens.Canvas(), 10, 10);
        image.Sprite = Picture(10, 10);
        var texture = (Texture2D)image.Sprite.Texture;
        // Reads the atlas pixel behind the image's first corner, so it sees what the painter has
        // really copied, not what the texture holds.
        uint Shown()
        {
            UiVertex corner = Paint().Vertices[0];                          // lower left: the row above it is in the picture
            return CanvasPainter.Atlas.Pages[(int)corner.Page].Pixels[(int)(corner.Uv.Y * AtlasPage.Size - 1) * AtlasPage.Size
                + (int)(corner.Uv.X * AtlasPage.Size)];
        }
        Assert.That(Shown(), Is.EqualTo(uint.MaxValue));
        texture.SetPixels(10, 10, [.. Enumerable.Repeat(0xFF0000FFu, 100)]);
        Assert.That(Shown(), Is.EqualTo(0xFF0000FFu));
        // A different size, not just different pixels: the sprite must find its new 3 x 3 place in
        // the atlas.
        texture.SetPixels(3, 3, [.. Enumerable.Repeat(0xFF00FF00u, 9)]);
        Assert.That(Shown(), Is.EqualTo(0xFF00FF00u));
    }

    [Test]
    public void Nothing_that_is_shown_is_missing_when_the_atlas_runs_full()
    {
        using var stage = new Stage(4000, 4000);
        TextLabel still = Screens.Label(Screens.Canvas(), "田"), changing = Screens.Label(Screens.Canvas(), "", 4000, 4000);
        (still.FontSize, changing.FontSize, changing.Align) = (300, 300, TextAlign.MiddleCenter);
        CanvasPainter.Paint();                          // empties what an earlier scene has left
        // Read after the first Paint, since a version changed by that call would otherwise end the
        // loop before its first round.
        int version = CanvasPainter.Atlas.Version, next = 0x4E00, frames = 0;
        // Each round asks for 60 characters not used before, at size 300, until the atlas changes
        // its version. The limit of 300 rounds ends the test if that never happens; 18000
        // characters from 0x4E00 on still lie within the block of ideographs.
        for (; CanvasPainter.Atlas.Version == version && frames < 300; frames++)
        {
            changing.Text = string.Concat(Enumerable.Range(next, 60).Select(static c => ((char)c).ToString()));
            next += 60;
            stage.Step();
            // A character is two triangles, six vertices. Fewer would mean that some were dropped
            // in the very frame in which the atlas had no room.
            Assert.That(CanvasPainter.Paint()[1].Vertices.Length, Is.EqualTo(60 * 6), $"frame {frames}");
        }
        Assert.That(frames, Is.InRange(3, 299));
        // The first label has not been touched all this time, so its corners must have been
        // renewed along with the atlas. Vertices 0 and 2 are opposite corners, and halfway between
        // them lies the middle of the character.
        UiVertex lowerLeft = CanvasPainter.Paint()[0].Vertices[0], upperRight = CanvasPainter.Paint()[0].Vertices[2];
        uint[] page = CanvasPainter.Atlas.Pages[(int)lowerLeft.Page].Pixels;
        Vector2 middle = (lowerLeft.Uv + upperRight.Uv) / 2 * AtlasPage.Size;
        Assert.That(page[(int)middle.Y * AtlasPage.Size + (int)middle.X], Is.Not.Zero,
            "the strokes of the unchanged label cross in its middle");
    }

    [TestCase(FillMethod.Horizontal, 0, true, 0.25f, 0, 0, 25, 100)]
    [TestCase(FillMethod.Horizontal, 1, true, 0.25f, 75, 0, 25, 100)]
    [TestCase(FillMethod.Vertical, 1, true, 0.25f, 0, 75, 100, 25)]
    [TestCase(FillMethod.Radial360, 2, true, 0.25f, 50, 50, 50, 50)]
    [TestCase(FillMethod.Radial360, 2, false, 0.25f, 0, 50, 50, 50)]
    [TestCase(FillMethod.Radial360, 0, true, 0.5f, 0, 0, 50, 100)]
    [TestCase(FillMethod.Radial180, 0, true, 0.5f, 0, 0, 50, 100)]
    [TestCase(FillMethod.Radial180, 3, true, 0.5f, 0, 0, 100, 50)]
    [TestCase(FillMethod.Radial90, 0, true, 0.5f, 0, 0, 100, 100)]
    [TestCase(FillMethod.Radial360, 1, true, 1.5f, 0, 0, 100, 100)]
    public void A_gauge_shows_its_part(FillMethod method, int origin, bool clockwise, float amount, float x, float y, float width, float height)
    {
        using var stage = new Stage(100, 100);
        Image image = Screens.Add<Image>(Screens.Canvas(), 100, 100);
        (image.Type, image.FillMethod, image.FillOrigin, image.FillClockwise, image.FillAmount) =
            (ImageType.Filled, method, origin, clockwise, amount);
        ReadOnlySpan<UiVertex> corners = Paint().Vertices;
        Rect bounds = Screens.Bounds(corners);
        Assert.That((bounds.Position - new Vector2(x, y)).Length() + (bounds.Size - new Vector2(width, height)).Length(), Is.LessThan(0.01),
            $"{bounds}");
        // The bounds cannot tell a wedge from a full square: half of Radial90 touches all four
        // sides and yet covers 5000 of 10000. The triangles' areas are therefore added up, each as
        // half the length of a cross product.
        float area = 0;
        for (int i = 0; i < corners.Length; i += 3)
        {
            Vector3 a = corners[i + 1].Position - corners[i].Position, b = corners[i + 2].Position - corners[i].Position;
            area += MathF.Abs(a.X * b.Y - a.Y * b.X) / 2;
        }
        Assert.That(area, Is.EqualTo(10000 * Math.Min(1, amount)).Within(1), "in a square, equal amounts are equal areas");
    }

    [Test]
    public void Amounts_are_held_between_0_and_1_even_when_they_are_no_numbers()
    {
        using var stage = new Stage();
        Image image = Screens.Add<Image>(null, 100, 100);
        float Kept(float amount)
        {
            image.FillAmount = amount;
            return image.FillAmount;
        }
        // The order counts: Kept(-1) leaves the amount at 0, so the last call divides 0 by 0 and
        // passes NaN, which has to end up as 0.
        Assert.That((Kept(2), Kept(-1), Kept(0 / image.FillAmount)), Is.EqualTo((1f, 0f, 0f)));
    }

    [Test]
    public void A_sliced_panel_keeps_its_border_and_a_tiled_one_repeats_its_middle()
    {
        using var stage = new Stage(400, 400);
        Image image = Screens.Add<Image>(Screens.Canvas(), 100, 50);
        (image.Sprite, image.Type) = (Picture(30, 30, new Vector4(10, 5, 10, 5)), ImageType.Sliced);
        // The different x positions of the vertices from left to right, that is, where the panel
        // is divided. Rounding lets corners that should meet count as one.
        float[] Columns() => [.. Paint().Vertices.ToArray().Select(static v => MathF.Round(v.Position.X, 1)).Distinct().Order()];
        // The panel covers 150 to 250, and 10 of border on either side puts the inner lines at 160
        // and 240.
        Assert.That(Columns(), Is.EqualTo(new[] { 150f, 160, 240, 250 }));
        image.RectTransform.SizeDelta = new Vector2(10, 50);
        // Two borders of 10 do not fit into a width of 10, so each gets 5 and they meet at 200.
        Assert.That(Columns(), Is.EqualTo(new[] { 195f, 200, 205 }), "without room the border shrinks");
        (image.Type, image.FillMethod, image.FillAmount) = (ImageType.Filled, FillMethod.Horizontal, 0.5f);
        image.RectTransform.SizeDelta = new Vector2(100, 50);
        // Half the amount ends at 200. The left border keeps its 10, and the line at 240 is gone
        // with the part cut off.
        Assert.That(Columns(), Is.EqualTo(new[] { 150f, 160, 200 }), "a gauge is cut, not squeezed");
        image.Type = ImageType.Tiled;
        image.RectTransform.SizeDelta = new Vector2(45, 50);
        // The borders take 10 at either end. The middle of the picture is 30 - 20 = 10 wide and
        // fits twice into the 25 left, then a last piece is cut to 5.
        Assert.That(Columns(), Is.EqualTo(new[] { 177.5f, 187.5f, 197.5f, 207.5f, 212.5f, 222.5f }));
        image.RectTransform.SizeDelta = new Vector2(100000, 100000);
        // Tile by tile this would be about 9998 by 5000 pieces, so the painter has to limit what
        // it builds.
        Assert.That(Paint().Vertices.Length, Is.LessThan(50000));
    }

    [Test]
    public void An_effect_changes_the_triangles_and_switching_a_graphic_off_and_on_builds_it_anew()
    {
        using var stage = new Stage(400, 400);
        var polygon = Screens.Add<RadarPolygon>(Screens.Canvas(), 100, 100);
        polygon.Values = [1, 1, 1, 1];
        Assert.That(Screens.Bounds(Paint().Vertices).Height, Is.EqualTo(100).Within(2));
        // This writes into the values without going through the Values setter; switching the
        // polygon off and on is what makes it build its shape from them again.
        polygon.Values[0] = 0;
        polygon.Enabled = false;
        polygon.Enabled = true;
        // The first corner points up or down, so drawing it in to the middle halves the height.
        Assert.That(Screens.Bounds(Paint().Vertices).Height, Is.EqualTo(50).Within(2));
        int plain = Paint().Vertices.Length;
        var outline = polygon.SceneObject.AddComponent<OutlineEffect>();
        (outline.Distance, outline.EffectColor) = (new Vector2(3, 2), Color.Red);
        ReadOnlySpan<UiVertex> corners = Paint().Vertices;
        // Four shifted copies and the shape itself. The copies move by 3 to either side, which
        // widens 100 to 106, and they come first in the vertices so that the shape covers them.
        Assert.That(corners.Length, Is.EqualTo(plain * 5));
        Assert.That(Screens.Bounds(corners).Width, Is.EqualTo(106).Within(2));
        Assert.That((corners[0].Color, corners[^1].Color), Is.EqualTo((Color.Red.ToBytes(), uint.MaxValue)), "the original lies on top");
        outline.Enabled = false;
        Assert.That(Paint().Vertices.Length, Is.EqualTo(plain));
    }
}
