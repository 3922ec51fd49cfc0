/*
 * Runs the state machine of one layer and mixes its pose. Advance takes a waiting request or else
 * an open transition, then moves the states on; EndFrame must follow it, as only there a finished
 * cross-fade swaps the two StatePlay objects. In between, Mix and RootWay weigh old and new by the
 * same progress. Enter and exit calls and clip events are not run here but added to a list that
 * the constructor is given.
 */
namespace Engine;

/// <summary>
/// One layer of an animator at work. It changes its state at most once a frame, so that game code sees every state that it
/// passes. While a cross-fade runs, the old state stays the current one.
/// </summary>
internal sealed class LayerPlay
{
    /// <summary>
    /// Negative Seconds mark a hard cut; CrossFade clamps its own to 0 or more, so the two cannot
    /// be confused.
    /// </summary>
    private readonly record struct Request(int State, float Seconds, double Time, float Progress);

    private readonly Animator _animator;
    private readonly AnimatorLayer _layer;
    private readonly int _index;
    private readonly List<AnimatorCall> _calls;
    private readonly StateBehaviour[][] _behaviours;
    private StatePlay _current, _next;
    private AnimatorTransition? _transition;
    private Request? _request;
    /// <summary>
    /// Two buffers, because a fade that is interrupted twice reads the frozen picture while it
    /// mixes the next one.
    /// </summary>
    private Pose? _frozen, _spare;
    /// <summary>
    /// The share of the cross-fade that is done, which may run past 1 until EndFrame, and its
    /// length in seconds.
    /// </summary>
    private double _progress, _duration;
    private bool _isFrozen, _isEntered;
    private bool[]? _mask;

    public LayerPlay(Animator animator, AnimatorController controller, int index, List<AnimatorCall> calls)
    {
        (_animator, _layer, _index, _calls) = (animator, controller.Graph.Layers[index], index, calls);
        _current = new StatePlay(controller);
        _next = new StatePlay(controller);
        // The lowest layer starts at full weight, whatever its own setting says.
        Weight = index == 0 ? 1 : _layer.Weight;
        // One instance per state and behaviour type, indexed like the states; private constructors
        // work too. Rewind keeps them.
        _behaviours = [.. _layer.States.Select(static s => s.Behaviours.Select(static type => (StateBehaviour)Activator.CreateInstance(type, true)!).ToArray())];
        Rewind();
    }

    public string Name => _layer.Name;
    public float Weight { get; set; }
    public bool IsInTransition { get; private set; }
    public bool IsFromAny => IsInTransition && _transition is { IsFromAny: true };
    public StateBehaviour[][] Behaviours => _behaviours;
    public StateInfo Current => _layer.States.Length == 0 ? default : _current.InfoAt(_animator.Speed);
    public StateInfo Next => IsInTransition ? _next.InfoAt(_animator.Speed) : default;

    /// <summary>
    /// Tells no exit. The first state's entry is told by the next Advance, because _isEntered is
    /// cleared.
    /// </summary>
    public void Rewind()
    {
        IsInTransition = false;
        _isFrozen = false;
        _isEntered = false;
        _request = null;
        _transition = null;
        if (_layer.States.Length > 0) _current.Begin(_layer.States[0], 0, 0, _animator);
    }

    /// <summary>-1 for an unknown one.</summary>
    public int StateOf(int hash)
    {
        AnimatorState[] states = _layer.States;
        for (int i = 0; i < states.Length; i++) if (states[i].NameHash == hash) return i;
        return -1;
    }

    /// <summary>
    /// Only noted here and carried out by the next Advance, so the last request before it wins. The
    /// state must be a valid index of this layer.
    /// </summary>
    public void Play(int state, double time) => _request = new Request(state, -1, time, 0);

    /// <param name="progress">how much of the cross-fade counts as done</param>
    public void CrossFade(int state, float seconds, double time, float progress) =>
        _request = new Request(state, MathF.Max(0, seconds), time, progress);

    /// <param name="seconds">of the animator's own time</param>
    public void Advance(double seconds)
    {
        if (_layer.States.Length == 0) return;
        if (!_isEntered) Tell(_current, isExit: false);
        _isEntered = true;
        _current.Measure(_animator);
        if (IsInTransition) _next.Measure(_animator);
        double wait = 0;                                // until the state is left, when that lies within the frame
        // A request goes before all transitions, and those are not even tested in that frame.
        if (_request is { } request) Follow(request);
        else if (Choose(seconds, out wait) is { } transition)
        {
            Use(transition);
            // The old state first runs up to its exit time, and only the rest of the frame belongs
            // to the fade. With 0.02 of 0.05 seconds waited, a fade of 0.2 seconds gets 0.03 and
            // stands at 0.15.
            _current.Advance(wait);
            Start(transition.Target, transition.Duration, 0, transition);
        }
        double rest = seconds - wait;
        // The old state stops where the fade ends: at progress 0.9 of 0.2 seconds it moves by at
        // most 0.02.
        _current.Advance(IsInTransition ? Math.Min(rest, _duration * Math.Max(0, 1 - _progress)) : rest);
        if (!IsInTransition) return;
        _next.Advance(rest);
        // A fade without duration is through at once, and EndFrame ends it in the same frame.
        _progress += _duration > 0 ? rest / _duration : 1;
    }

    /// <summary>Collects the frame's events, and ends a cross-fade that is through.</summary>
    public void EndFrame()
    {
        if (_layer.States.Length == 0) return;
        // A layer without weight still runs its states, but its clip events are dropped.
        if (Weight > 0)
        {
            if (!_isFrozen) _current.CollectEvents(_calls);
            if (IsInTransition) _next.CollectEvents(_calls);
        }
        _current.EndFrame();
        if (!IsInTransition) return;
        _next.EndFrame();
        if (_progress < 1) return;
        // Must come before the swap, while _current is still the state that is left. The new
        // state's entry was told when the fade began.
        Tell(_current, isExit: true);
        (_current, _next) = (_next, _current);
        IsInTransition = false;
        _isFrozen = false;
        _transition = null;
    }

    /// <summary>Lays the layer's picture over what the layers below have made.</summary>
    /// <param name="layer">to work in</param>
    public void Mix(Pose result, Pose layer, AnimatedTree tree)
    {
        if (_layer.States.Length == 0 || Weight <= 0) return;
        MixAlone(layer, tree);
        // Built on first use and again when the number of bones changes.
        if (_layer.Mask.Length > 0 && _mask?.Length != tree.BoneCount) _mask = tree.MaskOf(_layer.Mask);
        result.Cover(layer, MathF.Min(1, Weight), _mask, _layer.IsAdditive);
    }

    /// <summary>
    /// At progress 0.25 the old state gives 0.75 of its way and the new one 0.25. A frozen picture
    /// does not move, so it gives none.
    /// </summary>
    public Vector3 RootWay()
    {
        if (_layer.States.Length == 0) return default;
        float next = IsInTransition ? (float)Math.Min(1, _progress) : 0;
        return (_isFrozen ? default : _current.RootWay() * (1 - next)) + (next > 0 ? _next.RootWay() * next : default);
    }

    public void ListClips(List<ClipInfo> clips, bool ofNext)
    {
        float next = IsInTransition ? (float)Math.Min(1, _progress) : 0;
        if (_layer.States.Length == 0) return;
        if (!ofNext) _current.ListClips(clips, 1 - next);
        else if (IsInTransition) _next.ListClips(clips, next);
    }

    private void MixAlone(Pose layer, AnimatedTree tree)
    {
        layer.Clear(tree);
        float next = IsInTransition ? (float)Math.Min(1, _progress) : 0;
        if (next < 1)
        {
            if (_isFrozen) layer.Add(_frozen!, 1 - next);
            else _current.Mix(layer, tree, 1 - next, _layer.IsAdditive);
        }
        if (next > 0) _next.Mix(layer, tree, next, _layer.IsAdditive);
        layer.Finish(tree, _layer.IsAdditive);
    }

    private void Follow(Request request)
    {
        _request = null;
        if (request.Seconds >= 0)
        {
            Start(request.State, request.Seconds, request.Time, null);
            // Start sets the progress to 0, so the requested one has to be set after it.
            _progress = request.Progress;
            return;
        }
        // A cut in the middle of a fade leaves both states, so both exits are told before the new
        // entry.
        Tell(_current, isExit: true);
        if (IsInTransition) Tell(_next, isExit: true);
        IsInTransition = false;
        _isFrozen = false;
        _transition = null;
        _current.Begin(_layer.States[request.State], request.State, request.Time, _animator);
        Tell(_current, isExit: false);
    }

    private void Start(int state, double duration, double time, AnimatorTransition? transition)
    {
        // Has to run before _next and _progress are overwritten, since the mix needs both. The
        // interrupted target gets its exit here; _current stays and gets its own when the new fade
        // ends.
        if (IsInTransition)
        {
            // What is seen now is what the new state is faded in from.
            MixAlone(_spare ??= new Pose(), _animator.Tree);
            (_frozen, _spare, _isFrozen) = (_spare, _frozen, true);
            Tell(_next, isExit: true);
        }
        _next.Begin(_layer.States[state], state, time, _animator);
        IsInTransition = true;
        _progress = 0;
        _duration = duration;
        _transition = transition;
        Tell(_next, isExit: false);
    }

    private AnimatorTransition? Choose(double seconds, out double wait)
    {
        StatePlay shown = IsInTransition ? _next : _current;
        // The list runs from most to least urgent, and it is tested even during a cross-fade.
        foreach (AnimatorTransition transition in _layer.AnyTransitions)
        {
            bool runs = ReferenceEquals(transition, _transition);
            bool isThere = transition.Target == shown.Index || (SharesTag(transition, shown) && HoldsOn(transition));
            if (isThere && !transition.CanRepeat)
            {
                // A state already shown is not entered again. While its conditions hold, the break
                // also shuts out the less urgent transitions.
                if (runs || HoldsOn(transition)) break;
                continue;
            }
            if (IsOpen(transition, seconds, out wait)) return transition;
            if (runs) break;                            // what comes after it is less urgent
        }
        // A state's own transitions cannot interrupt a cross-fade.
        if (!IsInTransition)
            foreach (AnimatorTransition transition in _current.State.Transitions)
                if (IsOpen(transition, seconds, out wait)) return transition;
        wait = 0;
        return null;
    }

    private bool SharesTag(AnimatorTransition transition, StatePlay shown) =>
        shown.State.Tag.Length > 0 && shown.State.Tag == _layer.States[transition.Target].Tag;

    /// <summary>The state that a more urgent transition has led to is still asked for: less urgent ones do not leave it.</summary>
    private bool HoldsOn(AnimatorTransition transition)
    {
        // A trigger asks for one change only, so a transition that has one never holds its state.
        foreach (AnimatorCondition condition in transition.Conditions)
            if (_animator.IsTrigger(condition.Parameter) || !_animator.Holds(condition)) return false;
        return true;
    }

    private bool IsOpen(AnimatorTransition transition, double seconds, out double wait)
    {
        wait = 0;
        foreach (AnimatorCondition condition in transition.Conditions)
            if (!_animator.Holds(condition)) return false;
        if (transition.ExitTime is not { } exit) return true;
        double now = _current.Time, passes = _current.PassesPerSecond, at = exit;
        // The first exit point not before now: with exit 0.75, a time of 2.7 gives 2.75 and 2.8
        // gives 3.75.
        if (_current.IsLooping && exit < 1) at = Math.Ceiling(now - exit) + exit;               // in every pass anew
        if (passes <= 0 || now + seconds * passes < at) return now >= at;
        // At 2 passes per second, from 2.7 to 2.75 are 0.025 seconds.
        wait = Math.Max(0, (at - now) / passes);
        return true;
    }

    private void Use(AnimatorTransition transition)
    {
        // Only the chosen transition spends its triggers; testing in Choose leaves this step out.
        foreach (AnimatorCondition condition in transition.Conditions) _animator.TakeTrigger(condition.Parameter);
    }

    private void Tell(StatePlay play, bool isExit)
    {
        // The state's info is taken now, because the same StatePlay may be begun anew for another
        // state later.
        foreach (StateBehaviour behaviour in _behaviours[play.Index])
            _calls.Add(new AnimatorCall(behaviour, play.InfoAt(_animator.Speed), _index, isExit));
    }
}
