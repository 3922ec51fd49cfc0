namespace Engine;

/// <summary>The frame's picture: collects what there is to show and lets each camera draw its part of it.</summary>
public static class Pictures
{
    private static readonly List<Camera> s_cameras = [];
    private static readonly RenderQueue s_queue = new();
    private static readonly Comparison<Camera> s_byDepth = static (a, b) => a.Depth != b.Depth
        ? a.Depth.CompareTo(b.Depth)
        : a.InstanceId.CompareTo(b.InstanceId);
    private static bool s_isDrawingFrame;

    /// <summary>Null: everything happens but the drawing itself.</summary>
    public static IPainter? Painter { get; set; }

    /// <summary>Nobody looks at the window: a frame is painted only when its picture is asked for.</summary>
    public static bool PaintsOnDemand { get; set; }

    /// <summary>How many there have been. On a slow machine several frames lead to one.</summary>
    public static int Count { get; private set; }

    /// <summary>What the scene showed when it was last looked at.</summary>
    public static RenderList List { get; } = new();

    /// <summary>Follows <see cref="Application.QualityPreset"/>; can be set for itself afterwards.</summary>
    public static Quality Quality { get; set; } = Quality.OfLevel(3);

    /// <summary>What the machine's graphics are fit for: 1 the least, 3 everything. No quality goes beyond it.</summary>
    public static int Tier
    {
        get;
        set
        {
            field = Math.Clamp(value, 1, 3);
            Application.QualityPreset = Application.QualityPreset;
        }
    } = 3;

    /// <summary>The size of what cameras draw for the window, as a part of the window's; the interface stays sharp.</summary>
    public static float Scale { get; set; } = 1;

    /// <summary>Between <see cref="Loop.Step"/> and <see cref="Loop.EndFrame"/>.</summary>
    public static void DrawFrame() => DrawFrame(PaintsOnDemand ? null : Painter);

    internal static void DrawFrame(IPainter? painter)
    {
        Collect();
        s_cameras.Clear();
        foreach (Component c in TypeIndex.OfClass(typeof(Camera)))
            if (c.IsActiveAndEnabled) s_cameras.Add((Camera)c);
        s_cameras.Sort(s_byDepth);
        painter?.BeginFrame();
        s_isDrawingFrame = true;
        try
        {
            for (int i = 0; i < s_cameras.Count; i++)
                if (s_cameras[i] is { IsActiveAndEnabled: true } camera) Draw(camera, painter);
        }
        finally { s_isDrawingFrame = false; }
        painter?.DrawOverlays();
        Count++;
    }

    /// <summary>One camera, now. Outside the frame's drawing the scene is looked at anew.</summary>
    internal static void Draw(Camera camera) => Draw(camera, Painter);

    private static void Draw(Camera camera, IPainter? painter)
    {
        if (!s_isDrawingFrame) Collect();
        SceneObject owner = camera.SceneObject;
        for (int i = 0; i < owner.ComponentCount; i++)
        {
            Component c = owner.GetComponentAt(i);
            if ((c.Table.Steps & Steps.BeforeRender) == 0 || !c.IsRunning || !c.HasStarted) continue;
            try { c.BeforeRenderStep(camera); }
            catch (Exception e) { Log.Uncaught(e, c); }
        }
        CameraView view = camera.View;
        s_queue.Build(List, view, camera.CullingMask, leftOut: camera.LeftOut);
        try { painter?.Draw(camera, view, s_queue); }
        catch (Exception e) { Log.Uncaught(e, camera); }        // one picture is missing, the game goes on
    }

    internal static void Reset()
    {
        List.Clear();
        SceneLook.Reset();
        Shader.ResetGlobals();
        Application.QualityPreset = 1;
        Scale = 1;
    }

    private static void Collect()
    {
        List.Clear();
        foreach (Component c in TypeIndex.OfClass(typeof(Light)))
            if (c.IsActiveAndEnabled) List.AddLight((Light)c);
        Life.Drawn.Run(static c => ((IDrawn)c).AddTo(List));
    }
}
