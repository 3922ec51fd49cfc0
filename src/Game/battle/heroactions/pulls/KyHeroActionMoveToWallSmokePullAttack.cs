/*
 * Runs one throw from the hold to its outcome. StartInternal clears the last throw, UpdateInternal
 * counts the hold, and EndInternal starts the throwing animation and waits for the head.
 * AdjustEffect receives the head: the owner decides and plays at once, while a copy waits until
 * SendSkillForSync has stored the owner's decision. currentTargetingStatus links the two sides,
 * with NONE meaning undecided. The pull strike is sent when the head arrives, the punch by a later
 * trigger.
 */
using System.Collections;
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>
/// Throws a head on a string, which hooks an enemy or a wall and pulls the hero there. The owner decides what it meets when the clip
/// makes the head; every client then plays that outcome.
/// </summary>
public sealed partial class KyHeroActionMoveToWallSmokePullAttack(KySkillParamGrowth skillParam) : KyHeroAction, IEffectAdjustingAction
{
    /// <summary>Seconds for which the head, and the owner's decision, are waited for.</summary>
    private const float LongestWait = 3;

    private const int PunchTrigger = 2;
    private const float LobbyPullStrength = 4, LobbyPunchForce = 20;

    private readonly KySkillParamGrowth skillParamGrowth = skillParam;
    private readonly float chargeTime = skillParam.Skill01Param01, maxThrowDistance = skillParam.AreaRange;
    private readonly float targetingWidth = skillParam.SkillParamLink!.area_param2, wallCheckStartDistance = skillParam.Skill01Param02;
    private readonly float pullMoveTimeOut = skillParam.Skill01Param03, throwSpeed = skillParam.Skill01Param04;
    private readonly float waitMidDamageTime = skillParam.Skill03Param01, pullInterRatio = skillParam.Skill03Param02;
    /// <summary>
    /// Flat lists of effects, each taking EffectList.ValuesPerEffect values in a row;
    /// InitializeParamsBuffer fills them once and changes single values by index.
    /// </summary>
    private List<float>? pullAttackParamBuffer, pullAttackWithoutMidDamadeParamBuffer, punchAttackParamBuffer;
    private KySkillParamGrowth? punchAttackSkillParamGrowth;

    private float currentChargeTime;
    private KyBattleHeroControl? currentTargert;
    private KyBattleObject? currentTargetMovableObj;
    /// <summary>
    /// Written by the targeting on the owner and by SendSkillForSync on the copies, then read by
    /// the flight and the pull.
    /// </summary>
    private Vector3 currentWallHitPosition, currentWallMovePosition, currentMoveAttackSelfPosition, currentMoveAttackTargetPosition;
    private TargetingStatus currentTargetingStatus;
    /// <summary>
    /// isHandCuffsCreated tells AwaitHead that the head exists. isInitAsAI says that the computer's
    /// holds may run on.
    /// </summary>
    private bool isForceStopPullAttackProcess, isHandCuffsCreated, isInitAsAI;

    /// <summary>What a throw meets. The copies are told the number.</summary>
    public enum TargetingStatus
    {
        NONE = 0, NO_HIT = 1, HIT_ENEMY = 2, HIT_ENEMY_WHILE_CAN_NOT_PULL = 3, HIT_ENEMY_COUNTER = 4, HIT_WALL = 5, HIT_MOVABLEOBJ = 6,
    }

    public MASTER_CARD_ID ActionCode => AS_MOVE_TO_WALL_SMOKE_PULL_ATTACK;
    public TargetingStatus Outcome => currentTargetingStatus;
    public override bool IsChargeComplete => IsStarted && currentChargeTime >= chargeTime;

    /// <summary>Whether a hero is flying along its string, or reeling somebody in.</summary>
    public static bool IsCarriedOutBy(KyBattleHeroControl? hero) =>
        hero != null && hero.Hero.IsHeroActionAfter() && hero.FindHeroAction<KyHeroActionMoveToWallSmokePullAttack>() is not null;

    public override void Initialize()
    {
        InitializeParamsBuffer();
        isInitAsAI = heroControl.IsEnableAI;
    }

    public void AdjustEffect(SceneObject go)
    {
        // Set before anything else, on owner and copy alike, so that AwaitHead does not report a
        // failed throw.
        isHandCuffsCreated = true;
        if (heroControl.IsLocalPlayer)
        {
            actionBranch();
            PlayOutcome(go);
            return;
        }
        if (go.TryGetComponent(out KyBattleFxMoveToTarget? mover))
        {
            // Holds the head where it is until the decision is known; Launch sets it moving again.
            mover.Speed = 0;
            mover.SetArriveCallback(null);
        }
        heroControl.StartRoutine(AwaitDecision(go));
    }

    /// <summary>
    /// Stores the owner's decision. The numbers come in place of a target type, and the meaning of
    /// the two points depends on them. It may come before the head, in which case AwaitDecision
    /// plays it without waiting.
    /// </summary>
    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        var status = (TargetingStatus)targetType;
        switch (status)
        {
            case TargetingStatus.NO_HIT:
                break;
            case TargetingStatus.HIT_ENEMY or TargetingStatus.HIT_ENEMY_WHILE_CAN_NOT_PULL or TargetingStatus.HIT_ENEMY_COUNTER:
                currentTargert = KyBattleController.GetPlayerHero(targetId);
                currentMoveAttackSelfPosition = position;
                currentMoveAttackTargetPosition = to;
                break;
            case TargetingStatus.HIT_WALL:
                currentWallMovePosition = position;
                currentWallHitPosition = to;
                break;
            case TargetingStatus.HIT_MOVABLEOBJ:
                currentTargetMovableObj = KyBattleController.GetTargetObject((int)TARGET_TYPE.MOVABLEOBJECT, targetId);
                break;
            default:
                // NONE or an unknown number changes nothing, so a copy goes on waiting.
                return;
        }
        currentTargetingStatus = status;
    }

    /// <summary>
    /// Heeded by IsBroken on the next frame of an enemy pull; pulls to a wall or an object do not
    /// look at it. ResetThrow clears it.
    /// </summary>
    public void SetStopPullAttackProcess() => isForceStopPullAttackProcess = true;

    /// <summary>For developers: the punch strikes the whole other team.</summary>
    public void DebugAddAllTargetSmoke()
    {
        foreach (KyBattleHeroControl other in KyBattleController.GetAllPlayer())
            if (other.Hero.GroupId != Hero.GroupId) Strike(other.Hero, punchAttackSkillParamGrowth, punchAttackParamBuffer, 1, 0);
    }

    protected override void StartInternal()
    {
        currentChargeTime = 0;
        // Besides forgetting the enemy, this ends a KeepFromSyncWarp still running from the last
        // throw.
        currentTargert = null;
        currentTargetMovableObj = null;
        currentWallHitPosition = Vector3.Zero;
        ResetThrow();
        // A trigger left unused by the last throw would otherwise fire during this one.
        Hero.Resettrg_hero_action_after();
        Hero.Resettrg_hero_action_after_sub();
        Hero.Resettrg_hero_action_after_move();
        Hero.Resettrg_hero_action_after_attack();
        Hero.Resettrg_hero_action_after_end_loop();
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        currentChargeTime += elapsedTime;
        if (currentChargeTime < chargeTime) return;
        ShowActionRange();

        // The computer has taken over in the middle of the player's hold. Its own holds it may finish.
        if (isInitAsAI || !heroControl.IsEnableAI) return;
        heroControl.CancelHeroAction();
        Hero.HeroAction(false);
        // Makes this happen once; later holds by the computer run on.
        isInitAsAI = true;
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        HideActionRange();
        // A hold shorter than chargeTime throws nothing and does not count as a use: with a
        // chargeTime of 0.5, letting go at 0.4 only hides the range.
        if (totalElapsedTime < chargeTime) return;
        // Must come before the animation starts, since the head it makes sets the flag and the
        // status that are cleared here.
        ResetThrow();
        Hero.HeroActionAfter();
        heroControl.StartRoutine(AwaitHead());
        CountUse();
    }

    protected override void CancelInternal() => HideActionRange();

    protected override void SendSkillInternal(int index, float attackRate, int attribute)
    {
        if (index == PunchTrigger) punchAttack(attackRate, attribute);
    }

    private void InitializeParamsBuffer()
    {
        KyMasterDataCardSkillRecord record = skillParamGrowth.SkillParamLink!;
        KyBattleUtility.SkillRecordToParamList(record, 0, ref pullAttackParamBuffer);
        // Copied before the lobby changes, so these apply to the normal list only. The copy
        // differs in the first value of its second effect, which becomes plain damage.
        pullAttackWithoutMidDamadeParamBuffer = [.. pullAttackParamBuffer!];
        pullAttackWithoutMidDamadeParamBuffer[EffectList.ValuesPerEffect] = (int)SKILL_DAMAGE;
        if (KyBattleController.IsLobby())
        {
            // With n values per effect, this drops n + 1 values from index 2n: the third effect
            // and the value after it. The list must hold at least 3n + 1 values, or RemoveRange
            // throws. A pull of lobby strength is then added at the end.
            pullAttackParamBuffer.RemoveRange(2 * EffectList.ValuesPerEffect, EffectList.ValuesPerEffect + 1);
            pullAttackParamBuffer.AddRange(EffectList.Of(SKILL_PULL, record.id, LobbyPullStrength));
        }

        // The punch has its own row, right after that of the throw. If none is found, the skill
        // stays null and Strike sends nothing.
        punchAttackSkillParamGrowth = GrowRow(record.id + 1);
        if (punchAttackSkillParamGrowth?.SkillParamLink is not { } punch) return;
        KyBattleUtility.SkillRecordToParamList(punch, 0, ref punchAttackParamBuffer);
        if (KyBattleController.IsLobby()) punchAttackParamBuffer![2] = LobbyPunchForce;
    }

    /// <summary>
    /// Leaves targets and positions alone; StartInternal clears the targets.
    /// </summary>
    private void ResetThrow()
    {
        currentTargetingStatus = TargetingStatus.NONE;
        isForceStopPullAttackProcess = false;
        isHandCuffsCreated = false;
    }

    private IEnumerator AwaitHead()
    {
        for (float waited = 0; !isHandCuffsCreated; waited += Hero.deltaTime)
        {
            // If the animation never yields a head, the throw ends as a miss instead of leaving
            // the hero stuck in it.
            if (waited >= LongestWait)
            {
                syncFailAction();
                yield break;
            }
            yield return null;

            // A new hold has begun, and with it this throw is forgotten.
            if (Hero.IsHeroActionStart()) yield break;
        }
    }

    private IEnumerator AwaitDecision(SceneObject go)
    {
        for (float waited = 0; currentTargetingStatus == TargetingStatus.NONE; waited += Hero.deltaTime)
        {
            if (waited >= LongestWait)
            {
                // Leaving NONE closes the wait. A decision that comes later is stored but no
                // longer played.
                currentTargetingStatus = TargetingStatus.NO_HIT;
                syncFailAction();
                yield break;
            }
            yield return null;
        }
        // The head may have been destroyed during the wait.
        if (go != null) PlayOutcome(go);
    }

    private void syncFailAction()
    {
        // The same trigger as for a head that returns empty, so a failed throw ends like a miss.
        Hero.trg_hero_action_after_sub();
        if (heroControl.IsEnableAI) Hero.HeroAction(false);
    }

    private void punchAttack(float attackRate, int attribute) =>
        Strike(Caught(), punchAttackSkillParamGrowth, punchAttackParamBuffer, attackRate, attribute);

    /// <summary>Two of a kind who hook each other do not break each other's throw.</summary>
    private void pullAttack(float attackRate, int attribute)
    {
        // When the enemy is in the midst of this same action, the list without the second effect's
        // usual kind is sent.
        List<float>? effects = IsCarriedOutBy(currentTargert) ? pullAttackWithoutMidDamadeParamBuffer : pullAttackParamBuffer;
        Strike(Caught(), Growth, effects, attackRate, attribute);
    }

    private KyBattleObject? Caught()
    {
        if (KyBattleController.IsLobby()) return currentTargetMovableObj;
        // An enemy who died during the flight gives null, and Strike then sends nothing.
        return currentTargert != null && currentTargert.Hero.Hp >= 1 ? currentTargert.Hero : null;
    }

    private void Strike(KyBattleObject? target, KySkillParamGrowth? skill, List<float>? effects, float attackRate, int attribute)
    {
        if (target == null || skill is null) return;
        AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, effects!);
        // Power comes from the skill passed in, so the punch is reckoned from its own row and the
        // pull from Growth.
        attack.power = SkillPower(skill, attackRate, attribute);
        attack.to_pos = target.Transform.Position;
        Send(target, attack);
    }
}
