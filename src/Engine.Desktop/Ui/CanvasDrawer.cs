/*
 * Draws canvas pictures run by run with the "ui" programs. DrawOverlays has the canvases painted
 * and draws the overlays in the order of the list; DrawInWorld draws one canvas in a camera's
 * scene. Both go through Draw, with their own matrix and flag. Draw brings the atlas and the
 * picture's buffer up to date, then chooses a program for each run by its texture and material.
 * Buffers are kept by picture until Sweep, after the overlays, deletes those of destroyed
 * canvases.
 */
using Engine.Ui;
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Draws canvases: those over the picture, and those that lie in the scene.</summary>
public sealed class CanvasDrawer : ICanvasPainter
{
    private static readonly int s_place = Shader.PropertyId("_Place"), s_color = Shader.PropertyId("_Color"),
        s_atlas = Shader.PropertyId("_Atlas"), s_picture = Shader.PropertyId("_MainTex");
    /// <summary>
    /// Indexed by the bits of Kind: 9 gives "ATLAS WORLD" and 0 gives "PLAIN". One more flag would
    /// need twice as many entries.
    /// </summary>
    private static readonly string[] s_defines = [.. Enumerable.Range(0, 16).Select(static bits => ((Kind)bits)
        .ToString()
        .ToUpperInvariant()
        .Replace(",", "", StringComparison.Ordinal))];
    private readonly List<CanvasBuffer> _buffers = [];
    private AtlasTexture? _atlas;

    /// <summary>What a run's program is compiled for; the names are those of ui.glsl.</summary>
    [Flags]
    private enum Kind { Plain = 0, Atlas = 1, Camera = 2, Transition = 4, World = 8 }

    public void DrawOverlays(GlPainter painter)
    {
        IReadOnlyList<CanvasPicture> pictures = CanvasPainter.Paint();
        (int width, int height) = Application.Screen;
        // Maps pixels to the range from -1 to 1: at a width of 1920, an x of 0 becomes -1, 960
        // becomes 0 and 1920 becomes 1. Depth is flattened to 0.
        Matrix4x4 toClip = new(2f / width, 0, 0, 0, 0, 2f / height, 0, 0, 0, 0, 0, 0, -1, -1, 0, 1);
        GL gl = painter.Gl;
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.ScissorTest);
        gl.DepthMask(false);
        for (int i = 0; i < pictures.Count; i++)
            if (pictures[i].Canvas.IsOverlay) Draw(painter, pictures[i], toClip, Kind.Plain);
        // Keeps later vertex setup from changing the array of the last canvas drawn.
        gl.BindVertexArray(0);
        Sweep();
    }

    public void DrawInWorld(GlPainter painter, Camera camera, in DrawItem canvas)
    {
        var picture = (CanvasPicture)canvas.Canvas!;
        if (picture.Canvas.Space == CanvasSpace.Camera && picture.Canvas.WorldCamera != camera) return;     // others would see it hang in the air
        painter.Gl.Enable(EnableCap.DepthTest);
        Draw(painter, picture, canvas.World, Kind.World);
    }

    private void Draw(GlPainter painter, CanvasPicture picture, in Matrix4x4 place, Kind space)
    {
        if (picture.Vertices.Length == 0) return;
        GL gl = painter.Gl;
        uint atlas = (_atlas ??= new AtlasTexture(gl, painter.Textures)).Upload(CanvasPainter.Atlas);
        gl.Disable(EnableCap.CullFace);                 // a turned card shows its back
        gl.Enable(EnableCap.Blend);
        // This blending fits colors that are already multiplied by their alpha.
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
        BufferOf(gl, picture).Bind();
        for (int i = 0; i < picture.Runs.Count; i++)
        {
            CanvasRun run = picture.Runs[i];
            Kind kind = space | KindOf(run);
            ShaderProgram program = painter.Programs.Get("ui", s_defines[(int)kind]);
            program.Use();
            // Apply also fills the samplers, so the run's own texture is set after it. Without a
            // material the color has to be set to white, since the program keeps the one from an
            // earlier run.
            if (run.Material != null) program.Apply(run.Material);
            else program.Set(s_color, Vector4.One);
            program.Set(s_place, place);
            if ((kind & Kind.Atlas) != 0) program.Set(s_atlas, TextureTarget.Texture2DArray, atlas);
            else program.Set(s_picture, run.Texture);
            gl.DrawArrays(PrimitiveType.Triangles, run.First, (uint)run.Count);
            painter.DrawCalls++;
        }
    }

    private static Kind KindOf(in CanvasRun run)
    {
        // Asks for a true null, whatever the type's own comparison may say: only a run without a
        // texture object draws from the atlas.
        Kind kind = ReferenceEquals(run.Texture, null) ? Kind.Atlas : run.Texture is RenderTexture ? Kind.Camera : Kind.Plain;
        return run.Material != null && run.Material.Shader.Program == "transition" ? kind | Kind.Transition : kind;
    }

    private CanvasBuffer BufferOf(GL gl, CanvasPicture picture)
    {
        foreach (CanvasBuffer buffer in _buffers)
            if (buffer.Picture == picture) return buffer;
        _buffers.Add(new CanvasBuffer(gl, picture));
        return _buffers[^1];
    }

    /// <summary>Gives back what belonged to canvases that have gone.</summary>
    private void Sweep()
    {
        // From the end, so that removing one does not move those still to be looked at.
        for (int i = _buffers.Count - 1; i >= 0; i--)
        {
            if (!_buffers[i].Picture.Canvas.IsDestroyed) continue;
            _buffers[i].Delete();
            _buffers.RemoveAt(i);
        }
    }
}
