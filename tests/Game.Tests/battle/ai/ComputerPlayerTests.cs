using Boot;

namespace Game.Tests;

/// <summary>Short matches of six computer players.</summary>
public sealed class ComputerPlayerTests
{
    private const int Seconds = 50;

    private BattleStage _stage = null!;

    [SetUp]
    public void Begin()
    {
        _stage = new BattleStage();
        _stage.Start(new DirectBattle(null));
    }

    [TearDown]
    public void End() => _stage.Dispose();

    [Test]
    public void Beginners_beat_a_team_that_stands_still()
    {
        var match = new ComputerMatch(_stage, seed: 2, ComputerMatch.StandsStill, redLevel: 1, Seconds);
        match.PlayToEnd();
        Assert.That(match.BlueLands, Is.Zero);
        Assert.That(match.RedLands, Is.GreaterThanOrEqualTo(2));
    }

    [Test]
    public void They_take_all_lands_and_fight_and_the_same_seed_plays_the_same_match()
    {
        string first = Play(out int lands, out float lostLife);
        Assert.That(lands, Is.EqualTo(_stage.Lands.Count));
        Assert.That(lostLife, Is.Positive);
        Assert.That(Play(out _, out _), Is.EqualTo(first));
    }

    [Test]
    public void They_take_no_land_for_the_hero_of_the_player_who_has_its_id()
    {
        _ = new ComputerMatch(_stage, seed: 1, blueLevel: 3, redLevel: 3, Seconds);
        KyStageLand land = _stage.Lands.First(static land => KyBattlePlayerManager.GetBattlePlayerByUserId(land.Id) != null);
        Assert.That(land.Player(), Is.Null);
        Assert.That(KyBattlePlayerManager.GetBattlePlayerByUserId(land.Id)!.Plays(land), Is.False);
    }

    /// <summary>Of five lands blue has its home alone.</summary>
    [TestCase(90, 75, false, TestName = "The last guard goes out when nobody is near")]
    [TestCase(90, 20, true, TestName = "The last guard stays while an enemy is near")]
    [TestCase(25, 20, false, TestName = "The last guard goes out when the time runs out")]
    public void Guard(int seconds, float enemysDistance, bool staysHome)
    {
        _stage.Start(new DirectBattle(1) { Seed = 1 }, friends: [], enemies: [new Bot("du00", 1)], seconds);
        KyBattleHeroControl own = _stage.Own, enemy = _stage.Enemies[0];
        enemy.SetIsBattleHeroAiEnable(false);
        Transform start = KyBattleController.GetRespawnPoint((int)EGroupId.Blue, 1)!;
        KyStageLand home = _stage.Lands.MinBy(land => System.Numerics.Vector3.Distance(land.Transform.Position, start.Position))!;
        _stage.Capture(EGroupId.Blue, home);
        _stage.Capture(EGroupId.Red, _stage.Lands.Where(land => land != home));
        NavMesh.SamplePosition(home.Transform.Position + start.Forward * enemysDistance, out System.Numerics.Vector3 place, 10);
        enemy.Warp(place, System.Numerics.Quaternion.Identity, true);
        own.GetComponent<BehaviorTree>()!.SetVariableValue("I_AI_LEVEL", 4);
        _stage.AutoPlay();
        _stage.Wait(3);
        Assert.That(own.TargetObj == home, Is.EqualTo(staysHome), $"goes for {(own.TargetObj == null ? "nobody" : own.TargetObj!.Name)}");
    }

    /// <summary>Of five lands red has three. The hero stands before red's home, which nobody guards.</summary>
    [TestCase(120, 10, false)]
    [TestCase(300, 10, false)]
    [TestCase(300, 70, true)]
    public void In_the_first_minute_they_leave_the_opponents_home_alone(int length, int passed, bool goesThere)
    {
        _stage.Start(new DirectBattle(1) { Seed = 1 }, friends: [], enemies: [new Bot("du00", 1)], length);
        KyBattleHeroControl own = _stage.Own;
        _stage.Enemies[0].SetIsBattleHeroAiEnable(false);
        KyStageLand[] lands = [.. _stage.Lands.OrderByDescending(static land => land.LandId)];
        _stage.Capture(EGroupId.Red, lands[..3]);
        _stage.Capture(EGroupId.Blue, lands[3..]);
        NavMesh.SamplePosition(lands[0].Transform.Position * 0.6f, out System.Numerics.Vector3 place, 10);
        own.Warp(place, System.Numerics.Quaternion.Identity, true);
        ((KyBattleManagerSingle)_stage.Manager).UpdateGameTimer(passed);
        own.GetComponent<BehaviorTree>()!.SetVariableValue("I_AI_LEVEL", 4);
        _stage.AutoPlay();
        _stage.Wait(3);
        Assert.That(own.TargetObj, Is.SameAs(lands[goesThere ? 0 : 2]));
    }

    /// <summary>Of five lands blue has three, and no enemy comes near.</summary>
    [TestCase(100)]
    [TestCase(20)]
    public void Who_leads_stands_nowhere_for_long(int lifePercent)
    {
        _stage.Start(new DirectBattle(1) { Seed = 1 }, friends: [], enemies: [new Bot("du00", 1)], 90);
        KyBattleHeroControl own = _stage.Own;
        _stage.Enemies[0].SetIsBattleHeroAiEnable(false);
        _stage.Capture(EGroupId.Blue, _stage.Lands.Take(3));
        _stage.Capture(EGroupId.Red, _stage.Lands.Skip(3));
        own.GetComponent<BehaviorTree>()!.SetVariableValue("I_AI_LEVEL", 4);
        own.Hero.SetHp(own.Hero.MaxHp * lifePercent / 100);
        _stage.AutoPlay();
        System.Numerics.Vector3 place = own.Transform.Position;
        for (int second = 0, secondsAtRest = 0; second < 60; second++)
        {
            _stage.Wait(1);
            bool takesLand = KyBattleUtility.IsInArea(own.Hero, EGroupId.Blue, aIsGroupIdReverse: true);
            bool isAtRest = System.Numerics.Vector3.Distance(own.Transform.Position, place) < 1 && !takesLand;
            secondsAtRest = isAtRest ? secondsAtRest + 1 : 0;
            if (!isAtRest) place = own.Transform.Position;
            Assert.That(secondsAtRest, Is.LessThan(8), $"at {place:0.0} after {second} s");
        }
    }

    [TestCase("st06", -5, 1.2f, -14.6f)]
    [TestCase("st01", 4.6f, 2.7f, -36.2f)]
    [TestCase("st03", -21, 2.3f, -26.6f)]
    [TestCase("st03", 6.2f, 3.2f, 41.4f)]
    public void They_get_down_from_crates_and_ledges(string arena, float x, float y, float z)
    {
        _stage.Start(new DirectBattle(1) { Seed = 1, Arena = arena }, friends: [], enemies: [new Bot("du00", 1)], 90);
        KyBattleHeroControl own = _stage.Own;
        _stage.Enemies[0].SetIsBattleHeroAiEnable(false);
        own.GetComponent<BehaviorTree>()!.SetVariableValue("I_AI_LEVEL", 4);
        _stage.AutoPlay();
        foreach (KyStageLand land in _stage.Lands)
        {
            _stage.Capture(EGroupId.Blue, _stage.Lands.Where(other => other != land));
            _stage.Capture(EGroupId.Red, land);
            var place = new System.Numerics.Vector3(x, y + 0.05f, z);
            own.Warp(place, System.Numerics.Quaternion.Identity, true);
            _stage.Wait(5);
            Assert.That(System.Numerics.Vector3.Distance(own.Transform.Position, place), Is.GreaterThan(2), $"on the way to {land.Name}");
        }
    }

    [Test]
    public void A_cure_waits_for_an_ailment()
    {
        _stage.Start(new DirectBattle(1) { Seed = 1, Cards = [310013, 220014, 100001, 110001] }, friends: [], enemies: [new Bot("du00", 1)], 90);
        KyBattleHeroControl own = _stage.Own;
        _stage.Enemies[0].SetIsBattleHeroAiEnable(false);
        own.GetComponent<BehaviorTree>()!.SetVariableValue("I_AI_LEVEL", 4);
        own.Hero.SetHp(own.Hero.MaxHp / 3);
        _stage.AutoPlay();
        _stage.Wait(4);
        Assert.That(own.BattlePlayer.m_battlePlayerScore.ToBattleScoreStructure().cardSkillCount, Is.Zero);
        Duel.Give(own, MASTER_CARD_ID.SKILL_DOWN_ATTACK, 20, 0.8f, _stage.Enemies[0]);
        _stage.Until(() => !own.Hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_DOWN_ATTACK), "it is cured", 5);
    }

    /// <summary>A player's buttons are gone meanwhile, too.</summary>
    [Test]
    public void Whoever_the_jack_throws_home_plays_nothing_in_the_air()
    {
        _stage.Start(new DirectBattle(1) { Seed = 1, Cards = [300014, 110011, 100001, 110001] }, friends: [], enemies: [new Bot("du00", 1)], 90);
        KyBattleHeroControl own = _stage.Own;
        own.Warp(_stage.Lands[_stage.Lands.Count / 2].Transform.Position, System.Numerics.Quaternion.Identity, true);
        _stage.Wait(2);
        own.SkillAttack(0);
        _stage.Until(() => own.IsPenetrateWall, "it is thrown home");
        own.GetComponent<BehaviorTree>()!.SetVariableValue("I_AI_LEVEL", 4);
        _stage.AutoPlay();
        _stage.Until(() => !own.IsPenetrateWall, "it is there");
        Assert.That(own.BattlePlayer.m_battlePlayerScore.ToBattleScoreStructure().cardSkillCount, Is.EqualTo(1));
    }

    /// <returns>where everybody stands in the end, and with how much life</returns>
    private string Play(out int lands, out float lostLife)
    {
        var match = new ComputerMatch(_stage, seed: 1, blueLevel: 3, redLevel: 3, Seconds);
        _stage.Wait(Seconds - 5);
        lands = match.BlueLands + match.RedLands;
        lostLife = _stage.Heroes.Sum(static control => control.Hero.MaxHp - control.Hero.Hp);
        return string.Join(", ", _stage.Heroes.Select(static control => $"{control.Transform.Position:0.00} {control.Hero.Hp}"));
    }
}
