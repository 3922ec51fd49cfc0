/*
 * Starts, skips, stops and samples UI tweens in bulk, so that callers need not check for nulls
 * themselves. The list methods either take the first tweens up to a count or pick those whose
 * TweenGroup matches a group id. The counted ones hand each entry to the single-tween method,
 * which passes over a null. Nothing is stored here: the playing state lives in the tweens, and
 * Enabled is what tells whether one is playing.
 */
namespace Vandrix;

/// <summary>Lists of tweens that are led together. Gaps in a list, and no list at all, are passed over.</summary>
public static partial class KyGameUtility
{
    /// <summary>
    /// Looks only at the length, so a list that holds nothing but gaps still gives true.
    /// </summary>
    public static bool IsEnableTweenList(Tweener?[]? list) => list is { Length: > 0 };

    public static void SetIsEnableTweenList(Tweener?[]? list, bool enable)
    {
        foreach (Tweener? tweener in list ?? [])
            if (tweener != null) tweener.Enabled = enable;
    }

    public static void PlayTweenBegining(Tweener? tweener, bool forward)
    {
        if (tweener != null) tweener.PlayFromStart(forward);
    }

    public static void PlayTweenListBegining(Tweener?[]? list, bool forward) => PlayTweenListBegining(list, forward, int.MaxValue);

    /// <param name="count">only so many, from the first one on</param>
    public static void PlayTweenListBegining(Tweener?[]? list, bool forward, int count)
    {
        // A missing list counts as length 0, so list! is never reached with null. Gaps use up the
        // count: with a count of 2, a gap followed by two tweens plays only one.
        for (int i = 0; i < Math.Min(count, list?.Length ?? 0); i++) PlayTweenBegining(list![i], forward);
    }

    /// <summary>It is over with its next update.</summary>
    public static void PlayTweenSkip(Tweener? tweener, bool forward)
    {
        if (tweener != null) tweener.SkipToEnd(forward);
    }

    public static void PlayTweenListSkip(Tweener?[]? list, bool forward) => PlayTweenListSkip(list, forward, int.MaxValue);

    public static void PlayTweenListSkip(Tweener?[]? list, bool forward, int count)
    {
        for (int i = 0; i < Math.Min(count, list?.Length ?? 0); i++) PlayTweenSkip(list![i], forward);
    }

    /// <summary>Calls at the end of the tween that takes longest, its delay included.</summary>
    public static bool RegistTweenListEndCallback(Tweener?[]? list, Action? callback)
    {
        Tweener? last = null;
        // Compares delay plus duration: 0.5 + 1 beats 0 + 1.2. On a tie the earlier tween keeps
        // the place, because only a longer one replaces it.
        foreach (Tweener? tweener in list ?? [])
            if (tweener != null && (last == null || tweener.Delay + tweener.Duration > last.Delay + last.Duration)) last = tweener;
        // False tells the caller that nothing was registered, so the callback will not come.
        if (last == null || callback is null) return false;
        last.Finished.Add(callback);
        return true;
    }

    public static void PlayTweenListGroup(Tweener?[]? list, bool forward, int groupId)
    {
        foreach (Tweener? tweener in list ?? [])
            if (IsOf(tweener, groupId)) tweener!.Play(forward);
    }

    public static void PlayTweenListGroupBegining(Tweener?[]? list, bool forward, int groupId)
    {
        foreach (Tweener? tweener in list ?? [])
            if (IsOf(tweener, groupId)) tweener!.PlayFromStart(forward);
    }

    public static void StopTweenListGroup(Tweener?[]? list, int groupId)
    {
        foreach (Tweener? tweener in list ?? [])
            if (IsOf(tweener, groupId)) tweener!.Enabled = false;
    }

    /// <summary>Shows the group's pose at a factor.</summary>
    public static void SampleTweenList(Tweener?[]? list, float factor, bool isFinished, int groupId)
    {
        foreach (Tweener? tweener in list ?? [])
            if (IsOf(tweener, groupId)) tweener!.Sample(factor, isFinished);
    }

    public static bool IsPlayingTweenListGroup(Tweener?[]? list, int groupId) =>
        Array.Exists(list ?? [], tweener => IsOf(tweener, groupId) && tweener!.Enabled);

    /// <summary>
    /// False for a gap, which is why the group methods may use tweener! after it.
    /// </summary>
    private static bool IsOf(Tweener? tweener, int groupId) => tweener != null && tweener.TweenGroup == groupId;
}
