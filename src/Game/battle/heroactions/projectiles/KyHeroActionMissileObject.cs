/*
 * Throws a shell once and lets the physics body carry it along the arc. Create loads the values
 * into the base class, and Initialize sets a constant downward force and the starting velocity,
 * both worked out from the same gravity. In flight Fly only turns the shell, while the base class
 * handles the contact with the stage, the time limit and the delayed blow.
 */
namespace Vandrix;

/// <summary>A shell that is thrown, and falls in an arc.</summary>
public sealed class KyHeroActionMissileObject : BurstingShell
{
    /// <summary>
    /// Used for the force as well as for the aim. If the two differed, the shell would miss its
    /// target.
    /// </summary>
    private const float Gravity = 20;

    /// <summary>It faces the way that it flies.</summary>
    public bool isNaturalRotation;

    private RigidBody rigidiBodyCache = null!;
    private ConstantForce constantForceCache = null!;
    /// <summary>
    /// Kept for the colour of the burst, in case the owner is gone by then.
    /// </summary>
    private int parentHeroGroupId;

    public bool IsNaturalRotation { get => isNaturalRotation; set => isNaturalRotation = value; }

    /// <param name="shotAngle">degrees above the level</param>
    /// <returns>none when its template is missing</returns>
    public static KyHeroActionMissileObject? Create(string templateName, Vector3 startPosition, Vector3 targetPosition,
        KyBattleHeroControl parentHeroControl, float attackPower, int attackAttribute, float range, float damageDelay,
        List<float> skillParam, string explosionFxName, float shotAngle, int attackAttribute2)
    {
        SceneObject? effect = SkillFx.At(startPosition, Quaternion.Identity, templateName, selfManage: true);
        if (effect == null) return null;
        effect.DressFor(parentHeroControl);
        var missile = effect.GetOrAddComponent<KyHeroActionMissileObject>();
        missile.Load(parentHeroControl, startPosition, targetPosition, explosionFxName, attackPower, attackAttribute, attackAttribute2,
            range, damageDelay, skillParam);
        missile.parentHeroGroupId = parentHeroControl.Hero.GroupId;
        missile.Initialize(shotAngle);
        return missile;
    }

    public void Initialize(float shotAngle)
    {
        // The constant force is to be the only pull, or the shell would fall faster than the aim
        // reckons with.
        rigidiBodyCache.UseGravity = false;
        rigidiBodyCache.Detection = BodyDetection.Continuous;
        // Multiplied by the mass so that the fall is the same for light and heavy shells: a mass
        // of 2 gets a force of 40 and still accelerates by 20.
        constantForceCache.Force = new Vector3(0, -Gravity * rigidiBodyCache.Mass, 0);
        ResetFlight();
        SetInitialPositionAndVelocity(shotAngle);
    }

    public void SetInitialPositionAndVelocity(float angle)
    {
        Transform.Position = startPosition;
        Vector3 aim = targetPosition + Vector3.UnitY * targetPositionYOffset;
        // On level ground, 45 degrees and a distance of 20 call for a speed of 20, since the
        // square of the speed is then gravity times distance.
        rigidiBodyCache.Velocity = PhysicsEx.GetBallisticVelocityByFixedAngle(startPosition, aim, angle, Gravity);
        // Turns the shell along its path before its first frame, if isNaturalRotation is already
        // set.
        Fly();
    }

    protected override void onAwake()
    {
        base.onAwake();
        rigidiBodyCache = SceneObject.GetOrAddComponent<RigidBody>();
        constantForceCache = SceneObject.GetOrAddComponent<ConstantForce>();
        // With another kind of collider, or none, the offset stays 0 and the centre is aimed at
        // the target point.
        if (GetComponent<Collider>() is SphereCollider ball) targetPositionYOffset = ball.Radius;
    }

    /// <summary>The body moves it.</summary>
    protected override void Fly()
    {
        // A velocity of zero has no direction to look in, so the last rotation stays.
        if (isNaturalRotation && rigidiBodyCache.Velocity != Vector3.Zero)
            Transform.Rotation = Maths.LookRotation(rigidiBodyCache.Velocity);
    }

    protected override void CreateExplosionEffect(Vector3 position)
    {
        // Without an owner the base's update stops before the blow and the removal, so in the
        // lobby the shell is removed here, with no burst shown.
        if (parentHeroControl == null && KyBattleController.IsLobby())
        {
            Destroy(SceneObject);
            return;
        }
        SceneObject? burst = SkillFx.At(position, Quaternion.Identity, explosionFxName);
        KyBattleUtility.AdaptTeamColor(burst, parentHeroControl != null ? parentHeroControl.Hero.GroupColorId : parentHeroGroupId);
    }
}
