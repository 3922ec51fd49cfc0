using System.Runtime.InteropServices;
using Engine.Testing;

namespace Engine.Desktop.Tests;

/// <summary>An empty world whose cameras really draw, without a display.</summary>
internal sealed class Studio : IDisposable
{
    private static SdlWindow? s_window;                 // one for all tests: the system allows no second one beside it
    private static GlPainter? s_painter;
    private readonly Stage _stage;

    public Studio(int width = 64, int height = 64)
    {
        if (OperatingSystem.IsLinux() && !(NativeLibrary.TryLoad("libGL.so.1", out _) && NativeLibrary.TryLoad("libEGL.so.1", out _)))
            Assert.Ignore("There is no OpenGL library: install libgl1 and libegl1.");
        s_window ??= new SdlWindow("Tests", 64, 64, isOffscreen: true);
        s_painter ??= new GlPainter(s_window.Gl);
        _stage = new Stage(width, height);
        Pictures.Painter = s_painter;
        Pictures.Quality = Quality.OfLevel(1) with { Outline = false };
        Target = new RenderTexture(width, height);
        Camera = new SceneObject("Camera", typeof(Camera)).GetComponent<Camera>()!;
        Camera.Transform.Position = new Vector3(0, 0, -5);
        (Camera.Clear, Camera.BackgroundColor, Camera.TargetTexture) = (ClearMode.Color, Color.Black, Target);
    }

    public SdlWindow Window => s_window!;
    public GlPainter Painter => s_painter!;
    public Camera Camera { get; }
    public RenderTexture Target { get; }
    public Stage Stage => _stage;

    /// <summary>A thing of one colour that no light changes.</summary>
    public static Material Plain(Color color)
    {
        var material = new Material(Shader.Stage) { Color = new Color(0, 0, 0) };
        material.SetColor("_EmissionColor", color);
        return material;
    }

    public static MeshRenderer Box(Material material, Vector3 place, int layer = 0)
    {
        var o = new SceneObject("Box", typeof(MeshRenderer)) { Layer = layer };
        o.Transform.Position = place;
        MeshRenderer renderer = o.GetComponent<MeshRenderer>()!;
        (renderer.Mesh, renderer.SharedMaterial) = (Mesh.Cube, material);
        return renderer;
    }

    /// <summary>Draws a frame and reads what the camera's texture holds then.</summary>
    public Texture2D Draw()
    {
        _stage.Step();
        var picture = new Texture2D(1, 1);
        picture.ReadPixels(Target);
        Assert.That(Painter.Gl.GetError(), Is.EqualTo(Silk.NET.OpenGL.GLEnum.NoError));
        return picture;
    }

    /// <summary>The same for the window, with all canvases.</summary>
    public Texture2D DrawWindow()
    {
        _stage.Step();
        Assert.That(Painter.Gl.GetError(), Is.EqualTo(Silk.NET.OpenGL.GLEnum.NoError));
        return Texture2D.FromWindow();
    }

    public void Dispose()
    {
        Pictures.Painter = null;
        _stage.Dispose();
    }
}

internal static class PictureReading
{
    /// <summary>The colour's name, or its number when it has none; x from the left, y from the top.</summary>
    public static string At(this Texture2D picture, int x, int y) => (picture.Pixels[y * picture.Width + x] & 0xFFFFFF) switch
    {
        0 => "black",
        0xFF => "red",
        0xFF00 => "green",
        0xFF0000 => "blue",
        0xFFFFFF => "white",
        uint other => other.ToString("x6"),
    };
}
