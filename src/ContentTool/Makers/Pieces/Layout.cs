namespace Vandrix.ContentTool;

/// <summary>
/// A stage of pieces, told by boxes: "fill lawn from=-4,0,-9 to=4,0,-3". Most lines stand twice, turned by half a circle round the corner
/// between the cells 0 and 1, so that both teams meet the same ground. Where something stands already, a fill leaves it.
/// </summary>
internal sealed class Layout
{
    private readonly Recipe _recipe;
    private readonly IReadOnlyDictionary<string, KyMasterDataStageMakerItemRecord> _rows;
    private readonly HashSet<(int X, int Y, int Z)> _taken = [];

    /// <param name="rows">the pieces by name</param>
    public Layout(Recipe recipe, IReadOnlyDictionary<string, KyMasterDataStageMakerItemRecord> rows)
    {
        (_recipe, _rows) = (recipe, rows);
        foreach (RecipeLine line in recipe.Lines)
        {
            if (line.Part == "fill") Fill(line);
            else if (line.Part == "put") Put(line);
            else if (line.Part is not "scenery") line.Mistake($"no \"{line.Part}\": a layout has fill, put and scenery");
            if (line.Part is not "scenery") line.CheckAllAsked();
        }
    }

    public List<(KyMasterDataStageMakerItemRecord Row, GridPos Place, int Turn)> Items { get; } = [];

    public KyStageMakerStageSaveData ToStage() => new()
    {
        uniqueIdCounter = Items.Count,
        isHideBgObject = _recipe.Of("scenery").Number("hidden", 0) > 0,
        stageItem = [.. Items.Select(static (item, i) => new KyStageMakerStageSaveData_StageItem
        {
            stageItemUniqueId = i + 1, stageItemMastId = item.Row.id, gpos = item.Place, dir = item.Turn,
        })],
    };

    private KyMasterDataStageMakerItemRecord? Find(RecipeLine line)
    {
        if (_rows.TryGetValue(line.Style, out KyMasterDataStageMakerItemRecord? row)) return row;
        line.Mistake($"no piece \"{line.Style}\"{NearestName.Hint(line.Style, _rows.Keys)}");
        return null;
    }

    private void Fill(RecipeLine line)
    {
        if (Find(line) is not { } row) return;
        Vector3 from = line.Vector("from", default), to = line.Vector("to", from);
        bool hasTwin = line.Number("twin", 1) > 0;
        int turn = (int)line.Number("turn", 0), before = Items.Count;
        Footprint piece = new(row, default, turn);
        for (float y = from.Y; y <= to.Y; y += row.height)
            for (float z = from.Z; z <= to.Z; z += piece.Depth)
                for (float x = from.X; x <= to.X; x += piece.Width)
                    Add(row, new GridPos((int)x, (int)y, (int)z), turn, hasTwin, null);
        if (Items.Count == before) line.Mistake("there is something everywhere already");
    }

    private void Put(RecipeLine line)
    {
        if (Find(line) is not { } row) return;
        Vector3 at = line.Vector("at", default);
        Add(row, new GridPos((int)at.X, (int)at.Y, (int)at.Z), (int)line.Number("turn", 0), line.Number("twin", 1) > 0, line);
    }

    /// <param name="line">tells when there is no room; none for a fill</param>
    private void Add(KyMasterDataStageMakerItemRecord row, GridPos place, int turn, bool hasTwin, RecipeLine? line)
    {
        AddOne(row, place, turn, line);
        if (!hasTwin) return;
        // What never turns takes a cell more on the same side wherever it stands.
        int around = !row.canRotate && row.size_x % 2 == 0 ? 0 : 1;
        AddOne(row, new GridPos(around - place.x, place.y, around - place.z), row.canRotate ? (turn + 2) % 4 : turn, line);
    }

    private void AddOne(KyMasterDataStageMakerItemRecord row, GridPos place, int turn, RecipeLine? line)
    {
        (int, int, int)[] cells = [.. new Footprint(row, place, turn).Cells().Select(static cell => (cell.x, cell.y, cell.z))];
        if (Array.Exists(cells, _taken.Contains))
        {
            line?.Mistake($"there is something at {place} already");
            return;
        }
        _taken.UnionWith(cells);
        Items.Add((row, place, turn));
    }
}
