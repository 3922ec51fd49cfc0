using System.Numerics;
using Servers.Storage;

namespace Servers.Tests.Clients;

/// <summary>Whole games fight each other over a bad network.</summary>
public sealed class OnlineBattleTests
{
    private static readonly int[] s_threeBots = [10, 11, 12];
    private static Nonsense? s_nonsense;

    private static int[] HeroesRunBy(Client client) => client.Ask(static () => WholeGame.HeroesRun());

    private static bool IsHost(Client client) => client.Ask(static () => KyBattleController.IsHost());

    private static bool IsOwnTeamOnTheLeft()
    {
        SceneObject[] columns = KyBattleGuiResultInfo.Instance.m_goTeamRootList;
        int own = (int)KyBattlePlayerManager.GetMyGroupSideIndex();
        return columns[own].Transform.Position.X < columns[1 - own].Transform.Position.X;
    }

    private static BattleSeat? SeatOf(Party party, int userId, SeatState state)
    {
        using var store = new Store(party.Settings.DataFile);
        return store.Battles.SeatsOf(userId, state).SingleOrDefault();
    }

    [Test]
    public void A_match_outlives_a_late_loader_a_guest_who_vanishes_and_returns_and_two_hosts()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben", "Cleo") is not [var anna, var ben, var cleo]) throw new InvalidOperationException();
        (int annaId, int cleoId) = (anna.UserId, cleo.UserId);
        party.SpoilNetwork();
        party.Seek([anna, ben, cleo], seconds: 45);
        party.UntilAll([cleo], static () => KyNetworkController.IsServer(), "the late one is loading");
        party.Frozen.Add(cleo);
        party.Step(30 * 20);
        Assert.That(anna.Ask(static () => KyBattleController.IsTeamAppearance || WholeGame.IsFighting), Is.False, "the others wait");
        party.Frozen.Clear();
        party.Begin([anna, ben, cleo]);
        Assert.That(HeroesRunBy(anna), Is.EqualTo(s_threeBots.Append(annaId)));

        party.Frozen.Add(cleo);
        party.Until(() => HeroesRunBy(anna).Contains(cleoId), "the host plays the lost hero", seconds: 7);
        party.Step(30 * 3);
        party.Frozen.Clear();
        List<Vector3> way = [];
        party.Until(HasPlacedCleo, "the hero is put where the host has it", seconds: 6);
        Vector3 place = PlaceOfCleo(cleo);
        Assert.That(way.Min(step => Vector3.Distance(step, place)), Is.LessThan(1.5f), "on the way that the host led it");
        party.Until(() => !HeroesRunBy(anna).Contains(cleoId) && HeroesRunBy(cleo).Length == 1, "the hero is given back", seconds: 6);

        party.Quit(anna);
        party.Until(() => IsHost(ben) || IsHost(cleo), "another one is the host", seconds: 8);
        (Client next, Client last) = IsHost(ben) ? (ben, cleo) : (cleo, ben);
        (int nextId, int lastId) = (next.UserId, last.UserId);
        party.Step(30 * 2);
        Assert.That(HeroesRunBy(next), Is.EqualTo(s_threeBots.Concat([annaId, nextId])));
        Assert.That(HeroesRunBy(last), Is.EqualTo(new[] { lastId }));
        party.Quit(next);
        party.Until(() => IsHost(last) && HeroesRunBy(last).Length == 6, "the last one plays all", seconds: 10);

        party.PlayToEnd(last);
        Assert.That(SeatOf(party, lastId, SeatState.Finished), Is.Not.Null);
        Assert.That(SeatOf(party, nextId, SeatState.Finished), Is.Null);
        bool[] areComputers = last.Ask(new[] { annaId, nextId, lastId }, static ids =>
            ids.Select(static id => KyBattlePlayerManager.GetBattlePlayerByUserId(id)!.m_playerInfoLink!.isBot).ToArray());
        Assert.That(areComputers, Is.All.False, "the hosts had gone so late that they have played the match");

        Vector3 PlaceOfCleo(Client client) => client.Ask(static () => WholeGame.Places())[cleoId];

        bool HasPlacedCleo()
        {
            way.Add(PlaceOfCleo(anna));
            return cleo.Ask(static () => !WholeGame.Own.IsLocalPlayer
                && WholeGame.Own.IsReceivedFirstSync
                && WholeGame.Own.IsReceivedFirstSyncBuff);
        }
    }

    [Test]
    public void Two_players_agree_on_the_outcome_and_bear_nonsense_and_sleep()
    {
        using var party = new Party();
        Client[] clients = party.Start("Anna", "Ben");
        party.SpoilNetwork();
        AgreeAndArePaid(party, clients);
        party.GoHome(clients);

        party.Fight(clients, seconds: 170);
        BearsNonsense(party, clients[0], clients[1]);
        IsPunishedForSleep(party, clients[1]);
    }

    [Test]
    public void A_player_is_told_of_silence_and_of_a_lost_room()
    {
        using var party = new Party();
        Client[] clients = party.Start("Anna");
        party.SpoilNetwork();
        party.Fight(clients, seconds: 170);
        IsToldOfSilenceAndOfALostRoom(party, clients[0]);
    }

    private static void AgreeAndArePaid(Party party, Client[] clients)
    {
        party.Fight(clients, seconds: 40);
        party.FramesOfPicture[clients[0]] = 9;                      // its machine draws three pictures a second
        string[] outcomes = party.PlayToEnd(clients);
        party.FramesOfPicture.Clear();
        Assert.That(outcomes[1], Is.EqualTo(outcomes[0]).And.Match(@"lands=.*[12]"));
        foreach (Client client in clients)
        {
            party.Walk(client, "until ScoreBoard/Next");
            Assert.That(client.Ask(static () => IsOwnTeamOnTheLeft()), Is.True);
            BattleSeat seat = SeatOf(party, client.UserId, SeatState.Finished)!;
            Assert.That((int)seat.Result, Is.EqualTo(client.Ask(static () => (int)KyBattleController.GetBattleResult())));
            Assert.That(seat.Score.battleScore, Is.Positive);
        }
    }

    private static void BearsNonsense(Party party, Client sender, Client receiver)
    {
        int objectsBefore = receiver.Ask(static () => WholeGame.ObjectCount);
        sender.Do(static () => s_nonsense = new Nonsense(seed: 1));
        for (int frame = 0; frame < 150; frame++)
        {
            sender.Do(static () => s_nonsense!.Send(40));
            party.Step();
        }
        party.Step(30 * 3);
        Assert.That(receiver.Ask(static () => WholeGame.IsFighting && WholeGame.Own.IsLocalPlayer), Is.True);
        Assert.That(receiver.Ask(static () => WholeGame.ObjectCount), Is.LessThan(objectsBefore * 3));
    }

    private static void IsPunishedForSleep(Party party, Client sleeper)
    {
        party.Sleep(sleeper, seconds: 6);
        party.Walk(sleeper, "until @NETWORK.TX_ERROR_GAME_SUSPEND_PENALTY_BODY\nuntil BodyGroup/Bar");
        party.UntilAll([sleeper], static () => WholeGame.Own.BattlePlayer.GetLastDeathRecord() is
        { m_deathReason: battle.DEATH_REASON.SUSPEND_PENALTY }, "the hero has fallen", seconds: 40);
        party.UntilAll([sleeper], static () => WholeGame.Own.Hero.Hp > 0, "the hero is back");
        Assert.That(sleeper.Ask(static () => WholeGame.Own.IsLocalPlayer), Is.True,
            "the fall came after the return, and no other return followed");
        party.UntilAll([sleeper], static () => KyBattleController.IsInputPenalty && WholeGame.Own.Hero.IsPenaltyStunDebuff, "it is held");
        double held = party.UntilAll([sleeper], static () => !KyBattleController.IsInputPenalty, "it is free");
        Assert.That(held, Is.InRange(9.5, 10.5));
        party.Walk(sleeper, "gone @NETWORK.TX_ERROR_GAME_SUSPEND_PENALTY_BODY");

        for (int time = 0; time < 3; time++)
        {
            party.Sleep(sleeper, seconds: 1);
            party.Step(10);
        }
        party.Walk(sleeper, "tap @NETWORK.TX_ERROR_GAME_SUSPEND_RETURN\nuntil @MAIN.TX_DISCONNECTION_WARNING00\nwait 15\ntap ButtonOk\nuntil SNSMenu/Mission");
        Assert.That(SeatOf(party, sleeper.UserId, SeatState.Left), Is.Not.Null);
        party.Quit(sleeper);
    }

    private static void IsToldOfSilenceAndOfALostRoom(Party party, Client client)
    {
        party.Network.Loss = 1;
        party.Walk(client, "until @NETWORK.TX_ERROR_GAME_TIME_OUT_BODY");
        party.Network.Loss = 0;
        party.Walk(client, "gone @NETWORK.TX_ERROR_GAME_TIME_OUT_BODY");
        party.UntilAll([client], static () => WholeGame.Own.IsLocalPlayer, "the hero is the player's again");

        party.Frozen.Add(client);
        party.Step(30 * 60 * 6);
        party.Frozen.Clear();
        party.Walk(client, "until @NETWORK.TX_ERROR_GAME_ROOM_LOST_BODY");
        float time = client.Ask(static () => KyBattleController.GameTimer);
        party.Step(30);                                 // blows that were under way end
        party.UntilAll([client], static () => !WholeGame.IsAnybodyFighting, "the heroes let go");
        for (int frame = 0; frame < 60; frame++)
        {
            party.Step();
            Assert.That(client.Ask(static () => WholeGame.IsAnybodyFighting), Is.False);
        }
        Assert.That(client.Ask(static () => KyBattleController.GameTimer), Is.EqualTo(time), "the game stands still behind the dialog");
        party.Walk(client, "tap @NETWORK.TX_ERROR_GAME_ROOM_LOST_BUTTON");
        party.PassPopups(client);
        Assert.That(SeatOf(party, client.UserId, SeatState.Excused), Is.Not.Null);
    }
}
