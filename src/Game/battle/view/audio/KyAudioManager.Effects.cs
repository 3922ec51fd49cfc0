/*
 * Plays, stops and moves sound effects by id. The public play methods pack their arguments into an
 * Se; PlayNamed or PlayClip checks them and draws an id, and _playSe begins the sound at once or
 * through a routine that waits out the delay. An id is held by pendingSeIdSet during the delay and
 * by a player's SeId afterwards. Calls that stop, move or ask about a sound go from id to player
 * through FindPlayingSe.
 */
using System.Collections;

namespace Vandrix;

public sealed partial class KyAudioManager
{
    /// <summary>As the id of a sound effect: nothing plays.</summary>
    public const int NoSe = -1;

    /// <summary>The ids of sounds that wait out their delay.</summary>
    private readonly HashSet<int> pendingSeIdSet = [];
    /// <summary>
    /// Only the next number to try: GetNextSeId still checks it against waiting and playing sounds.
    /// </summary>
    private int nextSeIdCandidate;

    /// <returns>the sound's id, or <see cref="NoSe"/></returns>
    public static int PlaySe(string? aSeName, float aDelay = 0, float aAddPitch = 0, bool isLoop = false, bool ignoreLoopFadeIn = false) =>
        PlayNamed(aSeName, new Se(aDelay, aAddPitch, new Place(EPlaySpace.TwoD), isLoop, ignoreLoopFadeIn));

    public static int PlaySe(AudioClip? aSe, float aDelay = 0, float aAddPitch = 0, bool isLoop = false, bool ignoreLoopFadeIn = false) =>
        PlayClip(aSe, new Se(aDelay, aAddPitch, new Place(EPlaySpace.TwoD), isLoop, ignoreLoopFadeIn));

    /// <param name="aPitch">added to 1</param>
    /// <param name="aBase">the sound follows it</param>
    public static int PlaySe3D(string? aSeName, Vector3 aPos, float aDelay = 0, float aPitch = 0, bool isLoop = false,
        bool isIgnoreLoopFadeIn = false, Transform? aBase = null, float minDistance = UsualDistance, float maxDistance = UsualDistance) =>
        PlayNamed(aSeName,
            new Se(aDelay, aPitch, new Place(EPlaySpace.ThreeD, aPos, minDistance, maxDistance), isLoop, isIgnoreLoopFadeIn, aBase));

    public static int PlaySe3D(AudioClip? aSe, Vector3 aPos, float aDelay = 0, float aPitch = 0, bool isLoop = false,
        bool isIgnoreLoopFadeIn = false, Transform? aBase = null, float minDistance = UsualDistance, float maxDistance = UsualDistance) =>
        PlayClip(aSe,
            new Se(aDelay, aPitch, new Place(EPlaySpace.ThreeD, aPos, minDistance, maxDistance), isLoop, isIgnoreLoopFadeIn, aBase));

    public static int PlaySe3DGlobal(string? aSeName, Vector3 aPos, float aDelay = 0, float aPitch = 0, bool isLoop = false,
        float minDistance = UsualDistance, float maxDistance = UsualDistance) =>
        PlayNamed(aSeName, new Se(aDelay, aPitch, new Place(EPlaySpace.ThreeDGlobal, aPos, minDistance, maxDistance), isLoop));

    public static int PlaySe3DGlobal(AudioClip? aSe, Vector3 aPos, float aDelay = 0, float aPitch = 0, bool isLoop = false,
        float minDistance = UsualDistance, float maxDistance = UsualDistance) =>
        PlayClip(aSe, new Se(aDelay, aPitch, new Place(EPlaySpace.ThreeDGlobal, aPos, minDistance, maxDistance), isLoop));

    /// <summary>Stops one sound of that name.</summary>
    public static void StopSe(string aSeName, double aFadeSec = 0)
    {
        if (IsValid) Instance._stopSe(aSeName, aFadeSec);
    }

    /// <summary>A sound that still waits out its delay is not stopped.</summary>
    public static void StopSeById(int seId, double fadeTimeSeconds = 0)
    {
        if (IsValid) Instance.StopSeByIdInternal(seId, fadeTimeSeconds);
    }

    /// <summary>When a scene has gone: its loops end, and what still waits out a delay is not heard any more.</summary>
    public static void EndSceneSe()
    {
        if (!IsValid) return;
        // A waiting routine begins its sound only if it can still take its id out of this set, so
        // clearing the set silences them all without stopping a routine.
        Instance.pendingSeIdSet.Clear();
        foreach (KyAudioPlayer player in Instance.AudioSePlayers)
            if (player.Source.Loop) player.Stop();
    }

    /// <summary>
    /// False while the sound still waits out its delay, since no player has its id yet.
    /// </summary>
    public static bool IsPlayingSe(int seId) => IsValid && Instance.SePlayerContainsSeId(seId);

    public static void SetSe3dPosition(int seId, Vector3 position)
    {
        if (IsValid) Instance.SetSe3dPositionInternal(seId, position);
    }

    /// <summary>Ids rise from 0 and pass over those that are in use.</summary>
    public int GetNextSeId()
    {
        // With 5 waiting and 6 playing, a candidate of 5 gives 7, and the next search begins at 8.
        int id = nextSeIdCandidate;
        while (pendingSeIdSet.Contains(id) || SePlayerContainsSeId(id)) id = IdAfter(id);
        nextSeIdCandidate = IdAfter(id);
        return id;
    }

    public bool SePlayerContainsSeId(int seId) => FindPlayingSe(seId) != null;

    public void StopSeByIdInternal(int seId, double aFadeSec) => Stop(FindPlayingSe(seId), aFadeSec);

    public void SetSe3dPositionInternal(int seId, Vector3 position)
    {
        // Only a sound that is already playing can be moved; one that waits begins at the place it
        // was given.
        KyAudioPlayer? player = FindPlayingSe(seId);
        if (player != null) player.TransformCache.Position = position;
    }

    /// <summary>
    /// Goes back to 0 instead of overflowing into the negative numbers, where NoSe lies and
    /// FindPlayingSe finds nothing.
    /// </summary>
    private static int IdAfter(int id) => id == int.MaxValue ? 0 : id + 1;

    private static int PlayNamed(string? name, in Se se)
    {
        // Checked before an id is drawn, so a sound that is switched off or has no name uses up
        // none.
        if (!IsAudible(KyConfigParam.Sound.SE) || string.IsNullOrEmpty(name)) return NoSe;
        int id = Instance.GetNextSeId();
        AudioClip? clip = Instance._getAudioClip(name);
        // When no clip is found the id is returned all the same, though no player carries it. An
        // id other than NoSe is thus no proof that something plays.
        return clip == null ? id : Instance._playSe(clip, id, se);
    }

    /// <summary>
    /// A null clip gives NoSe, unlike a name whose clip is not found.
    /// </summary>
    private static int PlayClip(AudioClip? clip, in Se se) =>
        IsAudible(KyConfigParam.Sound.SE) && clip != null ? Instance._playSe(clip, Instance.GetNextSeId(), se) : NoSe;

    private int _playSe(AudioClip aSe, int seId, in Se se)
    {
        // PERF: most sounds have no delay and so need no routine.
        if (se.Delay > 0) StartRoutine(_crtnPlaySe(aSe, seId, se));
        else BeginSe(aSe, seId, se);
        return seId;
    }

    /// <summary>
    /// Takes se by value, since an iterator cannot have in parameters.
    /// </summary>
    private IEnumerator _crtnPlaySe(AudioClip clip, int seId, Se se)
    {
        pendingSeIdSet.Add(seId);
        yield return new WaitSeconds(se.Delay);
        // The id is gone if EndSceneSe ran during the wait. Otherwise it leaves the set here, and
        // BeginSe hands it to a player.
        if (pendingSeIdSet.Remove(seId)) BeginSe(clip, seId, se);
    }

    private void BeginSe(AudioClip clip, int seId, in Se se)
    {
        KyAudioPlayer? player = Prepare(AudioSePlayers, clip, LimitedPitch(se.AddPitch), se.Place);
        // Without a player the sound is dropped, although the caller may already hold its id.
        if (player == null) return;
        player.SeId = seId;
        player.Source.Loop = se.IsLoop;
        // Set for sounds that follow nothing too, or a player that served before could go on
        // following its last object.
        player.isTracking = se.Followed != null;
        player.TrackingObject = se.Followed;
        // Only loops can fade in; for a sound played once IgnoresFadeIn makes no difference.
        if (se.IsLoop && !se.IgnoresFadeIn) player.PlaySeWithFade();
        else player.PlaySe();
    }

    private void _stopSe(string aSeName, double fadeSec) => Stop(_findAudioPlayerBySourceName(AudioSePlayers, aSeName), fadeSec);

    private KyAudioPlayer? FindPlayingSe(int seId)
    {
        // Keeps NoSe from matching a player, whatever SeId that player holds.
        if (seId < 0) return null;
        // A player counts only while its source is playing, so the id of a sound that has ended is
        // no longer found and may be given out again.
        foreach (KyAudioPlayer player in AudioSePlayers)
            if (player.SeId == seId && player.Source.IsPlaying) return player;
        return null;
    }

    /// <summary>How a sound effect is to be played.</summary>
    private readonly record struct Se(
        float Delay, float AddPitch, Place Place, bool IsLoop, bool IgnoresFadeIn = false, Transform? Followed = null);
}
