/*
 * Supplies GatlingGunKeeper with what sets the card's small gun apart: the limit of one, its
 * effects, its card and attack attributes, and its own field in the sync record. The keeping
 * itself is done by the base class, which reaches these choices through the overrides.
 */
using battle;

namespace Vandrix;

/// <summary>Keeps the small gun that a hero has set down by a card.</summary>
public sealed class KyBattleSkillMiniGatlingGunHero : GatlingGunKeeper
{
    /// <summary>No stream is as long: its damage never falls.</summary>
    private const float BeyondReach = 999;

    protected override int MostGuns => 1;
    protected override string GunEffectName => "fx_skill_gatrin_01";

    public void Initialize(
        KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth, float damageInterval, float damageReductionValue) =>
        Initialize(heroControl, skillParamGrowth, damageInterval, BeyondReach, BeyondReach, damageReductionValue);

    protected override void Complete(KyBattleSkillGatlingGunHolder.KyBattleSkillGatlingGunContext context)
    {
        // These attributes and the card id mark the damage as a skill's. DestroyEffectName is what
        // the gun's Vanish later creates.
        context.AttackAttribute = ATK_ATTR.SKILL | ATK_ATTR.DAMAGE_SKILL;
        context.CardId = (int)MASTER_CARD_ID.CARD_SE_2020_050;
        context.LauncherEffectName = "fx_skill_gatrin_special_launcher";
        context.EntityHitEffectName = "fx_skill_gatrin_action_02_loop_test";
        context.HeroHitEffectName = "fx_skill_gatrin_action_01_loop_test";
        context.DestroyEffectName = "fx_skill_gatrin_bomb";
    }

    protected override void OnGunCreated(KyBattleSkillGatlingGunObject gun)
    {
        // The id chooses the look of the gun now and of its remains later, in Destroy.
        if (gun is KyBattleSkillMiniGatlingGunObject small) small.SetHeroId(heroControl.HeroId);
    }

    /// <summary>
    /// Must name the same field as Write, or the status sent would not be the one read.
    /// </summary>
    protected override structure.GatlingGunSkillStatus? Read(structure.SyncHeroInfo syncInfo) => syncInfo.miniGatlingGunSkillStatus;

    protected override void Write(structure.SyncHeroInfo syncInfo, structure.GatlingGunSkillStatus status) =>
        syncInfo.miniGatlingGunSkillStatus = status;
}
