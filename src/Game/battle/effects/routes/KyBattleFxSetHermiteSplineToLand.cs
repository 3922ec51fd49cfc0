namespace Vandrix;

/// <summary>Lays the curve of a flying effect over all lands, from its team's end of the stage to the other.</summary>
public sealed class KyBattleFxSetHermiteSplineToLand : Component, ITeamColorEffectHandler
{
    public float LandPositionYOffset = 2;

    /// <summary>A point before the first land; its offset counts as seen towards the second one.</summary>
    public bool IsAddExtraStartPosition;
    public Vector3 ExtraStartPositionOffset;

    /// <summary>The curve is flattened at the first land, so that it does not dive into the ground.</summary>
    public bool IsPreventExtraStartSink;
    public float ExtraStartPreventSinkYScale;

    /// <summary>The same beyond the last land.</summary>
    public bool IsAddExtraEndPosition, IsPreventExtraEndSink;
    public Vector3 ExtraEndPositionOffset;
    public float ExtraEndPreventSinkYScale;

    public int OwnerUserId { get; set; }

    public void SetTeamColor(EGroupId groupId)
    {
        var mover = GetComponentInChildren<KyBattleFxHermiteSplineMoveThis>();
        if (mover == null) return;
        mover.Positions = Route(groupId);
        mover.CalculateTangents();
        mover.IsAutoTangent = false;
        if (IsAddExtraStartPosition && IsPreventExtraStartSink) Flatten(mover, 1, ExtraStartPreventSinkYScale);
        if (IsAddExtraEndPosition && IsPreventExtraEndSink) Flatten(mover, ^2, ExtraEndPreventSinkYScale);
        mover.Restart();
    }

    private Vector3[] Route(EGroupId groupId)
    {
        Vector3 lift = Vector3.UnitY * LandPositionYOffset;
        List<Vector3> points = [.. (KyBattleController.GetAllLandPoint() ?? []).Select(land => land.Transform.Position + lift)];
        if (groupId == EGroupId.Red) points.Reverse();
        if (points.Count == 0) points.Add(lift);

        bool hasWay = points.Count > 1;
        Vector3 firstWay = hasWay ? points[1] - points[0] : Vector3.UnitZ, lastWay = hasWay ? points[^1] - points[^2] : Vector3.UnitZ;
        if (IsAddExtraEndPosition) points.Add(points[^1] + Vector3.Transform(ExtraEndPositionOffset, Maths.LookRotation(lastWay)));
        if (IsAddExtraStartPosition)
            points.Insert(0, points[0] + Vector3.Transform(ExtraStartPositionOffset, Maths.LookRotation(firstWay)));
        return [.. points];
    }

    private static void Flatten(KyBattleFxHermiteSplineMoveThis mover, Index point, float scale)
    {
        Vector3 way = mover.Tangents[point];
        mover.Tangents[point] = (way with { Y = way.Y * scale }).Normalized() * (mover.Speed * mover.TangentScale);
    }
}
