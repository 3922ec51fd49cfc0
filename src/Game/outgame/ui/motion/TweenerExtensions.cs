/*
 * Adds a handler to each tween's Finished event; the handlers share one set and call back when it
 * is full.
 */
namespace Main.Common;

internal static class TweenerExtensions
{
    /// <summary>Calls each time all of them have ended once more.</summary>
    public static void WhenAllFinished(this IReadOnlyCollection<Tweener> tweens, Action ended)
    {
        var finished = new HashSet<Tweener>();
        int count = tweens.Count;
        foreach (Tweener tween in tweens)
            tween.Finished.Add(() =>
            {
                finished.Add(tween);
                if (finished.Count < count) return;
                // Emptied before the callback, so tweens restarted there are counted anew.
                finished.Clear();
                ended();
            });
    }
}
