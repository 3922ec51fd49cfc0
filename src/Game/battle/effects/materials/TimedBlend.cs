using System.Collections;

namespace Vandrix;

/// <summary>A step of a routine that blends something over a time.</summary>
internal static class TimedBlend
{
    /// <summary>Tells the part of the time that has passed, once a frame; without a duration it is all of it at once.</summary>
    public static IEnumerator Run(float duration, Action<float> blend)
    {
        for (float elapsed = 0; elapsed < duration; elapsed += Time.Delta)
        {
            blend(elapsed / duration);
            yield return null;
        }
        blend(1);
    }
}
