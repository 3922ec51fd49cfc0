/*
 * Writes a stage as a tree of lines with depths, in two forms: Bare gives the ground with its
 * solids, starts and land places, and Scene adds what the game needs for a battle. Both pass one
 * TreeWriter through the Add methods, which append to it, so the order of the calls is the order
 * of the lines. AddPieces and AddLand write no parent of their own and rely on the caller to have
 * written it just before. Names of meshes and points are plain text, which must agree wherever
 * they are repeated.
 */
using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>
/// Writes a stage's scene. It holds what is the stage's own; what all share stands in the authored templates that it nests.
/// </summary>
internal sealed partial class StageTemplates(string name, Arena arena)
{
    /// <summary>Lessons call their land A, wherever it lies.</summary>
    private const int PracticeLandId = 11;

    /// <summary>
    /// The number goes into the game's fields and the name into the tree: m_RespawnPoint1 refers to
    /// Blue/1, and AddStarts writes the lines that this path leads to.
    /// </summary>
    private static readonly (int Group, string Name)[] s_teams = [(1, "Blue"), (2, "Red")];
    private readonly Land[] _lands = [.. arena.Lands.OrderBy(static land => land.Id)];

    /// <summary>The ground alone, without the game's components: for other scenes to place.</summary>
    public MadeFile Bare()
    {
        TreeWriter tree = Begin($"stage/{name}").Line(1, "Ground");
        AddPieces(tree);
        AddSolids(tree, isGame: false);
        AddStarts(tree);
        tree.Line(1, "Lands");
        foreach (Land land in _lands) tree.Line(2, $"{land.Letter}{At(land.Place)}");
        return tree.ToFile();
    }

    /// <summary>What a battle loads.</summary>
    public MadeFile Scene()
    {
        float reach = StagePictures.ReachOf(arena);
        TreeWriter tree = new TreeWriter($"Scenes/Stage/{name}").Line(0, "Stage < battle/Stage").Line(1, "+ KyStage");
        foreach ((int group, string team) in s_teams)
        {
            // The first of a team stands in the middle, and so does the best.
            int count = arena.StartsOf(group).Length;
            // Sorts by twice the distance from the middle, which stays a whole number for even
            // counts too. Three starts give 2, 1, 3. Four give 2, 3, 1, 4, because OrderBy leaves
            // equal ones in their order.
            IEnumerable<int> numbers = Enumerable.Range(1, count).OrderBy(number => Math.Abs(2 * number - count - 1));
            string places = string.Join(", ", numbers.Select(number => $"{team}/{number}"));
            tree.Line(3, $"m_RespawnPoint{group} = [{places}]").Line(3, $"m_ResultPoint{group} = [{places}]");
        }
        tree.Line(3, $"m_MinimapInfo.rate = ({Number(1 / reach)},{Number(1 / reach)})")
            .Line(3, $"m_MinimapInfo.minimap = [Minimap/{name}]");
        if (arena.Floors.Count > 0) tree.Line(3, "m_useFallingFloorsList = true");
        if (arena.Chimneys.Count > 0) tree.Line(3, "m_warpPoints = Warps");
        if (arena.Roofs.Count > 0)
            tree.Line(3, $"m_roofObjects = [{string.Join(", ", Enumerable.Range(1, arena.Roofs.Count).Select(static number => $"Roofs/{number}"))}]");
        // Four entries share the one LandList; the fifth names PracticeLands, which is written
        // further down under the same condition.
        if (arena.PracticeLand is not null)
            tree.Line(1, "+ KyStageMultiLandListHolder m_LandListRoots=[LandList, LandList, LandList, LandList, PracticeLands]");
        // The camera up there sees 60 degrees, and the interface covers some of them.
        tree.Line(1, $"Overhead{At(new(0, MathF.Round(reach * 2.25f), 0))}").Line(1, "StageRoot");
        // These lines have depth 2 and hang below StageRoot, so no other line of depth 1 may come
        // between. In Bare their parent is Ground.
        AddPieces(tree);
        AddMovers(tree);
        StageDay.Write(tree, name, arena);
        AddGimmicks(tree);
        tree.Line(1, "LandList");
        foreach (Land land in _lands) AddLand(tree, land, land.Id);
        // The practice land takes the fixed id in place of its own, which is why AddLand gets the
        // id beside the land.
        if (arena.PracticeLand is { } practised) AddLand(tree.Line(1, "PracticeLands off"), practised, PracticeLandId);
        AddSpots(tree);
        AddSolids(tree, isGame: true);
        AddStarts(tree);
        AddShelters(tree);
        AddWatching(tree);
        AddParty(tree);
        return tree.ToFile();
    }

    private string Shown(string mesh, Surface surface) => $" | MeshRenderer Mesh={name}/{mesh} SharedMaterials=[{surface.Material()}]";

    private void AddLand(TreeWriter tree, Land land, int id)
    {
        tree.Line(2, $"Land{land.Letter} < battle/Land{At(land.Place)}");
        tree.Line(3, $"+ KyStageLand m_Id={id} m_GroupId={(int)land.Group} m_maxAreaSize={Number(land.Reach)}");
        tree.Line(3, $"Cloth | MeshRenderer Mesh={name}/cloth{land.Letter}");
    }

    private void AddPieces(TreeWriter tree)
    {
        // The number runs through all pieces, whatever their surface, and stands in both the
        // object's name and its mesh: a lawn that is the second key becomes Lawn2 with the mesh
        // piece2. The meshes must therefore be numbered in the order of these keys.
        foreach ((int i, (Surface surface, _, _)) in arena.Pieces.Keys.Index())
        {
            string change = surface switch
            {
                Surface.Clouds => " | KyRotateThis m_rotSpeedY=0.12",
                Surface.Lampions => " | KyStageChangeParamWithTime m_changeFloatPropName=_EmissionIntensity"
                    + " m_changeCurve=[(0 0) (60 0) (130 1)] m_stopTimeBeforeEnd=0",
                _ => "",
            };
            tree.Line(2, $"{surface}{i + 1}{Shown($"piece{i + 1}", surface)}{change}");
        }
        foreach (Land land in _lands)
        {
            tree.Line(2, $"Mark{land.Letter}{At(land.Place)}{Shown("land" + land.Letter, Surface.Things)}");
            // Without this a line would name a wheel mesh for a land that has no wheel.
            if (land.Wheel.Count == 0) continue;
            tree.Line(3,
                $"Wheel{At(land.Hub)}{Turn(land.Facing)}{Shown("wheel" + land.Letter, Surface.Things)} | KyRotateThis m_rotSpeedZ=-22");
        }
    }

    private void AddSolids(TreeWriter tree, bool isGame)
    {
        tree.Line(1, $"Solid | MeshCollider SharedMesh={name}/solid | NavSurface");
        foreach (Solids.Box box in arena.Solids.Boxes)
            tree.Line(2, $"Box{At(box.Center)}{Turn(box.Yaw)} | {box.Collider}");
        if (isGame) AddFixtures(tree, areSolid: true);
        AddLooseGround(tree, isGame);
        // Heroes stay on the ground; what they throw does not.
        tree.Line(1, $"Fence layer StageCollider | MeshCollider SharedMesh={name}/fence");
    }

    private void AddStarts(TreeWriter tree)
    {
        foreach ((int group, string team) in s_teams)
        {
            tree.Line(1, team);
            foreach ((int i, (Vector3 place, float yaw)) in arena.StartsOf(group).Index()) tree.Line(2, $"{i + 1}{At(place)}{Turn(yaw)}");
        }
    }

    /// <summary>Around the places where a team appears, nothing can harm its heroes.</summary>
    private void AddShelters(TreeWriter tree)
    {
        tree.Line(1, "HideArea");
        foreach ((int group, _) in s_teams)
        {
            Vector3[] places = [.. arena.StartsOf(group).Select(static start => start.Place)];
            // Aggregate has no seed here and throws on an empty array, so each team needs at least
            // one start.
            Vector3 low = places.Aggregate(Vector3.Min), high = places.Aggregate(Vector3.Max);
            // The box reaches 1.5 beyond the outermost starts on each side, and from the lowest
            // start to 4 above the highest. Starts from x -2 to 2 at height 0 give a size of 7, 4,
            // 3 around the height 2.
            tree.Line(2, $"RespawnArea{group} layer HideArea{At((low + high) / 2 + new Vector3(0, 2, 0))}"
                + $" | BoxCollider IsTrigger=true Size={Size(high - low + new Vector3(3, 4, 3))}");
        }
    }
}
