/*
 * Moves a shell by placing it anew in each frame from two curves, instead of leaving the flight to
 * physics. Create makes the effect object, loads the blow's values into the base class and sets up
 * the body. From then on the base's update calls Fly, watches for the stage or the end of its
 * life, and deals the delayed blow.
 */
namespace Vandrix;

/// <summary>A shell that flies along two curves.</summary>
public sealed class KyBattleParabolicMovementObject : BurstingShell
{
    /// <summary>Over the share of its flight: how high it is above the straight line, and how far along it.</summary>
    public AnimationCurve animationHightCurve = AnimationCurve.Linear(0, 1, 1, 0),
        animationForwardCurve = AnimationCurve.Linear(0, 0, 1, 1);

    private float movementTime, currentTime;

    public bool IsNaturalRotation { get; set; }

    /// <returns>none when the template is missing</returns>
    public static KyBattleParabolicMovementObject? Create(string templateName, Vector3 startPosition, Vector3 targetPosition,
        KyBattleHeroControl parentHeroControl, float attackPower, int attackAttribute, float range, float damageDelay, float movementTime,
        List<float> skillParam, string explosionFxName)
    {
        SceneObject? effect = SkillFx.At(startPosition, Quaternion.Identity, templateName, selfManage: true);
        if (effect == null) return null;
        var shell = effect.GetOrAddComponent<KyBattleParabolicMovementObject>();
        shell.Load(parentHeroControl, startPosition, targetPosition, explosionFxName, attackPower, attackAttribute, attackAttribute2: 0,
            range, damageDelay, skillParam);
        shell.movementTime = movementTime;
        shell.Initialize();
        return shell;
    }

    public void Initialize()
    {
        var body = SceneObject.GetOrAddComponent<RigidBody>();
        // Fly sets the position itself, so gravity must not pull at the body. The body is still
        // needed for the contacts that make the shell burst.
        body.UseGravity = false;
        body.Detection = BodyDetection.Continuous;
        ResetFlight();
    }

    protected override void onAwake()
    {
        base.onAwake();
        var ball = GetComponent<SphereCollider>();
        // Without a sphere the shell's centre goes to the target point itself.
        targetPositionYOffset = ball != null ? ball.Radius : 0;
    }

    protected override void Fly()
    {
        currentTime += KyGameTimer.Game.deltaTime;
        // A time of 0 or less puts the shell at the end at once and avoids the division. With a
        // time of 2, after 0.5 seconds the share is 0.25: on the default curves a quarter of the
        // way along and 0.75 above the line. Past the end the share stays 1, and the shell rests
        // there until it bursts.
        float share = movementTime <= 0 ? 1 : MathF.Min(1, currentTime / movementTime);
        Vector3 end = targetPosition + Vector3.UnitY * targetPositionYOffset;
        Vector3 onLine = Maths.Lerp(startPosition, end, animationForwardCurve.Evaluate(share));
        Transform.Position = onLine + Vector3.UnitY * animationHightCurve.Evaluate(share);
    }

    protected override void CreateExplosionEffect(Vector3 position)
    {
        SceneObject? effect = SkillFx.At(position, Quaternion.Identity, explosionFxName);
        // With the owner gone the effect keeps the colours it came with.
        if (parentHeroControl != null) KyBattleUtility.AdaptTeamColor(effect, parentHeroControl.Hero.GroupColorId);
    }
}
