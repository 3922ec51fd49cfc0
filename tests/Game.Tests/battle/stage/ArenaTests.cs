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
    public void An_arena_is_drawn_by_cheap_shaders_while_the_quality_is_low()
    {
        using var duel = new StageDuel();
        MeshRenderer[] parts = StageDuel.Stage.GetComponentsInChildren<MeshRenderer>(includeInactive: true);
        bool HasInk() =>
            parts.Any(static part => part.SharedMaterials.Any(static material => material != null && material.Shader == Shader.Stage));
        KyConfigParam.QualityLevel = 3;
        Assert.That(HasInk(), Is.True);
        KyConfigParam.QualityLevel = 2;
        Assert.That(HasInk(), Is.False);
    }

    [Test]
    public void Every_arena_has_the_cameras_that_present_its_teams()
    {
        using var duel = new StageDuel();
        using var content = new WholeContent();
        List<KyMasterDataArenaStageInfoRecord> arenas = KyMasterDataArenaStageInfo.Instance.GetRecordList();
        Assert.That(arenas.Select(static arena => arena.file), Is.SupersetOf(Arenas));
        foreach (KyMasterDataArenaStageInfoRecord arena in arenas)
            foreach (string clip in new[] { arena.CameraAnimationNameBlue, arena.CameraAnimationNameRed, arena.CameraEventAnimationName })
                Assert.That(Resources.Load<AnimationClip>(clip), Is.Not.Null, $"{arena.name}: {clip}");
    }

    [TestCase(MASTER_HERO_ID.PJ00, true, false)]
    [TestCase(MASTER_HERO_ID.LR00, false, true)]
    [TestCase(MASTER_HERO_ID.BA00, false, false)]
    public void Fireworks_greet_every_winner_and_petals_those_who_are_at_home(MASTER_HERO_ID winner, bool isHome, bool isOrchard)
    {
        using var duel = new StageDuel();
        bool IsShown(string name) => StageDuel.Stage.Transform.Find(name)!.SceneObject.ActiveInHierarchy;
        Assert.That(IsShown("Fireworks"), Is.False);

        StageDuel.Stage.NotifySequenceResult((int)EGroupId.Blue, (int)winner, KyBattlePlayerManager.GetBattlePlayerOwnerUserId());
        Assert.That((IsShown("Fireworks"), IsShown("Party/Home"), IsShown("Party/Orchard")), Is.EqualTo((true, isHome, isOrchard)));
    }

    [Test]
    public void The_kiln_yard_is_seen_through_its_own_colours()
    {
        using var duel = new StageDuel(arena: "st06");
        ColorTable table = KyBattleController.GetPlayerCamera()!.GetComponent<ColorTable>()!;
        Assert.That((table.Enabled, table.Blend, table.Texture != null), Is.EqualTo((true, 0.6f, true)));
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
            NavMesh.CalculatePath(start, key + (start - key with { Y = start.Y }).Normalized() * land.m_captureArea!.Radius,
                ~(1 << NavMesh.AreaFromName("Jump")), path);
            Assert.That(path.Status, Is.EqualTo(PathStatus.Complete), $"from seat {seat} of {group} to land {land.LandId}");
            return path.Length;
        }
    }
}
