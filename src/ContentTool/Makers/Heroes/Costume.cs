namespace Vandrix.ContentTool;

/// <summary>A hero's clothes in other colours: the line "costume 1 en=Sunday_best zh=盛裝 main=#3f9a86".</summary>
/// <param name="Shifts">how far each changed colour of the palette lies from the everyday one</param>
public sealed record Costume(int Number, IReadOnlyDictionary<string, Vector3> Shifts)
{
    /// <summary>The everyday clothes, then those that the recipe tells.</summary>
    public static List<Costume> AllOf(Recipe hero)
    {
        List<Costume> all = [new Costume(0, new Dictionary<string, Vector3>())];
        foreach (RecipeLine line in hero.Lines.Where(static line => line.Part == "costume"))
        {
            if (int.TryParse(line.Style, out int number) && number is > 0 and < 100 && !all.Exists(known => known.Number == number))
                all.Add(new Costume(number, ShiftsOf(line, hero)));
            else line.Mistake("each costume has a number of its own, from 1 to 99");
        }
        return all;
    }

    private static Dictionary<string, Vector3> ShiftsOf(RecipeLine line, Recipe hero)
    {
        Dictionary<string, Vector3> shifts = [];
        foreach (string name in line.Names.Where(static name => name is not ("en" or "zh")))
        {
            if (name is "skin" or "iris" or "ink" or "team") line.Mistake(name, $"{name} is the same in all costumes");
            else if (hero.Colours.TryGetValue(name, out Paint everyday)) shifts[name] = line.Paint(name, "").Rgb - everyday.Rgb;
            else line.Mistake(name, $"no colour \"{name}\"{NearestName.Hint(name, hero.Colours.Keys)}");
        }
        return shifts;
    }

    /// <param name="everyday">the name of the mesh that it dyes</param>
    public string MeshName(string everyday) => Number == 0 ? everyday : $"{everyday}_{Number:00}";

    public Paint Dye(Paint paint) =>
        paint.Name != null && Shifts.TryGetValue(paint.Name, out Vector3 shift)
            ? paint with { Rgb = paint.Rgb + shift * paint.Share } : paint;
}
