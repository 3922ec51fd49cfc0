/*
 * Plays what can happen at a lounge's gates with two or three whole clients: custom battles,
 * ranked teams, two on two, lost connections and the move to a new lounge. One player opens
 * something at the gate and the others join by the same gate, so most scripts begin with ToGate. A
 * Walk has to reach its last "until" before the next player's script relies on it. Where a screen
 * cannot prove the point, the test asks the server or the game inside a client.
 */
namespace Servers.Tests.Clients;

/// <summary>Whole games that gather at a lounge's gates.</summary>
public sealed class GateBattleTests
{
    /// <summary>The hero that new players have.</summary>
    private const string Hero = "sp00_00(Clone)";
    /// <summary>
    /// ToGate goes by a point on the square first and then to the gate. Away leads the hero off
    /// again, so that a later ToGate really comes to the gate anew.
    /// </summary>
    private const string ToGate = $"lead {Hero} to -12,-7\nlead {Hero} to Gates/Gate7", Away = "key S 40";

    [Test]
    public void Guests_of_a_gate_play_or_watch_the_hosts_battle_and_all_come_back_to_the_same_lounge()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben", "Cleo") is not [var host, var guest, var watcher]) throw new InvalidOperationException();
        Client[] all = [host, guest, watcher];
        party.EnterLounge(all);
        party.Walk(host, $"""
            {ToGate}
            tap AdapterMenu/Custom
            tap StageRow
            tap SystemBot/Switch
            tap BattleTime/Switch
            tap BattleTime/Minus
            tap BattleTime/Minus
            tap OpenRoom
            until CustomRoom/Anna
            """);
        party.Walk(
            (guest, $"{ToGate}\ntap KyLobbyGuiSelectBattleJoinType/Fight\nuntil CustomRoom/Ben"),
            (watcher, $"{ToGate}\ntap KyLobbyGuiSelectBattleJoinType/Watch\nuntil GateInfo/Room"));
        // The host starts only when he sees Ben in his room; the watcher's script has already
        // waited for the room at the gate.
        party.Walk(host, "until CustomRoom/Ben\ntap StartAnyway");

        party.UntilAll(all, static () => Scenes.Active.Name == KySceneNameDefine.Game, "all go into the battle");
        // Only the two who fight are begun with; the watcher has no hero of his own to start and
        // is waited for by himself.
        party.Begin([host, guest]);
        party.UntilAll([watcher], static () => WholeGame.IsFighting, "the audience sees the battle", 60);
        // Three clients, but six places: the watcher has to see as many fighters as those who
        // play.
        Assert.That(all.Select(static client => client.Ask(static () => WholeGame.Places().Count)), Is.All.EqualTo(6));
        party.PlayToEnd(all);
        party.UntilAll(all, static () => WholeGame.HasPassedResults() && LoungeGame.IsThere, "all are back", 120);
        party.UntilAll(all, static () => LoungeGame.Members().Length == 3, "they see each other again");
    }

    [Test]
    public void Who_still_chooses_his_side_reads_that_the_battle_has_begun_without_him()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var host, var guest]) throw new InvalidOperationException();
        party.EnterLounge(host, guest);
        party.Walk(host, $"{ToGate}\ntap AdapterMenu/Custom\ntap StageRow\ntap OpenRoom\nuntil CustomRoom/Anna");
        // Stops with the choice still open and taps nothing, which is the state in which the
        // battle has to begin without him.
        party.Walk(guest, $"{ToGate}\nuntil KyLobbyGuiSelectBattleJoinType/Fight");
        party.Walk(host, "tap StartAnyway");
        // Besides the message, the choice itself has to go, or he could still tap a battle that
        // has left.
        party.Walk(guest, "until @NETWORK.ERROR_MATCHING_ROOM_NOT_FOUND\ntap ButtonOk\ngone KyLobbyGuiSelectBattleJoinType");
    }

    [Test]
    public void Who_loses_the_connection_stays_in_the_lounge_and_reads_that_nothing_comes_of_his_gate()
    {
        const string CalledOff = "until @LOBBY.TX_LOBBY_ADAPTER_MENU_CANCEL\nwait 20\ntap ButtonOk";
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var host, var guest]) throw new InvalidOperationException();
        party.EnterLounge(host, guest);
        party.Walk(host, $"{ToGate}\ntap AdapterMenu/Custom\ntap StageRow\ntap OpenRoom\nuntil CustomRoom/Anna");
        party.Walk(guest, $"{ToGate}\ntap KyLobbyGuiSelectBattleJoinType/Fight\nuntil CustomRoom/Ben");
        party.Servers.Sockets.Cut();
        // Both were in the room when the connection was cut, so both have to read the message.
        party.Walk((host, CalledOff), (guest, CalledOff));

        // Stops at the settings, before a room is opened, so that the second cut meets a host who
        // is still choosing.
        party.Walk(host, $"{Away}\n{ToGate}\ntap AdapterMenu/Custom\nuntil StageRow");
        party.Servers.Sockets.Cut();
        // The settings have to close with the message, and the gate has to offer its menu again to
        // one who comes anew.
        party.Walk(host, $"{CalledOff}\ngone StageRow\n{Away}\n{ToGate}\nuntil AdapterMenu/Custom");
        // The guest still sees two members, so neither cut has put anybody out of the lounge.
        Assert.That(guest.Ask(static () => LoungeGame.Members().Length), Is.EqualTo(2));
    }

    [Test]
    public void A_team_waits_together_for_its_match_and_is_free_again_when_one_leaves()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var host, var guest]) throw new InvalidOperationException();
        party.EnterLounge(host, guest);
        party.Walk(host, $"{ToGate}\ntap AdapterMenu/Ranked\nuntil ArenaRoom/Anna");
        party.Walk(guest, $"{ToGate}\ntap KyLobbyGuiSelectBattleJoinType/Fight\nuntil GateInfo/Open");
        party.Walk(host, "until ArenaRoom/Ben\ntap ArenaRoom/Start");
        // Ben leaves while the team is already waiting for its match; the host's next script
        // checks that this ends the waiting for him too.
        party.Walk(guest, "until Waiting\ntap Back\ntap ButtonOk");
        party.Walk(host, "gone Waiting\ntap ButtonOk\nwait 30");
        // Asks the server itself, since a gate still held there need not show on a client's
        // screen.
        party.Servers.Game.Run(static call => Assert.That(
            call.Server.Lounges.All.SelectMany(static lounge => lounge.Guests).Select(static one => one.State.adapterStatus),
            Is.All.EqualTo(common.LobbyAdapterStatus.LOBBY_ADAPTER_STATUS_NONE)));

        // Now the parts are changed: Ben opens the team and returns to the lounge's view, and Anna
        // joins him. When he then walks away from the gate, she has to be told and set free.
        party.Walk(guest, $"{Away}\n{ToGate}\ntap AdapterMenu/Ranked\nuntil ArenaRoom/Ben\ntap ArenaRoom/ToLounge");
        party.Walk(host, $"{Away}\n{ToGate}\ntap KyLobbyGuiSelectBattleJoinType/Fight\nuntil GateInfo/Open");
        party.Walk(guest, Away);
        party.Walk(host, "tap ButtonOk\ngone GateInfo/Open");
    }

    [Test]
    public void Two_fight_two_others_behind_a_gate_and_come_back()
    {
        using var party = new Party();
        Client[] both = party.Start("Anna", "Ben");
        foreach (Client player in both)
        {
            int userId = player.UserId;
            // The rank is set twice, in the server's account and in the client's own copy of the
            // user, and before they enter the lounge.
            party.Servers.Game.Run(call => call.Accounts.Find(userId)!.User.mostBattleRank = structure.BattleRank.BATTLE_RANK_D);
            player.Do(static () => Main.CacheData.ObservableUserData.User!.mostBattleRank = structure.BattleRank.BATTLE_RANK_D);
        }
        party.EnterLounge(both);
        party.Walk(both[0], $"{ToGate}\ntap AdapterMenu/TwoOnTwo\nuntil ArenaRoom/Anna");
        party.Walk(both[1], $"{ToGate}\ntap KyLobbyGuiSelectBattleJoinType/Fight\nuntil GateInfo/Open");
        party.Walk(both[0], "until ArenaRoom/Ben\ntap ArenaRoom/Start");

        party.UntilAll(both, static () => Scenes.Active.Name == KySceneNameDefine.Game, "both go into the battle", 120);
        party.Begin(both);
        // Two clients, but four places: the opposing team is counted too.
        Assert.That(both.Select(static client => client.Ask(static () => WholeGame.Places().Count)), Is.All.EqualTo(4));
        Assert.That(both[0].Ask(static () => KyAudioManager.GetLength("vo_sp00_win00")), Is.Positive, "what the lounge has let go is there again");
        party.PlayToEnd(both);
        party.UntilAll(both, static () => WholeGame.HasPassedResults() && LoungeGame.IsThere, "both are back", 120);
    }

    [Test]
    public void Those_who_stand_at_a_gate_move_together_to_its_hosts_new_lounge()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben") is not [var host, var guest]) throw new InvalidOperationException();
        party.EnterLounge(host, guest);
        // The inner Join writes one line for each digit, from "tap Key1" to "tap Key4".
        party.Walk(host, $"""
            {ToGate}
            tap AdapterMenu/Lounge
            tap NameInput
            type Tea at four
            tap Password/Key
            {string.Join('\n', "1234".Select(static digit => $"tap Key{digit}"))}
            tap InputPassword/Confirm
            tap CreateLounge/Create
            until GateInfo/SetOut
            """);
        party.Walk(guest, $"{ToGate}\nuntil GateInfo/SetOut");
        party.Walk(host, "tap GateInfo/SetOut");
        Client[] both = [host, guest];
        // IsThere alone would already hold in the old lounge; only the name tells that they have
        // arrived in the new one.
        party.UntilAll(both, static () => LoungeGame.IsThere && KyGameStatus.Instance.lobbyRoom!.roomName == "Tea at four", "both are in", 60);
        party.UntilAll(both, static () => LoungeGame.Members().Length == 2, "they see each other");
    }
}
