namespace Engine;

/// <summary>What a camera does to its part of the target before it draws.</summary>
public enum ClearMode { Sky = 1, Color = 2, Depth = 3, Nothing = 4 }

/// <summary>A view of the scene, along its transform's +z. Enabled cameras draw once a frame, by ascending <see cref="Depth"/>.</summary>
public sealed partial class Camera : Component
{
    /// <summary>The first enabled one with the tag "MainCamera".</summary>
    public static Camera? Main
    {
        get
        {
            Component? first = null;
            foreach (Component c in TypeIndex.OfClass(typeof(Camera)))
                if (c.IsActiveAndEnabled && c.SceneObject.Tag == "MainCamera" && (first is null || c.InstanceId < first.InstanceId))
                    first = c;
            return (Camera?)first;
        }
    }

    /// <summary>In degrees, from the lower to the upper edge.</summary>
    [TemplateField] public float FieldOfView { get; set; } = 60;
    [TemplateField] public float Near { get; set; } = 0.3f;
    [TemplateField] public float Far { get; set; } = 1000;
    [TemplateField] public bool Orthographic { get; set; }

    /// <summary>Half the height that an orthographic camera sees.</summary>
    [TemplateField] public float OrthographicSize { get; set; } = 5;

    /// <summary>Its place among the cameras: lower ones draw first.</summary>
    [TemplateField] public float Depth { get; set; }

    /// <summary>A bit for each layer that it sees.</summary>
    [TemplateField] public int CullingMask { get; set; } = ~0;

    /// <summary>What it does not see, whatever layer that is on.</summary>
    public HashSet<Renderer>? LeftOut { get; set; }

    /// <summary>What stands before it dissolves, where its material fades near the camera.</summary>
    public Sight Sight { get; set; }
    [TemplateField] public ClearMode Clear { get; set; } = ClearMode.Sky;
    [TemplateField] public Color BackgroundColor { get; set; } = new(0.19f, 0.30f, 0.47f, 0);

    /// <summary>Null: the window.</summary>
    [TemplateField] public RenderTexture? TargetTexture { get; set; }

    /// <summary>The part of the target that it fills, 0 to 1 from the lower left corner.</summary>
    [TemplateField] public Rect ViewportRect { get; set; } = new(0, 0, 1, 1);

    /// <summary>Lights brighter than white are kept until the picture effects have seen them.</summary>
    [TemplateField] public bool AllowHdr { get; set; } = true;

    /// <summary>Cameras for previews and masks leave out the shadows that the stage's light casts.</summary>
    [TemplateField] public bool Shadows { get; set; } = true;

    /// <summary>Draws everything instead of the objects' own shaders, with the properties of their own materials.</summary>
    [TemplateField] public Shader? ReplacementShader { get; set; }

    /// <summary>Gets a copy of the finished picture, in its own size.</summary>
    [TemplateField] public RenderTexture? PictureCopy { get; set; }

    public int PixelWidth => PixelRect.Width;
    public int PixelHeight => PixelRect.Height;
    public float Aspect => PixelWidth / (float)PixelHeight;

    /// <summary>The part of the target that it fills, in whole pixels from the lower left corner; never empty.</summary>
    internal (int X, int Y, int Width, int Height) PixelRect
    {
        get
        {
            (int width, int height) = TargetTexture is { IsDestroyed: false } target ? (target.Width, target.Height) : Application.Screen;
            Rect part = Rect.Intersect(ViewportRect, new Rect(0, 0, 1, 1));
            int x = (int)MathF.Round(part.X * width), y = (int)MathF.Round(part.Y * height);
            return (x, y, Math.Max(1, (int)MathF.Round(part.MaxX * width) - x), Math.Max(1, (int)MathF.Round(part.MaxY * height) - y));
        }
    }

    public CameraView View
    {
        get
        {
            float far = MathF.Max(Far, Near + 0.01f);
            return Orthographic
                ? CameraView.Orthographic(Transform.Position, Transform.Rotation, MathF.Max(OrthographicSize, 1e-4f), Aspect, Near, far)
                : CameraView.Perspective(Transform.Position, Transform.Rotation, Math.Clamp(FieldOfView, 1e-2f, 179), Aspect,
                    MathF.Max(Near, 1e-3f), far);
        }
    }

    /// <summary>Draws at once, whether it is enabled or not; into its target texture as a rule.</summary>
    public void Render() => Pictures.Draw(this);

    /// <summary>The same with another shader for everything.</summary>
    public void Render(Shader replacement)
    {
        Shader? before = ReplacementShader;
        ReplacementShader = replacement;
        try { Render(); }
        finally { ReplacementShader = before; }
    }

    /// <summary>Takes over every setting and the place in the world.</summary>
    public void CopyFrom(Camera other)
    {
        (FieldOfView, Near, Far, Orthographic, OrthographicSize) =
            (other.FieldOfView, other.Near, other.Far, other.Orthographic, other.OrthographicSize);
        (Depth, CullingMask, Clear, BackgroundColor, AllowHdr, Shadows) =
            (other.Depth, other.CullingMask, other.Clear, other.BackgroundColor, other.AllowHdr, other.Shadows);
        (TargetTexture, ViewportRect, ReplacementShader, PictureCopy) =
            (other.TargetTexture, other.ViewportRect, other.ReplacementShader, other.PictureCopy);
        (Transform.Position, Transform.Rotation) = (other.Transform.Position, other.Transform.Rotation);
    }
}
