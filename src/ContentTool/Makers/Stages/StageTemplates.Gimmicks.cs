using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>What moves on a stage, and what acts on its heroes.</summary>
internal sealed partial class StageTemplates
{
    private void AddMovers(TreeWriter tree)
    {
        foreach ((int i, Arena.Mover mover) in arena.Movers.Index())
            tree.Line(2, $"Mover{i + 1}{At(mover.Place)}{Turn(mover.Yaw)}{(mover.Size == 1 ? "" : $" scale {Number(mover.Size)}")}"
                + $"{Shown($"mover{i + 1}", mover.Surface)}{mover.Words}");
    }

    private void AddSpots(TreeWriter tree)
    {
        if (arena.Spots.Count == 0) return;
        tree.Line(1, "Spotlights");
        AddLandLights(tree, "land/spot", land =>
            arena.Spots.Index().Where(spot => spot.Item.LandId == land.Id).Select(static spot => $"/Spotlights/{spot.Index + 1}"));
        foreach ((int i, Arena.Spot spot) in arena.Spots.Index())
            tree.Line(2, $"{i + 1}{At(spot.Place)}{Turn(spot.Yaw)} | MeshRenderer Mesh={name}/spot{i + 1} SharedMaterials=[land/spot_free]");
    }

    /// <summary>What changes its material with each land's owner.</summary>
    private void AddLandLights(TreeWriter tree, string material, Func<Land, IEnumerable<string>> lampsOf)
    {
        IEnumerable<string> lights = _lands.Select(land =>
            $"(stageLand=/LandList/Land{land.Letter} spotlightMeshArray=[{string.Join(", ", lampsOf(land))}])");
        tree.Line(2, "+ KyStageSpotlightMaterialChange").Line(4, $"changeMaterialOran = {material}_free")
            .Line(4, $"changeMaterialBlue = {material}_blue").Line(4, $"changeMaterialRed = {material}_red")
            .Line(4, $"stageSpotlightArray = [{string.Join(", ", lights)}]");
    }

    private void AddGimmicks(TreeWriter tree)
    {
        AddFloors(tree);
        AddWalls(tree);
        AddRoofs(tree);
        AddWarps(tree);
        AddTitans(tree);
        AddLamps(tree);
        if (arena.Belts.Count > 0) tree.Line(1, "Belts");
        foreach ((int i, Arena.Belt belt) in arena.Belts.Index())
            tree.Line(2, $"{i + 1} layer BulletObj tag \"BeltConveyor\"{At(belt.Place)}{Turn(belt.Yaw)} | BoxCollider IsTrigger=true Size={Size(belt.Size)}"
                + $" | KyBeltConveyor m_moveSpeed={Number(belt.Speed)} | NavCurrent Speed={Number(belt.Speed)} Size={Size(belt.Size)}");
    }

    private void AddTitans(TreeWriter tree)
    {
        if (arena.Titans.Count == 0) return;
        tree.Line(1, "Titans | KyStageTitanController" + (arena.Titans.Count > 1 ? " m_titanZazo=1 m_titanVuvod=2" : " m_titanZazo=1"));
        foreach ((int i, Vector3 place) in arena.Titans.Index())
        {
            tree.Line(2, $"{i + 1} < battle/titan/StrawGiant{At(place)}");
            if (i > 0) tree.Line(3, "+ KyStageTitan m_titanId=VUVOD").Line(3, "+ TitanRound m_start=0.5");
            // They follow it about, but don't turn with it.
            tree.Line(2, $"Crows{i + 1}{At(place)} | KyConstrainObject SourceObject=/Titans/{i + 1}"
                    + " constrainRotation=false constrainScale=false offsetPosition=(0,11,0)")
                .Line(3, "Flock | MeshRenderer Mesh=crows SharedMaterials=[stage_village] | KyRotateThis m_rotSpeedY=-38");
        }
    }

    private void AddLamps(TreeWriter tree)
    {
        if (!arena.HasLandLamps) return;
        tree.Line(1, "Lamps");
        AddLandLights(tree, "land/key", static land => [$"/Lamps/{land.Letter}"]);
        foreach (Land land in _lands)
            tree.Line(2, $"{land.Letter}{At(land.Place)} | MeshRenderer Mesh=land_lamps SharedMaterials=[land/key_free]");
    }

    private void AddWalls(TreeWriter tree)
    {
        if (arena.Walls.Count > 0) tree.Line(1, "Walls");
        foreach ((int i, Arena.RisingWall wall) in arena.Walls.Index())
            tree.Line(2, $"Wall{i + 1} < battle/wall/{(wall.IsRed ? "Red" : "Blue")}{At(wall.Place)}{Turn(wall.Yaw)}");
        foreach (IGrouping<int, (int Index, Arena.RisingWall Wall)> ofLand in arena.Walls.Index().GroupBy(static wall => wall.Item.LandId))
        {
            string Names(bool isRed) => string.Join(", ", ofLand.Where(wall => wall.Wall.IsRed == isRed).Select(static wall => $"/Walls/Wall{wall.Index + 1}"));
            tree.Line(2, $"OfLand{ofLand.Key}").Line(3, $"+ KyStageLandGimmickWall stageLand=/LandList/Land{(char)('A' + ofLand.Key - 11)}")
                .Line(5, $"gimmickWallBlueList = [{Names(isRed: false)}]").Line(5, $"gimmickWallRedList = [{Names(isRed: true)}]");
        }
    }

    /// <summary>A skill that looks down from above hides them, and aims through them.</summary>
    private void AddRoofs(TreeWriter tree)
    {
        if (arena.Roofs.Count == 0) return;
        tree.Line(1, "Roofs");
        foreach ((int i, Arena.ClothRoof roof) in arena.Roofs.Index())
            tree.Line(2, $"{i + 1} layer StageColliderNoHitHero tag \"Roof\"{At(roof.Place)}{Turn(roof.Yaw)}{Shown($"roof{i + 1}", Surface.Things)}"
                + $" | BoxCollider Size={Size(roof.Size)}");
    }

    private void AddWarps(TreeWriter tree)
    {
        if (arena.Chimneys.Count == 0) return;
        tree.Line(1, "Warps");
        foreach (Arena.Chimney chimney in arena.Chimneys)
        {
            tree.Line(2, $"{chimney.Id}{At(chimney.Place + new Vector3(0, 0.1f, 0))}{Turn(chimney.Yaw)} | SphereCollider IsTrigger=true Radius=1.1"
                + $" | KyStageWarpArea m_AreaId={chimney.Id} m_DestinationId={chimney.To}"
                + $" | NavLink End=/Warps/{chimney.To} BothWays=false Length=2 Area=2");
            tree.Line(3, "Glow < battle/warp/Glow");
        }
    }

    /// <summary>Both sides of a floor go by one animator. What heroes stand on lies below the solid ground, where paths are found.</summary>
    private void AddFloors(TreeWriter tree)
    {
        if (arena.Floors.Count == 0) return;
        tree.Line(1, "Floors | KyStageFallingFloorsIdSetter");
        foreach ((int i, Arena.LooseFloor floor) in arena.Floors.Index())
        {
            string Number0(string time, float usual) => Number(floor.Line.Number(time, usual));
            float piece = floor.Length / Arena.FloorPieces;
            string[][] places = [.. floor.Sides.Select(side => Enumerable.Range(0, Arena.FloorPieces)
                .Select(number => Size(PointOn(side, 0, floor.Length / 2 - (number + 0.5f) * piece))).ToArray())];
            tree.Line(2, $"Floor{i + 1} < battle/floor/Floor").Line(3, "+ KyStageLandFallingFloor")
                .Line(5, $"startFallTime = {Number0("first", 30)}").Line(5, $"fallingTime = {Number0("open", 10)}")
                .Line(5, $"nextFallTime = {Number0("closed", 40)}")
                .Line(5, $"fallingFloorBluePosList = [{string.Join(", ", places[0])}]")
                .Line(5, $"fallingFloorRedPosList = [{string.Join(", ", places[^1])}]");
            foreach ((int side, string team) in s_teams.Select(static team => (team.Group - 1, team.Name)).Take(floor.Sides.Count))
            {
                string field = team.ToLowerInvariant();
                tree.Line(5, $"{field}FloorCollider = /Solid/Floor{team}{i + 1}").Line(5, $"{field}FloorObstacle = /Solid/Gap{team}{i + 1}");
            }
            foreach ((int side, string team) in s_teams.Select(static team => (team.Group - 1, team.Name)).Take(floor.Sides.Count))
            {
                (Vector3 Place, float Yaw) where = floor.Sides[side];
                for (int number = 0; number < Arena.FloorPieces; number++)
                    tree.Line(3, $"{team}{number + 1}{At(PointOn(where, 0, floor.Length / 2 - (number + 0.5f) * piece))}{Turn(where.Yaw)}")
                        .Line(4, $"Plate{Shown($"floor{i + 1}", Surface.Things)}");
                tree.Line(3, $"Signal{team}{At(PointOn(where, -floor.Width / 2 - 0.7f, -floor.Length / 2 - 0.6f))}{Turn(where.Yaw + 180)}");
            }
        }
    }

    /// <param name="isGame">it will fall</param>
    private void AddLooseGround(TreeWriter tree, bool isGame)
    {
        foreach ((int i, Arena.LooseFloor floor) in arena.Floors.Index())
            foreach ((int side, string team) in s_teams.Select(static team => (team.Group - 1, team.Name)).Take(floor.Sides.Count))
            {
                (Vector3 Place, float Yaw) where = floor.Sides[side];
                var size = new Vector3(floor.Width, 0.6f, floor.Length);
                var middle = new Vector3(0, -0.3f, floor.Length / 2);
                tree.Line(2, $"Floor{team}{i + 1}{At(PointOn(where, 0, -floor.Length / 2))}{Turn(where.Yaw)}"
                    + $" | BoxCollider Size={Size(size)} Center={Size(middle)}"
                    + (isGame ? $" | NavCurrent Size={Size(size with { Y = 3 })} Center={Size(middle)}" : ""));
                if (!isGame) continue;
                tree.Line(2, $"Gap{team}{i + 1}{At(PointOn(where, 0, floor.Length / 2))}{Turn(where.Yaw + 180)} off"
                    + $" | NavObstacle Size={Size(size with { Y = 3 })} Center={Size(new Vector3(0, 0, floor.Length / 2))}");
            }
    }

    /// <summary>So far to the right of a place's middle, and ahead of it.</summary>
    private static Vector3 PointOn((Vector3 Place, float Yaw) where, float aside, float ahead) =>
        where.Place + Vector3.Transform(new Vector3(aside, 0, ahead), Maths.Euler(0, where.Yaw, 0));
}
