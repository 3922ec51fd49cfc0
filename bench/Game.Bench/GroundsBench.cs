using System.Globalization;
using Boot;
using Game.Tests;
using Servers.Tests.Clients;

namespace Game.Bench;

/// <summary>
/// Every hero's moves and every card on the special grounds of every arena, held against what they do on plain ground. "hero=", "card=",
/// "stage=" and "ground=" choose among them; "every=4 from=1" takes each fourth hero and deck of cards, from the second on. "frame=0.1,0.5"
/// tries them on slow machines as well, "whole=1" on such whose processor is too slow to live through those frames in usual ones.
/// </summary>
internal static class GroundsBench
{
    private const string UsualHero = "an00";

    public static void Run(Arguments arguments)
    {
        using var stage = new BattleStage();
        stage.Start(new DirectBattle(null));
        bool isAll = arguments.List("hero") is null && arguments.List("card") is null;
        string[] heroes = RosterBench.HeroesOf(arguments.List("hero") ?? (isAll ? ["all"] : []));
        (int, string)[][] decks = [.. RosterBench.CardsOf(arguments.List("card") ?? (isAll ? ["all"] : []))
            .Select(static card => (card.id, card.file)).Chunk(KyGameDefine.CARD_DECK_SLOT_NUM)];
        string[] moves = arguments.List("move") ?? ["action", "special"];
        float[] slowFrames = [.. (arguments.List("frame") ?? []).Select(static text => float.Parse(text, CultureInfo.InvariantCulture))];
        int every = arguments.Number("every", 1), from = arguments.Number("from", 0), tries = 0;

        var findings = new List<(string Kind, string Text)>();
        foreach (string arena in arguments.List("stage") ?? [.. Enumerable.Range(1, 8).Select(static number => $"st{number:00}")])
        {
            var check = new GroundsCheck(stage, new SoloDrill(stage, arena: arena), arena, Console.WriteLine)
            {
                Kinds = arguments.List("ground") ?? [],
                SlowFrames = slowFrames,
                HasWholeFrames = arguments.Number("whole", 0) != 0,
                TellsAll = arguments.Number("all", 0) != 0,
            };
            for (int i = from; i < heroes.Length; i += every) check.Hero(heroes[i], moves);
            for (int i = from; i < decks.Length; i += every) check.Cards(UsualHero, decks[i]);
            Console.WriteLine($"{arena}: {check.Tries} tries");
            findings.AddRange(check.Findings);
            tries += check.Tries;
        }
        string[] kinds = [GroundsCheck.Error, GroundsCheck.Missed, GroundsCheck.Fell, GroundsCheck.Stuck];
        Console.WriteLine($"tries={tries} {string.Join(' ', kinds.Select(kind => $"{kind}={findings.Count(finding => finding.Kind == kind)}"))}");
    }
}
