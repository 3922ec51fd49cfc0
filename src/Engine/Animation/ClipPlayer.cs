namespace Engine;

/// <summary>Plays clips on a tree of objects, without states.</summary>
public sealed class ClipPlayer : Component
{
    private static readonly RunningList<ClipPlayer> s_running = new();

    private readonly List<ClipState> _states = [];
    private readonly Pose _pose = new();
    private readonly List<(ClipEvent What, AnimationClip Clip)> _passed = [];
    private AnimatedTree? _tree;

    /// <summary>The clip that plays when none is named.</summary>
    [TemplateField] public AnimationClip? Clip { get; set; }

    /// <summary>Further clips that are there from the start, under their own names.</summary>
    [TemplateField] public AnimationClip[] Clips { get; set; } = [];

    /// <summary>Plays <see cref="Clip"/> each time the object is shown.</summary>
    [TemplateField] public bool PlayAutomatically { get; set; } = true;

    public bool IsPlaying
    {
        get
        {
            foreach (ClipState state in _states) if (state.IsPlaying) return true;
            return false;
        }
    }

    /// <summary>In the order in which the clips were added. It changes with them: copy it to remove clips on the way.</summary>
    public IReadOnlyList<ClipState> States
    {
        get
        {
            TakeTemplateClips();
            return _states;
        }
    }

    /// <summary>Null when no clip has the name.</summary>
    public ClipState? this[string name]
    {
        get
        {
            TakeTemplateClips();
            return _states.Find(state => state.Name == name);
        }
    }

    /// <summary>Another clip of that name goes.</summary>
    public void AddClip(AnimationClip clip, string name)
    {
        RemoveClip(name);
        _states.Add(new ClipState(name, clip));
    }

    public void RemoveClip(string name) => _states.RemoveAll(state => state.Name == name);

    /// <summary>Plays a clip, or the default one, from where its time stands, and stops the others of its layer.</summary>
    /// <returns>false when there is no such clip</returns>
    public bool Play(string? name = null) => Begin(name) is not null;

    /// <summary>The same, and the pose that shows now goes over into the clip's.</summary>
    public bool CrossFade(string name, float seconds = 0.3f)
    {
        var before = new Pose();
        if (this[name] is { } next)
        {
            Tree.Bind(next.Clip);
            Tree.Read(before);
        }
        if (Begin(name) is not { } state) return false;
        (state.Before, state.FadeSeconds, state.FadedSeconds) = (seconds > 0 ? before : null, seconds, 0);
        return true;
    }

    /// <summary>Stops all clips and rewinds them; what shows stays.</summary>
    public void Stop()
    {
        foreach (ClipState state in _states) Stop(state);
    }

    public void Stop(string name)
    {
        if (this[name] is { } state) Stop(state);
    }

    /// <summary>Sets all clips back to their start without stopping them.</summary>
    public void Rewind()
    {
        foreach (ClipState state in _states) state.Time = 0;
    }

    /// <summary>Shows the playing clips at their times now.</summary>
    public void Sample()
    {
        for (int layer = int.MinValue; NextLayer(ref layer);)
            foreach (ClipState state in _states)
                if (state.IsPlaying && state.Layer == layer) Show(state);
    }

    internal static void FramePass() => s_running.Run(static player => player.Advance(Engine.Time.Delta));

    protected internal override void EnablingStep()
    {
        s_running.Add(this);
        if (PlayAutomatically && Clip is { IsDestroyed: false }) Play();
    }

    protected internal override void DisablingStep() => s_running.Remove(this);

    internal override void HidingStep() => Stop();

    private AnimatedTree Tree => _tree ??= new AnimatedTree(Transform);

    private void Advance(float seconds)
    {
        if (!IsPlaying) return;
        foreach (ClipState state in _states)
        {
            if (!state.IsPlaying) continue;
            float before = state.Time;
            state.Time += seconds * state.Speed;
            state.FadedSeconds += seconds;
            if (state.Length > 0 && state.Clip.Events.Length > 0)
                foreach (ClipEvent what in ClipEvents.Between(state.Clip, before / state.Length, state.Time / state.Length,
                    state.IsFresh && state.Time != before, state.HowItEnds == WrapMode.Loop))
                    _passed.Add((what, state.Clip));
            if (state.Time != before) state.IsFresh = false;
        }
        Sample();
        foreach (ClipState state in _states)
            if (state.IsPlaying && state.HowItEnds == WrapMode.Once && (state.Speed >= 0 ? state.Time >= state.Length : state.Time <= 0))
                Stop(state);
        CallEvents();
    }

    private void CallEvents()
    {
        for (int i = 0; i < _passed.Count && !IsDestroyed; i++) ClipEvents.Call(SceneObject, _passed[i].What, _passed[i].Clip);
        _passed.Clear();
    }

    private ClipState? Begin(string? name)
    {
        if (name is null)
        {
            if (Clip is not { IsDestroyed: false } clip) return null;
            name = clip.Name;
            if (this[name] is null) AddClip(clip, name);
        }
        if (this[name] is not { } state) return null;
        foreach (ClipState other in _states)
            if (other != state && other.Layer == state.Layer) Stop(other);
        if (!state.IsPlaying) state.IsFresh = true;
        state.IsPlaying = true;
        state.Before = null;
        return state;
    }

    private static void Stop(ClipState state) => (state.IsPlaying, state.Time, state.Before) = (false, 0, null);

    private void Show(ClipState state)
    {
        ClipBinding binding = Tree.Bind(state.Clip);
        _pose.Clear(Tree);
        _pose.Add(state.Clip, binding, state.Shown, 1, asChange: false);
        if (state.Before is not null)
        {
            float part = state.FadedSeconds / state.FadeSeconds;
            if (part < 1) _pose.FadeFrom(state.Before, part);
            else state.Before = null;
        }
        Tree.WriteMoved(_pose);
    }

    private bool NextLayer(ref int layer)
    {
        int next = int.MaxValue;
        foreach (ClipState state in _states)
            if (state.IsPlaying && state.Layer > layer) next = Math.Min(next, state.Layer);
        layer = next;
        return next != int.MaxValue;
    }

    private void TakeTemplateClips()
    {
        if (Clips.Length == 0) return;
        foreach (AnimationClip clip in Clips)
            if (clip is { IsDestroyed: false } && !_states.Exists(state => state.Name == clip.Name))
                _states.Add(new ClipState(clip.Name, clip));
        Clips = [];
    }
}
