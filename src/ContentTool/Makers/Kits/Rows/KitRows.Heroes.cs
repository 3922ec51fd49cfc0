namespace Vandrix.ContentTool;

// What follows from a hero's recipe, or from the name of a row, and need not be written.
internal sealed partial class KitRows
{
    private const string Heroes = "Hero", Skills = "Card_Skill", Costumes = "Hero_Variation";
    private const string States = "Hero_State", CommonStates = States + "0001";
    private const int FirstPassive = 6000, FirstAction = 7000, IdsPerKind = 1000, IdsPerName = 10;

    /// <summary>The heroes of the common table come first in lists, the others by their ids.</summary>
    private const int FirstKitOrder = 100;

    /// <summary>All that the rows take from the recipes.</summary>
    public static string RecipeLines(SourceFolder source) => string.Join('\n',
        from kit in Kit.OfHeroes(source)
        from line in kit.Recipe().Lines
        where line.Part is "name" or "role" or "costume"
        select $"{kit.Name} {line.Part} {line.Style} {line.Text("en", "")} {line.Text("zh", "")}");

    private static KitText NameIn(Kit kit, RecipeLine line, string english, string chinese) =>
        new(kit.RecipeFile, 0, line.Text("en", english).Replace('_', ' '), line.Text("zh", chinese));

    /// <summary>The battle finds the names of actions and passive skills by their rows' ids.</summary>
    private static string TextId(KitRow row, string name)
    {
        if (row.Table.Text == Skills && name == "name" && int.TryParse(row["id"]?.Text, out int id) && id % IdsPerName == 0)
        {
            int number = id % IdsPerKind / IdsPerName + 1;
            if (id - id % IdsPerKind == FirstAction) return $"TX_HERO_ACTION{number:0000}";
            if (id - id % IdsPerKind == FirstPassive) return $"TX_HERO_P_SKILL{number:0000}";
        }
        return $"TX_{(row.Kit.IsHero ? Heroes : row.Table.Text)}_{row.Name}{(name == "name" ? "" : "_" + name)}".ToUpperInvariant();
    }

    private (string Column, string Value)[] UsualValues(KitRow row)
    {
        if (row.Table.Text == Heroes && row.Name == row.Kit.Name) return UsualOfHero(row);
        if (row.Table.Text != Skills || !row.Kit.IsHero || row[Like] is not null) return [];
        string state = row.Name.Split('_')[^1] switch { "action" => "action", "passive" => "passive", _ => "specialattack" };
        return
        [
            ("skill_filter_type", "none"), ("skill_sort_type", "none"), ("skill_state", state), ("target", "me"),
            ("area_shape", "circle"), ("area_length_min", "1"), ("area_length_max", "1"),
        ];
    }

    private (string Column, string Value)[] UsualOfHero(KitRow row)
    {
        Recipe recipe = row.Kit.Recipe();
        string name = TextId(row, "name"), role = recipe.Of("role").Style;
        SetText(Heroes, name, NameIn(row.Kit, recipe.Of("name"), row.Name, ""));
        int order = FirstKitOrder + (int.TryParse(row["id"]?.Text, out int id) ? id : 0);
        return
        [
            ("file", row.Name), ("text_name", name), ("text_short_name", name), ("text_variation", name + "_COSTUME"),
            ("hero_type", role == "healer" ? "gunner" : role), ("display_order", $"{order}"),
            ("action_id", row.Name + "_action"), ("passive_id", row.Name + "_passive"), ("skill_id", row.Name + "_skill"),
        ];
    }

    private string StatesOf(Kit kit)
    {
        CsvFile heroes = Table(Heroes);
        CsvRow? hero = heroes.Rows.Find(row => heroes.Text(row, "row") == kit.Name);
        if (hero is not null) return States + heroes.Text(hero, "id").PadLeft(4, '0');
        _mistakes.Add(kit.PathOf(Kit.Rows), 0, 0, $"states need the row \"{Heroes} {kit.Name}\"");
        return States + "0000";
    }

    /// <summary>A hero has the costumes that its recipe makes.</summary>
    private void AddCostumes()
    {
        CsvFile heroes = Table(Heroes);
        for (int i = 0; i < heroes.Rows.Count; i++)
        {
            CsvRow hero = heroes.Rows[i];
            var kit = Kit.Of(_source, heroes.Text(hero, "file"));
            if (!kit.IsHero) continue;
            Recipe recipe = kit.Recipe();
            SortedDictionary<int, KitText> names = new() { [0] = NameIn(kit, new RecipeLine(recipe, 0), "Everyday clothes", "日常服裝") };
            foreach (RecipeLine line in recipe.Lines.Where(static line => line.Part == "costume"))
                if (int.TryParse(line.Style, out int number)) names.TryAdd(number, NameIn(kit, line, "Feast-day clothes", "節慶服裝"));

            IEnumerable<int> flags = Enumerable.Range(0, names.Keys.Last() + 1).Select(number => names.ContainsKey(number) ? 1 : 0);
            heroes.Set(i, "variation_list", string.Join(',', flags));
            if (heroes.Text(hero, "row") != kit.Name) continue;
            foreach ((int number, KitText name) in names)
                AddCostume(kit, number, $"{heroes.Text(hero, "text_variation")}{number:00}", name);
        }
    }

    private void AddCostume(Kit kit, int number, string textId, KitText name)
    {
        if (!_texts[Heroes].Rows.Exists(row => row.Cells[0].Text == textId)) SetText(Heroes, textId, name);
        CsvFile costumes = _tables[Costumes] = Table(Costumes);
        if (costumes.Rows.Exists(row => costumes.Text(row, "hero_id") == kit.Name && costumes.Text(row, "costume_id") == $"{number}"))
            return;
        costumes.Add(kit.RecipeFile, 0, new Dictionary<string, CsvCell>
        {
            ["hero_id"] = new(0, kit.Name),
            ["costume_id"] = new(0, $"{number}"),
            ["display_order"] = new(0, $"{number + 1}"),
            ["display_flag"] = new(0, "1"),
        });
    }
}
