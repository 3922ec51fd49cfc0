using Boot;
using Engine;
using Engine.Desktop;
using Game.Tests;
using Servers.Tests.Clients;
using SkiaSharp;

namespace Game.Bench;

/// <summary>Draws a row of frames from the battle's camera for each move of some heroes, or for each of some cards.</summary>
internal sealed class StripVerb(Arguments arguments, BattleStage stage, IDrillMatch match, IPainter painter)
{
    /// <summary>The picture, and what of it is kept: the middle, or with "close=1" only the hero and whoever is near it.</summary>
    private const int Width = 360, Height = 640, ClosePage = 1552, LongestCalm = 8;
    private const float CloseFactor = 1.5f;
    private static readonly SKRect s_middle = new(0, 130, Width, 510), s_near = new(80, 282, 310, 498), s_whole = new(0, 0, Width, Height);

    /// <summary>What happens to a hero: it is struck, knocked out, or has won.</summary>
    private const string Hit = "hit", Fall = "fall", Win = "win";

    private readonly bool _isClose = arguments.Text("close") is not null, _isBare = arguments.Text("bare") is not null;

    /// <summary>Of each move. Where they are few, several moves stand in a row.</summary>
    private readonly int _frames = arguments.Number("frames", StripSheet.Columns);

    /// <summary>Whose match still runs, if the next row can use it.</summary>
    private Row? _former;

    public static void Run(Arguments arguments)
    {
        if (arguments.Text("at") == "home")
        {
            HomeStrips.Run(arguments);
            return;
        }
        float factor = arguments.Text("close") is null ? 1 : CloseFactor;
        (int width, int height) = ((int)(Width * factor), (int)(Height * factor));
        var stage = new BattleStage(width, height);
        using var match = new SoloDrill(stage, isSeenByFoe: arguments.Text("by") == "enemy", arena: arguments.Text("stage") ?? "st01");
        using var window = new SdlWindow("Strips", width, height, isOffscreen: true);
        Application.Machine = window;
        stage.Start(new DirectBattle(null));
        new StripVerb(arguments, stage, match, new GlPainter(window.Gl)).Write(arguments.Text("out") ?? "strips.png");
        Application.Machine = new NoMachine();
    }

    /// <summary>Four cards lie in one deck, so that they share a match.</summary>
    private IEnumerable<Row> Rows()
    {
        string[] moves = arguments.List("move") ?? RosterCheck.Moves;
        Vandrix.KyMasterDataCardRecord[] cards = RosterBench.CardsOf(arguments.List("card") ?? []);
        foreach (string hero in RosterBench.HeroesOf(arguments.List("hero") ?? ["an00"]))
        {
            foreach (Vandrix.KyMasterDataCardRecord[] some in cards.Chunk(Vandrix.KyGameDefine.CARD_DECK_SLOT_NUM))
            {
                int[] ids = Array.ConvertAll(some, static card => card.id);
                int[] deck = [.. ids.Union(RosterCheck.DeckWith(ids[0])).Take(Vandrix.KyGameDefine.CARD_DECK_SLOT_NUM)];
                foreach ((int slot, Vandrix.KyMasterDataCardRecord card) in some.Index())
                    yield return new Row(card.file, hero, deck, DrillPlan.Of(card.file, "card", $"slot={slot} {arguments.Options}"));
            }
            int[] usual = RosterCheck.DeckWith(100001);
            foreach (string move in cards.Length == 0 ? moves : []) yield return new Row($"{hero} {move}", hero, usual, PlanOf(hero, move));
        }
    }

    private DrillPlan PlanOf(string hero, string move) => move switch
    {
        Hit => DrillPlan.Of(hero, move, "with=strikes seconds=2 " + arguments.Options),
        Fall => DrillPlan.Of(hero, move, "with=falls seconds=3 to=2.6 " + arguments.Options),
        Win => DrillPlan.Of(hero, move, "from=0.7 to=6 " + arguments.Options),
        _ => RosterCheck.PlanOf(hero, move, arguments.Options),
    };

    /// <summary>With "rows=4" a page ends after four rows, and its number stands behind the file's name.</summary>
    private void Write(string file)
    {
        Row[] rows = [.. Rows()];
        int rowsOfPage = arguments.Number("rows", rows.Length), columns = Math.Max(1, StripSheet.Columns / _frames) * _frames;
        foreach ((int page, Row[] some) in rows.Chunk(rowsOfPage).Index())
        {
            int lines = (some.Length * _frames + columns - 1) / columns;
            using StripSheet sheet = _isClose
                ? new StripSheet(
                    lines, Enlarged(arguments.Text("whole") is null ? s_near : s_middle), painter, ClosePage / columns, columns)
                : new StripSheet(lines, arguments.Text("whole") is null ? s_middle : s_whole, painter, columns: columns);
            foreach (Row row in some) Add(sheet, row);
            sheet.Save(rowsOfPage == rows.Length ? file : Path.ChangeExtension(file, $"{page + 1}.png"));
        }

        static SKRect Enlarged(SKRect part) =>
            new(part.Left * CloseFactor, part.Top * CloseFactor, part.Right * CloseFactor, part.Bottom * CloseFactor);
    }

    private void Add(StripSheet sheet, Row row)
    {
        try
        {
            bool isFresh = _former?.Hero != row.Hero || !_former.Deck.SequenceEqual(row.Deck);
            if (isFresh) match.Begin(row.Hero, row.Deck);
            _former = null;
            Draw(sheet, row.Name, row.Plan, isFresh);
            Console.WriteLine($"{row.Name}: {string.Join(", ", match.Tell("traces")[0]).Replace("shows ", "")}");
            foreach (string complaint in match.Tell("complaints")[0]) Console.WriteLine("  ERROR " + complaint);
            if (row.Plan.Move != Win && IsCalmAgain()) _former = row;
        }
        catch (InvalidOperationException e) { Console.WriteLine($"  ERROR {row.Name}: {e.Message}"); }
        sheet.EndMove(_frames);
    }

    /// <summary>A match goes on to the next row when nothing of this one is left.</summary>
    private bool IsCalmAgain()
    {
        for (int second = 0; second < LongestCalm; second++)
        {
            match.Step(RosterCheck.Frames(1));
            if (match.Tell("left")[0].Length == 0) return true;
        }
        return false;
    }

    /// <summary>The frames lie evenly from "from=" to "to=" seconds after the start.</summary>
    private void Draw(StripSheet sheet, string name, DrillPlan plan, bool isFresh)
    {
        float from = plan.Number("from", plan.Move == "action" ? 0.5f : 0.35f), to = plan.Number("to", plan.Seconds * 0.7f);
        HideInterface();
        match.Tell("arrange " + plan.Text);
        match.Step(RosterCheck.Frames(isFresh ? 4 : 0.7f));    // until the calls of the start have gone
        match.Tell("play");
        if (plan.Move == Win) WinMatch();
        int frame = 0;
        for (int column = 0; column < _frames; column++)
        {
            int next = Math.Max(frame + 1, RosterCheck.Frames(float.Lerp(from, to, column / Math.Max(1f, _frames - 1))));
            match.Step(next - frame - 1);
            frame = next;
            string text = _isBare ? "" : $"{(column == 0 ? name : "")} {frame * Engine.Testing.Stage.Frame:0.00} s";
            sheet.Add(text, () => match.Step(1));
        }
    }

    private void HideInterface()
    {
        Vandrix.KeyLegend? legend = BattleStage.Find<Vandrix.KeyLegend>();
        if (legend != null) legend.SceneObject.SetActive(false);
        if (!_isBare) return;
        List<Engine.Ui.Canvas> pages = [];
        SceneObject.FindAll(pages);
        foreach (Engine.Ui.Canvas page in pages) page.Enabled = false;
    }

    private void WinMatch()
    {
        stage.Capture(Vandrix.EGroupId.Blue, stage.Lands);
        match.BreakOff();
        stage.Until(() => stage.Manager.IsGameResultCutting, "the winners are shown", 30);
    }

    private sealed record Row(string Name, string Hero, int[] Deck, DrillPlan Plan);
}
