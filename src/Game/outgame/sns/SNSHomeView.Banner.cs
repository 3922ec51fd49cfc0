/*
 * Builds one page for each visible banner record and turns the pages by time. UpdateBanner
 * compares the visible records with m_RotationBannerRecords, from which the present pages were
 * made, and rebuilds only when the ids differ. StepBanner counts the time and asks the paginator
 * for the next page, while a tap on a page goes through FollowBanner to NewsLink.
 */
using Network.WebSocket;

namespace Main.Sns;

// The banners that take turns, and the signs of the season beside them.
public sealed partial class SNSHomeView
{
    private const float SecondsForPage = 5;

    private readonly List<Banner.Content> m_BannerContents = [];
    private List<KyMasterDataRotationBannerRecord>? m_RotationBannerRecords;
    private float m_secondsOnPage;

    public void SetVisibleBanner(bool visible) => m_Banner.m_Root.SetActive(visible);

    /// <summary>The same banners as before keep their pages and their place.</summary>
    public void UpdateBanner()
    {
        List<KyMasterDataRotationBannerRecord> records = KyMasterDataRotationBanner.Instance.GetVisibleRecords();
        SetVisibleBanner(records.Count > 0);
        // Only the ids count, not their order or the other fields. Built from 3 and 7, the pages
        // stay for 7 and 3 but are rebuilt for 3 and 9. The visibility is set before this return,
        // so it is right either way.
        if (m_RotationBannerRecords is { } built && built.Count == records.Count
            && records.TrueForAll(record => built.Exists(known => known.id == record.id))) return;
        m_RotationBannerRecords = records;
        // The copies are objects in the scene, so clearing the list alone would leave the old
        // pages beside the new ones.
        foreach (Banner.Content page in m_BannerContents) Destroy(page.m_ButtonWeb.SceneObject);
        m_BannerContents.Clear();
        records.ForEach(AddPage);
        if (records.Count > 0) ShowSeasonIcons();
        m_Banner.m_ArrowLeft.SceneObject.SetActive(records.Count > 1);
        m_Banner.m_ArrowRight.SceneObject.SetActive(records.Count > 1);
    }

    private void AddPage(KyMasterDataRotationBannerRecord record)
    {
        // The template must have a RawImage in its tree, and a Button and a LayoutElement on
        // itself. The copy is switched on because it may have taken over an inactive state from
        // the template.
        SceneObject made = Copy(m_Banner.m_BannerImageTemplate, m_Banner.m_BannerImageRoot.Transform);
        made.SetActive(true);
        var page = new Banner.Content(
            made.GetComponentsInChildren<RawImage>(includeInactive: true)[0],
            made.GetComponent<Button>()!, made.GetComponent<LayoutElement>()!);
        m_BannerContents.Add(page);
        page.m_ButtonWeb.Click.Add(() => FollowBanner(record));
        page.m_ImageWeb.ShowFromWeb(record.WebImagePath, page.m_Layout).BindTo(this);
    }

    /// <summary>The server counts the tap first. The link is followed whatever it answers.</summary>
    private void FollowBanner(KyMasterDataRotationBannerRecord record) =>
        Optional(ObservableSocket.Request(new message.ReqMeasureRotationBanner { bannerId = record.id }))
            .Subscribe(_ => NewsLink.Follow(record.LinkType, record.URL, record.url_link))
            .BindTo(this);

    private void ShowSeasonIcons()
    {
        KyMasterDataAllRecord? season = KyMasterDataAll.GetById(vdx_Param_All_ID.HOME_BACKGROUND_SEASON);
        m_Banner.m_seasonIconPanel.SetActive(season is { param1: 1 });
        if (season is not { param1: 1 }) return;
        // The icons count from 0 and their pictures from 1. With param2 at 2 and three icons, the
        // first two load 01 and 02 and the third is hidden.
        foreach ((int i, Image icon) in m_Banner.m_SeasonalIcon.Index())
        {
            icon.SceneObject.SetActive(i < (int)season.param2);
            if (i < (int)season.param2) icon.ShowLoaded($"Main/SNSViewRoot/ui_season_homeicon{i + 1:D2}").BindTo(this);
        }
    }

    /// <summary>A banner that has the focus stays: its player is about to press it.</summary>
    private void StepBanner()
    {
        // Focus sets the count back to zero, so after it leaves, more than SecondsForPage must
        // pass again before the page turns. A single banner is never turned.
        m_secondsOnPage = Focus.IsIn(m_Banner.m_Root) ? 0 : m_secondsOnPage + Time.Delta;
        if (m_secondsOnPage > SecondsForPage && m_BannerContents.Count > 1) m_Banner.m_ScrollRectPaginator.Next();
    }

    /// <summary>The screen may have gone between two pages.</summary>
    private void Repage()
    {
        Paginator pager = m_Banner.m_ScrollRectPaginator;
        // The target is the page that the pager already counts as current, hence force.
        if (m_BannerContents.Count > 1) pager.GoToPage(pager.CurrentPage, force: true);
    }
}
