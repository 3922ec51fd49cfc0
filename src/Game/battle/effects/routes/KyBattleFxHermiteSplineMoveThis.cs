namespace Vandrix;

/// <summary>Flies its object along a smooth curve through points of the world, facing the way it goes.</summary>
public sealed class KyBattleFxHermiteSplineMoveThis : Component
{
    public Vector3[] Positions = [], Tangents = [];

    /// <summary>In metres a second, measured along the straight lines between the points.</summary>
    public float Speed;
    public float TangentScale = 1;
    public bool IsLoop, IsAutoTangent;

    /// <summary>At the last point the effect plays out, and goes so many seconds later.</summary>
    public bool DestroyWhenEnd;
    public float DestroyDelay;

    private int currentEdgeIndex;
    private float currentMovedDistance;
    private bool isEnd;

    private float currentEdgeLength => Vector3.Distance(Positions[currentEdgeIndex], Positions[currentEdgeIndex + 1]);

    public void Restart()
    {
        Enabled = true;
        isEnd = false;
        currentEdgeIndex = 0;
        currentMovedDistance = 0;
        if (IsAutoTangent) CalculateTangents();
        Advance(0);
    }

    /// <summary>Each lies halfway between the way in and the way out.</summary>
    public void CalculateTangents()
    {
        if (Tangents.Length != Positions.Length) Tangents = new Vector3[Positions.Length];
        for (int i = 0; i < Positions.Length; i++)
        {
            Vector3 wayIn = i > 0 ? (Positions[i] - Positions[i - 1]).Normalized() : Vector3.Zero;
            Vector3 wayOut = i < Positions.Length - 1 ? (Positions[i + 1] - Positions[i]).Normalized() : Vector3.Zero;
            Tangents[i] = (wayIn + wayOut).Normalized() * (Speed * TangentScale);
        }
    }

    protected override void CreationStep()
    {
        if (KyBattle3dRoot.IsValid && Transform.Parent != KyBattle3dRoot.TransformLink) Transform.SetParent(KyBattle3dRoot.TransformLink);
    }

    protected override void FixedStep() => Advance(Time.FixedStep * KyTimer.SpeedOnEngineTime(KyGameTimer.Obj));

    private void Advance(float dt)
    {
        if (Positions.Length < 2 || Positions.Length != Tangents.Length)
        {
            Log.Warning("Incorrect parameters.");
            return;
        }
        currentMovedDistance += Speed * dt;

        // A loop of no length would go round for ever within one step.
        for (int passed = 0; currentMovedDistance > currentEdgeLength && !isEnd && passed < Positions.Length; passed++) LeaveEdge();
        Place(currentEdgeLength > 0 ? MathF.Min(1, currentMovedDistance / currentEdgeLength) : 1);
        if (isEnd) Arrive();
    }

    private void LeaveEdge()
    {
        isEnd = !IsLoop && currentEdgeIndex == Positions.Length - 2;
        if (isEnd) return;
        currentMovedDistance -= currentEdgeLength;
        currentEdgeIndex = (currentEdgeIndex + 1) % (Positions.Length - 1);
    }

    private void Place(float t)
    {
        Vector3 p0 = Positions[currentEdgeIndex], p1 = Positions[currentEdgeIndex + 1];
        Vector3 m0 = Tangents[currentEdgeIndex], m1 = Tangents[currentEdgeIndex + 1];
        float t2 = t * t, t3 = t2 * t;
        Transform.Position = (2 * t3 - 3 * t2 + 1) * p0 + (t3 - 2 * t2 + t) * m0 + (3 * t2 - 2 * t3) * p1 + (t3 - t2) * m1;
        Vector3 direction = (6 * t2 - 6 * t) * (p0 - p1) + (3 * t2 - 4 * t + 1) * m0 + (3 * t2 - 2 * t) * m1;
        if (direction != Vector3.Zero) Transform.Rotation = Maths.LookRotation(direction);
    }

    private void Arrive()
    {
        Enabled = false;
        if (!DestroyWhenEnd) return;
        SceneObject.SendPlayOut(reset: false);
        Destroy(SceneObject, DestroyDelay);
    }
}
