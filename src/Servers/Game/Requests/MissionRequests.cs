using message;
using packet;
using Protocol;
using Servers.Game.Rewards;
using Servers.Storage;
using Vandrix;

namespace Servers.Game.Requests;

/// <summary>The list of missions, their rewards, and the exchange of a random one.</summary>
internal static class MissionRequests
{
    private const string LastExchange = "last mission exchange", Exchanges = "mission exchanges";

    public static ResGetMissionList GetList(Call call, ReqGetMissionList request)
    {
        Counters counters = call.Player.Counters;
        Missions missions = call.MissionsOf(call.Player);
        var answer = new ResGetMissionList
        {
            lastUpdateMissionDate = counters[LastExchange] <= call.Now ? (int)counters[LastExchange] : 0,
            lastUpdateMissionCnt = (int)counters[Exchanges],
        };
        // Copies, so that the answer still tells which were new.
        answer.mission.AddRange((request.completed ? missions.Completed : missions.Listed).Select(VdxSerializer.Copy));
        if (request.updateReadFlg) missions.MarkRead();
        return answer;
    }

    public static ResTakeMissionReward TakeReward(Call call, ReqTakeMissionReward request)
    {
        Missions missions = call.MissionsOf(call.Player);
        Grants grants = call.GrantsFor(call.Player, "mission");
        var answer = new ResTakeMissionReward();
        if (missions.Pay(Refuse.UnlessThere(request.mission).missionSeq, grants) is { } paid) answer.mission.Add(paid);
        answer.newMission.AddRange(missions.DealOpenRows());
        answer.rewardOverwrite = grants.Overwrite();
        return answer;
    }

    /// <summary>A day's first exchange is always allowed.</summary>
    public static ResChangeRandomMission Exchange(Call call, ReqChangeRandomMission request)
    {
        Counters counters = call.Player.Counters;
        long today = ServerDay.Of((int)counters[LastExchange]) == ServerDay.Of(call.Now) ? counters[Exchanges] : 0;
        int allowed = (int)call.Tables.Parameter(vdx_Param_All_ID.MISSION_PARAM).param4;
        Refuse.Unless(today == 0 || today < allowed, Result.ERROR_MISSION_LIMIT_OVER);
        counters[LastExchange] = call.Now;
        counters[Exchanges] = today + 1;
        return new ResChangeRandomMission
        {
            oldMissionSeq = request.missionSeq,
            newMission = call.MissionsOf(call.Player).Exchange(request.missionSeq),
        };
    }
}
