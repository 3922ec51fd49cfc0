using Engine.Testing;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;
using structure;
using Vandrix;
using static structure.TutorialId;

namespace Game.Tests;

/// <summary>The lessons of the first visit at home, for a player who comes from the first battle.</summary>
public sealed class HomeLessonTests
{
    private static Pupil AfterFirstBattle(int width = 540, int height = 960) => new(width, height, TUTORIAL_SEQUENTIAL_ID_END);

    private static T Ask<T>(Pupil pupil, Protocol.IRequest<packet.Rpc, T> request) where T : Protocol.Record
    {
        T? answer = null;
        ObservableSocket.Request(request).Subscribe(given => answer = given);
        pupil.Stage.Until(() => answer is not null, "the server answers");
        return answer!;
    }

    /// <summary>As the server has them. A player starts with one hero and four cards; the box and the draw bring a card each.</summary>
    private static (int Heroes, int Cards, int Boxes) Belongings(Pupil pupil) => (
        Ask(pupil, new ReqGetHeroList()).hero.Count,
        Ask(pupil, new ReqGetCardList()).card.Sum(static card => card.count),
        Ask(pupil, new ReqGetTimeReward()).timeReward.Count(static box => box.state != TimeReward.State.NONE));

    [TestCase(540, 960)]
    [TestCase(360, 640)]
    [TestCase(1280, 720)]
    public void Touching_where_the_hand_points_leads_through_box_level_draws_and_deck(int width, int height)
    {
        using Pupil pupil = AfterFirstBattle(width, height);
        pupil.FinishAtHome();

        Assert.That(Belongings(pupil), Is.EqualTo((2, 6, 0)));
        DeckInfo deck = Ask(pupil, new ReqGetDeckList()).deck[0];
        Assert.That(deck.card4, Is.EqualTo(KySave.LoadTutorialCard(ObservableUserData.User!.userId)));
        Assert.That(Ask(pupil, new ReqGetCardList()).card.Single(card => card.cardId == deck.card1).exp, Is.Positive);
        Assert.That(MainContentViewManager.Instance.CurrentView, Is.InstanceOf<Main.Sns.SNSHomeView>());

        pupil.Visit.Walk(HomeVisit.FirstPages);
        pupil.Stage.Until(static () => !KyTutorialManager.Instance.IsInHomeSequence, "the lessons end");
        Assert.That(KyTutorialManager.IsFinished(TUTORIAL_ID_HOME_99_COMPLETE), "the next start would begin the last lesson again");
    }

    [Test]
    public void The_home_counts_no_hour_down_for_the_box_that_the_lesson_opens_at_once()
    {
        using Pupil pupil = AfterFirstBattle();
        pupil.Visit.Walk("tap Ok\nuntil @TUTORIAL.TX_TUTORIAL_ANALYSIS_MESSAGE00\ntap Ok\nuntil TutorialGestureTap");
        Main.Sns.SNSHomeView.TimeReward button = SceneObject.FindFirst<Main.Sns.SNSButtonManager>()!.TimeReward;
        Assert.That((button.m_SlotNumUse.Text, button.HasBadge, button.m_CoundDownText.SceneObject.ActiveSelf), Is.EqualTo(("1", true, false)));
    }

    [TestCase(1)]
    [TestCase(2)]
    [TestCase(3)]
    [TestCase(5)]
    [TestCase(7)]
    [TestCase(11)]
    public void A_player_who_is_cut_off_again_and_again_gets_everything_once(int stride)
    {
        using Pupil pupil = AfterFirstBattle();
        for (int steps = stride; !Pupil.IsFree; steps += stride)
        {
            Assert.That(steps, Is.LessThan(40 + stride), "the tutorial does not go on");
            for (int step = 0; step < steps && !Pupil.IsFree; step++) pupil.DoNextStep();
            if (!Pupil.IsFree) pupil.Visit.Restart();
        }
        Assert.That(Belongings(pupil), Is.EqualTo((2, 6, 0)));
    }

    /// <summary>A lesson that waits for a time and not for what it expects goes on too early there, and points at nothing.</summary>
    [TestCase(0.3f, 0)]
    [TestCase(1, 0)]
    [TestCase(Stage.Frame, 0.6f)]
    [TestCase(Stage.Frame, 3)]
    public void A_machine_that_is_slow_or_hangs_after_each_touch_gets_nobody_stuck(float frame, float hang)
    {
        using var pupil = new Pupil(finished: TUTORIAL_SEQUENTIAL_ID_END) { HangSeconds = hang };
        pupil.Stage.FrameSeconds = frame;
        pupil.FinishAtHome();
        Assert.That(Belongings(pupil), Is.EqualTo((2, 6, 0)));
    }

    [Test]
    public void A_request_that_is_given_up_frees_the_screen_and_the_next_start_goes_on()
    {
        using Pupil pupil = AfterFirstBattle();
        for (int step = 0; step < 4; step++) pupil.DoNextStep();
        pupil.Visit.World.Servers.Stop();
        pupil.DoNextStep();
        pupil.Visit.Walk("tap @NETWORK.TX_NETWORK_DIALOG_CLOSE within 3000");
        pupil.Visit.World.Servers.Start();
        pupil.Stage.Until(static () => !KyTutorialManager.Instance.IsInHomeSequence, "the lessons end");
        Assert.That(BattleStage.Find<KyTutorialTouchBlock>(), Is.Null);

        pupil.Visit.Restart();
        pupil.FinishAtHome();
        Assert.That(Belongings(pupil), Is.EqualTo((2, 6, 0)));
        LoggedErrors.Take();
    }

    [Test]
    public void An_invitation_waits_until_all_pages_on_a_new_feature_are_closed()
    {
        using var pupil = new Pupil(finished: [.. Enum.GetValues<TutorialId>().Where(static id => id <= TUTORIAL_HOME_SEQUENTIAL_ID_END)]);
        pupil.Visit.Walk(HomeVisit.FirstPages);
        pupil.Visit.Walk("""
            tap ButtonBattle
            tap PlayRanked
            until @TUTORIAL.TX_TUTORIAL_ARENA_MESSAGE00
            link vdxtwrpelupelu-game://open?Type=InviteCustomBattle&RoomId=12&RankMatchMode=0
            wait 60
            tap TutorialWindowFull/Ok
            until @TUTORIAL.TX_TUTORIAL_ARENA_MESSAGE01
            wait 60
            """);
        Assert.That(MainContentViewManager.Instance.CurrentView, Is.InstanceOf<Main.Battle.MenuListView>());
        Main.InviteBattle.CompleteInvite();
    }

    [Test]
    public void The_monkey_cannot_get_the_lessons_stuck()
    {
        using Pupil pupil = AfterFirstBattle();
        var monkey = new Monkey(pupil.Stage, seed: 4) { Patience = 900 };
        for (int round = 0; !Pupil.IsFree; round++)
        {
            Assert.That(round, Is.LessThan(150), "the tutorial does not go on");
            monkey.Play(2);
            if (!Pupil.IsFree) pupil.DoNextStep();
        }
        Assert.That(Belongings(pupil), Is.EqualTo((2, 6, 0)));
    }

    /// <summary>The button that has opened it holds the lock of all buttons until it is closed.</summary>
    [TestCase(false)]
    [TestCase(true)]
    public void A_page_that_goes_with_the_scene_leaves_the_next_one_its_buttons(bool isOpen)
    {
        using var pupil = new Pupil(finished: [.. Enum.GetValues<TutorialId>().Where(static id => id <= TUTORIAL_HOME_SEQUENTIAL_ID_END)]);
        pupil.Visit.Walk(HomeVisit.FirstPages);
        pupil.Visit.Walk("tap ButtonBattle\nuntil PlayRanked\nwait 30");
        if (isOpen) pupil.Visit.Walk("tap PlayRanked\nuntil @TUTORIAL.TX_TUTORIAL_ARENA_MESSAGE00");
        pupil.Visit.Restart();
        pupil.Visit.Walk("until Header/Menu within 1500\nwait 300\ntap ButtonBattle\nuntil PlayRanked");
    }

    [Test]
    public void A_feature_is_introduced_once_and_the_back_key_closes_its_page()
    {
        using var pupil = new Pupil(finished: [.. Enum.GetValues<TutorialId>().Where(static id => id <= TUTORIAL_HOME_SEQUENTIAL_ID_END)]);
        pupil.Visit.Walk(HomeVisit.FirstPages);
        pupil.Visit.Walk("""
            tap SNSMenu/Mission
            until @TUTORIAL.TX_TUTORIAL_MISSION_MESSAGE01
            wait 10
            key Escape
            gone TutorialWindowFull
            until MissionRow
            tap ButtonClose
            tap SNSMenu/Mission
            wait 60
            gone TutorialWindowFull within 0
            """);
        Assert.That(Ask(pupil, new ReqGetTutorial()).tutorialId, Does.Contain((int)TUTORIAL_ID_HOME_MISSION));
    }
}
