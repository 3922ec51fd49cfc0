namespace Vandrix.ContentTool;

/// <summary>A land as the stage's recipe tells it. Its models are told from its own middle.</summary>
/// <param name="Id">11 to 15 for A to E</param>
/// <param name="Owner">at the start: blue, red or free</param>
/// <param name="Reach">its radius when it is fully grown</param>
public sealed record Land(int Id, Vector3 Place, string Owner, float Reach)
{
    /// <summary>Paving, lamp and landmark.</summary>
    public Model Model { get; } = new();

    /// <summary>What turns at its landmark, if anything does: told from the hub, which faces so many degrees.</summary>
    public Model Wheel { get; } = new();
    public Vector3 Hub { get; set; }
    public float Facing { get; set; }

    public EGroupId Group => Enum.Parse<EGroupId>(Owner, ignoreCase: true);
    public string Tint => Group switch { EGroupId.Blue => Paint.BlueTeam, EGroupId.Red => Paint.RedTeam, _ => "#FFF3CF" };
    public char Letter => (char)('A' + Id - 11);

    /// <summary>What wears the owner's colour is a mesh of its own, which changes its material with the key.</summary>
    public IEnumerable<(string Name, Model Model)> Models =>
        new[] { ("land", Share(isCloth: false)), ("cloth", Share(isCloth: true)),
        ("wheel", Wheel) }.Where(static part => part.Item2.Count > 0);

    private Model Share(bool isCloth)
    {
        var share = new Model();
        share.Vertices.AddRange(Model.Vertices.Select(static v => v with { Paint = new Paint(v.Paint.Rgb) }));
        share.Triangles.AddRange(Model.Triangles.Where(corner => Model.Vertices[corner].Paint.Team > 0 == isCloth));
        share.DropHidden();
        return share;
    }
}
