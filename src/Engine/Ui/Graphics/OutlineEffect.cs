namespace Engine.Ui;

/// <summary>Surrounds a graphic with copies in one colour.</summary>
public class OutlineEffect : ShadowEffect
{
    public override void ModifyMesh(List<UiVertex> triangles)
    {
        Vector2 d = Distance;
        AddBelow(triangles, [d, -d, d with { X = -d.X }, d with { Y = -d.Y }]);
    }
}
