using Boot;
using Engine.Desktop;
using Game.Tests;
using Servers.Tests.Clients;
using SkiaSharp;

namespace Game.Bench;

/// <summary>Draws a row of frames from the battle's camera for each move of some heroes, or for each of some cards.</summary>
internal sealed class StripVerb(Arguments arguments, IDrillMatch match, IPainter painter)
{
    private const int Width = 360, Height = 640;

    public static void Run(Arguments arguments)
    {
        if (arguments.Text("at") == "home")
        {
            HomeStrips.Run(arguments);
            return;
        }
        var stage = new BattleStage(Width, Height);
        using var match = new SoloDrill(stage, isSeenByFoe: arguments.Text("by") == "enemy");
        using var window = new SdlWindow("Strips", Width, Height, isOffscreen: true);
        Application.Machine = window;
        stage.Start(new DirectBattle(null));
        new StripVerb(arguments, match, new GlPainter(window.Gl)).Write(arguments.Text("out") ?? "strips.png");
        Application.Machine = new NoMachine();
    }

    private IEnumerable<(string Name, string Hero, int Card, DrillPlan Plan)> Rows()
    {
        string[] moves = arguments.List("move") ?? RosterCheck.Moves;
        foreach (string hero in arguments.List("hero") ?? ["an00"])
        {
            foreach (Vandrix.KyMasterDataCardRecord card in RosterBench.CardsOf(arguments.List("card") ?? []))
                yield return (card.file, hero, card.id, DrillPlan.Of(card.file, "card", arguments.Options));
            foreach (string move in arguments.List("card") is null ? moves : [])
                yield return ($"{hero} {move}", hero, 100001, RosterCheck.PlanOf(hero, move, arguments.Options));
        }
    }

    private void Write(string file)
    {
        var rows = Rows().ToArray();

        // Of a frame the middle is kept, where the hero and its target are.
        SKRect kept = arguments.Text("whole") is null ? new(0, 130, Width, 510) : new(0, 0, Width, Height);
        using var sheet = new StripSheet(rows.Length, kept, painter);
        foreach ((string name, string hero, int card, DrillPlan plan) in rows)
        {
            try
            {
                match.Begin(hero, RosterCheck.DeckWith(card));
                Draw(sheet, name, plan);
                Console.WriteLine($"{name}: {string.Join(", ", match.Tell("traces")[0]).Replace("shows ", "")}");
                foreach (string complaint in match.Tell("complaints")[0]) Console.WriteLine("  ERROR " + complaint);
            }
            catch (InvalidOperationException e) { Console.WriteLine($"  ERROR {name}: {e.Message}"); }
            sheet.EndRow();
        }
        sheet.Save(file);
    }

    /// <summary>The frames lie evenly from "from=" to "to=" seconds after the start.</summary>
    private void Draw(StripSheet sheet, string name, DrillPlan plan)
    {
        float from = plan.Number("from", plan.Move == "action" ? 0.5f : 0.35f), to = plan.Number("to", plan.Seconds * 0.7f);
        BattleStage.Find<Vandrix.KeyLegend>()!.SceneObject.SetActive(false);
        match.Tell("arrange " + plan.Text);
        match.Step(RosterCheck.Frames(4));             // until the calls of the start have gone
        match.Tell("play");
        int frame = 0;
        for (int column = 0; column < StripSheet.Columns; column++)
        {
            int next = Math.Max(frame + 1, RosterCheck.Frames(float.Lerp(from, to, column / (StripSheet.Columns - 1f))));
            match.Step(next - frame - 1);
            frame = next;
            sheet.Add($"{(column == 0 ? name : "")} {frame * Engine.Testing.Stage.Frame:0.00} s", () => match.Step(1));
        }
    }
}
