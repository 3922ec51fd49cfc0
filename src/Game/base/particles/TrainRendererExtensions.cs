using System.Collections;

namespace Vandrix;

public static class TrainRendererExtensions
{
    /// <summary>The trail begins anew where it is at the end of this frame.</summary>
    /// <param name="instance">runs the routine</param>
    public static void Reset(this TrailRenderer trail, Component instance) => instance.StartRoutine(ResetTrail(trail));

    public static IEnumerator ResetTrail(TrailRenderer trail)
    {
        float time = trail.Time;
        trail.Time = 0;
        yield return new WaitEndOfFrame();
        trail.Time = time;
    }
}
