/*
 * Sends each hero inside a heal worth a fixed ratio of that hero's own maximum life, on the beat
 * of the base class. The wrapper's Data remembers whether a heal has gone out already, which
 * decides the attributes of the next.
 */
namespace Vandrix;

/// <summary>Heals by a share of each one's life, and cures debuffs. It marks whom it has healed since they came in.</summary>
public sealed class KyBattleSkillHealAuraField : AuraField
{
    private List<float> paramsBuffer = [];
    private float ratio;
    private bool useRecoverEffect;

    public void Initialize(KyBattleHeroControl heroControl, int skillRecordId, float ratio, float interval)
    {
        Initialize(heroControl, interval);
        this.ratio = ratio;
        paramsBuffer = EffectList.Of(MASTER_CARD_ID.SKILL_REPAIR_NON_AREA_POISON_SILENCE, skillRecordId);
        useRecoverEffect = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_MK_HS_USE_RECOVER_EFFECT)?.param1 > 0;
    }

    protected override void WorkOn(ObjectWrapper inside)
    {
        KyBattleHeroControl target = inside.TargetObject;
        // Counted ahead of the local player check, so wounded targets that get no heal from here
        // still raise the score.
        if (target.Hero.GetRatioHp() < 1) heroControl.BattlePlayer.m_battlePlayerScore.AddHeroSkillHealCount(1);
        if (!target.IsLocalPlayer) return;
        var heal = new AttackParam
        {
            attr = inside.Data ? ATK_ATTR.HEAL | ATK_ATTR.HOT : ATK_ATTR.HEAL,
            attr2 = useRecoverEffect ? ATK_ATTR_2.HEAL_WITH_RECOVERY_FLAG : ATK_ATTR_2.NONE,
            param = paramsBuffer,
        };
        heal.SetAndFixOverflowPower(ratio * target.Hero.MaxHp);
        // Set only after attr was chosen: the first heal is plain HEAL, later ones add HOT.
        inside.Data = true;
        Send(target, heal);
    }
}
