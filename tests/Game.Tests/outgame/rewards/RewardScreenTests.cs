using Main;
using Main.CacheData;
using Main.Common;
using Main.Sns;
using Main.Sns.Mission;
using Main.Sns.RewardBox;
using Main.Windows;
using static Vandrix.MASTER_MISSION_ID;
using State = structure.TimeReward.State;

namespace Game.Tests;

/// <summary>Missions, presents and time rewards of a new player, in the home scene.</summary>
public sealed class RewardScreenTests
{
    private HomeVisit _visit = null!;

    private static SNSViewControl Screens => MainControl.Instance.SNSViewControl;
    private static TimeRewardComponent FirstSlot => Screens.TimeRewardList.m_Contents.m_slots[0];
    private static bool IsAtHome =>
        MainContentViewManager.Instance.CurrentView == Screens.Home && !WindowsManager.Instance.IsActiveWindow();

    [SetUp]
    public void ArriveAtHome()
    {
        _visit = new HomeVisit();
        _visit.Walk(HomeVisit.SignUp);
        _visit.Walk(HomeVisit.FirstPages);
    }

    [TearDown]
    public void Leave() => _visit.Dispose();

    [Test]
    public void Missions_stand_in_their_groups_and_two_a_day_can_be_changed()
    {
        _visit.Walk("tap SNSMenu/Mission\nuntil MissionRow\nwait 20");
        MissionPanel panel = Screens.Mission;
        Assert.That(panel.DataSource.Where(static item => item.isTop).Select(static item => item.missionId).TakeLast(3),
            Is.EqualTo(new[] { TYPE_TUTORIAL, TYPE_WEEKLY, TYPE_DAILY }));
        Assert.That(panel.DataSource.First(static item => item.missionId == TYPE_DAILY).mission.isCompleted, "completed ones lead");

        for (int change = 0; change < 2; change++)
        {
            Assert.That(panel.canChangeMissionUpdate());
            int last = panel.DataSource.Count - 1;
            long old = panel.DataSource[last].mission.missionSeq;
            panel.OnChangeMission(last);
            _visit.Walk("wait 15\ntap ButtonOk\nwait 30");
            Assert.That(panel.DataSource.Select(static item => item.mission.missionSeq).ToList(),
                Has.Count.EqualTo(last + 1).And.No.Member(old));
        }
        panel.ClearItems();
        _visit.Walk("tap Refresh\nuntil MissionRow");
        Assert.That(panel.canChangeMissionUpdate(), Is.False, "the server's count holds");
    }

    [Test]
    public void A_mission_whose_day_ends_on_the_screen_is_paid_and_makes_way_for_the_new_day()
    {
        _visit.Walk("tap SNSMenu/Mission\nuntil MissionRow\nwait 20");
        MissionPanel panel = Screens.Mission;
        long[] former = Daily();
        int visit = panel.DataSource.ToList().FindIndex(static item => item.missionId == TYPE_DAILY);
        int energy = ObservableUserData.User!.battleExp;
        _visit.World.Calendar.Ahead = TimeSpan.FromDays(1);
        panel.OnTakeReward(visit);
        _visit.Walk("tap ButtonOk\nwait 30");
        Assert.That(ObservableUserData.User.battleExp, Is.EqualTo(energy + 100));
        Assert.That(Daily(), Has.Length.EqualTo(former.Length).And.None.AnyOf(former));

        former = Daily();
        _visit.World.Calendar.Ahead = TimeSpan.FromDays(2);
        panel.OnChangeMission(panel.DataSource.Count - 1);
        _visit.Walk("wait 15\ntap ButtonOk\nwait 30");
        Assert.That(Daily(), Has.Length.EqualTo(former.Length).And.None.AnyOf(former));

        long[] Daily() =>
            [.. panel.DataSource.Where(static item => item.missionId == TYPE_DAILY).Select(static item => item.mission.missionSeq)];
    }

    [Test]
    public void Missions_that_the_home_has_told_of_are_listed()
    {
        _visit.Walk("tap SNSMenu/Mission\nuntil MissionRow\nwait 20\ntap ButtonClose\nwait 30");
        var guild = new structure.Guild { name = "Harbour Choir", shortName = "HC", joinType = structure.Guild.JoinType.FREE, iconId = 1 };
        Network.WebSocket.ObservableSocket.Request(new message.ReqCreateGuild { guild = guild }).Subscribe();
        _visit.Walk("tap ButtonHero\nwait 30\ntap ButtonHome\nwait 30\ntap SNSMenu/Mission\nuntil MissionRow\nwait 20");
        Assert.That(Screens.Mission.DataSource.Select(static item => item.mission.missionType), Has.Member(structure.Mission.Type.GUILD));
    }

    [Test]
    public void Taking_all_presents_empties_the_box_and_the_badge()
    {
        int before = ObservableUserData.User!.moneyFree;
        _visit.Walk("tap SNSMenu/Present\ntap TakeAll\ntap ButtonOk\ngone TakeAll");
        Assert.That(ObservableUserData.User.moneyFree, Is.GreaterThanOrEqualTo(before + 300));
        Assert.That(Screens.Home.RewardNum, Is.Zero);
        Assert.That(Screens.RewardBox.m_RewardBoxList.DataSource.Select(static item => item.m_Type),
            Has.No.Member(RewardBoxItem.Type.Reward));
    }

    [Test]
    public void A_refused_opening_locks_nothing_and_a_finished_box_opens_for_free()
    {
        _visit.Walk("tap SNSMenu/Mission\ntap MissionRow/Take\ntap ButtonOk\ntap ButtonClose\ntap SNSMenu/TimeReward\nuntil Slot1\nwait 20");
        int money = ObservableUserData.User!.moneyFree;
        FirstSlot.ForceAnalyzeAsObservable(2).Subscribe();
        _visit.Walk("wait 45");
        Assert.That(FirstSlot.Item.state, Is.EqualTo(State.WAITING));
        _visit.Walk("until Slot1/Ready within 20\ntap Slot1\nwait 30");
        Assert.That(WindowsManager.Instance.IsActiveWindow(), Is.False, "by the server's clock it still waits");

        _visit.World.Calendar.Ahead = TimeSpan.FromMinutes(15);
        _visit.Walk("tap Slot1\ntap TimeRewardCardGet/Button\nuntil LvUpRewardGet/2\nwait 30\nkey Escape\nwait 30");
        Assert.That((ObservableUserData.User.moneyFree, ObservableUserData.EmptyTimeRewardSlot()), Is.EqualTo((money, 4)));
        Assert.That(IsAtHome && !MainControl.Instance.IsBlocking());
    }

    [TestCase("tap BattleAnyway", true)]
    [TestCase("tap NoDataSlot/Close", false)]
    [TestCase("wait 30\nkey Escape", false)]
    public void The_warning_of_full_slots_answers_once_however_it_is_left(string way, bool wantsBattle)
    {
        List<bool> answers = [];
        WindowsManager.Instance.Show<NoDataSlot, bool>(answers.Add);
        _visit.Walk(way + "\ngone NoDataSlot");
        Assert.That(answers, Is.EqualTo(new[] { wantsBattle }));
    }
}
