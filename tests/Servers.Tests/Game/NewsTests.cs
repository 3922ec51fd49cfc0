using message;
using Network.WebSocket;

namespace Servers.Tests;

/// <summary>Notices and banners, read as the game reads them.</summary>
public sealed class NewsTests : ServerFixture
{
    private static TList Read<TList>(string json) where TList : MasterList, new()
    {
        var list = new TList();
        list.LoadFromJson(json);
        return list;
    }

    [Test]
    public void News_are_sent_only_to_a_client_that_lacks_them()
    {
        TestClient player = Player();
        int stamp = player.Ask(new ReqGetHighlight()).infomation!.lastUpdate;

        Assert.That(player.Ask(new ReqGetHighlight { lastUpdateDate = stamp }).infomation, Is.Null);
        Assert.That(player.Ask(new ReqGetHighlight { lastUpdateDate = stamp - 1 }).infomation, Is.Not.Null);
    }

    [TestCase(0)]
    [TestCase(5 * 365)]
    public void Each_day_of_a_week_has_banners_and_one_tip_of_its_own(int daysAhead)
    {
        ResGetHighlight.InfomationJson news = Player().Ask(new ReqGetHighlight()).infomation!;
        var notices = Read<KyMasterDataInfomationList>(news.infomation).recordList;
        var banners = Read<KyMasterDataRotationBannerList>(news.rotationBanner).recordList;
        DateTime first = ServerDateTime.FromUnixTime((int)Clock.GetUtcNow().ToUnixTimeSeconds()).AddDays(daysAhead);
        DateTime[] week = [.. Enumerable.Range(0, 7).Select(day => first.AddDays(day))];

        Assert.That(week.Select(day => notices.Single(notice => notice.every == 7 && notice.IsVisible(day)).id), Is.Unique);
        Assert.That(week.Select(day => banners.Count(banner => banner.IsVisible(day))), Is.All.GreaterThan(1));
        Assert.That(Read<KyMasterDataFixBannerList>(news.fixedBanner).recordList.Exists(banner => banner.IsVisible(first)));
    }

    [TestCase("welcome_en.png", 200)]
    [TestCase("welcome_zh.png", 200)]
    [TestCase("nothing_en.png", 404)]
    [TestCase("..%2Fmasterdata", 404)]
    public void Pictures_of_banners_are_served_and_nothing_else(string name, int code) =>
        Assert.That(Servers.Web.Answer("GET", $"{Addresses.Web}/tw_web/banners/{name}", [])!.Code, Is.EqualTo(code));
}
