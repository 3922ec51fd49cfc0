/*
 * Measures what it takes to bring a hero into the scene, for the first one in the process and for
 * a typical later one. Run prepares the loader, loads each hero once, and then takes the median of
 * 30 more loads. Load starts the template and three packages together, while Wait keeps stepping
 * frames until all are done and notes the longest. Each load is cleared away before the next, so a
 * hero that returns is loaded again.
 */
using System.Diagnostics;
using System.Reactive;
using System.Reactive.Linq;
using Engine;
using Vandrix;

namespace Game.Bench;

/// <summary>
/// One hero after the other through the asset loader, out of bundles that are on the machine: template, packages, and a copy in the scene.
/// </summary>
internal static class HeroBench
{
    private static readonly string[] s_heroes = ["an00", "du00", "gu00", "he00", "kz00", "sp00"];

    public static void Run()
    {
        Wait(YbAssetBundleLoaderEx.Instance.PrepareAsObservable(false));
        Print("the first hero of the process", Load(s_heroes[0]));
        foreach (string hero in s_heroes[1..]) Load(hero);          // now all are on the machine
        (double All, double Work, double Longest)[] taken = [.. Enumerable.Range(0, 30)
            .Select(static i => Load(s_heroes[i % s_heroes.Length]))
            .OrderBy(static time => time.All)];
        // Entry 15 of the 30, sorted by total time; its work and longest frame belong to that same
        // load and are not medians of their own.
        Print("a further hero, median", taken[taken.Length / 2]);
    }

    private static void Print(string what, (double All, double Work, double Longest) time) =>
        Console.WriteLine(
            $"{what,-32} {time.All,6:0.0} ms; work of all threads {time.Work:0.0} ms; the main thread is held up for {time.Longest:0.0} ms at once");

    private static (double All, double Work, double Longest) Load(string hero)
    {
        (long start, TimeSpan work) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
        SceneObject? made = null;
        // Merge completes only when all four sources have, so the wait lasts as long as the
        // slowest.
        double longest = Wait(Observable.Merge(
            YbAssetBundleLoaderEx.LoadAssetAsObservable<SceneObject>($"Hero/{hero}_00", false)
                .Do(template =>
                {
                    made = EngineObject.Copy(template!);
                    made.GetComponent<KyBattleHeroControl>()!.Enabled = false;          // it needs a battle
                })
                .Select(static _ => Unit.Default),
            Package<SceneObject>($"Fx/fx_{hero}_pack"),
            Package<AudioClip>($"SE/se_{hero}_pack"),
            Package<AudioClip>($"Voice/vo_{hero}_pack")));
        (double, double, double) taken =
            (Stopwatch.GetElapsedTime(start).TotalMilliseconds, (Environment.CpuUsage.TotalTime - work).TotalMilliseconds, longest);
        // The figures are already taken, so clearing up is not in them; the copy goes before the
        // bundles it came from.
        EngineObject.DestroyNow(made);
        YbAssetBundleLoaderEx.Instance.ClearAssetBundleDatas();     // nothing of it stays in memory
        return taken;
    }

    private static IObservable<Unit> Package<T>(string name) where T : EngineObject =>
        YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<T>(name, false).Select(static _ => Unit.Default);

    /// <returns>the longest frame meanwhile, in milliseconds</returns>
    private static double Wait(IObservable<Unit> loading)
    {
        // Only completion ends the loop. No error handler is given, so Rx throws a failure where
        // it occurs.
        bool isOver = false;
        double longest = 0;
        using IDisposable subscription = loading.Subscribe(static _ => { }, () => isOver = true);
        while (!isOver)
        {
            long start = Stopwatch.GetTimestamp();
            Loop.Step(0.001f);
            Loop.EndFrame();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            // Outside the frame's clock: the pause adds to the total time of the load but not to
            // the longest frame.
            Thread.CurrentThread.Join(1);               // the pool reads meanwhile
        }
        return longest;
    }
}
