namespace Main.Sns;

/// <summary>The home's button for the rewards that open with time.</summary>
public sealed class SNSTimeRewardButton : Component
{
    public SNSHomeView.TimeReward timeReward = new();

    public SNSHomeView.TimeReward TimeReward => timeReward;
}
