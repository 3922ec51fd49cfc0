/*
 * Supplies what GatlingGunKeeper leaves open for the special: at most two guns, their effects and
 * attack flags, and the sync field that carries them.
 */
using battle;

namespace Vandrix;

/// <summary>Keeps the guns that a hero has set down by its special.</summary>
public sealed class KyBattleSkillGatlingGunHero : GatlingGunKeeper
{
    public int GatlingGunObjectCount => gatlingGunObjects.Count;

    protected override int MostGuns => 2;
    protected override string GunEffectName => "fx_gg00_special_01";

    protected override void Complete(KyBattleSkillGatlingGunHolder.KyBattleSkillGatlingGunContext context)
    {
        context.AttackAttribute = ATK_ATTR.SPECIAL | ATK_ATTR.DAMAGE_SKILL;
        context.LauncherEffectName = "fx_gg00_special_launcher";
        context.EntityHitEffectName = "fx_gg00_action_02_loop_test";
        context.HeroHitEffectName = "fx_gg00_action_01_loop_test";
        context.DestroyEffectName = "fx_gg00_special_04";
    }

    /// <summary>
    /// Tells the hero the count at each creation, not at removals. A third gun reports 3, since the
    /// oldest goes only afterwards; GatlingGunObjectCount gives the count at the moment.
    /// </summary>
    protected override void OnGunCreated(KyBattleSkillGatlingGunObject gun) =>
        heroControl.Hero.SetSpecialSkillIntParam(gatlingGunObjects.Count);

    protected override structure.GatlingGunSkillStatus? Read(structure.SyncHeroInfo syncInfo) => syncInfo.gatlingGunSkillStatus;

    protected override void Write(structure.SyncHeroInfo syncInfo, structure.GatlingGunSkillStatus status) =>
        syncInfo.gatlingGunSkillStatus = status;
}
