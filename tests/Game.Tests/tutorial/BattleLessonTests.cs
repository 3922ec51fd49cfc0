using Engine;
using Engine.Testing;
using Main.CacheData;
using structure;
using Vandrix;
using static structure.TutorialId;
using static Vandrix.TEXT_ID_TUTORIAL;

namespace Game.Tests;

/// <summary>The tutorial's battle. The walks play its lessons; here they are entered midway, skipped and misused.</summary>
public sealed class BattleLessonTests
{
    private static readonly TutorialId[] s_sequence =
    [
        TUTORIAL_ID_MOVE, TUTORIAL_ID_ATTACK, TUTORIAL_ID_LAND, TUTORIAL_ID_CAPTURE,
        TUTORIAL_ID_TEAM, TUTORIAL_ID_LVUP, TUTORIAL_ID_SKILL, TUTORIAL_ID_SPATTACK, TUTORIAL_ID_DATACHIP,
    ];

    private static bool IsOver => KyTutorialManager.IsFinished(TUTORIAL_ID_DATACHIP) && !KyBattleTutorialBase.IsValid;

    private static Pupil At(TutorialId lesson)
    {
        var pupil = new Pupil(finished: [.. s_sequence.TakeWhile(id => id != lesson)]);
        pupil.Stage.Until(static () => BattleStage.Find<KyTutorialWindow>() != null, "the lesson begins", 1500);
        return pupil;
    }

    /// <summary>Presses Skip whenever it is there, and closes what is said over the result.</summary>
    private static void SkipToTheEnd(Pupil pupil)
    {
        for (int second = 0; !IsOver; second++)
        {
            List<SceneObject> buttons = ShownObjects.Pressable();
            Assert.That(second, Is.LessThan(90), $"the battle does not end: {string.Join(' ', buttons.Select(static b => b.Name))}");
            SceneObject? next = buttons.Where(static button => button.Name is "SkipButton" or "Ok").MinBy(static button => button.Name == "Ok");
            if (next != null) pupil.Stage.Tap(ShownObjects.MiddleOf(next));
            pupil.Stage.Step(30);
        }
    }

    private static void AssertWonWithOneBox()
    {
        Assert.That(KyBattleController.GetAllPlayer().CountBy(static hero => hero.Hero.GroupId).Select(static team => team.Value),
            Is.EqualTo(new[] { 3, 3 }));
        Assert.That(KyGameTimer.IsStopTime, Is.False);
        Assert.That(KyGameStatus.Instance.tutorials, Is.SupersetOf(s_sequence.Append(TUTORIAL_SEQUENTIAL_ID_END).Cast<int>()));
        Assert.That(ObservableUserData.TimeReward.List().Select(static box => box.obtainBy), Is.EqualTo(new[] { TimeReward.ObtainBy.Tutorial }));
    }

    [TestCase(TUTORIAL_ID_ATTACK, typeof(KyBattleAttackTutorial))]
    [TestCase(TUTORIAL_ID_LAND, typeof(KyBattleLandTutorial))]
    [TestCase(TUTORIAL_ID_CAPTURE, typeof(KyBattleCaptureTutorial))]
    [TestCase(TUTORIAL_ID_TEAM, typeof(KyBattleTeamTutorial))]
    [TestCase(TUTORIAL_ID_LVUP, typeof(KyBattleLvUpTutorial))]
    [TestCase(TUTORIAL_ID_SKILL, typeof(KyBattleSkillTutorial))]
    [TestCase(TUTORIAL_ID_SPATTACK, typeof(KyBattleSpAttackTutorial))]
    [TestCase(TUTORIAL_ID_DATACHIP, typeof(KyBattleDataChipTutorial))]
    public void A_new_start_goes_on_with_the_first_open_lesson_and_can_be_skipped_from_there(TutorialId lesson, Type staged)
    {
        using Pupil pupil = At(lesson);
        Assert.That(KyBattleTutorialBase.Instance, Is.TypeOf(staged));
        SkipToTheEnd(pupil);
        AssertWonWithOneBox();
    }

    [Test]
    public void The_first_match_is_won_by_lands_even_if_the_rivals_lead_when_time_runs_out()
    {
        using var pupil = new Pupil(finished: [.. s_sequence.TakeWhile(static id => id != TUTORIAL_ID_DATACHIP)]);
        pupil.Stage.Until(static () => KyBattleController.IsGameRunning && KyBattleController.GameTimer > 0, "the match runs", 1500);
        List<KyStageLand> lands = KyBattleController.GetAllLandPoint()!;
        foreach (KyStageLand land in lands) land.CaptureLand((int)EGroupId.Red);
        KyBattleController.GetTutorialManager()!.SetGameTimer(0.1f);
        pupil.Stage.Until(static () => KyBattleController.IsGameEnded, "the match ends");
        Assert.That(lands.Count(static land => land.GroupId == (int)EGroupId.Blue), Is.GreaterThan(lands.Count / 2));
    }

    /// <summary>They come when the game has long begun.</summary>
    [Test]
    public void Every_enemy_of_the_first_match_gets_an_arrow_when_it_hits()
    {
        using Pupil pupil = At(TUTORIAL_ID_DATACHIP);
        List<KyBattleHeroControl> enemies = pupil.Visit.World.Enemies;
        foreach (KyBattleHeroControl enemy in enemies) KyBattleGuiDamageDirectionManager.EmitDamage(enemy.UserId);
        Assert.That(KyBattleGuiDamageDirectionManager.Instance.m_damageDirList.Count(static arrow => arrow.m_twTarget.m_goTarget!.ActiveSelf),
            Is.EqualTo(3).And.EqualTo(enemies.Count));
    }

    [Test]
    public void A_skip_lets_a_stopped_time_go_on()
    {
        using Pupil pupil = At(TUTORIAL_ID_LVUP);
        pupil.Visit.World.AutoPlay();
        pupil.Stage.Until(static () => KyGameTimer.IsStopTime, "the hero gains a level", 1800);
        SkipToTheEnd(pupil);
        AssertWonWithOneBox();
    }

    /// <summary>Whoever plays the tutorial once more sends nothing that would take it away later.</summary>
    [Test]
    public void A_skip_before_the_picture_has_opened_leaves_no_loading_mark()
    {
        using var pupil = new Pupil();
        pupil.Visit.Walk("tap SkipButton within 3000\nwait 2");
        Assert.That(SceneObject.Find("SocketLoading"), Is.Null);
    }

    [Test]
    public void Who_leaves_the_match_in_the_moment_of_a_new_level_gets_home()
    {
        using Pupil pupil = At(TUTORIAL_ID_LVUP);
        pupil.Visit.World.AutoPlay();
        KyBattleHeroReal values = KyBattleController.GetLocalHeroControl()!.BattlePlayer.m_battleHeroReal;
        int before = values.HeroLevel;
        pupil.Stage.Until(() => values.HeroLevel > before, "the hero gains a level", 1800);
        pupil.Stage.Step(15);
        KyConfigMenueWindow.Instance.OnExit();
        pupil.Stage.Until(static () => Scenes.Active.Name != "Game", "the match is left", 90);
    }

    [Test]
    public void A_skip_ends_the_wait_for_a_card()
    {
        using Pupil pupil = At(TUTORIAL_ID_SKILL);
        pupil.Visit.World.AutoPlay();
        pupil.Visit.Walk("until @TUTORIAL.TX_TUTORIAL_BATTLE_MESSAGE07 within 6000\ntap Ok until TutorialGestureDrag\nwait 10");
        SkipToTheEnd(pupil);
        AssertWonWithOneBox();
    }

    /// <summary>The team leads, so that computer players would rather hold their lands.</summary>
    [TestCase(TUTORIAL_ID_SKILL, 4, TX_TUTORIAL_BATTLE_MESSAGE07)]
    [TestCase(TUTORIAL_ID_SPATTACK, 3, TX_TUTORIAL_BATTLE_MESSAGE17)]
    public void Auto_play_goes_for_what_the_lesson_waits_for(TutorialId lesson, int lands, TEXT_ID_TUTORIAL next)
    {
        using Pupil pupil = At(lesson);
        BattleStage battle = pupil.Visit.World;
        pupil.Stage.Press(Key.P);
        Assert.That(battle.Heroes[0].IsEnableAI);
        battle.Capture(EGroupId.Blue, battle.Lands.Take(lands));
        battle.Capture(EGroupId.Red, battle.Lands.Skip(lands));
        foreach (KyBattleHeroControl other in battle.Heroes.Skip(1)) other.SetIsBattleHeroAiEnable(false);
        pupil.Visit.Walk($"until @TUTORIAL.{next} within 2700\nwait 20");
        Assert.That(battle.Heroes[0].IsEnableAI, Is.False, "the player has to do the rest");
        Assert.That(BattleStage.Find<KyBattleStickInput>()!.m_hideTweener.Factor, Is.EqualTo(1), "the stick is back");
        Assert.That(ShownObjects.Find("AutoPlayButton/Icon", LabelTexts.TextOf)[0].GetComponent<Image>()!.Sprite!.Name, Is.EqualTo("icon_robot"));
    }

    /// <summary>It would knock out the enemy that has to capture the land, again and again.</summary>
    [Test]
    public void There_is_no_auto_play_before_the_first_match()
    {
        using Pupil pupil = At(TUTORIAL_ID_CAPTURE);
        KyBattleHeroControl hero = pupil.Visit.World.Heroes[0];
        pupil.Stage.Press(Key.P);
        Assert.That(hero.IsEnableAI, Is.False);
        pupil.Visit.Walk("tap SkipButton\nuntil @TUTORIAL.TX_TUTORIAL_BATTLE_MESSAGE00 within 1500\ntap Ok\ntap Ok\nwait 150\nkey P\nwait 2");
        Assert.That(hero.IsEnableAI);
    }

    [TestCase(TUTORIAL_ID_MOVE)]
    [TestCase(TUTORIAL_ID_CAPTURE)]
    [TestCase(TUTORIAL_ID_SKILL)]
    public void The_monkey_breaks_no_lesson(TutorialId lesson)
    {
        using Pupil pupil = At(lesson);
        new Monkey(pupil.Stage, seed: (int)lesson) { Spares = static button => button.Name is "SkipButton" or "Leave" }.Play(120);
        SkipToTheEnd(pupil);
        AssertWonWithOneBox();
    }

    [Test]
    public void A_lesson_that_cannot_be_recorded_is_played_again_after_a_new_login()
    {
        using Pupil pupil = At(TUTORIAL_ID_TEAM);
        pupil.Visit.World.Servers.Stop();
        pupil.Visit.Walk("tap Ok\ntap Ok\nuntil @NETWORK.TX_NETWORK_DIALOG_CLOSE within 3000");
        pupil.Visit.World.Servers.Start();
        pupil.Visit.Walk("tap @NETWORK.TX_NETWORK_DIALOG_CLOSE\nuntil @TUTORIAL.TX_TUTORIAL_BATTLE_MESSAGE00 within 1500");
        Assert.That(KyBattleTutorialBase.Instance, Is.TypeOf<KyBattleTeamTutorial>());
        LoggedErrors.Take();
    }

    [Test]
    public void The_words_follow_the_device_in_use()
    {
        using Pupil pupil = At(TUTORIAL_ID_MOVE);
        pupil.Visit.Walk("tap Ok\ntap Ok\nuntil @TUTORIAL.TX_TUTORIAL_MOVE_MESSAGE02\nkey Q\nwait 2");
        Assert.That(BattleStage.Texts(), Has.Some.Contains("[WASD]"));
        pupil.Visit.Walk("key PadWest\nwait 2");
        Assert.That(BattleStage.Texts(), Has.Some.Contains("[LS]"));
    }
}
