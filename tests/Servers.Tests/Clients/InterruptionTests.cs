using Main.CacheData;
using Network.WebSocket;
using Servers.Game;
using Servers.Storage;

namespace Servers.Tests.Clients;

/// <summary>Nobody is locked in, and nobody loses what he has earned, when something fails around an online battle.</summary>
public sealed class InterruptionTests
{
    private const string Silence = "@NETWORK.TX_ERROR_GAME_TIME_OUT_BODY";

    private static BattleSeat LastSeat(Party party, Client client)
    {
        using var store = new Store(party.Settings.DataFile);
        return ((SeatState[])[SeatState.Playing, SeatState.Finished, SeatState.Left, SeatState.Excused])
            .SelectMany(state => store.Battles.SeatsOf(client.UserId, state)).MaxBy(static seat => seat.Date)!;
    }

    private static void PlayUntil(Party party, Client witness, int secondsLeft) => party.UntilAll(
        [witness], secondsLeft == 10 ? static () => KyBattleController.GameTimer < 10 : static () => KyBattleController.GameTimer < 3,
        "the end is near", 200);

    /// <summary>The host, who sends most, and the last human of a match have most to lose.</summary>
    [Test]
    public void Whoever_is_cut_off_when_the_match_ends_and_is_back_soon_has_played_it()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        foreach (Client[] players in (Client[][])[[anna, ben], [anna]])
        {
            party.Fight(players, seconds: 30);
            PlayUntil(party, players[^1], secondsLeft: 3);
            party.CutOff.Add(anna);
            party.Step(30 * 17);
            party.CutOff.Clear();
            string[] outcomes = party.PlayToEnd(players);
            Assert.That(outcomes, Is.All.EqualTo(outcomes[0]));
            party.GoHome(players);
            Assert.That(players.Select(player => LastSeat(party, player).State), Is.All.EqualTo(SeatState.Finished));
        }
    }

    /// <summary>The relay hears late of the start, and nobody else could have told it.</summary>
    [Test]
    public void Whoever_is_alone_and_cut_off_at_the_start_has_played_the_match()
    {
        using var party = new Party();
        Client[] anna = party.Start("Anna");
        party.Seek(anna, seconds: 40);
        party.UntilAll(anna, static () => KyBattleController.IsTeamAppearance, "the teams appear", 120);
        party.CutOff.Add(anna[0]);
        party.Begin(anna);
        party.Step(30 * 25);
        party.CutOff.Clear();
        party.PlayToEnd(anna);
        party.GoHome(anna);
        Assert.That(LastSeat(party, anna[0]).State, Is.EqualTo(SeatState.Finished));
    }

    [Test]
    public void A_host_who_is_cut_off_for_fourteen_seconds_plays_on()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        party.Fight([anna, ben], seconds: 60);
        Assert.That(anna.Ask(static () => KyBattleController.IsHost()), Is.True);
        party.Step(30 * 3);
        party.CutOff.Add(anna);
        party.Step(30 * 14);
        party.CutOff.Clear();
        party.UntilAll([anna], static () => WholeGame.IsFighting && WholeGame.Own.IsLocalPlayer && !KyBattleController.IsHost(),
            "she plays on as a guest");
        party.Walk(anna, $"gone {Silence}");
        party.PlayToEnd(anna, ben);
    }

    [Test]
    public void Whoever_returns_keeps_the_score_and_the_level_that_the_hero_has_won_meanwhile()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        int id = ben.UserId;
        party.Fight([anna, ben], seconds: 110);
        party.Step(30 * 40);
        string before = StandingFor(anna);
        party.Frozen.Add(ben);
        party.Step(30 * 30);
        string played = StandingFor(anna);
        Assert.That(played, Is.Not.EqualTo(before), "the computer has done something with the hero");
        party.Frozen.Clear();
        party.UntilAll([ben], static () => !WholeGame.Own.IsLocalPlayer, "he has learnt of it");
        party.UntilAll([ben], static () => WholeGame.Own.IsLocalPlayer, "he plays again");
        Assert.That(StandingFor(ben), Is.EqualTo(StandingFor(anna)).And.EqualTo(played));

        string StandingFor(Client client) => client.Ask(id, static id =>
        {
            KyBattlePlayer player = KyBattlePlayerManager.GetBattlePlayerByUserId(id)!;
            return $"{player.m_battlePlayerScore.BattleScore()} points, {player.GetDeathCount()} deaths, level {player.GetHeroLevel()}";
        });
    }

    /// <summary>The network fails at each step of a return, until all has to begin anew.</summary>
    [Test]
    public void A_return_that_is_cut_off_at_any_step_is_told_of_and_then_made_up_for()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var anna, var ben]) throw new InvalidOperationException();
        party.Fight([anna, ben], seconds: 900, isAutoPlay: false);
        anna.Do(static () => Seat.Playing = static () => // nobody takes all lands
            WholeGame.Manager.AllPlayerList.ForEach(static hero => hero.SetIsBattleHeroAiEnable(false)));
        ben.Do(static () =>
        {
            KyMasterDataAllRecord penalty = KyMasterDataAll.GetRequired(vdx_Param_All_ID.BATTLE_PENALTY);
            (penalty.param2, penalty.param3) = (0, float.MaxValue);
        });
        foreach ((string step, Func<bool> isThere) in ((string, Func<bool>)[])
        [
            ("the machine is awake", static () => true),
            ("the connection is given up", static () => KyNetworkController.IsConnectionLost()),
            ("the relay has let the player in", static () => !KyNetworkController.IsConnectionLost() && !WholeGame.Own.IsLocalPlayer),
            ("the hero stands where the host has it", static () => !WholeGame.Own.IsLocalPlayer && WholeGame.Own.IsReceivedFirstSync),
            ("the hero is the player's again", static () => WholeGame.Own.IsLocalPlayer),
        ])
        {
            party.Sleep(ben, seconds: 6);
            party.UntilAll([ben], isThere, step);
            party.CutOff.Add(ben);
            party.Walk(ben, $"until {Silence} within 1200");
            party.Step(30 * 5);
            party.CutOff.Clear();
            party.Walk(ben, $"gone {Silence} within 900\ngone @NETWORK.TX_ERROR_GAME_SUSPEND_PENALTY_BODY within 1800");
            party.UntilAll([ben], static () => WholeGame.Own.IsLocalPlayer && !KyBattleController.IsInputPenalty,
                $"he plays again after: {step}", 60);
        }
    }

    [Test]
    public void A_machine_that_never_runs_smoothly_after_its_sleep_is_let_go()
    {
        using var party = new Party();
        Client anna = party.Start("Anna")[0];
        party.Fight([anna], seconds: 600);
        anna.Do(static () => KyMasterDataAll.GetRequired(vdx_Param_All_ID.BATTLE_PENALTY_FPSDOWN).param1 = 0.01f);
        party.Sleep(anna, seconds: 6);
        party.Walk(anna, "until @NETWORK.TX_ERROR_GAME_SUSPEND_PENALTY_BODY\ngone @NETWORK.TX_ERROR_GAME_SUSPEND_PENALTY_BODY within 2400");
        party.UntilAll([anna], static () => !KyBattleController.IsInputPenalty, "she plays on", 1);
    }

    [Test]
    public void A_result_that_is_refused_for_good_and_maintenance_keep_nobody_from_home()
    {
        using var party = new Party();
        Client anna = party.Start("Anna")[0];
        party.Fight([anna], seconds: 10);
        party.UntilAll([anna], static () => KyBattleController.IsReceivedGameEnd, "the game has ended", 60);
        party.Refusal = packet.Result.ERROR_EXCEPTION;
        party.Walk(anna, "tap ButtonRetry\nwait 90\ntap ButtonClose");
        party.Refusal = packet.Result.SUCCESS;
        party.PlayToEnd(anna);
        bool isToldOfBox = false;
        party.Until(() =>
        {
            isToldOfBox |= anna.Ask(static () => WholeGame.IsToldOfBox);
            return anna.Ask(static () => WholeGame.CanTap("Results/Next"));
        }, "the scores are shown");
        Assert.That(isToldOfBox, Is.False, "nobody knows yet whether there is one");
        party.GoHome(anna);
        Assert.That(LastSeat(party, anna).State, Is.EqualTo(SeatState.Finished), "she gets at home what it has brought");
        Account counted = party.Servers.Read(call => call.Accounts.Find(anna.UserId)!);
        Assert.That(
            anna.Ask(static () => (ObservableUserData.User!.exp, ObservableUserData.User.battlePoint, ObservableUserData.User.battleExp)),
            Is.EqualTo((counted.User.exp, counted.User.battlePoint, counted.User.battleExp)));
        Assert.That(anna.Ask(static () => ObservableUserData.EmptyTimeRewardSlot()),
            Is.EqualTo(party.Servers.Read(call => call.SlotsOf(call.Accounts.Find(anna.UserId)!).FreeCount)));

        party.Fight([anna], seconds: 10);
        string orders = Path.Combine(party.Settings.DataFolder, Operations.FileName);
        File.WriteAllText(orders, """{ "maintenance": true }""");
        party.PlayToEnd(anna);
        party.UntilAll([anna], static () => WholeGame.HasPassedResults(), "the results have been read", 120);
        party.Walk(anna, "until MaintenanceDialog/Exit within 1800\nwait 90");
        Assert.That(anna.Ask(static () => Seat.Pressable()).Split('\n'), Has.Length.EqualTo(1), "nothing covers the notice");
        File.Delete(orders);
        party.Walk(anna, "tap MaintenanceDialog/Exit");
        party.PassPopups(anna);
    }

    [Test]
    public void The_end_of_the_match_takes_back_the_question_whether_to_leave_it()
    {
        using var party = new Party();
        Client anna = party.Start("Anna")[0];
        party.Fight([anna], seconds: 20);
        PlayUntil(party, anna, secondsLeft: 3);
        anna.Do(static () => KyConfigMenueWindow.Instance.OnExit());
        party.Walk(anna, "until @NETWORK.TX_LEAVE_GAME_BODY");
        party.UntilAll([anna], static () => KyBattleController.IsReceivedGameEnd, "the game has ended");
        party.Walk(anna, "gone @NETWORK.TX_LEAVE_GAME_BODY within 60");
        party.PlayToEnd(anna);
    }

    [Test]
    public void Nobody_pays_for_servers_that_have_forgotten_the_battle([Values] bool isEndWritten)
    {
        using var party = new Party();
        Client anna = party.Start("Anna")[0];
        party.Fight([anna], seconds: 10);
        party.UntilAll([anna], static () => KyBattleController.IsReceivedGameEnd, "the game has ended", 60);
        party.Frozen.Add(anna);
        party.Step(30 * 60 * 6);
        party.Frozen.Clear();
        if (!isEndWritten)
        {
            party.Servers.Game.Run(static call => call.Store.Battles.Put(call.Store.Battles.Latest(1)[0] with { Winner = null }));
            party.Walk(anna, "tap @NETWORK.TX_ERROR_GAME_ROOM_LOST_BUTTON within 900");
        }
        party.GoHome(anna);
        Assert.That(LastSeat(party, anna).State, Is.EqualTo(isEndWritten ? SeatState.Finished : SeatState.Excused));
    }

    [Test]
    public void Whoever_watches_a_battle_that_all_have_left_is_told_and_led_back_to_the_lounge()
    {
        using var party = new Party();
        if (party.Start("Anna", "Cleo") is not [var anna, var cleo]) throw new InvalidOperationException();
        party.EnterLounge(cleo);
        party.Fight([anna], seconds: 600);
        cleo.Do(static () => KyGameStatus.Instance.IsBattleFromLobby = true);
        party.Spectate(cleo, anna);
        party.UntilAll([cleo], static () => WholeGame.IsFighting, "she watches", 60);
        party.Quit(anna);
        party.Walk(cleo, "until @NETWORK.TX_WATCH_OVER_BODY within 1500\nwait 15\ntap @NETWORK.TX_WATCH_OVER_RETURN");
        party.UntilAll([cleo], static () => LoungeGame.IsThere, "she is back in the lounge", 120);
    }
}
