/*
 * Tests the filters and the sorting of banners and news. Begin sets the server clock and keeps its
 * ticks in _now, from which the rows get their start and end, often just one tick away. That works
 * only while the set time stands still during a test. Each test readies one or two tables and
 * reads back the visible rows; End sets the clock back, because it is static.
 */
using Network.WebSocket;

namespace Game.Tests;

/// <summary>When banners and news are shown, to whom, and in which order.</summary>
public sealed class BannerTests
{
    private const int Everywhere = (int)MASTER_INFOMATION_ID.AREA_ALL;
    private TableStage _stage = null!;
    private long _now;

    [SetUp]
    public void Begin()
    {
        _stage = new TableStage();
        ServerDateTime.SetServerUnixTime(1_700_017_200);
        _now = ServerDateTime.Now().Ticks;
    }

    [TearDown]
    public void End()
    {
        ServerDateTime.SetServerUnixTime(0);
        _stage.Dispose();
    }

    /// <summary>
    /// An end one tick ahead is the shortest that still counts as running, since a banner whose end
    /// equals now is over.
    /// </summary>
    private KyMasterDataRotationBannerRecord Banner(int id, float priority) => new() { id = id, priority = priority, end = _now + 1 };

    /// <summary>
    /// The default place is the one that FIX_BANNER_BATTLE asks for.
    /// </summary>
    private KyMasterDataFixBannerRecord Fixed(int id, float priority, int from, int to, int place = 10) =>
        new() { id = id, place = place, priority = priority, rank_min = from, rank_max = to, end = _now + 1 };

    /// <summary>
    /// Start and end are ticks from now: the start itself is inside the time, the end is not. Areas
    /// 999 and 20 show the rotation banner here, 10 and 0 do not.
    /// </summary>
    [TestCase(0, 1, 999, true)]
    [TestCase(1, 2, 999, false)]
    [TestCase(-1, 0, 999, false)]
    [TestCase(0, 1, 20, true)]
    [TestCase(0, 1, 10, false)]
    [TestCase(0, 1, 0, false)]
    public void Banners_are_shown_in_their_time_and_area(int start, int end, int area, bool isShown)
    {
        KyMasterDataRotationBanner banners = TableStage.Ready<KyMasterDataRotationBanner, KyMasterDataRotationBannerList,
            KyMasterDataRotationBannerRecord>(
            new KyMasterDataRotationBannerRecord { start = _now + start, end = _now + end, area = area });
        KyMasterDataLoungeBanner lounge = TableStage.Ready<KyMasterDataLoungeBanner, KyMasterDataLoungeBannerList,
            KyMasterDataLoungeBannerRecord>(
            new KyMasterDataLoungeBannerRecord { start = _now + start, end = _now + end });
        // Lounge banners have no area set, so they are shown in the two cases that fail by area
        // alone. Those are the cases with an area below 20, and their times are valid.
        Assert.That((banners.GetVisibleRecords().Count, lounge.GetVisibleRecords().Count),
            Is.EqualTo((isShown ? 1 : 0, isShown || area < 20 ? 1 : 0)));
    }

    [Test]
    public void Lower_priorities_come_first_and_equal_ones_in_the_order_of_the_table()
    {
        KyMasterDataRotationBanner banners = TableStage.Ready<KyMasterDataRotationBanner, KyMasterDataRotationBannerList,
            KyMasterDataRotationBannerRecord>(
            Banner(1, 5.5f), Banner(2, 5), Banner(3, 5.5f), Banner(4, 5));
        // Priorities have to be compared as fractions, since 5 and 5.5 cut to whole numbers would
        // tie. The sort must also be stable, which List.Sort is not: 2 stays before 4, and 1
        // before 3.
        Assert.That(banners.GetVisibleRecords().Select(static row => row.id), Is.EqualTo(new[] { 2, 4, 1, 3 }));
    }

    /// <summary>
    /// Both ends of a rank range count. Rank 4 fits rows 2 and 3, and row 3 wins with the lower
    /// priority, 2 against 3. Row 1 has the lowest priority and fits each rank here, but stands at
    /// another place, so ranks 0 and 10 get nothing.
    /// </summary>
    [TestCase(0, null)]
    [TestCase(1, 3)]
    [TestCase(4, 3)]
    [TestCase(5, 2)]
    [TestCase(9, 2)]
    [TestCase(10, null)]
    public void A_place_shows_the_first_banner_for_the_players_rank(int rank, int? id)
    {
        KyMasterDataFixBanner banners = TableStage.Ready<KyMasterDataFixBanner, KyMasterDataFixBannerList, KyMasterDataFixBannerRecord>(
            Fixed(1, 1, 0, 99, 20), Fixed(2, 3, 3, 9), Fixed(3, 2, 1, 4));
        Assert.That(banners.GetSingleRecordByRank(MASTER_INFOMATION_ID.FIX_BANNER_BATTLE, rank)?.id, Is.EqualTo(id));
    }

    /// <summary>
    /// Whole days since the start are counted: with every 7, news is shown on day 0 and day 7, so
    /// 7.99 days is in and 8 is out. With 1, 0 or a negative number it is shown on day 3 too, so
    /// none of these may end in a division by zero.
    /// </summary>
    [TestCase(7, 0.5, true)]
    [TestCase(7, 1, false)]
    [TestCase(7, 7.99, true)]
    [TestCase(7, 8, false)]
    [TestCase(0, 3, true)]
    [TestCase(1, 3, true)]
    [TestCase(-1, 3, true)]
    public void News_can_come_back_every_few_days(int every, double daysSinceStart, bool isShown)
    {
        KyMasterDataInfomation news = TableStage.Ready<KyMasterDataInfomation, KyMasterDataInfomationList, KyMasterDataInfomationRecord>(
            new() { id = 1, category = 20, every = every, start = _now - (long)(daysSinceStart * TimeSpan.TicksPerDay), end = _now + 1, area = Everywhere }, new() { id = 2, category = 20, end = _now });
        Assert.That((news.GetVisibleList().Count, news.GetVisibleListByCategory(20).Count, news.GetVisibleListByCategory(10).Count),
            Is.EqualTo(isShown ? (1, 1, 0) : (0, 0, 0)));
        // Row 2 ended at this moment and is in no visible list, but a lookup by id does not ask
        // about time.
        Assert.That(news.GetRecordById(2), Is.Not.Null);
    }

    [Test]
    public void Pictures_come_from_the_address_that_the_server_named()
    {
        _stage.Put("MasterData/vdx_Text_Infomation_cn_t",
            new KyMasterDataTextList { recordList = [new KyMasterDataTextRecord { key = 5, text = "{WEBVIEW_URL}/web/summer.png" }] });
        _ = new SceneObject("Texts", typeof(KyMasterDataText));
        KyMasterDataFixBannerRecord banner = new() { image = 5 };
        new SceneObject("Status").AddComponent<KyGameStatus>().WebViewUrl = "https://game";
        // The text group is not loaded yet, and the path is empty rather than null or an error.
        Assert.That(banner.WebImagePath, Is.Empty);
        KyMasterDataText.RequestLoad(TEXT_GROUP_INDEX.INFOMATION);
        _stage.Step(2);
        // The placeholder is replaced by WebViewUrl, and the folder web becomes tw_web. A banner
        // without an image has an empty path.
        Assert.That((banner.WebImagePath, new KyMasterDataFixBannerRecord().WebImagePath),
            Is.EqualTo(("https://game/tw_web/summer.png", "")));
    }

    [Test]
    public void Nobody_knows_of_news_of_the_video_service_before_they_are_loaded()
    {
        Assert.That(KyMasterDataPelupelu.GetValidRecords(), Is.Null);
        TableStage.Ready<KyMasterDataPelupelu, KyMasterDataPelupeluList, KyMasterDataPelupeluRecord>(
            new() { id = 1, priority = 2, end = _now + 1, area = 10 }, new() { id = 2, priority = 1, end = _now + 1 }, new() { id = 3, end = _now });
        // Row 3 is over. Unlike a rotation banner, row 1 is not held back by its area of 10, and
        // it follows row 2 because of its higher priority.
        Assert.That(KyMasterDataPelupelu.GetValidRecords()!.Select(static row => row.id), Is.EqualTo(new[] { 2, 1 }));
    }
}
