using System.Collections;

namespace Vandrix;

/// <summary>Calls that come later, unless the component's object is hidden or destroyed first.</summary>
public static class ComponentExtension
{
    public static void CallAfterOneFrame(this Component component, Action? action) => component.StartRoutine(DoAfterOneFrame(action));

    /// <param name="time">in seconds of game time</param>
    public static void CallAfterTime(this Component component, float time, Action? action) =>
        component.StartRoutine(DoAfterTime(time, action));

    private static IEnumerator DoAfterOneFrame(Action? action)
    {
        yield return null;
        action?.Invoke();
    }

    private static IEnumerator DoAfterTime(float time, Action? action)
    {
        yield return new WaitSeconds(time);
        action?.Invoke();
    }
}
