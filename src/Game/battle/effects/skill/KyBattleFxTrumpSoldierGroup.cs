/*
 * Builds a soldier for each offset, with its poses as children of this object, and drives the row
 * by one shared state. Initialize comes first; SetAppear and SetOut then start timed phases, and
 * between them AfterFrameStep lets the hero's turning choose among idle, right and left.
 * ChangeState carries a new state to the soldiers, while SetDamage sends single ones into Flinch,
 * which runs beside the state and rejoins it at its end.
 */
using System.Collections;

namespace Vandrix;

/// <summary>The row of skittles that a hero holds ahead of her. Each is seven objects, of which one pose shows at a time.</summary>
public sealed class KyBattleFxTrumpSoldierGroup : Component
{
    public enum TrumpSoldierState { APPEAR, IDLE, RIGHT, LEFT, OUT }

    /// <summary>
    /// Each soldier draws its own animator speed from this range when a walk begins, so the row
    /// does not step in time.
    /// </summary>
    private const float SlowestWalk = 0.6f, FastestWalk = 1.4f;

    public List<Vector3> trumpOffsetList = [];

    /// <summary>How fast each comes back from its push; used only with an entry for every offset.</summary>
    public List<float> appearBackSpeedList = [];

    [TemplateField(Required = true)]
    public SceneObject appearTemplate = null!, idleTemplate = null!, damageTemplate = null!, rightWalkTemplate = null!,
        leftWalkTemplate = null!, outTemplate = null!, idleWalkGuardShadowTemplate = null!;

    /// <summary>Seconds; the way back begins when so much of the appearance is left.</summary>
    public float appearTime, appearBackTime, outTime, damageTime;

    /// <summary>A squared distance.</summary>
    public float damageRange;
    /// <summary>
    /// The first is the turn beyond which they walk; the second is how little the turn may change
    /// between two frames for them to go idle.
    /// </summary>
    public float leftRgihtWalkThreshold, idleTransitionSpeedThreshold;

    private readonly List<TrumpSoldierObj> trumpSoldierObjList = [];
    private KyBattleHeroControl owner = null!;
    private KyHeroActionTrumpSoldier heroAction = null!;
    /// <summary>
    /// Starting at OUT makes the first SetAppear a real change, which ChangeState would otherwise
    /// ignore.
    /// </summary>
    private TrumpSoldierState currentState = TrumpSoldierState.OUT;
    /// <summary>
    /// stateTimer counts down and is set only by SetAppear and SetOut; at 0 or below the timed
    /// phase is over.
    /// </summary>
    private float stateTimer, lastTurnMove;
    private bool isAppearBacking, isInited;

    /// <summary>
    /// Call it once and before SetAppear, since the soldiers are appended to the list. The owner
    /// must be set before the loop, because CreatePose takes team colour and user id from it.
    /// </summary>
    public void Initialize(KyBattleHeroControl hero, KyHeroActionTrumpSoldier heroaction)
    {
        owner = hero;
        heroAction = heroaction;
        bool hasBackSpeeds = appearBackSpeedList.Count == trumpOffsetList.Count;
        for (int i = 0; i < trumpOffsetList.Count; i++)
            trumpSoldierObjList.Add(new TrumpSoldierObj(this, trumpOffsetList[i], hasBackSpeeds ? appearBackSpeedList[i] : 1));
        SceneObject.SetActive(false);
        isInited = true;
    }

    public TrumpSoldierState GetCurrnetState() => currentState;

    public void SetAppear()
    {
        SceneObject.SetActive(true);
        stateTimer = appearTime;
        ChangeState(TrumpSoldierState.APPEAR);
        isAppearBacking = false;
    }

    /// <summary>
    /// The object stays active until outTime has run down, so that the out pose can be seen;
    /// AfterFrameStep then hides it.
    /// </summary>
    public void SetOut()
    {
        stateTimer = outTime;
        ChangeState(TrumpSoldierState.OUT);
    }

    /// <summary>Those near the point at which an attack has passed flinch.</summary>
    public void SetDamage(Vector3 rayPassPoint)
    {
        foreach (TrumpSoldierObj soldier in trumpSoldierObjList)
        {
            // The idle pose marks the soldier's place even while hidden, as its poses share one
            // offset.
            bool isNear = Vector3.DistanceSquared(soldier.idleObj.Transform.Position, rayPassPoint) <= damageRange;
            // The routine is started on the owner, not on this group, so Flinch must check for
            // itself whether the group still exists.
            if (isNear && !soldier.isInDamageProcess) owner.StartRoutine(Flinch(soldier));
        }
    }

    public bool IsAppearTrumpActive() => trumpSoldierObjList.Exists(static soldier => soldier.appearObj.ActiveSelf);

    /// <summary>How far ahead of their places they are, on average.</summary>
    public float GetAppearTrumpAverageZOffset()
    {
        float sum = 0;
        foreach (TrumpSoldierObj soldier in trumpSoldierObjList) sum += soldier.pushAppearTrump.LocalPosition.Z;
        return sum / trumpSoldierObjList.Count;
    }

    protected override void AfterFrameStep()
    {
        if (!isInited) return;
        // With an appearTime of 1 and an appearBackTime of 0.3, the way back begins after about
        // 0.7 seconds. The flag lets the speeds be set once per appearance.
        if (currentState == TrumpSoldierState.APPEAR && !isAppearBacking && stateTimer <= appearBackTime)
        {
            foreach (TrumpSoldierObj soldier in trumpSoldierObjList) soldier.appearAnimator.Speed = soldier.appearBackSpeed;
            isAppearBacking = true;
        }
        heroAction.LateUpdatePushField();

        // The frame that uses up the timer only subtracts; the change follows one frame later.
        // With 0.01 left and a frame of 0.02 it falls to -0.01, and the next call leaves APPEAR or
        // hides the object.
        if (stateTimer > 0) stateTimer -= owner.Hero.deltaTime;
        else if (currentState == TrumpSoldierState.APPEAR) ChangeState(TrumpSoldierState.IDLE);
        else if (currentState == TrumpSoldierState.OUT) SceneObject.SetActive(false);
        else FollowTurn(owner.Hero.move_turn);
    }

    private void FollowTurn(float turn)
    {
        // Between the thresholds a walk goes on until the turn settles. With thresholds of 0.2 and
        // 0.05, a turn falling from 0.3 to 0.1 keeps RIGHT, as it changed by 0.2; if it stays at
        // 0.1 in the next frame, they go idle.
        if (turn < -leftRgihtWalkThreshold) ChangeState(TrumpSoldierState.LEFT);
        else if (turn > leftRgihtWalkThreshold) ChangeState(TrumpSoldierState.RIGHT);
        else if (MathF.Abs(turn - lastTurnMove) < idleTransitionSpeedThreshold) ChangeState(TrumpSoldierState.IDLE);
        lastTurnMove = turn;
    }

    private void ChangeState(TrumpSoldierState state)
    {
        // FollowTurn asks for a state every frame; without this return the walking speeds would be
        // drawn anew each time.
        if (state == currentState) return;
        currentState = state;
        foreach (TrumpSoldierObj soldier in trumpSoldierObjList)
        {
            // A flinching soldier is left alone here; Flinch reads currentState when it ends and
            // so catches up with the change.
            if (soldier.isInDamageProcess) continue;
            soldier.Show(soldier.PoseOf(state));
            // Undoes the way-back speed left over from an earlier appearance.
            if (state == TrumpSoldierState.APPEAR) soldier.appearAnimator.Speed = 1;
            else if (state == TrumpSoldierState.RIGHT) soldier.rightWalkAnimator.Speed = Randoms.Range(SlowestWalk, FastestWalk);
            else if (state == TrumpSoldierState.LEFT) soldier.leftWalkAnimator.Speed = Randoms.Range(SlowestWalk, FastestWalk);
        }
    }

    private IEnumerator Flinch(TrumpSoldierObj soldier)
    {
        soldier.isInDamageProcess = true;
        soldier.Show(soldier.damageObj);
        for (float time = 0; time < damageTime; time += owner.Hero.deltaTime) yield return null;
        // The group may have been destroyed while the owner's routine was waiting.
        if (IsDestroyed) yield break;
        // A soldier hit while appearing returns as idle, the pose that follows the appearance
        // anyway; otherwise it takes the pose of the state reached meanwhile.
        soldier.Show(currentState == TrumpSoldierState.APPEAR ? soldier.idleObj : soldier.PoseOf(currentState));
        soldier.isInDamageProcess = false;
    }

    private SceneObject CreatePose(SceneObject template, Vector3 offset)
    {
        SceneObject pose = Copy(template);
        YbUtility.SetTransformParent(pose.Transform, Transform, offset, Vector3.One, Quaternion.Identity);
        pose.SendTeamColor((EGroupId)owner.Hero.GroupColorId, owner.UserId);
        // Poses start hidden, and Show turns on the one that is needed.
        pose.SetActive(false);
        return pose;
    }

    private sealed class TrumpSoldierObj
    {
        public readonly SceneObject appearObj, idleObj, damageObj, rightWalkObj, leftWalkObj, ouObj, idleWalkGuardShadowObj;
        public readonly Animator appearAnimator, rightWalkAnimator, leftWalkAnimator;
        public readonly Transform pushAppearTrump;
        public readonly float appearBackSpeed;
        public bool isInDamageProcess;

        public TrumpSoldierObj(KyBattleFxTrumpSoldierGroup group, Vector3 offset, float backSpeed)
        {
            appearObj = group.CreatePose(group.appearTemplate, offset);
            idleObj = group.CreatePose(group.idleTemplate, offset);
            damageObj = group.CreatePose(group.damageTemplate, offset);
            rightWalkObj = group.CreatePose(group.rightWalkTemplate, offset);
            leftWalkObj = group.CreatePose(group.leftWalkTemplate, offset);
            ouObj = group.CreatePose(group.outTemplate, offset);
            idleWalkGuardShadowObj = group.CreatePose(group.idleWalkGuardShadowTemplate, offset);
            appearAnimator = AnimatorOf(appearObj);
            rightWalkAnimator = AnimatorOf(rightWalkObj);
            leftWalkAnimator = AnimatorOf(leftWalkObj);
            // The appear template must have a child of this name: GetAppearTrumpAverageZOffset
            // reads its local Z without a null check.
            pushAppearTrump = appearObj.Transform.FindDeepChild("pt_aa00_trump")!;
            appearBackSpeed = backSpeed;
        }

        public SceneObject PoseOf(TrumpSoldierState state) => state switch
        {
            TrumpSoldierState.APPEAR => appearObj,
            TrumpSoldierState.RIGHT => rightWalkObj,
            TrumpSoldierState.LEFT => leftWalkObj,
            TrumpSoldierState.OUT => ouObj,
            _ => idleObj,
        };

        public void Show(SceneObject shown)
        {
            foreach (SceneObject pose in (ReadOnlySpan<SceneObject>)[appearObj, idleObj, damageObj, rightWalkObj, leftWalkObj, ouObj])
                pose.SetActive(pose == shown);
            // The shadow goes with idle and both walks, but not with appearing, flinching or
            // leaving.
            idleWalkGuardShadowObj.SetActive(shown == idleObj || shown == rightWalkObj || shown == leftWalkObj);
        }

        /// <summary>
        /// Inactive objects must be included, because CreatePose has already switched the pose off.
        /// </summary>
        private static Animator AnimatorOf(SceneObject pose) => pose.GetComponentInChildren<Animator>(includeInactive: true)!;
    }
}
