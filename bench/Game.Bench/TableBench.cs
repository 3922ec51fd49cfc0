/*
 * Measures how much main-thread time the tables and texts take to load, then how fast look-ups in
 * them are. Run switches on a copy of the MasterData object, asks for the groups of texts and
 * steps the engine through Frame until all report that they are ready. The look-ups come last,
 * since they read what that loop has loaded.
 */
using System.Diagnostics;
using Engine;
using Engine.Bench;
using Vandrix;

namespace Game.Bench;

/// <summary>All tables and all groups of texts, loaded in a fresh process as the game loads them, then look-ups.</summary>
internal static class TableBench
{
    private static readonly TEXT_GROUP_INDEX[] s_groups = [.. Enum.GetValues<TEXT_GROUP_INDEX>()
        .Where(static group => group != TEXT_GROUP_INDEX.MAX)];

    public static void Run()
    {
        SceneObject carrier = EngineObject.Copy(Resources.Load<SceneObject>("system/MasterData")!);
        XeIsReady[] tables = [.. carrier.GetComponents<XeIsReady>().Where(static table => !IsLoadedInParts(table))];
        // Off during the five idle frames and on again after them, so that those frames settle
        // without the tables.
        carrier.SetActive(false);
        for (int i = 0; i < 5; i++) Frame();            // what the first frames cost anyway is not the tables'
        carrier.SetActive(true);
        double all = 0, longest = 0;
        int frames = 0;
        long start = Stopwatch.GetTimestamp();
        bool isAsked = false;
        // isAsked stands first, so the body runs at least once and no group's readiness is asked
        // before its load was requested.
        while (!isAsked
            || !Array.TrueForAll(tables, static table => table.IsReady())
            || !Array.TrueForAll(s_groups, KyMasterDataText.IsTextReady))
        {
            long begun = Stopwatch.GetTimestamp();
            if (!isAsked) Array.ForEach(s_groups, KyMasterDataText.RequestLoad);
            isAsked = true;
            Frame();
            double taken = Stopwatch.GetElapsedTime(begun).TotalMilliseconds;
            (all, longest) = (all + taken, Math.Max(longest, taken));
            // Frame 1,001 gives up. Only tables are named, so an empty list points to the texts.
            if (++frames > 1000)
                throw new TimeoutException($"These do not load: {string.Join<XeIsReady>(", ", tables.Where(static table => !table.IsReady()))}");
            // Outside the timed span: the wait enters the total at the end, but not the main
            // thread's time.
            Thread.CurrentThread.Join(2);               // the pool reads meanwhile
        }

        int texts = s_groups.Sum(KyMasterDataText.GetTextCount);
        Console.WriteLine(
            $"{tables.Length} tables, {texts} texts: {all:0.0} ms of the main thread, at most {longest:0.0} ms at once; {frames} frames, {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0} ms in all");
        Measure.Step("1,000 texts by name, and as many parameters", static () =>
        {
            for (int i = 0; i < 1000; i++)
            {
                KyMasterDataText.GetText(TEXT_ID_MAIN.TX_HOME_COMMON_OK);
                KyMasterDataAll.GetById(vdx_Param_All_ID.BT_TIME_PARAM);
            }
        });
    }

    /// <summary>Groups of texts, and the little games' scenarios, songs and endings.</summary>
    private static bool IsLoadedInParts(XeIsReady table) =>
        table is KyMasterDataText or KyMasterDataLoveVandrix or KyMasterDataDizeZiverChartData or KyMasterDataDizeZiverEnding;

    private static void Frame()
    {
        Loop.Step(1 / 30f);
        Loop.EndFrame();
    }
}
