/*
 * Drives custom rooms through client requests: which rooms and seats are refused, how teams swap,
 * and what reaches the relay when a battle starts. Rooms and seats are asked for with the builders
 * of RoomFixture, and the tests then read the answer, the pushes to the clients, or the terms and
 * players that Rooms recorded when the battle was opened. The two case sources feed the refusal
 * tests, one rule or request per run.
 */
using common;
using message;
using Servers.Content;
using Vandrix;
using static common.BattleRegulation.RegulationType;
using Result = packet.Result;

namespace Servers.Tests;

public sealed class CustomRoomTests : RoomFixture
{
    private static readonly Tables s_tables = new(new ContentServer());

    /// <summary>
    /// Each rule alone must shut out the starter hero or the cards he brings, because the test
    /// expects exactly that one type in ngList.
    /// </summary>
    private static IEnumerable<BattleRegulation> RulesAgainstTheStarter() =>
    [
        On(HERO_SPRINTER_LIMITED),
        On(CARD_NORMAL_LIMITED),
        new() { type = HERO_LIMITED, enabled = true, valueBool = true, options = { StarterHero } },
    ];

    /// <summary>
    /// In turn: a battle time of 7, the same rule given twice, a factor that is not a number, and
    /// an unknown stage.
    /// </summary>
    private static IEnumerable<ReqCreateCustomRoom> RoomsThatNoScreenOffers() =>
    [
        CustomRoom(Number(BATTLE_TIME, 7)),
        CustomRoom(Number(BATTLE_TIME, 60), Number(BATTLE_TIME, 120)),
        CustomRoom(new BattleRegulation { type = HERO_LIFE, enabled = true, valueFloat = float.NaN }),
        new() { heroId = StarterHero, stageId = 9999 },
    ];

    [TestCaseSource(nameof(RulesAgainstTheStarter))]
    public void Who_breaks_a_rule_is_told_which_and_stays_outside(BattleRegulation rule)
    {
        if (Players(2) is not [var host, var guest]) throw new InvalidOperationException();
        ReqCreateCustomRoom wish = CustomRoom(rule);
        Assert.That(host.Ask(wish).ngList, Is.EqualTo(new[] { rule.type }));
        // An audience seat brings no hero, so the same rule does not stop this request. It yields
        // a room that has the rule, for the guest to fail at.
        int room = host.Ask(new ReqCreateCustomRoomAsAudience { stageId = FirstStage, regulationList = wish.regulationList }).roomId;
        Assert.That(guest.Ask(SeatIn(room)).ngList, Is.EqualTo(new[] { rule.type }));
        Assert.That(guest.TakeRoomPushes(), Is.Empty);
        AssertRefused(host, new ReqFinishCustomRoom { roomId = room }, Result.ERROR_NOT_PERMISSION);
    }

    [TestCaseSource(nameof(RoomsThatNoScreenOffers))]
    public void A_room_that_no_screen_offers_is_refused(ReqCreateCustomRoom request) =>
        AssertRefused(Player(), request, Result.ERROR_BAD_PARAMERTER);

    [Test]
    public void Seats_and_stands_run_out_and_full_teams_change_places_by_consent()
    {
        TestClient[] all = Players(7);
        int room = all[0].Ask(CustomRoom(Number(SYSTEM_MAX_AUDIENCE, 0))).roomId;
        foreach (TestClient guest in all[1..6]) guest.Ask(SeatIn(room));
        AssertRefused(all[6], SeatIn(room), Result.ERROR_MATCHING_ROOM_MEMBER_FULL);
        AssertRefused(all[6], new ReqJoinCustomRoomAsAudience { roomId = room }, Result.ERROR_MATCHING_ROOM_MEMBER_FULL);

        var change = new ReqChangeCustomUserState { roomId = room, changeTeam = true };
        all[0].Ask(change);
        // Seats alternate between the teams in order of joining. Both teams are full, so the
        // host's wish moves nobody and is announced as changeTeamId.
        Assert.That(Seen(), Is.EqualTo(("121212", all[0].UserId)));
        // This player is in the host's own team and so cannot be the partner for the swap; the
        // next one is not in the room at all.
        AssertRefused(all[2], change, Result.ERROR_NOT_PERMISSION);
        AssertRefused(all[6], change, Result.ERROR_NOT_PERMISSION);
        // The second player sits in team 2, so his wish answers the host's: the first two digits
        // swap and the open wish is cleared to 0.
        all[1].Ask(change);
        Assert.That(Seen(), Is.EqualTo(("211212", 0)));

        // The third player is in team 1 and team 2 is full until the sixth leaves it. Then 211212
        // loses its last digit and its third turns to 2.
        all[2].Ask(change);
        all[5].Ask(new ReqLeaveCustomRoom { roomId = room });
        Assert.That(Seen(), Is.EqualTo(("21221", 0)), "who waits gets the place that comes free");

        (string Teams, int Asking) Seen()
        {
            // Read through the fifth player, who stays in the room throughout; the sixth leaves
            // before the last check.
            PshCustomRoom push = Last<PshCustomRoom>(all[4]);
            return (string.Concat(push.player.Select(static player => player.groupId)), push.changeTeamId);
        }
    }

    [Test]
    public void The_relay_knows_how_soon_the_rules_can_end_a_battle()
    {
        TestClient host = Player();
        int room = host.Ask(CustomRoom(On(SYSTEM_BOT), Number(BATTLE_TIME, 120), Factor(GAME_SPEED, 2), Factor(TIME_AFTER_CONQUERED, 3))).roomId;
        host.Ask(new ReqFinishCustomRoom { roomId = room });
        // 120 seconds at double speed are 60, and the factor 3 after a conquest leaves 20.
        Assert.That(Rooms.Terms.Values.Single().Length, Is.EqualTo(TimeSpan.FromSeconds(20)));

        static BattleRegulation Factor(BattleRegulation.RegulationType type, float value) =>
            new() { type = type, enabled = true, valueFloat = value };
    }

    [Test]
    public void A_team_that_clashes_cannot_start_and_computer_players_keep_the_rules()
    {
        if (Players(3) is not [var host, var red, var twin]) throw new InvalidOperationException();
        int room = host.Ask(CustomRoom(
            On(SYSTEM_BOT), On(TEAM_SAME_HERO_LIMITED), On(HERO_GUNNER_LIMITED), Number(CARD_UR_NUM, 0), Number(BATTLE_TIME, 60))).roomId;
        red.Ask(SeatIn(room));
        twin.Ask(SeatIn(room));
        var start = new ReqFinishCustomRoom { roomId = room };
        // Host and twin share team 1 and the starter hero. Red has him too, but in team 2, so the
        // start succeeds once the twin has left.
        AssertRefused(host, start, Result.ERROR_ARENA_MATCHING_ROOM_LIMIT_HERO);
        twin.Ask(new ReqLeaveCustomRoom { roomId = room });
        host.Ask(start);

        PshCustomRoom push = Last<PshCustomRoom>(red);
        Assert.That((push.type, push.ruleValue[(int)BATTLE_TIME]), Is.EqualTo((PshCustomRoom.EventType.EVENT_START_BATTLE, 60f)));
        Assert.That(Rooms.Players[push.battleId], Is.EqualTo(new[] { host.UserId, red.UserId }));
        // Six different pairs of team and hero mean that the four computer players fill the seats
        // without repeating a hero within a team.
        Assert.That(push.player.Select(static player => (player.groupId, player.heroInfo!.heroId)).Distinct().Count(), Is.EqualTo(6));
        Assert.That(push.player.Select(static player => s_tables.Heroes.Find(player.heroInfo!.heroId)!.hero_type),
            Has.None.EqualTo((int)MASTER_HERO_ID.HERO_GUNNER));
        Assert.That(
            push.player.SelectMany(static player => player.battleDeckInfo!.ToArrayCards())
                .Select(static card => s_tables.Cards.GetRecordById(card!.cardId)!.star_max),
            Has.None.EqualTo(KyMasterDataCard.RARITY_UR));
    }
}
