using System.Text.RegularExpressions;
using Main.Common;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Sns.Highlight;

/// <summary>The tabs of the notices. It remembers how far each has been scrolled.</summary>
public sealed class HighlightTabList : FixedListPanel<HighlightTabComponent, HighlightTabItem>
{
    private static readonly TEXT_ID_MAIN[] s_names =
    [
        TX_MAIN_HIGHLIGHT_TAB_01, TX_MAIN_HIGHLIGHT_TAB_02, TX_MAIN_HIGHLIGHT_TAB_03,
        TX_MAIN_HIGHLIGHT_TAB_04, TX_MAIN_HIGHLIGHT_TAB_05, TX_MAIN_HIGHLIGHT_TAB_06,
    ];

    private readonly Dictionary<int, float> m_dictCategoryToScrollPos = [];
    private string? twitterUrl;

    /// <returns>the tab of that category, or else the first; null when there are no tabs</returns>
    public HighlightTabItem? Init(int aSelectCategory)
    {
        KyMasterDataAllRecord categories = KyMasterDataAll.GetRequired(vdx_Param_All_ID.HOME_HIGHLIGHT_CATEGORY);
        DataSource =
            [.. s_names.Select((name, i) => MakeTab((int)categories.GetParamByIndex(i), name)).Where(static tab => tab.Category != 0)];
        HighlightTabItem? selected = DataSource.Find(tab => tab.Category == aSelectCategory) ?? DataSource.FirstOrDefault();
        selected?.IsSelected = true;
        UpdateNewMark(UnreadNews.Load());
        return selected;
    }

    public void Select(int category)
    {
        foreach (HighlightTabItem tab in DataSource) tab.IsSelected = tab.Category == category;
        UpdateItems();
    }

    public void UpdateNewMark(List<int> aUnreadInformationIdList)
    {
        List<KyMasterDataInfomationRecord> notices = KyMasterDataInfomation.Instance.GetVisibleList();
        foreach (HighlightTabItem tab in DataSource)
            tab.IsNew = notices.Exists(notice => notice.category == tab.Category && aUnreadInformationIdList.Contains(notice.id));
        UpdateItems();
    }

    public void SaveScrollPos(int aTabCategory, float aScrollPpos)
    {
        DataSource.Find(tab => tab.Category == aTabCategory)?.ScrollPos = aScrollPpos;
        m_dictCategoryToScrollPos[aTabCategory] = aScrollPpos;
    }

    private HighlightTabItem MakeTab(int category, TEXT_ID_MAIN name)
    {
        var tab = new HighlightTabItem
        {
            Category = category,
            Name = KyMasterDataText.GetText(name),
            ScrollPos = m_dictCategoryToScrollPos.GetValueOrDefault(category, 1),
            IsWebView = category == (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.HOME_HIGHLIGHT_CATEGORY_TWITTER).param1,
        };
        if (!tab.IsWebView) return tab;
        tab.WebViewUrl = twitterUrl ??= _getTwitterUrl();
        tab.WebBannerInfo = KyMasterDataFixBanner.Instance.GetVisibleRecords(MASTER_INFOMATION_ID.FIX_BANNER_TWITTER).FirstOrDefault();
        return tab;
    }

    /// <summary>Weak devices get a simpler page.</summary>
    private static string _getTwitterUrl()
    {
        bool isWeak = KyMasterDataText.GetText(TX_MAIN_HIGHLIGHT_TWITTER_LIMIT_DEVICE)
            .Split(';', StringSplitOptions.RemoveEmptyEntries)
            .Any(static pattern => Regex.IsMatch(SystemInfo.DeviceModel, pattern));
        return KyMasterDataText.GetText(isWeak ? TX_MAIN_HIGHLIGHT_TWITTER_LIMIT_URL : TX_MAIN_HIGHLIGHT_TWITTER_URL);
    }
}
