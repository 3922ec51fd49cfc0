using Boot;
using Engine.Desktop;
using Game.Tests;
using Servers.Tests.Clients;
using SkiaSharp;

namespace Game.Bench;

/// <summary>Draws a row of frames from the battle's camera for each move of some heroes, or for each of some cards.</summary>
internal sealed class StripVerb(Arguments arguments, IDrillMatch match, IPainter painter)
{
    private const int Width = 360, Height = 640, Columns = 8, CellWidth = 240;

    /// <summary>What is kept of a frame: the middle, where the hero and its target are.</summary>
    private readonly SKRect _kept = arguments.Text("whole") is null ? new(0, 130, Width, 510) : new(0, 0, Width, Height);

    private int CellHeight => (int)(_kept.Height * CellWidth / Width);

    public static void Run(Arguments arguments)
    {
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
        using var page = new SKBitmap(CellWidth * Columns, CellHeight * rows.Length);
        using var canvas = new SKCanvas(page);
        foreach ((string name, string hero, int card, DrillPlan plan) in rows)
        {
            try
            {
                match.Begin(hero, RosterCheck.DeckWith(card));
                Draw(canvas, name, plan);
                Console.WriteLine($"{name}: {string.Join(", ", match.Tell("traces")[0]).Replace("shows ", "")}");
                foreach (string complaint in match.Tell("complaints")[0]) Console.WriteLine("  ERROR " + complaint);
            }
            catch (InvalidOperationException e) { Console.WriteLine($"  ERROR {name}: {e.Message}"); }
            canvas.Translate(0, CellHeight);
        }
        using SKData png = page.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(file, png.ToArray());
        Console.WriteLine(file);
    }

    /// <summary>The frames lie evenly from "from=" to "to=" seconds after the start.</summary>
    private void Draw(SKCanvas canvas, string name, DrillPlan plan)
    {
        float from = plan.Number("from", plan.Move == "action" ? 0.5f : 0.35f), to = plan.Number("to", plan.Seconds * 0.7f);
        BattleStage.Find<Vandrix.KeyLegend>()!.SceneObject.SetActive(false);
        match.Tell("arrange " + plan.Text);
        match.Step(RosterCheck.Frames(4));             // until the calls of the start have gone
        match.Tell("play");
        int frame = 0;
        for (int column = 0; column < Columns; column++)
        {
            int next = Math.Max(frame + 1, RosterCheck.Frames(float.Lerp(from, to, column / (Columns - 1f))));
            match.Step(next - frame - 1);
            frame = next;
            using SKImage picture = NextFrame();
            var cell = SKRect.Create(column * CellWidth, 0, CellWidth - 2, CellHeight - 2);
            canvas.DrawImage(picture, _kept, cell, new SKSamplingOptions(SKFilterMode.Linear));
            Label(canvas, cell, $"{(column == 0 ? name : "")} {frame * Engine.Testing.Stage.Frame:0.00} s");
        }
    }

    private SKImage NextFrame()
    {
        Pictures.Painter = painter;
        try
        {
            match.Step(1);
            return SKImage.FromEncodedData(Texture2D.FromWindow().EncodePng());
        }
        finally { Pictures.Painter = null; }
    }

    private static void Label(SKCanvas canvas, SKRect cell, string text)
    {
        using SKTypeface face = SKTypeface.FromFile(Path.Combine(Resources.Folders[0], "fonts/NotoSansJP_500Medium.ttf"));
        using var font = new SKFont(face, 13);
        using var paint = new SKPaint { Color = SKColors.White };
        canvas.DrawRect(cell.Left, cell.Top, font.MeasureText(text) + 8, 17, paint);
        paint.Color = SKColors.Black;
        canvas.DrawText(text, cell.Left + 3, cell.Top + 13, SKTextAlign.Left, font, paint);
    }
}
