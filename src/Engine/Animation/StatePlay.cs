namespace Engine;

/// <summary>One state of a layer while it plays: how far it is, and how its clips are mixed.</summary>
internal sealed class StatePlay
{
    private readonly AnimatorController _controller;
    private readonly float[] _weights;

    public StatePlay(AnimatorController controller)
    {
        _controller = controller;
        int most = 1;
        foreach (AnimatorLayer layer in controller.Graph.Layers)
            foreach (AnimatorState state in layer.States) most = Math.Max(most, state.Clips.Length);
        _weights = new float[most];
    }

    public AnimatorState State { get; private set; } = null!;
    public int Index { get; private set; }

    /// <summary>In passes; the one before is that of the last frame.</summary>
    public double Time { get; private set; }
    public double TimeBefore { get; private set; }

    /// <summary>Nothing of it has been played yet, so that what lies at its very start is still to come.</summary>
    public bool IsFresh { get; private set; }

    /// <summary>Of one pass at speed 1, in seconds.</summary>
    public float Length { get; private set; } = 1;
    public float Speed { get; private set; } = 1;
    public bool IsLooping { get; private set; }
    public float PassesPerSecond => Speed / Length;

    public void Begin(AnimatorState state, int index, double time, Animator animator)
    {
        State = state;
        Index = index;
        Time = time;
        TimeBefore = time;
        IsFresh = true;
        Measure(animator);
    }

    /// <summary>Mixes the clips anew from the parameters, which also sets the length.</summary>
    public void Measure(Animator animator)
    {
        AnimatorState state = State;
        Speed = state.SpeedParameter < 0 ? state.Speed : state.Speed * animator.FloatAt(state.SpeedParameter);
        int[] clips = state.Clips;
        IsLooping = state.Loops;
        if (clips.Length == 0) { Length = 1; return; }
        if (clips.Length == 1) _weights[0] = 1;
        else
        {
            var point = new Vector2(animator.FloatAt(state.BlendParameters[0]),
                state.BlendParameters.Length > 1 ? animator.FloatAt(state.BlendParameters[1]) : 0);
            BlendWeights.At(point, state.BlendPoints, _weights);
        }
        float length = 0, found = 0;
        for (int i = 0; i < clips.Length; i++)
        {
            if (_weights[i] <= 0 || ClipAt(i) is not { } clip) continue;
            length += _weights[i] * (clip.Length > 0 ? clip.Length : 1 / clip.FrameRate);
            found += _weights[i];
            IsLooping |= clip.IsLooping;
        }
        Length = found > 0 ? length / found : 1;
    }

    public void Advance(double seconds) => Time += seconds * PassesPerSecond;

    /// <summary>From here on the next frame counts.</summary>
    public void EndFrame()
    {
        if (Time != TimeBefore) IsFresh = false;
        TimeBefore = Time;
    }

    public AnimationClip? ClipAt(int i) => _controller.ClipAt(State.Clips[i]) is { IsDestroyed: false } clip ? clip : null;

    public StateInfo InfoAt(float animatorSpeed)
    {
        float speed = MathF.Abs(Speed * animatorSpeed);
        return new StateInfo(State.NameHash, State.TagHash, (float)Time, speed > 0 ? Length / speed : float.PositiveInfinity, IsLooping);
    }

    public void Mix(Pose pose, AnimatedTree tree, float weight, bool asChange)
    {
        for (int i = 0; i < State.Clips.Length; i++)
            if (_weights[i] > 0.0001f && ClipAt(i) is { } clip)
                pose.Add(clip, tree.Bind(clip), SecondsIn(clip, Time), weight * _weights[i], asChange);
    }

    public void ListClips(List<ClipInfo> clips, float weight)
    {
        for (int i = 0; i < State.Clips.Length; i++)
            if (_weights[i] > 0.0001f && ClipAt(i) is { } clip) clips.Add(new ClipInfo(clip, weight * _weights[i]));
    }

    /// <summary>The events that this frame passed, of the clip that counts most.</summary>
    public void CollectEvents(List<AnimatorCall> calls)
    {
        AnimationClip? most = null;
        float weight = 0;
        for (int i = 0; i < State.Clips.Length; i++)
            if (_weights[i] > weight && ClipAt(i) is { } clip) (most, weight) = (clip, _weights[i]);
        if (most is null || most.Events.Length == 0) return;
        foreach (ClipEvent passed in ClipEvents.Between(most, TimeBefore, Time, IsFresh && Time != TimeBefore, IsLooping))
            calls.Add(new AnimatorCall(passed, most));
    }

    /// <summary>How far the frame moved the animated object itself, by the clips' own paths.</summary>
    public Vector3 RootWay()
    {
        Vector3 way = default;
        for (int i = 0; i < State.Clips.Length; i++)
        {
            if (_weights[i] <= 0 || ClipAt(i) is not { } clip) continue;
            int track = Array.FindIndex(clip.Transforms, static t => t.Path.Length == 0 && t.Positions is not null);
            if (track >= 0) way += (RootAt(clip, track, Time) - RootAt(clip, track, TimeBefore)) * _weights[i];
        }
        return way;
    }

    private Vector3 RootAt(AnimationClip clip, int track, double time)
    {
        Vector3 position = Pose.PositionOf(clip, track, SecondsIn(clip, time));
        Vector3[] path = clip.Transforms[track].Positions!;
        return IsLooping ? position + (path[^1] - path[0]) * (float)Math.Floor(time) : position;
    }

    private float SecondsIn(AnimationClip clip, double time) =>
        (float)(IsLooping ? time - Math.Floor(time) : Math.Clamp(time, 0, 1)) * clip.Length;
}
