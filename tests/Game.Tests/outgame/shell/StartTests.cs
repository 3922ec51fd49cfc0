using Main.CacheData;
using Main.SignUp;
using Zt.Orv.Local;

namespace Game.Tests;

/// <summary>The way from the program's start to the home.</summary>
public sealed class StartTests
{
    [TestCase("maintenance", "@SYS.TX_HOME_STAGEMAKER_MAINTENANCE")]
    [TestCase("update", "@SYS.TX_HOME_STAGEMAKER_UPDATE_NOW")]
    [TestCase("offline", "@SYS.Retry")]
    [TestCase("login TIMEOUT", "@SYS.Retry")]
    public void Trouble_at_the_platform_waits_for_the_player_and_the_back_key_tries_again(string trouble, string told)
    {
        using var visit = new HomeVisit(() => Trouble.Write(trouble));
        visit.Walk($"until {told}\nwait 60\nuntil {told} within 1\nuntil @SYS.TX_HOME_STAGEMAKER_PLAY within 1");
        Trouble.Write();
        visit.Walk("key Escape\ntap Agree");
        LoggedErrors.Take();
    }

    [Test]
    public void A_lounge_is_forgotten_whose_battle_has_ended_with_the_session()
    {
        using var visit = new HomeVisit();
        visit.Walk("until Agree");
        KyGameStatus.Instance.IsBattleFromLobby = true;
        visit.Restart();
        Assert.That(KyGameStatus.Instance.IsBattleFromLobby, Is.False, "the next battle would lead into it");
    }

    [Test]
    public void The_picture_that_a_new_player_has_chosen_bears_the_tick_and_no_other_one()
    {
        using var visit = new HomeVisit();
        visit.Walk("tap Agree\ntap LinkAccount/Cancel\nuntil Icons/IconCell\nwait 20");
        IReadOnlyList<ProfileIconComponent> pictures = Engine.SceneObject.FindFirst<ProfileIconList>()!.GetVisibleComponents();
        foreach (int chosen in (int[])[3, 1])
        {
            visit.World.Stage.Tap(ShownObjects.MiddleOf(pictures[chosen].SceneObject));
            IEnumerable<int> ticked = pictures.Where(static picture => picture.imgSelected.Exists(static mark => mark.ActiveSelf))
                .Select(static picture => picture.Index);
            Assert.That(ticked, Is.EqualTo(new[] { chosen }));
        }
    }

    [Test]
    public void A_server_that_goes_away_during_the_sign_up_is_tried_again()
    {
        using var visit = new HomeVisit();
        visit.Walk("tap Agree\ntap LinkAccount/Cancel\ntap Random\ntap Submit\nuntil SetSail within 1500");
        visit.World.Servers.Stop();
        visit.Walk("tap SetSail\nuntil @NETWORK.TX_NETWORK_DIALOG_RETRY within 3000");
        visit.World.Servers.Start();
        visit.Walk("tap @NETWORK.TX_NETWORK_DIALOG_RETRY\nuntil ButtonBattle");
        Assert.That(ObservableUserData.User!.name, Is.Not.Empty);
        LoggedErrors.Take();
    }

    [Test]
    public void The_monkey_finds_nothing_at_home()
    {
        using var visit = new HomeVisit();
        visit.Walk(HomeVisit.SignUp);
        var monkey = new Monkey(visit.World.Stage, seed: 1) { Spares = MayLeaveHome };
        Assert.That(() => monkey.Play(300), Throws.Nothing);
    }

    /// <summary>A notice has no other button than its OK, which leads nowhere.</summary>
    private static bool MayLeaveHome(Engine.SceneObject button) =>
        button.Name is "Battle" or "Trial"
            || (button.Name == "ButtonOk" && button.GetComponentInParent<Main.Common.InformationDialogHelper>() == null);
}
