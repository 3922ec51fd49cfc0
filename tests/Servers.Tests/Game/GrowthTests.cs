/*
 * Checks how cards grow, how spare copies are traded for tickets and how medals are spent on
 * heroes. Each test puts a state straight on the account with Grant, sends requests, and reads
 * back both the account and the ledger. As Grant's goods are not booked, the ledger shows just
 * what the requests have changed. Refused requests must leave both untouched.
 */
using message;
using packet;
using Servers.Storage;
using structure;

namespace Servers.Tests;

/// <summary>Levels, limit breaks, spare copies and medals.</summary>
public sealed class GrowthTests : ServerFixture
{
    private const int Common = 100001, Rare = 400001, Hero = 1020, ExpAtFirstLimit = 5380;

    /// <summary>
    /// The numbers are the experience, limit breaks and copies held, then the experience and limit
    /// breaks wanted. Energy is 6000, and each refused case is meant to fail for one reason: two
    /// breaks at once come with 32 copies to spare, and 9000 from 5380 would cost a payable 3620.
    /// From 100 to int.MinValue the difference wraps in 32 bits to 2147483548, which looks like a
    /// rise.
    /// </summary>
    [TestCase(0, 0, 1, 20, 0, true, TestName = "A level")]
    [TestCase(0, 0, 1, ExpAtFirstLimit, 0, true, TestName = "Up to the limit")]
    [TestCase(ExpAtFirstLimit, 0, 2, ExpAtFirstLimit, 1, true, TestName = "A limit break")]
    [TestCase(0, 0, 1, ExpAtFirstLimit + 1, 0, false, TestName = "Beyond the limit")]
    [TestCase(0, 5, 32, 6001, 5, false, TestName = "More than the energy")]
    [TestCase(100, 0, 1, 20, 0, false, TestName = "Energy back")]
    [TestCase(100, 0, 1, int.MinValue, 0, false, TestName = "A number that overflows")]
    [TestCase(ExpAtFirstLimit, 0, 1, ExpAtFirstLimit, 1, false, TestName = "A limit break without the copies")]
    [TestCase(0, 0, 2, 0, 1, false, TestName = "A limit break below the limit")]
    [TestCase(ExpAtFirstLimit, 0, 32, ExpAtFirstLimit, 2, false, TestName = "Two limit breaks")]
    [TestCase(ExpAtFirstLimit, 0, 2, 9000, 1, false, TestName = "A limit break with free levels")]
    [TestCase(62350, 5, 99, 62350, 6, false, TestName = "A limit break beyond the last")]
    public void Growth(int exp, int limitBreak, int copies, int wantedExp, int wantedBreak, bool isAllowed)
    {
        TestClient player = Player();
        var held = new CardInfo { cardId = Common, exp = exp, limitBreak = limitBreak, count = copies };
        Grant(player, account =>
        {
            account.Cards.Put(held);
            account.User.battleExp = 6000;
        });
        // The wanted count of 99 is the client's claim. The server must ignore it, as the count is
        // compared below with the copies really held.
        var wanted = new CardInfo { cardId = Common, exp = wantedExp, limitBreak = wantedBreak, count = 99 };
        var request = new ReqReinforceCard { from = held, to = wanted };
        if (isAllowed) player.Ask(request);
        AssertRefused(player, request, Result.ERROR_BAD_PARAMERTER);            // also a second tap, which begins from the old card

        CardInfo now = player.Ask(new ReqGetCardList()).card.Single(static card => card.cardId == Common);
        // The copies stay the same even after a limit break: it asks for a number of copies but
        // does not lower the count.
        Assert.That((now.exp, now.limitBreak, now.count),
            Is.EqualTo(isAllowed ? (wantedExp, wantedBreak, copies) : (exp, limitBreak, copies)));
        // Experience is paid one for one with energy. From 0 to 20 both the account and the ledger
        // show -20; a refused request shows 0 in both.
        Assert.That((player.User().battleExp - 6000, Booked("Energy")), Is.EqualTo((exp - now.exp, exp - now.exp)));
    }

    [Test]
    public void A_card_that_one_lacks_neither_grows_nor_is_traded()
    {
        TestClient player = Player();
        // Energy is plentiful, so the refusal can be due to the missing card alone.
        Grant(player, static account => account.User.battleExp = 6000);
        var request = new ReqReinforceCard { from = new() { cardId = Rare }, to = new() { cardId = Rare, exp = 40 } };
        AssertRefused(player, request, Result.ERROR_BAD_PARAMERTER);
        AssertRefused(player, new ReqRecycleCard { cardId = Rare }, Result.ERROR_BAD_PARAMERTER);
    }

    /// <summary>
    /// At five limit breaks six copies are kept: 8 leave 2 to trade and 6 leave none. Nine copies
    /// at four breaks, or 99 of a common card, leave none either.
    /// </summary>
    [TestCase(Rare, 5, 8, 2)]
    [TestCase(Rare, 5, 6, 0)]
    [TestCase(Rare, 4, 9, 0)]
    [TestCase(Common, 5, 99, 0)]
    public void Only_the_spare_copies_of_a_finished_card_of_the_top_rarity_are_traded(int cardId, int limitBreak, int copies, int spare)
    {
        TestClient player = Player();
        Grant(player, account => account.Cards.Put(new() { cardId = cardId, limitBreak = limitBreak, count = copies }));
        // Each trade takes one copy and brings one ticket: from 8 copies the answers are (7, 1)
        // and (6, 2), and the next request is refused.
        for (int traded = 1; traded <= spare; traded++)
        {
            ResRecycleCard answer = player.Ask(new ReqRecycleCard { cardId = cardId });
            Assert.That((answer.forUpdate!.count, answer.ticketInfo!.count), Is.EqualTo((copies - traded, traded)));
        }
        AssertRefused(player, new ReqRecycleCard { cardId = cardId }, Result.ERROR_BAD_PARAMERTER);
        Assert.That(Booked("Ticket"), Is.EqualTo(spare));
    }

    [Test]
    public void A_medal_is_drawn_once_for_each_that_is_spent_also_when_the_request_comes_again_after_a_restart()
    {
        TestClient player = Player();
        // Two medals of each type but one hero alone, so that the refusals below are not due to an
        // empty stock of medals.
        Grant(player, static account =>
        {
            account.Heroes.Put(new() { heroId = Hero, costumeList = { 0 } });
            account.Medals.Put(new() { medalType = Hero, count = 2 });
            account.Medals.Put(new() { medalType = 1030, count = 2 });
        });
        // In order: no medal type, the medal of another hero, a hero that the player lacks, a
        // costume that he lacks, and places on either side of the allowed ones, of which 2 is used
        // below.
        ReqSetHeroMedal[] refused =
        [
            new() { heroId = Hero },
            new() { heroId = Hero, userMedalType = 1030 },
            new() { heroId = 1030, userMedalType = 1030 },
            new() { heroId = Hero, userMedalType = Hero, costumeNo = 1 },
            new() { heroId = Hero, userMedalType = Hero, heroMedalIndex = 3 },
            new() { heroId = Hero, userMedalType = Hero, heroMedalIndex = -1 },
        ];
        foreach (ReqSetHeroMedal wrong in refused) AssertRefused(player, wrong, Result.ERROR_BAD_PARAMERTER);

        var request = new ReqSetHeroMedal { heroId = Hero, userMedalType = Hero, heroMedalIndex = 2 };
        player.Ask(request);
        // The same request under a new id is a second draw and takes the second medal.
        HeroMedalInfo drawn = player.Ask(request).setHeroMedalInfo!;
        Servers.Stop();
        Servers.Start();
        player.Connect();
        // Sent under the old id, the request gets the stored answer. No medal is left by now, so a
        // new draw would have been refused, as the next step shows.
        Assert.That(player.Ask(request, player.LastRequestId).setHeroMedalInfo!.medalId, Is.EqualTo(drawn.medalId));

        AssertRefused(player, request, Result.ERROR_BAD_PARAMERTER);
        // Both draws went to place 2, so the second replaced the first and a single medal is worn.
        HeroMedalInfo worn = player.Ask(new ReqGetHeroMedal()).heroMedalList.Single();
        Assert.That((worn.medalIndex, worn.medalId, worn.medalColor, Booked("Medal")),
            Is.EqualTo((2, drawn.medalId, drawn.medalColor, -2)));
    }

    /// <summary>
    /// Opens the store's file on its own, beside the server. It sums over all accounts, so it fits
    /// tests with one player; without rows the answer is 0.
    /// </summary>
    private int Booked(string goods)
    {
        using var store = new Store(Settings.DataFile);
        return (int)(store.Database.Number($"SELECT coalesce(sum(amount), 0) FROM ledger WHERE goods = {goods}") ?? 0);
    }
}
