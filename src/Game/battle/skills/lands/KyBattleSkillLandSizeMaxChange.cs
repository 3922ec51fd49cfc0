namespace Vandrix;

/// <summary>Changes how large a land can grow.</summary>
public sealed class KyBattleSkillLandSizeMaxChange : Component
{
    [NotInTemplate] public KyBattleObject? m_target;
}
