/*
 * Takes one mine from its landing place to its blast. Setup fixes the place and the sizes, the
 * ring then moves the mine along its flight, and SetDeployFinished arms it. A touch, a message or
 * the ring's forced end leads to PrepareToExplode, which starts the Explode routine once. Blast
 * finally shows the explosion and sets up the bullet that does the damage.
 */
using System.Collections;
using static Vandrix.KyBattleFxMineBombDeploy;

namespace Vandrix;

/// <summary>One mine of a ring. Once it lies, an enemy's touch sets it off.</summary>
public sealed class KyBattleFxMineBomb : Component
{
    /// <summary>Seconds: of the warning after a touch and without one, of the swelling, and that it stays after the blast.</summary>
    private const float TouchedAlertTime = 0.4f, ForcedAlertTime = 1.4f, SwellTime = 0.2f, LingerTime = 1;

    /// <summary>How far it stays from a wall, and from which gap under it on it is lowered.</summary>
    private const float WallGap = 1.5f, LargestGap = 2;

    /// <summary>
    /// The lift keeps the shadow just above the floor, and the wall ray off the ground it starts
    /// from.
    /// </summary>
    private const float FloorReach = 200, ShadowLift = 0.01f;
    private const int LayerMaskStage = LayerFlag.DefaultAndStageCollider;

    [TemplateField(Required = true)] public Animator animtor = null!;
    [TemplateField(Required = true)] public SphereCollider trigCollider = null!;
    [TemplateField(Required = true)] public SceneObject shadow = null!;

    private KyBattleHeroControl? owner;
    private KyBattleFxMineBombDeploy? deployObj;
    /// <summary>
    /// isCanInvoke holds back touches alone; a forced explosion does not wait for it.
    /// </summary>
    private bool isInExplodeProcess, isCanInvoke;
    private float explodeRadius;

    public int BombIdx { get; private set; }

    /// <summary>Where it lies between the two curves of its flight.</summary>
    public float RandomFactor { get; private set; }

    public Vector3 TargetPosition { get; private set; }

    /// <summary>A wall or a drop keeps it from the place that its curve leads to.</summary>
    public bool IsTargetCorrected { get; private set; }

    /// <summary>The scale at which its trigger has the skill's radius.</summary>
    public float AdjusBombScale { get; private set; } = 1;

    public void Setup(KyBattleHeroControl owner, float totalLifeTime, KyBattleFxMineBombDeploy deploy, float randomFactor, int bombIdx,
        Vector3 targetPosition)
    {
        this.owner = owner;
        deployObj = deploy;
        RandomFactor = randomFactor;
        BombIdx = bombIdx;
        TargetPosition = targetPosition;
        isInExplodeProcess = isCanInvoke = false;
        KySkillParamGrowth skill = owner.HeroReal.HeroSpecialParamGrowth;
        explodeRadius = skill.Skill02Param02;
        // A trigger radius of 0.5 and a skill radius of 1.5 give a scale of 3.
        AdjusBombScale = skill.Skill02Param01 / trigCollider.Radius;
        // Leaves room for the forced end: the ring calls it with 2 seconds left, so 3 remain here,
        // and warning, swelling and lingering take 1.4 + 0.2 + 1 = 2.6.
        SceneObject.EndAfter(totalLifeTime + LingerTime);
        shadow.SetActive(false);
        // Needs the target set above, and the ring reads the corrected one during the flight.
        CorrectTarget(owner.Transform.Position);
    }

    public void SetDeployFinished()
    {
        isCanInvoke = true;
        // The ray starts from the mine, so the mine must already be at its final place. With no
        // floor in reach it is armed all the same, only without a shadow.
        if (!Physics.RayCast(Transform.Position, -Vector3.UnitY, out RayHit floor, FloorReach, LayerMaskStage)) return;
        shadow.Transform.Position = floor.Point + Vector3.UnitY * ShadowLift;
        shadow.SetActive(true);
    }

    public void PrepareToExplode(bool isTouched)
    {
        // A second call changes nothing, so a touch seen here and a message about the same mine
        // make one blast.
        if (isInExplodeProcess || owner == null) return;
        string alert = isTouched ? "fx_yk00_special_02_bom_explosion_alert_touch" : "fx_yk00_special_02_bom_explosion_alert";
        SkillFx.At(Transform.Position, Quaternion.Identity, alert, scale: AdjusBombScale).DressFor(owner);
        // Read now and passed along, because the ring's object may be gone when the blast comes.
        int power = deployObj != null ? deployObj.GetAttackParamCache().power : 0;
        StartRoutine(Explode(isTouched ? TouchedAlertTime : ForcedAlertTime, power));
        isInExplodeProcess = true;
    }

    protected override void TriggerStayStep(Collider other)
    {
        if (!isCanInvoke || isInExplodeProcess || owner == null || other.SceneObject.Layer != LayerId.Hero) return;
        if (!other.SceneObject.TryGetComponent(out KyBattleHeroPreciseColliderWrapper? body) || body.HeroControl == null) return;
        // The owner's own side and dead heroes do not set it off.
        if (body.HeroControl.Hero.GroupId == owner.Hero.GroupId || body.HeroControl.IsDead) return;
        PrepareToExplode(isTouched: true);

        // The message finds the hero's latest ring, which a mine of an earlier one must not speak for.
        if (owner.MineBombDeploy == deployObj) KyNetworkController.SendActionSyncDizizouHSExplode(owner.UserId, BombIdx, Touched);
    }

    private static IEnumerator Wait(float seconds)
    {
        // Counts in game time and ends with the first frame that reaches the sum: 0.4 seconds at
        // 0.15 a frame take three frames.
        for (float passed = 0; passed < seconds; passed += KyGameTimer.Game.deltaTime) yield return null;
    }

    private void CorrectTarget(Vector3 from)
    {
        Vector3 way = TargetPosition - from, direction = way.Normalized();
        IsTargetCorrected = Physics.RayCast(from + Vector3.UnitY * ShadowLift, direction, out RayHit wall, way.Length(), LayerMaskStage);
        // Pulled back along the way from the hero: a wall hit 6 away puts the mine at 4.5.
        if (IsTargetCorrected) TargetPosition = wall.Point - direction * WallGap;
        // Starts one unit higher, so that a floor level with the place or slightly above it is
        // still found. Without a floor the place stays as it is.
        if (!Physics.RayCast(TargetPosition + Vector3.UnitY, -Vector3.UnitY, out RayHit floor, FloorReach, LayerMaskStage)) return;
        // A mine at its usual 1.5 above the ground stays below the limit of 2, while one over a
        // ledge with the floor 4 beneath it is lowered.
        IsTargetCorrected |= TargetPosition.Y - floor.Point.Y >= LargestGap;
        if (IsTargetCorrected) TargetPosition = floor.Point + Vector3.UnitY * DEFAULT_Y_OFFSET;
    }

    private IEnumerator Explode(float alertTime, int power)
    {
        // From the trigger to the blast it takes 0.6 seconds after a touch and 1.6 when forced,
        // swelling included.
        yield return Wait(alertTime);
        animtor.Play("fx_yk00_special_bom");
        yield return Wait(SwellTime);
        if (owner != null) Blast(owner, power);
        shadow.SetActive(false);
        yield return Wait(LingerTime);
        // Ends the mine now instead of letting its whole lifetime run out, which also lets the
        // ring see that it is gone.
        if (SceneObject.TryGetComponent(out KyDestroyTimer? destroyTimer)) destroyTimer.End();
    }

    private void Blast(KyBattleHeroControl hero, int power)
    {
        SceneObject? damage = SkillFx.At(Transform.Position, Quaternion.Identity, "fx_yk00_special_99");
        var ball = damage.Part<SphereCollider>();
        // Fits the effect to the skill's radius: 6 over a collider of 2 gives 3. Without a
        // collider the size is left unscaled.
        float scale = ball != null ? explodeRadius / ball.Radius : 1;
        SkillFx.At(Transform.Position, Quaternion.Identity, "fx_yk00_special_02_bom_explosion", scale: scale).DressFor(hero);

        var bullet = damage.Part<KyBattleSkillBullet>();
        // Without a bullet the explosion is seen but does no damage.
        if (bullet == null) return;
        bullet.Transform.LocalScale = new Vector3(scale);
        bullet.Setup(hero, hero.HeroReal.HeroSpecialParamGrowth, null, 0, power);
    }
}
