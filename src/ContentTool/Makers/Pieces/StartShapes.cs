namespace Vandrix.ContentTool;

/// <summary>A team's start as it looks in most battles, and as it does where five play on a side.</summary>
internal static class StartShapes
{
    public const string Usual = "mdl_sm_n_Start_01", ForFive = "mdl_sm_n_Start_02";

    public static IEnumerable<(string Name, Surface Surface, Model Model)> Of(Piece piece, Dictionary<string, RecipeLine[]> sections)
    {
        foreach ((string name, string places) in new[] { (Usual, "three"), (ForFive, "five") })
            foreach ((Surface surface, Model model) in piece.Build(sections["both"].Concat(sections[places])))
                yield return (name, surface, model);
    }
}
