namespace Vandrix;

/// <summary>The effects that stay with a player's hero for the whole battle.</summary>
public sealed class KyBattlePlayerEffectHolder
{
    public KyBattleFxHeroExecSkillAura? m_battleFxHeroExecSkillAura;
    public KyBattleFxHeroUnleash? m_battleFxHeroUnleash;
}
