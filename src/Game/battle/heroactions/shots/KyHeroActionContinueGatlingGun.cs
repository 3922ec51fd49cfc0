using static Vandrix.KyBattleSkillGatlingGunHolder;

namespace Vandrix;

/// <summary>Shoots a stream while it is held. Whoever watches through this hero's camera sees it through the hero's eyes.</summary>
public sealed class KyHeroActionContinueGatlingGun(
    float damageInterval, float damageReductionMinDistance, float damageReductionMaxDistance, float damageReductionValue) : KyHeroAction
{
    /// <summary>Above the hero's feet: where the search for a wall begins.</summary>
    private const float CastHeight = 1.336f;
    private const float FpsEmitLift = 0.03f, NormalEmitLift = 0.1f;

    private KyBattleSkillGatlingGunContext context = null!;
    private KyBattleSkillGatlingGunHolder gatlingGunHolder = null!;
    private Transform?[] emitTransformsForNonFpsView = [], emitTransformsForFpsView = [];
    private KyBattleFxFpsViewObject?[] fpsViewObjects = [];
    private Renderer? heroRenderer;
    private bool isFpsViewEnabled, isFpsViewSetting;

    public override bool IsChargeComplete => true;

    public override void Initialize()
    {
        heroRenderer = Hero.GetSkinnedMeshRenderer();
        CreateGatlingGunObject();
        CreateFpsViewObjects(heroControl.CostumeNo);
        HideFpsViewObjects();
        Hero.SetAnimationUpdateAlways(true);
    }

    /// <summary>A copy learns late of what has broken its owner's hold, but its stream stops with its clip.</summary>
    public override void Update(float elapsedTime)
    {
        base.Update(elapsedTime);
        if (IsStarted && (!Hero.IsNameHeroAction() || Hero.IsFreezeDebuff(false))) TurnOff();
    }

    public override void Dispose()
    {
        base.Dispose();
        EngineObject.Destroy(gatlingGunHolder.SceneObject);
        foreach (KyBattleFxFpsViewObject? view in fpsViewObjects)
            if (view != null) EngineObject.Destroy(view.SceneObject);
    }

    public void TurnOn() => gatlingGunHolder.TurnOn();

    public void TurnOff()
    {
        DisableFpsView();
        SetNormalViewSetting();
        gatlingGunHolder.TurnOff(force: false);
    }

    protected override void StartInternal()
    {
        CountUse();
        if (KyBattleController.IsPlayerCameraOwner(heroControl)) KyBattleController.Instance.m_CameraManager!.ForceEndFinishCamera();
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        if (!Hero.IsNameHeroAction()) return;

        if (KyBattleController.IsPlayerCameraOwner(heroControl))
        {
            SetFpsViewSetting();
            EnableFpsView();
        }
        else
        {
            SetNormalViewSetting();
            DisableFpsView();
        }
        TurnOn();
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition) => CancelInternal();

    protected override void CancelInternal()
    {
        TurnOff();
        HideActionRange();
    }

    private void CreateGatlingGunObject()
    {
        emitTransformsForNonFpsView = [Hero.Transform.FindDeepChild("weapon_Left_move"), Hero.Transform.FindDeepChild("weapon_Right_move")];
        context = new KyBattleSkillGatlingGunContext
        {
            HeroControl = heroControl,
            SkillParamGrowth = Growth,
            AttackAttribute = StrikeAttr,
            DamageInterval = damageInterval,
            DamageReductionMinDistance = damageReductionMinDistance,
            DamageReductionMaxDistance = damageReductionMaxDistance,
            DamageReductionValue = damageReductionValue,
            FixedDamageAmount = -1,
            LauncherEffectName = "fx_gg00_action_launcher",
            EntityHitEffectName = "fx_gg00_action_02_loop_test",
            HeroHitEffectName = "fx_gg00_action_01_loop_test",
            MuzzleFlashEffectName = "fx_gg00_muzzleflash_HA",
            CastRadius = 0.3f,
            OverwrapRadius = 0.5f,
            EmitTransforms = emitTransformsForNonFpsView,
            CastStartHeight = CastHeight - Hero.Height / 2,
            UseHeroDeltaTime = true,
        };
        gatlingGunHolder = KyBattleSkillGatlingGunHolder.Create(Hero.Transform, Position + Vector3.UnitY * (Hero.Height / 2), context);
    }

    private void CreateFpsViewObjects(int heroVariation)
    {
        fpsViewObjects =
        [
            CreateFpsViewObject($"fx_gg00_action_fps_view_object_left_{heroVariation:D2}"),
            CreateFpsViewObject($"fx_gg00_action_fps_view_object_right_{heroVariation:D2}"),
        ];
        emitTransformsForFpsView =
            [.. fpsViewObjects.Select(static view => view != null ? view.Transform.FindDeepChild("EmitAnchor") : null)];
    }

    private KyBattleFxFpsViewObject? CreateFpsViewObject(string name)
    {
        var view = SkillFx.Under(Hero.Transform, name).Part<KyBattleFxFpsViewObject>();
        if (view == null) return null;

        view.Transform.LocalPosition = view.SpawnPositionOffset;
        view.Transform.LocalRotation = Maths.Euler(view.SpawnRotationOffset);
        if (view.SceneObject.TryGetComponent(out KyHeroApplyTeamColorHdr? glow)) glow.Init(heroControl);
        KyBattleFxSetupper.AddAuraOf(heroControl, view.SceneObject);
        return view;
    }

    /// <summary>Hiding them has stopped their shaking.</summary>
    private void ShowFpsViewObjects()
    {
        SetFpsViewObjectsActive(true);
        foreach (KyBattleFxVibration shaking in Hero.GetComponentsInChildren<KyBattleFxVibration>()) shaking.Play();
    }

    private void HideFpsViewObjects() => SetFpsViewObjectsActive(false);

    private void SetFpsViewObjectsActive(bool isActive)
    {
        foreach (KyBattleFxFpsViewObject? view in fpsViewObjects)
            if (view != null) view.SceneObject.SetActive(isActive);
    }

    private void SetFpsViewSetting()
    {
        if (isFpsViewSetting) return;

        context.EmitTransforms = emitTransformsForFpsView;
        context.EmitOffset = Vector3.UnitY * FpsEmitLift;
        gatlingGunHolder.IsUpdateMuzzleFlashRotation = isFpsViewSetting = true;
    }

    private void SetNormalViewSetting()
    {
        context.EmitTransforms = emitTransformsForNonFpsView;
        context.EmitOffset = Vector3.UnitY * NormalEmitLift;
        gatlingGunHolder.IsUpdateMuzzleFlashRotation = isFpsViewSetting = false;
    }

    private void EnableFpsView()
    {
        if (isFpsViewEnabled) return;

        if (heroRenderer != null) heroRenderer.Enabled = false;
        ShowFpsViewObjects();
        isFpsViewEnabled = true;
    }

    private void DisableFpsView()
    {
        if (!isFpsViewEnabled) return;

        // Who has fallen stays hidden until the return.
        if (heroRenderer != null) heroRenderer.Enabled = !heroControl.IsDead;
        HideFpsViewObjects();
        isFpsViewEnabled = false;
    }
}
