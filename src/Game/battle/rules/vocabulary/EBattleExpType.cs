namespace Vandrix;

/// <summary>Whether a source of experience adds an amount, or a share of all amounts.</summary>
public enum EBattleExpType { None = 0, Add = 1, Scale = 2 }
