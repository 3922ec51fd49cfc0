using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;

namespace Main.Sns.Highlight;

/// <summary>The game's notices, sorted into tabs. One tab shows a web page instead.</summary>
public sealed class HighlightView : MainContentView
{
    public InfomationPanel m_InfomationPanel = null!;
    public HighlightTabList m_tabList = null!;
    public HighlightWebView m_WebViewPanel = null!;

    /// <summary>0 until a tab has been chosen.</summary>
    private int m_selectTabCategory;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => ObservableSocket.Request(new message.ReqGetServerStatus())
        .SelectMany(static _ => Streams.WhenAll(
            ObservableUserData.GetHighlight(true),
            Load<KyMasterDataExItemIcon>(), Load<KyMasterDataCard>(), Load<KyMasterDataCardSkill>(), Load<KyMasterDataAll>(),
            LoadText(TEXT_GROUP_INDEX.CARD), LoadText(TEXT_GROUP_INDEX.COMMON), LoadText(TEXT_GROUP_INDEX.MAIN)))
        .SelectMany(static _ => LoadInformation())
        .Select(static _ => true)
        .Catch(static (Exception _) => Observable.Return(false))
        .Select(isLoaded => isLoaded && Fill());

    public void OnClickTab(HighlightTabItem aItem)
    {
        SaveScrollPos();
        Select(aItem);
    }

    public void OnPullToRefresh()
    {
        m_tabList.SaveScrollPos(m_selectTabCategory, 1);
        Show();
    }

    protected override void StartStep()
    {
        OnViewBack.Add(() =>
        {
            SaveScrollPos();
            m_WebViewPanel.Hide();
        });
        base.StartStep();
    }

    /// <returns>false when the parameters name no tab</returns>
    private bool Fill()
    {
        UnreadNews.NoteVisit();
        if (m_tabList.Init(m_selectTabCategory) is not { } tab) return false;
        Select(tab);
        return true;
    }

    private void SaveScrollPos() => m_tabList.SaveScrollPos(m_selectTabCategory, m_InfomationPanel.m_ScrollRect.VerticalNormalizedPosition);

    private void Select(HighlightTabItem tab)
    {
        m_selectTabCategory = tab.Category;
        m_tabList.Select(tab.Category);
        m_InfomationPanel.SceneObject.SetActive(!tab.IsWebView);
        if (tab.IsWebView)
        {
            m_WebViewPanel.Show(tab.WebViewUrl, tab.WebBannerInfo);
            return;
        }
        m_WebViewPanel.Hide();
        m_InfomationPanel.SetData(ObservableUserData.Highlight!, tab);
    }
}
