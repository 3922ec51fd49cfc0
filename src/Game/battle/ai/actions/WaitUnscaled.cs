namespace Vandrix;

/// <summary>Waits by the real clock, which the battle's freezes do not slow.</summary>
public sealed class WaitUnscaled : ActionTask
{
    public SharedFloat waitTime = 1;
    public SharedBool randomWait = false;
    public SharedFloat randomWaitMin = 1, randomWaitMax = 1;

    private float waitDuration;
    private double startTime, pauseTime;

    public override void OnStart()
    {
        startTime = Time.UnscaledNowExact;
        waitDuration = randomWait.Value ? Randoms.Range(randomWaitMin.Value, randomWaitMax.Value) : waitTime.Value;
    }

    /// <summary>A round time ends just on a frame, where without some slack the clock's rounding would decide.</summary>
    public override TaskResult OnUpdate() =>
        startTime + waitDuration + 0.002 < Time.UnscaledNowExact ? TaskResult.Success : TaskResult.Running;

    public override void OnPause(bool paused)
    {
        if (paused) pauseTime = Time.UnscaledNowExact;
        else startTime += Time.UnscaledNowExact - pauseTime;
    }

    public override void OnReset()
    {
        waitTime = 1;
        randomWait = false;
        randomWaitMin = 1;
        randomWaitMax = 1;
    }
}
