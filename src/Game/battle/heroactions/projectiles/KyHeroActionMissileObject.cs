using battle;

namespace Vandrix;

/// <summary>Flies in an arc, bursts where it meets the stage, and a moment later strikes the enemies around that place.</summary>
public sealed class KyHeroActionMissileObject : KyHeroActionDetonatableObject
{
    private const float Gravity = 20;

    /// <summary>Seconds after which it bursts in the air.</summary>
    public float Life = 8;

    /// <summary>It faces the way that it flies.</summary>
    public bool isNaturalRotation;

    private RigidBody rigidiBodyCache = null!;
    private ConstantForce constantForceCache = null!;
    private Vector3 startPosition, targetPosition, collisionPosition;
    private KyBattleHeroControl? parentHeroControl;
    private int parentHeroGroupId, attackPower, attackAttribute, attackAttribute2;
    private float range, damageDelay, elapsedTimeAfterCollision, totalElapsedTime, targetPositionYOffset;
    private string explosionFxName = "";
    private List<float> paramBuffer = [];
    private bool isCollided;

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
        missile.startPosition = startPosition;
        missile.targetPosition = targetPosition;
        missile.parentHeroControl = parentHeroControl;
        missile.parentHeroGroupId = parentHeroControl.Hero.GroupId;
        missile.attackPower = KyBattleUtility.FixOverflow(attackPower);
        missile.attackAttribute = attackAttribute;
        missile.attackAttribute2 = attackAttribute2;
        missile.range = range;
        missile.damageDelay = damageDelay;
        missile.paramBuffer = skillParam;
        missile.explosionFxName = explosionFxName;
        missile.Initialize(shotAngle);
        return missile;
    }

    public void Initialize(float shotAngle)
    {
        rigidiBodyCache.UseGravity = false;
        rigidiBodyCache.Detection = BodyDetection.Continuous;
        constantForceCache.Force = new Vector3(0, -Gravity * rigidiBodyCache.Mass, 0);
        isCollided = false;
        elapsedTimeAfterCollision = totalElapsedTime = 0;
        SetInitialPositionAndVelocity(shotAngle);
    }

    public void SetInitialPositionAndVelocity(float angle)
    {
        Transform.Position = startPosition;
        Vector3 aim = targetPosition + Vector3.UnitY * targetPositionYOffset;
        rigidiBodyCache.Velocity = PhysicsEx.GetBallisticVelocityByFixedAngle(startPosition, aim, angle, Gravity);
        FaceFlight();
    }

    public void Collide(Vector3 position)
    {
        if (isCollided) return;
        collisionPosition = position;
        CreateExplosionEffect(position);
        isCollided = true;
    }

    protected override void onAwake()
    {
        base.onAwake();
        rigidiBodyCache = SceneObject.GetOrAddComponent<RigidBody>();
        constantForceCache = SceneObject.GetOrAddComponent<ConstantForce>();
        if (GetComponent<Collider>() is SphereCollider ball) targetPositionYOffset = ball.Radius;
        LAYER_MASK_BG = LayerFlag.BG;
    }

    protected override void onUpdate()
    {
        base.onUpdate();
        FaceFlight();
        if (parentHeroControl == null) return;
        float dt = parentHeroControl.Hero.deltaTime;
        totalElapsedTime += dt;
        if (!isCollided)
        {
            if (totalElapsedTime >= Life) Collide(Transform.Position);
            return;
        }
        elapsedTimeAfterCollision += dt;
        if (elapsedTimeAfterCollision < damageDelay) return;
        Blast(parentHeroControl, parentHeroControl.Hero.GroupId, collisionPosition, range, attackPower, (ATK_ATTR)attackAttribute,
            paramBuffer, (ATK_ATTR_2)attackAttribute2);
        Destroy(SceneObject);
    }

    protected override void CollisionEnterStep(Collision collision)
    {
        if ((LAYER_MASK_BG & 1 << collision.Collider.SceneObject.Layer) == 0) return;
        Collide(collision.Contacts.IsEmpty ? Transform.Position : collision.Contacts[0].Point);
    }

    private void FaceFlight()
    {
        if (isNaturalRotation && rigidiBodyCache.Velocity != Vector3.Zero)
            Transform.Rotation = Maths.LookRotation(rigidiBodyCache.Velocity);
    }

    private void CreateExplosionEffect(Vector3 position)
    {
        if (parentHeroControl == null && KyBattleController.IsLobby())
        {
            Destroy(SceneObject);
            return;
        }
        SceneObject? burst = SkillFx.At(position, Quaternion.Identity, explosionFxName);
        KyBattleUtility.AdaptTeamColor(burst, parentHeroControl != null ? parentHeroControl.Hero.GroupColorId : parentHeroGroupId);
    }
}
