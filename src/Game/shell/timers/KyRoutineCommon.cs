/*
 * Runs an action one frame or some seconds later, as a routine on a component that the first call
 * creates and that stays across scenes. The caller can keep the returned routine and hand it to
 * StopRoutine to cancel the action before it runs.
 */
using System.Collections;

namespace Vandrix;

/// <summary>Calls that come later, for code that has no component. They outlive their scene.</summary>
public static class KyRoutineCommon
{
    private static Carrier? s_carrier;

    private static Carrier Runner
    {
        get
        {
            if (s_carrier != null) return s_carrier;
            var sceneObject = new SceneObject(nameof(KyRoutineCommon));
            sceneObject.KeepAcrossScenes();
            return s_carrier = sceneObject.AddComponent<Carrier>();
        }
    }

    public static Routine CallWaitForOneFrame(Action act) => Runner.StartRoutine(After(null, act));

    /// <param name="seconds">of game time</param>
    public static Routine CallWaitForSeconds(float seconds, Action act) => Runner.StartRoutine(After(new WaitSeconds(seconds), act));

    public static void StopRoutine(Routine? routine) => routine?.Stop();

    private static IEnumerator After(object? wait, Action act)
    {
        // A null wait resumes on the next frame, so one iterator serves both kinds of delay.
        yield return wait;
        act();
    }

    private sealed class Carrier : Component;
}
