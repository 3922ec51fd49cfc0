/*
 * Checks how an account changes devices by means of a transfer code. The owner gets a code through
 * CodeOf, another device or player redeems it together with the account's name, and Authenticate
 * then shows who holds which account. Tickets from before a move must be refused, and a failed
 * attempt must leave both sides as they were.
 */
using message;
using packet;

namespace Servers.Tests;

public sealed class TransferTests : ServerFixture
{
    /// <summary>
    /// Each call asks for a new code, and a later one makes the earlier invalid, so a test must
    /// keep the last it got.
    /// </summary>
    private static string CodeOf(TestClient player) =>
        player.Ask(new ReqTransferCodeIssue { user_id = player.UserId, sno = player.Sno }).transferCode;

    /// <summary>
    /// The name has to be that of the account behind the code; the default suits a Player() made
    /// without a name.
    /// </summary>
    private static ReqTransferAccountFirst First(TestClient device, string code, string name = "Mira") =>
        new() { sno = device.Sno, transferCode = code, userName = name };

    [Test]
    public void An_account_moves_to_a_new_device_once()
    {
        TestClient old = Player(), fresh = Connect("NEW"), late = Connect("LATE");
        string code = CodeOf(old);
        // The code is accepted in lower case too.
        Assert.That(fresh.Ask(First(fresh, code.ToLowerInvariant())).resultCode, Is.Zero);
        // Sent under the same request number, this counts as a repeat and succeeds again, although
        // the code is used up. A new request from another device gets the duplication error below.
        Assert.That(fresh.Ask(First(fresh, code), fresh.LastRequestId).resultCode, Is.Zero);
        AssertRefused(old, new ReqGetCardList(), Result.ERROR_INVALID_TICKET);
        // Authenticate has to run before User, which sends the id and ticket it stores. The old
        // client still has its former UserId, because an unregistered answer does not overwrite
        // it.
        Assert.That((old.Authenticate().isRegisterd, fresh.Authenticate().userId, fresh.User().sno),
            Is.EqualTo((false, old.UserId, "NEW")));
        AssertRefused(late, First(late, code), Result.ERROR_TRANSFER_TRANSFER_DUPLICAION);
    }

    [Test]
    public void A_player_takes_another_account_over()
    {
        TestClient mira = Player(), tam = Player("Tam"), late = Connect("LATE");
        string code = CodeOf(mira), own = CodeOf(tam);
        AssertRefused(tam, new ReqTransferAccount { transferCode = own, userName = "Tam" }, Result.ERROR_TRANSFER_CANT_ITSELF_TRANSFER);
        tam.Ask(new ReqTransferAccount { transferCode = code, userName = "Mira" });
        AssertRefused(tam, new ReqGetCardList(), Result.ERROR_INVALID_TICKET);
        Assert.That((tam.Authenticate().userId, mira.Authenticate().isRegisterd), Is.EqualTo((mira.UserId, false)));

        // Nobody has used the code of the account that was left behind.
        late.Ask(First(late, own, "Tam"));
        // Ids are given out in order of signing up: Mira has 100001 and Tam, the second, 100002.
        // The account Tam left thus goes on living under its own id.
        Assert.That(late.Authenticate().userId, Is.EqualTo(100_002));
    }

    [Test]
    public void A_device_waits_for_lost_data_until_it_has_an_account()
    {
        TestClient mira = Player(), lost = Connect("LOST"), anew = Connect("ANEW");
        string number = lost.Ask(new ReqCreateUserForSalvage { sno = lost.Sno }).inquiryCode;
        // Asking twice must give the same inquiry number, ten characters long, not a second one.
        Assert.That((lost.Ask(new ReqCreateUserForSalvage { sno = lost.Sno }).inquiryCode, number.Length), Is.EqualTo((number, 10)));
        Assert.That((lost.Authenticate().isSalvageAccount, anew.Authenticate().isSalvageAccount), Is.EqualTo((true, false)));
        AssertRefused(mira, new ReqCreateUserForSalvage { sno = mira.Sno }, Result.ERROR_BAD_PARAMERTER);

        lost.Ask(new ReqTransferAccountFromSalvage { sno = lost.Sno, transferCode = CodeOf(mira), userName = "Mira" });
        ResAuth found = lost.Authenticate();
        Assert.That((found.isRegisterd, found.isSalvageAccount, found.userId), Is.EqualTo((true, false, mira.UserId)));
    }

    [Test]
    public void Each_mistake_has_its_code_and_moves_nothing()
    {
        TestClient mira = Player(), tam = Player("Tam"), fresh = Connect("NEW");
        // The second call replaces the first code, so the first serves below as one that is not
        // found.
        string replaced = CodeOf(mira), code = CodeOf(mira);
        AssertRefused(tam, new ReqTransferCodeIssue { user_id = mira.UserId }, Result.ERROR_BAD_PARAMERTER);
        AssertRefused(fresh, First(fresh, ""), Result.ERROR_TRANSFER_NULL_DATA);
        AssertRefused(fresh, First(fresh, replaced), Result.ERROR_TRANSFER_NOT_FOUND);
        AssertRefused(fresh, First(fresh, code, "Tam"), Result.ERROR_TRANSFER_WRONG_NAME);
        AssertRefused(mira, First(mira, code), Result.ERROR_TRANSFER_CANT_ITSELF_TRANSFER);
        // Tam has an account already, and this request is meant for a device without one; a player
        // takes an account over with ReqTransferAccount.
        AssertRefused(tam, First(tam, code), Result.ERROR_TRANSFER_CANT_TRANSFER);
        // When exactly its whole life has passed, the code must already be gone.
        Pass(Settings.TransferCodeLife);
        AssertRefused(fresh, First(fresh, code), Result.ERROR_TRANSFER_NOT_FOUND);
        Assert.That((mira.Authenticate().userId, fresh.Authenticate().isRegisterd), Is.EqualTo((100_001, false)));
    }
}
