namespace Vandrix;

/// <summary>Plays a sound when its object is shown or hidden, or when it is asked to.</summary>
public sealed class KyBattleFxPlaySe : Component
{
    /// <summary>The name goes before the clip.</summary>
    public string seName = "";
    public AudioClip? seClip;
    public float delay;

    /// <summary>When both are 0 or more, the delay is drawn between them.</summary>
    public float minRandomDelay = -1, maxRandomDelay = -1;
    public float pitch;
    public bool isLoop;

    /// <summary>The sound follows the object.</summary>
    public bool isTracking;
    public float fadeOutTime;

    /// <summary>-1: as for all sounds.</summary>
    public float minDistance = -1, maxDistance = -1;

    /// <summary>It waits a frame after it is shown, until the object has its place.</summary>
    public bool checkReady;
    public bool isPlayAs3D = true, isPlayOnEnable = true;
    public bool isPlayOnDisable, isStopOnDisable;

    private int seId = -1;

    public void PlaySe()
    {
        if (seName.Length == 0 && seClip == null) return;
        float wait = minRandomDelay >= 0 && maxRandomDelay >= 0 ? Randoms.Range(minRandomDelay, maxRandomDelay) : delay;
        Transform? followed = isTracking ? Transform : null;
        Vector3 place = Transform.Position;
        seId = (isPlayAs3D, seName.Length > 0) switch
        {
            (true, true) => KyAudioManager.PlaySe3D(seName, place, wait, pitch, isLoop, false, followed, minDistance, maxDistance),
            (true, false) => KyAudioManager.PlaySe3D(seClip, place, wait, pitch, isLoop, false, followed, minDistance, maxDistance),
            (false, true) => KyAudioManager.PlaySe(seName, wait, pitch, isLoop, false),
            (false, false) => KyAudioManager.PlaySe(seClip, wait, pitch, isLoop, false),
        };
    }

    public void StopSe()
    {
        KyAudioManager.StopSeById(seId, fadeOutTime);
        seId = -1;
    }

    protected override void EnablingStep()
    {
        if (!isPlayOnEnable) return;
        if (checkReady) this.CallAfterOneFrame(PlaySe);
        else PlaySe();
    }

    protected override void DisablingStep()
    {
        if (isPlayOnDisable) PlaySe();
        if (isStopOnDisable) StopSe();
    }
}
