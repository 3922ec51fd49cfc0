namespace Vandrix;

// Where nobody fights, attacks can still bring buffs.
public partial class KyBattleHeroControl
{
    /// <summary>Takes over those of an attack's effects, as buffs of the hero's own.</summary>
    protected void TakeBuffs(ref AttackParam attack, ReadOnlySpan<MASTER_CARD_ID> effects)
    {
        if (KyMasterDataCardSkill.Instance.GetRecordById(attack.GetSkillRecordId()) is not { } record) return;
        for (int i = 0; i < attack.GetParamNum(); i++)
        {
            KySkillParamGrowth.Parameter effect = attack.GetSkillParameter(i);
            if (!effects.Contains((MASTER_CARD_ID)effect.skillType)) continue;
            var skill = new KySkillParamGrowth();
            skill.SetParam(record);
            m_hero.AddBuffDebuff(KyBattleUtility.CreateBattleObjectBuffDebuffFromSkill(m_hero.GetBuffDebuffIndex(), skill, ref effect, UserId,
                EBuffDebuffArea.Personal, record.area_shape, null, record.category, attack.GetSkillSourceType(), this));
        }
    }
}
