namespace Engine.Ui;

/// <summary>What a tween does at the end of its way.</summary>
public enum LoopStyle { Once, Loop, PingPong }

/// <summary>
/// Changes something over time while it is enabled. One that is enabled in a template plays as soon as its object is shown.
/// </summary>
/// <remarks>At the end of a single run it writes the end value, disables itself and raises <see cref="Finished"/>, in this order and in both directions.</remarks>
public abstract class Tweener : Component
{
    private const double Tolerance = 1e-6;
    private static readonly List<Tweener?> s_running = [];
    private static bool s_isPassing;

    private double _factor, _wait, _last = double.NaN;
    private bool _isStarting, _isSkipping;

    /// <summary>In seconds, before each start. Nothing is written meanwhile.</summary>
    [TemplateField]
    public float Delay { get; set; }

    /// <summary>In seconds.</summary>
    [TemplateField]
    public float Duration { get; set; } = 1;

    [TemplateField]
    public Ease Ease { get; set; }

    /// <summary>
    /// Of the way back, in seconds, which then begins without a delay and has an easing of its own; below 0: as the way there.
    /// </summary>
    [TemplateField]
    public float BackDuration { get; set; } = -1;

    /// <summary>How the way back gains and loses speed, if it has its own duration.</summary>
    [TemplateField]
    public Ease BackEase { get; set; }

    /// <summary>Stands in for the easing; it may leave 0 to 1.</summary>
    [TemplateField]
    public AnimationCurve? Curve { get; set; }

    [TemplateField]
    public LoopStyle Style { get; set; }

    /// <summary>Owners play those of one number together.</summary>
    [TemplateField]
    public int TweenGroup { get; set; }

    /// <summary>It goes on while time is stopped.</summary>
    [TemplateField]
    public bool IgnoreTimeScale
    {
        get;
        set => (field, _last) = (value, double.NaN);
    } = true;

    [TemplateField]
    public UiEvent Finished { get; private set; } = new();

    /// <summary>The way done, 0 to 1; above 1 only while a loop begins anew.</summary>
    public float Factor => (float)_factor;
    public bool IsForward { get; private set; } = true;

    /// <summary>Goes on from the present factor; one that runs the other way turns round.</summary>
    public void Play(bool forward = true)
    {
        IsForward = forward;
        _isSkipping = false;
        Enabled = true;
    }

    /// <summary>Starts at the beginning of the direction, after the delay.</summary>
    public void PlayFromStart(bool forward = true)
    {
        _factor = forward ? 0 : 1;
        Start();
        Play(forward);
    }

    /// <summary>Ends at its next update.</summary>
    public void SkipToEnd(bool forward = true)
    {
        Play(forward);
        _isSkipping = true;
    }

    /// <summary>Turns round, or starts when it stands at its beginning.</summary>
    public void Toggle() => Play(_factor <= 0 || !IsForward);

    /// <summary>Writes the pose of a factor, held in 0 to 1, without playing.</summary>
    public void Sample(float factor, bool finished)
    {
        OnSample(Eased(Math.Clamp(factor, 0, 1)), finished);
    }

    private float Eased(float factor)
    {
        if (HasOwnWayBack) return 1 - Easing.Get(BackEase, 0, 1, 1 - factor);
        return Curve is null ? Easing.Get(Ease, 0, 1, factor) : Curve.Evaluate(factor);
    }

    /// <summary>Every setting that both have, the listeners of events included.</summary>
    public void CopySettingsTo(Tweener other)
    {
        foreach (TemplateMember member in TemplateMember.Of(other.GetType().IsInstanceOfType(this) ? other.GetType() : typeof(Tweener)))
            member.Set(other, member.Get(this) is BoundCalls calls ? calls.CopyWithListeners() : member.Get(this));
    }

    /// <summary>
    /// The object's tween of this kind, or a new one, with plain settings and no listeners of code, playing from its beginning.
    /// </summary>
    public static T Begin<T>(SceneObject target, float duration, float delay = 0) where T : Tweener
    {
        T tween = target.GetOrAddComponent<T>();
        (tween.Duration, tween.Delay, tween.Ease, tween.Curve) = (duration, delay, Ease.Linear, null);
        (tween.Style, tween.TweenGroup, tween.IgnoreTimeScale, tween.BackDuration) = (LoopStyle.Once, 0, true, -1);
        tween.Finished.Clear();
        tween.PlayFromStart();
        return tween;
    }

    /// <param name="factor">eased</param>
    /// <param name="finished">this is the last one of a single run</param>
    protected abstract void OnSample(float factor, bool finished);

    /// <summary>A loop has passed its end; the factor has not been brought back yet. Values and style may be changed here.</summary>
    protected virtual void OnLoop() { }

    protected internal override void EnablingStep()
    {
        s_running.Add(this);
        Start();
    }

    protected internal override void DisablingStep()
    {
        int at = s_running.IndexOf(this);
        if (at >= 0) s_running[at] = null;              // removed by the next pass
    }

    internal static void FramePass()
    {
        s_running.RemoveAll(static t => t is null);
        int count = s_running.Count;
        s_isPassing = true;
        for (int i = 0; i < count; i++)
        {
            if (s_running[i] is not { } tween) continue;
            try { tween.Advance(); }
            catch (Exception e) { Log.Uncaught(e, tween); }
        }
        s_isPassing = false;
    }

    /// <summary>
    /// The time counts from the first update, so that a long load in between takes nothing of the movement; a tween that is
    /// started by another one's end follows it without a gap.
    /// </summary>
    private void Start() => (_isStarting, _last) = (true, s_isPassing ? Now : double.NaN);

    private bool HasOwnWayBack => !IsForward && BackDuration >= 0;

    private double Now => IgnoreTimeScale ? Time.UnscaledNowExact : Time.NowExact;

    private void Advance()
    {
        double now = Now, elapsed = double.IsNaN(_last) ? 0 : now - _last;
        _last = now;
        if (_isSkipping) { Finish(); return; }
        if (_isStarting) (_isStarting, _wait) = (false, HasOwnWayBack ? 0 : Delay);
        if (_wait > 0)
        {
            _wait -= elapsed;
            if (_wait > Tolerance) return;
            elapsed = _wait < -Tolerance ? -_wait : 0;
            _wait = 0;
        }
        float duration = HasOwnWayBack ? BackDuration : Duration;
        double step = duration > 0 ? elapsed / duration : 1;
        _factor += IsForward ? step : -step;
        bool isOver = IsForward ? _factor >= 1 - Tolerance : _factor <= Tolerance;
        if (isOver && Style == LoopStyle.Once) { Finish(); return; }
        if (_factor is > 1 + Tolerance or < -Tolerance) PassEnd();
        Sample((float)_factor, false);
    }

    private void PassEnd()
    {
        if (Style == LoopStyle.PingPong)
        {
            double beyond = _factor > 1 ? _factor - 1 : -_factor;
            beyond -= Math.Floor(beyond);
            _factor = IsForward ? 1 - beyond : beyond;
            IsForward = !IsForward;
            return;
        }
        OnLoop();
        _factor -= Math.Floor(_factor);
    }

    private void Finish()
    {
        _isSkipping = false;
        _factor = IsForward ? 1 : 0;
        Sample((float)_factor, true);
        Enabled = false;
        Finished.Raise();
    }
}
