/*
 * Moves a pooled bullet in a straight line and gives it back to its pool when it hits a target or
 * leaves its parent's rectangle. Rent is called on a template and works on a copy, which remembers
 * the pool it came from. A contact reaches OnHit through OnTriggerEnter2D, once CollisionManager
 * has matched bullet and target.
 */
namespace minigame.shooting;

/// <summary>Flies straight on until it hits or leaves the field. Templates are asked for copies.</summary>
public sealed class BulletController : Component, ITrigger2D
{
    public static readonly ComponentPool<BulletController> Pools = new();

    /// <summary>Units a second.</summary>
    public float speed;
    public int power;

    private RectTransform cachedTransform = null!, cachedParent = null!;
    private bool isHit;
    private Vector3 velocity;
    private ComponentPool<BulletController>.Pool pool = null!;

    /// <param name="velocity">of the length 1</param>
    public BulletController Rent(RectTransform parent, Vector3 position, Quaternion rotation, Vector3 velocity)
    {
        ComponentPool<BulletController>.Pool copies = Pools.GetPool(this);
        BulletController bullet = copies.Rent();
        // A reused copy may already hang under this parent; then the move in the hierarchy is
        // spared.
        if (bullet.cachedTransform.Parent != parent) bullet.cachedTransform.SetParent(parent, keepWorldPlacement: false);
        bullet.cachedParent = parent;
        bullet.cachedTransform.LocalPosition = position;
        bullet.isHit = false;
        bullet.velocity = velocity;
        bullet.pool = copies;
        bullet.cachedTransform.Rotation = rotation;
        return bullet;
    }

    public void OnTriggerEnter2D(BoxCollider2D other)
    {
        // One bullet hits once: when it touches two enemies at the same moment, the second contact
        // finds isHit set. Rent clears the flag for the next flight.
        if (!isHit && CollisionManager.CanInvokeHitProccess(this, other)) OnHit(other);
    }

    public void OnHit(BoxCollider2D other)
    {
        if (CollisionManager.IsHeroBullet(this))
        {
            EnemyController? enemy = other.GetComponent<EnemyController>();
            // A target without the component leaves the bullet flying, with isHit still false.
            if (enemy == null) return;
            enemy.TakeDamage(power);
        }
        else if (CollisionManager.IsEnemyBullet(this))
        {
            HeroController? hero = other.GetComponent<HeroController>();
            if (hero == null) return;
            hero.Miss();
        }
        else return;
        isHit = true;
        pool.Return(this);
    }

    public bool IsScreenOut()
    {
        Rect field = GetWorldSpaceRect(cachedParent), own = GetWorldSpaceRect(cachedTransform);
        // Touching edges count as outside. In a field 400 wide around 0, a bullet 20 wide at X 210
        // begins at 200 and is out.
        return own.MaxX <= field.X || own.X >= field.MaxX || own.MaxY <= field.Y || own.Y >= field.MaxY;
    }

    /// <summary>Its rectangle, with the middle where it is anchored.</summary>
    public static Rect GetWorldSpaceRect(RectTransform rectTransform)
    {
        Vector2 size = rectTransform.Rect.Size, corner = rectTransform.AnchoredPosition - size / 2;
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    protected override void CreationStep() => cachedTransform = (RectTransform)Transform;

    protected override void FrameStep()
    {
        // The direction has the length 1, so speed alone sets the pace: 600 units a second make 10
        // in a frame of 1/60 second.
        cachedTransform.LocalPosition += velocity * (speed * Time.Delta);
        if (IsScreenOut()) pool.Return(this);
    }
}
