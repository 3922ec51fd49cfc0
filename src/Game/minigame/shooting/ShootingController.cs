using System.Reactive.Concurrency;
using minigame.shooting.state;

namespace minigame.shooting;

/// <summary>The shooter: a ship at the lower edge, clouds that come in from above, and one hit that ends it.</summary>
public sealed class ShootingController : KyMiniGameBase
{
    /// <summary>What the things of the play hang on; each is the field for its own kind.</summary>
    [TemplateRecord]
    public sealed class Parents
    {
        public RectTransform hero = null!, enemy = null!, heroBullet = null!, enemyBullet = null!;

        public RectTransform Hero => hero;
        public RectTransform Enemy => enemy;
        public RectTransform HeroBullet => heroBullet;
        public RectTransform EnemyBullet => enemyBullet;
    }

    public HeroSpawner heroSpawner = new();
    public EnemySpawner enemySpawner = new();
    public GameLevelDesigner gameLevelDesigner = new();
    public Parents parents = new();
    public ScoreController scoreController = new();

    private GameSystemStateController stateController = null!;

    public EnemySpawner EnemySpawner => enemySpawner;
    public GameLevelDesigner GameLevelDesigner => gameLevelDesigner;
    public ScoreController ScoreController => scoreController;
    public RectTransform CachedTransform { get; private set; } = null!;
    public HeroController Hero { get; private set; } = null!;

    /// <summary>The game's own: its parts talk to each other through it.</summary>
    public MessageBroker Broker { get; } = new();
    public bool IsInputLeft => IsPressB;
    public bool IsInputRight => IsPressA;
    public GameSystemStateController.State State => stateController.Current;

    /// <summary>Stands still while the console is hidden.</summary>
    public IScheduler ActiveMiniGameScheduler => field ??= Streams.WhileActive(SceneObject);

    public void ChangeState(GameSystemStateController.State state) => stateController.Change(state);

    protected override void CreationStep()
    {
        CachedTransform = (RectTransform)Transform;
        Hero = heroSpawner.Spawn(this, parents.Hero, parents.HeroBullet, HeroStateController.State.Hidden);
        enemySpawner.Activate(this, parents);
        gameLevelDesigner.Activate(this);
        scoreController.Activate(this);
        stateController = new GameSystemStateController(this);
    }

    protected override void StartStep() => ChangeState(GameSystemStateController.State.Title);

    protected override void DestructionStep()
    {
        EnemyController.Pools.ClearAll(callOnBeforeRent: false);
        BulletController.Pools.ClearAll(callOnBeforeRent: false);
    }
}
