using Main.Common;

namespace Main.Sns.Highlight;

/// <summary>The notices of one tab, and the friends' news. It opens at the first notice that is unread.</summary>
public sealed class InfomationPanel : FixedListPanel<SNSInfoComponent, SNSInfoItem>
{
    public ScrollView m_ScrollRect = null!;
    public ColumnLayout m_VerticalLayoutGroup = null!;
    public SceneObject m_goNoData = null!;

    /// <summary>The rows have their places a frame after they were filled and shown.</summary>
    private int m_framesUntilPlaced;
    private float m_savedScrollPos;

    public void SetData(message.ResGetHighlight res, HighlightTabItem selectTab)
    {
        List<int> unread = UnreadNews.Load();
        DataSource =
        [
            .. KyMasterDataInfomation.Instance.GetVisibleListByCategory(selectTab.Category)
                .Where(static notice => notice.LinkType != MASTER_INFOMATION_ID.LINK_VANDRIXHISTORY)
                .Select(notice => new SNSInfoItem(notice, unread.Contains(notice.id)))
                .Concat(res.friendInformation.Select(static news => new SNSInfoItem(news)))
                .Where(static item => item.data is not null)
                .OrderBy(static item => item.data!.priority),
        ];
        UpdateItems();
        m_goNoData.SetActive(DataSource.Count == 0);
        m_ScrollRect.StopMovement();
        m_ScrollRect.VerticalNormalizedPosition = m_savedScrollPos = selectTab.ScrollPos;
        m_framesUntilPlaced = 2;
    }

    protected override void FrameStep()
    {
        if (m_framesUntilPlaced > 0)
        {
            if (--m_framesUntilPlaced == 0) ScrollToUnread();
            return;
        }
        float lowerEdge = m_ScrollRect.Content!.AnchoredPosition.Y + m_ScrollRect.Viewport!.Rect.Height;
        for (int i = 0; i < DataSource.Count; i++)
            if (DataSource[i].isNew) components[i].MarkReadIfSeen(lowerEdge);
    }

    private void ScrollToUnread()
    {
        int first = DataSource.FindIndex(static item => item.isNew);
        if (first <= 0)
        {
            m_ScrollRect.VerticalNormalizedPosition = m_savedScrollPos;
            return;
        }
        float above = components.Take(first).Sum(row => ((RectTransform)row.Transform).Rect.Height + m_VerticalLayoutGroup.Spacing.Y);
        float furthest = MathF.Max(0, m_VerticalLayoutGroup.PreferredHeight - m_ScrollRect.Viewport!.Rect.Height);
        RectTransform content = m_ScrollRect.Content!;
        content.AnchoredPosition = content.AnchoredPosition with { Y = MathF.Min(above, furthest) };
    }
}
