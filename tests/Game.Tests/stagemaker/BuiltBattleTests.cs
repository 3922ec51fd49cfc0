using System.Numerics;
using Boot;
using Engine;
using Vandrix;

namespace Game.Tests;

/// <summary>Battles on stages of pieces: those with which players begin, and one that holds as much as a stage may.</summary>
internal sealed class BuiltBattleTests
{
    private const float BesideTheStone = 1.5f;

    private BattleStage _stage = null!;

    [OneTimeSetUp]
    public void Begin()
    {
        _stage = new BattleStage();
        _stage.Start(new DirectBattle(null));           // brings the tables
    }

    [OneTimeTearDown]
    public void End() => _stage.Dispose();

    [TestCase("harbour", 5)]
    [TestCase("terraces", 5)]
    [TestCase("quay", 5)]
    [TestCase("pond", 5)]
    [TestCase(BuiltStages.Full, 7)]
    [TestCase(BuiltStages.Slopes, 4)]
    public void Both_teams_start_where_the_builder_wants_and_reach_every_land(string name, int lands)
    {
        (KyStageMakerStageSaveData built, _) = BuiltStages.Find(name)!.Value;
        Assert.That(KyStageMakerStageDataChecker.CanPublish(built), Is.EqualTo(KyStageMakerStageDataChecker.CheckResult.Ok));
        _ = new ComputerMatch(_stage, seed: 1, ComputerMatch.StandsStill, ComputerMatch.StandsStill, arena: name);
        Assert.That(_stage.Lands, Has.Count.EqualTo(lands));

        var path = new NavPath();
        foreach (EGroupId team in (ReadOnlySpan<EGroupId>)[EGroupId.Blue, EGroupId.Red])
        {
            int start = (int)(team == EGroupId.Blue ? MASTER_STAGEMAKER_ID.ITEM_RESPAWN_BLUE : MASTER_STAGEMAKER_ID.ITEM_RESPAWN_RED);
            Vector3 wanted = KyStageMakerBuildManager.GridToWorldPos(built.stageItem.Single(item => item.stageItemMastId == start).gpos);
            foreach (KyBattleHeroControl hero in _stage.Manager.GetPlayersByGroupId((int)team))
            {
                Assert.That(Vector3.Distance(hero.Transform.Position, wanted), Is.LessThan(2.5f), $"{hero.Name} of {team}");
                foreach (KyStageLand land in _stage.Lands)
                {
                    NavMesh.CalculatePath(hero.Transform.Position, land.Transform.Position + new Vector3(BesideTheStone, 0, 0), -1, path);
                    Assert.That(path.Status, Is.EqualTo(PathStatus.Complete), $"{team} to {land.Name}");
                }
            }
        }
    }

    [Test]
    public void Ways_are_as_long_for_both_teams([Values("harbour", "terraces", "quay", "pond")] string name)
    {
        _ = new ComputerMatch(_stage, seed: 1, ComputerMatch.StandsStill, ComputerMatch.StandsStill, arena: name);
        Assert.That(WaysOf(EGroupId.Blue), Is.EqualTo(WaysOf(EGroupId.Red).Reverse()).Within(1));
    }

    [Test]
    public void Computer_players_do_not_wait_below_a_land_to_which_no_way_leads()
    {
        var match = new ComputerMatch(_stage, seed: 1, 3, 3, seconds: 20, arena: BuiltStages.Pillar);
        Assert.That(_stage.Lands, Has.Count.EqualTo(5));
        HashSet<string> goals = [];
        match.PlayToEnd(() => goals.UnionWith(_stage.Heroes.Select(static hero => hero.TargetObj).OfType<KyStageLand>().Select(static land => land.Name)));
        Assert.That(goals, Is.SupersetOf(new[] { "LandA", "LandD" }).And.No.Member("LandE"));
    }

    [Test]
    public void Five_play_on_a_side_each_from_a_place_of_its_own()
    {
        _ = new ComputerMatch(_stage, seed: 1, ComputerMatch.StandsStill, ComputerMatch.StandsStill, arena: "harbour", teamSize: 5);
        Assert.That(_stage.Heroes, Has.Count.EqualTo(10));
        Transform[] places = [.. Enumerable.Range(1, 5).SelectMany(static number => new[] { 1, 2 }.Select(group => KyBattleController.LoadedStage!.GetRespawnPoint(group, number)!))];
        Assert.That(places.Select(static place => place.Position).Distinct().Count(), Is.EqualTo(10));

        foreach (KyBattleHeroControl enemy in _stage.Enemies) KyBattleGuiDamageDirectionManager.EmitDamage(enemy.UserId);
        Assert.That(KyBattleGuiDamageDirectionManager.Instance.m_damageDirList.Count(static arrow => arrow.m_twTarget.m_goTarget!.ActiveSelf),
            Is.EqualTo(5), "each enemy has its arrow");
    }

    /// <summary>In metres, from where the team starts to each land.</summary>
    private float[] WaysOf(EGroupId team)
    {
        Vector3 start = _stage.Manager.GetPlayersByGroupId((int)team)[0].Transform.Position;
        // The stage looks the same from both ends.
        var beside = new Vector3(team == EGroupId.Blue ? BesideTheStone : -BesideTheStone, 0, 0);
        var path = new NavPath();
        return
        [
            .. _stage.Lands.OrderBy(static land => land.LandId).Select(land =>
            {
                NavMesh.CalculatePath(start, land.Transform.Position + beside, -1, path);
                return path.Length;
            }),
        ];
    }
}
