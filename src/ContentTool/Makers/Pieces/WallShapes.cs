namespace Vandrix.ContentTool;

/// <summary>A wall's shapes by the sides on which it goes on: an arm toward each of them, and a post in the middle.</summary>
internal static class WallShapes
{
    private const int Front = 0, Right = 90, Back = 180, Left = 270;

    /// <summary>A wall that ends here still fills its cell.</summary>
    private static readonly (string Name, int[] Arms)[] s_shapes =
    [
        ("_no_connect", [Front, Back]), ("_one_connect", [Front, Back]), ("_two_connect", [Front, Back]), ("_L_connect", [Front, Left]),
        ("_T_connect", [Front, Left, Back]), ("_X_connect", [Front, Right, Back, Left]),
    ];

    public static IEnumerable<(string Name, Surface Surface, Model Model)> Of(Piece piece, Dictionary<string, RecipeLine[]> sections)
    {
        bool hasPostAlways = piece.Head.Number("posts", 0) > 0;
        var arm = new Model();
        foreach (Model model in piece.Build(sections["arm"]).Values) arm.Add(model);
        var post = new Model();
        foreach (Model model in piece.Build(sections["post"]).Values) post.Add(model);
        foreach ((string name, int[] arms) in s_shapes)
        {
            var shape = new Model();
            foreach (int yaw in arms) shape.Add(arm, Matrix4x4.CreateRotationY(yaw * Degree));
            if (hasPostAlways || name != "_two_connect") shape.Add(post);
            shape.BakeShade();
            yield return (name, Surface.Things, shape);
        }
    }
}
