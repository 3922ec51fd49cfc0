using Engine;
using Engine.Testing;
using Main.CacheData;
using Main.Common;
using Main.Sns;

namespace Game.Tests;

/// <summary>The program is killed, or the servers go away, at each moment of the way into the home and of taking a reward.</summary>
public sealed class InterruptedStartTests
{
    private static bool IsAtHome => MainContentViewManager.IsValid && MainContentViewManager.Instance.CurrentView is SNSHomeView;

    private static void RetryUntilAtHome(HomeVisit visit, string when)
    {
        for (int second = 0; !IsAtHome; second++)
        {
            Assert.That(second, Is.LessThan(60), $"no way on after the servers went away {when}");
            visit.World.Step(30);
            if (ShownObjects.Pressable().Count == 0) continue;
            visit.World.Servers.Start();
            SceneObject? retry = ShownObjects.Pressable().Find(static button =>
                button.TryGetComponent(out Engine.Ui.Button? widget) && widget.TakesFocusFirst);
            if (retry != null && !IsAtHome) visit.World.Stage.Tap(ShownObjects.MiddleOf(retry));
        }
    }

    [Test]
    public void Servers_that_go_away_in_any_frame_of_the_way_in_give_a_dialog_that_carries_on()
    {
        using var visit = new HomeVisit();
        visit.Walk(HomeVisit.SignUp + "\n" + HomeVisit.FirstPages);
        for (int frame = 0; ; frame += 2)
        {
            visit.Restart();
            visit.World.Step(frame);
            if (IsAtHome) break;
            visit.World.Servers.Stop();
            RetryUntilAtHome(visit, $"in frame {frame}");
            visit.World.Servers.Start();
        }
        Assert.That(ObservableUserData.User!.name, Is.EqualTo("Marlo"));
        LoggedErrors.Take();
    }

    [Test]
    public void A_kill_in_the_frames_after_the_start_button_makes_one_account_with_one_welcome([Range(2, 8, 2)] int frames)
    {
        using var visit = new HomeVisit();
        visit.Walk("tap Agree\ntap LinkAccount/Cancel\ntap NameField\ntype Marlo\ntap Submit\nuntil SetSail within 1500\nwait 30");
        visit.World.Stage.Tap(ShownObjects.MiddleOf(ShownObjects.Find("SetSail", LabelTexts.TextOf)[0]));
        visit.World.Step(frames);
        visit.Restart();

        visit.Walk("until Header/Marlo\n" + HomeVisit.FirstPages + "\ntap SNSMenu/Present\nuntil PresentRow");
        Assert.That(ObservableUserData.User!.userId, Is.EqualTo(100_001));
        Assert.That(Main.MainControl.Instance.SNSViewControl.Home.RewardNum, Is.EqualTo(4), "the welcome and the day's three");
    }

    [TestCase(true)]
    [TestCase(false)]
    public void Presents_that_are_taken_in_the_moment_of_a_kill_arrive_once(bool isAnswerLost)
    {
        int expected = GemsAfterTakingAll(static _ => { });
        int gems = GemsAfterTakingAll(visit =>
        {
            if (isAnswerLost) visit.World.Servers.Sockets.LosesAnswers = true;
            else visit.World.Servers.Stop();
            visit.Walk("tap TakeAll\nwait 5");
            visit.World.Servers.Sockets.LosesAnswers = false;
            visit.World.Servers.Start();
            visit.Restart();
            visit.Walk("tap SNSMenu/Present\nwait 60");
        });
        Assert.That(gems, Is.EqualTo(expected).And.Positive);
        LoggedErrors.Take();

        static int GemsAfterTakingAll(Action<HomeVisit> trouble)
        {
            using var visit = new HomeVisit();
            visit.Walk(HomeVisit.SignUp + "\n" + HomeVisit.FirstPages + "\ntap SNSMenu/Present\nuntil PresentRow");
            trouble(visit);
            if (ShownObjects.Find("TakeAll", LabelTexts.TextOf).Count > 0) visit.Walk("tap TakeAll\ntap ButtonOk");
            return ObservableUserData.User!.moneyFree;
        }
    }

    [Test]
    public void A_come_back_link_that_the_server_refuses_is_explained()
    {
        using var visit = new HomeVisit();
        visit.Walk(HomeVisit.SignUp + "\n" + HomeVisit.FirstPages);
        visit.Walk("""
            link vdxtwrpelupelu-game://invite?Type=InviteComebackCampaign&Id=100001
            until @MAIN.TX_MAIN_INVITE_COMEBACK_CAMPAIGN_ERROR_INVALID_CODE
            """);
        Assert.That(Main.MainControl.Instance.UrlSchemeController.InviteComebackCampaign.CanRequest, Is.False);
    }
}
