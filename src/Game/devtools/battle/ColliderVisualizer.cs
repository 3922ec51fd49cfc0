/*
 * Draws a translucent mesh over a collider and keeps a text label at the mesh's place on the
 * screen. Initialize needs the collider to be on the same object already; it makes a child object
 * for the mesh and a label under one canvas that the labels share. AfterFrameStep then moves the
 * label, and DestructionStep removes both. Until Initialize has found a collider, both fields are
 * null and those steps do nothing.
 */
namespace HC.Debug;

/// <summary>Shows the collider on its object as a see-through shape with a label.</summary>
public sealed class ColliderVisualizer : Component
{
    private const int AxisX = 0, AxisZ = 2;
    private const float Opacity = 50 / 255f;
    private static readonly Vector2 s_referenceResolution = new(800, 600);
    private static readonly Color[] s_colors = [new(1, 0, 0, Opacity), new(0, 1, 0, Opacity), new(0, 0, 1, Opacity)];
    private static SceneObject? s_canvas;

    private SceneObject? visualizer;
    private TextLabel? label;

    public enum VisualizerColorType { Red, Green, Blue }

    /// <summary>All labels stand on it.</summary>
    public static SceneObject ColliderVisualizerCanvas
    {
        get
        {
            if (s_canvas != null) return s_canvas;
            s_canvas = new SceneObject(nameof(ColliderVisualizerCanvas));
            s_canvas.AddComponent<Canvas>().Space = CanvasSpace.Overlay;
            CanvasScaler scaler = s_canvas.AddComponent<CanvasScaler>();
            scaler.ReferenceResolution = s_referenceResolution;
            scaler.MatchWidthOrHeight = 1;
            s_canvas.AddComponent<GraphicRaycaster>();
            return s_canvas;
        }
    }

    public static Font? Font => Resources.Load<Font>("fonts/Medium");

    public void Initialize(VisualizerColorType visualizerColor, string message, int fontSize) =>
        Initialize(s_colors[(int)visualizerColor], message, fontSize);

    /// <summary>Only boxes, spheres and capsules are shown.</summary>
    public void Initialize(Color color, string message, int fontSize)
    {
        CenteredCollider? collider = GetComponent<CenteredCollider>();
        if (collider == null) return;
        // DestructionStep reaches only the pair that the fields hold, so call this once for each
        // component.
        visualizer = new SceneObject("Visualizer");
        visualizer.Transform.SetParent(Transform, false);
        visualizer.Transform.LocalPosition = collider.Center;
        MeshRenderer renderer = visualizer.AddComponent<MeshRenderer>();
        renderer.Mesh = Fit(visualizer.Transform, collider);
        renderer.Material = new Material(Shader.Find("Sprites/Default")!) { Color = color };
        label = MakeLabel(message, fontSize);
    }

    /// <summary>
    /// The label is not a child of the object and does not move with it, so it is placed anew each
    /// frame. Without a main camera it stays where it was.
    /// </summary>
    protected override void AfterFrameStep()
    {
        if (visualizer == null || label == null || App.MainCamera == null) return;
        label.Transform.Position = new Vector3(ScreenPoint.FromWorld(visualizer.Transform.Position, App.MainCamera), 0);
    }

    /// <summary>
    /// The label hangs under the shared canvas and would outlive this object. The mesh is a child,
    /// but it must also go when only this component is destroyed.
    /// </summary>
    protected override void DestructionStep()
    {
        if (label != null) Destroy(label.SceneObject);
        if (visualizer != null) Destroy(visualizer);
    }

    /// <returns>the mesh that looks like the collider, once the shape is placed so</returns>
    private static Mesh Fit(Transform shape, CenteredCollider collider)
    {
        switch (collider)
        {
            case SphereCollider sphere:
                shape.LocalScale = new Vector3(sphere.Radius * 2);
                return Mesh.Sphere;
            case CapsuleCollider capsule:
                // The mesh stands along Y: a collider along X is turned 90 degrees about Z, one
                // along Z 90 degrees about X. The height is halved because the mesh counts as two
                // units tall, so radius 0.5 and height 3 give the scale (1, 1.5, 1).
                shape.LocalEulerAngles = new Vector3(capsule.Direction == AxisZ ? 90 : 0, 0, capsule.Direction == AxisX ? 90 : 0);
                shape.LocalScale = new Vector3(capsule.Radius * 2, capsule.Height / 2, capsule.Radius * 2);
                return Mesh.Capsule;
            // The cast fails for anything but a box, so another kind of CenteredCollider needs its
            // own case above.
            default:
                shape.LocalScale = ((BoxCollider)collider).Size;
                return Mesh.Cube;
        }
    }

    private static TextLabel MakeLabel(string message, int fontSize)
    {
        TextLabel text = new SceneObject("Label").AddComponent<TextLabel>();
        text.Transform.SetParent(ColliderVisualizerCanvas.Transform, false);
        text.Font = Font;
        text.FontSize = fontSize;
        text.Align = TextAlign.MiddleCenter;
        text.IsTouchTarget = false;
        text.Text = message;
        ContentSizeFitter fitter = text.SceneObject.AddComponent<ContentSizeFitter>();
        fitter.FitWidth = fitter.FitHeight = true;
        return text;
    }
}
