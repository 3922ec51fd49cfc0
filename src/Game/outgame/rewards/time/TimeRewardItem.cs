using Main.CacheData;
using structure;

namespace Main.Sns;

/// <summary>A slot for time rewards as it is shown.</summary>
public sealed class TimeRewardItem
{
    public int index;

    /// <summary>The player's level has not opened the slot yet.</summary>
    public bool isLocked;

    /// <summary>The slot's view turns it to opened when the wait is over.</summary>
    public TimeReward.State state;
    public DateTime startDate, openDate;
    public TimeReward.Type type;
    public AttributeType attType;
    public TimeReward.ObtainBy obtainBy;
    public string? imagePath;

    /// <summary>The slots as the server last told them.</summary>
    public static List<TimeRewardItem> AllOfPlayer()
    {
        int usable = KyMasterDataAccount.Instance.TimeRewardSlot(ObservableUserData.User!);
        return ObservableUserData.TimeReward.List().ConvertAll(reward => new TimeRewardItem
        {
            index = reward.index,
            isLocked = reward.state is not (TimeReward.State.WAITING or TimeReward.State.OPENED) && reward.index >= usable,
            state = reward.state,
            startDate = reward.StartDate(),
            openDate = reward.EndDate(),
            type = reward.type,
            attType = reward.attr,
            obtainBy = reward.obtainBy,
            imagePath = reward.ImagePath(),
        });
    }
}
