/*
 * Charges during the hold and, on release, carries the hero to the kept target in two steps. First
 * EndInternal on the owner's client, or SendSkillForSync on a copy, turns the hero, calls
 * HeroActionAfter and stores teleportTarget. Later SendSkillInternal makes the jump with it and
 * clears it. The charge, the ready signs and the pointer all depend on the target that the other
 * half of the class keeps, which is why Update settles that one before it calls the base.
 * Initialize and Dispose must stay paired, as they register and unregister the action for
 * synchronizing.
 */
namespace Vandrix;

/// <summary>Takes its hero behind the enemy that it has hurt last. The slots after its own strike there.</summary>
/// <param name="keepTime">seconds for which an enemy stays the target</param>
public sealed partial class KyHeroActionTeleportAttackPursue(float chargeTime, float keepTime) : KyHeroAction
{
    private const string ChargeSound = "se_dq00_action_original01";
    private const int NoSound = -1;
    private const float SoundFadeSeconds = 0.5f;

    /// <summary>From so high the ground is looked for when the place behind the target lies inside a slope.</summary>
    private const float HighProbe = 10;

    /// <summary>The row whose area shows that the action is ready.</summary>
    private const int RangeRow = (int)MASTER_CARD_ID.CS_BUF_ME_ATTACK00;

    private const int StageLayers = LayerFlag.DefaultAndStageCollider;

    private readonly KySkillParamGrowth m_Dummy = new();
    /// <summary>
    /// Consider reads this too: while it holds, a hit on somebody else does not replace the target.
    /// </summary>
    private bool isCharged;
    private float currentChargeTimer;
    /// <summary>
    /// Fixed at release, so that losing or changing the target afterwards does not alter where this
    /// jump goes.
    /// </summary>
    private KyBattleObject? teleportTarget;
    private SceneObject? myTargetingEffect;
    private int soundId = NoSound;

    public override bool IsChargeComplete => IsStarted && isCharged;

    /// <summary>This client shows the pointer between the two.</summary>
    private bool IsPointerShown => heroControl.IsLocalPlayer || (target != null && target.IsLocalPlayer);

    public override void Initialize()
    {
        myTargetingEffect = SkillFx.Under(Hero.Transform, "fx_dq00_action");
        if (myTargetingEffect != null) myTargetingEffect.SetActive(false);
        KyMasterDataCardSkillRecord? row = KyMasterDataCardSkill.Instance.GetRecordById(RangeRow);
        m_Dummy.SetParamAndCalcGrowth(row, KyGameDefine.MIN_LEVEL, 0, KySkillParamGrowth.Type.HeroAction, RangeRow);
        heroControl.Equipment.Synchronize(this);
    }

    public override void Update(float elapsedTime)
    {
        UpdateTargetEnable();
        UpdateEffect();
        base.Update(elapsedTime);
    }

    public override void Dispose()
    {
        heroControl.Equipment.Unsynchronize(this);
        EngineObject.Destroy(myTargetingEffect);
        // With nobody left to mark, UpdateEffect plays the old mark out.
        target = null;
        UpdateEffect();
        base.Dispose();
    }

    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        RunBlitzAttack(to);
        teleportTarget = KyBattleController.GetTargetObject(targetType, targetId);
    }

    protected override void StartInternal()
    {
        currentChargeTimer = 0;
        isCharged = false;
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        currentChargeTimer += elapsedTime;
        bool hasTarget = GetTarget() != null;
        // The charge may complete without a target; then nothing is shown.
        if (!isCharged && currentChargeTimer >= chargeTime)
        {
            isCharged = true;
            if (hasTarget) ShowReady(true);
        }
        // The timer is not reset, so for a player isCharged is set again in the next frame and
        // taken back here until a target appears; then the signs come on without a new charge.
        // Being uncharged at this point also lets Consider replace a target that is only hiding.
        if (isCharged && !hasTarget)
        {
            // A player's hold is ready again as soon as there is a new target.
            if (IsManual) isCharged = false;
            ShowReady(false);
        }
        if (IsPointerShown) heroControl.OtherTarget = target != null ? target.Hero : null;
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        // Goes by the length of the hold and not by isCharged, which may have been taken back in
        // the last frame for want of a target.
        if (heroControl.IsLocalPlayer && totalElapsedTime >= chargeTime && GetTarget() is var pursued && pursued != null)
        {
            teleportTarget = pursued;
            RunBlitzAttack(toPosition);
            TellCopies(Vector3.Zero, toPosition, 0, 0, pursued.m_Id, (int)pursued.m_Type);
        }
        // Runs after every release, also one that came too early. It leaves teleportTarget alone,
        // because SendSkillInternal still needs it.
        CancelInternal();
    }

    protected override void CancelInternal()
    {
        ShowReady(false);
        if (IsPointerShown) heroControl.OtherTarget = null;
        isCharged = false;

        // A copy goes on holding for a moment after its owner, and must not seem ready again.
        currentChargeTimer = 0;
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        if (teleportTarget != null) ExecuteHeroAction(teleportTarget);
        teleportTarget = null;
    }

    private void ShowReady(bool isReady)
    {
        if (IsManual && isReady) KyBattleGuiUtility.OpenSkillRangeOwner(RangeRow, m_Dummy);
        else if (IsManual) KyBattleGuiUtility.CloseSkillRangeOwner(RangeRow, allowGameEnded: true);
        if (myTargetingEffect != null) myTargetingEffect.SetActive(isReady);
        ChargeSe(isReady);
    }

    private void ChargeSe(bool isPlay)
    {
        // Does nothing when the sound is already in the wanted state. ShowReady(false) may thus be
        // called every frame, and a second loop is never started over a running one.
        if (isPlay == (soundId != NoSound)) return;
        if (!isPlay) KyAudioManager.StopSeById(soundId, SoundFadeSeconds);
        soundId = isPlay ? KyAudioManager.PlaySe3D(ChargeSound, Position, isLoop: true) : NoSound;
    }

    private void RunBlitzAttack(Vector3 targetPosition)
    {
        SetHeroDirection(targetPosition);
        Hero.HeroActionAfter();
        CountUse();
    }

    private void ExecuteHeroAction(KyBattleObject pursued)
    {
        KyBattleHeroControl? control = KyBattleController.GetPlayerHero(pursued.m_Id);
        // The hero then comes out on the spot where it stands, keeping its own rotation. Otherwise
        // it takes the target's rotation and so faces its back.
        bool isOutOfReach = control != null && (control.IsPenetrateWall || pursued.IsHide());
        KyBattleController.CancelVandrixTarget(heroControl);
        if (isOutOfReach) Teleport(Position, Hero.Transform.Rotation);
        else Teleport(PlaceBehind(pursued) + Vector3.UnitY * 0.01f, pursued.Transform.Rotation);
    }

    private Vector3 PlaceBehind(KyBattleObject pursued)
    {
        Vector3 place = PointBeside(pursued, -pursued.Transform.Forward);
        // The first ray starts at the hero's height above the place. If it finds nothing, the
        // second starts 10 above and, being 11 long, ends 1 below the place. If both miss, the
        // place is used as it is.
        bool hasGround =
            Physics.RayCast(place + Vector3.UnitY * Hero.Height, -Vector3.UnitY, out RayHit floor, DeepestLanding, StageLayers)
            || Physics.RayCast(place + Vector3.UnitY * HighProbe, -Vector3.UnitY, out floor, HighProbe + 1, StageLayers);
        return hasGround ? floor.Point : place;
    }
}
