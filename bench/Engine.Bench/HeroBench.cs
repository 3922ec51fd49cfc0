/*
 * Measures how long one hero takes to load from an asset bundle held in memory. Run gathers the
 * hero's files, packs them, reports a first load alone and then the median of 30 more. Load opens
 * the bundle, loads the model, then everything, and closes it; Wait drives the engine loop until
 * each step is done.
 */
using System.Diagnostics;

namespace Engine.Bench;

/// <summary>A hero's bundle with its model, meshes, pictures, controller and clips: opened, loaded whole and closed.</summary>
internal static class HeroBench
{
    private const string Root = "Assets/Game/Resources/", Hero = "an00";

    public static void Run()
    {
        string? folder = Resources.Folders.FirstOrDefault(static f => File.Exists(Path.Combine(f, $"hero/{Hero}_model.tree")));
        if (folder is null)
        {
            Console.WriteLine("There is no made content: run ./play once.");
            return;
        }
        (string, byte[])[] files = [.. Resources.Folders.Where(Directory.Exists).SelectMany(static f => Directory.EnumerateFiles(f, "*", SearchOption.AllDirectories).Select(path => (Folder: f, Path: path)))
            .Where(static f => f.Path.Contains(Hero) || f.Path.EndsWith("hero.mat", StringComparison.Ordinal)).Select(static f => (Root + Path.GetRelativePath(f.Folder, f.Path).Replace('\\', '/'), File.ReadAllBytes(f.Path)))];
        // Names were built as Root plus a relative path with forward slashes, the form Load asks
        // for.
        byte[] bundle = AssetBundle.Write(Root, files);
        // Emptied after the files are read, so loading has no loose folders to draw on; it is not
        // restored afterwards.
        Resources.Folders = [];
        Loop.Reset();
        Console.WriteLine($"{files.Length} files, {files.Sum(static f => f.Item2.Length) / 1024} KB, packed {bundle.Length / 1024} KB");
        Load(bundle, "the first time");
        var taken = new List<double>();
        for (int i = 0; i < 30; i++) taken.Add(Load(bundle, null));
        taken.Sort();
        // Index 15 of 30 sorted times is the upper of the two middle values.
        Console.WriteLine($"one hero, again {taken[15],10:0.0} ms");
    }

    private static double Load(byte[] bytes, string? what)
    {
        long start = Stopwatch.GetTimestamp();
        double longest = 0;
        AssetBundle bundle = Wait(AssetBundle.Open(bytes), ref longest)!;
        var model = (SceneObject?)Wait(bundle.LoadAsync($"{Root}hero/{Hero}_model.tree", typeof(SceneObject)), ref longest);
        Wait(bundle.LoadAllAsync(typeof(EngineObject)), ref longest);
        // Read before printing and closing, so neither counts.
        double all = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        if (what is not null) Console.WriteLine($"one hero, {what} {all,6:0.0} ms, of which the main thread is held up for {longest:0.0} ms at once; {model!.GetComponentsInChildren<Transform>(true).Length} objects");
        bundle.Close(withObjects: true);
        return all;
    }

    /// <summary>
    /// Longest is passed on through the three waits, so it ends as the longest single loop step of
    /// the whole load. A step that is already done returns at once.
    /// </summary>
    private static T Wait<T>(AsyncStep<T> step, ref double longest)
    {
        while (!step.IsDone)
        {
            long start = Stopwatch.GetTimestamp();
            Loop.Step(0.001f);
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return step.Result;
    }
}
