namespace Vandrix;

/// <summary>The sign of a role, drawn on the ground.</summary>
public sealed class KyBattleSkillRoleSymbol : Component
{
    public static void CreateSymbolEffect(KyBattleObject owner, Vector3 position, int heroRole, int cardRole) =>
        throw new NotSupportedException();
    public static List<string> GetRequiredEffectNames(int cardRole) => throw new NotSupportedException();
}
