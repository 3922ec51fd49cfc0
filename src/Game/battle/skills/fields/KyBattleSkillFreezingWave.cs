/*
 * Drives a wave from a hero straight ahead and sends the skill's effects to the valid targets it
 * touches. Initialize must run before anything moves: it checks the settings, finds the start and
 * fixes direction, range and speed. In each frame UpdatePieces first lays the queued boxes, then
 * Advance queues new ones along the ground and moves the front with its effects. Once the front
 * has arrived and the last box is gone, the object is destroyed, or switched off until Reset and
 * Initialize start it again.
 */
namespace Vandrix;

/// <summary>A wave that runs straight ahead over the ground as a chain of triggers. Whoever touches it gets its skill's effects.</summary>
public sealed partial class KyBattleSkillFreezingWave : KyBattleSkillFieldBase<KyBattleHeroControl, bool>, IRecyclable
{
    private const int targetLayerMask = LayerFlag.Default | LayerFlag.StageColliderNoHitHero;
    private const float ProbeRadius = 0.001f, DeepestStart = 1000, ThinnestPiece = 0.001f;

    /// <summary>Of a piece before it is scaled. The depth is the wave's step; a piece is twice as deep.</summary>
    public float ColliderHeight = 3, ColliderDepth = 3;

    /// <summary>Seconds: a piece lives so long, which the delay must not exceed; the front needs so long for its whole way.</summary>
    public float FreezingDelay = 0.3f, LifeTime = 2, Duration = 10;

    /// <summary>The ground of a step is looked for from up to so high above the last one, at heights so far apart.</summary>
    public float PositiveStopHeightThreshold = 10, PositiveHeightCheckStep = 2;

    /// <summary>The scale of a piece by the share of the way that lies behind it.</summary>
    public AnimationCurve? ScaleCurveX, ScaleCurveY, ScaleCurveZ;

    public Vector3 InitialPositionOffset;

    /// <summary>The effects that ride on the front.</summary>
    public string[] NormalEffects = [];

    private readonly List<float> paramsBuffer = [];
    private readonly List<SceneObject> effectSceneObjects = [];
    private KyBattleHeroControl heroControl = null!;
    private KySkillParamGrowth skillParamGrowth = null!;
    /// <summary>
    /// currentPosition is the front, which moves on by speed in each frame; nextColliderPosition is
    /// the place of the next box, which waits until the front has come that far.
    /// </summary>
    private Vector3 initialPosition, advanceDirection, currentPosition, nextColliderPosition;
    private Quaternion initialRotation;
    private float maxDistance, colliderWidth, speed;
    private bool isWaveEnd, isInitialized, isCurrentVisible, isNextVisible, isCacheEnabled;

    public bool IsCacheEnabled { set => isCacheEnabled = value; }
    public bool IsActive => SceneObject.ActiveSelf;

    public void Initialize(KyBattleHeroControl heroControl, KySkillParamGrowth skillParamGrowth)
    {
        // Runs first, so a refused skill leaves the wave's state untouched. It also rejects a
        // missing SkillParamLink, on which the code below relies.
        ValidateOrThrow(skillParamGrowth);
        InitializeParams(skillParamGrowth);
        this.heroControl = heroControl;
        this.skillParamGrowth = skillParamGrowth;
        isWaveEnd = false;

        initialPosition = heroControl.Transform.TransformPoint(InitialPositionOffset);
        Vector3 above = initialPosition + Vector3.UnitY * (heroControl.Hero.Height / 2);
        // A start inside a stage collider is kept. Any other is put on the ground, looked for from
        // half the hero's height above so that ground a little higher than the start is met too.
        // If the ray finds none, the start stays in the air.
        if (!IsInsideStage(initialPosition) && Physics.RayCast(above, -Vector3.UnitY, out RayHit ground, DeepestStart, targetLayerMask))
            initialPosition = ground.Point;
        initialRotation = heroControl.Transform.Rotation;
        advanceDirection = heroControl.Transform.Forward;
        currentPosition = nextColliderPosition = initialPosition;
        InitializeEffects(initialPosition);

        maxDistance = skillParamGrowth.AreaRange;
        colliderWidth = skillParamGrowth.SkillParamLink!.area_param2;
        // A range of 30 with the default Duration of 10 gives 3 units a second.
        speed = maxDistance / Duration;
        isCurrentVisible = isNextVisible = isInitialized = true;
    }

    public void Reset()
    {
        // Boxes return to the stack and queued places are dropped, while the effects are only
        // forgotten, not destroyed. FrameStep then stays idle until Initialize sets isInitialized
        // again.
        ClearActiveTimers();
        effectSceneObjects.Clear();
        isWaveEnd = isInitialized = false;
        SceneObject.SetActive(true);
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (!isInitialized) return;
        float dt = KyGameTimer.Obj.deltaTime;
        // Must come before the test for the end: boxes queued by the last Advance are made here,
        // so colliderTimers is not found empty while they still wait. The other way round, the
        // wave could go before its last boxes are laid.
        UpdatePieces(dt);
        if (!isWaveEnd) Advance(dt);
        else if (colliderTimers.Count > 0) return;
        else if (isCacheEnabled) SceneObject.SetActive(false);
        else Destroy(SceneObject);
    }

    protected override bool IsValidTarget(KyBattleHeroControl targetObject)
    {
        if (heroControl == null || targetObject.IsDead || targetObject.Hero.IsMuteki(true)) return false;
        // A target value not named here lets everybody through, the caster included.
        return (MASTER_CARD_ID)skillParamGrowth.SkillParamLink!.target switch
        {
            MASTER_CARD_ID.TARGET_ENEMY => targetObject.Hero.GroupId != heroControl.Hero.GroupId,
            MASTER_CARD_ID.TARGET_FRIEND => targetObject.Hero.GroupId == heroControl.Hero.GroupId,
            MASTER_CARD_ID.TARGET_ME => targetObject == heroControl,
            MASTER_CARD_ID.TARGET_EXCEPT_SELF => targetObject != heroControl,
            _ => true,
        };
    }

    protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper)
    {
        KyBattleHero caster = heroControl.Hero, target = targetObjectWrapper.TargetObject.Hero;
        var attack = new AttackParam { attr = ATK_ATTR.SKILL, owner = caster, sender = caster, param = paramsBuffer };
        attack.hit_pos = target.GetHitPosition();
        KyBattleController.NotifyAttack(heroControl, target, ref attack, null);
    }

    /// <summary>
    /// Height is left out, so climbing or falling uses up none of the range.
    /// </summary>
    private static float GetXzDistance(Vector3 a, Vector3 b) => ((a - b) with { Y = 0 }).Length();

    private static bool IsInsideStage(Vector3 point)
    {
        // Room for a single hit is enough, as only the question whether there is one counts.
        Collider found = null!;
        return Physics.OverlapSphere(point, ProbeRadius, new Span<Collider>(ref found), targetLayerMask) > 0;
    }

    private void ValidateOrThrow(KySkillParamGrowth skillParamGrowth)
    {
        // Duration is a divisor in Initialize, and a height step of zero would keep the loop in
        // TryGetNextPosition from ending.
        if (ColliderDepth <= 0 || ColliderHeight <= 0 || Duration <= 0 || PositiveHeightCheckStep <= 0)
            throw new InvalidOperationException("Invalid parameter.");
        if ((MASTER_HERO_ID?)skillParamGrowth.SkillParamLink?.area_shape
            is not (MASTER_HERO_ID.AREA_SQUARE or MASTER_HERO_ID.AREA_SQUARE_OFFSET))
            throw new InvalidOperationException("Invalid area type.");
        if (LifeTime < FreezingDelay) throw new InvalidOperationException("LifeTime must be greater than FreezingDelay.");
    }

    private void InitializeParams(KySkillParamGrowth skillParamGrowth)
    {
        paramsBuffer.Clear();
        // Slots without a skill id are left out; the record id closes the list.
        for (int slot = 0; slot < KyGameDefine.SKILL_TYPE_MAX; slot++)
            if (skillParamGrowth.GetSkillId(slot) > 0) paramsBuffer.AddEffect(skillParamGrowth.EffectAt(slot));
        paramsBuffer.Add(skillParamGrowth.SkillParamLink!.id);
    }

    private void InitializeEffects(Vector3 effectPosition)
    {
        effectSceneObjects.Clear();
        foreach (string name in NormalEffects)
            if (SkillFx.At(effectPosition, initialRotation, name) is var effect && effect != null) effectSceneObjects.Add(effect);
    }

    private void Advance(float dt)
    {
        // A box falls due when run has reached laid, both measured from the start. With step 3,
        // scale 1 and range 10 on level ground, boxes come at 0, 3, 6 and 9; the next place, 12,
        // lies beyond the range and ends the loop.
        float laid = GetXzDistance(initialPosition, nextColliderPosition);
        float run = MathF.Min(GetXzDistance(currentPosition, initialPosition), maxDistance);
        isCurrentVisible = isNextVisible;

        // The front may leap over its end in a slow frame, and the way up to there still gets its pieces.
        while (run >= laid && laid + ThinnestPiece < maxDistance)
        {
            // The front takes the height of the place it has reached, so the effects follow the
            // ground up and down.
            currentPosition.Y = nextColliderPosition.Y;
            Vector3 scale = ScaleAt(run / maxDistance);
            if (isCurrentVisible) invokeItems.Add(new InvokeItem(nextColliderPosition, scale));
            isNextVisible = TryGetNextPosition(nextColliderPosition, scale, out nextColliderPosition);
            laid = GetXzDistance(initialPosition, nextColliderPosition);
        }
        // Set after the loop, so the boxes up to the end are queued before the wave stops
        // advancing.
        isWaveEnd = run >= maxDistance;
        MoveEffects(currentPosition);
        SetEffectEnabled(isCurrentVisible && !isWaveEnd);
        // Moved last, so the first frame has a run of 0 and queues a box right at the start.
        currentPosition += advanceDirection * (speed * dt);
    }

    private Vector3 ScaleAt(float share)
    {
        var scale = new Vector3(ScaleCurveX?.Evaluate(share) ?? 1, ScaleCurveY?.Evaluate(share) ?? 1, ScaleCurveZ?.Evaluate(share) ?? 1);
        // The Z-scale sets the stride. At zero, laid would not grow and the loop in Advance would
        // not end; NaN fails this test as well.
        return scale.Z > ThinnestPiece ? scale : throw new InvalidOperationException("Z-scale must be greater than 0.");
    }

    /// <returns>false before a high wall or over an abyss: the wave then keeps its height</returns>
    private bool TryGetNextPosition(Vector3 position, Vector3 scale, out Vector3 nextPosition)
    {
        // This step forward at the old height is what the caller gets when no probe below finds
        // ground.
        nextPosition = position + advanceDirection * (scale.Z * ColliderDepth);
        for (float height = PositiveHeightCheckStep; height <= PositiveStopHeightThreshold; height += PositiveHeightCheckStep)
        {
            // Goes from low to high, by default 2, 4, 6, 8 and 10, so the ground under a bridge is
            // found before the bridge. Each ray is 10 longer than its start is high and so reaches
            // 10 below the last place. A probe inside a collider is passed over and the next one
            // tried higher up.
            Vector3 probe = nextPosition + Vector3.UnitY * height;
            if (IsInsideStage(probe)) continue;
            if (!Physics.RayCast(probe, -Vector3.UnitY, out RayHit ground, height + PositiveStopHeightThreshold, targetLayerMask)) continue;
            nextPosition = ground.Point;
            return true;
        }
        return false;
    }

    private void MoveEffects(Vector3 position)
    {
        // An effect can be destroyed before the wave is over, and its entry stays in the list.
        foreach (SceneObject effect in effectSceneObjects)
            if (effect != null) effect.Transform.Position = position;
    }

    private void SetEffectEnabled(bool value)
    {
        foreach (SceneObject effect in effectSceneObjects)
        {
            if (effect == null || !effect.ActiveInHierarchy) continue;
            // Only the emission is switched and the object stays active; an inactive one would be
            // skipped by the test above when the emission is to come back.
            for (int i = 0; i < effect.ComponentCount; i++)
                if (effect.GetComponentAt(i) is IParticleSystemHandler handler) handler.SetEmissionModuleEnabled(value);
        }
    }
}
