using message;
using Servers.Game.Rewards;

namespace Servers.Game.Requests;

/// <summary>The present box.</summary>
internal static class PresentRequests
{
    public static ResGetRewardBox GetBox(Call call, ReqGetRewardBox request)
    {
        var answer = new ResGetRewardBox();
        answer.rewardBoxList.AddRange(call.PresentsOf(call.Player).Show().Take(request.limit > 0 ? request.limit : int.MaxValue));
        answer.rewardBoxGpsList.AddRange(new PlaceRewards(call, call.Player).Waiting());
        return answer;
    }

    /// <summary>A present that cannot be given stays in the box and is left out of the answer.</summary>
    public static ResOpenRewardBox Open(Call call, ReqOpenRewardBox request)
    {
        Grants grants = call.GrantsFor(call.Player, "present");
        var answer = new ResOpenRewardBox();
        answer.rewardBoxIdList.AddRange(call.PresentsOf(call.Player).Open(request.rewardBoxIdList, grants));
        foreach (long id in request.rewardBoxIdList.Where(PlaceRewards.Has))
            if (new PlaceRewards(call, call.Player).Open(id, request.latitude, request.longitude, grants)) answer.rewardBoxIdList.Add(id);
        answer.rewardOverwrite = grants.Overwrite();
        return answer;
    }
}
