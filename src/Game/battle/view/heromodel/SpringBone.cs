namespace Vandrix;

/// <summary>A bone of hair or cloth that swings: its tip lags behind, and the bone turns to point at it.</summary>
/// <remarks>A step knows no time: the forces are ways, in metres a step.</remarks>
public sealed class SpringBone : Component
{
    public enum LIMIT_TYPE { NONE, LOCAL180, LOCAL360 }

    /// <summary>The tip.</summary>
    public Transform? child;

    /// <summary>Where the bone points at rest, in its own space.</summary>
    public Vector3 boneAxis = Vector3.UnitY;

    /// <summary>Of the tip, against the colliders.</summary>
    public float radius = 0.5f;

    /// <summary>The pull back to rest.</summary>
    public float stiffnessForce = 0.2f;

    /// <summary>The part of its movement that the tip loses in a step.</summary>
    public float dragForce = 0.1f;

    /// <summary>In the world's directions, such as its weight.</summary>
    public Vector3 springForce = new(0, -0.05f, 0);
    public SpringCollider[] colliders = [];
    public LIMIT_TYPE xLimitType, yLimitType, zLimitType;

    /// <summary>Local Euler angles.</summary>
    public Vector3 minLimit = new(-180), maxLimit = new(180);

    [NotInTemplate] public readonly OverrideVector3Parameter OverrideBoneAxis = new(), OverrideSpringForce = new();
    [NotInTemplate]
    public readonly OverrideFloatParameter OverrideRadius = new(), OverrideStiffnessForce = new(),
        OverrideDragForce = new();

    private IOverrideParameter[] overrideParameters = [];
    private Transform trs = null!;
    private Quaternion localRotation;
    private float springLength;
    private Vector3 currTipPos, prevTipPos, lastScale;
    private bool isLock;

    public bool IsSetuped { get; private set; }
    public Vector3 BoneAxis { get => OverrideBoneAxis.Or(boneAxis); set => boneAxis = value; }
    public float Radius { get => OverrideRadius.Or(radius); set => radius = value; }
    public float StiffnessForce { get => OverrideStiffnessForce.Or(stiffnessForce); set => stiffnessForce = value; }
    public float DragForce { get => OverrideDragForce.Or(dragForce); set => dragForce = value; }
    public Vector3 SpringForce { get => OverrideSpringForce.Or(springForce); set => springForce = value; }

    public void Setup()
    {
        if (IsSetuped) return;
        ResetSpting();
        IsSetuped = true;
    }

    /// <summary>Measures the bone as it stands; its tip is at rest there.</summary>
    public void ResetSpting()
    {
        if (child == null) return;
        springLength = Vector3.Distance(Transform.Position, child.Position);
        currTipPos = prevTipPos = child.Position;
    }

    public void UpdateScale()
    {
        if (lastScale == Transform.WorldScale) return;
        ResetSpting();
        lastScale = Transform.WorldScale;
    }

    /// <summary>The bone keeps the pose that its clips give it.</summary>
    public void Lock() => isLock = true;

    public void Unlock()
    {
        isLock = false;
        ResetSpting();
    }

    public void SetAllIsOverrideUse(bool isUse)
    {
        foreach (IOverrideParameter parameter in overrideParameters) parameter.SetIsUse(isUse);
    }

    public void UpdateSpring()
    {
        if (isLock || trs == null) return;
        trs.LocalRotation = localRotation;
        Vector3 root = trs.Position, restDirection = trs.TransformDirection(BoneAxis);
        Vector3 force = restDirection * StiffnessForce + (prevTipPos - currTipPos) * DragForce + SpringForce;
        Vector3 tip = AtLength(root, currTipPos + (currTipPos - prevTipPos) + force);
        foreach (SpringCollider collider in colliders)
            if (collider != null) tip = AtLength(root, collider.PushOut(tip, Radius));
        prevTipPos = currTipPos;
        currTipPos = tip;

        trs.Rotation = Maths.FromTo(restDirection, tip - root) * trs.Rotation;
        if (xLimitType != LIMIT_TYPE.NONE || yLimitType != LIMIT_TYPE.NONE || zLimitType != LIMIT_TYPE.NONE) ApplyLimits();
    }

    /// <summary>Gives 0 to 360 degrees.</summary>
    public static float LimitAxis(float value, float limitMin, float limitMax, LIMIT_TYPE limitType)
    {
        if (limitType == LIMIT_TYPE.LOCAL180 && value > 180) value -= 360;
        float range = limitMax - limitMin;
        float result = limitMin + range * ComputeFalloff(value - limitMin, range);
        return result < 0 ? result + 360 : result;
    }

    public static float ComputeFalloff(float value, float range) => MathF.Abs(range) <= 0.0001f ? 0 : Math.Clamp(value / range, 0, 1);

    protected override void CreationStep()
    {
        trs = Transform;
        localRotation = trs.LocalRotation;
        overrideParameters = [OverrideBoneAxis, OverrideRadius, OverrideStiffnessForce, OverrideDragForce, OverrideSpringForce];
    }

    protected override void StartStep() => Setup();

    private Vector3 AtLength(Vector3 root, Vector3 tip) => root + (tip - root).Normalized() * springLength;

    private void ApplyLimits()
    {
        Vector3 angles = trs.LocalEulerAngles;
        if (xLimitType != LIMIT_TYPE.NONE) angles.X = LimitAxis(angles.X, minLimit.X, maxLimit.X, xLimitType);
        if (yLimitType != LIMIT_TYPE.NONE) angles.Y = LimitAxis(angles.Y, minLimit.Y, maxLimit.Y, yLimitType);
        if (zLimitType != LIMIT_TYPE.NONE) angles.Z = LimitAxis(angles.Z, minLimit.Z, maxLimit.Z, zLimitType);
        trs.LocalEulerAngles = angles;
    }

    /// <summary>A value that holds over the bone's own while it is in use.</summary>
    public interface IOverrideParameter
    {
        void SetIsUse(bool isUse);
    }

    /// <inheritdoc cref="IOverrideParameter"/>
    public abstract class OverrideParameter<T> : IOverrideParameter where T : struct
    {
        public bool isUse;
        public T overrideParameter;

        public void SetIsUse(bool isUse) => this.isUse = isUse;
        public T Or(T own) => isUse ? overrideParameter : own;

        public void CopyTo(OverrideParameter<T> target)
        {
            target.isUse = isUse;
            target.overrideParameter = overrideParameter;
        }
    }

    [TemplateRecord]
    public sealed class OverrideVector3Parameter : OverrideParameter<Vector3>;

    [TemplateRecord]
    public sealed class OverrideFloatParameter : OverrideParameter<float>;
}
