namespace Vandrix;

/// <summary>The gauge that has to be full for a special skill.</summary>
public class KyBattlePlayerSkillGauge
{
    /// <summary>The value itself is synchronised, so all clients need the same maximum.</summary>
    public const float MaxValue = 1000;

    public float CurrentValue { get; private set; }

    public void SetCurrentValue(float value) => CurrentValue = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, MaxValue);
    public void ResetCurrentValue() => CurrentValue = 0;
    public float GetFillRatio() => CurrentValue / MaxValue;
    public virtual void AddGauge(float aAdd) => SetCurrentValue(CurrentValue + aAdd);
}
