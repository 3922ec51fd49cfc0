namespace Vandrix;

/// <summary>Marks an effect as a part of a beam.</summary>
public sealed class KyBattleSkillGeroBeamBullet : Component;
