namespace Vandrix;

/// <summary>A short message over everything else. Touches go through it.</summary>
internal static class Toast
{
    private const float Seconds = 2;
    private static SceneObject? s_shown;

    public static void Show(string text)
    {
        EngineObject.DestroyNow(s_shown);
        var template = Resources.Load<SceneObject>("ui/parts/Toast");
        if (template == null) return;
        SceneObject shown = s_shown = EngineObject.Copy(template);
        shown.KeepAcrossScenes();
        TextLabel label = shown.GetComponentInChildren<TextLabel>()!;
        label.Text = text;
        Streams.Timer(Seconds, Streams.RealTime).Subscribe(_ => EngineObject.Destroy(shown)).BindTo(label);
    }
}
