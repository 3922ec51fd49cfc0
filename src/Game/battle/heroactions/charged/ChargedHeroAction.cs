namespace Vandrix;

/// <summary>An action that charges while it is held. Released late enough, it starts the clip whose skill event does the work.</summary>
public abstract class ChargedHeroAction(float chargeTime) : KyHeroAction
{
    protected readonly float chargeTime = chargeTime;
    protected float currentChargeTime;
    private bool isCharged;

    public override bool IsChargeComplete => IsStarted && currentChargeTime >= chargeTime;

    /// <summary>Whether the heroes who have a glow for their charge show it for this action.</summary>
    protected virtual bool HasChargeFx => true;

    /// <summary>Not for those that count where they take effect, or not at all.</summary>
    protected virtual bool CountsAtRelease => true;

    public override void Initialize()
    {
        if (HasChargeFx) CreateChargeFx();
        SetAllChargeEffectEnabled(false);
    }

    protected override void StartInternal()
    {
        SetAllChargeEffectEnabled(true);
        currentChargeTime = 0;
        isCharged = false;
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        currentChargeTime += elapsedTime;
        if (isCharged || currentChargeTime < chargeTime) return;
        isCharged = true;
        ShowChargedRange();
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        CancelInternal();
        if (totalElapsedTime >= chargeTime) RunAttack(fromPosition, toPosition);
    }

    protected override void CancelInternal()
    {
        SetAllChargeEffectEnabled(false);
        HideActionRange();
    }

    protected virtual void ShowChargedRange() => ShowActionRange();

    protected virtual void RunAttack(Vector3 fromPosition, Vector3 targetPosition)
    {
        SetHeroDirection(targetPosition);
        Hero.HeroActionAfter();
        if (CountsAtRelease) CountUse();
    }
}
