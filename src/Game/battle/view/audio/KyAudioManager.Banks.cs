using System.Collections;
using System.Reactive;
using System.Reactive.Linq;

namespace Vandrix;

// A bank is a package of clips. Each load counts one reference, and its clips go with the last release.
public sealed partial class KyAudioManager
{
    private const string Common = "common";

    /// <summary>Sounds whose names begin so lie beside the program: the first screens are heard before any bank can come.</summary>
    public string m_shippedPrefix = "";

    private readonly Dictionary<string, AudioClip> m_audioClipList = [];
    private readonly Dictionary<string, List<string>> m_loadedAudioList = [];
    private readonly Dictionary<string, int> m_audioClipsReferences = [];

    /// <summary>Banks that count as loaded although clips are missing; the next load brings them.</summary>
    private readonly HashSet<string> m_incompleteBanks = [];
    private readonly HashSet<string> m_reportedNames = [];
    private bool m_isLoadingClips;
    private string m_loadingClipsPath = "";

    /// <param name="loadedAction">runs twice: for the sounds and for the voices</param>
    public static bool LoadCommon(Action? loadedAction = null) => LoadSE(Common, loadedAction) && LoadVoice(Common, loadedAction);

    public static IObservable<Unit> LoadCommonAsObservable() =>
        Streams.WhenAll(LoadSEAsObservable(Common), LoadVoiceAsObservable(Common)).AsUnit();

    public static bool IsLoadCommonComplete() => IsLoadSEComplete(Common) && IsLoadVoiceComplete(Common);

    public static bool LoadSE(string aShortName, Action? loadedAction = null) => _loadClips(SeBank(aShortName), loadedAction);
    public static bool LoadVoice(string aShortName, Action? loadedAction = null) => _loadClips(VoiceBank(aShortName), loadedAction);

    public static IObservable<Unit> LoadSEAsObservable(string aShortName, Action? loadedAction = null) =>
        AsStream(manager => manager._crtnLoadClips(SeBank(aShortName), loadedAction));

    public static IObservable<Unit> LoadVoiceAsObservable(string aShortName, Action? loadedAction = null) =>
        AsStream(manager => manager._crtnLoadClips(VoiceBank(aShortName), loadedAction));

    public static bool IsLoadSEComplete(string aShortName) => IsValid && Instance._isLoadComplete(SeBank(aShortName));
    public static bool IsLoadVoiceComplete(string aShortName) => IsValid && Instance._isLoadComplete(VoiceBank(aShortName));

    public static void ReleaseSE(string aShortName) => ReleaseClips(SeBank(aShortName));
    public static void ReleaseVoice(string aShortName) => ReleaseClips(VoiceBank(aShortName));
    public static void ReleaseClips(string aPath) => _releaseClips(aPath, null);

    public static IObservable<Unit> ReleaseVoiceAsObservable(string aShortName) =>
        AsStream(manager => manager._stateReleaseClips(VoiceBank(aShortName), null));

    /// <summary>With the last reference only the named clips go; the bank still counts as loaded.</summary>
    public static void ReleaseSEClips(string aShortName, List<string> aClipNames) => _releaseClips(SeBank(aShortName), aClipNames);
    public static void ReleaseVoiceClips(string aShortName, List<string> aClipNames) => _releaseClips(VoiceBank(aShortName), aClipNames);

    public static List<string>? GetLoadedSENames(string aShortName) => NamesIn(SeBank(aShortName));
    public static List<string>? GetLoadedVoiceNames(string aShortName) => NamesIn(VoiceBank(aShortName));

    /// <summary>In seconds; 0 unless a clip of exactly that name is loaded.</summary>
    public static float GetLength(string aFile) =>
        IsValid && Instance.m_audioClipList.TryGetValue(aFile, out AudioClip? clip) ? clip.Length : 0;

    private static string SeBank(string shortName) => $"SE/se_{shortName}_pack";
    private static string VoiceBank(string shortName) => $"Voice/vo_{shortName}_pack";

    private static List<string>? NamesIn(string bank) =>
        IsValid && Instance.m_loadedAudioList.TryGetValue(bank, out List<string>? names) ? [.. names] : null;

    private static bool _loadClips(string path, Action? loadedAction)
    {
        if (IsValid) Instance.StartRoutine(Instance._crtnLoadClips(path, loadedAction));
        return IsValid;
    }

    private static void _releaseClips(string path, List<string>? only)
    {
        if (IsValid) Instance.StartRoutine(Instance._stateReleaseClips(path, only));
    }

    /// <summary>The work runs on the manager: a listener that leaves must not leave a load half done, which all others wait for.</summary>
    private static IObservable<Unit> AsStream(Func<KyAudioManager, IEnumerator> work)
    {
        if (!IsValid) return Observable.Throw<Unit>(new InvalidOperationException("not instanced."));
        return Streams.FromRoutine(() => WaitFor(Instance.StartRoutine(work(Instance))));

        static IEnumerator WaitFor(Routine routine)
        {
            while (routine.IsRunning) yield return null;
        }
    }

    /// <summary>Waits for the end of a load. One that fails gives nothing.</summary>
    private static IEnumerator Await<T>(IObservable<T?> load, Action<T?> take)
    {
        bool isOver = false;
        using IDisposable subscription = load.Subscribe(take, _ => isOver = true, () => isOver = true);
        while (!isOver) yield return null;
    }

    private bool _isLoadComplete(string path) => m_loadedAudioList.ContainsKey(path);

    private IEnumerator _crtnLoadClips(string path, Action? loadedAction)
    {
        m_audioClipsReferences[path] = m_audioClipsReferences.GetValueOrDefault(path) + 1;
        if (m_incompleteBanks.Remove(path)) m_loadedAudioList.Remove(path);
        if (!_isLoadComplete(path))
            while (m_isLoadingClips) yield return null;
        if (!_isLoadComplete(path)) yield return StartRoutine(LoadBank(path));
        loadedAction?.Invoke();
    }

    private IEnumerator LoadBank(string path)
    {
        m_isLoadingClips = true;
        m_loadingClipsPath = path;
        AudioClip[]? clips = null;
        IEnumerator load = Await(YbAssetBundleLoaderEx.LoadAssetPackageAsObservable<AudioClip>(path, true), loaded => clips = loaded);
        while (load.MoveNext()) yield return null;

        if (clips is null) m_incompleteBanks.Add(path);
        var names = new List<string>();
        foreach (AudioClip clip in clips ?? [])
        {
            m_audioClipList[clip.Name] = clip;
            names.Add(clip.Name);
        }
        m_loadedAudioList[path] = names;
        m_isLoadingClips = false;
        m_loadingClipsPath = "";
    }

    /// <param name="only">the clips that are to go; none for the whole bank</param>
    private IEnumerator _stateReleaseClips(string path, List<string>? only)
    {
        if (m_audioClipsReferences.Remove(path, out int references) && references > 1)
        {
            m_audioClipsReferences[path] = references - 1;
            yield break;
        }
        while (m_loadingClipsPath == path) yield return null;

        // Somebody may have asked for it again during that wait.
        if (m_audioClipsReferences.ContainsKey(path) || !m_loadedAudioList.TryGetValue(path, out List<string>? names)) yield break;
        foreach (string name in names)
            if ((only is null || only.Contains(name)) && !IsInOtherBank(name, path)) m_audioClipList.Remove(name);
        if (only is null) m_loadedAudioList.Remove(path);
        else m_incompleteBanks.Add(path);
    }

    /// <summary>A hero has the same lines at home and in battle.</summary>
    private bool IsInOtherBank(string name, string path) => m_loadedAudioList.Any(bank => bank.Key != path && bank.Value.Contains(name));

    private AudioClip? _getAudioClip(string aSe)
    {
        string name = Path.GetFileName(aSe);
        if (m_audioClipList.TryGetValue(name, out AudioClip? clip) && clip != null) return clip;
        bool isShipped = m_shippedPrefix.Length > 0 && name.StartsWith(m_shippedPrefix, StringComparison.Ordinal);
        clip = isShipped ? Resources.Load<AudioClip>("sounds/" + name) : null;
        if (clip != null) m_audioClipList[name] = clip;
        else ReportMissing(name);
        return clip;
    }

    private void ReportMissing(string name)
    {
        if (m_reportedNames.Add(name)) Log.Warning($"The sound \"{name}\" is not loaded.");
    }
}
