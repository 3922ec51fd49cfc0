/*
 * Draws particles, strips and projected pictures. MakeParticleArrays has to run before the rest,
 * and UploadParticles has to fill the buffers from a render list before that list's items are
 * drawn. DrawParticles and DrawStrips draw one instance of four vertices per particle or strip
 * piece, pointing the attributes at the item's first element each time. DrawProjections instead
 * goes through the solid mesh batches again and draws them with Submit.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

public sealed unsafe partial class GlPainter
{
    private static readonly int s_sheet = Shader.PropertyId("_Sheet"), s_projector = Shader.PropertyId("_Projector");
    private uint _particleArray, _particles, _stripArray, _strips;

    private void MakeParticleArrays()
    {
        _particleArray = Gl.GenVertexArray();
        _particles = Gl.GenBuffer();
        _stripArray = Gl.GenVertexArray();
        _strips = Gl.GenBuffer();
        // The counts have to match the attributes that DrawParticles and DrawStrips point to: 0 to
        // 4 and 0 to 7.
        foreach ((uint array, uint count) in ((uint, uint)[])[(_particleArray, 5), (_stripArray, 8)])
        {
            Gl.BindVertexArray(array);
            for (uint i = 0; i < count; i++)
            {
                Gl.EnableVertexAttribArray(i);
                // Attributes advance per instance, so the four vertices of a piece read the same
                // data and the shader has to tell them apart by vertex number.
                Gl.VertexAttribDivisor(i, 1);
            }
        }
        Gl.BindVertexArray(0);
    }

    /// <summary>
    /// BufferData replaces the whole buffer, so an item's First counts from the start of the list
    /// uploaded last. Empty lists are skipped and leave the old contents, which no item of the new
    /// list refers to.
    /// </summary>
    private void UploadParticles(RenderList list)
    {
        if (list.Particles.Length > 0)
        {
            Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _particles);
            fixed (Particle* p = list.Particles)
                Gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(list.Particles.Length * sizeof(Particle)), p, BufferUsageARB.StreamDraw);
        }
        if (list.StripPoints.Length > 0)
        {
            Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _strips);
            fixed (StripPoint* p = list.StripPoints)
                Gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(list.StripPoints.Length * sizeof(StripPoint)), p,
                    BufferUsageARB.StreamDraw);
        }
    }

    private void DrawParticles(in DrawItem item, Material material)
    {
        ShaderProgram program = Programs.Get("effect", ShaderVariant.Particles);
        program.Use();
        program.Apply(material);
        // A sheet with 0 columns or rows counts as 1, so the shader can divide by it.
        program.Set(s_sheet, new Vector4(Math.Max(item.SheetColumns, (byte)1), Math.Max(item.SheetRows, (byte)1), (float)item.Shape, 0));
        Gl.BindVertexArray(_particleArray);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _particles);
        // The offsets below repeat the field layout of Particle and have to change with it. The
        // pointers take the buffer bound at the time of the call, so the bind comes first.
        int at = item.First * sizeof(Particle);
        uint stride = (uint)sizeof(Particle);
        Gl.VertexAttribPointer(0, 4, VertexAttribPointerType.Float, false, stride, (void*)at);
        Gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, stride, (void*)(at + 16));
        Gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)(at + 24));
        Gl.VertexAttribPointer(3, 1, VertexAttribPointerType.Float, false, stride, (void*)(at + 28));
        Gl.VertexAttribPointer(4, 4, VertexAttribPointerType.Float, false, stride, (void*)(at + 32));
        Gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, (uint)item.Count);
        DrawCalls++;
    }

    private void DrawStrips(in DrawItem item, Material material)
    {
        // A piece needs four points, so n points make n - 3 pieces: 4 give one, 6 give three.
        // Fewer would wrap around to a huge unsigned count below.
        if (item.Count < 4) return;
        ShaderProgram program = Programs.Get("effect", ShaderVariant.Strips);
        program.Use();
        program.Apply(material);
        Gl.BindVertexArray(_stripArray);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, _strips);
        int at = item.First * sizeof(StripPoint), step = sizeof(StripPoint);
        // Each piece sees four points in a row.
        for (uint i = 0; i < 4; i++)
            Gl.VertexAttribPointer(i, 4, VertexAttribPointerType.Float, false, (uint)step, (void*)(at + step * (int)i));
        // Colour and the single float are read for the two middle points only, at bytes 16 and 20
        // of each; the outer two give just their first 16 bytes.
        for (uint i = 0; i < 2; i++)
        {
            Gl.VertexAttribPointer(4 + i, 4, VertexAttribPointerType.UnsignedByte, true, (uint)step,
                (void*)(at + step * ((int)i + 1) + 16));
            Gl.VertexAttribPointer(6 + i, 1, VertexAttribPointerType.Float, false, (uint)step, (void*)(at + step * ((int)i + 1) + 20));
        }
        Gl.DrawArraysInstanced(PrimitiveType.TriangleStrip, 0, 4, (uint)(item.Count - 3));
        DrawCalls++;
    }

    /// <summary>Draws what each projector meets once more, with the projector's picture.</summary>
    private void DrawProjections(Camera camera, RenderQueue queue, int solidCount)
    {
        if (queue.List.Projections.Length == 0 || camera.ReplacementShader != null) return;
        Gl.Enable(EnableCap.PolygonOffsetFill);
        Gl.PolygonOffset(-1, -1);                       // on top of the thing itself
        foreach (ref readonly Projection projection in queue.List.Projections)
        {
            if ((camera.CullingMask >> projection.Layer & 1) == 0) continue;
            Set(projection.Material.State);
            var reach = new Frustum(projection.View.ViewProjection);
            foreach (ref readonly DrawBatch batch in queue.Batches[..solidCount])
            {
                ref readonly DrawItem item = ref queue.List.Items[batch.Item];
                // Skinned meshes are left out because the Projected program is fetched without the
                // Skin variant.
                if (item.Kind != DrawKind.Mesh || item.Bones >= 0 || (projection.IgnoreLayers >> item.Layer & 1) != 0) continue;
                // Bounds belong to the one item the batch names. In a batch of several, others may
                // lie within reach when that one does not, so such batches are drawn untested.
                if (batch.Count == 1 && !reach.Sees(item.Bounds)) continue;
                ShaderProgram program = Programs.Get("effect", ShaderVariant.Projected);
                program.Use();
                // Set after Use and before Submit, which applies the material and draws at once.
                program.Set(s_projector, projection.View.ViewProjection);
                Submit(program, projection.Material, batch, item);
            }
        }
        // ResetState does not touch the polygon offset, so it has to be switched off here or later
        // drawing would be shifted in depth.
        Gl.Disable(EnableCap.PolygonOffsetFill);
        ResetState();
    }
}
