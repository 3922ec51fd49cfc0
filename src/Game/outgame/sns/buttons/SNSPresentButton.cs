namespace Main.Sns;

/// <summary>The home's button for the present box.</summary>
public sealed class SNSPresentButton : Component
{
    public SNSHomeView.RewardBox rewardbox = new();

    public SNSHomeView.RewardBox RewardBox => rewardbox;
}
