using System.Runtime.InteropServices;

namespace Engine.Ui;

/// <summary>Lays a moved copy in one colour below a graphic.</summary>
public class ShadowEffect : MeshEffect
{
    [TemplateField]
    public Color EffectColor
    {
        get;
        set
        {
            field = value;
            SetVerticesDirty();
        }
    } = new(0, 0, 0, 0.5f);

    /// <summary>In units of the graphic; y up.</summary>
    [TemplateField]
    public Vector2 Distance
    {
        get;
        set
        {
            field = value;
            SetVerticesDirty();
        }
    } = new(1, -1);

    public override void ModifyMesh(List<UiVertex> triangles) => AddBelow(triangles, [Distance]);

    /// <summary>Copies the triangles once for each offset; the originals stay on top.</summary>
    private protected void AddBelow(List<UiVertex> triangles, ReadOnlySpan<Vector2> offsets)
    {
        int count = triangles.Count;
        CollectionsMarshal.SetCount(triangles, count * (offsets.Length + 1));
        Span<UiVertex> all = CollectionsMarshal.AsSpan(triangles), originals = all[(count * offsets.Length)..];
        all[..count].CopyTo(originals);
        uint color = EffectColor.ToBytes() & 0xFFFFFF;
        for (int i = 0; i < offsets.Length; i++)
        {
            Span<UiVertex> copy = all.Slice(i * count, count);
            originals.CopyTo(copy);
            foreach (ref UiVertex v in copy)
            {
                v.Position += new Vector3(offsets[i], 0);
                v.Color = color | (uint)((v.Color >> 24) * Math.Clamp(EffectColor.A, 0, 1) + 0.5f) << 24;      // fades with the graphic
            }
        }
    }
}
