namespace Game.Tests;

/// <summary>What scenes hand to one another.</summary>
public sealed class GameStatusTests
{
    private TableStage _stage = null!;

    [SetUp]
    public void Begin() => _stage = new TableStage();

    [TearDown]
    public void End() => _stage.Dispose();

    private static KyGameStatus Start() => new SceneObject("Status").AddComponent<KyGameStatus>();

    [TestCase(1080, 1920, 0, 0.5f, 0.5f)]
    [TestCase(640, 960, 0, 0.75f, 1f)]
    [TestCase(1080, 1920, 1, 0.25f, 0.25f)]
    [TestCase(1080, 1920, 3, 0.5f, 0.5f)]
    [TestCase(1080, 1920, 5, 0.75f, 0.75f)]
    [TestCase(1080, 1920, 9, 0.75f, 0.75f)]
    [TestCase(540, 960, 1, 0.25f, 0.5f)]
    [TestCase(1280, 720, 2, 0.5f, 0.75f)]
    [TestCase(1440, 2560, 2, 0.5f, 0.5f)]
    public void Scenes_are_drawn_smaller_than_the_window_unless_that_is_small(int width, int height, int quality, float rate, float scale)
    {
        Application.SetScreen(width, height);
        KyGameStatus status = Start();
        status.SceneObject.AddComponent<KyConfigParam>();
        KyConfigParam.QualityLevel = quality;
        if (quality > 0) KyGameStatus.SetResolution();
        Assert.That((status.WidthRate, status.HeightRate, Pictures.Scale, Application.Screen), Is.EqualTo((rate, rate, scale, (width, height))));
    }

    [TestCase(540, 960, 1f)]
    [TestCase(2560, 1440, 0.5f)]
    public void They_follow_a_window_whose_size_is_changed(int width, int height, float scale)
    {
        foreach ((int, int) start in ((int, int)[])[(540, 960), (1920, 1080)])
        {
            Application.SetScreen(start.Item1, start.Item2);
            KyGameStatus status = Start();
            KyGameStatus.SetResolution();
            Application.SetScreen(width, height);
            _stage.Step();
            Assert.That(Pictures.Scale, Is.EqualTo(scale), $"begun at {start}");
            EngineObject.DestroyNow(status.SceneObject);
        }
    }

    [Test]
    public void Version_is_read_once()
    {
        KyGameStatus status = Start();
        status.Version = "1.23.4";
        List<int> version = status.GetVersion();
        status.Version = "2.0.0";
        Assert.That(version, Is.EqualTo(new[] { 1, 23, 4 }));
        Assert.That(status.GetVersion(), Is.SameAs(version));
    }

    [TestCase("c", "a")]
    [TestCase("a", "b")]
    [TestCase("unknown", "a")]
    public void Next_replay_is_the_one_below_that_can_be_played(string last, string next)
    {
        structure.BattleReplayInfo Replay(string id, params float[] rules)
        {
            var replay = new structure.BattleReplayInfo { battleId = id, isCustom = rules.Length > 0 };
            replay.ruleValues.AddRange(rules);
            return replay;
        }

        KyGameStatus status = Start();
        status.AddReplayBattleInfo([Replay("a"), Replay("too long", 0, 0, 181), Replay("b", 0, 0, 180), Replay("c", 200, 200)]);
        Assert.That(status.UpdateNextBattleInfo(last));
        Assert.That(status.replayGame!.replayInfo.battleId, Is.EqualTo(next));
        status.ClearReplayBattleInfo();
        status.AddReplayBattleInfo([Replay("too long", 0, 0, 181)]);
        Assert.That((status.UpdateNextBattleInfo(last), status.UpdateNextBattleInfo("")), Is.EqualTo((false, false)));
    }

    [Test]
    public void Battles_get_a_copy_of_the_rules()
    {
        KyGameStatus status = Start();
        (status.customRuleValue[0], status.customRuleValue[10]) = (3.9f, 1);
        KyGameStatus.ApplyCustomRule();
        KyGameStatus.ResetHomeCustomRule();
        Assert.That((status.customRule!.cardLevelMin, status.customRule.isInvalidMedalEffect, status.customRuleValue[0]), Is.EqualTo((3, true, 0f)));
        KyGameStatus.ResetBattleCustomRule();
        Assert.That(status.customRule.cardLevelMin, Is.Zero);
    }

    [Test]
    public void Restricted_spectators_belong_to_the_team_that_they_may_watch()
    {
        static structure.Player Player(int id) => new() { user = new structure.User { userId = id } };
        KyGameStatus status = Start();
        KyGameStatus.BattleRoom Room(List<int>? watched) => new("battle", 1, 1, 1, 1, 1, [Player(1), Player(2)], [Player(3)], [], common.BattleType.BATTLE_TYPE_CUSTOM, 0, watched);
        status.m_battleMode = KyGameStatus.EBattleMode.Spectate;
        status.battleRoom = Room(null);
        Assert.That(KyGameStatus.IsRestrictionSpetate(), Is.False);
        status.battleRoom = Room([]);
        Assert.That((KyGameStatus.IsRestrictionSpetate(), KyGameStatus.IsRestrictionSpetateSameTeam(1)), Is.EqualTo((true, false)));
        status.battleRoom = Room([1]);
        Assert.That((KyGameStatus.IsRestrictionSpetateSameTeam(2), KyGameStatus.IsRestrictionSpetateSameTeam(3)), Is.EqualTo((true, false)));
        Assert.That(KyGameUtility.IsCustomBattle());
    }

    [Test]
    public void Servers_name_becomes_an_address_without_holding_up_the_frame()
    {
        KyGameStatus status = Start();
        status.HostName = "127.0.0.1";
        Assert.That(status.ServerAddress, Is.Empty);
        _stage.Step();
        Assert.That(status.ServerAddress, Is.EqualTo("127.0.0.1"));
        status.HostName = "no name at all";
        Assert.That(status.ServerAddress, Is.Empty);
        _stage.Step();
        Assert.That(status.ServerAddress, Is.Empty);
    }
}
