using Main.CacheData;
using Main.Common;

namespace Main.Account.Account;

/// <summary>What a level brings, and whether the player has reached it.</summary>
public sealed class RightComponent : CustomListViewItem<RightItem>
{
    public TextLabel txtLevel = null!, txtChallenge = null!, txtReward = null!;
    public Image imgReward = null!;
    public TextLabel txtTimeRewardSlot = null!, txtDeckSlot = null!, txtCardExpUp = null!, txtRewardExtra = null!;
    public Image imgRewardExtra = null!, imgDone = null!;

    public override void SetData(RightItem item)
    {
        Item = item;
        KyMasterDataAccountRecord row = item.account;
        txtLevel.Text = $"{row.level}";
        txtChallenge.Text = $"{row.panel}";
        KyMasterDataRewardRecord? first = KyMasterDataReward.GetRecordById(row.reward_id_normal);
        Show(first, txtReward, imgReward);
        Show(first is null ? null : KyMasterDataReward.GetRecordById(row.reward_id_extra), txtRewardExtra, imgRewardExtra);
        txtTimeRewardSlot.Text = $"{row.tm_slot}";
        txtDeckSlot.Text = $"{row.deck_slot}";
        txtCardExpUp.Text = $"{(row.exp_ratio - 1) * 100:f0} %UP";
        imgDone.SceneObject.SetActive(ObservableUserData.User.Level() >= row.level);
    }

    private void Show(KyMasterDataRewardRecord? reward, TextLabel text, Image picture)
    {
        text.Text = reward?.Value() ?? "";
        disposables.Add(picture.ShowLoaded(reward is null ? null : KyMasterDataUtility.RewardIconDetail(reward)));
    }
}
