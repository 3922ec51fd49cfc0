/*
 * Draws a camera's batches in the order of their render queues. DrawBatches takes runs of equal
 * queue, follows each with its ink outlines, and fits the sky and the projected pictures in
 * between; it relies on the batches being sorted by ascending queue. Draw sends each batch to the
 * method for its kind, and meshes and ink both end in Submit. _state remembers the last material
 * state applied, so code that changes the card's settings directly has to call ResetState before
 * Set can be relied on again.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

public sealed unsafe partial class GlPainter
{
    private const int SkyOrder = 2500;
    private MaterialState? _state;                      // what the card is set to; null: unknown

    private void DrawBatches(Camera camera, in CameraView view, RenderQueue queue, bool hasShadow, bool isUpsideDown)
    {
        ReadOnlySpan<DrawBatch> batches = queue.Batches;
        ReadOnlySpan<DrawItem> items = queue.List.Items;
        ShaderVariant light = hasShadow ? ShaderVariant.Shadow : ShaderVariant.None;
        if (Pictures.Quality.PointLights && queue.List.PointLights.Length > 0) light |= ShaderVariant.Points;
        // A replacement shader turns the ink off, since the outline would be drawn with the lit
        // program instead of the replacement.
        bool hasInk = Pictures.Quality.Outline && camera.ReplacementShader == null, isSkyDue = camera.Clear == ClearMode.Sky;
        ResetState();
        int solid = 0;                                  // these take projected pictures
        for (int i = 0; i < batches.Length;)
        {
            int order = items[batches[i].Item].RenderQueue, first = i;
            if (order >= RenderQueue.Transparent && solid == 0) DrawProjections(camera, queue, solid = i);
            // The sky waits for the runs up to SkyOrder, so the depth they wrote can keep it off
            // covered pixels, while later runs blend over it. With queues 2000, 2450 and 3000 it
            // comes just before 3000.
            if (isSkyDue && order > SkyOrder)
            {
                isSkyDue = false;
                DrawSky(camera, view, isUpsideDown);
            }
            // This loop is what advances i; the outer one has no step. The first batch matches its
            // own order, so each pass consumes at least one, and first..i is the whole run.
            for (; i < batches.Length && items[batches[i].Item].RenderQueue == order; i++)
                Draw(camera, batches[i], items[batches[i].Item], light);
            // Ink follows the complete run so that the hulls are tested against the depth of all
            // its things, not only those drawn earlier.
            if (hasInk) DrawInk(batches[first..i], items);
        }
        // Still due when no run lies above SkyOrder, or when there are no batches.
        if (isSkyDue) DrawSky(camera, view, isUpsideDown);
        if (solid == 0) DrawProjections(camera, queue, batches.Length);
        // Index buffer bindings are stored in the bound vertex array, so leaving a mesh's array
        // bound would let later code alter it.
        Gl.BindVertexArray(0);
    }

    private void Draw(Camera camera, in DrawBatch batch, in DrawItem item, ShaderVariant light)
    {
        if (item.Kind == DrawKind.Canvas)
        {
            if (Canvases is null || camera.ReplacementShader != null) return;
            // The canvas drawing goes around Set, so _state no longer describes the card
            // afterwards and ResetState has to follow.
            Gl.DepthMask(false);
            Canvases.DrawInWorld(this, camera, item);
            ResetState();
            return;
        }
        Material material = item.Material!;
        if (item.Kind == DrawKind.Mesh) DrawMesh(camera.ReplacementShader, batch, item, material, light);
        else if (camera.ReplacementShader == null)      // effects have no outline to speak of
        {
            Set(material.State);
            if (item.Kind == DrawKind.Particles) DrawParticles(item, material);
            else DrawStrips(item, material);
        }
    }

    private void DrawMesh(Shader? replacement, in DrawBatch batch, in DrawItem item, Material material, ShaderVariant light)
    {
        MaterialState state = material.State;
        string file = (replacement == null ? material.Shader : replacement).Program;
        ShaderVariant variant = item.Bones >= 0 ? ShaderVariant.Skin : ShaderVariant.None;
        // Under a replacement shader blending is off, so materials that write no depth are cut out
        // instead of blended.
        if (state.IsCutOut || (replacement != null && !state.WritesDepth)) variant |= ShaderVariant.CutOut;
        if (file == "lit")
        {
            variant |= light;
            if (state.IsFigure) variant |= Pictures.Quality.Rim ? ShaderVariant.Figure | ShaderVariant.Rim : ShaderVariant.Figure;
            if (state.HasGradation) variant |= ShaderVariant.Gradation;
            if (state.HasMipBias) variant |= ShaderVariant.MipBias;
            if (state.TakesCircles) variant |= ShaderVariant.Circles;
            if (state.FadesNear) variant |= ShaderVariant.NearFade;
            // & binds before |: CutOut is removed first, then Round may be added, and Skin
            // survives.
            if (state.HasGlowMap) variant |= ShaderVariant.GlowMap;
        }
        else if (file == "effect") variant = variant & ~ShaderVariant.CutOut | (state.IsRound ? ShaderVariant.Round : ShaderVariant.None);
        if (replacement == null) Set(state);
        else
        {
            // The replacement draws everything as solid; only the material's culling is kept.
            ResetState();
            SetCull(state.Cull);
        }
        Submit(Programs.Get(file, variant), material, batch, item);
    }

    /// <summary>The dark hull that shows around things, behind them.</summary>
    private void DrawInk(ReadOnlySpan<DrawBatch> batches, ReadOnlySpan<DrawItem> items)
    {
        bool isSet = false;
        foreach (ref readonly DrawBatch batch in batches)
        {
            ref readonly DrawItem item = ref items[batch.Item];
            if (item.Kind != DrawKind.Mesh || item.Material!.State is not { HasInk: true, WritesDepth: true } state) continue;
            if (!isSet)
            {
                ResetState();
                // With front faces culled only the far side of the hull remains, which the thing
                // itself hides except around its edge.
                SetCull(CullMode.Front);
                isSet = true;
            }
            if (state.InkFades) SetBlend(BlendFactor.SourceAlpha, BlendFactor.OneMinusSourceAlpha);
            // OpenGL numbers its eight depth functions consecutively from Never. An InkTest of 5
            // gives Never + 4, which is Greater; 0 and 1 both give Never.
            if (state.InkTest != DepthTest.LessEqual) Gl.DepthFunc(DepthFunction.Never + Math.Clamp((int)state.InkTest - 1, 0, 7));
            ShaderVariant variant = ShaderVariant.Outline
                | (item.Bones >= 0 ? ShaderVariant.Skin : 0)
                | (state.IsCutOut ? ShaderVariant.CutOut : 0);
            if (state.FadesNear) variant |= ShaderVariant.NearFade;
            Submit(Programs.Get("lit", variant), item.Material, batch, item);
            // Blending and depth test are put back per batch, because the setup above runs only
            // once for the whole run.
            if (state.InkFades) Gl.Disable(EnableCap.Blend);
            if (state.InkTest != DepthTest.LessEqual) Gl.DepthFunc(DepthFunction.Lequal);
        }
        if (isSet) ResetState();
    }

    /// <summary>
    /// Draws all instances of one mesh part with the given program. The caller sets blending, depth
    /// and culling beforehand; the program has to be in use before the material's values are
    /// applied to it.
    /// </summary>
    private void Submit(ShaderProgram program, Material material, in DrawBatch batch, in DrawItem item)
    {
        program.Use();
        program.Apply(material);
        GpuMeshes.Entry mesh = _meshes.Get(item.Mesh!);
        SubMesh part = item.Mesh!.Parts[item.Part];
        if (part.Count == 0) return;
        Gl.BindVertexArray(mesh.Array);
        _meshes.PointTo(batch.First);
        // Bones counts Vector4s, three to a bone, so 96 starts at byte 1536. The range is always
        // MaxBones long, so the buffer has to reach that far beyond the start of the last
        // skeleton, and the start has to meet the card's uniform buffer alignment.
        if (item.Bones >= 0)
            Gl.BindBufferRange(BufferTargetARB.UniformBuffer, 1, _bones, item.Bones * sizeof(Vector4),
                (nuint)(RenderList.MaxBones * 3 * sizeof(Vector4)));
        // The index offset is in bytes: First 300 with two-byte indices is 600.
        Gl.DrawElementsInstanced(PrimitiveType.Triangles, (uint)part.Count, mesh.IndexSize == 2 ? DrawElementsType.UnsignedShort : DrawElementsType.UnsignedInt,
            (void*)(part.First * mesh.IndexSize), (uint)batch.Count);
        DrawCalls++;
    }

    private void DrawSky(Camera camera, in CameraView view, bool isUpsideDown)
    {
        Material sky = SceneLook.Sky != null && SceneLook.Sky.Shader.Program == "sky" ? SceneLook.Sky : _usualSky;
        ShaderProgram program = Programs.Get("sky", sky.State.HasPicture ? ShaderVariant.Picture : ShaderVariant.None);
        Gl.DepthMask(false);
        Gl.Disable(EnableCap.Blend);
        SetCull(CullMode.Off);
        program.Use();
        program.Apply(sky);
        // 1 / M11 and 1 / M22 are half the view's width and height at depth 1; M11 = 2 gives 0.5.
        // Without perspective the rays are parallel, hence 0.
        float x = camera.Orthographic ? 0 : 1 / view.Projection.M11, y = camera.Orthographic ? 0 : 1 / view.Projection.M22;
        program.Set(s_skyScale, new Vector4(x, isUpsideDown ? -y : y, 0, 0));
        FullScreen();
        ResetState();
    }

    /// <summary>Solid: no blending, depth tested and written, backs left out.</summary>
    private void ResetState()
    {
        _state = null;
        Gl.Enable(EnableCap.DepthTest);
        Gl.DepthFunc(DepthFunction.Lequal);
        Gl.DepthMask(true);
        Gl.Disable(EnableCap.Blend);
        SetCull(CullMode.Back);
    }

    /// <summary>
    /// Skips the calls when the state equals the last one. The depth function is not set here, so
    /// it stays as ResetState left it.
    /// </summary>
    private void Set(in MaterialState state)
    {
        if (_state == state) return;
        _state = state;
        SetCull(state.Cull);
        Gl.DepthMask(state.WritesDepth);
        SetBlend(state.Source, state.Destination);
    }

    private void SetCull(CullMode cull)
    {
        if (cull == CullMode.Off) { Gl.Disable(EnableCap.CullFace); return; }
        Gl.Enable(EnableCap.CullFace);
        Gl.CullFace(cull == CullMode.Front ? TriangleFace.Front : TriangleFace.Back);
    }

    /// <summary>
    /// One and Zero simply replace the colour, so blending is switched off. Otherwise alpha 0.5
    /// over 0.5 becomes 0.5 + 0.5 * 0.5 = 0.75, while a destination factor of One leaves the
    /// picture's alpha unchanged.
    /// </summary>
    private void SetBlend(BlendFactor source, BlendFactor destination)
    {
        if (source == BlendFactor.One && destination == BlendFactor.Zero) { Gl.Disable(EnableCap.Blend); return; }
        Gl.Enable(EnableCap.Blend);
        // Alpha adds up to what covers the picture, so that a camera's texture can lie over others.
        Gl.BlendFuncSeparate(FactorOf(source), FactorOf(destination), destination == BlendFactor.One ? BlendingFactor.Zero : BlendingFactor.One,
            destination == BlendFactor.One ? BlendingFactor.One : BlendingFactor.OneMinusSrcAlpha);
    }

    private static BlendingFactor FactorOf(BlendFactor factor) => factor switch
    {
        BlendFactor.Zero => BlendingFactor.Zero,
        BlendFactor.DestinationColor => BlendingFactor.DstColor,
        BlendFactor.SourceAlpha => BlendingFactor.SrcAlpha,
        BlendFactor.OneMinusSourceAlpha => BlendingFactor.OneMinusSrcAlpha,
        _ => BlendingFactor.One,
    };
}
