/*
 * Checks how a player is tied to identities outside the game: a device serial, a social account, a
 * broadcasting account and a password for the history pages. The links are exclusive, so two
 * players compete for the same account and the second is refused until the first lets go. Most
 * steps are game requests, but the broadcasting link is made by an HTTP call handed directly to
 * BroadcastingServer, which works on the same game state.
 */
using System.Text;
using message;
using packet;
using Servers.Game;
using Servers.Http;

namespace Servers.Tests;

/// <summary>Accounts at other services.</summary>
public sealed class LinkTests : ServerFixture
{
    [Test]
    public void Device_learns_of_a_linked_member_what_everybody_may_see()
    {
        using TestClient mira = Player("Mira"), stranger = Connect("SERIAL-STRANGER");
        // The stranger authenticates without signing up, so the look-up by serial is open to a
        // device that has no player yet.
        stranger.Authenticate();
        ResGetSimpleUserFromSno found = stranger.Ask(new ReqGetSimpleUserFromSno { sno = mira.Sno });
        Assert.That((found.isExist, found.userName, found.lastLogin > 0), Is.EqualTo((true, "Mira", true)));
        Assert.That(stranger.Ask(new ReqGetSimpleUserFromSno { sno = "SERIAL-NOBODY" }).isExist, Is.False);
    }

    [Test]
    public void Social_account_belongs_to_one_player()
    {
        using TestClient mira = Player("Mira"), noor = Player("Noor");
        var link = new ReqRegisterTwitterAccount { token = "Harbour", tokenSecret = "x" };
        // Linking twice by the same player succeeds both times with the same name, here taken from
        // the token; Noor is refused the same account until Mira unregisters it.
        Assert.That((mira.Ask(link).screenName, mira.Ask(link).screenName), Is.EqualTo(("Harbour", "Harbour")));
        AssertRefused(noor, link, Result.ERROR_OTHER_RECIEVED);
        AssertRefused(noor, new ReqRegisterTwitterAccount { token = "no name" }, Result.ERROR_BAD_PARAMERTER);
        mira.Ask(new ReqRegisterTwitterAccount { isUnregister = true });
        Assert.That(noor.Ask(link).screenName, Is.EqualTo("Harbour"));
    }

    [Test]
    public void Broadcasting_service_links_only_who_shows_ticket_and_code_and_one_player_to_an_account()
    {
        using TestClient mira = Player("Mira"), noor = Player("Noor");
        string code = mira.Ask(new ReqUser { userId = mira.UserId }).user!.inquiryCode;
        // The reply is a bare digit: "2" if the ticket or the inquiry code is wrong, "1" when the
        // link is made, "3" when the account already belongs to another player.
        Assert.That(Link("0", code), Is.EqualTo("2"));
        Assert.That(Link(mira.Ticket, "0"), Is.EqualTo("2"));
        Assert.That(Link(mira.Ticket, code), Is.EqualTo("1"));
        Assert.That(Link(noor.Ticket, noor.Ask(new ReqUser { userId = noor.UserId }).user!.inquiryCode), Is.EqualTo("3"));
        Assert.That((mira.Ask(new ReqGetPelupeluInfo()).nickName, noor.Ask(new ReqGetPelupeluInfo()).isLinked),
            Is.EqualTo(("Harbour", false)));
        // A tuple is evaluated from left to right, so the first removal finds the link and the
        // second finds none.
        Assert.That((mira.Ask(new ReqRemovePelupeluInfo()).result, mira.Ask(new ReqRemovePelupeluInfo()).result),
            Is.EqualTo((true, false)));

        // Builds the form body by hand and calls Answer without a network. The account is fixed to
        // Harbour, so both players ask for the same one.
        string Link(string ticket, string inquiry) => Encoding.UTF8.GetString(new BroadcastingServer(Servers.Game).Answer(
            new HttpCall("POST", "/broadcasting", Encoding.UTF8.GetBytes($"ticket={ticket}&code={inquiry}&account=Harbour"))).Body);
    }

    [Test]
    public void History_password_stays_until_a_new_one_is_asked_for()
    {
        using TestClient mira = Player("Mira");
        // Reading the password twice must not change it. Asking with reflesh set replaces it, and
        // the new one then stays just as the old one did.
        string first = mira.Ask(new ReqGetHistoryLoginPassword()).password;
        Assert.That(mira.Ask(new ReqGetHistoryLoginPassword()).password, Is.EqualTo(first));
        string second = mira.Ask(new ReqGetHistoryLoginPassword { reflesh = true }).password;
        Assert.That(second, Is.Not.EqualTo(first));
        Assert.That(mira.Ask(new ReqGetHistoryLoginPassword()).password, Is.EqualTo(second));
    }
}
