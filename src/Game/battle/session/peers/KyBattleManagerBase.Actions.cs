/*
 * Replays on the local copy of a hero the actions that its owner reports. OnMltActionCallback
 * offers a message to one taker after another, and the first that returns true consumes it. Orders
 * to placed objects and mines come first, as they need no hero; then the copy is looked up, and
 * its kit, attacks, moves and special steps are tried. What nobody takes goes to the hero's own
 * HandleActionPacket. Actions can arrive before the first position sync, so attacks also place a
 * copy that has none yet.
 */
using battle;
using static battle.ACTION_ID;

namespace Vandrix;

/// <summary>A copy does what its owner has done.</summary>
public abstract partial class KyBattleManagerBase
{
    public void OnMltActionCallback(int aUserId, MltAction aPacket)
    {
        // Until loading is completed, actions are dropped and not kept for later.
        if (!m_isLoadingCompleted || TakeOrderToObject(aPacket) || TakeOrderToMines(aUserId, aPacket)) return;
        KyBattleHeroControl? hero = GetCopy(aUserId);
        if (hero == null || TakeOrderToKit(hero, aPacket)) return;
        hero.IsReceivedFirstAction = true;
        if (!TakeAttack(hero, aPacket) && !TakeMove(hero, aPacket) && !TakeSpecialStep(hero, aPacket)) hero.HandleActionPacket(aPacket);
    }

    private static void EquipCopy(KyBattleHeroControl hero, int slot)
    {
        // Listeners are told only if EquipCard reports success.
        if (hero.BattlePlayer.EquipCard(slot)) KyBattleController.NotifyChangeEquipCardPlayer(hero, slot);
    }

    /// <summary>
    /// The three numbers form a vector only for some actions. Elsewhere they stand alone: a dash
    /// count in the first, a random value in the second, a skill index in the third.
    /// </summary>
    private static Vector3 VectorOf(MltAction action) =>
        KyNetworkUtility.WithinWorld(new Vector3(action.actionParam1, action.actionParam2, action.actionParam3));

    /// <summary>Whoever steps into a trap sets it off, so the sender need not be its owner.</summary>
    private bool TakeOrderToObject(MltAction action)
    {
        if ((ACTION_ID)action.actionId is not (SKILL_RANGE_EXEC or SKILL_RANGE_DESTROYBYGROUNDLOST)) return false;
        KyBattleSkillRange? placed = GetSkillRangeObject(action.subId);
        // An order to an unknown object still counts as taken; with false it would go on to the
        // hero's handlers.
        if (placed == null) return true;
        if (action.actionId == (int)SKILL_RANGE_EXEC) placed.NotifyRemoteFire();
        else placed.NotifyDestroyByGroundLost();
        return true;
    }

    private bool TakeAttack(KyBattleHeroControl hero, MltAction action)
    {
        KyBattleObject? target = GetTargetObject(action.id);
        switch ((ACTION_ID)action.actionId)
        {
            case BEGIN_ATTACK:
                Aim(hero, action, target);
                hero.SetRemoteAttackTarget(target);
                return true;
            case END_ATTACK:
                // The copy aims at the reported point without a target object; the target goes to
                // EndAttack alone.
                hero.SetTarget(action.to.ToVector3(), null, aIsDush: false, aSyncDash: false);
                hero.EndAttack(target);
                PlaceIfNew(hero, action);
                return true;
            case DASH_ATTACK or SPECIAL_DASH_ATTACK:
                // The sender's dash count guards against repeats: if the message says 2 and the
                // copy has already made 2, it is ignored; at 1 the attack is played.
                if (hero.DashAttackCount >= (int)action.actionParam1) return true;
                Aim(hero, action, target);
                if (action.actionId == (int)DASH_ATTACK) hero.DashAttack();
                else hero.SpecialDashAttack();
                return true;
            case SKILL_ATTACK:
                UseCard(hero, action, target);
                return true;
            case SPECIAL_ATTACK:
                hero.SpecialAttack(action.actionParam1, action.actionParam2, action.from.ToVector3(), action.to.ToVector3());
                KySkillParamGrowth special = hero.BattlePlayer.GetSpecialSkillParamGrowth();
                KyBattleBuffDebuffManager.ExecSkill(hero, special.SkillParamLink, special, ESkillSourceType.Special);
                return true;
            default:
                return false;
        }
    }

    private void Aim(KyBattleHeroControl hero, MltAction action, KyBattleObject? target)
    {
        hero.SetTarget(action.to.ToVector3(), target, hero.IsInputDash, aSyncDash: false);
        hero.TargetGenerateCount = action.subId;
        PlaceIfNew(hero, action);
    }

    private void PlaceIfNew(KyBattleHeroControl hero, MltAction action)
    {
        // Only a copy without its first sync takes its place from an action; afterwards an
        // action's start point no longer moves it here.
        if (hero.IsReceivedFirstSync) return;
        _onReceiveFirstSync(hero, action.from.ToVector3());
        hero.SetRemotePos(action.from.ToVector3(), Vector3.Zero, -1);
    }

    private static void UseCard(KyBattleHeroControl hero, MltAction action, KyBattleObject? target)
    {
        // A slot that holds no card here ends the action quietly, though TakeAttack still reports
        // it as taken.
        if (hero.BattlePlayer.GetCardReal(action.subId) is null) return;
        hero.SetTarget(action.to.ToVector3(), target, aIsDush: false, aSyncDash: false);
        // Both skill indexes are set before SkillAttack starts. The random value comes from the
        // sender and is not drawn anew, so that copy and owner work from the same number.
        hero.SetRemoteSkillIndex((int)action.actionParam3);
        hero.SetLastSkillIndex(action.subId, (int)action.actionParam3);
        hero.SkillAttack(action.subId, remoteRandomValue: action.actionParam2);
        KyBattleBuffDebuffManager.ExecCardSkill(hero, action);
    }

    private static bool TakeMove(KyBattleHeroControl hero, MltAction action)
    {
        Vector3 from = action.from.ToVector3(), to = action.to.ToVector3();
        switch ((ACTION_ID)action.actionId)
        {
            case DASH_DAMAGE: hero.Reactions.DashDamage(); break;
            case LARGE_DAMAGE: hero.Reactions.LargeDamage(); break;
            case MID_DAMAGE: hero.Reactions.MidDamage(); break;
            case RESPAWN:
                KyBattleController.NotifyRespawnPlayer(hero, false, ignoreResetSpecialAttackEndTimer: hero.Death.KeepsSpecialTimer);
                break;
            case RESPAWN_STATE: hero.RespawnState(); break;
            case EQUIP_CARD: EquipCopy(hero, action.subId); break;
            case TAUNT: hero.Taunt(); break;
            case BACK_STEP: hero.BackStep(); break;
            // A land that is not found leaves the hero as it is, yet the action counts as taken.
            case CAPTURE_LAND: BeginCapture(hero, KyBattleController.GetLandPoint(action.subId)); break;
            case DASH_BEGIN: hero.DashDir = to; break;
            case DASH_SKILLJUMP: hero.DashSkillJump(fromRemote: true, from, to, VectorOf(action)); break;
            case END_HERO_ACTION: hero.EndHeroAction(from, to, remoteElapsedTime: action.actionParam1); break;
            case HERO_ACTION_SEND_SKILL:
                // Without a target id, both its id and its type are passed as 0.
                hero.SendSkillSyncForHeroAction(
                    action.subId, from, to, action.actionParam1, action.iActionParam1, action.id?.id ?? 0, action.id?.type ?? 0);
                break;
            default: return false;
        }
        return true;
    }

    private static void BeginCapture(KyBattleHeroControl hero, KyStageLand? land)
    {
        if (land == null) return;
        hero.SetTarget(land.Transform.Position, land, aIsDush: false, aSyncDash: false);
        // A repeated message renews the target but does not begin the capture a second time.
        if (hero.IsInCapturing || hero.IsPrepareCapturing) return;
        hero.CaptureLand(land);
        land.OnEnterCaptureArea(hero);
        // If the land already belongs to the hero's group, for instance because news of the change
        // came first, the capture is completed at once.
        if (land.GroupId == GroupOf(hero)) hero.SuccessCaptureLand(land);
    }
}
