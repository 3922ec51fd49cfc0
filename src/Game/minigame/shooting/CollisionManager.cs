/*
 * Decides from the bullet's tag and the target's layer whether a contact counts. BulletController
 * first asks whether the pair may hit, and then whose bullet it is, to choose between damage to an
 * enemy and a miss of the hero.
 */
namespace minigame.shooting;

/// <summary>Who can hit whom.</summary>
public static class CollisionManager
{
    public static class Tag
    {
        public const string HeroBullet = "MiniGame/Shooting/Hero/Bullet", EnemyBullet = "MiniGame/Shooting/Enemy/Bullet";
    }

    public static class Layer
    {
        public static readonly int Hero = LayerMask.NameToLayer("Hero"), Enemy = LayerMask.NameToLayer("BattleObj");
    }

    public static bool IsHeroBullet(BulletController bullet) => bullet.SceneObject.Tag == Tag.HeroBullet;
    public static bool IsEnemyBullet(BulletController bullet) => bullet.SceneObject.Tag == Tag.EnemyBullet;

    /// <summary>
    /// Both halves of a pair must fit: a hero bullet that meets the hero's layer gives false.
    /// </summary>
    public static bool CanInvokeHitProccess(BulletController bullet, BoxCollider2D target) =>
        (IsHeroBullet(bullet) && target.SceneObject.Layer == Layer.Enemy)
            || (IsEnemyBullet(bullet) && target.SceneObject.Layer == Layer.Hero);
}
