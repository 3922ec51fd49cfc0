namespace Vandrix;

/// <summary>A short message over everything else. Touches go through it.</summary>
internal static class Toast
{
    private const float Seconds = 2;
    private static SceneObject? s_shown;

    /// <param name="isRefusal">it tells what can't be done, and not what has been</param>
    public static void Show(string text, bool isRefusal = false)
    {
        EngineObject.DestroyNow(s_shown);
        var template = Resources.Load<SceneObject>("ui/parts/Toast");
        if (template == null) return;
        SceneObject shown = s_shown = EngineObject.Copy(template);
        shown.KeepAcrossScenes();
        TextLabel label = shown.GetComponentInChildren<TextLabel>()!;
        label.Text = text;
        if (isRefusal) label.Icon = Resources.Load<Sprite>("sprites/icon_warning");
        Streams.Timer(Seconds, Streams.RealTime).Subscribe(_ => EngineObject.Destroy(shown)).BindTo(label);
    }
}
