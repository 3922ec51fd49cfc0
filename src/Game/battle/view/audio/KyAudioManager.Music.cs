/*
 * Plays music one request at a time. PlayBgm queues a request, and _checkBgmRequest starts the
 * next only while m_BgmRequest is null. The request's routine fades out the old music, loads the
 * new clips and hands them to _PlayBgm. EndBgmRequest travels along as the completion and starts
 * the next request, so a path that skipped it would stall the queue. StopBgm does not end a
 * running request but marks it as dropped. The loader, _loadAndPlay with _crtnLoadAndPlay, also
 * handles effects, voices and jingles, and counts the requests for each file so that they do not
 * load it side by side.
 */
using System.Collections;

namespace Vandrix;

public sealed partial class KyAudioManager
{
    /// <summary>
    /// Columns of m_apBgmList. SIZE_OF is their number and must stay last.
    /// </summary>
    public enum EBgmIndex { Intro, Main, SIZE_OF }

    /// <summary>So many seconds before the intro's end its loop begins.</summary>
    public const float INTRO_END_MARGINE = 0.03f;
    /// <summary>
    /// Serves as the fade-out and as the wait after it in _releaseBgm. The two must agree, or the
    /// clip would be taken off while it is still heard.
    /// </summary>
    private const float ReleaseFadeSeconds = 1;

    private readonly Queue<BgmRequest> m_BgmRequests = [];
    /// <summary>
    /// Requests in progress by file name: _loadAndPlay adds one, _crtnLoadAndPlay takes it off once
    /// its loading is over.
    /// </summary>
    private readonly Dictionary<string, int> m_audioClipLoadRequestList = [];
    private readonly Lock m_lockObject = new();
    private KyAudioPlayer[,] m_apBgmList = null!;
    private int m_currentBgmFlipIndex;
    private BgmRequest? m_BgmRequest;

    /// <summary>Silence was asked for while <see cref="m_BgmRequest"/> was being carried out.</summary>
    private bool m_isBgmRequestDropped;

    private KyAudioPlayer IntroPlayer => m_apBgmList[m_currentBgmFlipIndex, (int)EBgmIndex.Intro];
    private KyAudioPlayer LoopPlayer => m_apBgmList[m_currentBgmFlipIndex, (int)EBgmIndex.Main];

    /// <summary>Music is played, or was asked for.</summary>
    public static bool HasBgm => IsValid
        && (Instance.m_BgmRequests.Count > 0
            || (Instance.m_BgmRequest is not null && !Instance.m_isBgmRequestDropped)
            || Instance.LoopPlayer.Key is not null);

    /// <summary>Requests are carried out in turn; one for the music that is playing does nothing.</summary>
    public static bool PlayBgm(string aBgmName)
    {
        if (!IsValid) return false;
        // The result true means that the request was queued, not that music will sound: its file
        // may still prove missing.
        Instance.m_BgmRequests.Enqueue(new BgmRequest(aBgmName));
        Instance._checkBgmRequest();
        return true;
    }

    /// <summary>Those who stream the game hear only music that may be streamed.</summary>
    public static bool PlayBgm(KyMasterDataSoundBgmRecord aRecord) =>
        (!KyConfigParam.DistributorMode || aRecord.use_distributor) && PlayBgm(aRecord.bgm_file);

    /// <summary>Silence at once: music that waits or loads does not begin either.</summary>
    public static void StopBgm()
    {
        if (!IsValid) return;
        Instance.m_BgmRequests.Clear();
        // The running routine goes on to its end, and _play then leaves its music out. A PlayBgm
        // made meanwhile waits in the queue and is heard, because _checkBgmRequest clears the mark
        // for it.
        Instance.m_isBgmRequestDropped = Instance.m_BgmRequest is not null;
        Release(Instance.IntroPlayer);
        Release(Instance.LoopPlayer);
    }

    private static void Release(KyAudioPlayer player)
    {
        player.Stop();
        player.Source.Clip = null;
        // Without a key the same music counts as new, so _loadAndPlayBgm starts it again.
        player.Key = null;
    }

    private void _checkBgmRequest()
    {
        // The null test must come first: while a request runs, TryDequeue would overwrite it. On
        // an empty queue TryDequeue sets the field to null, which leaves the way free for the next
        // PlayBgm.
        if (m_BgmRequest is not null || !m_BgmRequests.TryDequeue(out m_BgmRequest)) return;
        m_isBgmRequestDropped = false;
        StartRoutine(_loadAndPlayBgm(m_BgmRequest, EndBgmRequest));
    }

    private void EndBgmRequest()
    {
        m_BgmRequest = null;
        _checkBgmRequest();
    }

    private IEnumerator _loadAndPlayBgm(BgmRequest request, Action completion)
    {
        // Compared when the request's turn comes, not when it is made: with A playing, requests
        // for B and then A change the music twice.
        if (LoopPlayer.Key == request.bgmName)
        {
            completion();
            yield break;
        }
        yield return StartRoutine(_releaseBgm());
        _loadAndPlay(request.bgmName, 0, 0, EAudioType.Bgm, Vector3.Zero, EPlaySpace.TwoD, isLoop: false, completion);
    }

    private IEnumerator _releaseBgm()
    {
        // With no clip held, as after StopBgm, the new music need not wait for a fade.
        if (IntroPlayer.Source.Clip == null && LoopPlayer.Source.Clip == null) yield break;
        // While the intro is heard, the loop only waits for its turn.
        if (IntroPlayer.Source.IsPlaying) LoopPlayer.Stop();
        // If the intro was playing, the loop has just been stopped, so only one fade is waited
        // for.
        foreach (KyAudioPlayer player in (KyAudioPlayer[])[IntroPlayer, LoopPlayer])
        {
            if (player.Source.IsPlaying)
            {
                player.StopFadeOut(ReleaseFadeSeconds);
                yield return new WaitSeconds(ReleaseFadeSeconds);
            }
            Release(player);
        }
        yield return null;
    }

    private bool _loadAndPlay(
        string aKey, float aDelay, float aAddPitch, EAudioType aAudioType, Vector3 aPos, EPlaySpace aPlaySpace, bool isLoop,
        Action onComplate)
    {
        string key = Path.GetFileName(aKey);
        lock (m_lockObject) m_audioClipLoadRequestList[key] = m_audioClipLoadRequestList.GetValueOrDefault(key) + 1;
        StartRoutine(_crtnLoadAndPlay(aKey, aAudioType, new Se(aDelay, aAddPitch, new Place(aPlaySpace, aPos), isLoop), onComplate));
        return true;
    }

    private IEnumerator _crtnLoadAndPlay(string aKey, EAudioType aAudioType, Se how, Action onComplate)
    {
        string key = Path.GetFileName(aKey), path = _getResourcePath(aAudioType) + aKey;
        int ownCount = m_audioClipLoadRequestList[key];
        AudioClip? intro = null, clip = null;
        // Of two requests for one effect, the second has ownCount 2. When the first is done the
        // count falls to 1, which ends the wait even if the load failed and no clip is in the
        // list.
        if (ownCount > 1)
        {
            // Another request loads the same file; music is left to that one.
            if (aAudioType != EAudioType.Bgm)
                while (!m_audioClipList.TryGetValue(key, out clip) && m_audioClipLoadRequestList[key] >= ownCount) yield return null;
            how = how with { IsLoop = false };
        }
        else if (aAudioType == EAudioType.Bgm)
        {
            yield return StartRoutine(LoadClip(path + "_intro", loaded => intro = loaded));
            yield return StartRoutine(LoadClip(path + "_loop", loaded => clip = loaded));
            // Intro and loop count only as a pair. If either is missing, the plain file is loaded
            // to be looped without an intro.
            if (intro == null || clip == null)
            {
                intro = null;
                yield return StartRoutine(LoadClip(path, loaded => clip = loaded));
            }
            if (clip == null) ReportMissing(path);
        }
        else
        {
            yield return StartRoutine(LoadClip(path, loaded => clip = loaded));
            if (clip != null) m_audioClipList[key] = clip;
        }
        // Taken off after a failed load too, since waiting requests watch this number.
        m_audioClipLoadRequestList[key]--;
        if (clip != null) _play(key, clip, intro, aAudioType, how);
        onComplate();
    }

    private static IEnumerator LoadClip(string path, Action<AudioClip?> take) =>
        Await(YbAssetBundleLoaderEx.LoadAssetAsObservable<AudioClip>(path, useMemoryCache: true), take);

    private void _play(string key, AudioClip clip, AudioClip? intro, EAudioType aAudioType, in Se how)
    {
        switch (aAudioType)
        {
            case EAudioType.Bgm:
                if (!m_isBgmRequestDropped) _PlayBgm(key, clip, intro);
                break;
            case EAudioType.Se:
                _playSe(clip, NoSe, how);
                break;
            case EAudioType.Voice:
                // This line carries no speaker, so its emitter, group and level stay 0.
                StartRoutine(_crtnPlayVoice(clip, new Line(how.Delay, how.AddPitch, how.Place)));
                break;
            case EAudioType.Jingle:
                StartRoutine(_crtnPlayJingle(clip, how.Delay, how.AddPitch, how.Place, KyConfigParam.Sound.SE));
                break;
            case EAudioType.SystemVoice:
                StartRoutine(_crtnPlayJingle(clip, how.Delay, how.AddPitch, how.Place, KyConfigParam.Sound.SystemVoice));
                break;
        }
    }

    private void _PlayBgm(string key, AudioClip loop, AudioClip? intro)
    {
        IntroPlayer.Key = LoopPlayer.Key = key;
        IntroPlayer.Source.Clip = intro;
        IntroPlayer.Source.Loop = false;
        LoopPlayer.Source.Clip = loop;
        LoopPlayer.Source.Loop = true;
        // Starts before the loop, because Play(0) ends the other music that is playing.
        if (intro != null) IntroPlayer.Play(0);
        // After an intro of 12 seconds the loop begins at 11.97. An intro shorter than the margin
        // gives 0, not a negative delay.
        LoopPlayer.Play(intro == null ? 0 : MathF.Max(0, intro.Length - INTRO_END_MARGINE));
    }

    private static string _getResourcePath(EAudioType aAudioType) => aAudioType switch
    {
        EAudioType.Bgm => "BGM/",
        EAudioType.Se or EAudioType.Jingle => "SE/",
        EAudioType.Voice or EAudioType.SystemVoice => "Voice/",
        _ => "",
    };

    /// <param name="bgmName">without folder and suffix</param>
    public sealed record BgmRequest(string bgmName);
}
