namespace Vandrix;

/// <summary>
/// Flies until it meets the stage or its time is over. There it bursts, and a moment later it strikes the enemies around.
/// </summary>
public abstract class BurstingShell : KyHeroActionDetonatableObject
{
    /// <summary>Seconds after which it bursts wherever it is.</summary>
    public float Life = 8;

    protected Vector3 startPosition, targetPosition;
    protected KyBattleHeroControl? parentHeroControl;
    protected string explosionFxName = "";

    /// <summary>Above the target, so that the shell touches it with its lower side.</summary>
    protected float targetPositionYOffset;

    private Vector3 collisionPosition;
    private int attackPower, attackAttribute, attackAttribute2;
    private float range, damageDelay, elapsedTimeAfterCollision, totalElapsedTime;
    private List<float> paramBuffer = [];
    private bool isCollided;

    protected override int Cover => LayerFlag.BG;

    public void Collide(Vector3 position)
    {
        if (isCollided) return;
        collisionPosition = position;
        CreateExplosionEffect(position);
        isCollided = true;
    }

    /// <param name="damageDelay">seconds between the burst and its blow</param>
    protected void Load(KyBattleHeroControl parentHeroControl, Vector3 startPosition, Vector3 targetPosition, string explosionFxName,
        float attackPower, int attackAttribute, int attackAttribute2, float range, float damageDelay, List<float> skillParam)
    {
        this.parentHeroControl = parentHeroControl;
        this.startPosition = startPosition;
        this.targetPosition = targetPosition;
        this.explosionFxName = explosionFxName;
        this.attackPower = KyBattleUtility.FixOverflow(attackPower);
        this.attackAttribute = attackAttribute;
        this.attackAttribute2 = attackAttribute2;
        this.range = range;
        this.damageDelay = damageDelay;
        paramBuffer = skillParam;
    }

    /// <summary>The flight begins anew.</summary>
    protected void ResetFlight()
    {
        isCollided = false;
        elapsedTimeAfterCollision = 0;
        totalElapsedTime = 0;
    }

    protected override void onUpdate()
    {
        base.onUpdate();
        Fly();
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
        if ((Cover & 1 << collision.Collider.SceneObject.Layer) == 0) return;
        Collide(collision.Contacts.IsEmpty ? Transform.Position : collision.Contacts[0].Point);
    }

    /// <summary>In each frame, also while the burst's blow is still to come.</summary>
    protected abstract void Fly();

    protected abstract void CreateExplosionEffect(Vector3 position);
}
