/*
 * Runs one pooled enemy from its entry to its death. Rent is called on a template and fills in a
 * copy, which then slides into place and fires on a timer. TakeDamage leads to Dead, which
 * publishes DeadEnemy, and from that message the spawner frees a place and the level gains
 * experience. The fire timer belongs to one life and ends on death, on game over and when the
 * title clears the field.
 */
using System.Reactive.Concurrency;
using System.Reactive.Linq;
using minigame.shooting.events;
using minigame.shooting.state;

namespace minigame.shooting;

/// <summary>An enemy on the field. It comes in from above, stays where it is and fires at the ship.</summary>
public sealed class EnemyController : Component
{
    public static readonly ComponentPool<EnemyController> Pools = new();
    private const float EffectSeconds = 1;

    public int hitPoint;
    public PositionTween positionTweener = null!;

    /// <summary>How far below the upper edge it may stay.</summary>
    public float appearancePositionYMin, appearancePositionYMax;
    public BulletController bulletTemplate = null!;
    public PoolableEffect deadEffectTemplate = null!;

    /// <summary>Between two shots: at level 0, and from the limit level on.</summary>
    public float fireIntervalSecondMax, fireIntervalSecondMin;
    public int fireIntervalLevelLimit, acquirableScore, acquirableExperience;

    private RectTransform cachedTransform = null!, cachedParent = null!, bulletParent = null!;
    private ShootingController owner = null!;
    private ComponentPool<EnemyController>.Pool? pool;
    private int currentHitPoint;
    private IDisposable? fireStream;

    public int AcquirableScore => acquirableScore;
    public int AcquirableExperience => acquirableExperience;
    public bool IsDead => currentHitPoint < 1;

    public EnemyController Rent(ShootingController owner, RectTransform parent, RectTransform bulletParent)
    {
        ComponentPool<EnemyController>.Pool copies = Pools.GetPool(this);
        EnemyController enemy = copies.Rent();
        if (enemy.cachedTransform.Parent != parent) enemy.cachedTransform.SetParent(parent, keepWorldPlacement: false);
        (enemy.cachedParent, enemy.bulletParent, enemy.owner) = (parent, bulletParent, owner);
        // Parent and owner must be set by now: the position is worked out from the parent's size,
        // and the fire timer asks the owner for its level and scheduler.
        enemy.SetupPosition();
        enemy.pool = copies;
        enemy.currentHitPoint = enemy.hitPoint;
        enemy.SetupFireStream();
        return enemy;
    }

    public void TakeDamage(int damage)
    {
        bool wasAlive = currentHitPoint > 0;
        currentHitPoint -= damage;
        // Dead comes once a life: with 3 points and hits of 2, the count goes to 1 and then -1,
        // and a third hit finds wasAlive false.
        if (wasAlive && IsDead) Dead();
    }

    public void Dead()
    {
        ReturnToPool();
        // A bare ReturnToPool, as at the title, skips this message, so it gives no experience and
        // does not lower the spawner's count.
        owner.Broker.Publish(DeadEnemy.Get(this));
        CreateDeadEffect();
        KyAudioManager.PlaySe("se_ui_game_pop00");
    }

    public void ReturnToPool()
    {
        pool!.Return(this);
        DisposeFireStream();
    }

    public void CreateDeadEffect()
    {
        PoolableEffect effect = deadEffectTemplate.Rent().RePlayTweeners(PlayDirection.Forward).ReturnByTimer(EffectSeconds);
        effect.CachedTransform.SetParent(cachedParent, keepWorldPlacement: false);
        effect.CachedTransform.LocalPosition = cachedTransform.LocalPosition;
    }

    public void SetupPosition()
    {
        // In a parent 400 wide, an enemy 40 wide gets an X from -180 to 180 and so does not stick
        // out at the sides. With heights of 600 and 60 it enters at Y 330, just above the edge at
        // 300.
        float range = (cachedParent.Rect.Width - cachedTransform.Rect.Width) / 2;
        float x = Randoms.Range(-range, range), entry = (cachedParent.Rect.Height + cachedTransform.Rect.Height) / 2;
        // The drop is counted from this entry point, half an enemy above the edge: from Y 330, a
        // drop of 100 ends at 230.
        var start = new Vector3(x, entry, 0);
        cachedTransform.LocalPosition = start;
        (positionTweener.From, positionTweener.To) =
            (start, start with { Y = entry - Randoms.Range(appearancePositionYMin, appearancePositionYMax) });
        positionTweener.PlayFromStart();
    }

    /// <summary>As often as the level asks now; a later one changes nothing.</summary>
    public void SetupFireStream()
    {
        DisposeFireStream();
        // The long interval is the value at level 0: with 3 and 1 seconds and a limit of 10, level
        // 5 gives (1 - 3) * 0.5 + 3 = 2 seconds. The first shot waits that long too.
        float seconds = owner.GameLevelDesigner.Evalute(fireIntervalSecondMax, fireIntervalSecondMin, fireIntervalLevelLimit);
        fireStream = Observable.Interval(TimeSpan.FromSeconds(seconds), owner.ActiveMiniGameScheduler).Subscribe(_ => Fire()).BindTo(this);
    }

    public void DisposeFireStream()
    {
        fireStream?.Dispose();
        fireStream = null;
    }

    protected override void CreationStep() => cachedTransform = (RectTransform)Transform;

    protected override void StartStep() => owner.Broker.Receive<ChangedGameState>().Subscribe(change =>
    {
        // The subscription is bound to the copy and not to one life, so the check of
        // IsActiveAndEnabled leaves out copies that are switched off when the title comes.
        if (change.State == GameSystemStateController.State.GameOver) DisposeFireStream();
        else if (change.State == GameSystemStateController.State.Title && IsActiveAndEnabled) ReturnToPool();
    }).BindTo(this);

    protected override void DestructionStep() => deadEffectTemplate.Clear(callOnBeforeRent: false);

    private void Fire()
    {
        Vector3 way = owner.Hero.Transform.Position - cachedTransform.Position;
        // Dividing by the length gives the direction that Rent expects: (3, -4, 0) becomes (0.6,
        // -0.8, 0). The lower bound avoids a division by zero when both stand on the same spot.
        bulletTemplate.Rent(bulletParent, cachedTransform.LocalPosition, Quaternion.Identity, way / MathF.Max(way.Length(), 1e-5f));
    }
}
