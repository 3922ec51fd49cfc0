using Main.Sns;
using message;
using Network.WebSocket;

namespace Game.Tests;

/// <summary>The small things of the home screen.</summary>
public sealed class HomeWidgetTests
{
    [TestCase(0.15f, BatteryState.Discharging, "15% 0.15 low warns")]
    [TestCase(0.15f, BatteryState.Charging, "15% 0.15 low charges")]
    [TestCase(0.16f, BatteryState.Discharging, "16% 0.2")]
    [TestCase(1f, BatteryState.Full, "100% 1")]
    [TestCase(-1f, BatteryState.Charging, "--- 0 hidden")]
    public void Battery_tells_its_level_and_warns_unless_it_charges(float level, BatteryState state, string shown)
    {
        using var stage = new ScreenStage();
        var battery = stage.Add("Battery").AddComponent<BatteryStatus>();
        battery.imgLife = stage.Add("Bar").AddComponent<Image>();
        battery.txtLife = stage.Add("Text").AddComponent<TextLabel>();
        (battery.imgChaging, battery.anmWarning) = (stage.Add("Charging"), stage.Add("Warning"));
        (battery.colNormal, battery.colWarning, battery.Threshold) = (Color.White, Color.Black, 15);

        battery.Show(level, state);

        string seen = FormattableString.Invariant($"{battery.txtLife.Text} {battery.imgLife.FillAmount}")
            + (battery.imgLife.Color == Color.Black ? " low" : "")
            + (battery.anmWarning.ActiveSelf ? " warns" : "")
            + (battery.imgChaging.ActiveSelf ? " charges" : "")
            + (battery.SceneObject.ActiveSelf ? "" : " hidden");
        Assert.That(seen, Is.EqualTo(shown));
    }

    [TestCase(-150, 0)]
    [TestCase(-250, 1)]
    public void List_is_refreshed_once_when_it_comes_back_from_far_enough_and_never_leaves_input_blocked(float pulled, int refreshes)
    {
        using var stage = new ScreenStage();
        var content = (RectTransform)stage.Add("Content").Transform;
        var view = stage.Add("View").AddComponent<SNSPullToRefreshView>();
        view.pullToRefresh = (RectTransform)stage.Add("Follower").Transform;
        view.adjust = (RectTransform)stage.Add("Words").Transform;
        (view.pullToRefreshText1, view.pullToRefreshText2) = (stage.Add("Pull"), stage.Add("Release"));
        var refresh = new UiEvent();
        int raised = 0;
        refresh.Add(() => raised++);
        view.Setup(content, refresh);

        void MoveTo(float y)
        {
            content.AnchoredPosition = new Vector2(0, y);
            stage.Step(2);
        }

        MoveTo(pulled);
        Assert.That((raised, stage.IsBlocked), Is.EqualTo((0, true)));
        MoveTo(-100);
        MoveTo(0);
        Assert.That((raised, stage.IsBlocked), Is.EqualTo((refreshes, false)));
        MoveTo(pulled);
        view.Clear();
        Assert.That(stage.IsBlocked, Is.False);
    }

    [Test]
    public void Refreshed_list_is_new_again()
    {
        using var stage = new ScreenStage();
        var list = stage.Add("List").AddComponent<SNSPullToRefresh>();
        list.LastUpdate = ServerDateTime.Now().AddMinutes(-16);

        list.m_OnEvent.Raise();

        Assert.That(ServerDateTime.Now() - list.LastUpdate, Is.LessThan(TimeSpan.FromMinutes(1)));
    }

    [Test]
    public void Rewards_that_were_never_shown_move_into_the_next_answer()
    {
        ResGetHighlight former = new(), answer = new();
        former.rewardLoginIdList.Add(1);
        former.rankingRewardList.Add(5);
        former.rewardLoginStraightList.AddRange([new() { rewardLoginStraightId = 7, isToday = true }, new() { rewardLoginStraightId = 8 }]);
        answer.rewardLoginIdList.Add(2);
        answer.rewardLoginStraightList.Add(new() { rewardLoginStraightId = 8 });

        SNSHomeView.KeepUnshownRewards(former, answer);

        Assert.That(answer.rewardLoginIdList, Is.EqualTo(new[] { 1, 2 }));
        Assert.That(answer.rankingRewardList, Is.EqualTo(new[] { 5 }));
        Assert.That(answer.rewardLoginStraightList.Select(static day => day.rewardLoginStraightId), Is.EqualTo(new[] { 7, 8 }));
    }
}
