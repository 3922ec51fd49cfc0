/*
 * Lets a camera draw into a texture of its own and then carries that picture through the camera's
 * effects into the real target. Begin picks the effects from the camera's components, makes the
 * textures ready and binds the scene; when it returns true, the camera's things are drawn and End
 * follows with the same camera, target and rectangle. End resolves the samples, blurs small copies
 * for bloom and depth of field, and joins them in a last pass. The chosen effects and the textures
 * stay in fields between the two calls, so cameras have to take turns and must not nest.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>Draws the picture effects of a camera. Its picture is taken aside first; an effect that is off costs nothing.</summary>
internal sealed class PictureEffects(GlPainter painter)
{
    /// <summary>
    /// DrawLast turns these names into the defines of the last pass, so a renamed flag needs the
    /// same word in the shader.
    /// </summary>
    [Flags]
    private enum Passes { None = 0, Table = 1, Bloom = 2, Dof = 4, Glitch = 8, Mask = 16, Own = 32 }

    private static readonly int s_main = Shader.PropertyId("_MainTex"), s_bloom = Shader.PropertyId("_Bloom"),
        s_blurred = Shader.PropertyId("_Blurred"),
        s_depth = Shader.PropertyId("_Depth"), s_lut = Shader.PropertyId("_Lut"), s_mask = Shader.PropertyId("_Mask"),
        s_texel = Shader.PropertyId("_Texel"),
        s_bloomParams = Shader.PropertyId("_Bloom_Params"), s_dofParams = Shader.PropertyId("_Dof_Params"),
        s_lutParams = Shader.PropertyId("_Lut_Params"),
        s_depthParams = Shader.PropertyId("_Depth_Params"), s_glitchParams = Shader.PropertyId("_Glitch_Params");

    /// <summary>
    /// Indexed by the pass bits from 0 to 31. Own, which is 32, does not get here because End
    /// returns before DrawLast.
    /// </summary>
    private readonly ShaderProgram?[] _last = new ShaderProgram?[32];
    private readonly ColorTables _tables = new(painter.Gl, painter.Textures);
    private readonly SmoothTarget _smooth = new(painter.Gl);
    private RenderTexture? _scene, _glow, _blurred, _spare;
    private ColorTable? _table;
    private Bloom? _bloom;
    private DepthOfField? _dof;
    private Glitch? _glitch;
    private MaterialEffect? _own;
    private Passes _passes;

    /// <summary>False when the camera has no effects: it draws into its target then.</summary>
    public bool Begin(Camera camera, GpuTarget target, int x, int y, int width, int height)
    {
        Choose(camera);
        if (_passes == Passes.None) return false;
        Prepare(width, height, _bloom != null && camera.AllowHdr ? TextureFormat.RgbaHalf : TextureFormat.Rgba8);     // only bloom tells bright from white
        GpuTarget scene = painter.Textures.Target(_scene!);
        // With several samples the things go into the smooth target, and the texture gets the
        // picture only in End. End reads the number of samples again, so it must not change in
        // between.
        if (Pictures.Quality.Samples > 1) scene = _smooth.Of(scene, _scene!.Format, Pictures.Quality.Samples);
        // What the cameras before have drawn stays behind this one's things.
        if (camera.Clear is ClearMode.Depth or ClearMode.Nothing)
            painter.Copy(target with { IsUpsideDown = true }, x, y, width, height, scene);
        // The texture is only as large as the camera's part, so it is bound from 0, 0 and not from
        // x, y. This comes after Of, which can leave its own framebuffer bound.
        painter.BindPart(scene, 0, 0, width, height);
        if (camera.Clear != ClearMode.Nothing) return true;
        // A clear leaves the depths alone while writing them is masked.
        painter.Gl.DepthMask(true);
        painter.Gl.Clear(ClearBufferMask.DepthBufferBit);       // the depths of the cameras before are out of reach
        return true;
    }

    public void End(Camera camera, GpuTarget target, int x, int y, int width, int height)
    {
        GL gl = painter.Gl;
        // A scissor rectangle would also cut the copy that resolves the samples.
        gl.Disable(EnableCap.ScissorTest);
        if (Pictures.Quality.Samples > 1) _smooth.Resolve(painter.Textures.Target(_scene!), withDepth: _dof != null || _own != null);
        gl.Disable(EnableCap.DepthTest);
        gl.Disable(EnableCap.Blend);
        gl.Disable(EnableCap.CullFace);
        uint scene = painter.Textures.Get(_scene);
        // A material of its own takes the place of the last pass, so bloom and the other effects
        // are not drawn beside it.
        if (_own != null)
        {
            painter.BindPart(target, x, y, width, height);
            DrawOwn(camera, _own.Material!, scene);
            return;
        }
        var texel = new Vector4(1f / width, 1f / height, 0, 0);
        if (_bloom != null) Blur(scene, _glow!, texel, _bloom.Threshold, _bloom.BlurSize / 3, _bloom.BlurIterations);
        if (_dof != null) Blur(scene, _blurred!, texel, 0, 1, 1);
        // The blurs have bound their own textures as targets, so the real one is bound only now.
        painter.BindPart(target, x, y, width, height);
        DrawLast(camera, scene, texel, target.IsUpsideDown);
    }

    /// <summary>
    /// Goes through the owner's components in order and keeps one effect of each kind; a later one
    /// replaces an earlier. Effects that the quality rules out or whose strength is zero leave
    /// their bit unset, so a camera with only those counts as having none.
    /// </summary>
    private void Choose(Camera camera)
    {
        _table = null;
        _bloom = null;
        _dof = null;
        _glitch = null;
        _own = null;
        _passes = Passes.None;
        SceneObject owner = camera.SceneObject;
        Quality quality = Pictures.Quality;
        for (int i = 0; i < owner.ComponentCount; i++)
        {
            Component c = owner.GetComponentAt(i);
            if (c is not PictureEffect { IsActiveAndEnabled: true }) continue;
            if (c is ColorTable table && quality.ColorTable && table.Blend > 0)
                (_table, _passes) = (table, _passes | Passes.Table | (table.Mask != null ? Passes.Mask : 0));
            else if (c is Bloom bloom && quality.Bloom && bloom.Intensity > 0) (_bloom, _passes) = (bloom, _passes | Passes.Bloom);
            else if (c is DepthOfField dof && quality.DepthOfField && !camera.Orthographic) (_dof, _passes) = (dof, _passes | Passes.Dof);
            else if (c is MaterialEffect own && own.Material != null) (_own, _passes) = (own, _passes | Passes.Own);
            else if (c is Glitch { ScanLineJitter: > 0 } glitch) (_glitch, _passes) = (glitch, _passes | Passes.Glitch);
        }
    }

    private void Prepare(int width, int height, TextureFormat format)
    {
        // The small textures take their size and format from the scene's, so comparing the scene
        // is enough.
        if (_scene != null && _scene.Width == width && _scene.Height == height && _scene.Format == format) return;
        foreach (RenderTexture? old in (RenderTexture?[])[_scene, _glow, _blurred, _spare]) EngineObject.DestroyNow(old);
        _scene = new RenderTexture(width, height, 24, format) { Name = "Scene" };
        // 1920 by 1080 gives 480 by 270; a side under 4 pixels would come to 0 and is raised to 1.
        int w = Math.Max(1, width / 4), h = Math.Max(1, height / 4);
        (_glow, _blurred, _spare) =
            (new RenderTexture(w, h, 0, format), new RenderTexture(w, h, 0, format), new RenderTexture(w, h, 0, format));
        painter.Textures.Sweep();
    }

    /// <summary>What is brighter than the threshold, at a quarter of the size and blurred.</summary>
    private void Blur(uint from, RenderTexture to, Vector4 texel, float threshold, float size, int times)
    {
        Pass("BRIGHT", to, from, texel, threshold);
        var step = new Vector4(size / to.Width, size / to.Height, 0, 0);
        for (int i = 0; i < times; i++)
        {
            // Sideways into the spare texture, then upright back, so no pass reads the texture it
            // writes and each round ends in the wanted one. The steps widen: at a width of 480 and
            // a size of 1 they are 1/480, then 2/480.
            Pass("BLUR", _spare!, painter.Textures.Get(to), step with { Y = 0 } * (1 + i), 0);
            Pass("BLUR", to, painter.Textures.Get(_spare), step with { X = 0 } * (1 + i), 0);
        }
    }

    private void Pass(string keyword, RenderTexture to, uint from, Vector4 texel, float threshold)
    {
        painter.Bind(painter.Textures.Target(to));
        ShaderProgram program = painter.Programs.Get("post", keyword);
        program.Use();
        program.Set(s_main, TextureTarget.Texture2D, from);
        program.Set(s_texel, texel);
        program.Set(s_bloomParams, new Vector4(threshold, 1, 0, 0));
        painter.FullScreen();
    }

    private void DrawOwn(Camera camera, Material material, uint scene)
    {
        ShaderProgram program = painter.Programs.Get(material.Shader.Program);
        program.Use();
        program.Apply(material);
        // After Apply, which fills the same samplers from the material and would put its texture
        // in place of the scene.
        program.Set(s_main, TextureTarget.Texture2D, scene);
        program.Set(s_depth, TextureTarget.Texture2D, painter.Textures.Target(_scene!).Depth);
        program.Set(s_depthParams, new Vector4(camera.Near, camera.Far, camera.Orthographic ? 1 : 0, 0));
        painter.FullScreen();
    }

    private void DrawLast(Camera camera, uint scene, Vector4 texel, bool isUpsideDown)
    {
        // The bits 19 are Table, Bloom and Mask, which become the defines "TABLE BLOOM MASK". The
        // array spares building that text for each picture.
        ShaderProgram program = _last[(int)_passes] ??= painter.Programs.Get("post",
            _passes.ToString().ToUpperInvariant().Replace(",", "", StringComparison.Ordinal));
        program.Use();
        program.Set(s_main, TextureTarget.Texture2D, scene);
        program.Set(s_texel, texel);
        if (_bloom != null)
        {
            program.Set(s_bloom, _glow);
            program.Set(s_bloomParams, new Vector4(_bloom.Threshold, _bloom.Intensity, 0, 0));
        }
        if (_dof != null)
        {
            program.Set(s_blurred, _blurred);
            program.Set(s_depth, TextureTarget.Texture2D, painter.Textures.Target(_scene!).Depth);
            program.Set(s_dofParams, new Vector4(camera.Near, camera.Far, _dof.FocusDistance, MathF.Max(_dof.FocusRange, 0.01f)));
        }
        if (_table != null)
        {
            (uint lut, int size) = _tables.Get(_table.Texture);
            program.Set(s_lut, TextureTarget.Texture3D, lut);
            program.Set(s_lutParams, new Vector4(Math.Clamp(_table.Blend, 0, 1), size, isUpsideDown ? 0 : 1, 0));
            if (_table.Mask != null) program.Set(s_mask, _table.Mask);
        }
        // Wrapped at 60 seconds, so 125 arrives as 5; a number that kept growing would lose its
        // fine steps as a float.
        if (_glitch != null) program.Set(s_glitchParams, new Vector4(_glitch.ScanLineJitter, Time.UnscaledNow % 60, 90, 0));
        painter.FullScreen();
    }
}
