using message;
using packet;
using Servers.Content;
using Servers.Game.Battles;
using structure;

namespace Servers.Tests;

public sealed class MatchingTests : ServerFixture
{
    private static readonly Tables s_tables = new(new ContentServer());
    private static readonly TimeSpan s_moment = TimeSpan.FromMilliseconds(50);

    private static ReqJoinRankMatching Join(ArenaType type = ArenaType.ARENA_TYPE_RANK, int arena = 0) =>
        new() { heroId = StarterHero, arenaType = type, arenaId = arena };

    private TestClient Waiting(string name, ReqJoinRankMatching? request = null)
    {
        TestClient player = Player(name);
        player.Ask(request ?? Join());
        return player;
    }

    [Test]
    public void Those_who_wait_together_meet_and_the_computer_takes_the_other_places()
    {
        TestClient mira = Player(), tam = Player("Tam");
        Grant(mira, static account => account.Cards.Put(new CardInfo { cardId = 200001, count = 3, exp = 70 }));
        mira.Ask(
            new ReqSetDeckList { deck = { new DeckInfo { index = 1, card1 = 200001, card2 = 120001, card3 = 110001, card4 = 100001 } } });
        mira.Ask(new ReqJoinRankMatching { heroId = StarterHero, deckNo = 1 });
        Pass(Settings.MatchingWait - s_moment);
        tam.Ask(Join());
        Assert.That(mira.TakePushes(), Is.Empty);
        Pass(s_moment);

        PshRankMatch push = mira.TakePushes().Single();
        PshRankMatch tamsPush = tam.TakePushes().Single();
        Assert.That((push.battleServer!.serverId, tamsPush.battleServer!.serverId), Is.EqualTo((mira.UserId, tam.UserId)), "each has his own key");
        tamsPush.battleServer = push.battleServer;
        Assert.That(Protocol.VdxSerializer.Encode(tamsPush), Is.EqualTo(Protocol.VdxSerializer.Encode(push)));
        Assert.That((push.type, push.hostId, push.battleServer.port),
            Is.EqualTo((PshRankMatch.EventType.EVENT_COMPLETE_MATCHING, mira.UserId, Rooms.Port)));
        Assert.That(Rooms.Players[push.battleId], Is.EqualTo(new[] { mira.UserId, tam.UserId }));
        Assert.That(s_tables.ArenaStages.recordList.Exists(row => row.stage_id == push.stageId && row.bgm_id == push.bgmId));

        Assert.That(push.team1.Select(Seat), Is.EqualTo(new[] { (mira.UserId, false, 1, 1, 1), (10, true, 3, 1, 2), (12, true, 5, 1, 3) }));
        Assert.That(push.team2.Select(Seat), Is.EqualTo(new[] { (tam.UserId, false, 2, 2, 1), (11, true, 4, 2, 2), (13, true, 6, 2, 3) }));
        Player first = push.team1[0];
        Assert.That((first.user!.name, first.user.sno, first.heroInfo!.heroId, first.battleDeckInfo!.card1!.exp),
            Is.EqualTo(("Mira", "", StarterHero, 70)));
        Assert.That(push.team1.Concat(push.team2)
            .Select(static player => s_tables.Cards.GetRecordById(player.battleDeckInfo!.card4!.cardId)), Is.All.Not.Null);

        Pass(Settings.MatchingWait);
        Assert.That(Rooms.Players, Has.Count.EqualTo(1));

        static (int, bool, int, int, int) Seat(Player player) =>
            (player.user!.userId, player.isBot, player.playerIndex, player.groupId, player.groupIndex);
    }

    [TestCase(BattleRank.BATTLE_RANK_F, 1)]
    [TestCase(BattleRank.BATTLE_RANK_A, 11)]
    public void Computer_players_have_the_cards_of_the_rank_however_far_the_players_own_have_grown(BattleRank rank, int level)
    {
        TestClient player = Player();
        Grant(player, account =>
        {
            account.User.battleRank = rank;
            foreach (CardInfo card in account.Cards.All())
            {
                card.exp = 2000;
                account.Cards.Put(card);
            }
        });
        player.Ask(Join());
        Pass(Settings.MatchingWait);
        IEnumerable<CardInfo> cards = player.TakePushes().Single().team2.SelectMany(static bot => bot.battleDeckInfo!.ToArrayCards())!;
        Assert.That(cards.Select(s_tables.LevelOf), Is.All.EqualTo(level));
    }

    [Test]
    public void Six_need_not_wait_and_the_seventh_is_in_the_next_battle()
    {
        TestClient[] players = [.. Enumerable.Range(1, 7).Select(number => Waiting($"No{number}"))];
        Pass(s_moment);
        Assert.That(players.Select(static player => player.TakePushes().Count), Is.EqualTo(new[] { 1, 1, 1, 1, 1, 1, 0 }));
        Pass(Settings.MatchingWait);
        Assert.That(Rooms.Players[players[6].TakePushes().Single().battleId], Is.EqualTo(new[] { players[6].UserId }));
    }

    [Test]
    public void Near_ranks_meet_at_once_and_pass_one_of_a_far_rank()
    {
        TestClient far = Player("Far");
        Grant(far, static account => account.User.battleRank = BattleRank.BATTLE_RANK_A);
        far.Ask(Join());
        int[] near = [.. Enumerable.Range(1, 6).Select(number => Waiting($"No{number}").UserId)];
        Pass(s_moment);
        Assert.That(Rooms.Players.Values.Single(), Is.EquivalentTo(near));
        Pass(Settings.MatchingWait);
        Assert.That(Rooms.Players[far.TakePushes().Single().battleId], Is.EqualTo(new[] { far.UserId }));
    }

    [Test]
    public void Arenas_are_matched_apart()
    {
        const int arena = (int)Vandrix.MASTER_ARENA_ID.ENJOY_DEFAULT00;
        TestClient ranked = Waiting("Mira"), casual = Player("Tam");
        AssertRefused(casual, Join(ArenaType.ARENA_TYPE_ENJOY, arena), Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);
        Grant(casual, static account => account.User.mostBattleRank = BattleRank.BATTLE_RANK_E);
        casual.Ask(Join(ArenaType.ARENA_TYPE_ENJOY, arena));
        Pass(Settings.MatchingWait);
        PshRankMatch push = casual.TakePushes().Single();
        Assert.That((push.arenaType, push.arenaId), Is.EqualTo((ArenaType.ARENA_TYPE_ENJOY, arena)));
        Assert.That(push.battleId, Is.Not.EqualTo(ranked.TakePushes().Single().battleId));
    }

    [Test]
    public void Who_has_gone_is_not_matched_and_who_asks_twice_is_matched_once()
    {
        TestClient left = Waiting("Left"), lost = Waiting("Lost"), restarted = Waiting("Again"), twice = Waiting("Twice");
        left.Ask(new ReqLeaveRankMatching());
        left.Ask(new ReqLeaveRankMatching());
        lost.Dispose();
        TestClient second = Connect(restarted.Sno);
        second.Authenticate();
        second.LogIn();
        Assert.That(restarted.TakePushes().Single().type, Is.EqualTo(PshRankMatch.EventType.EVENT_CANCEL));
        twice.Ask(Join(), twice.LastRequestId);
        Pass(Settings.MatchingWait);
        Assert.That(Rooms.Players.Values.Single(), Is.EqualTo(new[] { twice.UserId }));
        Assert.That(twice.TakePushes(), Has.Count.EqualTo(1));
    }

    [Test]
    public void A_wish_that_is_sent_again_over_a_new_connection_counts()
    {
        TestClient player = Waiting("Mira");
        Servers.Sockets.Cut();
        player.Connect();
        player.Ask(Join(), player.LastRequestId);
        Pass(Settings.MatchingWait);
        Assert.That(player.TakePushes(), Has.Count.EqualTo(1));
    }

    [Test]
    public void Nobody_enters_with_what_the_player_lacks_or_where_there_is_no_arena()
    {
        Clock.Now = new DateTimeOffset(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);
        TestClient player = Player();
        AssertRefused(player, new ReqJoinRankMatching { heroId = 1020 }, Result.ERROR_BAD_PARAMERTER);
        AssertRefused(player, new ReqJoinRankMatching { heroId = StarterHero, costumeId = 1 }, Result.ERROR_BAD_PARAMERTER);
        AssertRefused(player, new ReqJoinRankMatching { heroId = StarterHero, deckNo = 5 }, Result.ERROR_BAD_PARAMERTER);
        AssertRefused(player, Join(ArenaType.ARENA_TYPE_CHAT), Result.ERROR_BAD_PARAMERTER);
        AssertRefused(player, Join(ArenaType.ARENA_TYPE_ENJOY, -1), Result.ERROR_MATCHING_ROOM_NOT_FOUND);
        AssertRefused(player, Join(ArenaType.ARENA_TYPE_ENJOY, s_tables.EnjoyArenas.recordList[0].id), Result.ERROR_OUT_OF_TERM);
        Pass(Settings.MatchingWait);
        Assert.That(Rooms.Players, Is.Empty);
    }

    [Test]
    public void Only_its_players_prepare_a_battle_and_not_for_ever()
    {
        TestClient player = Waiting("Mira"), stranger = Player("Tam");
        Pass(Settings.MatchingWait);
        var prepare = new ReqPrepareBattle { battleId = player.TakePushes().Single().battleId };
        player.Ask(prepare);
        AssertRefused(stranger, prepare, Result.ERROR_MATCHING_ROOM_NOT_PERMITTED);
        Pass(OpenBattles.Longest + TimeSpan.FromMinutes(1));
        AssertRefused(player, prepare, Result.ERROR_GAME_ROOM_LOST);
    }
}
