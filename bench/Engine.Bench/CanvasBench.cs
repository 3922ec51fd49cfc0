/*
 * Times layout and painting of a full canvas under four loads, from no change to new colours,
 * sizes and texts everywhere. Run builds the pictures and labels once and paints a first frame to
 * report triangles and draws. Each measured step then alters its share of the elements and calls
 * Frame, which lays out and paints. The last three steps share one frame counter, from which they
 * derive values that differ from the frame before.
 */
using System.Numerics;
using Engine.Ui;

namespace Engine.Bench;

/// <summary>A battle's interface: 312 pictures and 203 labels, most with an outline, about 900 characters.</summary>
internal static class CanvasBench
{
    private const int Pictures = 312, Labels = 203, Columns = 24;
    private static readonly string[] s_names = ["藍方隊長", "小鳥遊", "玩家名稱", "Nightfall", "阿部", "天地玄黃"];
    /// <summary>
    /// Made before timing starts, so a change of text in a measured step formats no number.
    /// </summary>
    private static readonly string[] s_numbers = [.. Enumerable.Range(0, 1000).Select(static i => i.ToString())];

    public static void Run()
    {
        Loop.Reset();
        Application.SetScreen(1080, 1920);
        BenchFont.Use();
        Canvas canvas = new SceneObject("HUD", typeof(CanvasScaler)).GetComponent<Canvas>()!;
        Sprite[] sprites = [.. Enumerable.Range(0, 12).Select(static i => Sprite(24 + i * 8))];
        var images = new Image[Pictures];
        for (int i = 0; i < Pictures; i++)
        {
            images[i] = Add<Image>(canvas, i, 60, 40);
            (images[i].Sprite, images[i].Type) = (sprites[i % sprites.Length], i % 4 == 0 ? ImageType.Sliced : ImageType.Simple);
        }
        var labels = new TextLabel[Labels];
        for (int i = 0; i < Labels; i++)
        {
            labels[i] = Add<TextLabel>(canvas, i, 120, 30);
            // Odd labels take a number; the highest odd i is 201, so the index reaches 804 and
            // stays inside the 1000 strings.
            labels[i].Text = i % 2 == 0 ? s_names[i % s_names.Length] : s_numbers[i * 4];
            labels[i].FontSize = i % 3 == 0 ? 24 : 20;
            labels[i].WrapHorizontal = false;
            if (i % 4 != 0) labels[i].OutlineWidth = 0.13f;
        }
        Frame();
        CanvasPicture picture = CanvasPainter.Paint()[0];
        Console.WriteLine($"{Pictures} pictures, {Labels} labels: {picture.Vertices.Length / 3} triangles in {picture.Runs.Count} draw");
        int frame = 0;
        Measure.Step("canvas, nothing changes", Frame);
        Measure.Step("canvas, 20 pictures and labels move", () =>
        {
            frame++;
            // The lowest bit of the counter flips between 0 and 1, so each frame really moves
            // these elements.
            for (int i = 0; i < 20; i++) labels[i].RectTransform.Depth = images[i].RectTransform.Depth = frame & 1;
            Frame();
        });
        Measure.Step("canvas, everything moves", () =>
        {
            frame++;
            foreach (Image image in images) image.RectTransform.Depth = frame & 1;
            foreach (TextLabel label in labels) label.RectTransform.Depth = frame & 1;
            Frame();
        });
        Measure.Step("canvas, all colours, sizes and texts change", () =>
        {
            frame++;
            // Alpha runs from 0.5 to 1 over 16 frames, and the width from 60 to 67 over 8.
            foreach (Image image in images)
                (image.Color, image.RectTransform.SizeDelta) =
                    (new Color(1, 1, 1, (frame & 15) / 30f + 0.5f), new Vector2(60 + (frame & 7), 40));
            for (int i = 0; i < labels.Length; i++)
                labels[i].Text = i % 2 == 0 ? s_names[(i + frame) % s_names.Length] : s_numbers[(i + frame) % 1000];
            Frame();
        });
    }

    private static void Frame()
    {
        // Layout comes first, so the painter works with this frame's rectangles.
        Canvas.LayOutNow();
        CanvasPainter.Paint();
    }

    private static T Add<T>(Canvas canvas, int place, float width, float height) where T : Graphic
    {
        var graphic = new SceneObject("part", typeof(T)).GetComponent<T>()!;
        RectTransform rect = graphic.RectTransform;
        rect.SetParent(canvas.Transform, keepWorldPlacement: false);
        // A grid of 24 columns, 40 apart, with rows 60 apart: place 25 is column 1, row 1, at
        // (-440, -340). Pictures and labels both count from 0, so they overlap.
        rect.AnchoredPosition = new Vector2(place % Columns * 40 - 480, place / Columns * 60 - 400);
        rect.SizeDelta = new Vector2(width, height);
        return graphic;
    }

    private static Sprite Sprite(int size)
    {
        var texture = new Texture2D(size, size);
        Array.Fill(texture.Pixels, 0xFFC0A080);
        return new Sprite(texture, new Rect(0, 0, size, size), new Vector4(8));
    }
}
