using System.Runtime.InteropServices;

namespace Engine;

/// <summary>What differs between the meshes of one draw, as the graphics card takes it.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct DrawInstance
{
    /// <summary>The rows of the matrix into the world: dot products with a point.</summary>
    public Vector4 Row0, Row1, Row2;
    public uint Tint;

    /// <summary>As a number from 0 to 1, in steps of 255ths.</summary>
    public uint BonesPerCorner;
    private readonly ulong _padding;
}

/// <summary>One draw: an item of the list, or several that differ in place and tint only.</summary>
/// <param name="Item">the first one's place in the list</param>
/// <param name="First">the first one's place in <see cref="RenderQueue.Instances"/></param>
public readonly record struct DrawBatch(int Item, int First, int Count);

/// <summary>
/// What one view sees, in the order of drawing: by draw order; solid things by material and mesh, so that equal ones become
/// one draw; from 3000 on by sorting order and from far to near.
/// </summary>
public sealed class RenderQueue
{
    public const int Transparent = 3000;

    private ulong[] _keys = new ulong[512];
    private int[] _order = new int[512];
    private DrawInstance[] _instances = new DrawInstance[512];
    private DrawBatch[] _batches = new DrawBatch[512];
    private int _count, _batchCount;

    public RenderList List { get; private set; } = null!;
    public ReadOnlySpan<DrawBatch> Batches => _batches.AsSpan(0, _batchCount);
    public ReadOnlySpan<DrawInstance> Instances => _instances.AsSpan(0, _count);

    /// <param name="isForShadow">only solid meshes, which nobody sees by it</param>
    /// <param name="leftOut">what is not drawn, though its layer is</param>
    public void Build(RenderList list, in CameraView view, int layers, bool isForShadow = false, HashSet<Renderer>? leftOut = null)
    {
        List = list;
        ReadOnlySpan<DrawItem> items = list.Items;
        if (_keys.Length < items.Length)
        {
            int size = items.Length * 2;
            _keys = new ulong[size];
            _order = new int[size];
            _instances = new DrawInstance[size];
            _batches = new DrawBatch[size];
        }
        var frustum = new Frustum(view.ViewProjection);
        Vector3 forward = view.Forward;
        _count = _batchCount = 0;
        for (int i = 0; i < items.Length; i++)
        {
            ref readonly DrawItem item = ref items[i];
            if ((layers >> item.Layer & 1) == 0 || (isForShadow && !CastsShadow(item)) || !frustum.Sees(item.Bounds)) continue;
            if (leftOut is { Count: > 0 } && item.Owner is { } owner && leftOut.Contains(owner)) continue;
            if (!isForShadow) item.Owner?.MarkSeen();
            _keys[_count] = KeyOf(item, i, Vector3.Dot(item.Bounds.Center - view.Position, forward));
            _order[_count++] = i;
        }
        Array.Sort(_keys, _order, 0, _count);
        for (int i = 0; i < _count; i++) Append(items, i);
    }

    private static bool CastsShadow(in DrawItem item) => item.Kind == DrawKind.Mesh && item.Material!.State.CastsShadow;

    private static ulong KeyOf(in DrawItem item, int index, float distance)
    {
        ulong key = (ulong)Math.Clamp(item.RenderQueue, 0, 0x1FFF) << 51;
        if (item.RenderQueue < Transparent)
            return key | (ulong)((item.Material?.InstanceId ?? 0) & 0x3FFFFFF) << 25 | (uint)((item.Mesh?.InstanceId ?? 0) & 0x1FFFFFF);
        // Centimetres that it is nearer than 12 kilometres: the farthest is the lowest. At equal distance the list's order holds.
        ulong nearness = (ulong)((12000 - Math.Clamp(distance, -4000, 12000)) * 100);
        return key | (ulong)(ushort)(item.SortingOrder + 0x8000) << 35 | nearness << 14 | (uint)(index & 0x3FFF);
    }

    private void Append(ReadOnlySpan<DrawItem> items, int at)
    {
        ref readonly DrawItem item = ref items[_order[at]];
        ref readonly Matrix4x4 m = ref item.World;
        ref DrawInstance to = ref _instances[at];
        to.Row0 = new Vector4(m.M11, m.M21, m.M31, m.M41);
        to.Row1 = new Vector4(m.M12, m.M22, m.M32, m.M42);
        to.Row2 = new Vector4(m.M13, m.M23, m.M33, m.M43);
        to.Tint = item.Tint;
        to.BonesPerCorner = item.BonesPerCorner;
        if (_batchCount > 0 && item.Kind == DrawKind.Mesh && item.Bones < 0)
        {
            ref DrawBatch last = ref _batches[_batchCount - 1];
            ref readonly DrawItem first = ref items[last.Item];
            if (first.Kind == DrawKind.Mesh
                && first.Bones < 0
                && ReferenceEquals(first.Mesh, item.Mesh)
                && ReferenceEquals(first.Material, item.Material)
                && first.Part == item.Part)
            {
                last = last with { Count = last.Count + 1 };
                return;
            }
        }
        _batches[_batchCount++] = new DrawBatch(_order[at], at, 1);
    }
}
