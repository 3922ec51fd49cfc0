/*
 * Plays through account linking at home by scripts that tap, type and wait for texts, with a local
 * platform standing behind the dialogs. Changing the device is imitated by deleting the platform's
 * folder while the providers' accounts live on in a shared one. The tests then check which player
 * the game ends up with, and restart to see that the choice was kept. Failures and delays are
 * ordered from the platform through a trouble file, and the last test calls the linking controller
 * directly.
 */
using Main.CacheData;
using Main.Common;
using Zt.Orv.Local;
using static Vandrix.EOrvMappingResult;

namespace Game.Tests;

/// <summary>Linking an account in the home scene, by a player who answers its dialogs.</summary>
public sealed class LinkingTests
{
    /// <summary>
    /// The empty last line leaves a line break at the end, so further steps can be appended
    /// directly.
    /// </summary>
    private const string Link = """
        tap LinkAccount/Ok
        tap Harbour

        """;
    private HomeVisit _home = null!;

    [SetUp]
    public void Begin() => _home = new HomeVisit();

    [TearDown]
    public void End()
    {
        _home.Dispose();
        // The shared folder is static and would otherwise carry over into later tests.
        LocalAccounts.SharedFolder = null;
    }

    private static int PlayerId => KyGameStatus.Instance.userId;

    /// <summary>A player at home whose account is linked, and who then starts on another device with the same providers.</summary>
    private int LinkAndChangeDevice()
    {
        // Provider accounts are moved out of the platform's own folder, since that one is deleted
        // below and they have to survive it.
        LocalAccounts.SharedFolder = Path.Combine(Application.DataFolder, "providers");
        _home.Walk("tap Agree\n" + Link + """
            tap LinkAccount/Ok
            tap NameField
            type Marlo
            tap Submit
            tap SetSail within 1500
            until Header/Marlo
            """);
        int linked = PlayerId;
        // With the platform's data and the saved login type gone, the restart finds a new device,
        // while the provider still knows the linked account.
        Directory.Delete(LocalPlatform.Folder, true);
        KyOrvData.ResetOrvLoginType();
        _home.Restart();
        return linked;
    }

    [Test]
    public void Linked_player_comes_back_on_another_device_after_being_shown_both_accounts()
    {
        int linked = LinkAndChangeDevice();
        // Keeping the linked account asks for a confirmation that shows the device's account.
        // Escape there goes back to the choice, which is why Keep is tapped twice before the other
        // account is given up.
        _home.Walk("tap Agree\n" + Link + """
            until @MAIN.TX_HOME_SAVE_LINK_UNREGISTERED
            until LinkAccount/Marlo
            tap Linked/Keep
            until @MAIN.TX_HOME_SAVE_LINK_OF_DEVICE
            key Escape
            tap Linked/Keep
            tap GiveUp
            until Header/Marlo within 1500
            """);
        Assert.That((PlayerId, KyOrvData.LoadLoginType()), Is.EqualTo((linked, EOrvLoginType.Google)));
        // The restart proves that the device itself now leads to the linked account, without
        // another linking.
        _home.Restart();
        _home.Walk("until Header/Marlo within 1500");
        Assert.That(PlayerId, Is.EqualTo(linked));
    }

    [Test]
    public void Link_that_is_overwritten_leads_to_the_new_account_from_then_on()
    {
        int linked = LinkAndChangeDevice();
        // Here the device's account is kept and the linked one, Marlo, is given up. The player has
        // no name yet, so Wren is entered afterwards.
        _home.Walk("tap Agree\n" + Link + """
            tap Device/Keep
            until LinkAccount/Marlo
            tap GiveUp
            tap LinkAccount/Ok
            tap NameField
            type Wren
            tap Submit
            tap SetSail within 1500
            until Header/Wren
            """);
        _home.Restart();
        _home.Walk("until Header/Wren within 1500");
        Assert.That(PlayerId, Is.Not.EqualTo(linked));
    }

    [Test]
    public void Player_who_cannot_choose_is_asked_again_and_may_link_another_account()
    {
        LinkAndChangeDevice();
        // Escape at the choice between accounts decides nothing and leads back to the offer, where
        // a different provider account can be linked without a conflict.
        _home.Walk("tap Agree\n" + Link + """
            until LinkAccount/Marlo
            key Escape
            tap LinkAccount/Ok
            tap Windmill
            until @SYS.TX_HOME_SAVE_LINK_TEXT02
            """);
    }

    [Test]
    public void Refusal_of_the_platform_is_told_and_can_be_tried_again()
    {
        _home.Walk("until Agree");
        // The order is written after the home scene has come up, so that it meets the linking and
        // not the start.
        Trouble.Write("mapping TIMEOUT");
        _home.Walk("tap Agree\n" + Link + "until @SYS.TX_HOME_SAVE_LINK_NA_TEXT00");
        // Writing no order takes the trouble away, and the second attempt then succeeds.
        Trouble.Write();
        _home.Walk("tap LinkAccount/Ok\n" + Link + "until @SYS.TX_HOME_SAVE_LINK_TEXT02");
    }

    [Test]
    public void Only_one_linking_runs_and_a_login_ends_it_with_everything_that_it_holds()
    {
        // Turning down the offer made at the start leaves no linking running, so the first request
        // below can be accepted.
        _home.Walk("tap Agree\ntap LinkAccount/Cancel");
        var told = new List<EOrvMappingResult>();
        // The delay keeps the platform's answer away long enough to look at the state in between.
        Trouble.Write("delay 1");
        Assert.That(KyIdpMappingController.RequestMapping(EIdpMappingContext.Option, Tell));
        Assert.That(KyIdpMappingController.RequestMapping(EIdpMappingContext.Option, Tell), Is.False);
        _home.Walk("tap LinkAccount/Ok\nwait 3");
        Assert.That(MainContentViewManager.Instance.BlockInput.IsBlocking());
        // Clearing must release the input block and drop the callback, even though the platform's
        // side is still under way.
        KyIdpMappingController.Clear();
        // The player still picks an account in the platform's window; the 45 frames leave room for
        // its late answer, which nobody may hear.
        _home.Walk("tap Harbour\nwait 45");
        Assert.That((MainContentViewManager.Instance.BlockInput.IsBlocking(), told.Count), Is.EqualTo((false, 0)));
        Trouble.Write();
        // Being accepted again shows that clearing also gave up the claim of the first linking.
        Assert.That(KyIdpMappingController.RequestMapping(EIdpMappingContext.Option, Tell));
        _home.Walk("key Escape\ngone LinkAccount/Cancel");
        Assert.That(told, Is.EqualTo(new[] { CANCELED }));

        void Tell(EOrvMappingResult result, int code) => told.Add(result);
    }
}
