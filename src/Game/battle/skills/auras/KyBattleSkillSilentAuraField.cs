/*
 * Sends a silence of a given time to the heroes inside, with targets chosen by the skill record
 * passed in rather than by the hero's own special.
 */
namespace Vandrix;

/// <summary>Silences anew at every interval.</summary>
public sealed class KyBattleSkillSilentAuraField : AuraField
{
    private List<float> m_effects = [];

    protected override bool SparesTheInvincible => true;

    public void Initialize(KyBattleHeroControl heroControl, float time, float interval, KyMasterDataCardSkillRecord skillRecord)
    {
        Initialize(heroControl, interval, skillRecord);
        m_effects = EffectList.Of(MASTER_CARD_ID.SKILL_SILENT, skillRecord.id, time);
    }

    /// <summary>
    /// While the owner is away nobody is a valid target, whatever the other checks say.
    /// </summary>
    protected override bool IsValidTarget(KyBattleHeroControl targetObject) =>
        !heroControl.Hero.IsAway && base.IsValidTarget(targetObject);

    protected override void WorkOn(ObjectWrapper inside) => Send(inside.TargetObject, new AttackParam { param = m_effects });
}
