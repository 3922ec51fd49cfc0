/*
 * Gathers changed paths from file watchers and, once they have been quiet for a while, rebuilds on
 * the main thread what depends on them. Change notes a path and restarts the timer, whose callback
 * posts Rebuild. Rebuild compares the paths with the placements that Remember collected from scene
 * builds, and Replace swaps each stale object for a fresh one. Remember reaches the running watch
 * through a static field and does nothing without one.
 */
using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// For developers: when a file of the content changes, the nested templates of the open scene that depend on it are built
/// anew in their places. A change of the scene's own file loads the scene again.
/// </summary>
public sealed class ContentWatch : IDisposable
{
    private const int Patience = 200;                   // milliseconds: editors write a file in several steps
    private static ContentWatch? s_running;
    private readonly List<FileSystemWatcher> _watchers = [];
    /// <summary>
    /// Used as a set; the values mean nothing. Watcher events add to it on other threads while the
    /// main thread empties it.
    /// </summary>
    private readonly ConcurrentDictionary<string, bool> _changed = [];
    private readonly Timer _timer;
    private List<TreePlacement> _placed = [];

    public ContentWatch() : this(Resources.Folders) { }

    internal ContentWatch(IEnumerable<string> folders)
    {
        s_running = this;
        _timer = new Timer(_ => MainThread.Post(Rebuild));
        foreach (string folder in folders.Where(Directory.Exists))
        {
            var watcher = new FileSystemWatcher(folder) { IncludeSubdirectories = true };
            void Note(object sender, FileSystemEventArgs e) => Change(Path.GetRelativePath(folder, e.FullPath).Replace('\\', '/'));
            watcher.Changed += Note;
            watcher.Created += Note;
            watcher.Deleted += Note;
            watcher.Renamed += Note;
            watcher.EnableRaisingEvents = true;
            _watchers.Add(watcher);
        }
    }

    public void Dispose()
    {
        s_running = null;
        _timer.Dispose();
        _watchers.ForEach(static w => w.Dispose());
    }

    /// <summary>The nested templates of a scene that is being built.</summary>
    internal static void Remember(List<TreePlacement> placed)
    {
        if (s_running is null) return;
        // Objects of scenes that are gone would otherwise pile up here with each load.
        s_running._placed.RemoveAll(static p => p.Object.IsDestroyed);
        s_running._placed.AddRange(placed);
    }

    /// <param name="path">below its content folder</param>
    internal void Change(string path)
    {
        _changed[path] = true;
        // Each change starts the wait again and the timer fires once: writes at 0, 50 and 120 ms
        // lead to one Rebuild at about 320 ms.
        _timer.Change(Patience, Timeout.Infinite);
    }

    internal void Rebuild()
    {
        string[] changed = [.. _changed.Keys];
        _changed.Clear();
        if (changed.Length == 0) return;
        // Has to come before anything is built, or the old assets would be used again.
        Resources.Forget();
        string scene = Scenes.Active.Name;
        if (changed.Contains(ContentScenes.PathOf(scene)))
        {
            Log.Info($"{scene} has changed and is loaded again.");
            Scenes.Load(scene);
            return;
        }
        // Any template may use the styles, so a change there makes all placements stale.
        bool isAll = changed.Contains(Resources.StylesPath);
        // Copied to an array because Replace alters _placed during the loop.
        TreePlacement[] stale = [.. _placed.Where(p => p.Object is { IsDestroyed: false, IsTemplate: false }
            && (isAll || Resources.FilesOf(p.Template, typeof(SceneObject)).Overlaps(changed)))];
        // Grouped so that a scene file is built once, however many of its templates are stale;
        // Number then pairs old with new.
        foreach (IGrouping<string, TreePlacement> group in stale.GroupBy(static p => p.File))
        {
            List<TreePlacement> fresh = ContentScenes.Place(group.Key);
            foreach (TreePlacement old in group)
                if (fresh.Find(f => f.Number == old.Number) is { } next) Replace(old, next);
        }
    }

    private void Replace(TreePlacement old, TreePlacement next)
    {
        Log.Info($"{old.Template} has changed and is built anew.");
        // Parent, scene and index are read while the old object still has its place.
        Transform? parent = old.Object.Transform.Parent;
        Scene scene = old.Object.Scene!;
        int index = old.Object.Transform.SiblingIndex;
        _placed.Remove(old);
        _placed.Add(next);
        EngineObject.DestroyNow(old.Object);
        next.Object.Transform.Attach(parent);
        next.Object.Enter(scene);
        next.Object.Transform.SiblingIndex = index;
        Life.Begin(next.Object);
    }
}
