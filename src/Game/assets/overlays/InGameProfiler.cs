namespace Vandrix;

/// <summary>Measures how smoothly a battle ran. Matching takes the last score into account.</summary>
public sealed class InGameProfiler : CreatableSingleton<InGameProfiler>
{
    private const int UsualFrameRate = 30;
    private readonly float defaultScore = 0.5f;

    /// <summary>Negative while it is not known.</summary>
    private float lastPerformanceScore = -1;

    // Real time since the program's start, in seconds.
    private float beginTime, pauseTime, pauseDuration;
    private int firstPicture;

    public void Begin()
    {
        beginTime = Time.SinceStart;
        firstPicture = Pictures.Count;
        pauseTime = -1;
        pauseDuration = 0;
        SceneObject.SetActive(true);
    }

    public void End()
    {
        float elapsed = Time.SinceStart - beginTime - pauseDuration;
        float framesPerSecond = elapsed > 0 ? (Pictures.Count - firstPicture) / elapsed : 0;
        int target = Time.TargetFrameRate < 1 ? UsualFrameRate : Time.TargetFrameRate;
        lastPerformanceScore = MathF.Min(1, framesPerSecond / target);
        KySave.SavePerformanceScore(lastPerformanceScore);
        SceneObject.SetActive(false);
    }

    /// <summary>0 to 1: how much of the wanted frame rate the last battle reached.</summary>
    public float GetLastPerformanceScore()
    {
        if (lastPerformanceScore < 0) lastPerformanceScore = KySave.LoadPerformanceScore();
        if (lastPerformanceScore < 0) lastPerformanceScore = defaultScore;
        return lastPerformanceScore;
    }

    protected override void PauseStep(bool isPaused)
    {
        if (isPaused) pauseTime = Time.SinceStart;
        else if (pauseTime > 0)
        {
            pauseDuration += Time.SinceStart - pauseTime;
            pauseTime = -1;
        }
    }
}
