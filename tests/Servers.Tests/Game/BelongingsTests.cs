using message;
using packet;
using Servers.Content;
using Servers.Game;
using structure;
using PushOption = common.PushOptionInfo;

namespace Servers.Tests;

public sealed class BelongingsTests : ServerFixture
{
    private const int Heron = 210001, Lissa = 1020;

    private static DeckInfo Deck(int index, params int[] cards) => Decks.Of(index, cards);

    [Test]
    public void A_new_player_has_what_the_tables_know()
    {
        var tables = new Tables(new ContentServer());
        KyMasterDataAllRecord first = tables.Parameter(vdx_Param_All_ID.ACCOUNT_INIT_PARAM00);
        TestClient player = Player();
        User user = player.User();
        HeroInfo hero = player.Ask(new ReqGetHeroList()).hero.Single();
        Assert.That(new[] { hero.heroId, user.mainHeroId }, Is.All.EqualTo(first.param1));
        Assert.That(hero.costumeList, Does.Contain(hero.costumeNo));

        int[] cards = [.. player.Ask(new ReqGetCardList()).card.Where(static card => card.count == 1).Select(static card => card.cardId)];
        Assert.That(cards, Is.EquivalentTo(new[] { first.param2, first.param3, first.param4, first.param5 }));
        Assert.That(cards.Select(tables.Cards.GetRecordById), Is.All.Not.Null);

        List<DeckInfo> decks = player.Ask(new ReqGetDeckList()).deck;
        Assert.That(decks.Select(static deck => deck.index), Is.EqualTo(Enumerable.Range(0, decks.Count)));
        Assert.That(decks.Select(static deck => deck.isLock), Is.EqualTo(decks.Select(deck => deck.index >= first.param6)));
        Assert.That(decks.Select(Decks.CardsOf), Is.All.EquivalentTo(cards));

        Assert.That(player.Ask(new ReqGetPhraseList()).phraseIdList,
            Has.Count.EqualTo(16).And.EqualTo(user.phrase).And.SubsetOf(player.Ask(new ReqGetPhrase()).phraseIdList));
        Assert.That(player.Ask(new ReqGetIcon()).iconIdList, Does.Contain(user.iconNo));
        Assert.That(player.Ask(new ReqGetTutorial()).tutorialId, Is.SupersetOf(new[] { 1000, 3000 }), "the lessons are waived");
    }

    [Test]
    public void Choices_survive_a_restart_and_are_one_player_s_only()
    {
        TestClient player = Player(), other = Player("Tam");
        Grant(player, static account =>
        {
            account.Cards.Put(new CardInfo { cardId = Heron, count = 1 });
            account.Heroes.Put(new HeroInfo { heroId = Lissa, costumeList = { 0, 2 } });
        });
        DeckInfo deck = Deck(2, Heron, 100001, 110001, 120001);
        Assert.That(Decks.CardsOf(player.Ask(new ReqSetDeckList { deck = { deck }, mainDeckNo = 2, friendDeckNo = 1 }).deck.Single()),
            Is.EqualTo(Decks.CardsOf(deck)));
        player.Ask(new ReqSetHeroList { mainHeroId = Lissa, variationlist = { new ReqSetHeroList.Variation { heroId = Lissa, variationNo = 2 } } });
        List<int> lessons = player.Ask(new ReqSetTutorial { tutorialId = { 1000, 7 } }).tutorialId;
        Assert.That(player.Ask(new ReqSetTutorial { tutorialId = { 7, 3110 } }).tutorialId,
            Is.EquivalentTo(lessons.Append(3110)).And.Contains(7).And.Unique);
        player.Ask(new ReqSetPushOptionInfoList { pushOptionList = { new PushOption { option = PushOption.Option.OPTION_TWEETREPLY, on = false } } });

        Servers.Start();
        Array.ForEach([player, other], static client => client.Connect());
        Assert.That(Choices(player), Is.EqualTo((2, 1, Lissa, 2, Heron, true, false)));
        Assert.That(Choices(other), Is.EqualTo((0, 0, StarterHero, 0, 100001, false, true)));

        static (int, int, int, int, int, bool, bool) Choices(TestClient client)
        {
            User user = client.User();
            return (user.mainDeckNo, user.friendDeckNo, user.mainHeroId,
                client.Ask(new ReqGetHeroList()).hero.Single(hero => hero.heroId == user.mainHeroId).costumeNo,
                client.Ask(new ReqGetDeckList()).deck[2].card1, client.Ask(new ReqGetTutorial()).tutorialId.Contains(7),
                client.Ask(new ReqGetPushOptionInfoList()).pushOptionList.Single().on);
        }
    }

    [TestCase(1, Heron, 0, TestName = "A deck with a card that the player lacks changes nothing")]
    [TestCase(1, 110001, 0, TestName = "A deck with one card twice changes nothing")]
    [TestCase(1, 0, 0, TestName = "A deck with a gap changes nothing")]
    [TestCase(5, 100001, 0, TestName = "A deck in a locked place changes nothing")]
    [TestCase(-1, 100001, 0, TestName = "A deck in no place changes nothing")]
    [TestCase(1, 100001, 5, TestName = "A locked main deck changes nothing")]
    public void Decks_are_checked(int index, int card, int main)
    {
        TestClient player = Player();
        var request = new ReqSetDeckList { deck = { Deck(0, 200001, 120001, 110001, 100001), Deck(index, card, 110001, 120001, 200001) }, mainDeckNo = main };
        AssertRefused(player, request, Result.ERROR_BAD_PARAMERTER);
        Assert.That(player.Ask(new ReqGetDeckList()).deck[0].card1, Is.EqualTo(100001));
    }

    [Test]
    public void Levels_open_further_decks()
    {
        TestClient player = Player();
        Grant(player, static account => account.User.exp = int.MaxValue);
        List<DeckInfo> decks = player.Ask(new ReqGetDeckList()).deck;
        Assert.That(decks, Has.Count.GreaterThan(5).And.None.Matches<DeckInfo>(static deck => deck.isLock));
        player.Ask(new ReqSetDeckList { mainDeckNo = decks.Count - 1 });
    }

    [Test]
    public void Nothing_can_be_chosen_that_the_player_lacks()
    {
        const int Unknown = 999_999;
        TestClient player = Player();
        AssertRefused(player, new ReqSetHeroList { mainHeroId = Lissa }, Result.ERROR_BAD_PARAMERTER);
        AssertRefused(player, new ReqSetHeroList { mainHeroId = StarterHero, variationlist = { new ReqSetHeroList.Variation { heroId = 1010, variationNo = 1 } } }, Result.ERROR_BAD_PARAMERTER);
        User[] wishes = [new() { iconNo = Unknown }, new() { favoriteIcon = { Unknown } }, new() { favoriteIcon = { 0, 0, 0, 0, 0, 1 } },
            new() { favoriteProfileLabel = { Unknown } }, new() { phrase = { 1, Unknown } }];
        foreach (User wish in wishes) AssertRefused(player, new ReqUpdateProfile { user = wish }, Result.ERROR_BAD_PARAMERTER);
    }

    [Test]
    public void A_profile_changes_only_in_what_is_asked_for_and_may_be()
    {
        TestClient player = Player();
        player.Ask(new ReqUpdateProfile { user = new User { phrase = { 3, 3, 9 } } });
        User user = player.Ask(new ReqUpdateProfile { user = new User { name = "Mira", favoriteIcon = { 0, 1, 0 }, moneyCharge = 999, exp = 999, userId = 5 } }).user!;
        Assert.That((user.userId, user.name, user.iconNo, user.moneyCharge, user.exp), Is.EqualTo((player.UserId, "Mira", 1, 0, 0)));
        Assert.That(player.Ask(new ReqGetPhraseList()).phraseIdList, Is.EqualTo(new[] { 3, 3, 9 }));
        Assert.That(player.Ask(new ReqGetFavoriteIcon()).favoriteIcon, Is.EqualTo(new[] { 0, 1, 0 }));
    }

    [Test]
    public void A_second_new_name_takes_money_or_time()
    {
        static ReqUpdateProfile Rename(string name, bool pays = false) => new() { user = new User { name = name }, useMoney = pays };
        TestClient player = Player();
        AssertRefused(player, Rename("bastard"), Result.ERROR_INVALID_NAME);
        Assert.That(player.Ask(Rename("Second")).user!.name, Is.EqualTo("Second"));
        ResUpdateProfile answer = player.Ask(Rename("Third"));
        Assert.That((answer.isRequiredMoney, answer.nameUpdateDate), Is.EqualTo((true, Clock.Now.ToUnixTimeSeconds())));
        AssertRefused(player, Rename("Third", pays: true), Result.ERROR_MONEY_INSUFFICIENT);
        Assert.That(player.User().name, Is.EqualTo("Second"));
        Pass(TimeSpan.FromHours(720));
        player.Authenticate();
        Assert.That(player.Ask(Rename("Third", pays: true)).user!.name, Is.EqualTo("Third"));
    }

    [Test]
    public void Others_do_not_learn_the_serial_number()
    {
        TestClient mira = Player(), tam = Player("Tam");
        User seen = tam.Ask(new ReqUser { userId = mira.UserId }).user!;
        Assert.That((seen.name, seen.sno), Is.EqualTo(("Mira", "")));
        AssertRefused(tam, new ReqUser { userId = 10 }, Result.ERROR_BAD_PARAMERTER);
    }
}
