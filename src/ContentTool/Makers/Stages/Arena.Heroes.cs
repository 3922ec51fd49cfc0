namespace Vandrix.ContentTool;

// Whose home the stage is.
public sealed partial class Arena
{
    /// <summary>The ids of those who feel at home here.</summary>
    public int[] Locals { get; private set; } = [];

    private void HomeHeroes(RecipeLine line) => Locals = [.. line.Text("of", "").Split(',').Select(file => IdOf(line, file))];

    private static int IdOf(RecipeLine line, string file)
    {
        if (Enum.TryParse(file, ignoreCase: true, out MASTER_HERO_ID id)) return (int)id;
        line.Mistake("of", $"no hero \"{file}\"{NearestName.Hint(file, Enum.GetNames<MASTER_HERO_ID>())}");
        return 0;
    }
}
