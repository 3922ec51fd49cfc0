namespace Engine;

/// <summary>Fetches a bundle, out of the cache if it is there. What comes damaged is never kept or opened.</summary>
/// <param name="name">what the cache knows it by</param>
/// <param name="crc">that of the whole file; 0 takes any</param>
public sealed class BundleRequest(string url, string name, UInt128 version, uint crc) : WebRequest(url)
{
    private AssetBundle? _bundle;

    /// <summary>
    /// Null when the request has failed, or when what came is not the bundle that was asked for. It belongs to who takes it.
    /// </summary>
    public AssetBundle? TakeBundle()
    {
        AssetBundle? taken = _bundle;
        _bundle = null;
        return taken;
    }

    public override void Dispose()
    {
        base.Dispose();
        TakeBundle()?.Close(withObjects: true);
    }

    private protected override void Start()
    {
        if (RecentBundles.Find(name, version, crc) is { } recent) OpenKept(recent);
        else MainThread.RunOnPool(ReadKept, OpenKept, _ => base.Start());
    }

    private PackFiles? ReadKept()
    {
        if (BundleCache.Read(name, version, crc, out uint sum) is not { } bytes) return null;
        var files = new PackFiles(bytes);
        RecentBundles.Keep(name, version, sum, files);
        return files;
    }

    private void OpenKept(PackFiles? files)
    {
        if (files is null)
        {
            base.Start();
            return;
        }
        Report(1, 1);
        Open(files);
    }

    private protected override void Receive(byte[] body) => MainThread.RunOnPool(() => Check(body), Open, e =>
    {
        if (e is InvalidDataException)
        {
            Log.Warning($"The bundle \"{name}\" came damaged: {e.Message}");
            End();
        }
        else EndWithError($"{CannotWrite}: {e.Message}");
    });

    private PackFiles Check(byte[] body)
    {
        uint sum = Crc32.Of(body);
        if (crc != 0 && sum != crc) throw new InvalidDataException($"its check sum is {sum} and not {crc}");
        var files = new PackFiles(body);
        BundleCache.Keep(name, version, sum, body);
        RecentBundles.Keep(name, version, sum, files);
        return files;
    }

    private void Open(PackFiles files)
    {
        if (IsDisposed) return;
        _bundle = new AssetBundle(files) { Name = name };
        End();
    }
}
