namespace Vandrix;

/// <summary>Whether a lasting effect helps or harms its holder.</summary>
public enum EBuffOrDebuff { None = 0, Buff = 1, Debuff = 2 }
