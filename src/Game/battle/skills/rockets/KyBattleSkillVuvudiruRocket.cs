namespace Vandrix;

/// <summary>Carries a caught enemy away.</summary>
public sealed class KyBattleSkillVuvudiruRocket : Component
{
}
