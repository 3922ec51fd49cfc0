/*
 * Draws one item of the present box by switching on the child panel for its type and filling it.
 * SetData stores the item first, since Height and the take button read it from there. Claims go to
 * RewardBoxView, which sends them and rebuilds the list.
 */
using Main.Common;
using Network.WebSocket;

namespace Main.Sns.RewardBox;

/// <summary>A row of the present box. It shows one of its three faces.</summary>
public sealed class RewardBoxComponent : CustomListViewItem<RewardBoxItem>
{
    public RewardBoxView rewardBoxView = null!;
    public LayoutElement m_LayoutElement = null!;
    public SceneObject m_RootReward = null!, imgNew = null!;
    public TextLabel txtRewardTitle = null!, txtRewardInfo = null!, txtRewardLimitDate = null!;
    public RewardPicture m_reward = null!;
    public Button btnTake = null!;
    public Highlight.LoginRewardPanel m_RootLoginReward = null!;
    public GpsEventRewardPanel m_RootGpsEventReward = null!;

    public float Height => Item.HeightOrig;

    public override void SetData(RewardBoxItem item)
    {
        Item = item;
        m_RootReward.SetActive(item.m_Type == RewardBoxItem.Type.Reward);
        // Hidden first whatever the item is, so that the face of an earlier item cannot stay
        // behind; the login case below may bring it back.
        m_RootLoginReward.SceneObject.SetActive(false);
        m_RootGpsEventReward.SceneObject.SetActive(item.m_Type == RewardBoxItem.Type.GpsEventReword);
        m_LayoutElement.PreferredHeight = Height;
        switch (item.m_Type)
        {
            case RewardBoxItem.Type.Reward:
                ShowPresent(item.rewardBox!);
                break;
            // Without a highlight no case matches: the row shows nothing but keeps its height.
            case RewardBoxItem.Type.LoginReward when item.highlight is not null:
                m_RootLoginReward.SetData(item.highlight);          // it shows itself if there is a reward to tell of
                break;
            case RewardBoxItem.Type.GpsEventReword:
                m_RootGpsEventReward.SetData(item);
                // The item's own height is 0 here. The panel can be measured only once SetData has
                // filled it, so this must stay after that call.
                m_LayoutElement.PreferredHeight = m_RootGpsEventReward.GetHeight();
                break;
        }
    }

    /// <summary>
    /// The item is read at the press, not at the start, so the button takes whichever present the
    /// row holds then.
    /// </summary>
    protected override void StartStep() => btnTake.OnClickUnique(_ => rewardBoxView.OnTakeReward([Item.rewardBox!.id])).BindTo(this);

    /// <summary>One that this client does not know is shown empty, and can still be taken.</summary>
    private void ShowPresent(structure.RewardBox present)
    {
        KyMasterDataRewardRecord? reward = KyMasterDataReward.GetRecordById(present.rewardId);
        if (reward is null) Log.Error($"Reward data not found. rewardId = {present.rewardId}.");
        m_reward.SetData(reward);
        txtRewardTitle.Text = reward?.Name() ?? "";
        txtRewardInfo.Text = reward?.Info() ?? "";
        txtRewardLimitDate.Text = reward is null ? "" : ServerDateTime.SNSViewTimeLeft(present.limitDate);
        imgNew.SetActive(reward is not null && present.isNew);
    }
}
