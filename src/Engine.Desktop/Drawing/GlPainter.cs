/*
 * Draws the cameras' queues and the overlays, frame by frame. BeginFrame comes first, then Draw
 * for each camera, then DrawOverlays. With a picture scale below 1 the cameras without a target
 * texture share a smaller picture, which DrawOverlays stretches over the window before the
 * canvases are drawn in full size. One frame block, one instance buffer and one bone buffer serve
 * all passes, so each pass uploads its data right before its draws. Version numbers keep bones and
 * shadows from being uploaded or drawn twice for the same list.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Draws with OpenGL 3.3.</summary>
public sealed unsafe partial class GlPainter : IPainter
{
    private static readonly int s_skyScale = Shader.PropertyId("_Scale"), s_mainTexture = Shader.PropertyId("_MainTex");
    private readonly GpuMeshes _meshes;
    private readonly PictureEffects _effects;
    private readonly Material _usualSky = new(Shader.Find("Sky")!);
    /// <summary>
    /// The last of these is a vertex array without attributes: the core profile draws nothing
    /// unless some array is bound.
    /// </summary>
    private readonly uint _frameBuffer, _instances, _bones, _empty;
    /// <summary>
    /// The version of the list whose bones and particles are on the card now.
    /// </summary>
    private int _listVersion, _frames;
    /// <summary>
    /// True while the window may still hold the last frame; the first camera that draws into it
    /// settles this, or DrawOverlays if there was none.
    /// </summary>
    private bool _isWindowDue;
    /// <summary>
    /// Null at full scale, and again after DrawOverlays has copied it to the window.
    /// </summary>
    private GpuTarget? _smallWindow;
    private RenderTexture? _smallWindowTexture;

    public GlPainter(GL gl)
    {
        Gl = gl;
        Textures = new GpuTextures(gl);
        Programs = new ShaderPrograms(gl, Textures);
        _frameBuffer = gl.GenBuffer();
        _instances = gl.GenBuffer();
        _bones = gl.GenBuffer();
        _empty = gl.GenVertexArray();
        _meshes = new GpuMeshes(gl, _instances);
        // The effects get the painter itself, so Gl, Textures and Programs have to be set by now.
        _effects = new PictureEffects(this);
        gl.BindBuffer(BufferTargetARB.UniformBuffer, _frameBuffer);
        gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(FrameBlock), null, BufferUsageARB.DynamicDraw);
        // The frame block is at binding point 0 and the bones at 1. Later uploads keep the
        // buffers' names, so these bindings hold.
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, _frameBuffer);
        gl.BindBuffer(BufferTargetARB.UniformBuffer, _bones);
        // Three Vector4 for each bone. Room for one full skeleton is there from the start, so the
        // binding has memory before any bones come.
        gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)(RenderList.MaxBones * 3 * sizeof(Vector4)), null, BufferUsageARB.StreamDraw);
        gl.BindBufferBase(BufferTargetARB.UniformBuffer, 1, _bones);
        MakeParticleArrays();
    }

    public GL Gl { get; }
    public GpuTextures Textures { get; }
    public ShaderPrograms Programs { get; internal set; }
    public ICanvasPainter? Canvases { get; set; } = new CanvasDrawer();

    /// <summary>Each frame prepares one of the programs that battles need, so that none of them has to wait for it.</summary>
    public bool IsWarmingUp { get; set; }

    /// <summary>Draws of the last frame.</summary>
    public int DrawCalls { get; internal set; }

    /// <summary>
    /// The same object is returned until the screen's size changes. Framebuffer 0 is the window's
    /// own, with its first row at the bottom.
    /// </summary>
    public GpuTarget Window
    {
        get
        {
            (int width, int height) = Application.Screen;
            return field is { } have && have.Width == width && have.Height == height
                ? have
                : field = new GpuTarget(0, 0, 0, width, height, false);
        }
    }

    public void BeginFrame()
    {
        DrawCalls = 0;
        // Looks for lost meshes and textures at every 300th frame, before the frame draws
        // anything.
        if (++_frames % 300 == 0)
        {
            Textures.Sweep();
            _meshes.Sweep();
        }
        _smallWindow = Pictures.Scale < 1 ? SmallWindow() : null;
        _isWindowDue = true;
        if (IsWarmingUp) IsWarmingUp = WarmUpNext();
    }

    public void Draw(Camera camera, in CameraView view, RenderQueue queue)
    {
        // Finding a target can make one, which binds its framebuffer and changes the clear state;
        // so this comes before anything is bound for drawing.
        GpuTarget target = camera.TargetTexture != null ? Textures.Target(camera.TargetTexture) : _smallWindow ?? Window;
        (int x, int y, int width, int height) = PartOf(camera, target);
        // The clear can be left out if the camera fills the whole target and its clear mode is
        // Color or one that sorts before it.
        if (_isWindowDue && camera.TargetTexture == null)
            ClearWindow(isCovered: width == target.Width && height == target.Height && camera.Clear <= ClearMode.Color);
        // Must come before the shadows: the skinned casters need these bones, and a new list makes
        // the old shadow map invalid.
        UploadBones(queue.List);
        // DrawShadow stands last, so that the map is not drawn for a camera that fails one of the
        // other tests.
        bool hasShadow = Pictures.Quality.Shadow
            && camera.Shadows
            && camera.TargetTexture == null
            && camera.ReplacementShader == null
            && DrawShadow(camera, view, queue.List);
        // Comes after the shadow pass, which leaves its own framebuffer and viewport bound. If the
        // effects do not take the picture, the camera draws straight into its part of the target.
        bool hasEffects = camera.ReplacementShader == null && _effects.Begin(camera, target, x, y, width, height);
        if (!hasEffects) BindPart(target, x, y, width, height);
        Clear(camera);

        // The shadow pass has put its casters and the light's view into these buffers, so the
        // camera's own have to be uploaded now.
        UploadInstances(queue);
        var frame = FrameBlock.Of(view, queue.List, width, height, target.IsUpsideDown);
        frame.Shadow = _shadowMatrix;
        frame.See(camera.Sight, view, width, height, target.IsUpsideDown);
        Upload(frame);
        // Clockwise is the front in a left-handed world; standing on its head it is the other way round.
        Gl.FrontFace(target.IsUpsideDown ? FrontFaceDirection.Ccw : FrontFaceDirection.CW);
        DrawBatches(camera, view, queue, hasShadow, target.IsUpsideDown);
        if (hasEffects) _effects.End(camera, target, x, y, width, height);
        // The scissor would also cut the copy below and whatever is drawn next.
        Gl.Disable(EnableCap.ScissorTest);
        if (camera.PictureCopy != null) Copy(target, x, y, width, height, Textures.Target(camera.PictureCopy));
    }

    public void DrawOverlays()
    {
        // No camera has drawn into the window in this frame, so the last picture is still to be
        // removed. This needs _smallWindow, which is set to null further down.
        if (_isWindowDue) ClearWindow(isCovered: false);
        if (_smallWindow is { } small) Copy(small, 0, 0, small.Width, small.Height, Window);
        _smallWindow = null;
        if (Canvases is null) return;
        Bind(Window);
        Canvases.DrawOverlays(this);
    }

    /// <summary>Makes the whole target the place to draw into.</summary>
    public void Bind(GpuTarget target)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, target.Framebuffer);
        Gl.Viewport(0, 0, (uint)target.Width, (uint)target.Height);
    }

    /// <summary>
    /// Gives the rows from the top down, whichever way the target stands, and leaves the target's
    /// framebuffer bound.
    /// </summary>
    public uint[] ReadPixels(RenderTexture? source, out int width, out int height)
    {
        GpuTarget target = source != null ? Textures.Target(source) : Window;
        (width, height) = (target.Width, target.Height);
        var pixels = new uint[width * height];
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, target.Framebuffer);
        fixed (uint* p = pixels) Gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, p);
        if (target.IsUpsideDown) return pixels;
        // Swaps the rows from both ends towards the middle. With a height of 5, rows 0 and 4 and
        // rows 1 and 3 change places, and row 2 stays.
        for (int y = 0; y < height / 2; y++)
        {
            Span<uint> a = pixels.AsSpan(y * width, width), b = pixels.AsSpan((height - 1 - y) * width, width);
            for (int i = 0; i < width; i++) (a[i], b[i]) = (b[i], a[i]);
        }
        return pixels;
    }

    internal void BindPart(GpuTarget target, int x, int y, int width, int height)
    {
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, target.Framebuffer);
        Gl.Viewport(x, y, (uint)width, (uint)height);
        Gl.Enable(EnableCap.ScissorTest);               // a clear ignores the viewport
        Gl.Scissor(x, y, (uint)width, (uint)height);
    }

    /// <summary>
    /// Draws one triangle with the program in use. No vertex data is bound, so the program has to
    /// find the three corners by itself.
    /// </summary>
    internal void FullScreen()
    {
        Gl.BindVertexArray(_empty);
        Gl.DrawArrays(PrimitiveType.Triangles, 0, 3);
        DrawCalls++;
    }

    /// <summary>Copies a part of one target over the whole of another, in its size.</summary>
    internal void Copy(GpuTarget from, int x, int y, int width, int height, GpuTarget to)
    {
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from.Framebuffer);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to.Framebuffer);
        (int low, int high) = from.IsUpsideDown == to.IsUpsideDown ? (0, to.Height) : (to.Height, 0);
        // Swapped low and high turn the picture over when the two targets stand differently: row 0
        // of the small window, its top, lands at the window's height, which is the top there.
        Gl.BlitFramebuffer(x, y, x + width, y + height, 0, low, to.Width, high, ClearBufferMask.ColorBufferBit,
            BlitFramebufferFilter.Linear);
    }

    /// <summary>The camera's pixels in a target that may be smaller than the window, from the target's own first row.</summary>
    private static (int X, int Y, int Width, int Height) PartOf(Camera camera, GpuTarget target)
    {
        (int x, int y, int width, int height) = camera.PixelRect;
        // Scales the edges, not the size, so that neighbouring cameras still meet. From 1280 to
        // 960 pixels, an x of 1 with a width of 2 gives the edges 0 and 2; the width scaled alone
        // would be 1 and leave a gap before a neighbour at 3.
        if (camera.TargetTexture == null && target.Framebuffer != 0)
        {
            (int fullWidth, int fullHeight) = Application.Screen;
            (int right, int top) = ((x + width) * target.Width / fullWidth, (y + height) * target.Height / fullHeight);
            (x, y) = (x * target.Width / fullWidth, y * target.Height / fullHeight);
            (width, height) = (Math.Max(1, right - x), Math.Max(1, top - y));
        }
        // PixelRect counts from the bottom, an upside-down target from the top: in 1080 rows, the
        // lower half with y 0 and height 540 begins at row 540.
        return (x, target.IsUpsideDown ? target.Height - y - height : y, width, height);
    }

    /// <summary>
    /// Takes away the last frame, unless the first camera draws over all of it: that would cost a millisecond for nothing.
    /// </summary>
    private void ClearWindow(bool isCovered)
    {
        // Done even when nothing is cleared, so that a second camera does not wipe out what the
        // first has drawn.
        _isWindowDue = false;
        if (isCovered) return;
        Bind(_smallWindow ?? Window);
        // A scissor or a closed depth mask left over from earlier draws would hold back the clear.
        Gl.Disable(EnableCap.ScissorTest);
        Gl.ClearColor(0, 0, 0, 1);
        Gl.DepthMask(true);
        Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit);
    }

    private void Clear(Camera camera)
    {
        if (camera.Clear == ClearMode.Nothing) return;
        Gl.DepthMask(true);
        Color c = camera.BackgroundColor;
        // Multiplies the colour by its alpha: a red of 1 with an alpha of 0.5 is stored as 0.5.
        if (camera.TargetTexture != null) c = c * new Color(c.A, c.A, c.A);         // as everything that is drawn over it
        Gl.ClearColor(c.R, c.G, c.B, c.A);
        // Modes other than Color keep the colours that are there and clear the depths.
        Gl.Clear(camera.Clear == ClearMode.Color
            ? ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit
            : ClearBufferMask.DepthBufferBit);
    }

    /// <summary>
    /// Replaces the one block that all programs read, so it has to be called again after each
    /// change of view.
    /// </summary>
    private void Upload(in FrameBlock frame)
    {
        Gl.BindBuffer(BufferTargetARB.UniformBuffer, _frameBuffer);
        fixed (FrameBlock* p = &frame) Gl.BufferSubData(BufferTargetARB.UniformBuffer, 0, (nuint)sizeof(FrameBlock), p);
    }

    /// <summary>Once for all cameras that look at the same list.</summary>
    private void UploadBones(RenderList list)
    {
        if (_listVersion == list.Version) return;
        _listVersion = list.Version;
        // The shadow map was drawn from the list before, so its version is forgotten.
        _shadowVersion = 0;
        UploadParticles(list);
        if (list.Bones.Length == 0) return;
        Gl.BindBuffer(BufferTargetARB.UniformBuffer, _bones);
        // The last skeleton's block reaches beyond its bones.
        nuint size = (nuint)((list.Bones.Length + RenderList.MaxBones * 3) * sizeof(Vector4));
        // Takes new storage, so that draws still under way keep the old bones. The part after the
        // real bones is not filled; it is there to keep the last block's range inside the buffer.
        Gl.BufferData(BufferTargetARB.UniformBuffer, size, null, BufferUsageARB.StreamDraw);
        fixed (Vector4* p = list.Bones) Gl.BufferSubData(BufferTargetARB.UniformBuffer, 0, (nuint)(list.Bones.Length * sizeof(Vector4)), p);
    }

    /// <summary>
    /// The buffer holds one queue at a time: draw a queue before the next one is uploaded.
    /// </summary>
    private void UploadInstances(RenderQueue queue)
    {
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _instances);
        fixed (DrawInstance* p = queue.Instances)       // a new store each time, so the driver need not wait for the last camera
            Gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(queue.Instances.Length * sizeof(DrawInstance)), p,
                BufferUsageARB.StreamDraw);
    }

    /// <summary>
    /// Sizes are cut to whole pixels, at least 1: a width of 1366 at scale 0.75 gives 1024. The
    /// texture is replaced when the screen or the scale changes that result.
    /// </summary>
    private GpuTarget SmallWindow()
    {
        (int width, int height) = Application.Screen;
        (width, height) = (Math.Max(1, (int)(width * Pictures.Scale)), Math.Max(1, (int)(height * Pictures.Scale)));
        if (_smallWindowTexture == null || _smallWindowTexture.Width != width || _smallWindowTexture.Height != height)
        {
            if (_smallWindowTexture != null) EngineObject.DestroyNow(_smallWindowTexture);
            _smallWindowTexture = new RenderTexture(width, height) { Name = "Window" };
        }
        return Textures.Target(_smallWindowTexture);
    }
}
