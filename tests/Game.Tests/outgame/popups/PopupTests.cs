using Main;
using Main.CacheData;
using Main.Sns.RewardBox;
using Main.Windows;
using message;
using Vandrix;
using Zt.Orv.Local;
using static Main.LocationUtility;

namespace Game.Tests;

public sealed class PopupTests
{
    private const int Gems50 = 12, Energy100 = 21, Energy500 = 22, BronzeBox = 31;
    private const string ToEndOfPresents = """
        tap Present
        until RewardBoxView/TakeAll
        wait 30
        touch 270 700
        move 270 600
        move 270 200
        lift
        """;

    private HomeVisit _home = null!;

    private static WindowsManager Windows => WindowsManager.Instance;
    private static string LocationFile => Path.Combine(LocalPlatform.Folder, "location.txt");

    private static int Reserved => ObservableUserData.Highlight!.rewardLoginStraightList.Single().reserveRewardId;

    /// <summary>The back key turns the first page, and does not skip the choice.</summary>
    [SetUp]
    public void Arrive()
    {
        _home = new HomeVisit();
        _home.Walk(HomeVisit.SignUp);
        _home.Walk("""
            until LoginRewardGet/Next
            wait 15
            key Escape
            tap LoginRewardGet/Second
            key Escape
            wait 15
            tap LoginRewardGet/Reserve
            tap LoginRewardSerial/Done
            until HighlightView/Tabs
            tap ButtonClose
            gone HighlightView/Tabs
            wait 30
            """);
    }

    [TearDown]
    public void Leave() => _home.Dispose();

    [Test]
    public void Tomorrows_reward_is_reserved_and_can_be_changed_in_the_present_box()
    {
        Assert.That(Reserved, Is.EqualTo(Energy500));
        _home.Walk(ToEndOfPresents);
        _home.Walk("tap Tomorrow/Change\ntap LoginRewardChange/Third\ntap LoginRewardChange/Reserve\ngone LoginRewardChange");
        Assert.That(Reserved, Is.EqualTo(BronzeBox));
    }

    [Test]
    public void The_choice_lets_go_of_who_has_seen_the_next_day_in_another_window_of_the_game()
    {
        ResGetHighlight Visit(int days)
        {
            _home.World.Calendar.Ahead = TimeSpan.FromDays(days);
            ResGetHighlight? told = null;
            Network.WebSocket.ObservableSocket.Request(new ReqGetHighlight()).Subscribe(answer => told = answer);
            _home.World.Until(() => told is not null, "the home is told");
            told!.rewardLoginIdList.Clear();            // on a Monday there is one
            return told;
        }

        Windows.Show<LoginRewardGet, ResGetHighlight, int>(Visit(days: 1), static _ => { });
        Visit(days: 2);
        _home.Walk("tap LoginRewardGet/Reserve\ntap SocketErrorDialog/ButtonClose\ngone LoginRewardGet");
    }

    [Test]
    public void Equal_rewards_share_a_page_only_when_they_are_grouped()
    {
        int answers = 0;
        foreach (bool isGrouped in new[] { true, false })
            Windows.Show<SimpleRewardGet, SimpleRewardGet.Item, bool>(new(isGrouped, [Gems50, Energy100, Gems50]), _ => answers++);
        SimpleRewardGet window = Windows.Get<SimpleRewardGet>()!;
        List<string> pages = [];
        foreach (string button in new[] { "Next", "ButtonClose", "Next", "Next", "ButtonClose" })
        {
            _home.Walk($"until SimpleRewardGet/{button}\nwait 15");
            pages.Add(window.txtAmount.Text);
            _home.Walk($"tap SimpleRewardGet/{button}\nwait 15");
        }
        Assert.That(pages, Is.EqualTo(new[] { "× 100", "× 100", "× 50", "× 100", "× 50" }));
        Assert.That((answers, window.IsOpen()), Is.EqualTo((2, false)));
    }

    [Test]
    public void A_search_for_the_position_ends_with_what_the_service_says_or_when_its_window_closes()
    {
        ELocationState Search(string walk)
        {
            List<LocationInfo> found = [];
            GetLocationAsObservable(LocationUseReason.GpsReward).Subscribe(found.Add);
            _home.Walk($"until LocationWait/Cancel\nwait 10\n{walk}\ngone LocationWait/Cancel\nwait 45");
            return found.Single().Result;
        }

        Assert.That(Search("wait 1"), Is.EqualTo(ELocationState.Success));
        Assert.That(Search("key Escape"), Is.EqualTo(ELocationState.Cancel));
        File.WriteAllText(LocationFile, "0 0");
        Assert.That(Search("tap ButtonOk"), Is.EqualTo(ELocationState.Zero));
        File.WriteAllText(LocationFile, "91, NaN");
        Assert.That(Search("tap ButtonOk"), Is.EqualTo(ELocationState.Failed));
        File.Delete(LocationFile);
        Assert.That(Search("tap ButtonOk"), Is.EqualTo(ELocationState.ErrorDeviceSetting));
    }

    [Test]
    public void A_claim_from_afar_is_offered_again_and_succeeds_at_the_place()
    {
        string place = File.ReadAllText(LocationFile);
        File.WriteAllText(LocationFile, "10, 10");
        _home.Walk(ToEndOfPresents);
        _home.Walk("""
            tap Event/Claim
            tap ReceiveGpsRewardDialog/Claim
            until @MAIN.TX_MAIN_GPS_REWARD_WRONG_LOCATION
            tap ButtonOk
            """);
        File.WriteAllText(LocationFile, place);

        // The search is over then, and the claim on its way: a second tap begins no other one.
        Windows.Get<KyConfigMenuTransferWait>()!.OnClose.Add(BattleStage.Find<GpsEventRewardPanel>()!.btnReceipt.Click.Raise);
        _home.Walk("tap ReceiveGpsRewardDialog/Claim\ntap SimpleRewardGet/ButtonClose\ngone SimpleRewardGet/ButtonClose");
        _home.Walk("until RewardBoxView/TakeAll\ngone Event/Claim");
        Assert.That(Windows.IsActiveWindow(), Is.False);
    }

    [TestCase("tap IsFun/Yes", "ToReview/No")]
    [TestCase("key Escape", "ToInquiry/Yes", true)]
    public void The_review_prompt_is_noted_first_and_leads_on_by_the_answer(string answer, string next, bool opensPage = false)
    {
        int closed = 0;
        Windows.Show<ReviewReminder>(() => closed++);
        _home.Walk("until IsFun/Yes\nwait 15");
        Assert.That(ObservableUserData.User!.reviewFlg, Is.EqualTo(MainUtility.BundleVersionToNumber()));
        _home.Walk($"{answer}\ntap {next}\nwait 30");
        Assert.That((closed, Windows.IsActiveWindow()), Is.EqualTo((1, false)));
        if (!opensPage) return;
        string page = ((NoMachine)Application.Machine).OpenedAddress!;
        Assert.That(_home.World.Servers.Web.Answer("GET", page, [])?.Code, Is.EqualTo(200), page);
    }

    [Test]
    public void Windows_that_wait_for_the_end_of_the_review_prompt_open_one_at_a_time()
    {
        Windows.Show<ReviewReminder>();
        Windows.Show<ConfirmSelectDialog, ConfirmSelectDialog.Setting>(new("Title", "Which?", "This", "That"));
        Windows.Show<NoDataSlot2, bool>(false);
        _home.Walk("tap IsFun/Yes\ntap ToReview/No\nuntil That\nwait 30");
        Assert.That(Windows.Get<NoDataSlot2>()!.IsOpen(), Is.False);
        _home.Walk("tap That\nuntil NoDataSlot2/Close\nwait 15\nkey Escape\ngone NoDataSlot2/Close");
    }

    [Test]
    public void Banners_a_promotion_and_a_question_take_their_turns()
    {
        List<string> happened = [];
        List<ResGetHighlight.LoginPopupInfo> banners = [new() { bannerUrl = "{WEBVIEW_URL}/web/banners/presents_en.png" }, new()];
        Windows.Show<LoginBannerPopup, List<ResGetHighlight.LoginPopupInfo>>(banners, () => happened.Add("banners"));
        PromotionalPopUpControl.ShowView(
            PromotionalPopUpViewModel.Create(new() { texture_url = "asset:Banner/banner_st_00" }), () => happened.Add("promotion"));
        Windows.Show<ConfirmSelectDialog, ConfirmSelectDialog.Setting>(
            new("Title", "Which?", "This", "That") { RightButtonCallback = () => happened.Add("that") }, () => happened.Add("question"));
        _home.Walk("""
            tap LoginBannerPopup/Next
            tap LoginBannerPopup/Done
            until PromotionalPopUpView/FromBundles
            tap PromotionalPopUpView/Go
            tap That
            wait 15
            """);
        Assert.That(happened, Is.EqualTo(new[] { "banners", "promotion", "that", "question" }));
    }
}
