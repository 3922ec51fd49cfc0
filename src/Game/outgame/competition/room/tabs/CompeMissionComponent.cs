using Main.Common;

namespace Main.Competition;

/// <summary>A mission with its reward and how far the player has come.</summary>
public sealed class CompeMissionComponent : CustomListViewItem<CompeMissionItem>
{
    public TextLabel m_txtTitle = null!;
    public RewardUiSetter m_reward = null!;
    public Image m_imgComplete = null!, m_imgProgress = null!;
    public TextLabel m_txtProgress = null!;

    public override void SetData(CompeMissionItem item)
    {
        Item = item;
        m_txtTitle.Text = item.Title;
        m_reward.SceneObject.SetActive(item.RewardId != 0);
        m_reward.SetDataNum(item.RewardId);
        m_imgComplete.Enabled = item.IsComplete;
        m_imgProgress.FillAmount = item.Progress;
        m_txtProgress.Text = $"{item.CurrentCount}/{item.TotalCount}";
    }
}
