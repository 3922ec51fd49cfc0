namespace Vandrix.ContentTool;

// What only lounges have: gates, places to appear, and what stands about to play with.
public sealed partial class Arena
{
    /// <summary>"match lounge=1": nobody fights here, so each line stands once unless it says twin=1.</summary>
    public bool IsLounge { get; private set; }

    /// <summary>Where players gather, by the numbers that the lobby server knows, and where they appear when they come back.</summary>
    public List<(Vector3 Place, float Yaw, int Id)> Gates { get; } = [];

    /// <summary>Where heroes appear; X and Z tell how large it is.</summary>
    public List<(Vector3 Place, float Yaw, Vector3 Size)> Pops { get; } = [];

    /// <summary>Templates of battle/lounge, and what else their lines tell.</summary>
    public List<(string Template, Vector3 Place, float Yaw, bool IsSolid)> Fixtures { get; } = [];

    private void GateRing(RecipeLine line)
    {
        Vector3 place = PointOf(line, line.Number("top", 0));
        var id = (int)line.Number("id", Gates.Count + 1);
        if (Gates.Exists(gate => gate.Id == id)) line.Mistake("id", $"there is a gate {id} already");
        Gates.Add((place, YawOf(line), id));
        _onGround.Add((line, place));
    }

    private void PopArea(RecipeLine line)
    {
        float[] size = line.Numbers("size", 6, 3);
        Vector3 place = PointOf(line, line.Number("top", 0));
        Pops.Add((place, YawOf(line), new Vector3(size[0], 1, size[1])));
        _onGround.Add((line, place));
    }

    /// <summary>"solid=1" for what heroes must walk around.</summary>
    private void PutFixture(RecipeLine line) =>
        Fixtures.Add((line.Text("of", ""), PointOf(line, line.Number("top", 0)), YawOf(line), line.Number("solid", 0) > 0));
}
