namespace Servers.Tests.Clients;

/// <summary>Whole games that gather at a lounge's gates.</summary>
public sealed class GateBattleTests
{
    /// <summary>The hero that new players have.</summary>
    private const string Hero = "sp00_00(Clone)";
    private const string ToGate = $"lead {Hero} to Gates/Gate1 within 1500", Away = "key S 40";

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
        party.Walk(host, "until CustomRoom/Ben\ntap StartAnyway");

        party.UntilAll(all, static () => Scenes.Active.Name == KySceneNameDefine.Game, "all go into the battle");
        party.Begin([host, guest]);
        party.UntilAll([watcher], static () => WholeGame.IsFighting, "the audience sees the battle", 60);
        Assert.That(all.Select(static client => client.Ask(static () => WholeGame.Places().Count)), Is.All.EqualTo(6));
        party.PlayToEnd(all);
        party.UntilAll(all, static () => WholeGame.HasPassedResults() && LoungeGame.IsThere, "all are back", 120);
        party.UntilAll(all, static () => LoungeGame.Members().Length == 3, "they see each other again");
    }
}
