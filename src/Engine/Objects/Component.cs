using System.Collections;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>A part of a scene object. The engine calls its steps; classes override those that they need.</summary>
public abstract class Component : EngineObject
{
    private bool _enabled = true;

    protected Component() => Table = StepTable.Of(GetType());

    public SceneObject SceneObject { get; internal set; } = null!;
    public Transform Transform => SceneObject.Transform;

    /// <summary>The name of the scene object.</summary>
    public override string Name
    {
        get => SceneObject.Name;
        set => SceneObject.Name = value;
    }

    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            Life.Refresh(this);
        }
    }

    public bool IsActiveAndEnabled => _enabled && !IsDestroyed && SceneObject.ActiveInHierarchy;

    internal StepTable Table { get; }
    internal Steps Listed { get; set; }

    /// <summary>The place in the list of its class.</summary>
    internal int IndexPlace { get; set; }
    internal bool IsCreated { get; set; }
    internal bool HasStarted { get; set; }

    /// <summary>Between its enabling and its disabling step.</summary>
    internal bool IsRunning { get; set; }

    /// <summary>Null until something is bound to the component.</summary>
    internal Reactive.Lifetime? Lifetime { get; set; }

    // The steps, in the order of a life.

    /// <summary>Once, when the object is active for the first time, even if the component is disabled.</summary>
    protected internal virtual void CreationStep() { }
    protected internal virtual void EnablingStep() { }

    /// <summary>Once, before the first per-frame step, when all creation steps are over.</summary>
    protected internal virtual void StartStep() { }

    /// <summary>A start step that goes on over several frames: its first part runs with the start step.</summary>
    protected internal virtual IEnumerator? StartRoutineStep() => null;
    protected internal virtual void FixedStep() { }
    protected internal virtual void FrameStep() { }

    /// <summary>After all per-frame steps and animators.</summary>
    protected internal virtual void AfterFrameStep() { }
    protected internal virtual void DisablingStep() { }

    /// <summary>Once; never when the creation step did not run.</summary>
    protected internal virtual void DestructionStep() { }

    protected internal virtual void PauseStep(bool isPaused) { }
    protected internal virtual void FocusStep(bool hasFocus) { }
    protected internal virtual void QuitStep() { }

    protected internal virtual void TriggerEnterStep(Collider other) { }
    protected internal virtual void TriggerStayStep(Collider other) { }
    protected internal virtual void TriggerExitStep(Collider other) { }
    protected internal virtual void CollisionEnterStep(Collision collision) { }
    protected internal virtual void CollisionStayStep(Collision collision) { }
    protected internal virtual void CollisionExitStep(Collision collision) { }
    protected internal virtual void ParticleCollisionStep(SceneObject other) { }
    protected internal virtual void RootMotionStep() { }
    protected internal virtual void BeforeRenderStep(Camera camera) { }

    /// <summary>Once a frame: developers' tools ask for their controls, see <see cref="Ui.Panels"/>.</summary>
    protected internal virtual void PanelStep() { }

    // Routines

    /// <summary>Runs the routine's first part now and the rest frame by frame, as long as this component runs.</summary>
    /// <param name="name">Filled by the compiler: the text before the first bracket is the routine's name.</param>
    public Routine StartRoutine(IEnumerator steps, [CallerArgumentExpression(nameof(steps))] string name = "") =>
        Routines.Start(this, steps, name);

    public void StopRoutine(Routine? routine) => routine?.Stop();
    public void StopRoutine(string name) => Routines.Stop(this, name);
    public void StopAllRoutines() => Routines.Stop(this, null);

    // Look-ups, as on the scene object

    public T? GetComponent<T>() where T : class => SceneObject.GetComponent<T>();
    public T[] GetComponents<T>() where T : class => SceneObject.GetComponents<T>();
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentInChildren<T>(includeInactive);
    public T? GetComponentInParent<T>(bool includeInactive = false) where T : class => SceneObject.GetComponentInParent<T>(includeInactive);
    public T[] GetComponentsInChildren<T>(bool includeInactive = false) where T : class =>
        SceneObject.GetComponentsInChildren<T>(includeInactive);
    public void GetComponentsInChildren<T>(List<T> result, bool includeInactive = false) where T : class =>
        SceneObject.GetComponentsInChildren(result, includeInactive);

    /// <summary>
    /// The object is shown no more. Unlike the disabling step, a component that was switched off before hears of it, too.
    /// </summary>
    internal virtual void HidingStep() { }

    internal void MarkDestroyed() => IsDestroyed = true;

    private protected override void Remove()
    {
        if (this is Transform) throw new InvalidOperationException("A transform goes with its scene object.");
        Life.End([this]);
        SceneObject.Forget(this);
    }
}
