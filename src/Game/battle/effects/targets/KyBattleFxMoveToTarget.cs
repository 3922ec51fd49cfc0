/*
 * Each frame FrameStep picks the goal: the middle of the target object, else the given point, else
 * none, in which case the effect drifts by FallbackSpeed. Approach turns and moves it, and hands
 * over to ProcessArrival once it is close enough or has passed the goal. Enabling the component
 * arms the arrival again and drops the target object, so SetTarget has to be called after that.
 */
namespace Vandrix;

/// <summary>Flies an effect to a battle object or a point, and tells when it is there.</summary>
public sealed class KyBattleFxMoveToTarget : Component, KvBattleFxSetTargetHandler
{
    /// <summary>The squared distance at which it has arrived.</summary>
    private const float Epsilon = 0.001f;

    public float Speed;
    /// <summary>
    /// IsDisableWhenArrival ends the following after arrival and leaves the object active. When it
    /// is off, the effect keeps following a target that moves on.
    /// </summary>
    public bool IsParticleSystemEmitOffWhenArrival = true, IsDisableWhenArrival = true;
    public bool IsIgnoreTimeScale;

    /// <summary>How it flies without a target, in its own axes or the world's.</summary>
    public Vector3 FallbackSpeed;
    public bool FallbackIsLocal;
    public bool IsAlignToDirection, IsCancelAlignToDirectionWhileNearTarget;

    /// <summary>A squared distance.</summary>
    public float CancelAlignToDirectionNearTargetDistance;

    /// <summary>Their new particles start turned as the effect is.</summary>
    public ParticleSystem[] ParticleSystemsForRotate = [];
    public bool IsUseRandomOffset;
    public Vector3 RandomOffsetRange;
    public Action? arriveCallback;

    private ParticleSystem[] particleSystems = [];
    /// <summary>
    /// At most one of this and m_TargetPosition is set by SetTarget, as each overload clears the
    /// other.
    /// </summary>
    private KyBattleObject? targetObject;
    private Vector3? m_TargetPosition;
    private Vector3 randomOffset;
    private bool isArrival, isAlreadyParticleSystemOff;

    public void SetTarget(KyBattleObject? targetObject)
    {
        m_TargetPosition = null;
        this.targetObject = targetObject;
    }

    public void SetTarget(Vector3 targetPosition)
    {
        targetObject = null;
        m_TargetPosition = targetPosition;
    }

    public void SetIgnoreTimeScale(bool isIgnore) => IsIgnoreTimeScale = isIgnore;
    public void SetArriveCallback(Action? c) => arriveCallback = c;

    /// <summary>
    /// Reaches no particle system until StartStep has filled the array.
    /// </summary>
    public void SetParticlaSystemsEmission(bool value)
    {
        foreach (ParticleSystem particle in particleSystems)
            if (particle != null) particle.Emission = value;
    }

    public void ChangeStartRotation(Quaternion rotation)
    {
        foreach (ParticleSystem particle in ParticleSystemsForRotate) particle.StartRotation3D = rotation.ToEuler();
    }

    public void ProcessArrival(Vector3 targetPosition)
    {
        if (!isArrival)
        {
            isArrival = true;
            // Called once for each enabling, and before the position is set to the goal, so the
            // callback still sees the effect where its last step ended.
            arriveCallback?.Invoke();
        }
        Transform.Position = targetPosition;
        if (!IsParticleSystemEmitOffWhenArrival || isAlreadyParticleSystemOff) return;
        SetParticlaSystemsEmission(false);
        isAlreadyParticleSystemOff = true;
    }

    public void UpdatePositionByFallback() => Transform.Translate(FallbackSpeed * Time.Delta, world: !FallbackIsLocal);

    protected override void EnablingStep()
    {
        isArrival = isAlreadyParticleSystemOff = false;
        SetParticlaSystemsEmission(true);
        targetObject = null;
        // Drawn once for each enabling and not each frame, or the goal would jitter.
        if (IsUseRandomOffset) randomOffset = RandomEx.Range(Vector3.Zero, RandomOffsetRange);
    }

    protected override void StartStep() => particleSystems = GetComponentsInChildren<ParticleSystem>();

    protected override void FrameStep()
    {
        Vector3? target =
            targetObject != null ? targetObject.Transform.Position + Vector3.UnitY * (targetObject.Height / 2) : m_TargetPosition;
        if (target is not { } point)
        {
            UpdatePositionByFallback();
            if (IsAlignToDirection) ChangeStartRotation(Transform.Rotation);
        }
        else if (!IsDisableWhenArrival || !isArrival) Approach(IsUseRandomOffset ? point + randomOffset : point);
    }

    private void Approach(Vector3 point)
    {
        Vector3 way = point - Transform.Position;
        float squared = way.LengthSquared();
        // Epsilon is squared too: 0.001 means a distance of about 0.03.
        if (squared > Epsilon)
        {
            // Both sides are squared, so a limit of 4 stops the turning within 2 units.
            bool isTooNear = IsCancelAlignToDirectionWhileNearTarget && squared <= CancelAlignToDirectionNearTargetDistance;
            if (IsAlignToDirection && !isTooNear)
            {
                Transform.Rotation = Maths.LookRotation(way, Transform.Up);
                ChangeStartRotation(Transform.Rotation);
            }
            float dt = IsIgnoreTimeScale ? KyGameTimer.Game.unscaledDeltaTime : KyGameTimer.Game.deltaTime;
            Transform.Position += way.Normalized() * (Speed * dt);
            // The dot product is positive while the goal is still ahead. With the goal 1 ahead and
            // a step of 1.5, the rest is -0.5 and the product -0.5, so it counts as arrived and is
            // set back onto the goal.
            if (Vector3.Dot(way, point - Transform.Position) > 0) return;
        }
        ProcessArrival(point);
    }
}
