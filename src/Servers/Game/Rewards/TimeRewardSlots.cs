using Network.WebSocket;
using Servers.Storage;
using structure;
using Vandrix;

namespace Servers.Game.Rewards;

/// <summary>A player's slots for the boxes that open with time. A box begins to wait as soon as it is in its slot.</summary>
internal sealed class TimeRewardSlots(Call call, Account owner)
{
    public int FreeCount => Free().Count();

    private int FirstSlots => (int)call.Tables.Parameter(vdx_Param_All_ID.ACCOUNT_INIT_PARAM01).param1;

    /// <summary>Also the empty ones, and those that higher levels will open.</summary>
    public IEnumerable<TimeReward> All() => Enumerable
        .Range(0, FirstSlots + call.Tables.Levels.recordList.Max(static level => level.tm_slot))
        .Select(index => owner.TimeRewards.Find(index) ?? new TimeReward { index = index });

    /// <summary>Puts a box into the first free slot, of which there must be one.</summary>
    /// <param name="kind">a grade, or the id of a chip</param>
    public TimeReward Fill(int kind, TimeReward.ObtainBy source)
    {
        bool isChip = !Enum.IsDefined((TimeReward.Type)kind);
        TimeReward.Type grade = isChip ? TimeReward.Type.EX1 : (TimeReward.Type)kind;
        DateTime start = ServerDay.WallClock(call.Now);
        float minutes = call.Tables.Parameter(vdx_Param_All_ID.REWARD_DATA_OPEN_MINUTES).GetParamByIndex((int)grade);
        var box = new TimeReward
        {
            index = Free().First(),
            state = TimeReward.State.WAITING,
            type = grade,
            chip_id = isChip ? kind : 0,
            obtainBy = source,
            startDate = start.Format01(),
            completedDate = start.AddMinutes(minutes).Format01(),
        };
        owner.TimeRewards.Put(box);
        return box;
    }

    /// <summary>A won battle brings a box if a slot is free.</summary>
    public TimeReward? RewardWin() =>
        FreeCount > 0 ? Fill((int)BoxGrade.DrawForWin(call.Server.Settings.Chance), TimeReward.ObtainBy.Battle) : null;

    private IEnumerable<int> Free()
    {
        KyMasterDataAccountList levels = call.Tables.Levels;
        int usable = FirstSlots + levels.recordList[levels.IndexOf(owner.User.exp)].tm_slot;
        return Enumerable.Range(0, usable).Where(index => owner.TimeRewards.Find(index) is null);
    }
}
