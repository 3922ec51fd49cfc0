namespace Engine.Ui;

/// <summary>The surface that interface objects are drawn on. One below another belongs to that one's picture.</summary>
[Requires(typeof(RectTransform))]
public sealed partial class Canvas : Component, IDrawn
{
    private static readonly List<Canvas> s_running = [], s_roots = [];
    private static readonly Comparison<Canvas> s_order = static (a, b) =>
        a.SortingOrder != b.SortingOrder ? a.SortingOrder.CompareTo(b.SortingOrder) : a.InstanceId.CompareTo(b.InstanceId);

    [TemplateField]
    public CanvasSpace Space { get; set; }

    /// <summary>
    /// The one whose view a camera canvas fills; without one it is an overlay. Touches meet a canvas in the world through it.
    /// </summary>
    [TemplateField]
    public Camera? WorldCamera { get; set; }

    /// <summary>From the camera to a camera canvas.</summary>
    [TemplateField]
    public float PlaneDistance { get; set; } = 100;

    /// <summary>A higher canvas lies over a lower one.</summary>
    [TemplateField]
    public int SortingOrder { get; set; }

    /// <summary>Pixels for each unit; 1 unless a scaler says otherwise.</summary>
    public float ScaleFactor { get; private set; } = 1;

    public RectTransform RectTransform => (RectTransform)Transform;
    public Canvas RootCanvas => FindAbove(Transform.Parent)?.RootCanvas ?? this;
    public bool IsRoot => FindAbove(Transform.Parent) is null;

    /// <summary>Points of the screen meet the canvas through it; null for an overlay.</summary>
    public Camera? PointerCamera =>
        RootCanvas is var root && root.IsOverlay ? null : root.WorldCamera == null ? Camera.Main : root.WorldCamera;

    /// <summary>The shown root canvases, the lowest first. The list is good until the next call.</summary>
    public static IReadOnlyList<Canvas> Roots
    {
        get
        {
            s_roots.Clear();
            foreach (Canvas canvas in s_running)
                if (canvas.IsRoot) s_roots.Add(canvas);
            s_roots.Sort(s_order);
            return s_roots;
        }
    }

    internal bool IsOverlay => Space == CanvasSpace.Overlay || (Space == CanvasSpace.Camera && WorldCamera == null);
    internal CanvasScaler? Scaler { get; set; }
    internal CanvasPicture Picture => field ??= new CanvasPicture(this);

    /// <summary>Something on a root canvas looks different from when it was last drawn.</summary>
    internal bool IsDirty { get; set; } = true;

    /// <summary>Settles every dirty rectangle at once.</summary>
    public static void LayOutNow()
    {
        foreach (Canvas canvas in s_running) canvas.FitScreen();
        LayoutPass.Settle();
    }

    internal static Canvas? FindAbove(Transform? from)
    {
        for (Transform? t = from; t is not null; t = t.Parent)
            if (t is RectTransform && t.SceneObject.GetComponent<Canvas>() is { } found) return found;
        return null;
    }

    internal void MarkDirty() => IsDirty = true;

    /// <summary>The rectangle of an overlay is the whole picture, that of a camera canvas all that the camera sees.</summary>
    internal void FitScreen()
    {
        if (Space == CanvasSpace.World || !IsRoot) return;
        RectTransform rect = RectTransform;
        Camera? camera = IsOverlay ? null : WorldCamera;
        (int width, int height) = camera is null ? Application.Screen : (camera.PixelWidth, camera.PixelHeight);
        ScaleFactor = Scaler?.FactorFor(width, height) ?? 1;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (Vector2.Zero, Vector2.Zero, new Vector2(0.5f));
        rect.SizeDelta = new Vector2(width, height) / ScaleFactor;
        if (camera is null) Place(new Vector3(width / 2f, height / 2f, 0), Quaternion.Identity, ScaleFactor);
        else
        {
            float distance = Math.Clamp(PlaneDistance, camera.Near * 1.01f, MathF.Max(camera.Near * 1.01f, camera.Far * 0.99f));
            float seen = camera.Orthographic
                ? camera.OrthographicSize * 2
                : 2 * distance * MathF.Tan(camera.FieldOfView * Maths.DegreesToRadians / 2);
            Transform eye = camera.Transform;
            Place(eye.Position + eye.Forward * distance, eye.Rotation, seen / height * ScaleFactor);
        }
    }

    /// <summary>Here and not when it is enabled, so that what lies below finds the right sizes in its creation step.</summary>
    protected internal override void CreationStep()
    {
        RectTransform.OwnCanvas = this;
        FitScreen();
    }

    protected internal override void EnablingStep()
    {
        s_running.Add(this);
        if (IsRoot) RectTransform.ShownBy = this;
        RectTransform.ShownBy?.MarkDirty();
    }

    protected internal override void DisablingStep()
    {
        s_running.Remove(this);
        RectTransform.ShownBy?.MarkDirty();
    }

    void IDrawn.AddTo(RenderList list)
    {
        if (IsOverlay || !IsRoot) return;
        CanvasPainter.PaintOnce(list.Version);
        if (Picture.Vertices.Length == 0) return;
        Matrix4x4 world = RectTransform.LocalToWorld;
        list.AddCanvas(Picture, world, Picture.Bounds.Transform(world), SceneObject.Layer, SortingOrder);
    }

    private void Place(Vector3 position, Quaternion rotation, float worldScale)
    {
        RectTransform rect = RectTransform;
        Vector3 scale = new Vector3(worldScale) / Vector3.Max(rect.Parent?.WorldScale ?? Vector3.One, new Vector3(1e-6f));
        // What comes back differs in the last digits, and must not count as a change in every frame.
        if (!IsNear(rect.LocalScale, scale)) rect.LocalScale = scale;
        if (MathF.Abs(Quaternion.Dot(rect.Rotation, rotation)) < 0.9999999f) rect.Rotation = rotation;
        if (!IsNear(rect.Position, position)) rect.Position = position;
    }

    private static bool IsNear(Vector3 a, Vector3 b) => (a - b).LengthSquared() <= 1e-11f * b.LengthSquared();
}
