/*
 * Times the saving of the settings in three cases, first ever, unchanged and changed, and then the
 * loading of one entry. The first save is timed by hand, because it can happen only once in a
 * process and must come before the repeated ones.
 */
using System.Diagnostics;
using Engine;
using Engine.Bench;
using Vandrix;

namespace Game.Bench;

/// <summary>What the config menu takes of the frame in which it closes and saves all 23 settings.</summary>
internal static class SaveBench
{
    private const int Times = 100, WarmUps = 5;

    public static void Run()
    {
        // The settings live on an object of the scene; one step and one ended frame let it come up
        // before anything is saved.
        var settings = new SceneObject("Settings", typeof(KyConfigParam));
        Loop.Step(1 / 30f);
        Loop.EndFrame();
        long start = Stopwatch.GetTimestamp();
        KyConfigParam.Save();
        Console.WriteLine($"settings saved for the first time in a process: {Stopwatch.GetElapsedTime(start).TotalMilliseconds:0.0} ms");

        Measure.Step("settings saved, none changed", KyConfigParam.Save, Times, WarmUps);
        Measure.Step("settings saved, three changed", static () =>
        {
            // Each run flips the values, so they differ from those saved just before: a level of 4
            // becomes 5, then 4 again.
            KyConfigParam.IsMinimapRotate ^= true;
            KyConfigParam.IsVisibleFriend ^= true;
            KyConfigParam.Sound.BGM.Level ^= 1;
            KyConfigParam.Save();
        }, Times, WarmUps);
        int round = 0;
        Measure.Step("23 entries saved, all changed", () =>
        {
            // A new number in each run makes all 23 entries differ from what the last run stored.
            round++;
            for (int i = 0; i < 23; i++) KySave.Store.Save($"Bench?tag={i}", round);
        }, Times, WarmUps);
        KySave.Store.Delete("Bench");
        Measure.Step("one entry loaded", static () => KySave.LoadGraphicLevel());
        EngineObject.DestroyNow(settings);
    }
}
