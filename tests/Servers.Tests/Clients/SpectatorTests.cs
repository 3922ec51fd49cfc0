namespace Servers.Tests.Clients;

/// <summary>A whole game watches others fight.</summary>
public sealed class SpectatorTests
{
    private const string TimeOut = "@NETWORK.TX_ERROR_GAME_TIME_OUT_BODY";

    [Test]
    public void Spectator_and_replay_end_as_the_match_did_over_a_bad_network()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben", "Cleo") is not [var anna, var ben, var cleo]) throw new InvalidOperationException();
        party.SpoilNetwork();
        party.Seek([anna, ben], seconds: 45);
        party.UntilAll([anna], static () => KyBattleController.IsValid && KyBattleController.IsMulti(), "the battle loads");
        party.Spectate(cleo, anna);
        party.UntilAll([anna, ben, cleo], static () => WholeGame.IsFighting, "the battle has begun", 60);
        foreach (Client player in (Client[])[anna, ben]) player.Do(static () => WholeGame.AutoPlay());

        // Anna and Ben are rivals. A greeting is for all, a plan for the own team and the audience.
        party.Network.Loss = 0;
        party.Walk(anna, "tap ChatRight/Tab1/Tile\ntap Hello!\ntap ChatRight/Tab2/Tile\ntap Stamp1\nwait 15");
        Assert.That(new[] { anna, ben, cleo }.Select(static client =>
            client.Ask(static () => KyBattleGuiPeluChatMessageManager.GetRemarkingCount())), Is.EqualTo(new[] { 2, 1, 2 }));
        party.SpoilNetwork();

        string[] outcomes = party.PlayToEnd(anna, ben, cleo);
        Assert.That(outcomes, Is.All.EqualTo(outcomes[0]));
        string battleId = anna.Ask(static () => WatchedGame.BattleId);
        party.Frozen.UnionWith([anna, ben]);
        Assert.That(party.WatchReplay(cleo, battleId, speedStep: 7), Is.EqualTo(outcomes[0]));
    }

    [Test]
    public void Late_spectator_finds_the_new_host_watches_only_whom_it_may_and_is_told_of_a_lost_connection()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben", "Cleo") is not [var anna, var ben, var cleo]) throw new InvalidOperationException();
        party.Fight([anna, ben], seconds: 120);
        party.Frozen.Add(anna);
        party.UntilAll([ben], static () => KyBattleController.IsHost(), "there is a new host");

        party.Spectate(cleo, ben, allowed: ben.UserId);
        party.UntilAll([cleo], static () => WholeGame.IsFighting, "the spectator has joined");
        party.Walk(cleo, "until HeroList\nkey Right\nkey Tab\nwait 30\ngone FreeCamera\ngone CardsTab");
        Assert.That(cleo.Ask(static () => KyBattleGuiBattleWatch.Instance.SelectedPlayer!.m_id), Is.EqualTo(ben.UserId));
        Assert.That(cleo.Ask(static () => KyBattleController.GameTimer),
            Is.EqualTo(ben.Ask(static () => KyBattleController.GameTimer)).Within(1));

        // Who thinks better of leaving plays on as before.
        party.Walk(ben, "tap MenuButton\ntap ConfigMenu/Leave\ntap @NETWORK.TX_LEAVE_GAME_STAY\nuntil ChatRight/Tab1/Tile");

        party.Frozen.Add(ben);
        party.Walk(cleo, $"until {TimeOut}");
        party.Frozen.Remove(ben);
        party.Walk(cleo, $"gone {TimeOut}");

        party.Network.Loss = 1;
        party.Walk(cleo, $"until {TimeOut}\ntap @NETWORK.TX_ERROR_GAME_TIME_OUT_RETURN");
        party.PassPopups(cleo);
    }
}
