namespace Vandrix;

/// <summary>One post of a hero's fence. It can carry the hedges on both its sides.</summary>
public sealed class KyBattleSkillTeslaCoil : Component
{
    [TemplateField(Required = true)] public KyBattleSkillTeslaCoilTop TopObject = null!;

    /// <summary>Of the line above the higher post, and of the effect above that.</summary>
    public float ActivationHeight = 2.5f, TopEffectHeight = 6;
    public float ActivationDelay = 0.1f;

    /// <summary>Where it is set down, as its hero sees it.</summary>
    public Vector3 SetupOffset = Vector3.UnitZ;

    /// <summary>What shoots towards the other post is shortened when that stands nearer.</summary>
    public float LightningEffectHorizontalThreahold = 3;

    private int usedCount;

    public int Id { get; set; }

    /// <summary>Until its top has sunk again.</summary>
    public bool IsTurnOn { get; private set; }
    public bool IsUsed { get; private set; }
    public KyBattleFxInOutEffect? VerticalLightningEffect { get; set; }

    public void TurnOn(Vector3 topPosition)
    {
        usedCount++;
        IsTurnOn = IsUsed = true;
        TopObject.TurnOn(Transform.InverseTransformPoint(topPosition));
    }

    public void TurnOff()
    {
        if (--usedCount == 0) TopObject.TurnOff();
    }

    public void PlayOut()
    {
        if (!SceneObject.SendPlayOut(reset: true)) Destroy(SceneObject);
    }

    protected override void StartStep() => TopObject.OnTurnOffEnd.Subscribe(_ => IsTurnOn = false).BindTo(this);
}
