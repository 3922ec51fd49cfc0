/*
 * Fills one answer for the home screen, to which each part of the game adds its own piece. The
 * order matters: penalties settle open battles first, then missions are counted, then rewards and
 * news are added. Several steps work on the player as well as on the answer, so moving one can
 * change what the later ones report.
 */
using message;
using Protocol;
using Servers.Game.Battles;
using Servers.Game.Guilds;
using Servers.Game.Rewards;
using Servers.Game.Seasons;
using Servers.Game.Social;

namespace Servers.Game.Requests;

/// <summary>What the home screen asks before it is shown.</summary>
internal static class HomeRequests
{
    public static ResGetHighlight GetHighlight(Call call, ReqGetHighlight request)
    {
        var presents = call.PresentsOf(call.Player);
        var answer = new ResGetHighlight
        {
            isMaintenance = call.Operations.Maintenance,
            emergencyId = call.Operations.Emergency?.Id ?? 0,
            infomation = News.Since(call.Tables, request.lastUpdateDate),
            followerNum = call.Player.User.followerNum,
            maxFollowerNum = FollowLimit.MostFollowersOf(call.Player),
        };
        Penalties.AddTo(answer, call, wasSentAway: !request.isSuspendBattleAndLost);
        var missions = call.MissionsOf(call.Player);            // a battle that has just been settled has advanced them
        (answer.newMissionCnt, answer.achievedMissionCnt) = (missions.NewCount, missions.CompletedCount);
        new LoginRewards(call, call.Player).AddTo(answer);
        // Comes before the two reads below, so that the points and rank shown are those that
        // entering the season leaves on the user.
        new RankPoints(call, call.Player).EnterSeason();
        answer.battlePoint = call.Player.User.battlePoint;
        answer.battleRank = call.Player.User.battleRank;
        SeasonRequests.HandOutRewards(call, answer);
        ComebackRequests.TellReward(call, answer);
        PostRequests.AddNews(call, answer);
        Achievements.AddNews(call, answer);
        GuildPostRequests.AddNews(call, answer);
        // Presents are counted last, so that those sent by the reward steps above are included in
        // both numbers.
        answer.rewardCnt = presents.Count;
        answer.newRewardCnt = presents.NewCount;
        return answer;
    }

    /// <summary>For lists of things that these servers do not offer.</summary>
    public static TAnswer Empty<TAnswer>(Call call, Record request) where TAnswer : new() => new();
}
