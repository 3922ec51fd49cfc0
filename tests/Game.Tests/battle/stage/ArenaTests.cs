using System.Numerics;

namespace Game.Tests;

public sealed class ArenaTests
{
    public static string[] Arenas => ["st01", "st02", "st03", "st04", "st05", "st06", "st07", "st08"];

    [TestCaseSource(nameof(Arenas))]
    public void Both_teams_reach_every_key_by_equally_long_ways(string arena)
    {
        using var duel = new StageDuel(arena: arena);
        for (int seat = 1; seat <= KyBattleController.GetRespawnPointList((int)EGroupId.Blue)!.Count; seat++)
        {
            float[] blue = WaysToKeys(duel, EGroupId.Blue, seat), red = WaysToKeys(duel, EGroupId.Red, seat);
            Assert.That(blue, Is.Not.Empty.And.EqualTo(red).Within(2).Percent);
        }
    }

    [TestCaseSource(nameof(Arenas))]
    public void No_land_grows_over_another_or_over_the_place_where_a_team_appears(string arena)
    {
        using var duel = new StageDuel(arena: arena);
        foreach (KyStageLand land in duel.Battle.Lands)
        {
            float Apart(Transform other) => Vector3.Distance(other.Position, land.Transform.Position);
            foreach (KyStageLand other in duel.Battle.Lands.Where(other => other != land))
                Assert.That(Apart(other.Transform), Is.GreaterThan(land.MaxAreaSize + other.MaxAreaSize));
            Assert.That(Apart(KyBattleController.GetRespawnPoint((int)EGroupId.Blue, 1)!), Is.GreaterThan(land.MaxAreaSize));
            Assert.That(Apart(KyBattleController.GetRespawnPoint((int)EGroupId.Red, 1)!), Is.GreaterThan(land.MaxAreaSize));
        }
    }

    [Test]
    public void Every_arena_has_the_cameras_that_present_its_teams()
    {
        using var duel = new StageDuel();
        List<KyMasterDataArenaStageInfoRecord> arenas = KyMasterDataArenaStageInfo.Instance.GetRecordList();
        Assert.That(arenas.Select(static arena => arena.file), Is.SupersetOf(Arenas));
        foreach (KyMasterDataArenaStageInfoRecord arena in arenas)
            foreach (string clip in new[] { arena.CameraAnimationNameBlue, arena.CameraAnimationNameRed, arena.CameraEventAnimationName })
                Assert.That(Resources.Load<AnimationClip>(clip), Is.Not.Null, $"{arena.name}: {clip}");
    }

    /// <summary>On foot, the shortest first.</summary>
    private static float[] WaysToKeys(StageDuel duel, EGroupId group, int seat)
    {
        Vector3 start = KyBattleController.GetRespawnPoint((int)group, seat)!.Position;
        return [.. duel.Battle.Lands.Select(WayTo).Order()];

        float WayTo(KyStageLand land)
        {
            Vector3 key = land.Transform.Position;
            var path = new NavPath();
            NavMesh.CalculatePath(start, key + (start - key with { Y = start.Y }).Normalized() * land.m_captureArea!.Radius, ~(1 << NavMesh.AreaFromName("Jump")), path);
            Assert.That(path.Status, Is.EqualTo(PathStatus.Complete), $"from seat {seat} of {group} to land {land.LandId}");
            return path.Length;
        }
    }
}
