using message;

namespace Main.Sns.RewardBox;

/// <summary>A row of the present box: a present, an event's reward, or the reward of tomorrow's login.</summary>
public sealed class RewardBoxItem : IItemHeight
{
    public enum Type { Reward = 0, LoginReward = 1, GpsEventReword = 3 }

    private const float PresentHeight = 270, LoginRewardHeight = 230;

    public readonly Type m_Type;
    public readonly structure.RewardBox? rewardBox;
    public readonly ResGetHighlight? highlight;

    /// <summary>0 for a row that is as high as its panel.</summary>
    public readonly float HeightOrig;

    public RewardBoxItem(structure.RewardBox rewardBox) : this(Type.Reward, rewardBox) => Height = HeightOrig = PresentHeight;

    public RewardBoxItem(Type type, ResGetHighlight? highlight)
    {
        m_Type = type;
        this.highlight = highlight;
        Height = HeightOrig = LoginRewardHeight;
    }

    public RewardBoxItem(Type type, structure.RewardBox rewardBox)
    {
        m_Type = type;
        this.rewardBox = rewardBox;
    }

    public float Height { get; set; }
}
