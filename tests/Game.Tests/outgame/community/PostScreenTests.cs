using common;
using Main;
using Main.CacheData;
using Main.Sns;
using Main.Sns.Follow;
using Main.Windows;
using message;
using Network.WebSocket;
using structure;

namespace Game.Tests;

/// <summary>The time line, in the home scene.</summary>
public sealed class PostScreenTests
{
    private Collector _player = null!;

    private static FollowPanel Panel => MainControl.Instance.SNSViewControl.TimeLine;
    private static FollowList List => Panel.followList;

    [SetUp]
    public void ComeHome() => _player = new Collector();

    [TearDown]
    public void Leave() => _player.Dispose();

    private static IEnumerable<string> Rows() => List.DataSource.Select(static row => row.itemType switch
    {
        SNSTweetItem.EItemType.InviteStageMaker => $"stage {row.date}",
        SNSTweetItem.EItemType.System => $"joined {row.date}",
        SNSTweetItem.EItemType.Reply => $"reply {row.date}{(row.replyButton ? " end" : "")}",
        _ => $"{row.date}",
    });

    private static void Post(string text) => ObservableSocket.Request(new ReqTweet { message = text }).Subscribe();

    [Test]
    public void Stages_and_notices_stand_between_the_posts_by_their_dates()
    {
        _player.Walk("tap SNSMenu/TimeLine\nuntil FollowPanel/Post\nwait 20");
        int[] posts = [100, 90, 80], stages = [95, 90, 70];
        List.LoadPanelData(
            [.. posts.Select(static date => new TweetInfo { date = date, id = date })],
            [],
            [],
            [],
            [.. stages.Select(static date => new StageMakerTweetInfo
            {
                tweetInfo = new() { date = date },
                publishCustomStageInfos = new PublishCustomStageInfo { stageInfo = new() },
            })],
            true);
        Assert.That(Rows(), Is.EqualTo(new[] { "100", "stage 95", "90", "stage 90", "80", "stage 70" }));

        var talk = new GuildTweetInfo { date = 50, seq = 1 };
        talk.reply.AddRange(new[] { 30, 10, 20 }.Select(static date => new GuildTweetInfo.GuildTweetReply { date = date }));
        GuildUserJoinInfo[] joined =
            [.. new[] { 60, 45, 10 }.Select(static date => new GuildUserJoinInfo { last_join_date = date, name = "{0}" })];
        List.LoadPanelData([new() { date = 40, seq = 2 }, talk], [], [], [], [], [.. joined], 1, 0, true, aIsLastRequest: false);
        Assert.That(Rows(), Is.EqualTo(new[] { "joined 60", "50", "reply 10", "reply 20", "reply 30 end", "joined 45", "40" }));
        List.LoadPanelData([], [], [], [], [], [], 1, 0, false, aIsLastRequest: true);
        Assert.That(Rows().Last(), Is.EqualTo("joined 10"));
    }

    [Test]
    public void A_first_visit_without_posts_or_players_says_what_to_do() =>
        _player.Walk("tap SNSMenu/TimeLine\nuntil FollowPanel/@MAIN.TX_TIMELINE_NOTHING\ngone FollowPanel/@MAIN.TX_COMMUNITY_RECOMMENDED");

    [Test]
    public void The_list_of_filters_opens_at_the_chosen_one()
    {
        _player.Walk("tap SNSMenu/TimeLine\nuntil FollowPanel/Post\nwait 20\ntap FollowPanel/Filter\nwait 5");
        Panel.m_Dorpdown.Hide();
        Panel.m_Dorpdown.Value = Panel.m_Dorpdown.Options.Count - 1;
        _player.Walk("wait 20\ntap FollowPanel/Filter\nwait 5");
        ScrollView list = SceneObject.Find("DropDownList")!.GetComponentInChildren<ScrollView>()!;
        Assert.That(list.VerticalNormalizedPosition, Is.EqualTo(0).Within(0.05f), "the last one is at the bottom");
    }

    [Test]
    public void An_invitation_stays_marked_while_older_posts_or_only_the_own_ones_are_loaded()
    {
        for (int i = 0; i < 25; i++) Post($"Post {i}");
        int hero = ObservableUserData.User!.mainHeroId;
        ObservableSocket.Request(new ReqCreateCustomRoom { heroId = hero, regulationList = new(), stageId = 1 })
            .Subscribe(static room =>
                ObservableSocket.Request(new ReqInviteCustomRoom { roomId = room.roomId, message = "Come and play!" }).Subscribe());
        _player.Walk("wait 60\ntap SNSMenu/TimeLine\nuntil Come and play!\nwait 20");
        TimeLineTabItem tab = Panel.m_timeLineView.m_tabList.DataSource[0];
        Assert.That(tab.isInvite);
        List.ScrollView!.VerticalNormalizedPosition = 0;
        _player.Walk("wait 30");
        Assert.That((List.DataSource.Count, tab.isInvite), Is.EqualTo((26, true)), "older posts");
        Panel.m_Dorpdown.Value = 1;
        _player.Walk("gone Come and play!\nwait 20");
        Assert.That(tab.isInvite, "own posts");
    }

    [Test]
    public void Older_pages_follow_below_without_a_jump_and_a_reply_goes_under_its_thread()
    {
        for (int i = 0; i < 45; i++) Post($"Post {i}");
        _player.Walk("wait 60\ntap SNSMenu/TimeLine\nuntil Post 44\nwait 20");
        Assert.That(List.DataSource, Has.Count.EqualTo(20));
        Assert.That(List.GetComponentsInChildren<SNSTweetComponent>().Select(static row => row.m_verticalLayout.MarginLeft).Distinct(),
            Has.Exactly(1).GreaterThan(0), "all rows are laid out alike");
        for (int page = 2; page <= 3; page++)
        {
            List.ScrollView!.VerticalNormalizedPosition = 0;
            float before = List.ScrollView.Content!.AnchoredPosition.Y;
            _player.Walk("wait 15");
            Assert.That(List.ScrollView.Content.AnchoredPosition.Y, Is.EqualTo(before).Within(1), "what is seen stays where it is");
        }
        Assert.That(List.DataSource.Select(static row => row.content),
            Is.EqualTo(Enumerable.Range(0, 45).Reverse().Select(static i => $"Post {i}")));

        long thread = List.DataSource[40].tweetId;
        ObservableSocket.Request(new ReqTweet { message = "Me too", tweetId = thread })
            .Subscribe(static answer => Panel.AddNewTweet(answer.tweetInfo!, isReply: true));
        _player.Walk("until Me too\nwait 5");
        Assert.That((List.DataSource[41].content, List.DataSource[40].replyButton), Is.EqualTo(("Me too", false)));
    }

    [Test]
    public void A_post_goes_out_once_however_often_its_button_is_tapped()
    {
        _player.Walk("tap SNSMenu/TimeLine\nuntil FollowPanel/Post\nwait 20\ntap FollowPanel/Post\nuntil TweetInput\nwait 15");
        _player.Walk("tap TweetInput/Words\ntype Ahoy\nwait 5");
        for (int i = 0; i < 3; i++) WindowsManager.Instance.Get<TweetInput>()!.btnTweet.Click.Raise();
        _player.Walk("gone TweetInput\nuntil Ahoy\nwait 20");
        Assert.That(List.DataSource.Select(static row => row.content), Is.EqualTo(new[] { "Ahoy" }));
    }

    [Test]
    public void The_filter_is_asked_for_again_after_a_reload()
    {
        Post("Good evening");
        ObservableSocket.Request(new ReqTweet { message = "A question", hashTag = { 7 } }).Subscribe();
        _player.Walk("wait 20\ntap SNSMenu/TimeLine\nuntil Good evening\nwait 20");
        string question = KyMasterDataExItemTweetTag.Instance.GetRecordById(7)!.ViewText;
        Panel.m_Dorpdown.Value = Panel.m_Dorpdown.Options.FindIndex(option => option.Label == question);
        _player.Walk("gone Good evening\nwait 10");
        Panel.SetVisible(true);
        _player.Walk("wait 20");
        Assert.That(List.DataSource.Single().content, Is.EqualTo("A question"));
        Assert.That(ObservableUserData.Highlight!.tweetInfo, Has.Exactly(1).Items);
    }
}
