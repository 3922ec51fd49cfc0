using Engine.Ui;

namespace Vandrix.ContentTool;

/// <summary>A template set up to be looked at: its pictures, texts and effects, without the game's own code.</summary>
internal static class Exhibit
{
    private const string SampleText = "Sample 範例";

    /// <summary>The root and what lies directly below it are shown even if they are authored inactive, as windows' contents are.</summary>
    public static SceneObject Of(SceneObject template)
    {
        SceneObject plain = Copier.CopyTemplate(template);
        foreach (Component c in plain.GetComponentsInChildren<Component>(includeInactive: true))
            if (c.GetType().Assembly != typeof(Component).Assembly || c is Tweener) EngineObject.DestroyNow(c);
        foreach (TextLabel label in plain.GetComponentsInChildren<TextLabel>(includeInactive: true))
            if (label.Text.Length == 0) label.Text = SampleText;
        plain.SetActive(true);
        foreach (Transform child in plain.Transform.Children) child.SceneObject.SetActive(true);
        return plain;
    }

    public static void OnCanvas(SceneObject template, int width, int height)
    {
        var canvas = new SceneObject("Canvas", typeof(Canvas), typeof(CanvasScaler));
        CanvasScaler scaler = canvas.GetComponent<CanvasScaler>()!;
        // What the game does with windows that are lower than the reference.
        scaler.MatchWidthOrHeight = height / (float)width > scaler.ReferenceResolution.Y / scaler.ReferenceResolution.X ? 0 : 1;
        var wall = new SceneObject("Wall", typeof(Image));
        wall.Transform.SetParent(canvas.Transform, keepWorldPlacement: false);
        wall.GetComponent<Image>()!.Color = new Color(0.45f, 0.55f, 0.6f);
        ((RectTransform)wall.Transform).SizeDelta = new Vector2(9999);
        EngineObject.Copy(template, canvas.Transform);
    }

    /// <summary>Seen from in front and a little above, as large as it fits.</summary>
    public static void InSpace(SceneObject template)
    {
        SceneObject shown = EngineObject.Copy(template);
        Bounds? all = null;
        foreach (Renderer renderer in shown.GetComponentsInChildren<Renderer>())
            if (renderer.Bounds is { Size: var size } bounds && size != default) all = all?.Encapsulate(bounds) ?? bounds;
        Bounds seen = all ?? new Bounds(shown.Transform.Position, new Vector3(3));
        new SceneObject("Light", typeof(Light)).Transform.EulerAngles = new Vector3(50, 150, 0);
        Camera camera = new SceneObject("Camera", typeof(Camera)).GetComponent<Camera>()!;
        float radius = seen.Size.Length() / 2, distance = radius / MathF.Sin(camera.FieldOfView * MathF.PI / 360) * 1.1f;
        camera.Transform.Position = seen.Center + Maths.Normalized(new Vector3(0.3f, 0.5f, 1)) * distance * MathF.Max(1, 1 / camera.Aspect);
        camera.Transform.LookAt(seen.Center);
        (camera.Near, camera.Far) = (distance / 100, distance * 100);
    }
}
