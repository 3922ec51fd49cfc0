namespace Vandrix;

/// <summary>A part of a hero's special that needs to know whom its owner has aimed at.</summary>
public interface IAimedSpecial
{
    void Aim(KyBattleObject? target);
}
