/*
 * Keeps each hero's board of challenges in two steps. Finish marks a won challenge CLEAR, and
 * Report later turns cleared cells COMPLETE and pays for the lines that this fills. Both take the
 * board from BoardOf, change it in memory and write it back with Boards.Put. FullLines counts
 * COMPLETE cells alone, so a line pays when its cells are reported and not when the battle ends.
 */
using Main.Battle.Single;
using message;
using Servers.Game.Battles;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Requests;

/// <summary>The heroes' boards of challenges against the computer.</summary>
internal static class ChallengeRequests
{
    /// <summary>
    /// Key of the counter that holds the time, in seconds, at which TimePlayed last ran.
    /// </summary>
    private const string LastReport = "last challenge";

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
        // A cell that is already clear is left alone. Setting a COMPLETE cell back to CLEAR would
        // break its full line, and the next report would pay for that line again.
        if (isWon && request.isChallengeSuccess && !cell.isClear && Board.IsOpen(challenge, other => board.challengeList[other].isClear)
            && call.Player.Heroes.Find(request.heroId) is not null)
        {
            cell.isClear = true;
            cell.state = SingleChallenge.State.CLEAR;
            call.Player.Boards.Put(board);
        }
        // TimePlayed also moves its counter, so it has to run exactly once for each finished
        // battle, lost ones included.
        common.BattleScore score = ReportedScores.Limited(request.score, request.heroId, TimePlayed(call));
        call.MissionsOf(call.Player).CountBattle(request.heroId, isWon, score);
        if (isWon) call.SlotsOf(call.Player).RewardWin();
        return new ResFinishSingleBattle { user = call.Player.OwnUser(), newSingleBoard = board };
    }

    /// <summary>The board has shown cleared challenges. Each line that they make full sends its reward to the present box, once.</summary>
    public static ResFinishHeroChallenge Report(Call call, ReqFinishHeroChallenge request)
    {
        SingleBoard board = BoardOf(call.Player, request.heroId);
        List<SingleChallenge> cells = board.challengeList;
        // ElementAtOrDefault yields null for a number off the board, so that such a number is
        // refused like an uncleared one instead of throwing. An empty list is refused too.
        Refuse.Unless(request.challengeNo.Count > 0
            && request.challengeNo.TrueForAll(number => cells.ElementAtOrDefault(number)?.isClear == true));
        List<int> before = [.. FullLines(cells)];
        foreach (int number in request.challengeNo) cells[number].state = SingleChallenge.State.COMPLETE;
        call.Player.Boards.Put(board);

        var answer = new ResFinishHeroChallenge().With(static answer => answer.challengeLineNo, FullLines(cells).Except(before));
        answer.bingo = answer.challengeLineNo.Count > 0;
        foreach (int line in answer.challengeLineNo)
            if (call.Tables.BoardRewards.Find(request.heroId, line) is { } reward) call.PresentsOf(call.Player).Send(reward.reward_id);
        return answer;
    }

    /// <summary>No longer than since the last one. After a clock that was put back nobody knows how long that is.</summary>
    private static TimeSpan TimePlayed(Call call)
    {
        TimeSpan since = TimeSpan.FromSeconds(call.Now - call.Player.Counters[LastReport]);
        call.Player.Counters[LastReport] = call.Now;
        return since < TimeSpan.Zero || since > ReportedScores.LongestBattle ? ReportedScores.LongestBattle : since;
    }

    private static IEnumerable<int> FullLines(List<SingleChallenge> cells) => Enumerable.Range(0, Board.Lines)
        .Where(line => Board.CellsOf(line).All(number => cells[number].state == SingleChallenge.State.COMPLETE));

    /// <summary>
    /// A board made here is not stored until a caller puts it. Cells are added in order of their
    /// number, so the position in the list equals challengeNo; Finish, Report and FullLines index
    /// by it.
    /// </summary>
    private static SingleBoard BoardOf(Account player, int heroId)
    {
        if (player.Boards.Find(heroId) is { } kept) return kept;
        var board = new SingleBoard { heroId = heroId };
        for (int number = 0; number < KyMasterDataUtility.HERO_CHALLENGE_COUNT; number++)
            board.challengeList.Add(new SingleChallenge { challengeNo = number });
        return board;
    }
}
