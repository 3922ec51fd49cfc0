namespace Game.Tests;

/// <summary>An empty save of the test's own, and what can happen to its entries.</summary>
internal sealed class SaveFolder : IDisposable
{
    private readonly TemporaryData _data = new();
    private readonly List<FileStream> _held = [];

    public static void Damage(string key)
    {
        KySave.Store.Save(key, 1);
        File.AppendAllText(KySave.Store.PathOf(key), "?");
    }

    /// <summary>The entry is whole, but cannot be read until the answer is disposed.</summary>
    public static IDisposable Lock(string key) => File.Open(KySave.Store.PathOf(key), FileMode.Open, FileAccess.Read, FileShare.None);

    /// <summary>From now on the entry can be read and deleted, but not written.</summary>
    public void RefuseWrites(string key)
    {
        string file = KySave.Store.PathOf(key);
        Directory.CreateDirectory($"{file}.{Environment.ProcessId}.new");
        if (File.Exists(file)) _held.Add(File.Open(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete));
    }

    public void Dispose()
    {
        _held.ForEach(static file => file.Dispose());
        _data.Dispose();
    }
}
