namespace Vandrix;

/// <summary>Counts the blows of a hero's series.</summary>
public sealed class KyBattleSkillComboCounter : Component
{
    private int count;

    public int Count => count;

    /// <summary>The finishing blow of a skill ends the series.</summary>
    public void CountUp(ref AttackParam attackParam) => count = attackParam.HasAttr(ATK_ATTR.DAMAGE_SKILL) ? 0 : count + 1;
}
