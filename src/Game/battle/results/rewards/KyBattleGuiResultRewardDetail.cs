/*
 * Turns a Mission from a battle's result into what one entry of the reward list needs. Of picks
 * the table by the mission's type, looks up the row and its reward, and calls the public
 * constructor for that kind of row, which sets its own link after the private one has filled the
 * rest. Later questions, such as the type, the counting and the time limit, are answered from
 * whichever link is set.
 */
using Network.WebSocket;
using structure;

namespace Vandrix;

/// <summary>A mission that the battle has brought on, with what its row in the tables says.</summary>
public sealed class KyBattleGuiResultRewardDetail
{
    /// <summary>What the mission counts.</summary>
    public int MissionType;
    public string Title = "", Detail = "";

    /// <summary>The progress before the battle, the goal, and what the battle has added.</summary>
    public float CurrentValue, MaxValue, GetValue;

    // One of the three is set.
    public KyMasterDataMissionRecord? MissionRecordLink;
    public KyMasterDataMissionForAllRecord? MissionForAllRecordLink;
    public KyMasterDataRandomMissionRecord? RandomMissionRecordLink;

    public KyMasterDataRewardRecord? RewardRecordLink;

    /// <summary>The first of its kind in the list, which bears the heading.</summary>
    public bool IsTop;
    /// <summary>
    /// Starts as an empty mission, so that accept_date can be read even in a detail made without
    /// arguments.
    /// </summary>
    public Mission MissionLink = new();

    public KyBattleGuiResultRewardDetail() { }

    public KyBattleGuiResultRewardDetail(int missionType, string title, string detail, float current, float max, float gain,
        KyMasterDataMissionRecord record, KyMasterDataRewardRecord reward, Mission mission)
        : this(missionType, title, detail, current, max, gain, reward, mission) => MissionRecordLink = record;

    public KyBattleGuiResultRewardDetail(int missionType, string title, string detail, float current, float max, float gain,
        KyMasterDataMissionForAllRecord record, KyMasterDataRewardRecord reward, Mission mission)
        : this(missionType, title, detail, current, max, gain, reward, mission) => MissionForAllRecordLink = record;

    public KyBattleGuiResultRewardDetail(int missionType, string title, string detail, float current, float max, float gain,
        KyMasterDataRandomMissionRecord record, KyMasterDataRewardRecord reward, Mission mission)
        : this(missionType, title, detail, current, max, gain, reward, mission) => RandomMissionRecordLink = record;

    private KyBattleGuiResultRewardDetail(int missionType, string title, string detail, float current, float max, float gain,
        KyMasterDataRewardRecord reward, Mission mission)
    {
        MissionType = missionType;
        Title = title;
        Detail = detail;
        // The progress is cut at the goal, the gain is not: with a total of 12, an add of 2 and a
        // goal of 5, the progress before is 10 and is kept as 5, while GetValue stays 2.
        CurrentValue = MathF.Min(current, max);
        MaxValue = max;
        GetValue = gain;
        RewardRecordLink = reward;
        MissionLink = mission;
    }

    /// <summary>
    /// The links are asked in turn. A ?? passes on for null but not for false, so a row that says
    /// false ends the search; without a row the answer is false.
    /// </summary>
    internal bool IsCounted =>
        MissionRecordLink?.IsShowCount ?? MissionForAllRecordLink?.IsShowCount ?? RandomMissionRecordLink?.IsShowCount ?? false;

    /// <summary>Only events have an end worth telling, and not those that last for a century.</summary>
    internal bool HasTimeLimit
    {
        get
        {
            if (!IsMissionType((int)MASTER_MISSION_ID.TYPE_EVENT)) return false;
            // Only MissionRecordLink has a term to compare. Without it the pattern does not match,
            // and the event counts as limited. The calendar years alone are compared, so December
            // to the next January counts as 1.
            return MissionRecordLink?.Term(MissionLink.accept_date) is not var (start, end)
                || end.Year - start.Year < KyMasterDataMission.HIDE_LIMITE_DATE_YEAR;
        }
    }

    /// <summary>Random missions count as daily ones.</summary>
    public int GetRecordType() =>
        MissionRecordLink?.type ?? MissionForAllRecordLink?.type
            ?? (RandomMissionRecordLink is null ? 0 : (int)MASTER_MISSION_ID.TYPE_DAILY);

    /// <summary>
    /// Zero is what GetRecordType gives without a row. It is refused here, or a detail without a
    /// row would match it.
    /// </summary>
    public bool IsMissionType(int type) => type != 0 && GetRecordType() == type;

    public string GetTimeLimitText()
    {
        // The end of such a mission is reckoned from the day it was accepted, so it comes from
        // Term. The other two tables hold end_day itself, read as DateTime ticks; without a row
        // the text is empty.
        if (MissionRecordLink is { } mission) return mission.Term(MissionLink.accept_date).end.Format04();
        return (MissionForAllRecordLink?.end_day ?? RandomMissionRecordLink?.end_day) is { } end ? new DateTime(end).Format04() : "";
    }

    /// <summary>None for a mission without a row or without a reward.</summary>
    internal static KyBattleGuiResultRewardDetail? Of(Mission mission)
    {
        // The total already holds what the battle has added, so the progress before it is the
        // difference: 7 in total with 3 added gives 4.
        int id = mission.missionId, before = mission.total - mission.add;
        // A missing row or reward makes the when clause fail, and the mission falls through to
        // null, as an unlisted type does. DetailsOf drops these.
        return mission.missionType switch
        {
            Mission.Type.PERSONAL or Mission.Type.GUILD when KyMasterDataMission.GetRecordById(id) is { } row
                && Reward(row.reward00) is { } reward =>
                new(row.mission_type, row.GetTitleTextAsGuildShortName(mission.addSubject), row.GetInfoText(), before, row.param0,
                    mission.add, row, reward, mission),
            Mission.Type.ALL when KyMasterDataMissionForAll.GetRecordById(id) is { } row && Reward(row.reward00) is { } reward =>
                new(row.mission_type, row.text_title(), row.GetInfoText(), before, row.param0, mission.add, row, reward, mission),
            Mission.Type.RANDOM when KyMasterDataRandomMission.GetRecordById(id) is { } row && Reward(row.reward00) is { } reward =>
                new(row.mission_type, row.text_title(), row.GetInfoText(), before, row.param0, mission.add, row, reward, mission),
            _ => null,
        };
    }

    /// <summary>
    /// An id of 0 stands for no reward and is not looked up.
    /// </summary>
    private static KyMasterDataRewardRecord? Reward(int id) => id == 0 ? null : KyMasterDataReward.GetRecordById(id);
}
