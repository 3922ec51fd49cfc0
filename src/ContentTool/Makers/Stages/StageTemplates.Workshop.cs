using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>
/// What lies around a stage that players build: its scenery and light, with lands and starts that go where their pieces stand.
/// </summary>
internal sealed partial class StageTemplates
{
    private const int Lands = 7, Heroes = 5, FirstLandId = 11;
    private const float LandReach = 10, Overhead = 110;

    /// <summary>How far the minimap reaches to each side of the middle.</summary>
    private const float MapReach = 117;

    public MadeFile Workshop()
    {
        TreeWriter tree = new TreeWriter($"Scenes/Stage/{name}").Line(0, "Stage < battle/Stage").Line(1, "+ KyStage");
        foreach ((int group, string team) in s_teams)
        {
            string places = string.Join(", ", Enumerable.Range(1, Heroes).Select(number => $"{team}/{number}"));
            tree.Line(3, $"m_RespawnPoint{group} = [{places}]").Line(3, $"m_ResultPoint{group} = [{places}]");
        }
        tree.Line(3, $"m_MinimapInfo.rate = ({Number(1 / MapReach)},{Number(1 / MapReach)})")
            .Line(1, $"Overhead{At(new(0, Overhead, 0))}").Line(1, "StageRoot");
        AddPieces(tree);
        AddMovers(tree);
        StageDay.Write(tree, name, arena);
        tree.Line(1, "LandList");
        for (int i = 0; i < Lands; i++)
        {
            char letter = (char)('A' + i);
            string piece = $"land_{char.ToLowerInvariant(letter)}";
            tree.Line(2, $"Land{letter} < battle/Land at {(i - Lands / 2) * 10},0,0")
                .Line(3, $"+ KyStageLand m_Id={FirstLandId + i} m_maxAreaSize={Number(LandReach)}")
                .Line(3, $"Cloth | MeshRenderer Mesh=pieces/{piece}/cloth")
                .Line(3, $"Stone < StageMaker/StageItemMesh/{piece} at -0.5,0,-0.5")
                .Line(3, "Solid at 0,0.6,0 | BoxCollider Size=(0.9,1.2,0.9)");
        }
        foreach ((int group, string team) in s_teams)
        {
            tree.Line(1, team);
            float side = group == 1 ? -1 : 1;
            for (int i = 0; i < Heroes; i++) tree.Line(2, $"{i + 1}{At(new(i * 1.5f - 3, 1, side * 20))}{Turn(side > 0 ? 180 : 0)}");
        }
        tree.Line(1, "HideArea");
        foreach ((int group, _) in s_teams) tree.Line(2, $"RespawnArea{group} layer HideArea | BoxCollider IsTrigger=true Size=(7,4,5)");
        return tree.ToFile();
    }
}
