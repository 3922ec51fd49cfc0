/*
 * Measures the free way ahead of the gun and derives from it the detection box, the laser's length
 * and the barrels' pitch. FindInitialRotation only chooses targetAngle; RaiseBarrels then turns
 * the parts towards it step by step, and needRotate tells whether any way is left.
 */
namespace Vandrix;

// How far the gun sees, and how it raises its barrels to clear a slope. A pitch below 0 points upward.
public partial class KyBattleSkillGatlingGunObject
{
    public BoxCollider DetectFieldCollider = null!;
    public float RayCastHeight = 1.4f;

    /// <summary>Stretched along z as far as the gun sees.</summary>
    public Transform? LaserTransform;
    public Transform[] RotationTransforms = [];
    public float AngleRotationSpeed = -30, MaxFindAngle = -45, MaxFindHeight = 5, FindHeightStep = 0.2f;

    /// <summary>A surface that is as steep is a wall, not a slope.</summary>
    public float AngleHitThreshold = -45;

    private readonly RayHit[] raycastHitBuffer = new RayHit[WallAhead.MostHits];
    private float targetAngle, currentAngle;
    private bool needRotate = true;

    public float TargetAngle => targetAngle;

    private Transform Sight => DetectFieldCollider.Transform;

    private WallAhead? FindWall(int layers) =>
        WallAhead.Find(Sight, Transform, RayCastHeight, Context.CastRadius, layers, raycastHitBuffer);

    private void FitDetectFieldCollider()
    {
        float range = FindWall(LayerFlag.BG)?.Distance ?? Context.SkillParamGrowth.AreaRange;
        float muzzle = Sight.InverseTransformPoint(EmitTransform.Position).Z;
        DetectFieldCollider.SceneObject.SetActive(range > muzzle);
        // The range counts from the sight, but the box starts at the muzzle: range 10 and muzzle 1
        // give centre 5.5 and length 9. A wall nearer than the muzzle would make the length
        // negative, so the box is switched off.
        if (range > muzzle)
        {
            DetectFieldCollider.Center = Vector3.UnitZ * ((range + muzzle) / 2);
            DetectFieldCollider.Size = new Vector3(Context.Record.area_param2, 2 * Context.OverwrapRadius, range - muzzle);
        }
        if (LaserTransform == null) return;

        float length = range - LaserTransform.LocalPosition.Z;
        LaserTransform.SceneObject.SetActive(length > 0);
        if (length > 0) LaserTransform.LocalScale = LaserTransform.LocalScale with { Z = length };
    }

    private void FindInitialRotation()
    {
        float pitch = 0, height = 0;
        float? firstDistance = null;
        while (true)
        {
            // The parts are really turned for each trial, then set level again at the end.
            SetPitch(pitch);
            WallAhead? wall = FindWall(KyBattleHeroControl.LAYER_MASK_BG);
            firstDistance ??= wall?.Distance;
            float lean = Maths.SignedAngle(Transform.Up, wall?.Normal ?? -Transform.Forward, Transform.Right);
            // A wall facing the gun squarely leans -90 and ends the search; a slope of 30 degrees
            // leans -30 and the barrels go higher.
            if (wall is null || lean <= AngleHitThreshold || pitch <= MaxFindAngle || height >= MaxFindHeight) break;

            // Without a positive step it jumps to the greatest height, so the loop still ends.
            height = FindHeightStep > 0 ? MathF.Min(height + FindHeightStep, MaxFindHeight) : MaxFindHeight;
            // Always reckoned from the first distance: at 4 away, a height of 0.2 gives about -2.9
            // degrees.
            pitch = MathF.Max(-MathF.Atan2(height, firstDistance!.Value) * Maths.RadiansToDegrees, MaxFindAngle);
        }
        targetAngle = pitch;
        SetPitch(0);
    }

    private void RaiseBarrels(float dt)
    {
        // Runs downward from 0, so the speed must be negative: at -30 a second, a target of -15
        // takes half a second. Max stops it from overshooting.
        currentAngle = MathF.Max(targetAngle, currentAngle + AngleRotationSpeed * dt);
        needRotate = currentAngle > targetAngle;
        SetPitch(currentAngle);
    }

    private void SetPitch(float degrees)
    {
        foreach (Transform part in RotationTransforms) part.LocalRotation = Maths.Euler(degrees, 0, 0);
    }
}
