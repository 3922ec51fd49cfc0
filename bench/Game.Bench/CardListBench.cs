/*
 * Measures how long the deck editor holds up a frame when it is opened, sorted and filtered, and
 * what scrolling its list allocates. Run walks a Collector player to the screen and acts on the
 * editor directly. WorstFrame times an action with the frames after it, and BytesOfScrolling
 * compares a moving list with a resting one. Both advance the program through Frame, which steps,
 * paints the canvas and ends the frame.
 */
using System.Diagnostics;
using Engine;
using Engine.Testing;
using Engine.Ui;
using Game.Tests;
using Main.Account.DeckEdit;
using Main.CacheData;

namespace Game.Bench;

/// <summary>The deck editor with 1,000 cards, without the window and its drawing.</summary>
internal static class CardListBench
{
    private const int Cards = 1000, Rounds = 5;
    private const float WayInAFrame = 120;

    public static void Run()
    {
        using var player = new Collector();
        EditDeckView2 editor = Collector.Screen<EditDeckView2>();
        player.Walk("tap ButtonHero\nwait 30");
        // Comes before the table is filled, so the first opening does not show the 1,000 cards
        // that the later ones do.
        double firstOpen = WorstFrame(editor.ShowNoStack);
        Collector.FillCardTable(Cards);

        double open = Enumerable.Range(0, Rounds).Max(_ =>
        {
            // The walk stays outside WorstFrame, so only the opening is timed.
            player.Walk("tap ButtonHero\nwait 30");
            return WorstFrame(editor.ShowNoStack);
        });
        // The slowest of the sort orders is the one reported.
        double sort = Enum.GetValues<CardList.SortType>().Max(order => Refill(editor, new() { SortType = order }));
        double filter = Refill(editor, new() { Attr = [10, 20], Rare = [2, 3], SkillType = [10, 20, 50] });

        // Takes the last filter off again; the list would otherwise be shorter and the scrolling
        // would not pass all the cards.
        Refill(editor, new());
        long firstBytes = BytesOfScrolling(editor.cardList);
        // Each cell makes its marks when it first needs them, which takes some passes.
        long[] laterBytes = [.. Enumerable.Range(0, Rounds).Select(_ => BytesOfScrolling(editor.cardList))];
        Console.WriteLine(
            $"cards={editor.cardList.DisplayCardCount} first_open_ms={firstOpen:0.0} open_ms={open:0.0} sort_ms={sort:0.0} "
            + $"filter_ms={filter:0.0} first_scroll_bytes={firstBytes} second_scroll_bytes={laterBytes[0]} scroll_bytes={laterBytes[^1]}");
        foreach (string error in LoggedErrors.Take()) Console.Error.WriteLine(error);
    }

    private static double Refill(EditDeckView2 editor, CardList.FilterInfo filter) => WorstFrame(() =>
    {
        ObservableUserData.CardFilter = filter;
        editor.SetData();
    });

    /// <summary>Of the second that begins with an action.</summary>
    private static double WorstFrame(Action action) => Enumerable.Range(0, 30).Max(frame =>
    {
        long start = Stopwatch.GetTimestamp();
        // The action shares the first frame's clock, so both count as one; the other 29 frames
        // catch work that it put off.
        if (frame == 0) action();
        Frame();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    });

    /// <summary>What a frame leaves to the garbage collector on the way from top to bottom, beyond what one at rest does.</summary>
    private static long BytesOfScrolling(CardList list)
    {
        RectTransform content = list.ScrollView!.Content!;
        // If the content is 12,600 high and the list 600, the way of 12,000 takes 100 frames. The
        // content must exceed the list by at least 120, because this number is also the divisor
        // below.
        int frames = (int)((content.Rect.Height - ((RectTransform)list.Transform).Rect.Height) / WayInAFrame);
        list.ScrollToTop();
        // Makes the same calls with the position held at 0, so the difference is due to the
        // movement alone. Max guards against a resting pass that happens to allocate more.
        long atRest = BytesOfFrames(0);
        return Math.Max(0, BytesOfFrames(WayInAFrame) - atRest) / frames;

        long BytesOfFrames(float way)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int frame = 0; frame < frames; frame++)
            {
                list.SetScrollValue(frame * way, callScrollUpdate: true);
                Frame();
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }

    private static void Frame()
    {
        Loop.Step(Stage.Frame);
        CanvasPainter.Paint();
        Loop.EndFrame();
    }
}
