/*
 * Plays one long evening with four whole clients: they meet, chat, see a goal, fight a battle
 * arranged at a gate and return. Scripts given to Walk and calls given to Do make the players act.
 * After each shared event UntilAll waits until every client has seen it, so that the next step
 * starts from a state they have in common.
 */
namespace Servers.Tests.Clients;

/// <summary>Four players spend an evening in a lounge.</summary>
public sealed class EveningTests
{
    private const string ToGate = "lead sp00_00(Clone) to Gates/Gate1 within 1500";
    private const string Fight = $"{ToGate}\ntap KyLobbyGuiSelectBattleJoinType/Fight\nuntil CustomRoom/Board";

    [Test]
    public void Four_players_meet_talk_score_a_goal_fight_behind_a_gate_and_come_back()
    {
        using var party = new Party();
        if (party.Start("Anna", "Ben", "Cleo", "Dan") is not [var anna, var ben, var cleo, var dan]) throw new InvalidOperationException();
        Client[] all = [anna, ben, cleo, dan], others = [ben, cleo, dan];
        party.EnterLounge(anna);
        party.EnterLounge(others);
        party.UntilAll(all, static () => LoungeGame.Members().Length == 4, "all see all");

        party.Walk(ben, """
            tap Tabs/Chat
            tap ChatInput/Field
            type Who plays?
            tap ChatInput/Send
            """);
        party.UntilAll(all, static () => LoungeGame.HasHeard("Who plays?"), "all have heard it");

        // Score puts the ball into the goal on the lounge's host only; Anna, who has entered
        // before the others, is the one to call it.
        anna.Do(static () => LoungeGame.Score());
        party.UntilAll(all, static () => LoungeGame.Ball.BlueScore == 1, "all have seen the goal");

        party.Walk(anna, $"""
            {ToGate}
            tap AdapterMenu/Custom
            tap StageRow
            tap BattleTime/Switch
            tap BattleTime/Minus
            tap BattleTime/Minus
            tap OpenRoom
            until CustomRoom/Anna
            """);
        party.Walk([.. others.Select(static client => (client, Fight))]);
        // Dan's own script has ended at his board, but Anna's view may lag behind, so she waits
        // for his name before she starts.
        party.Walk(anna, "until CustomRoom/Dan\ntap StartAnyway");
        party.UntilAll(all, static () => Scenes.Active.Name == KySceneNameDefine.Game, "all go into the battle");
        party.Begin(all);
        string[] outcomes = party.PlayToEnd(all);
        // One distinct outcome among the four means that all games agree on the result.
        Assert.That(outcomes.Distinct().Count(), Is.EqualTo(1), string.Join('\n', outcomes));

        party.UntilAll(all, static () => WholeGame.HasPassedResults() && LoungeGame.IsThere, "all are back", 120);
        party.UntilAll(all, static () => LoungeGame.Members().Length == 4, "they see each other again");
    }
}
