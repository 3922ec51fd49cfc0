using message;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Requests;

/// <summary>The heroes' boards of challenges against the computer.</summary>
internal static class ChallengeRequests
{
    private const int BoardSide = 4;

    public static ResGetSingleBoardList GetBoards(Call call, ReqGetSingleBoardList request)
    {
        var answer = new ResGetSingleBoardList();
        answer.singleBoard.AddRange(call.Player.Heroes.All().Select(hero => BoardOf(call.Player, hero.heroId)));
        return answer;
    }

    /// <summary>
    /// Any challenge can be played, but it is cleared only where it is open, on the board of a hero that the player owns.
    /// </summary>
    public static ResFinishSingleBattle Finish(Call call, ReqFinishSingleBattle request)
    {
        KyMasterDataSingleChallengeRecord challenge = Refuse.UnlessThere(call.Tables.Challenges.Find(request.heroId, request.challengeNo));
        SingleBoard board = BoardOf(call.Player, request.heroId);
        SingleChallenge cell = board.challengeList[request.challengeNo];
        bool isWon = request.result == common.BattleResult.BATTLE_RESULT_WIN;
        if (isWon && request.isChallengeSuccess && !cell.isClear && IsOpen(challenge, board)
            && call.Player.Heroes.Find(request.heroId) is not null)
        {
            cell.isClear = true;
            cell.state = SingleChallenge.State.CLEAR;
            call.Player.Boards.Put(board);
        }
        call.MissionsOf(call.Player).CountBattle(request.heroId, isWon, request.score ?? new common.BattleScore());
        if (isWon) call.SlotsOf(call.Player).RewardWin();
        return new ResFinishSingleBattle { user = call.Player.OwnUser(), newSingleBoard = board };
    }

    private static SingleBoard BoardOf(Account player, int heroId)
    {
        if (player.Boards.Find(heroId) is { } kept) return kept;
        var board = new SingleBoard { heroId = heroId };
        for (int number = 0; number < KyMasterDataUtility.HERO_CHALLENGE_COUNT; number++)
            board.challengeList.Add(new SingleChallenge { challengeNo = number });
        return board;
    }

    private static bool IsOpen(KyMasterDataSingleChallengeRecord challenge, SingleBoard board) =>
        (MASTER_SINGLE_ID)challenge.open_type switch
        {
            MASTER_SINGLE_ID.OPEN_SEQUENCE =>
                board.challengeList.Exists(cell => cell.isClear && cell.challengeNo == challenge.open_param_1),
            MASTER_SINGLE_ID.OPEN_TOUCH =>
                board.challengeList.Exists(cell => cell.isClear && AreNeighbours(cell.challengeNo, challenge.challenge_no)),
            _ => true,
        };

    private static bool AreNeighbours(int a, int b) =>
        Math.Abs(a / BoardSide - b / BoardSide) + Math.Abs(a % BoardSide - b % BoardSide) == 1;
}
