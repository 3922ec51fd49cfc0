/*
 * Shows one text message at a time on a canvas of its own. Show removes the previous message,
 * builds canvas, plate and label, sizes them from the text and starts the timer that destroys
 * them.
 */
namespace Vandrix;

/// <summary>A short message over everything else. Touches go through it.</summary>
internal static class Toast
{
    private const float Seconds = 2;
    private static SceneObject? s_shown;

    public static void Show(string text)
    {
        EngineObject.DestroyNow(s_shown);
        s_shown = new SceneObject("Toast", typeof(Canvas), typeof(CanvasScaler));
        s_shown.KeepAcrossScenes();
        s_shown.GetComponent<Canvas>()!.SortingOrder = short.MaxValue;

        var plate = new SceneObject("Plate", typeof(Image)).GetComponent<Image>()!;
        var label = new SceneObject("Text", typeof(TextLabel)).GetComponent<TextLabel>()!;
        plate.Transform.SetParent(s_shown.Transform, false);
        label.Transform.SetParent(plate.Transform, false);
        plate.Color = YbUtility.HexToColor(0x0D4556E6);
        (label.Text, label.FontSize, label.Align) = (text, 32, TextAlign.MiddleCenter);
        // Width comes before height, because the preferred height depends on where lines wrap. A
        // preferred width of 300 gives a label of 302 and a plate of 374.
        label.RectTransform.SizeDelta = new Vector2(MathF.Min(label.PreferredWidth + 2, 900), 0);
        label.RectTransform.SizeDelta = new Vector2(label.RectTransform.SizeDelta.X, label.PreferredHeight);
        plate.RectTransform.SizeDelta = label.RectTransform.SizeDelta + new Vector2(72, 40);
        plate.RectTransform.AnchorMin = plate.RectTransform.AnchorMax = new Vector2(0.5f, 0.12f);

        // The timer keeps this message, not the field, which a later call may have replaced.
        SceneObject shown = s_shown;
        Streams.Timer(Seconds, Streams.RealTime).Subscribe(_ => EngineObject.Destroy(shown)).BindTo(plate);
    }
}
