/*
 * Covers the way from an unknown device to a logged-in player, and the tickets that guard requests
 * afterwards. A client connects, authenticates by its serial, signs up if it is new, and then
 * sends its user id and ticket along with its requests. Several tests restart or stop the server
 * or move its clock, to show what is kept, what expires and what is never written down. Account
 * ids are given out in sequence from 100001, which the tests use to notice an unwanted account.
 */
using System.Text;
using message;
using packet;
using Servers.Content;
using structure;

namespace Servers.Tests;

public sealed class LoginTests : ServerFixture
{
    [Test]
    public void A_new_device_signs_up_and_is_known_after_a_restart()
    {
        TestClient client = Connect();
        // An unregistered device is answered without an error, but with an empty ticket; the
        // ticket comes with an account.
        ResAuth first = client.Authenticate();
        Assert.That((first.isRegisterd, first.ticket, first.assetBundleServerUrl), Is.EqualTo((false, "", "http://127.0.0.1:1443/tw_assetbundles")));
        Assert.That((client.SignUp("Mira").UserId, Player("Tam").UserId), Is.EqualTo((100_001, 100_002)));

        // The account must now come from the data file: the same serial finds id 100001 without
        // another sign-up.
        Servers.Start();
        client = Connect();
        Assert.That(client.Authenticate().userId, Is.EqualTo(100_001));
        GamePacket login = client.Exchange(new ReqLogin { userId = 100_001 });
        User user = login.rpc!.resLogin!.user!;
        Assert.That((user.userId, user.name, user.sno, user.iconNo, user.level), Is.EqualTo((100_001, "Mira", client.Sno, 1, 1)));
        Assert.That(new[] { user.lastLogin, login.session!.unixTimeStamp }, Is.All.EqualTo(Clock.Now.ToUnixTimeSeconds()));
    }

    /// <summary>
    /// The refused names are blank, made of invisible characters, too long, hiding a bad word
    /// behind a space, or holding control or zero-width characters. Length is counted in
    /// characters, not bytes: "thirteen long" has 13 and fails, while "twelve, 十二個字" has 12 and
    /// passes. The last case shows that quotes and braces are kept as plain text.
    /// </summary>
    [TestCase("", Result.ERROR_INVALID_NAME)]
    [TestCase("   ", Result.ERROR_INVALID_NAME)]
    [TestCase("\uFFA0 \u2066\uFE0F", Result.ERROR_INVALID_NAME)]
    [TestCase("thirteen long", Result.ERROR_INVALID_NAME)]
    [TestCase("a bas tard", Result.ERROR_INVALID_NAME)]
    [TestCase("two\nlines", Result.ERROR_INVALID_NAME)]
    [TestCase("a\u200Bb", Result.ERROR_INVALID_NAME)]
    [TestCase("a\u001Bb", Result.ERROR_INVALID_NAME)]
    [TestCase("twelve, 十二個字", Result.SUCCESS)]
    [TestCase("');DROP {0}", Result.SUCCESS)]
    public void Names_are_checked(string name, Result expected)
    {
        TestClient client = Connect();
        Assert.That(client.Exchange(client.SignUpRequest(name)).session!.result, Is.EqualTo(expected));
        // A refused name must leave the device unregistered, so that the player can try again with
        // another.
        Assert.That(client.Authenticate().isRegisterd, Is.EqualTo(expected == Result.SUCCESS));
        if (expected == Result.SUCCESS) Assert.That(client.User().name, Is.EqualTo(name));
    }

    [Test]
    public void What_cannot_be_a_client_of_ours_is_refused()
    {
        TestClient client = Connect();
        // Version 1 fails on the protocol, while version 2 gets past that check and fails on the
        // empty serial.
        AssertRefused(client, new ReqAuth { sno = client.Sno, protoVer = 1 }, Result.ERROR_VERSION_PROTOCOL);
        AssertRefused(client, new ReqAuth { sno = "", protoVer = 2 }, Result.ERROR_AUTH);
        AssertRefused(client, new ReqCreateUser { sno = "", name = "Mira", iconNo = 1 }, Result.ERROR_AUTH);
        AssertRefused(client, new ReqCreateUser { sno = client.Sno, name = "Mira", iconNo = 999_999 }, Result.ERROR_BAD_PARAMERTER);
    }

    [Test]
    public void A_sign_up_that_is_sent_again_makes_no_second_account()
    {
        TestClient client = Connect().SignUp("Mira");
        // Repeating the same sign-up, as after a lost answer, leads to the same account; the same
        // serial with another name is a mismatch. That the next player gets 100002 proves that no
        // id was used up in between.
        Assert.That(client.SignUp("Mira").LogIn().UserId, Is.EqualTo(100_001));
        AssertRefused(client, client.SignUpRequest("Tam"), Result.ERROR_DATA_MISMATCH);
        Assert.That(Player("Next").UserId, Is.EqualTo(100_002));
    }

    [Test]
    public void A_ticket_outlives_the_server_until_it_expires()
    {
        TestClient client = Player();
        Servers.Start();
        // Connects again but does not authenticate, so the ticket issued before the restart is
        // what gets tested.
        client.Connect();
        // The ticket is good one second before its life ends and refused exactly at the end. The
        // request in between does not prolong it.
        Pass(Settings.TicketLife - TimeSpan.FromSeconds(1));
        client.Ask(new ReqGetCardList());
        Pass(TimeSpan.FromSeconds(1));
        AssertRefused(client, new ReqGetCardList(), Result.ERROR_EXPIRED_TICKET);
        client.Authenticate();
        client.Ask(new ReqGetCardList());
    }

    [Test]
    public void A_ticket_opens_its_own_account_only()
    {
        TestClient mira = Player(), tam = Player("Tam");
        // Logging in under another's id, or asking with no ticket at all, is an authentication
        // error. Tam's real ticket under Mira's id is invalid, and an empty ticket counts as
        // expired, the same answer as for one that has run out.
        AssertRefused(tam, new ReqLogin { userId = mira.UserId }, Result.ERROR_AUTH);
        AssertRefused(Connect(), new ReqGetCardList(), Result.ERROR_AUTH);
        tam.UserId = mira.UserId;
        AssertRefused(tam, new ReqGetCardList(), Result.ERROR_INVALID_TICKET);
        tam.Ticket = "";
        AssertRefused(tam, new ReqGetCardList(), Result.ERROR_EXPIRED_TICKET);
    }

    [Test]
    public void Another_device_ends_the_session_and_a_second_program_on_the_same_one_does_not()
    {
        // Both clients share a serial. As long as the device is the same too, a second
        // authentication leaves the first ticket alive; once Device differs, it ends the first
        // session.
        TestClient first = Player(), second = Connect(first.Sno);
        second.Authenticate();
        first.Ask(new ReqGetCardList());
        second.Device = "another";
        second.Authenticate();
        AssertRefused(first, new ReqGetCardList(), Result.ERROR_INVALID_TICKET);
        second.Ask(new ReqGetCardList());
    }

    [Test]
    public void Tickets_and_transfer_codes_are_not_in_the_file()
    {
        TestClient client = Player();
        string code = client.Ask(new ReqTransferCodeIssue { user_id = client.UserId }).transferCode;
        client.Ask(new ReqSendTimeoutLog());
        Servers.Stop();
        // Latin1 turns each byte into one character, so a binary file can be searched as text.
        // Finding "Mira" shows that the search works on this data; otherwise the absence of the
        // ticket and the code would prove little.
        string file = Encoding.Latin1.GetString(File.ReadAllBytes(Settings.DataFile));
        Assert.That(file, Does.Contain("Mira").And.Not.Contain(client.Ticket).And.Not.Contain(code));
    }

    [Test]
    public void Status_and_manifest_need_no_login()
    {
        TestClient client = Connect();
        Assert.That(client.Ask(new ReqGetServerStatus()).isMaintenance, Is.False);
        // The checksum told by the game must equal the text the content server hands out.
        // Demanding that it is not empty keeps two empty answers from passing as equal.
        byte[] served = new ContentServer().Answer(new Http.HttpCall("GET", ContentServer.Root + "/android/manifest_crc.txt", [])).Body;
        Assert.That(client.Ask(new ReqGetManifestCrc()).manifestCrc, Is.Not.Empty.And.EqualTo(Encoding.ASCII.GetString(served)));
    }
}
