using Boot;
using message;
using Network.WebSocket;
using static common.BattleResult;

namespace Game.Tests;

/// <summary>A challenge from its start to its result, in the real scene.</summary>
public sealed class SingleMatchTests
{
    private const int PlayCards = 3, CoverDistance = 5, UseAction = 6;

    /// <summary>Its opponent stands still, so that only the test moves the lands.</summary>
    internal static BattleStage Quiet(int challenge = 0, int seconds = 2, string hero = "an00")
    {
        BattleStage battle =
            BattleStage.Match(hero, challenge: challenge, friends: [new Bot("he00", 1)], enemies: [new Bot("du00", 1)], seconds: seconds);
        foreach (KyBattleHeroControl bot in battle.Heroes.Skip(1)) bot.SetIsScriptControllableAI(true);
        return battle;
    }

    internal static KyBattleGuiChallengeResult AwaitResult(BattleStage battle)
    {
        battle.Until(static () => BattleStage.Find<KyBattleGuiChallengeResult>() != null, "the challenge's result is shown", seconds: 30);
        battle.Wait(0.5f);
        return BattleStage.Find<KyBattleGuiChallengeResult>()!;
    }

    private static int[] ClearedOnServer(BattleStage battle)
    {
        ResGetSingleBoardList? answer = null;
        using IDisposable asking = ObservableSocket.Request(new ReqGetSingleBoardList()).Subscribe(boards => answer = boards);
        battle.Until(() => answer is not null, "the server tells the boards");
        return [.. answer!.singleBoard.SelectMany(static board => board.challengeList).Where(static cell => cell.isClear)
            .Select(static cell => cell.challengeNo)];
    }

    [Test]
    public void A_match_has_two_teams_of_three_with_ids_of_their_own_and_its_clock_begins_with_the_start()
    {
        using var battle = BattleStage.Match("gu00");
        Assert.That((battle.Friends.Count, battle.Enemies.Count, battle.Own.HeroId), Is.EqualTo((2, 3, 1030)));
        Assert.That(battle.Heroes.Select(static hero => hero.UserId), Is.Unique);
        Assert.That(battle.Manager.GameTimer, Is.EqualTo(180).Within(0.1));
        battle.Wait(2);
        Assert.That(battle.Manager.GameTimer, Is.EqualTo(178).Within(0.1));
    }

    [Test]
    public void A_computer_player_never_gets_the_id_of_the_player()
    {
        using BattleStage battle = Quiet(seconds: 60);
        KyGameStatus.Instance.userId = 12;
        battle.Manager.AddBotPlayer(7, (int)EGroupId.Red, 2);
        battle.Manager.AddBotPlayer(8, (int)EGroupId.Red, 3);
        battle.Until(() => battle.Enemies.Count == 3, "both have come");
        Assert.That(battle.Enemies.Select(static hero => hero.UserId), Is.EqualTo(new[] { 11, 13, 14 }));
    }

    [TestCase(3, 2, 0, BATTLE_RESULT_WIN, true)]
    [TestCase(2, 3, 0, BATTLE_RESULT_LOSE, false)]
    [TestCase(2, 2, 0, BATTLE_RESULT_DRAW, false)]
    [TestCase(3, 2, PlayCards, BATTLE_RESULT_WIN, false)]
    public void When_the_time_is_up_the_lands_decide_and_only_a_win_with_the_condition_met_is_an_achievement(
        int blue, int red, int challenge, common.BattleResult result, bool isAchieved)
    {
        using BattleStage battle = Quiet(challenge, hero: "sp00");      // the server keeps a board only for a hero of one's own
        battle.Capture(EGroupId.Blue, battle.Lands.Take(blue));
        battle.Capture(EGroupId.Red, battle.Lands.TakeLast(red));
        battle.Wait(1.8f);
        Assert.That(battle.Manager.IsGameEnded, Is.False);
        KyBattleGuiChallengeResult panel = AwaitResult(battle);

        Assert.That((KyBattleController.GetBattleResult(), battle.Manager.GameTimer), Is.EqualTo((result, 0f)));
        Assert.That((panel.m_goSuccess.ActiveSelf, panel.m_btnRetry.ActiveSelf), Is.EqualTo((isAchieved, !isAchieved)));
        Assert.That(ClearedOnServer(battle), Is.EqualTo(isAchieved ? new[] { challenge } : []));
        panel.Close();
        battle.Until(static () => Scenes.Active.Name == KySceneNameDefine.Boot, "the way home ends in the boot scene");
    }

    [Test]
    public void A_team_that_holds_all_lands_wins_at_once_and_the_loser_can_try_again()
    {
        using BattleStage battle = Quiet(seconds: 60);
        KyBattleManagerBase first = battle.Manager;
        battle.Capture(EGroupId.Red, battle.Lands);
        battle.Step(2);
        Assert.That((first.IsGameEnded, KyBattleController.WinnerGroupId), Is.EqualTo((true, (int)EGroupId.Red)));

        KyBattleGuiChallengeResult panel = AwaitResult(battle);
        panel.Retry();
        panel.Close();
        battle.Until(static () => BattleStage.Find<KyBattleGuiChallengeStart>() != null, "the challenge is announced anew", seconds: 30);
        Assert.That((first == null, battle.Manager.GameTimer, battle.Heroes.Count), Is.EqualTo((true, 60f, 3)));
    }

    [TestCase("an00", Description = "It is released.")]
    [TestCase("du00", Description = "It is held.")]
    [TestCase("pg00", Description = "Two are held together.")]
    [TestCase("ar00", Description = "It makes things for as long as it is held.")]
    [TestCase("sp00", Description = "It is a dash.")]
    public void A_use_of_any_heros_action_counts_once(string hero)
    {
        using BattleStage battle = Quiet(UseAction, seconds: 60, hero: hero);
        for (int uses = 1; uses <= 2; uses++)
        {
            battle.Stage.Hold(Key.Space, 50);
            battle.Wait(2);
            Assert.That(KyBattleController.GetGuiSingleChallengeProgress(), Is.EqualTo(uses));
        }
    }

    [Test]
    public void Distance_is_counted_for_running_but_not_for_the_way_back_from_a_death()
    {
        using BattleStage battle = Quiet(CoverDistance, seconds: 60);
        Vector3 home = battle.Own.Transform.Position;
        battle.Stage.Hold(Key.W, 75);
        battle.Wait(1);
        int counted = KyBattleController.GetGuiSingleChallengeProgress();
        Assert.That(counted, Is.GreaterThan(4).And.EqualTo(Vector3.Distance(home, battle.Own.Transform.Position)).Within(1.5));

        battle.KnockOut(battle.Own, by: battle.Enemies[0]);
        battle.Until(() => !battle.Own.BattlePlayer.IsDead(), "the hero is back", seconds: 20);
        battle.Step(3);
        Assert.That(Vector3.Distance(home, battle.Own.Transform.Position), Is.LessThan(2));
        Assert.That(KyBattleController.GetGuiSingleChallengeProgress(), Is.EqualTo(counted).Within(1));
    }

    [Test]
    public void A_challenge_that_does_not_exist_is_an_error_whose_answer_leads_home()
    {
        using var battle = new BattleStage();
        new DirectBattle(Challenge: 99).Start();
        battle.Until(static () => BattleStage.Find<CommonDialog>() != null, "the player is told");
        battle.Wait(1);
        CommonDialogManager.Instance.InvokeDefaultBackButton();
        battle.Until(static () => Scenes.Active.Name == KySceneNameDefine.Boot, "the battle is left");
    }
}
