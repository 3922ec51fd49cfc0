/*
 * Brings enemies onto the field on a timer, up to a limit. Activate makes the subscriptions, and
 * from then on messages steer the rest: the game state starts and stops the timer, GameLevelUp
 * restarts it at the new pace, and DeadEnemy frees a place. A second Activate would count each
 * death twice.
 */
using System.Reactive.Linq;
using minigame.shooting.events;
using minigame.shooting.state;

namespace minigame.shooting;

/// <summary>Brings the enemies, the faster the higher the level.</summary>
[TemplateRecord]
public sealed class EnemySpawner
{
    [TemplateRecord]
    public sealed class SpawnElement
    {
        public EnemyController enemyTemplate = null!;

        public EnemyController EnemyTemplate => enemyTemplate;
    }

    public SpawnElement[] spawnElements = [];

    /// <summary>Between two enemies: at level 0, and from the limit level on.</summary>
    public float intervalSecondMax, intervalSecondMin;
    public int intervalLevelLimit;

    /// <summary>The most on the field.</summary>
    public int spawnLimitCount = 10;

    private int currentSpawnedEnemyCount;
    private IDisposable? spawnStream;

    public void Activate(ShootingController owner, ShootingController.Parents parents)
    {
        owner.Broker.Receive<ChangedGameState>().Subscribe(change =>
        {
            if (change.State == GameSystemStateController.State.GameOver) spawnStream?.Dispose();
            if (change.State != GameSystemStateController.State.Game) return;
            // Starts again from 0, because enemies cleared away at the title publish no DeadEnemy
            // and would still be counted.
            currentSpawnedEnemyCount = 0;
            StartSpawn(change.Owner, parents.Enemy, parents.EnemyBullet);
        }).BindTo(owner);
        owner.Broker.Receive<GameLevelUp>().Subscribe(_ => StartSpawn(owner, parents.Enemy, parents.EnemyBullet)).BindTo(owner);
        owner.Broker.Receive<DeadEnemy>().Subscribe(_ => currentSpawnedEnemyCount--).BindTo(owner);
    }

    public void StartSpawn(ShootingController owner, RectTransform enemyParent, RectTransform enemyBulletParent)
    {
        // Keeps to one timer: without this, each level-up would add another stream of enemies. The
        // new timer waits a full interval before its first enemy.
        spawnStream?.Dispose();
        // With 4 and 1 seconds and a limit of 6, level 2 gives (1 - 4) * 2 / 6 + 4 = 3 seconds.
        float seconds = owner.GameLevelDesigner.Evalute(intervalSecondMax, intervalSecondMin, intervalLevelLimit);
        spawnStream = Observable.Interval(TimeSpan.FromSeconds(seconds), owner.ActiveMiniGameScheduler).Subscribe(_ =>
        {
            // The timer keeps running while the field is full, so a freed place can be filled at
            // the next tick.
            if (currentSpawnedEnemyCount >= spawnLimitCount) return;
            spawnElements[Randoms.Range(0, spawnElements.Length)].EnemyTemplate.Rent(owner, enemyParent, enemyBulletParent);
            currentSpawnedEnemyCount++;
        }).BindTo(owner);
    }
}
