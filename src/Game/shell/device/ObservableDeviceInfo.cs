/*
 * Finds the device's score in three places, the quickest first: the static field, the file, then
 * the master table of devices. The file has two lines, the content's hash and the score, and
 * counts only while the hash matches. A score that was looked up is written back, and either way
 * it ends in the field.
 */
using System.Globalization;
using System.Reactive.Linq;
using Main.CacheData;

namespace Vandrix;

/// <summary>How well the game runs on this device. That is looked up once for each state of the content, and kept in a file.</summary>
public static class ObservableDeviceInfo
{
    /// <summary>
    /// Has to be negative, since any score from 0 up counts as known.
    /// </summary>
    private const float Unknown = -1;

    private static float deviceScoreCache = Unknown;

    /// <summary>
    /// A static field outlives a reset of the loop, so it is emptied by hand.
    /// </summary>
    static ObservableDeviceInfo() => Loop.WasReset += static () => deviceScoreCache = Unknown;

    private static string CacheFile => Path.Combine(Application.DataFolder, "device_score.txt");
    private static string ContentHash => YbAssetBundleLoaderEx.IsValid ? YbAssetBundleLoaderEx.Instance.MetadataHash ?? "" : "";

    /// <summary>One value, 0 to 1. It fails when the table of devices cannot be loaded.</summary>
    public static IObservable<float> GetDeviceScore() => Observable.Defer(static () =>
    {
        if (deviceScoreCache >= 0) return Observable.Return(deviceScoreCache);
        (string file, string hash) = (CacheFile, ContentHash);
        // Path and hash are read before the work goes to the pool, which gets them as plain
        // strings.
        return Streams.OnPool(() => Read(file, hash))
            .SelectMany(static kept => kept >= 0 ? Observable.Return(kept) : LookUp())
            .Do(static score => deviceScoreCache = score);
    });

    public static void ClearCache()
    {
        deviceScoreCache = Unknown;
        TryOnDisk(static () => File.Delete(CacheFile));
    }

    private static IObservable<float> LookUp() => ObservableMasterData.Load<KyMasterDataDevice>().SelectMany(static _ =>
    {
        float score = KyMasterDataDevice.GetScore();
        string file = CacheFile;
        // The invariant culture keeps 0.5 from being written as "0,5", which Read would not take
        // for the same number.
        string[] lines = [ContentHash, score.ToString(CultureInfo.InvariantCulture)];
        return Streams.OnPool(() =>
        {
            // A failed write is passed over, and the score is still returned.
            TryOnDisk(() => File.WriteAllLines(file, lines));
            return score;
        });
    });

    private static float Read(string file, string hash)
    {
        // Stays empty when reading fails, so the length check below leads to Unknown and a new
        // lookup.
        string[] lines = [];
        TryOnDisk(() => lines = File.Exists(file) ? File.ReadAllLines(file) : []);
        bool isCurrent = lines.Length >= 2 && lines[0] == hash;
        return isCurrent && float.TryParse(lines[1], CultureInfo.InvariantCulture, out float score) && float.IsFinite(score)
            ? score : Unknown;
    }

    /// <summary>The file only saves time.</summary>
    private static void TryOnDisk(Action work)
    {
        // Only disk and access errors are swallowed; others reach the caller.
        try { work(); }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { }
    }
}
