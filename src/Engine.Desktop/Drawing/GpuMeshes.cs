/*
 * Keeps a vertex array, a corner buffer and an index buffer for each mesh that was asked for. Get
 * fills them at the first use and again when the mesh's version changes. Before drawing, the
 * caller binds the entry's array and calls PointTo, which sets where the shared instance buffer is
 * read. Sweep is to be called now and then to free what no mesh needs any more.
 */
using Silk.NET.OpenGL;

namespace Engine.Desktop;

/// <summary>The graphics card's copies of meshes.</summary>
internal sealed unsafe class GpuMeshes(GL gl, uint instances)
{
    /// <param name="IndexSize">2 or 4 bytes</param>
    public sealed record Entry(WeakReference<Mesh> Mesh, uint Array, uint Corners, uint Indices, int IndexSize, int Version);

    /// <summary>
    /// Attributes 0 to 7 belong to the corner and 8 to 12 to the instance; the shaders' locations
    /// have to agree.
    /// </summary>
    private const uint FirstOfInstance = 8;
    /// <summary>
    /// By the mesh's InstanceId. The entries hold their meshes weakly, so this cache does not keep
    /// a mesh alive.
    /// </summary>
    private readonly Dictionary<int, Entry> _all = [];
    private readonly List<int> _gone = [];

    public Entry Get(Mesh mesh)
    {
        if (_all.TryGetValue(mesh.InstanceId, out Entry? have) && have.Version == mesh.Version) return have;
        // A changed mesh keeps its names on the card, and its buffers are filled anew.
        Entry entry = have ?? new Entry(new WeakReference<Mesh>(mesh), gl.GenVertexArray(), gl.GenBuffer(), gl.GenBuffer(), 0, 0);
        // With 65536 corners the highest index is 65535, which still fits into 2 bytes; one corner
        // more needs 4.
        entry = entry with { Version = mesh.Version, IndexSize = mesh.Corners.Length <= ushort.MaxValue + 1 ? 2 : 4 };
        Fill(entry, mesh);
        return _all[mesh.InstanceId] = entry;
    }

    /// <summary>Gives back what belonged to destroyed and forgotten meshes.</summary>
    public void Sweep()
    {
        foreach ((int id, Entry entry) in _all)
            if (!entry.Mesh.TryGetTarget(out Mesh? mesh) || mesh.IsDestroyed) _gone.Add(id);
        foreach (int id in _gone)
        {
            gl.DeleteVertexArray(_all[id].Array);
            gl.DeleteBuffer(_all[id].Corners);
            gl.DeleteBuffer(_all[id].Indices);
            _all.Remove(id);
        }
        _gone.Clear();
    }

    /// <summary>Makes the bound mesh take its instances from there on: OpenGL 3.3 has no other way to begin in the middle.</summary>
    public void PointTo(int instance)
    {
        // Each attribute pointer remembers the buffer bound at this moment, so the instance buffer
        // has to be bound first.
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, instances);
        uint stride = (uint)sizeof(DrawInstance);
        nint at = instance * sizeof(DrawInstance);
        for (uint row = 0; row < 3; row++)
            gl.VertexAttribPointer(FirstOfInstance + row, 4, VertexAttribPointerType.Float, false, stride, (void*)(at + 16 * (int)row));
        gl.VertexAttribPointer(FirstOfInstance + 3, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)(at + 48));
        gl.VertexAttribIPointer(FirstOfInstance + 4, 1, VertexAttribIType.UnsignedInt, stride, (void*)(at + 52));
    }

    private void Fill(Entry entry, Mesh mesh)
    {
        // The array comes first, because it records the index buffer and the attributes that are
        // set while it is bound.
        gl.BindVertexArray(entry.Array);
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, entry.Corners);
        fixed (MeshVertex* p = mesh.Corners)
            gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(mesh.Corners.Length * sizeof(MeshVertex)), p, BufferUsageARB.StaticDraw);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, entry.Indices);
        if (entry.IndexSize == 4)
            fixed (int* p = mesh.Indices)
                gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(mesh.Indices.Length * 4), p, BufferUsageARB.StaticDraw);
        else
        {
            var small = new ushort[mesh.Indices.Length];
            // The cast loses nothing as long as the indices point at existing corners, since Get
            // chose 2 bytes by their count.
            for (int i = 0; i < small.Length; i++) small[i] = (ushort)mesh.Indices[i];
            fixed (ushort* p = small)
                gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(small.Length * 2), p, BufferUsageARB.StaticDraw);
        }
        // The offsets follow the fields of MeshVertex and must change with them. Three signed
        // bytes at 36 and a single one at 39 share four bytes.
        uint stride = (uint)sizeof(MeshVertex);
        gl.VertexAttribPointer(0, 3, VertexAttribPointerType.Float, false, stride, (void*)0);
        gl.VertexAttribPointer(1, 3, VertexAttribPointerType.Float, false, stride, (void*)12);
        gl.VertexAttribPointer(2, 2, VertexAttribPointerType.Float, false, stride, (void*)24);
        gl.VertexAttribPointer(3, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)32);
        gl.VertexAttribPointer(4, 3, VertexAttribPointerType.Byte, true, stride, (void*)36);
        gl.VertexAttribPointer(5, 1, VertexAttribPointerType.UnsignedByte, true, stride, (void*)39);
        gl.VertexAttribIPointer(6, 4, VertexAttribIType.UnsignedByte, stride, (void*)40);
        gl.VertexAttribPointer(7, 4, VertexAttribPointerType.UnsignedByte, true, stride, (void*)44);
        for (uint i = 0; i < FirstOfInstance + 5; i++) gl.EnableVertexAttribArray(i);
        // A divisor of 1 moves these attributes on once for each instance, not for each corner.
        // Their pointers are still unset here; PointTo supplies them.
        for (uint i = FirstOfInstance; i < FirstOfInstance + 5; i++) gl.VertexAttribDivisor(i, 1);
    }
}
