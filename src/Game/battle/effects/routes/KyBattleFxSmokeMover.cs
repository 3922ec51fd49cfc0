namespace Vandrix;

/// <summary>Lets an effect creep to an enemy and follow it, and notes evenly spaced points on its way.</summary>
public sealed class KyBattleFxSmokeMover : Component
{
    private readonly List<OrfekHSFirePosition> firePosList = [];
    private KyBattleObject? target;
    private float moveDuration, timer, routeSpan, toleranceDistanceAfterFired;
    private Vector3 selfOriginPos, fireStartTargetPosition;
    private bool isFireStart, isEnd;

    /// <param name="time">seconds that it takes to get there</param>
    /// <param name="toleranceDistance">squared: a target that gets so far after the firing has begun has shaken it off</param>
    public void Setup(KyBattleObject obj, float time, float routeSpan, float toleranceDistance)
    {
        target = obj;
        moveDuration = time;
        this.routeSpan = routeSpan;
        toleranceDistanceAfterFired = toleranceDistance;
        timer = 0;
        isEnd = isFireStart = false;
        firePosList.Clear();
        selfOriginPos = Transform.Position;
    }

    public void FireStart()
    {
        if (target != null) fireStartTargetPosition = target.Transform.Position;
        isFireStart = true;
    }

    /// <summary>The next point that has not been fired, which now is. With the last one gone the mover ends.</summary>
    public OrfekHSFirePosition? GetCurrentFirePosition()
    {
        OrfekHSFirePosition? next = firePosList.Find(static point => !point.IsFired);
        if (next is null) Stop();
        else next.IsFired = true;
        return next;
    }

    public int GetCurrentFirePosCount() => firePosList.Count;
    public void Stop() => isEnd = true;

    protected override void FrameStep()
    {
        if (target == null || isEnd) return;
        Vector3 there = target.Transform.Position;
        if (isFireStart && Vector3.DistanceSquared(there, fireStartTargetPosition) >= toleranceDistanceAfterFired)
        {
            Stop();
            return;
        }
        timer += target.deltaTime;
        Vector3 goal = there + Vector3.UnitY;
        Transform.Position = timer < moveDuration ? Maths.Lerp(selfOriginPos, goal, timer / moveDuration) : goal;
        ExtendTrail(firePosList.Count > 0 ? firePosList[^1].Pos : selfOriginPos, Transform.Position);
    }

    /// <summary>A stride that is long, of a slow frame or a leap of the target, is marked like many short ones: up to the smoke.</summary>
    private void ExtendTrail(Vector3 from, Vector3 to)
    {
        if (routeSpan <= 0) return;
        Vector3 way = to - from, step = way.Normalized() * routeSpan;

        // Half a span at least, or the next point would lie back on the way.
        float due = MathF.Max(MathF.Sqrt(routeSpan), routeSpan / 2);
        for (float left = way.Length(); left > due; left -= routeSpan) firePosList.Add(new OrfekHSFirePosition(from += step));
    }

    /// <summary>A point of the trail.</summary>
    public sealed class OrfekHSFirePosition(Vector3 pos)
    {
        public readonly Vector3 Pos = pos;
        public bool IsFired;
    }
}
