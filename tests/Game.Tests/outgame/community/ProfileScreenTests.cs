using Main.Account.Profile;
using Main.CacheData;
using Main.Common;
using Main.Windows;

namespace Game.Tests;

/// <summary>The player's profile and phrases, in the home scene.</summary>
public sealed class ProfileScreenTests
{
    private Collector _player = null!;

    private static ProfileView Profile => Collector.Screen<ProfileView>();

    [SetUp]
    public void OpenCard()
    {
        _player = new Collector();
        _player.Walk("tap Header/Card\nuntil MyProfile/Edit\nwait 20");
    }

    [TearDown]
    public void Leave() => _player.Dispose();

    private void Rename(string name)
    {
        Profile.nameField.InputField.Text = name;
        _player.Walk("wait 3\ntap ProfileView/Save\nuntil @MAIN.TX_HOME_COMMON_CONFIRM\nwait 15\ntap ButtonOk\nwait 20");
    }

    [Test]
    public void A_second_name_soon_after_the_first_costs_paid_gems()
    {
        _player.Walk("tap MyProfile/Edit\nuntil ProfileView/Save\nwait 20");
        Assert.That(Profile.btnSubmit.Interactable, Is.False, "nothing has changed");
        Rename("Marlow");
        _player.Walk("until @MAIN.TX_PROFILE_MSG_02\nwait 15\ntap ButtonOk\nwait 15");
        Assert.That(Collector.StoredUser().name, Is.EqualTo("Marlow"));

        Rename("Marla");
        Assert.That(WindowsManager.Instance.Get<ConfirmChangeProfile>()!.IsOpen());
        _player.Walk("tap ConfirmChangeProfile/Pay\nuntil @MAIN.TX_TIME_REWARD_MSG_01\nwait 15\nkey Escape\nwait 15");
        Assert.That(Collector.StoredUser().name, Is.EqualTo("Marlow"), "without gems nothing is sent");
    }

    [Test]
    public void A_picked_phrase_is_saved_when_the_screen_is_left()
    {
        int before = ObservableUserData.PhraseList.List()[0];
        _player.Walk("tap MyProfile/Phrases\ntap Greetings/Row(Clone)\nuntil PhraseListView/Tabs\nwait 20");
        _player.Walk("tap PhraseListView/@EXITEM.TX_EXITEM_PHRASE_NICE_TO_MEET_YOU\nuntil PhraseSlotView/@EXITEM.TX_EXITEM_PHRASE_NICE_TO_MEET_YOU\nwait 20");
        Assert.That(Collector.StoredUser().phrase[0], Is.EqualTo(before));
        _player.Walk("tap ButtonClose\nuntil MyProfile/Edit\nwait 20");
        Assert.That(Collector.StoredUser().phrase[0], Is.EqualTo(17));
        Assert.That(ObservableUserData.PhraseList.List()[0], Is.EqualTo(17));
        Assert.That(ObservableUserData.PhraseList.List(), Has.Count.EqualTo(16));
    }

    [Test]
    public void An_invitation_waits_until_the_player_is_done_with_the_profile()
    {
        _player.Walk("tap MyProfile/Edit\nuntil ProfileView/Save\nwait 20");
        Profile.nameField.InputField.Text = "Marlow";
        _player.Walk("tap ProfileView/ToIcon\nuntil SelectMainIcon\nwait 20");
        _player.Walk("link vdxtwrpelupelu-game://open?Type=InviteCustomBattle&RoomId=12&RankMatchMode=0\nwait 30\ntap ButtonClose\nwait 30");
        Assert.That((MainContentViewManager.Instance.CurrentView, Profile.nameField.Text), Is.EqualTo((Profile, "Marlow")));
        _player.Walk("tap ButtonClose\nuntil RoomNumber");
    }

    [Test]
    public void The_settings_lead_to_the_phrases_too_and_do_not_cover_them()
    {
        _player.Walk(HomeVisit.ToLastSettings);
        _player.Walk("""
            tap Other/Phrases
            until PhraseSlotView/Greetings
            gone ConfigMenu/Close
            """);
    }
}
