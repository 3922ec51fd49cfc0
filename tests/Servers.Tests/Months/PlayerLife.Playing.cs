/*
 * Plays matches and challenges for one player, collects what they earn, and tells the shared Aims
 * what was tried, missed or reached. Results are drawn here from the win shares of the habit: that
 * of a match is put into the rooms before the server is asked to finish it, that of a challenge
 * goes along in the request. Collecting judges each listed mission before its reward is taken.
 * What lasts beyond the last day is judged once, at the end.
 */
using common;
using Main.Battle.Single;
using message;
using Network.WebSocket;
using Servers.Relay;
using structure;
using Vandrix;
using BattleRank = structure.BattleRank;

namespace Servers.Tests;

/// <summary>Matches, challenges, and what is to be done in them.</summary>
internal sealed partial class PlayerLife
{
    private const int SecondsPerWeek = 7 * 24 * 60 * 60;

    private int Now => (int)_clock.Now.ToUnixTimeSeconds();

    private void Fight()
    {
        BattleRank before = _me.User().battleRank;
        int[] heroes = Read(call => Mine(call).Heroes.All().Select(static hero => hero.heroId).ToArray());
        _me.TakePushes();
        _me.Ask(new ReqJoinRankMatching { heroId = heroes[_luck.Next(heroes.Length)] });
        Pass(TimeSpan.FromSeconds(30));
        // The last push after half a minute of waiting is taken as the match; without any push the
        // index throws.
        PshRankMatch match = _me.TakePushes()[^1];
        _me.Ask(new ReqPrepareBattle { battleId = match.battleId });
        Pass(TimeSpan.FromSeconds(210));

        // The strongest opponent sets the odds. Wins begins with level 1, hence the minus one:
        // level 4 of the steady player reads Wins[3], which is 0.50.
        int level = match.team2.Max(static opponent => opponent.cpuLevel);
        bool isWon = _luck.NextDouble() < _habit.Wins[level - 1];
        int place = _luck.Next(1, 4);
        BattleScore deeds = Deeds.Draw(_habit.Strength, isWon, _luck);
        var scores = new Dictionary<int, BattleScore> { [_me.UserId] = deeds };
        // Makes the drawn place true on the score list: place 3 gives two bots of the own team the
        // highest possible score, place 1 gives it to none. The slice throws if the team has fewer
        // bots than that.
        foreach (structure.Player better in match.team1.FindAll(static player => player.isBot)[..(place - 1)])
            scores[better.user!.userId] = new BattleScore { battleScore = int.MaxValue };
        // Has to be stored before the request below, because EndOf answers null for a battle
        // without an entry here.
        _rooms.Ends[match.battleId] = new BattleEnd(isWon ? 1 : 2, [])
        {
            Played = TimeSpan.FromMinutes(3),
            BlueLands = 3,
            RedLands = 2,
            Scores = scores,
        };
        BattleRank after = _me.Ask(new ReqFinishBattle
        {
            roomId = match.battleId,
            result = isWon ? BattleResult.BATTLE_RESULT_WIN : BattleResult.BATTLE_RESULT_LOSE,
            teamRank = place,
            score = deeds,
        }).user!.battleRank;
        _matches++;
        if (isWon) _wins++;
        if (after != before) _events.Add($"rank {NameOf(after)}");
    }

    /// <summary>The next open one, on the board that is fullest.</summary>
    private void TakeChallenge()
    {
        IEnumerable<SingleBoard> boards = _me.Ask(new ReqGetSingleBoardList()).singleBoard
            .OrderByDescending(static board => board.challengeList.Count(static cell => cell.isClear));
        foreach (SingleBoard board in boards)
            for (int number = 0; number < Board.Cells; number++)
            {
                // The boards are read once, before anything is played, so these flags stay as they
                // were; that is enough because the method returns after one attempt.
                if (board.challengeList[number].isClear) continue;
                KyMasterDataSingleChallengeRecord challenge = _tables.Challenges.Find(board.heroId, number)!;
                if (!Board.IsOpen(challenge, other => board.challengeList[other].isClear)) continue;
                // A challenge beyond the best score is missed, which counts as three tries at
                // once, and the search goes on. The aim carries only the number, not the hero, so
                // winning the same number on another hero's board still makes it reached.
                if (Deeds.AreEnoughFor(challenge)) Take(challenge, board.heroId);
                else _aims.Miss($"challenge {number}");
                if (Deeds.AreEnoughFor(challenge)) return;
            }
    }

    private void Take(KyMasterDataSingleChallengeRecord challenge, int hero)
    {
        string aim = $"challenge {challenge.challenge_no}";
        Pass(TimeSpan.FromMinutes(4));
        // Later rows are harder: the number divided by the side picks the win share, and rows
        // beyond the last share use the last one.
        bool isWon = _luck.NextDouble() < _habit.Wins[Math.Min(challenge.challenge_no / Board.Side, _habit.Wins.Length - 1)];
        _me.Ask(new ReqFinishSingleBattle
        {
            heroId = hero,
            challengeNo = challenge.challenge_no,
            isChallengeSuccess = isWon,
            result = isWon ? BattleResult.BATTLE_RESULT_WIN : BattleResult.BATTLE_RESULT_LOSE,
            score = Deeds.Draw(_habit.Strength, isWon, _luck),
        });
        // A lost challenge is not reported as a try, so bad luck alone cannot put it out of reach.
        if (!isWon) return;
        _aims.Reach(aim);
        var line = new ReqFinishHeroChallenge { heroId = hero, challengeNo = { challenge.challenge_no } };
        if (_me.Ask(line).bingo) _events.Add($"line of {hero}");
    }

    /// <summary>Takes all that waits: boxes, rewards of missions, presents.</summary>
    private void Collect()
    {
        // A waiting box is opened only once its completion time has come on the stepped clock; the
        // others are left for a later call.
        foreach (TimeReward box in _me.Ask(new ReqGetTimeReward()).timeReward.Where(static slot => slot.state == TimeReward.State.WAITING))
            if (ServerDateTime.FromString(box.completedDate).ToUnixTime() <= Now)
                _me.Ask(new ReqOpenTimeReward { index = box.index, startDate = ServerDateTime.FromString(box.startDate).ToUnixTime() });
        while (TakeRewards()) { }
        var opening = new ReqOpenRewardBox();
        opening.rewardBoxIdList.AddRange(_me.Ask(new ReqGetRewardBox()).rewardBoxList.Select(static present => present.id));
        if (opening.rewardBoxIdList.Count > 0) _me.Ask(opening);
    }

    /// <returns>whether there was one: it may have opened another mission</returns>
    private bool TakeRewards()
    {
        bool isAny = false;
        foreach (Mission mission in _me.Ask(new ReqGetMissionList { updateReadFlg = true }).mission)
        {
            Judge(mission);
            // An answer without missions counts as nothing taken. Otherwise a completed mission
            // that stays listed would keep the loop in Collect running forever.
            if (!mission.isCompleted || _me.Ask(new ReqTakeMissionReward { mission = mission }).mission.Count == 0) continue;
            isAny = true;
            if (IsLasting(mission)) _events.Add($"mission {mission.missionId}");
        }
        return isAny;
    }

    /// <summary>
    /// The type is checked first, so the table is searched, and its row relied on, only for
    /// personal missions.
    /// </summary>
    private bool IsLasting(Mission mission) => mission.missionType == Mission.Type.PERSONAL
        && _tables.Missions.GetRecordById(mission.missionId)!.Type == MASTER_MISSION_ID.TYPE_TUTORIAL;

    /// <summary>A lasting mission counts as reachable when it makes progress, any other when it is completed.</summary>
    private void Judge(Mission mission)
    {
        // Tries count by distinct occasion, however often a mission is listed. A lasting one uses
        // whole weeks since it was accepted: day 6 gives 0, day 13 gives 1, day 14 gives 2, so
        // without progress it is out of reach in its third week. Any other uses its time limit, so
        // each new limit is a new try.
        string aim = $"{mission.missionType} mission {mission.missionId}".ToLowerInvariant();
        if (mission.isCompleted || (IsLasting(mission) && mission.total > 0)) _aims.Reach(aim);
        else _aims.Try(aim, IsLasting(mission) ? (Now - mission.accept_date) / SecondsPerWeek : mission.clearLimitDt);
    }

    /// <summary>Who begins a campaign early enough has to see its last day.</summary>
    private void Judge(ResGetHighlight.RewardLoginSerial campaign, int daysLeft)
    {
        KyMasterDataRewardSerialRecord row = _tables.Campaigns.recordList.Find(row => row.id == campaign.id)!;
        string aim = $"campaign {campaign.id} to its last day, for who plays {_habit.Name}";
        // Only a campaign seen at its first reward with enough days left is demanded. With a
        // period of 7, 8 days left demand it and 7 do not. The miss holds until the last reward is
        // seen, perhaps many visits later.
        if (campaign.reward_index == 0 && daysLeft > row.period) _aims.Miss(aim);
        if (campaign.reward_index == row.Days().Length - 1) _aims.Reach(aim);
    }

    /// <summary>
    /// Misses the aim first and reaches it only if a lasting mission with progress is still listed.
    /// The name of the habit is part of the aim, so one player cannot make up for another.
    /// </summary>
    private void JudgeWhatIsLeft()
    {
        _me.Authenticate();
        string aim = $"something lasting to do for who plays {_habit.Name}";
        _aims.Miss(aim);
        if (_me.Ask(new ReqGetMissionList()).mission.Exists(mission => IsLasting(mission) && mission.total > 0)) _aims.Reach(aim);
    }
}
