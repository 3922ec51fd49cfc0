/*
 * Turns the battle hero into a builder by overriding what would fight, aim or take damage.
 * InitializeBeforeSetPlayer places it, InitializeRenderer finds its mesh, and Initialize adds the
 * front and hand nodes that the active piece needs. Each frame it either comes back from a fall or
 * moves without fighting. PutStageItem passes the request to KyStageMakerActiveStageItem and
 * answers with the fitting animation. That class in turn reads this hero's place and facing, and
 * hides the sword while a piece is carried.
 */
using battle;

namespace Vandrix;

/// <summary>The hero who builds. It walks and jumps about the stage, and never fights.</summary>
public sealed partial class KyStageMakerHeroControl : KyBattleHeroControl
{
    private const string SwordName = "weapon1", HandName = "weapon_point", DashEffect = "fx_hero_dash00";
    private const float LookAboveHead = 0.25f;

    private static readonly Vector3 s_front = new(0, 0.5f, 1);

    private KyBattleHeroShadow? m_heroShadow;

    /// <summary>Half a metre up and one ahead.</summary>
    [NotInTemplate] public SceneObject FrontObject = null!;

    // In the model: hidden while a piece is carried, and what carries it.
    [NotInTemplate] public Transform TransformSword = null!, TransformRightHand = null!;

    /// <summary>
    /// None until InitializeRenderer has run, which SetVisible allows for.
    /// </summary>
    public SkinnedMeshRenderer? Renderer { get; private set; }
    public bool IsInitialized { get; private set; }

    public override void InitializeBeforeSetPlayer(SceneObject? commonContainerPrefab, int heroId, int costumeNo)
    {
        base.InitializeBeforeSetPlayer(commonContainerPrefab, heroId, costumeNo);
        // The target display is emptied and its search area switched off, but the shadow inside it
        // is kept for SetVisible.
        if (m_targetUi != null)
        {
            m_targetUi.SetTarget(null, 0, TargetPointer.TargetType.Normal);
            m_targetUi.EnableSearchAreaUI(false);
            m_heroShadow = m_targetUi.GetComponentInChildren<KyBattleHeroShadow>(includeInactive: true);
        }
        float yaw = 0;
        Transform.Position = KyStageMakerBuildManager.Instance.GetHeroRespawnPos(ref yaw);
        Transform.EulerAngles = new Vector3(0, yaw, 0);
    }

    public void InitializeRenderer() => Renderer = GetComponentInChildren<SkinnedMeshRenderer>(includeInactive: true);

    public override void Initialize()
    {
        // The dash effect is taken out before the base sets itself up with the effects that are
        // left.
        foreach (KyBattleFxUniqueHeroEffect own in GetComponentsInChildren<KyBattleFxUniqueHeroEffect>())
            own.Effects = Array.FindAll(own.Effects, static effect => effect.EffectName != DashEffect);
        base.Initialize();
        FrontObject = StageMakerObjects.MakeNode("frontObject", Transform).SceneObject;
        FrontObject.Transform.LocalPosition = s_front;
        Transform? sword = Transform.FindDeepChild(SwordName);
        // A model without this node can't be used, because both the hiding of the sword and the
        // hand node depend on it.
        TransformSword = sword != null ? sword : throw new InvalidOperationException($"The hero has no \"{SwordName}\".");
        // Beside the sword, which shrinks to nothing while a piece is carried.
        TransformRightHand = StageMakerObjects.MakeNode(HandName, TransformSword.Parent!);
        TransformRightHand.LocalPosition = TransformSword.LocalPosition;
        KyBattleController.ChangeHeroActionText(KyMasterDataText.GetText(TEXT_ID_STAGEMAKER.TX_STAGEMAKER_MAKE_JUMP_INFO));
        // Set last, so that whoever sees it true finds both nodes in place.
        IsInitialized = true;
    }

    /// <summary>Puts the piece that the hero carries, or takes one away.</summary>
    public void PutStageItem()
    {
        KyStageMakerActiveStageItem active = KyStageMakerActiveStageItem.Instance;
        if (!active.PutStageItem())
        {
            // Not triggered again while the failure motion still plays, so repeated taps don't
            // queue it up.
            if (!Hero.IsStageMakerPutFail()) Hero.trg_stagemaker_put_fail();
            return;
        }
        // Reached only when something was put or erased, so a failed try doesn't mark the stage as
        // edited.
        KyStageMakerDataHolder.Instance.IsEditStageItem = true;
        if (active.SelectedObject!.isEraser) PlayErase();
        else if (!Hero.IsStageMakerPut()) Hero.trg_stagemaker_put();
        // By now a row may have moved the piece on, so the hero turns to the next place and not to
        // the one just filled.
        LookAt(active.SelectedObject.Transform.Position);
    }

    /// <summary>For the stage's picture.</summary>
    public void SetVisible(bool isVisible)
    {
        if (Renderer != null) Renderer.Enabled = isVisible;
        if (m_heroShadow != null) m_heroShadow.SceneObject.SetActive(isVisible);
        // Asks IsValid first, as the hero may be shown or hidden while there is no active piece
        // manager.
        if (KyStageMakerActiveStageItem.IsValid) KyStageMakerActiveStageItem.Instance.SetVisible(isVisible);
    }

    public override bool SkillAttack(int aSlotNo, float remoteRandomValue = 0, bool ignoreSilent = false) => false;
    public override KyBattleObject? GetNearTargetObject() => null;
    public override bool IsEnablePassiveSkill() => false;

    protected override void FrameStep()
    {
        // Also stands still while ComeBack moves it, or the fall would be noticed again on the
        // way.
        if (!m_hero.IsReady() || m_isDuringRepop) return;
        float dt = m_hero.deltaTime;
        if (IsManual && HasFallen())
        {
            // The rest of the frame is skipped, so no movement is worked out from the fallen
            // place.
            repop();
            return;
        }
        UpdateWithoutFight(dt);
    }

    protected override void PauseStep(bool isPaused) => KyBattleController.CancelInput();

    protected override void CheckActionBranch() => DecideWithoutFight();

    /// <summary>Who builds walks faster than who fights.</summary>
    protected internal override MASTER_HERO_ID MoveTypeOf(KyMasterDataHeroStateRecord state)
    {
        MASTER_HERO_ID usual = base.MoveTypeOf(state);
        // Only the plain walk is exchanged. Every other movement type passes through as the base
        // gave it.
        return usual == MASTER_HERO_ID.MOVE_MOVE ? MASTER_HERO_ID.MOVE_MOVE_STAGEMAKER : usual;
    }

    /// <summary>The player can have the camera stay as it is, whatever the hero does.</summary>
    protected internal override MASTER_HERO_ID CameraTypeOf(KyMasterDataHeroStateRecord state)
    {
        bool isLocked = KyStageMakerUiChangeCameraDistance.IsValid
            && KyStageMakerUiChangeCameraDistance.Instance.CurrentCameraOffset.IsLockCamera;
        return isLocked ? MASTER_HERO_ID.CAM_IDLE : base.CameraTypeOf(state);
    }

    /// <summary>Nobody is hurt here. The leap out of a dash is a buff that comes with an attack.</summary>
    protected internal override void UpdateDamage()
    {
        if (m_hero.m_receiveAttackList is not { Count: > 0 } attacks) return;
        for (int i = 0; i < attacks.Count; i++)
        {
            AttackParam attack = attacks[i];
            // From this one attack just the dash jump buff is taken, and its damage is dropped
            // with the rest.
            if (attack.GetSkillRecordId() == (int)MASTER_CARD_ID.HR_PASSIVE29) Buffs.TakeFrom(ref attack, [MASTER_CARD_ID.SKILL_DASH_JUMP]);
        }
        // Emptied on each call, so that no attack is left to be handled twice.
        attacks.Clear();
    }

    protected override void ActionSkillAttack(float dt) { }
    protected override void UpdateTargetUI() { }
    /// <summary>
    /// Left empty so that the base's reactions to triggers don't run.
    /// </summary>
    protected override void TriggerEnterStep(Collider other) { }
    protected override void TriggerStayStep(Collider other) { }
    protected override void TriggerExitStep(Collider other) { }

    /// <summary>The piece that is about to be put.</summary>
    protected internal override Vector3 LookPoint()
    {
        // No piece, or no manager yet, falls back to the base's look point.
        KyStageMakerStageItemBase? piece = KyStageMakerActiveStageItem.IsValid ? KyStageMakerActiveStageItem.Instance.SelectedObject : null;
        return piece == null
            ? base.LookPoint()
            : piece.Transform.Position + new Vector3(0, Gaze.HeadPosition.Y - Position.Y + LookAboveHead, 0);
    }

    private void PlayErase()
    {
        // An erase motion that is still playing goes on, and no new type is drawn for it.
        if (Hero.IsStageMakerErase()) return;
        Hero.param_stagemaker_erase_type =
            Randoms.Range(KyStageMakerDefine.ERASE_MOTION_TYPE_DEFAULT, KyStageMakerDefine.ERASE_MOTION_TYPE_NUM + 1);
        Hero.trg_stagemaker_erase();
    }

    private void LookAt(Vector3 place)
    {
        // Height is dropped so that the hero turns about the upright axis and doesn't tilt towards
        // a higher or lower piece.
        Vector3 way = (place - Transform.Position) with { Y = 0 };
        // A piece straight above or below gives no direction to turn to.
        if (way == Vector3.Zero) return;
        Transform.Rotation = Maths.LookRotation(way);
        // The camera follows the turn only if the player's setting allows it.
        if (KyConfigParam.IsCameraAutoReset) KyBattleController.SetBattleCameraTargetRotation(Transform.Rotation);
    }
}
