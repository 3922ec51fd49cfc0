using System.Globalization;

namespace Vandrix.ContentTool;

/// <summary>Makes the stages with which players begin, stored as players' own are, and their pictures.</summary>
internal static class LayoutMaker
{
    private const string Table = "tables/StageMaker_Item.csv";
    private static readonly string[] s_code =
        ["Makers/Recipes", "Makers/Shapes", "Makers/Stages", "Makers/Pieces", "Makers/Pictures", "Build/Files",
        "Game/stagemaker/editor/blocks/Footprint", "Game/stagemaker/data"];

    public static IEnumerable<Job> Jobs(SourceFolder source) => source.Has(Table)
        ? source.Files("layouts", ".txt").Select(file => new Job("layout " + Path.GetFileNameWithoutExtension(file),
            [file, Table, .. source.Files("pieces", ".txt")], s_code, mistakes => Make(source, file, mistakes)))
        : [];

    private static IEnumerable<MadeFile> Make(SourceFolder source, string file, Mistakes mistakes)
    {
        var recipe = new Recipe(file, source.Text(file), mistakes);
        var layout = new Layout(recipe, Rows(new CsvFile(Table, source.Text(Table), mistakes)));
        if (mistakes.Count > 0) yield break;
        yield return new MadeFile($"StageMaker/Map/{recipe.Name}.json", KyStageMakerUtility.StageSaveDataToByteArray(layout.ToStage()));
        // The pieces' own job tells what is wrong with them.
        yield return LayoutPicture.Of($"StageMaker/Banner/banner_{recipe.Name}.jpg", layout, new PieceBook(source, new Mistakes()));
    }

    private static Dictionary<string, KyMasterDataStageMakerItemRecord> Rows(CsvFile table)
    {
        int Number(CsvRow row, string column) =>
            int.TryParse(table.Text(row, column), CultureInfo.InvariantCulture, out int number) ? number : 1;
        return table.Rows.ToDictionary(row => table.Text(row, "row"), row => new KyMasterDataStageMakerItemRecord
        {
            id = Number(row, "id"),
            template_name = table.Text(row, "template_name"),
            size_x = Number(row, "size_x"),
            height = Number(row, "height"),
            size_z = Number(row, "size_z"),
            can_rotate = table.Text(row, "can_rotate") == "yes" ? 1 : 0,
        });
    }
}
