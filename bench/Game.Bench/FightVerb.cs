/*
 * Plays a match offscreen and gathers its pictures on one sheet, which is saved at the end.
 */
using Boot;
using Engine.Desktop;
using Game.Tests;
using SkiaSharp;

namespace Game.Bench;

/// <summary>Draws a whole match of computer players as the first of them would see it, a picture every few seconds.</summary>
internal static class FightVerb
{
    private const int UsualLevel = 3, FramesPerSecond = 30;

    public static void Run(Arguments arguments)
    {
        int width = arguments.Number("width", 540), height = arguments.Number("height", 960);
        int every = arguments.Number("every", 4), from = arguments.Number("from", 0), to = arguments.Number("to", 180);
        using var stage = new BattleStage(width, height);
        using var window = new SdlWindow("Fight", width, height, isOffscreen: true);
        Application.Machine = window;

        // Rounds up to whole rows: from 0 to 180 every 4 seconds makes 45 + 1 = 46 pictures, and
        // with 5 columns (45 + 5) / 5 = 10 rows.
        int columns = arguments.Number("columns", StripSheet.Columns), rows = ((to - from) / every + columns) / columns;
        using var sheet = new StripSheet(
            rows, new SKRect(0, 0, width, height), new GlPainter(window.Gl), arguments.Number("cell", StripSheet.CellWidth), columns);
        stage.Start(new DirectBattle(1));
        var match = new ComputerMatch(
            stage, arguments.Number("seed", 1), UsualLevel, UsualLevel,
            isMixed: true, heroes: arguments.List("hero"), arena: arguments.Text("stage") ?? "st01");
        stage.Step(from * FramesPerSecond);
        for (int second = from; second <= to && !match.IsOver; second += every)
        {
            sheet.Add($"{second} s", () => stage.Step(1));
            // The picture itself took one frame, so 119 more complete the 4 seconds of 120 frames
            // and the labels keep to the match's time.
            stage.Step(every * FramesPerSecond - 1);
        }
        sheet.Save(arguments.Text("out") ?? "fight.png");
        // Done before the window is disposed of at the end of the method, so the static does not
        // keep a dead one.
        Application.Machine = new NoMachine();
    }
}
