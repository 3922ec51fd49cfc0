namespace Engine;

/// <summary>The ground that agents walk on: all surfaces that are built, with their links and obstacles.</summary>
public static class NavMesh
{
    internal const int NotWalkable = 1;
    private static readonly string[] s_areas = ["Walkable", "Not Walkable", "Jump", "Fly"];
    private static readonly List<(NavGrid Grid, int AgentTypeId)> s_grids = [];
    private static readonly List<NavLink> s_links = [];
    private static readonly List<NavObstacle> s_obstacles = [];

    /// <summary>How many seconds ahead agents keep out of each other's way; 0: they do not.</summary>
    public static float AvoidanceSeconds { get; set; }

    /// <summary>The number of an area, for masks; -1 for an unknown name.</summary>
    public static int AreaFromName(string name) => Array.IndexOf(s_areas, name);

    /// <summary>The nearest point of the mesh, if it lies within the radius.</summary>
    public static bool SamplePosition(Vector3 point, out Vector3 onMesh, float radius, int areaMask = -1)
    {
        TakeChanges();
        onMesh = point;
        float best = float.MaxValue;
        foreach ((NavGrid grid, _) in s_grids)
        {
            if (!grid.Sample(point, radius, areaMask, out Vector3 found) || Vector3.DistanceSquared(found, point) >= best) continue;
            (best, onMesh) = (Vector3.DistanceSquared(found, point), found);
        }
        return best < float.MaxValue;
    }

    /// <summary>False, and an invalid path, when one of the points is off the mesh by more than 1.</summary>
    /// <param name="farthest">the most <see cref="NavPath.Effort"/>: invalid when every way takes more, which a short search tells</param>
    public static bool CalculatePath(Vector3 from, Vector3 to, int areaMask, NavPath path, float farthest = float.MaxValue)
    {
        TakeChanges();
        for (int i = s_grids.Count - 1; i >= 0; i--)
            if (s_grids[i].Grid.FindPath(from, to, areaMask, path, farthest: farthest)) return true;
        path.Clear(PathStatus.Invalid);
        return false;
    }

    internal static NavGrid? GridOf(int agentTypeId)
    {
        for (int i = s_grids.Count - 1; i >= 0; i--)
            if (s_grids[i].AgentTypeId == agentTypeId) return s_grids[i].Grid;
        return null;
    }

    internal static NavGrid? Newest => s_grids.Count > 0 ? s_grids[^1].Grid : null;

    internal static void Add(NavGrid grid, int agentTypeId)
    {
        s_grids.Add((grid, agentTypeId));
        foreach (NavLink link in s_links) link.Join(grid);
        foreach (NavObstacle obstacle in s_obstacles) obstacle.Cut(grid);
    }

    internal static void Remove(NavGrid grid)
    {
        s_grids.RemoveAll(g => g.Grid == grid);
        foreach (NavLink link in s_links) link.Leave(grid);
    }

    internal static void Add(NavLink link)
    {
        s_links.Add(link);
        foreach ((NavGrid grid, _) in s_grids) link.Join(grid);
    }

    internal static void Remove(NavLink link)
    {
        s_links.Remove(link);
        foreach ((NavGrid grid, _) in s_grids) link.Leave(grid);
    }

    internal static void Add(NavObstacle obstacle) => s_obstacles.Add(obstacle);
    internal static void Remove(NavObstacle obstacle) => s_obstacles.Remove(obstacle);

    internal static void Carve(Vector3 center, Vector3 size, float yaw, bool isCut)
    {
        foreach ((NavGrid grid, _) in s_grids) grid.Carve(center, size, yaw, isCut);
    }

    /// <summary>Obstacles that were moved cut elsewhere.</summary>
    internal static void TakeChanges()
    {
        foreach (NavObstacle obstacle in s_obstacles) obstacle.Follow();
    }

    internal static void Reset()
    {
        s_grids.Clear();
        s_links.Clear();
        s_obstacles.Clear();
        NavCurrent.Reset();
        AvoidanceSeconds = 0;
        NavAgent.Reset();
    }
}
