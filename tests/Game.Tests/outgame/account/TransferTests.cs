/*
 * Drives the client through scripts of taps and waits to move an account to another device, and to
 * raise the warning for a player who looks for lost data. Each test owns one HomeVisit: Walk runs
 * a script, and Restart starts the client again within the same visit. Windows are looked up with
 * SceneObject.FindFirst once a script has reached them, so the walk comes before the lookup.
 * ToForm starts at the page where ToLastSettings ends.
 */
using Engine;
using Engine.Ui;
using Main.CacheData;
using Main.Windows;
using message;
using Network.WebSocket;
using Vandrix;
using Zt.Orv.Local;

namespace Game.Tests;

public sealed class TransferTests
{
    private const string ToForm = """
        tap Other/Transfer
        tap TransferNotice/Continue
        until TransferForm/ToIssue
        wait 20
        """;

    /// <summary>Without its member and its save this device is a new one.</summary>
    [Test]
    public void An_account_moves_to_a_new_device_by_the_code_and_name_that_the_old_one_shows()
    {
        using var home = new HomeVisit();
        home.Walk(HomeVisit.SignUp.Replace("Marlo", "Dr.Marlo"));
        home.Walk(HomeVisit.FirstPages);
        int player = KyGameStatus.Instance.userId;
        home.Walk(HomeVisit.ToLastSettings);
        home.Walk(ToForm);
        home.Walk("tap TransferForm/ToIssue\nuntil TransferIssue/OwnCode");
        KyConfigMenuTransferIssue shown = SceneObject.FindFirst<KyConfigMenuTransferIssue>()!;
        // Code and name are read while the issuing window is open, since the walks after the
        // restart type them in again.
        string code = shown.mTextCode.Text;
        Assert.That((code.Length, shown.mTextName.Text), Is.EqualTo((16, "Dr.Marlo")));
        // Fills the clipboard, which the second takeover below types as the name, so nothing else
        // may be copied in between.
        home.Walk("tap TransferIssue/OwnName/Copy");
        home.Walk("tap TransferIssue/Done\ngone TransferIssue/Done\ngone TransferForm/ToIssue");

        // The folder has to go before the restart, or the client would start with the old save and
        // not as a new device.
        Directory.Delete(LocalPlatform.Folder, true);
        home.Restart();
        // The code goes in as lower case with a wrong name. The wait is for the message about the
        // name, so the change of case must not be what gets refused.
        home.Walk($"""
            tap Takeover
            tap TransferNotice/Continue
            tap TransferInput/CodeInput
            type {code.ToLowerInvariant()}
            tap TransferInput/NameInput
            type Nobody
            tap TransferInput/Fetch
            tap @MAIN.TX_TRANSFER_EXE
            until @MAIN.TX_ERROR_TRANSFER_WRONG_NAME
            tap ButtonOk
            """);
        const int Slot = 1;
        // Leaves a draft that belongs to another user id in slot 1, so that the null read at the
        // end shows that the takeover removed it.
        KySave.SaveStageMakerEditStageData(new() { stageInfo = new() { createUserId = player + 1 } }, Slot);
        home.Walk($"""
            key Escape
            tap Takeover
            tap TransferNotice/Continue
            tap TransferInput/CodeInput
            type {code}
            tap TransferInput/NameInput
            type {Application.Machine.Clipboard}
            tap TransferInput/Fetch
            tap @MAIN.TX_TRANSFER_EXE
            tap LinkAccount/Cancel
            until Header/Dr.Marlo within 1500
            """);
        Assert.That((KyGameStatus.Instance.userId, ObservableUserData.User!.name), Is.EqualTo((player, "Dr.Marlo")));
        Assert.That(KySave.LoadStageMakerEditStageData(Slot), Is.Null, "a draft of the player before");
    }

    [Test]
    public void A_second_tap_asks_the_server_nothing_more()
    {
        using var home = new HomeVisit();
        home.Walk(HomeVisit.SignUp);
        home.Walk(HomeVisit.FirstPages);
        home.Walk(HomeVisit.ToLastSettings);
        home.Walk(ToForm);
        // Remembers what was logged on the way here, so that only messages of the double taps are
        // compared below.
        HashSet<packet.GamePacket> before = [.. ObservableSocket.Channel.MessageLogs];
        KyConfigMenuTransferForm form = SceneObject.FindFirst<KyConfigMenuTransferForm>()!;
        // Both calls come in one go, with no frame between them, so the second arrives before the
        // first can be answered.
        form.OpenTransferIssue();
        form.OpenTransferIssue();
        home.Walk("until TransferIssue/OwnCode\nwait 20");
        KyConfigMenuTransferIssue issue = SceneObject.FindFirst<KyConfigMenuTransferIssue>()!;
        // Closing is doubled in the same way, by two different methods. The four calls together
        // may cause one ReqTransferCodeIssue and then one ReqAuth.
        issue.Close();
        issue.CloseAll();
        home.Walk("gone TransferIssue/Done\nwait 20");
        IEnumerable<Type> asked = ObservableSocket.Channel.MessageLogs
            .Where(packet => !before.Contains(packet))
            .Select(static packet => packet.rpc!.GetMessages()[0].message.GetType());
        Assert.That(asked.Where(static type => type.Name.StartsWith("Req")), Is.EqualTo(new[] { typeof(ReqTransferCodeIssue), typeof(ReqAuth) }));
    }

    [Test]
    public void Who_looks_for_lost_data_gets_a_number_and_is_warned_before_a_new_game()
    {
        using var home = new HomeVisit();
        home.Walk("until Takeover");
        WindowsManager.Instance.Show<DataRescueAgreementDialog>();
        home.Walk("tap DataRescueAgreement/OpenForm\ngone DataRescueAgreement/OpenForm");
        Assert.That(KyGameStatus.Instance.IsSalvageAccount);
        // The warning is awaited only after a restart, so what the dialog set must outlast the
        // running client.
        home.Restart();
        home.Walk("tap Agree\nuntil @MAIN.TX_MAIN_SIGNUP_ROOT_UI_DATARESCUE_NEWGAME_WARNING_01");
    }
}
