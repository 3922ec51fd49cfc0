namespace Vandrix;

/// <summary>Draws the picture on its object as a polygon whose corners are objects that can be moved.</summary>
public sealed class KyBattleGuiDeformationImage : MeshEffect
{
    public KyBattleGuiDeformationVertex[] vertsNodeList = [];

    /// <summary>The corners go round the first one, and the last joins the second.</summary>
    public bool isClose = true;

    public RectTransform rectTransform => RectTransform;
    public Color GraphicColor => Graphic != null ? Graphic.Color : Color.White;

    public override void ModifyMesh(List<UiVertex> triangles)
    {
        // The graphic's own quad tells where its picture lies in the atlas.
        if (triangles.Count < 3) return;
        (UiVertex low, UiVertex high) = (triangles[0], triangles[2]);
        triangles.Clear();
        int count = vertsNodeList.Length;
        for (int i = 0; i + 2 < count; i++) Add(i + 1, i + 2);
        if (count > 3 && isClose) Add(1, count - 1);

        void Add(int second, int third)
        {
            UiVertex p = Corner(0), q = Corner(second), r = Corner(third);
            Vector3 a = p.Position - q.Position, b = q.Position - r.Position;
            if (a.X * b.Y - a.Y * b.X < 0) triangles.AddTriangle(p, q, r);
            else triangles.AddTriangle(p, r, q);
        }

        UiVertex Corner(int index)
        {
            UiVertex corner = vertsNodeList[index].vertex;
            return corner with { Uv = low.Uv + (high.Uv - low.Uv) * corner.Uv, Page = low.Page };
        }
    }

    protected override void FrameStep() => SetVerticesDirty();
}
