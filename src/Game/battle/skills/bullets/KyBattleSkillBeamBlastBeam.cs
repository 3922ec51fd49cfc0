namespace Vandrix;

/// <summary>A box that grows from nothing to the length of a beam.</summary>
public sealed class KyBattleSkillBeamBlastBeam : KyBattleObject
{
    [TemplateField(Required = true)] public BoxCollider collider = null!;

    /// <summary>Seconds that it takes to grow.</summary>
    public float needTime = 1;

    /// <summary>How far it reaches back from its origin.</summary>
    public float behindLength;

    private float currentTime;

    public float BeamLength { get; set; }

    public void SetBeamLength(float currentLength)
    {
        collider.Center = collider.Center with { Z = (currentLength - behindLength) / 2 };
        collider.Size = collider.Size with { Z = behindLength + currentLength };
    }

    protected override void onAwake()
    {
        base.onAwake();
        Shrink();
    }

    protected override void onUpdate()
    {
        if (currentTime >= needTime) return;
        currentTime += KyGameTimer.Game.deltaTime;
        SetBeamLength(MathF.Min(currentTime / needTime, 1) * BeamLength);
        collider.Enabled = true;
    }

    protected override void DisablingStep() => Shrink();

    private void Shrink()
    {
        currentTime = 0;
        if (collider == null) return;
        SetBeamLength(0);
        collider.Enabled = false;
    }
}
