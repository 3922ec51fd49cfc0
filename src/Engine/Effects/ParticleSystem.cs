namespace Engine;

/// <summary>Many small pictures or meshes that live for a moment. A <see cref="ParticleRenderer"/> on the same object shows them.</summary>
/// <remarks>
/// A pass emits for <see cref="Duration"/>; after <see cref="Stop"/>, or at the end of the last pass, the living particles
/// finish, and only then the system counts as stopped. Calls reach the systems below the object too unless told not to.
/// </remarks>
public sealed partial class ParticleSystem : Component
{
    // Longer steps would let particles fly straight on through bends and floors.
    private const float LongestStep = 0.05f;

    private static readonly RunningList<ParticleSystem> s_running = new();
    private static uint s_lastSeed = 1;

    private SmallRandom _random = new(1);
    private float _time, _owed, _owedByWay;
    private bool _isEmitting, _isPaused, _hasPlayed, _isSubEmitter;
    private Vector3? _placeBefore;

    /// <summary>It emits, or some of its particles are still there, and it is not paused.</summary>
    public bool IsPlaying => !_isPaused && !IsStopped;

    /// <summary>No more particles come, and the last one is gone.</summary>
    public bool IsStopped => !_isEmitting && _count == 0;
    public bool IsPaused => _isPaused;

    /// <summary>In seconds of the present pass.</summary>
    public float Time => _time;

    /// <summary>There are particles, or more may come.</summary>
    public bool IsAlive(bool withChildren = true)
    {
        if (!IsStopped) return true;
        if (!withChildren) return false;
        for (int i = 0; i < Transform.ChildCount; i++) if (IsAliveBelow(Transform.GetChild(i))) return true;
        return false;
    }

    /// <summary>Begins a pass, or goes on after a pause.</summary>
    public void Play(bool withChildren = true)
    {
        ForAll(withChildren, static (system, _) =>
        {
            bool wasPaused = system._isPaused;
            system._isPaused = false;
            if (!system._isEmitting && !(wasPaused && system._count > 0)) system.Begin();
        });
    }

    /// <summary>No more particles come; the living ones finish.</summary>
    public void Stop(bool withChildren = true) =>
        ForAll(withChildren, static (system, _) => (system._isEmitting, system._isPaused) = (false, false));

    public void Pause(bool withChildren = true) => ForAll(withChildren, static (system, _) => system._isPaused |= !system.IsStopped);

    /// <summary>Takes the living particles away.</summary>
    public void Clear(bool withChildren = true) => ForAll(withChildren, static (system, _) => system.RemoveAll());

    /// <summary>Goes on by so many seconds now and stays paused.</summary>
    /// <param name="restart">begins a new pass without particles first</param>
    public void Simulate(float dt, bool withChildren = true, bool restart = false)
    {
        ForAll(withChildren, restart
            ? static (system, seconds) =>
            {
                system.RemoveAll();
                system.Begin();
                system.StepByHand(seconds);
            }
        : static (system, seconds) => system.StepByHand(seconds), dt);
    }

    internal static void FramePass() => s_running.Run(static system =>
    {
        if (!system._isPaused) system.Advance(Engine.Time.Delta);
    });

    protected internal override void CreationStep()
    {
        foreach (SubEmitter sub in SubEmitterList) if (sub.System != null) sub.System._isSubEmitter = true;
    }

    protected internal override void EnablingStep()
    {
        s_running.Add(this);
        if (PlayAutomatically) Begin();
    }

    protected internal override void DisablingStep()
    {
        s_running.Remove(this);
        (_isEmitting, _isPaused) = (false, false);
        RemoveAll();
        Buffers.GiveBack(ref _particles);
    }

    private void Begin()
    {
        _random = new SmallRandom(Seed != 0 ? (uint)Seed : s_lastSeed += 0x9E3779B9);
        _time = -StartDelay;
        _owed = 0;
        _owedByWay = 0;
        _isEmitting = !_isSubEmitter;
        _isPaused = false;
        _hasPlayed = true;
        _placeBefore = null;                            // whoever begins it may still put it in its place
    }

    private void StepByHand(float seconds)
    {
        if (!_hasPlayed) Begin();
        _isPaused = false;
        Advance(seconds);
        _isPaused = !IsStopped;
    }

    private void Advance(float seconds)
    {
        seconds *= SimulationSpeed;
        if (seconds <= 0 || IsStopped) { _placeBefore = Transform.Position; return; }
        int steps = Math.Clamp((int)MathF.Ceiling(seconds / LongestStep), 1, 1000);
        Vector3 to = Transform.Position, from = _placeBefore ?? to;
        for (int i = 0; i < steps; i++)
        {
            MoveAll(seconds / steps);
            if (_isEmitting) Emit(seconds / steps, Vector3.Lerp(from, to, i / (float)steps), Vector3.Lerp(from, to, (i + 1f) / steps));
        }
        _placeBefore = to;
        TellHits();
    }

    private void ForAll(bool withChildren, Action<ParticleSystem, float> call, float seconds = 0)
    {
        call(this, seconds);
        if (!withChildren) return;
        for (int i = 0; i < Transform.ChildCount; i++) ForAllBelow(Transform.GetChild(i), call, seconds);
    }

    private static void ForAllBelow(Transform transform, Action<ParticleSystem, float> call, float seconds)
    {
        if (!transform.SceneObject.ActiveInHierarchy) return;
        if (transform.GetComponent<ParticleSystem>() is { Enabled: true } system) call(system, seconds);
        for (int i = 0; i < transform.ChildCount; i++) ForAllBelow(transform.GetChild(i), call, seconds);
    }

    private static bool IsAliveBelow(Transform transform)
    {
        if (!transform.SceneObject.ActiveInHierarchy) return false;
        if (transform.GetComponent<ParticleSystem>() is { IsStopped: false }) return true;
        for (int i = 0; i < transform.ChildCount; i++) if (IsAliveBelow(transform.GetChild(i))) return true;
        return false;
    }
}
