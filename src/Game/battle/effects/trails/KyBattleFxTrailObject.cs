/*
 * A launcher or other caller fills in start, direction, distance, speed and tail length; FrameStep
 * then adds to movedDistance, from which ForceUpdate derives position and tail. The object itself
 * flies on past Distance by the tail's length, while the drawn front stays at the end point, so
 * the tail seems to run into it. Then the object is deactivated for reuse or destroyed.
 */
namespace Vandrix;

/// <summary>One streak of a stream: a head that flies straight ahead, and a tail that runs out after it has arrived.</summary>
public sealed class KyBattleFxTrailObject : Component, IRecyclable
{
    /// <summary>The share of its full length below which a tail is not drawn.</summary>
    private const float ShortestTail = 0.05f;

    public Vector3 StartPosition, Direction;
    public float Distance, Speed, MaxTrailLength;

    private readonly Vector3[] positionsForLineRenderer = new Vector3[2];
    private KyBattleFxTrailObjectLauncher? parentLauncher;
    private LineRenderer? lineRenderer;
    private float movedDistance;
    private bool isCacheEnabled = true, isReached;

    public Transform TransformCache => Transform;
    public float MovedDistance { get => movedDistance; set => movedDistance = value; }
    public bool IsCacheEnabled { set => isCacheEnabled = value; }
    public bool IsActive => SceneObject.ActiveSelf;

    public void Reset() => SceneObject.SetActive(true);
    public void SetParentLauncher(KyBattleFxTrailObjectLauncher? launcher) => parentLauncher = launcher;

    public void SetTargetPosition(Vector3 startPosition, Vector3 targetPosition)
    {
        StartPosition = startPosition;
        Direction = (targetPosition - startPosition).Normalized();
        Distance = Vector3.Distance(startPosition, targetPosition);
    }

    /// <summary>Places the head and draws the tail now.</summary>
    public void ForceUpdate()
    {
        Transform.Position = StartPosition + Direction * movedDistance;
        if (lineRenderer == null) return;

        // Both values are distances behind the object. With Distance 10, MaxTrailLength 4 and 12
        // moved, head is 2 and tail 4, so the line spans 10 to 8 on the way.
        float head = Math.Clamp(movedDistance - Distance, 0, MathF.Max(0, MaxTrailLength));
        // Just after the start the tail is only as long as the way flown, so it does not reach
        // behind the start.
        float tail = MathF.Min(movedDistance, MaxTrailLength);
        if (MathF.Abs(tail - head) < MaxTrailLength * ShortestTail) head = tail = 0;
        // The points lie on the object's own backward axis, so the object must be turned to face
        // Direction.
        positionsForLineRenderer[0] = -Vector3.UnitZ * head;
        positionsForLineRenderer[1] = -Vector3.UnitZ * tail;
        lineRenderer.SetPositions(positionsForLineRenderer);
    }

    protected override void CreationStep() => lineRenderer = GetComponentInChildren<LineRenderer>();

    protected override void EnablingStep()
    {
        // Enabling sets the distance to zero, so a head start through MovedDistance has to be
        // given afterwards.
        movedDistance = 0;
        isReached = false;
    }

    protected override void FrameStep()
    {
        if (!isReached && movedDistance >= Distance)
        {
            isReached = true;
            // Reports the exact end point, as the object may already have flown past it.
            if (parentLauncher != null) parentLauncher.ReportTrailObjectReached(StartPosition + Direction * Distance, Direction);
        }
        // A streak without forward speed would never get there, so it is retired as well.
        if (movedDistance >= Distance + MaxTrailLength || Speed <= 0)
        {
            if (isCacheEnabled) SceneObject.SetActive(false);
            else Destroy(SceneObject);
        }
        movedDistance += KyGameTimer.Obj.deltaTime * Speed;
        ForceUpdate();
    }
}
