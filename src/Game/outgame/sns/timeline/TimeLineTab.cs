using Main.Common;

namespace Main.Sns.Follow;

/// <summary>The button of one time line.</summary>
public sealed class TimeLineTab : FixedListPanelComponent<TimeLineTabItem>
{
    public TimeLineView m_timeLineView = null!;
    public Button m_btnTab = null!;
    public TextLabel m_txtTabName = null!;
    public SceneObject m_goSelect = null!, m_goNew = null!, m_goInvite = null!, m_goInviteLounge = null!;
    public SceneObject m_goLock = null!, m_goMain = null!;

    public override void SetData(TimeLineTabItem item)
    {
        Item = item;
        m_btnTab.Interactable = !item.isSelected && !item.isLocked;
        m_txtTabName.Text = item.name ?? "";
        m_goSelect.SetActive(item.isSelected);
        m_goNew.SetActive(item.isNew);
        m_goInvite.SetActive(item.isInvite);
        m_goInviteLounge.SetActive(item.isInviteLounge && !item.isInvite);
        m_goLock.SetActive(item.isLocked);
        m_goMain.SetActive(item.guild is { isMainGuild: true });
    }

    protected override void StartStep() =>
        m_btnTab.Click.Add(() => m_timeLineView.OnClickTabAsObservable(Item).Subscribe().BindTo(this));
}
