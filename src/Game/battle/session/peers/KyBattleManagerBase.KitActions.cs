/*
 * Routes messages that concern one kind of hero to the component or hero action that handles them.
 * TakeOrderToKit deals with the ids it knows and passes the rest to TakeOrderToHeroAction, while
 * TakeOrderToMines and TakeSpecialStep are entries of their own. True means that the message is
 * used up, false that it still has to be dealt with, which can be so even after the kit has acted
 * on it. A missing component, hero action or thief does not change that answer.
 */
using battle;
using static battle.ACTION_ID;

namespace Vandrix;

/// <summary>The messages that only some heroes send. For a hero without the part that they concern, they are nothing.</summary>
public abstract partial class KyBattleManagerBase
{
    /// <summary>Whoever sees a mine touched says so in its owner's name, so the owner's client hears of that too.</summary>
    private bool TakeOrderToMines(int ownerId, MltAction action)
    {
        if (action.actionId != (int)DIZIZOU_MINEBOMB_EXPLODE) return false;
        // A touch can be told by a client other than the owner's, so the owner may be the local
        // hero and is sought among the players; other types go through GetCopy. The message counts
        // as taken even if no owner or mine is found.
        KyBattleHeroControl? owner = action.id?.type == KyBattleFxMineBombDeploy.Touched ? GetPlayerHero(ownerId) : GetCopy(ownerId);
        if (owner != null && owner.MineBombDeploy != null && action.id is { } mine) owner.MineBombDeploy.ApplySync(mine.id, mine.type);
        return true;
    }

    /// <returns>whether that is all that the message means</returns>
    private bool TakeOrderToKit(KyBattleHeroControl hero, MltAction action)
    {
        // A message without an id reads as id 0 and type 0, so the cases below need no null check.
        int id = action.id?.id ?? 0, type = action.id?.type ?? 0;
        switch ((ACTION_ID)action.actionId)
        {
            case FORCE_ATTACK:
                ForceAttack(hero, action);
                return true;
            case VUVUDIRU_TARGET:
                if (hero.SceneObject.TryGetComponent(out KyBattleSkillVuvudiruRocketHelper? rocket)) rocket.SyncHeroSkillTarget(id, type);
                return true;
            case DIZIZOU_SET_SKILL:
                hero.SyncDizizouSetSkill(action.from.ToVector3(), action.to.ToVector3(), VectorOf(action), cardSlot: action.subId);
                return true;
            case TB_SELF_DESTRUCT:
                hero.Hero.SelfDestruction();
                return true;
            case SPECIAL_MAPATTACK_FIRE:
                if (hero.SceneObject.TryGetComponent(out KyBattleSkillMapPointingAttack? strike)) strike.SyncAttack(action.to.ToVector3());
                // False although the strike has been synced: the message means more than this, and
                // true would keep the caller from the rest.
                return false;
            case SKILL_STEAL_ATTACK:
                // The hero of the message is the one stolen from; id names the thief.
                Steal(hero, GetPlayerHero(id), action);
                return false;
            default:
                return TakeOrderToHeroAction(hero, action, id, type);
        }
    }

    private bool TakeOrderToHeroAction(KyBattleHeroControl hero, MltAction action, int id, int type)
    {
        switch ((ACTION_ID)action.actionId)
        {
            case GRAWTH_RANGE_BUFFDEBUFF_AREA:
                foreach (KyHeroActionGrowthRangeBuffDebuffArea area in ActionsOf<KyHeroActionGrowthRangeBuffDebuffArea>(hero))
                    area.SyncGrowthSkill(skillScaleRate: action.actionParam1, syncCounter: action.iActionParam1, objId: id);
                return true;
            case REVENGE_COUNTER_CUMULATED_DAMAGE:
                foreach (KyHeroActionRevengeCounter counter in ActionsOf<KyHeroActionRevengeCounter>(hero))
                    counter.SyncCumulatedDamage((int)action.actionParam1, action.iActionParam1);
                return true;
            case TELEPORT_ATTACK_ACTION_TARGET:
                foreach (KyHeroActionTeleportAttackPursue pursuit in ActionsOf<KyHeroActionTeleportAttackPursue>(hero))
                    pursuit.SetRemoteTarget(id, type, targetCount: action.iActionParam1);
                return true;
            case TELEPORT_ATTACK_ACTION_TARGET_FROM_REMOTE:
                // The roles are reversed here: the pursuit belongs to the hero that id names, and
                // the hero of the message is handed to it.
                foreach (KyHeroActionTeleportAttackPursue pursuit in ActionsOf<KyHeroActionTeleportAttackPursue>(GetPlayerHero(id)))
                {
                    pursuit.SetTargetFromRemote(hero, action.to.ToVector3(), action.from.ToVector3(), skillId: action.iActionParam1,
                        attr: action.iActionParam2, skillType: action.subId, skillIndex: action.iActionParam3,
                        gametime: action.actionParam1);
                }
                return true;
            default:
                return false;
        }
    }

    /// <summary>
    /// An unknown hero, or one without actions, gives an empty sequence, so the loops above simply
    /// do nothing.
    /// </summary>
    private static IEnumerable<T> ActionsOf<T>(KyBattleHeroControl? hero) where T : KyHeroAction =>
        hero != null && hero.HeroActions is { } actions ? actions.OfType<T>() : [];

    private void ForceAttack(KyBattleHeroControl hero, MltAction action)
    {
        KyBattleObject? target = GetTargetObject(action.id);
        var attr = (ATK_ATTR)(int)action.actionParam2;
        bool isForcing = hero.Rule.StopsTime;
        if (isForcing)
        {
            KyBattleHeroControl? victim = KyBattleUtility.ControlOf(target);
            // Under a rule that stops time, the hit is dropped unless the target has a hero
            // control whose local force attack count is 0. Other rules skip both tests, so there
            // NotifyAttack can get a null target.
            if (victim == null || victim.GetLocalForceAttackCount() > 0) return;
        }
        // Needs both the time-stopping rule and the HERO_ACTION bit; with only one of them the
        // skill id stays 0.
        int skillId = isForcing && (attr & ATK_ATTR.HERO_ACTION) != 0 ? (int)MASTER_CARD_ID.HR_ACTION08 : 0;
        hero.NotifyAttack(target, targetGenerateCount: action.subId, power: action.actionParam1, (int)attr, skillId);
    }

    private static void Steal(KyBattleHeroControl victim, KyBattleHeroControl? thief, MltAction action)
    {
        if (thief == null) return;
        Stealing.ExecStealAttack(victim, thief, calculatedDamage: action.actionParam1, damagerCurrentValue: action.actionParam2,
            skillType: action.iActionParam2, attr: action.iActionParam3, generateCount: action.iActionParam1,
            stealRatio: action.actionParam3);
    }

    private static bool TakeSpecialStep(KyBattleHeroControl hero, MltAction action)
    {
        switch ((ACTION_ID)action.actionId)
        {
            case SPECIAL_VEZODIDA_AIRDROP_GET_BZ_START:
                // Cleared before the trigger, or a cancel from an earlier drop would still be set
                // when the skill goes on.
                hero.Hero.bool_special_skill_cancel_nh = false;
                hero.Hero.trg_sp_skill_other();
                return true;
            case SPECIAL_VEZODIDA_AIRDROP_GET_BZ_COMPLETE:
                if (hero.SceneObject.TryGetComponent(out KyBattleSkillAirDropHelper? delivery)) delivery.DestroyAirDrop();
                return true;
            case SPECIAL_VEZODIDA_AIRDROP_GET_BZ_CANCEL:
                hero.Hero.bool_special_skill_cancel_nh = true;
                return true;
            // Has to stand before the general case below. If the hero's count is 3, an END with
            // subId 3 or more stores its number and sets the total to -1; an END with 2 fails the
            // test and is swallowed by the next case.
            case SPECIAL_DAMAGE_FIELD_END when action.subId >= hero.GetDamageFieldCount():
                hero.SetDamageFieldCount(action.subId);
                hero.SetDamageFieldTotalDamage(-1);
                return true;
            case SPECIAL_DAMAGE_FIELD_START or SPECIAL_DAMAGE_FIELD_END:
                return true;
            case SPECIAL_VUZIR_LANDSIZE_CHANGE_HOST:
                if (hero.SceneObject.TryGetComponent(out KyBattleSkillLandSizeMaxChange? change)) change.SyncSkillLinkId(action.subId);
                return true;
            default:
                return false;
        }
    }
}
