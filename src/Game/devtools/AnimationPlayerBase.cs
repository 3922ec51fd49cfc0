namespace Vandrix;

/// <summary>Plays clips on the animator of its object without the animator's states.</summary>
public abstract partial class AnimationPlayerBase : Component
{
    /// <summary>Starts whenever the object is shown.</summary>
    public bool PlayOnAwake = true;

    /// <summary>Hides the object when a clip that does not loop has reached its end.</summary>
    public bool DeactivateOnEnd;

    protected bool _graphConnected;
    protected Animator? _animator;
    protected AnimationGraph? _graph;
    protected AnimationPlayable? _playable;
    protected bool _initialized;

    /// <summary>None on an object without one.</summary>
    public Animator? Animator
    {
        get
        {
            if (_animator == null) _animator = GetComponent<Animator>();
            return _animator;
        }
    }

    public bool ApplyRootMotion
    {
        get => Animator != null && Animator.ApplyRootMotion;
        set
        {
            if (Animator != null) Animator.ApplyRootMotion = value;
        }
    }

    /// <summary>Goes on while the game's time is stopped or slowed.</summary>
    public bool UpdateMode
    {
        get => Animator != null && Animator.Unscaled;
        set
        {
            if (Animator != null) Animator.Unscaled = value;
        }
    }

    /// <summary>The figure moves although no camera sees it.</summary>
    public bool CullingMode
    {
        get => Animator != null && Animator.AlwaysAnimate;
        set
        {
            if (Animator != null) Animator.AlwaysAnimate = value;
        }
    }

    protected bool HasGraph => _graph is { IsValid: true };

    /// <summary>Builds the graph; later calls do nothing.</summary>
    public virtual void Init()
    {
        if (_initialized) return;
        _animator = GetComponent<Animator>();
        _graph = new AnimationGraph();
        _graphConnected = false;
        _playable = new AnimationPlayable();
        _graph.Add(_playable, inputs: 1);
        _initialized = true;
    }

    public void Play()
    {
        if (!HasGraph) return;
        if (!_graphConnected && Animator != null)
        {
            _graph!.SetOutput(Animator, _playable!.Playable);
            _graphConnected = true;
        }
        _graph!.Play();
    }

    public void Stop()
    {
        if (HasGraph) _graph!.Stop();
    }

    public void Pause()
    {
        if (IsPlaying()) _graph!.Stop();
    }

    public void Resume()
    {
        if (HasGraph && !IsPlaying()) _graph!.Play();
    }

    /// <summary>Shows the clips at their times now.</summary>
    public void Evaluate()
    {
        if (HasGraph) _graph!.Evaluate();
    }

    public bool IsPlaying() => HasGraph && _graph!.IsPlaying;

    protected override void CreationStep() => Init();

    protected override void EnablingStep()
    {
        Init();
        if (PlayOnAwake) Play();
    }

    protected override void DisablingStep()
    {
        if (_initialized) Stop();
    }

    protected override void DestructionStep()
    {
        if (HasGraph) _graph!.Destroy();
    }
}
