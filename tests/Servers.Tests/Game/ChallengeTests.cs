using common;
using message;
using structure;

namespace Servers.Tests;

public sealed class ChallengeTests : ServerFixture
{
    private const int OwnedHero = 1010, OtherHero = 1020;

    private static ReqFinishSingleBattle Won(int challenge, int hero = OwnedHero) =>
        new() { heroId = hero, challengeNo = challenge, result = BattleResult.BATTLE_RESULT_WIN, isChallengeSuccess = true };

    private static int[] Cleared(SingleBoard board) =>
        [.. board.challengeList.Where(static cell => cell.state == SingleChallenge.State.CLEAR).Select(static cell => cell.challengeNo)];

    [TestCase(OwnedHero, 1, BattleResult.BATTLE_RESULT_WIN, true, true)]
    [TestCase(OwnedHero, 1, BattleResult.BATTLE_RESULT_WIN, false, false)]
    [TestCase(OwnedHero, 1, BattleResult.BATTLE_RESULT_DRAW, true, false)]
    [TestCase(OtherHero, 1, BattleResult.BATTLE_RESULT_WIN, true, false)]
    public void Only_a_win_with_the_condition_met_clears_a_challenge_of_an_own_hero(int hero, int challenge, BattleResult result,
        bool isMet, bool isCleared)
    {
        TestClient player = Player();
        ResFinishSingleBattle answer =
            player.Ask(new ReqFinishSingleBattle { heroId = hero, challengeNo = challenge, result = result, isChallengeSuccess = isMet });
        Assert.That(answer.user!.name, Is.EqualTo("Mira"));
        Assert.That(Cleared(answer.newSingleBoard!), Is.EqualTo(isCleared ? new[] { challenge } : []));
    }

    [Test]
    public void A_challenge_opens_beside_a_cleared_one_and_the_board_is_kept()
    {
        TestClient player = Player();
        foreach (int challenge in new[] { 5, 2, 3, 4, 6 }) player.Ask(Won(challenge));
        SingleBoard board = player.Ask(new ReqGetSingleBoardList()).singleBoard.Single();
        Assert.That(Cleared(board), Is.EqualTo(new[] { 2, 3, 6 }), "5 came too early, and 4 begins another row than 3");
    }

    [TestCase(OwnedHero, 16)]
    [TestCase(OwnedHero, -1)]
    [TestCase(999, 0)]
    public void A_challenge_that_does_not_exist_is_refused(int hero, int challenge) =>
        AssertRefused(Player(), Won(challenge, hero), packet.Result.ERROR_BAD_PARAMERTER);
}
