namespace Vandrix;

/// <summary>Moves the game's clocks frame by frame, and gives them by name.</summary>
public sealed class KyGameTimer : Singleton<KyGameTimer>
{
    public static XeTimer System => KyTimer.GetTimer(TIMER.SYSTEM);
    public static XeTimer Game => KyTimer.GetTimer(TIMER.GAME);
    public static XeTimer UI => KyTimer.GetTimer(TIMER.UI);
    public static XeTimer Obj => KyTimer.GetTimer(TIMER.OBJ);
    public static bool IsStopTime => KyTimer.IsStopTime;

    public static void StopTime() => KyTimer.StopTime();
    public static void ResumeTime() => KyTimer.ResumeTime();

    protected override void FrameStep() => KyTimer.Update();
}
