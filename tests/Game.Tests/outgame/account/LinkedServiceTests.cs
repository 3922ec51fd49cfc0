using Main;
using Main.CacheData;
using Main.Windows;

namespace Game.Tests;

/// <summary>The settings' entries for accounts at other services, and the windows behind them.</summary>
public sealed class LinkedServiceTests
{
    private const string Link = "vdxtwrpelupelu-game://link?";
    private HomeVisit _home = null!;

    [SetUp]
    public void Begin()
    {
        _home = new HomeVisit();
        _home.Walk(HomeVisit.SignUp);
        _home.Walk(HomeVisit.FirstPages);
    }

    [TearDown]
    public void End() => _home.Dispose();

    [Test]
    public void Account_that_is_linked_in_the_settings_brings_the_achievements_at_once()
    {
        _home.Walk(HomeVisit.ToLastSettings);
        Assert.That(Engine.Ui.ShownObjects.Find("Achievements", LabelTexts.TextOf), Is.Empty);
        _home.Walk("""
            tap Account/Button
            tap LinkAccount/Ok
            tap Windmill
            until @SYS.TX_HOME_SAVE_LINK_TEXT02
            tap LinkAccount/Ok
            until Account/@COMMON.TX_HOME_MENU_FINISH_LINK
            tap Achievements
            until 0/14
            """);
        Assert.That(KyOrvData.LoadLoginType(), Is.EqualTo(EOrvLoginType.Google));
    }

    [Test]
    public void Social_account_is_linked_and_unlinked_and_is_known_after_a_restart()
    {
        _home.Walk(HomeVisit.ToLastSettings);
        _home.Walk("tap Social/Button\nkey Escape\nuntil @MAIN.TX_HOME_MENU_TWITTER_FAILED\ntap ButtonOk");
        _home.Walk("tap Social/Button\ntap Harbour\nuntil @MAIN.TX_HOME_MENU_TWITTER_REGISTERED\ntap ButtonOk\nuntil @Harbour");
        _home.Restart();
        _home.Walk("until Header/Marlo within 1500");
        Assert.That(ObservableUserData.TwitterScreenName, Is.EqualTo("Harbour"));
        _home.Walk("wait 60\n" + HomeVisit.ToLastSettings);
        _home.Walk("""
            until @Harbour
            tap Social/Button
            until @MAIN.TX_HOME_MENU_TWITTER_CANCEL
            tap ButtonOk
            until Social/@MAIN.TX_HOME_MENU_TWITTER_NONE
            """);
    }

    [Test]
    public void Broadcasting_account_is_linked_on_its_page_and_removed_after_a_question()
    {
        _home.Walk(HomeVisit.ToLastSettings);
        _home.Walk("""
            tap Broadcasting
            tap BroadcastingAccount/Open
            tap Harbour
            until @MAIN.TX_MAIN_PELUPELU_ID_LINKAGE_SUCCEEDED
            tap ButtonOk
            """);
        _home.Walk(HomeVisit.ToLastSettings);
        _home.Walk("""
            tap Broadcasting
            tap BroadcastingAccount/Revoke
            tap ButtonCancel
            tap BroadcastingAccount/Revoke
            tap ButtonOk
            until @MAIN.TX_MAIN_PELUPELU_ID_LINKAGE_REVOKE_SUCCEEDED
            tap ButtonOk
            """);
    }

    [Test]
    public void Outcome_of_a_linking_is_shown_when_nothing_else_is_open()
    {
        _home.Walk($"""
            tap Header/Menu
            until ConfigMenu/Close
            link {Link}Type=pelupelu&Result=1
            link {Link}Type=PeluPelu&Result=soon
            link {Link}Type=PeluPelu&Result=3
            link {Link}Type=PeluPelu&Result=2
            wait 60
            tap ConfigMenu/Close
            until @MAIN.TX_MAIN_PELUPELU_ID_LINKAGE_ERROR_UNKNOWN
            tap ButtonOk
            wait 60
            """);
        Assert.That((OutgameDialogManager.Instance.IsShow(), PeluPeluIdLinkageScheme.ResultCode), Is.EqualTo((false, 2)));
        _home.Walk($"link {Link}Type=PeluPelu&Result=-1\nwait 30");
        Assert.That(OutgameDialogManager.Instance.IsShow(), Is.False);
    }

    [Test]
    public void History_password_is_shown_renewed_and_put_whole_into_the_address()
    {
        WindowsManager.Instance.Show<HistoryLoginPasswordWindow>();
        // A password is renewed once a second, by the servers' clock. That lags behind frames that take no time.
        _home.Walk("until HistoryPassword/Reissue\nwait 300");
        TextLabel shown = WindowsManager.Instance.Get<HistoryLoginPasswordWindow>()!.txtPassword;
        string first = shown.Text;
        _home.Walk("tap HistoryPassword/Reissue\nwait 10");
        Assert.That(shown.Text, Has.Length.EqualTo(first.Length).And.Not.EqualTo(first));
        shown.Text = "a&b#c";
        _home.Walk("tap HistoryPassword/Open");
        Assert.That(((NoMachine)Application.Machine).OpenedAddress, Is.EqualTo("https://vandrix.example/history?password=a%26b%23c"));
    }
}
