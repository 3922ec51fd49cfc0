namespace Vandrix;

/// <summary>Counts the blows of one series.</summary>
public sealed class KyBattleSkillComboCounter : Component
{
    public int CountUp() => throw new NotSupportedException();
}
