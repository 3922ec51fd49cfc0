namespace Engine.Ui;

// How the focus goes with the screens, and how keys scroll them.
public static partial class Focus
{
    /// <summary>
    /// A screen comes with its data, and its lists fill. Until then, or until the player's next key, the focus moves to where it
    /// would begin now.
    /// </summary>
    private const float SettleSeconds = 1.5f;

    /// <summary>Of what a scroll view shows, for each second in which the stick is pushed fully, and for a key.</summary>
    private const float StickViews = 1.6f, KeyViews = 0.85f;

    /// <summary>Where the focus was when something else came: the screen or window, the stop, and its place. The latest last.</summary>
    private static readonly List<(FocusArea Area, Component Stop, Rect Place)> s_left = [];

    /// <summary>The screen or window that the player is in. The focus may stand in what lies around it.</summary>
    private static FocusArea? s_open;
    private static Rect s_place;
    private static double s_settledAt, s_changedUntil;
    private static int s_areaChanges;

    /// <summary>The player has put the focus where it is.</summary>
    private static bool s_isChosen;

    /// <summary>Of <see cref="s_left"/>: the one that has the focus again.</summary>
    private static int s_recalled = -1;

    /// <summary>For a way that leads on and never back: the focus begins anew in all screens but the present one.</summary>
    public static void ForgetScreens()
    {
        s_left.Clear();
        s_recalled = -1;
    }

    /// <summary>The focus stands on it, or on something below it.</summary>
    public static bool IsIn(SceneObject part) => Stop is { } stop && stop.Transform.IsChildOf(part.Transform);

    private static void Choose(Component stop)
    {
        DropRecalled();
        if (s_open == null && FocusArea.Of(stop) is { ComesLast: false } area) s_open = area;
        if (FocusArea.Of(stop) == s_open) s_left.RemoveAll(IsHereAndReachable);
        s_isChosen = true;
        Set(stop);
    }

    private static void Follow()
    {
        if (s_areaChanges != FocusArea.Changes)
        {
            s_areaChanges = FocusArea.Changes;
            s_changedUntil = Time.UnscaledNowExact + SettleSeconds;
        }
        // PERF: looks at all widgets only while something may have opened, or the focus waits for the screen to fill.
        if (s_current != null && Time.UnscaledNowExact >= s_changedUntil && IsSettled(s_current) && IsReachable(s_current))
        {
            s_place = FocusSearch.AreaOf(s_current);
            return;
        }
        Component? first = FocusSearch.First();
        if (first != null && FocusArea.Of(first) is { ComesLast: false } area && area != s_open
            && (s_open == null || FocusSearch.First(s_open) == null))
        {
            Leave();
            s_open = area;
        }
        if (s_current == null || !IsReachable(s_current))
        {
            Leave();
            (s_isChosen, s_settledAt) = (false, Time.UnscaledNowExact + SettleSeconds);
        }
        else
        {
            s_place = FocusSearch.AreaOf(s_current);
            if (s_isChosen || Time.UnscaledNowExact >= s_settledAt) return;
        }
        if ((Recall() ?? first) is var wanted && wanted != s_current) Set(wanted);
    }

    private static bool IsSettled(Component stop) =>
        s_isChosen || (Time.UnscaledNowExact >= s_settledAt && FocusArea.Of(stop) == s_open);

    private static bool IsReachable(Component stop)
    {
        if (FocusArea.Of(stop) is null || !FocusSearch.IsOnTop(stop, stop)) return false;
        return stop is ScrollView view ? view.IsLongerThanView : !FocusSearch.IsScrolledAway(stop);
    }

    private static bool IsHereAndReachable((FocusArea Area, Component Stop, Rect Place) left) =>
        left.Area == s_open && left.Stop != null && IsReachable(left.Stop);

    /// <summary>Only where the player has been is worth coming back to, not where the focus waited for a screen to fill.</summary>
    private static void Leave()
    {
        EndPress(click: false);
        if (s_current is not null && s_isChosen && s_open != null)
        {
            DropRecalled();
            s_left.RemoveAll(static left => left.Area == null);
            s_left.Add((s_open, s_current, s_place));
        }
        (s_current, s_recalled) = (null, -1);
    }

    private static void DropRecalled()
    {
        if (s_recalled >= 0) s_left.RemoveRange(s_recalled, s_left.Count - s_recalled);
        s_recalled = -1;
    }

    /// <summary>Where the focus was here before something else came; what is there now, if that has gone.</summary>
    private static Component? Recall()
    {
        s_recalled = -1;
        if (s_open == null) return null;
        s_recalled = s_left.FindLastIndex(IsHereAndReachable);
        if (s_recalled >= 0) return s_left[s_recalled].Stop;
        int gone = s_left.FindLastIndex(static left => left.Area == s_open && IsGone(left.Stop));
        if (gone < 0 || FocusSearch.NearestTo(s_left[gone].Place, s_open!) is not { } found) return null;
        s_recalled = gone;
        return found;
    }

    private static bool IsGone(Component stop) => stop == null || !stop.IsActiveAndEnabled || FocusSearch.IsScrolledAway(stop);

    /// <summary>From the screen to what lies around it, and from there back to where it was.</summary>
    private static void GoAround(Component from)
    {
        FocusArea? now = FocusArea.Of(from);
        int start = now is { ComesLast: true } ? FocusArea.Running.IndexOf(now) : FocusArea.Running.Count;
        for (int i = start - 1; i >= 0; i--)
        {
            if (!FocusArea.Running[i].ComesLast || FocusSearch.First(FocusArea.Running[i]) is not { } first) continue;
            if (now is not { ComesLast: true }) Leave();
            Set(first);
            s_isChosen = true;
            return;
        }
        DropRecalled();
        if ((Recall() ?? FocusSearch.First()) is { } inside) Choose(inside);
    }

    private static void Scroll()
    {
        float tilt = Bindings.Scroll;
        int page = (Bindings.WasPressed(Command.PageDown) ? 1 : 0) - (Bindings.WasPressed(Command.PageUp) ? 1 : 0);
        if (tilt == 0 && page == 0) return;
        if (FocusSearch.FindScrollable(Stop) is not { } view) return;
        if (page != 0) view.Turn(page * KeyViews, glides: true);
        else view.Turn(-tilt * StickViews * Time.UnscaledDelta, glides: false);
    }
}
