namespace Vandrix;

/// <summary>A shell that flies along two curves, and blows up where it meets the stage or when its time is over.</summary>
public sealed class KyBattleParabolicMovementObject : KyHeroActionDetonatableObject
{
    /// <summary>Seconds after which it blows up wherever it is.</summary>
    public float Life = 8;

    /// <summary>Over the share of its flight: how high it is above the straight line, and how far along it.</summary>
    public AnimationCurve animationHightCurve = AnimationCurve.Linear(0, 1, 1, 0),
        animationForwardCurve = AnimationCurve.Linear(0, 0, 1, 1);

    private Vector3 startPosition, targetPosition, collisionPosition;
    private KyBattleHeroControl parentHeroControl = null!;
    private int attackPower, attackAttribute;
    private float range, damageDelay, movementTime, targetPositionYOffset;
    private string explosionEffectName = "";
    private List<float> paramBuffer = [];
    private bool isCollided;
    private float elapsedTimeAfterCollision, totalElapsedTime, currentTime;

    public bool IsNaturalRotation { get; set; }

    /// <returns>none when the template is missing</returns>
    public static KyBattleParabolicMovementObject? Create(string templateName, Vector3 startPosition, Vector3 targetPosition,
        KyBattleHeroControl parentHeroControl, float attackPower, int attackAttribute, float range, float damageDelay, float movementTime,
        List<float> skillParam, string explosionFxName)
    {
        SceneObject? effect = SkillFx.At(startPosition, Quaternion.Identity, templateName, selfManage: true);
        if (effect == null) return null;
        var shell = effect.GetOrAddComponent<KyBattleParabolicMovementObject>();
        shell.startPosition = startPosition;
        shell.targetPosition = targetPosition;
        shell.parentHeroControl = parentHeroControl;
        shell.attackPower = KyBattleUtility.FixOverflow(attackPower);
        shell.attackAttribute = attackAttribute;
        shell.range = range;
        shell.damageDelay = damageDelay;
        shell.movementTime = movementTime;
        shell.paramBuffer = skillParam;
        shell.explosionEffectName = explosionFxName;
        shell.Initialize();
        return shell;
    }

    public void Initialize()
    {
        var body = SceneObject.GetOrAddComponent<RigidBody>();
        body.UseGravity = false;
        body.Detection = BodyDetection.Continuous;
        isCollided = false;
        elapsedTimeAfterCollision = totalElapsedTime = 0;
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
        var ball = GetComponent<SphereCollider>();
        targetPositionYOffset = ball != null ? ball.Radius : 0;
        LAYER_MASK_BG = LayerFlag.BG;
    }

    protected override void onUpdate()
    {
        base.onUpdate();
        Fly();
        if (parentHeroControl == null) return;
        float dt = parentHeroControl.Hero.deltaTime;
        totalElapsedTime += dt;
        if (isCollided)
        {
            elapsedTimeAfterCollision += dt;
            if (elapsedTimeAfterCollision < damageDelay) return;
            SendDamage(collisionPosition);
            Destroy(SceneObject);
        }
        else if (totalElapsedTime >= Life) Collide(Transform.Position);
    }

    protected override void CollisionEnterStep(Collision collision)
    {
        if ((LAYER_MASK_BG & 1 << collision.SceneObject.Layer) != 0) Collide(collision.Contacts[0].Point);
    }

    private void Fly()
    {
        currentTime += KyGameTimer.Game.deltaTime;
        float share = movementTime <= 0 ? 1 : MathF.Min(1, currentTime / movementTime);
        Vector3 end = targetPosition + Vector3.UnitY * targetPositionYOffset;
        Vector3 onLine = Maths.Lerp(startPosition, end, animationForwardCurve.Evaluate(share));
        Transform.Position = onLine + Vector3.UnitY * animationHightCurve.Evaluate(share);
    }

    private void CreateExplosionEffect(Vector3 position)
    {
        SceneObject? effect = SkillFx.At(position, Quaternion.Identity, explosionEffectName);
        if (parentHeroControl != null) KyBattleUtility.AdaptTeamColor(effect, parentHeroControl.Hero.GroupColorId);
    }

    private void SendDamage(Vector3 center) =>
        Blast(parentHeroControl, parentHeroControl.Hero.GroupId, center, range, attackPower, (ATK_ATTR)attackAttribute, paramBuffer);
}
