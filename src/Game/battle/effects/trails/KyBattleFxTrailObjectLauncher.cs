namespace Vandrix;

/// <summary>Sends streaks ahead at a steady rate for as long as its object is shown. All of them end on one plane.</summary>
public sealed class KyBattleFxTrailObjectLauncher : Component
{
    private const float ShortestWay = 0.01f;

    public string TrailObjectName = "";
    public float CountPerSeconds, EmitRadius, Distance;

    /// <summary>Seconds of a streak's flight.</summary>
    public MinMaxFloat Duration = new();

    /// <summary>Each burst has a streak for each of them.</summary>
    public MinMaxVector3[] EmitPositionOffsets = [];

    /// <summary>As shares of the distance: what a new streak has flown already, and the length of its tail.</summary>
    public MinMaxFloat EmitDistanceRatio = new(), ObjectSizeRatio = new();
    public MinMaxFloat ObjectSizeClamp = new();

    private float emitAmountRemain;

    /// <summary>Tells where a streak has arrived, and its direction.</summary>
    public event Action<Vector3, Vector3>? OnTrailObjectReached;

    public Transform TransformCache => Transform;

    public void ReportTrailObjectReached(Vector3 position, Vector3 direction) => OnTrailObjectReached?.Invoke(position, direction);

    protected override void FrameStep()
    {
        float dt = KyGameTimer.Obj.deltaTime;

        // A hitch must not release a flood.
        if (dt >= Time.MaximumDelta) dt = Time.FixedStep * KyTimer.SpeedOnEngineTime(KyGameTimer.Obj);
        for (emitAmountRemain += dt * CountPerSeconds; emitAmountRemain >= 1; emitAmountRemain--)
            foreach (MinMaxVector3 offset in EmitPositionOffsets) Emit(offset.EvaluateRandom());
    }

    private void Emit(Vector3 point)
    {
        Quaternion turn = Maths.AngleAxis(Randoms.Range(0f, 360f), Vector3.UnitZ);
        point += Vector3.Transform(-Vector3.UnitX * Randoms.Range(0, EmitRadius), turn);
        Vector3 start = Transform.TransformPoint(point);
        SceneObject? made = SkillFx.At(start, Transform.Rotation, TrailObjectName);
        if (made == null) return;

        if (!made.TryGetComponent(out KyBattleFxTrailObject? streak))
        {
            Destroy(made);
            return;
        }
        streak.StartPosition = start;
        streak.Direction = Transform.Forward;
        streak.Distance = MathF.Max(ShortestWay, Distance - point.Z);
        streak.Speed = streak.Distance / Duration.EvaluateRandom();
        streak.SetParentLauncher(this);
        streak.MovedDistance = Distance * EmitDistanceRatio.EvaluateRandom();
        streak.MaxTrailLength = ObjectSizeClamp.Clamp(Distance * ObjectSizeRatio.EvaluateRandom());
        streak.ForceUpdate();
    }
}
