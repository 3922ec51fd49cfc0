using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>A lounge's scene: a stage without lands and teams.</summary>
internal sealed partial class StageTemplates
{
    /// <summary>Who comes back from a gate's battle stands so far before it.</summary>
    private const float ReturnDistance = 5.5f;

    public MadeFile Lounge()
    {
        float reach = StagePictures.ReachOf(arena);
        TreeWriter tree = new TreeWriter($"Scenes/Stage/{name}").Line(0, "Stage < battle/lounge/Stage").Line(1, "+ KyLobbyStage")
            .Line(3, $"m_heroPopArea = [{string.Join(", ", arena.Pops.Select(static (_, i) => $"Pops/{i + 1}"))}]")
            .Line(3, $"m_heroPopAreaFromBattle = [{string.Join(", ", arena.Gates.Select(static gate => $"(Pops/Gate{gate.Id} Gates/Gate{gate.Id})"))}]")
            .Line(3, "m_RespawnPoint1 = [Pops/1]").Line(3, "m_RespawnPoint2 = [Pops/1]")
            .Line(3, $"m_MinimapInfo.rate = ({Number(1 / reach)},{Number(1 / reach)})").Line(3, $"m_MinimapInfo.minimap = [Minimap/{name}]")
            .Line(1, $"Overhead{At(new(0, MathF.Round(reach * 2.25f), 0))}").Line(1, "StageRoot");
        AddPieces(tree);
        AddMovers(tree);
        StageDay.Write(tree, name, arena);
        AddGimmicks(tree);
        AddSolids(tree, isGame: true);
        AddPops(tree);
        AddGates(tree);
        return tree.ToFile();
    }

    private void AddPops(TreeWriter tree)
    {
        tree.Line(1, "Pops");
        void Add(string pop, Vector3 place, float yaw, Vector3 size) =>
            tree.Line(2, $"{pop}{At(place)}{Turn(yaw)} | BoxCollider Enabled=false Size={Size(size)}");
        foreach ((int i, (Vector3 place, float yaw, Vector3 size)) in arena.Pops.Index()) Add($"{i + 1}", place, yaw, size);
        foreach ((Vector3 place, float yaw, int id) in arena.Gates)
            Add($"Gate{id}", PointOn((place, yaw), 0, ReturnDistance), yaw, new Vector3(6, 1, 1.5f));
    }

    private void AddGates(TreeWriter tree)
    {
        tree.Line(1, "Gates");
        foreach ((Vector3 place, float yaw, int id) in arena.Gates)
            tree.Line(2, $"Gate{id} < battle/lounge/Gate{At(place)}{Turn(yaw)}").Line(3, $"+ KyLobbyAdapter m_adapterId={id}");
        // What lies on this layer stops neither heroes nor looks, but things that roll and fly.
        if (arena.BallCage.Count > 0) tree.Line(1, "BallCage");
        foreach (Solids.Box box in arena.BallCage)
            tree.Line(2, $"Box layer Fx{At(box.Center)}{Turn(box.Yaw)} | BoxCollider Bounce=0.5 Size={Size(box.Size)}");
        tree.Line(1, "Fixtures");
        AddFixtures(tree, areSolid: false);
    }

    private void AddFixtures(TreeWriter tree, bool areSolid)
    {
        foreach ((int i, (string template, Vector3 place, float yaw, _)) in arena.Fixtures.Index().Where(fixture => fixture.Item.IsSolid == areSolid))
            tree.Line(2, $"{template}{i + 1} < battle/lounge/{template}{At(place)}{Turn(yaw)}");
    }
}
