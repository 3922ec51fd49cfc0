namespace Main.Windows;

/// <summary>Claims a reward at the place of an event.</summary>
public sealed class ReceiveGpsRewardDialog : BaseWindow<ReceiveGpsRewardDialog.Data>
{
    public struct Data
    {
        public Sns.RewardBox.RewardBoxView viewRewardBox;
        public structure.RewardBox rewardBoxItem;
    }
}
