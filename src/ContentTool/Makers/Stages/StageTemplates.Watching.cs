using static Vandrix.ContentTool.TreeWriter;

namespace Vandrix.ContentTool;

/// <summary>What a stage has for those who only watch: the places of the live camera, and its looks on the table.</summary>
internal sealed partial class StageTemplates
{
    /// <summary>Within so many metres of a land, its cameras film a hero.</summary>
    private const float LiveReach = 19;

    /// <summary>From a land, as blue sees it: behind the team's shoulder, which is preferred, and ahead of it.</summary>
    private static readonly (Vector3 Offset, int Priority)[] s_liveSpots = [(new(7, 8, -11), 110), (new(-8, 10, 10), 100)];

    private void AddWatching(TreeWriter tree)
    {
        foreach ((int group, string team) in s_teams)
        {
            tree.Line(1, $"LiveSetting/{team}");
            float side = group == (int)EGroupId.Blue ? 1 : -1;
            foreach (Land land in _lands)
                foreach ((int i, (Vector3 offset, int priority)) in s_liveSpots.Index())
                    AddLiveSpot(tree, team, $"{land.Letter}{i + 1}", land.Place, offset * new Vector3(side, 1, side), priority);
        }
        tree.Line(1, $"Silhouette | MeshRenderer Mesh={name}/solid");

        // A model on a table has no horizon.
        IEnumerable<string> distant = arena.Pieces.Keys.Index()
            .Where(static piece => piece.Item.Item1 is Surface.Far or Surface.Clouds)
            .Select(static piece => $"StageRoot/{piece.Item.Item1}{piece.Index + 1}");
        tree.Line(1, $"+ KyBattleFxArObject NormalObjects=[{string.Join(", ", distant)}]");
    }

    private static void AddLiveSpot(TreeWriter tree, string team, string spot, Vector3 land, Vector3 offset, int priority)
    {
        float yaw = MathF.Atan2(-offset.X, -offset.Z) * Maths.RadiansToDegrees;
        tree.Line(2, $"Spot{spot}{At(land + offset)}{Turn(yaw)} | KyStageLiveCameraSetting"
            + $" m_setting=(priority={priority} limitRotY=180 limitRotX=85 min_dist=8 max_dist=30 min_fov=26 max_fov=62)");
        tree.Line(3, $"Area layer LiveArea{At(new Vector3(0, -offset.Y, (offset with { Y = 0 }).Length()))}"
            + $" | SphereCollider IsTrigger=true Radius={Number(LiveReach)}"
            + $" | KyStageLiveArea m_linkSetting=/LiveSetting/{team}/Spot{spot}");
    }
}
