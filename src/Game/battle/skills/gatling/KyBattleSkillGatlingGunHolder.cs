/*
 * Drives one stream: its effects, its wall search and the box of the field that deals the damage.
 * Create builds a holder, initializes it once and leaves it off; TurnOn and TurnOff then switch it
 * as often as needed. While it is on, FixedStep measures the wall and stretches the box to it, and
 * AfterFrameStep lets the effects follow the muzzles. The field does the hitting by itself, and
 * remote targets are only passed on to it.
 */
namespace Vandrix;

/// <summary>
/// What fires in every gun, held or set down: a stream up to the nearest wall, which hits the heroes in it again and again.
/// Its object is shown only while it fires.
/// </summary>
public sealed partial class KyBattleSkillGatlingGunHolder : Component
{
    private readonly RayHit[] raycastHitBuffer = new RayHit[WallAhead.MostHits];
    private KyBattleSkillGatlingGunContext context = null!;
    private KyBattleFxTrailObjectLauncher? launcherEffect;
    /// <summary>
    /// One for each muzzle, at the same index as in EmitTransforms, or empty if the context names
    /// no flash. An entry is null where no effect was made.
    /// </summary>
    private KyBattleFxInOutEffect?[] fireMuzzleFlashEffects = [];
    private KyBattleFxInOutEffect? entityHitEffect;
    private KyBattleSkillGatlingGunField gatlingGunField = null!;
    private BoxCollider fieldCollider = null!;
    /// <summary>
    /// WallAhead.Farthest if the last search found no wall.
    /// </summary>
    private float nearestDistanceToWall;
    private bool isInitialized, isTurnOn;
    /// <summary>
    /// The mean place of the muzzles. ShowWallHit reads it, so UpdateEmitPositions must have run
    /// before.
    /// </summary>
    private Vector3 emitPositionWorldCenter;

    /// <summary>The flashes turn with their muzzles too.</summary>
    public bool IsUpdateMuzzleFlashRotation { get; set; }
    public float NearestDistanceToWall => nearestDistanceToWall;
    public SceneObject SceneObjectCache => SceneObject;

    /// <summary>A new one that is off.</summary>
    /// <param name="position">in the world</param>
    public static KyBattleSkillGatlingGunHolder Create(Transform parent, Vector3 position, KyBattleSkillGatlingGunContext context)
    {
        var holder = new SceneObject("GatlingGun").AddComponent<KyBattleSkillGatlingGunHolder>();
        // The holder takes the parent's rotation, so the stream points where the parent faces.
        // Only the position is then set in the world.
        holder.Transform.SetParent(parent, keepWorldPlacement: false);
        holder.Transform.Position = position;
        holder.Initialize(context);
        // Forced, because isTurnOn is still false and a plain call would return with the object
        // left active.
        holder.TurnOff(force: true);
        return holder;
    }

    public void Initialize(KyBattleSkillGatlingGunContext context)
    {
        if (isInitialized) throw new InvalidOperationException("GatlingGunObject is already initialized.");

        this.context = context;
        CreateEffects();
        CreateGatlingGunField();
        isInitialized = true;
    }

    public void TurnOn()
    {
        if (isTurnOn) return;

        SceneObject.SetActive(true);
        RequireInitialized();
        // Comes before the flashes and the wall search: the flashes must appear at their muzzles,
        // and ShowWallHit needs the centre computed here.
        UpdateEmitPositions();
        foreach (KyBattleFxInOutEffect? flash in fireMuzzleFlashEffects) Show(flash);
        SetFiring(true);
        FitToWall();
        isTurnOn = true;
    }

    public void TurnOff(bool force)
    {
        if (!isTurnOn && !force) return;

        RequireInitialized();
        // This effect does not hang under the holder, so it can play out after the holder's object
        // is switched off. For the same reason DestructionStep has to destroy it by itself.
        Hide(entityHitEffect);
        foreach (KyBattleFxInOutEffect? flash in fireMuzzleFlashEffects) Hide(flash);
        SetFiring(false);
        isTurnOn = false;
        SceneObject.SetActive(false);
    }

    /// <summary>
    /// Admitting or dismissing a target switches manual mode on by itself; passing false here is
    /// how the field is set back.
    /// </summary>
    public void SetManualMode(bool isManual) => gatlingGunField.IsManualMode = isManual;
    public void RemoveRemoteTarget(KyBattleHeroPreciseColliderWrapper wrapper) => gatlingGunField.Dismiss(wrapper);

    // A gun that is off takes no target: nothing would let that one go again.
    public void AddRemoteTarget(KyBattleHeroPreciseColliderWrapper wrapper)
    {
        if (isTurnOn) gatlingGunField.Admit(wrapper);
    }

    public void SetRemoteTargets(List<KyBattleHeroPreciseColliderWrapper> wrappers)
    {
        if (isTurnOn) gatlingGunField.AdmitOnly(wrappers);
    }

    protected override void FixedStep()
    {
        if (isTurnOn) FitToWall();
    }

    protected override void AfterFrameStep()
    {
        if (isTurnOn) UpdateEmitPositions();
    }

    protected override void DestructionStep()
    {
        if (entityHitEffect != null) Destroy(entityHitEffect.SceneObject);
    }

    private static KyBattleFxInOutEffect? GetInOutEffectComponent(SceneObject? effect)
    {
        if (effect == null) return null;

        var inOut = effect.GetOrAddComponent<KyBattleFxInOutEffect>();
        // Set together so that an effect survives its PlayOut and the next TurnOn can play the
        // same object again.
        inOut.DestroyWhenOut = inOut.InactivateInsteadDestroyWhenOut = inOut.IsStopEmissionWhenHide = true;
        return inOut;
    }

    private static KyBattleFxInOutEffect? Hidden(SceneObject? effect)
    {
        if (effect != null) effect.SetActive(false);
        return GetInOutEffectComponent(effect);
    }

    private static void Show(KyBattleFxInOutEffect? effect)
    {
        // ShowWallHit calls this at every physics step, so an effect already playing in must be
        // left alone or it would keep restarting.
        if (effect != null && !(effect.IsActive && effect.IsInPlayIn)) effect.PlayIn(reset: false);
    }

    private static void Hide(KyBattleFxInOutEffect? effect)
    {
        // Also called at each step without a wall; the test lets PlayOut start only once.
        if (effect != null && effect.IsInPlayIn) effect.PlayOut(reset: false, 0, isIgnoreTimeScale: false);
    }

    private void RequireInitialized()
    {
        if (!isInitialized) throw new InvalidOperationException("GatlingGunObject is not initialized.");
    }

    private void SetFiring(bool isFiring)
    {
        if (launcherEffect != null) launcherEffect.SceneObject.SetActive(isFiring);
        gatlingGunField.SceneObject.SetActive(isFiring);
    }

    private void CreateEffects()
    {
        int muzzles = context.EmitTransforms?.Length ?? 0;
        entityHitEffect = Hidden(SkillFx.At(Vector3.Zero, Quaternion.Identity, context.EntityHitEffectName, selfManage: true));
        launcherEffect = SkillFx.Under(Transform, context.LauncherEffectName).Part<KyBattleFxTrailObjectLauncher>();
        if (launcherEffect != null)
        {
            launcherEffect.SceneObject.SetActive(false);
            // Each entry is its own object, since FollowMuzzle writes into it. Without muzzles
            // there is still one, which stays untouched: 0 muzzles give 1 entry, 3 give 3.
            // EmitTransforms must therefore not grow longer after Initialize.
            launcherEffect.EmitPositionOffsets = [.. Enumerable.Range(0, Math.Max(1, muzzles)).Select(static _ => new MinMaxVector3())];
        }
        if (context.MuzzleFlashEffectName is { Length: > 0 } flash)
            fireMuzzleFlashEffects = [.. Enumerable.Range(0, muzzles).Select(_ => Hidden(SkillFx.Under(Transform, flash)))];
    }

    private void CreateGatlingGunField()
    {
        var field = new SceneObject("GatlingGunField") { Layer = LayerId.BulletObj };
        field.Transform.SetParent(Transform, keepWorldPlacement: false);
        // Master data decides whether the field gets a body. A missing row gives null, which is
        // not 1, so none is added.
        if ((int?)KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_MIRUMIRU_HA_RIGIDBODY)?.param1 == 1)
        {
            var body = field.AddComponent<RigidBody>();
            body.IsKinematic = true;
            body.UseGravity = false;
        }
        fieldCollider = field.AddComponent<BoxCollider>();
        fieldCollider.IsTrigger = true;
        FitFieldColliderSize(0, 0);
        gatlingGunField = field.AddComponent<KyBattleSkillGatlingGunField>();
        gatlingGunField.Initialize(context);
        field.SetActive(false);
    }

    private void FitFieldColliderSize(float radius, float distance)
    {
        // The box grows forward from the field's origin, so its centre lies halfway: a distance of
        // 12 gives centre 6 and length 12.
        fieldCollider.Center = Vector3.UnitZ * (distance / 2);
        fieldCollider.Size = new Vector3(context.Record.area_param2, 2 * radius, distance);
    }

    private void FitToWall()
    {
        RaycastAndSetNeatestCollider();
        FitFieldColliderSize(context.OverwrapRadius, nearestDistanceToWall);
    }

    private void UpdateEmitPositions()
    {
        Transform?[] muzzles = context.EmitTransforms ?? [];
        Vector3 sum = Vector3.Zero;
        int count = 0;
        for (int i = 0; i < muzzles.Length; i++)
        {
            Transform? muzzle = muzzles[i];
            // Skipped without closing the gap, so that the index still fits the launcher's offsets
            // and the flashes.
            if (muzzle == null) continue;

            FollowMuzzle(i, muzzle);
            sum += muzzle.Position;
            count++;
        }
        // Missing muzzles do not weigh in: places -1 and 3 beside a null give 1. With none left
        // the holder's own place serves, which also avoids dividing by 0.
        emitPositionWorldCenter = count > 0 ? sum / count : Transform.Position;
        Vector3 streamStart = emitPositionWorldCenter + Transform.TransformVector(context.EmitOffset);
        // Only the height is handed over, in the field's own space; the field works out the
        // distance for each hero.
        gatlingGunField.EffectPositionLocalYOffset = gatlingGunField.Transform.InverseTransformPoint(streamStart).Y;
    }

    private void FollowMuzzle(int index, Transform muzzle)
    {
        if (launcherEffect != null)
        {
            MinMaxVector3 start = launcherEffect.EmitPositionOffsets[index];
            start.Min = start.Max = launcherEffect.Transform.InverseTransformPoint(muzzle.Position) + context.EmitOffset;
        }
        // The array is empty when no flash is named, hence the check of the index.
        KyBattleFxInOutEffect? flash = index < fireMuzzleFlashEffects.Length ? fireMuzzleFlashEffects[index] : null;
        if (flash == null) return;

        flash.Transform.Position = muzzle.Position;
        if (IsUpdateMuzzleFlashRotation) flash.Transform.Rotation = muzzle.Rotation;
    }

    private void RaycastAndSetNeatestCollider()
    {
        WallAhead? wall =
            WallAhead.Find(Transform, Transform, context.CastStartHeight, context.CastRadius, LayerFlag.BG, raycastHitBuffer);
        nearestDistanceToWall = wall?.Distance ?? WallAhead.Farthest;
        if (launcherEffect != null) launcherEffect.Distance = nearestDistanceToWall;
        if (wall is { } found) ShowWallHit(found.Point);
        else Hide(entityHitEffect);
    }

    private void ShowWallHit(Vector3 point)
    {
        if (entityHitEffect == null) return;

        // The search starts from the holder, so a wall may lie nearer than the muzzles. With
        // muzzles 1 ahead and the wall at 0.6 the product is -0.4, and the effect stays at the
        // muzzles instead of behind them. Otherwise it goes to the wall, at the muzzles' height.
        bool isBeforeMuzzles = Vector3.Dot(Transform.Forward, point - emitPositionWorldCenter) < 0;
        entityHitEffect.Transform.Position = isBeforeMuzzles ? emitPositionWorldCenter : point with { Y = emitPositionWorldCenter.Y };
        entityHitEffect.Transform.Rotation = Maths.LookRotation(Transform.Forward);
        Show(entityHitEffect);
    }
}
