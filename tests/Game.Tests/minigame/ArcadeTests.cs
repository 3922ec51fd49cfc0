using minigame;
using minigame.shooting;
using minigame.shooting.state;

namespace Game.Tests;

/// <summary>The jump game and the shooter, played to their ends.</summary>
public sealed class ArcadeTests
{
    private ConsoleStage _stage = null!;

    [SetUp] public void Begin() => _stage = new ConsoleStage();
    [TearDown] public void End() => _stage.Dispose();

    [Test]
    public void A_careless_runner_lasts_half_a_minute_and_a_careful_one_minutes()
    {
        KyMiniGameZaveVurade game = _stage.Play<KyMiniGameZaveVurade>("ZaveVurade");
        float first = Lasts(12, 9, seed => new JumpPlayer(_stage, game, 60, 65, seed).Play(300), EndJumpGame);
        float good = Lasts(12, 9, seed => new JumpPlayer(_stage, game, 95, 2, seed).Play(300), EndJumpGame);
        Assert.That(first, Is.InRange(15, 60), "a first try");
        Assert.That(good, Is.GreaterThan(120), "a good one");
    }

    [Test]
    public void A_careless_sailor_lasts_half_a_minute_and_a_careful_one_minutes()
    {
        ShootingController game = _stage.Play<ShootingController>("Shooting");
        float first = Lasts(12, 9, seed => new ShooterPlayer(_stage, game, 14, seed).Play(300), EndShooter);
        float good = Lasts(12, 9, seed => new ShooterPlayer(_stage, game, 3, seed).Play(300), EndShooter);
        Assert.That(first, Is.InRange(15, 60), "a first try");
        Assert.That(good, Is.GreaterThan(120), "a good one");

        void EndShooter()
        {
            if (game.State == GameSystemStateController.State.Game) game.Hero.Miss();
            _stage.Stage.Until(() => game.State == GameSystemStateController.State.Title, "the title is back", 600);
            _stage.Stage.Step(10);
        }
    }

    [Test]
    public void A_game_that_is_over_enters_the_ranking_which_is_kept()
    {
        KyMiniGameZaveVurade jump = _stage.Play<KyMiniGameZaveVurade>("ZaveVurade");
        _stage.Press(BTN_FLG.A);
        _stage.Stage.Until(() => jump.CurrentState == KyMiniGameZaveVurade.State.Ranking, "who never jumps is pushed out", 6000);
        int score = jump.Score;
        Assert.That((score, jump.m_textRankingScore[0].Text), Is.EqualTo((score, score.ToString("000000"))));
        Assert.That(KySave.LoadZaveVuradeRanking().ConvertAll(static work => work.score), Is.EqualTo(new[] { score }));

        ShootingController shooter = _stage.Play<ShootingController>("Shooting");
        _stage.Press(BTN_FLG.A);
        _stage.Stage.Until(() => shooter.State == GameSystemStateController.State.Result, "who never moves is hit", 9000);
        Assert.That(KySave.LoadMiniGameShootingRanking(), Is.EqualTo(new[] { shooter.ScoreController.Score.Value, 0, 0, 0, 0 }));
        _stage.Press(BTN_FLG.B);
        Assert.That(shooter.State, Is.EqualTo(GameSystemStateController.State.Title), "any button leads on");
    }

    [Test]
    public void The_shooters_score_is_kept_from_the_last_hit_on_and_enters_the_ranking_once()
    {
        ShootingController shooter = _stage.Play<ShootingController>("Shooting");
        _stage.Press(BTN_FLG.A);
        _stage.Stage.Until(() => shooter.State == GameSystemStateController.State.GameOver, "who never moves is hit", 9000);
        ScoreController scores = shooter.ScoreController;
        Assert.That(KySave.LoadMiniGameShootingRanking(), Is.EqualTo(new[] { scores.Score.Value, 0, 0, 0, 0 }));
        scores.Add(100);            // by a shot that was still on its way
        _stage.Stage.Until(() => shooter.State == GameSystemStateController.State.Result, "the ranking comes", 300);
        Assert.That(KySave.LoadMiniGameShootingRanking(), Is.EqualTo(new[] { scores.Score.Value, 0, 0, 0, 0 }));
    }

    [Test]
    public void A_jump_is_as_high_in_a_window_that_was_made_larger()
    {
        KyMiniGameZaveVurade game = _stage.Play<KyMiniGameZaveVurade>("ZaveVurade");
        _stage.Press(BTN_FLG.START);
        float before = HeightOfAJump();
        Application.SetScreen(Application.Screen.Width * 2, Application.Screen.Height * 2);
        _stage.Stage.Step(10);
        Assert.That((before, HeightOfAJump()), Is.EqualTo((before, before)).Within(2f));
        Assert.That(before, Is.GreaterThan(30));

        float HeightOfAJump()
        {
            var hero = (RectTransform)game.m_hero.Transform;
            float ground = hero.AnchoredPosition.Y, highest = ground;
            _stage.Hold(BTN_FLG.A, 1);
            for (int i = 0; i < 20; i++)
            {
                _stage.Stage.Step();
                highest = MathF.Max(highest, hero.AnchoredPosition.Y);
            }
            return highest - ground;
        }
    }

    [Test]
    public void Playing_leaves_nothing_to_the_garbage_collector()
    {
        KyMiniGameZaveVurade jump = _stage.Play<KyMiniGameZaveVurade>("ZaveVurade");
        var runner = new JumpPlayer(_stage, jump, 95, 0, 1);
        runner.Play(20);
        _stage.Hold(BTN_FLG.A, 4);
        Assert.That(_stage.GarbageOfAFrame(), Is.Zero, "the jump game");
        ShootingController shooter = _stage.Play<ShootingController>("Shooting");
        new ShooterPlayer(_stage, shooter, 70, 1).Play(15);
        Assert.That(_stage.GarbageOfAFrame(), Is.Zero, "the shooter");
    }

    private static float Lasts(int firstSeed, int count, Func<int, float> play, Action end)
    {
        float[] seconds = new float[count];
        for (int i = 0; i < count; i++)
        {
            Randoms.Seed(firstSeed + i);
            seconds[i] = play(firstSeed + i);
            end();
        }
        TestContext.Out.WriteLine(string.Join(" ", seconds.Select(static s => $"{s:0.0}")));
        Array.Sort(seconds);
        return seconds[count / 2];
    }

    private void EndJumpGame()
    {
        var game = (KyMiniGameZaveVurade)ConsoleStage.Body.RunningGame!;
        if (game.CurrentState == KyMiniGameZaveVurade.State.Game) game.m_hero.m_deadhLine = float.MaxValue;
        _stage.Stage.Until(() => game.CurrentState == KyMiniGameZaveVurade.State.WaitStart, "the title is back", 600);
        game.m_hero.m_deadhLine = -46;
        _stage.Stage.Step(10);
    }
}
