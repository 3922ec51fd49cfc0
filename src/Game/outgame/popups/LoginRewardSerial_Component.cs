using Main.Common;

namespace Main.Windows;

/// <summary>One day of a login campaign, and the day that the player has reached. Both count from 0.</summary>
public sealed record LoginRewardSerialItem(int index, int rewardId, int currentIndex);

/// <summary>The seven days of a login campaign.</summary>
public sealed class LoginRewardSerial_List : FixedListPanel<LoginRewardSerial_Component, LoginRewardSerialItem>;

/// <summary>Shows a day's reward as received, today's or still to come.</summary>
public sealed class LoginRewardSerial_Component : FixedListPanelComponent<LoginRewardSerialItem>
{
    public TextLabel txtIndex = null!;
    public Image imgReward = null!, imgRewardRarity = null!;
    public TextLabel txtReward = null!;
    public SceneObject imgRecieved = null!, imgRecieve = null!, imgAnimation = null!;

    /// <summary>Of other days, and of today.</summary>
    public Color[] colBg = [];

    /// <summary>Of a reward to come, and of a received one.</summary>
    public Color[] colIcon = [];

    public override void SetData(LoginRewardSerialItem item)
    {
        Item = item;
        KyMasterDataRewardRecord? reward = KyMasterDataReward.GetRecordById(item.rewardId);
        txtIndex.Text = $"{item.index + 1}";
        txtReward.Text = reward?.Value() ?? "";
        txtReward.Transform.Parent!.SceneObject.SetActive(txtReward.Text.Length > 0);
        AddDisposable(RewardPages.ShowPicture(reward, imgReward, imgRewardRarity));

        bool isReceived = item.index < item.currentIndex;
        bool isToday = item.index == item.currentIndex;
        imgRecieved.SetActive(isReceived);
        imgRecieve.SetActive(isToday);
        imgAnimation.SetActive(isToday);
        GetComponent<Image>()!.Color = colBg[isToday ? 1 : 0];
        imgReward.Color = colIcon[isReceived ? 1 : 0];
    }
}
