namespace Vandrix;

/// <summary>A guild's sign while it fades; nothing follows it.</summary>
public sealed class KyBattleSkillRoleSymbolDisappear : KyBattleSkillRoleSymbol;
