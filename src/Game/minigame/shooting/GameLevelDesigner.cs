using minigame.shooting.events;
using minigame.shooting.state;

namespace minigame.shooting;

/// <summary>The level of a game, which rises with what the player destroys.</summary>
[TemplateRecord]
public sealed class GameLevelDesigner
{
    public int initialLevel;

    /// <summary>What each level takes; the last one holds for all further levels.</summary>
    public int[] needExperiences = [];
    private int experience;

    public int CurrentLevel { get; set; }

    public void Activate(ShootingController owner)
    {
        owner.Broker.Receive<ChangedGameState>().Subscribe(change =>
        {
            if (change.State is not (GameSystemStateController.State.Title or GameSystemStateController.State.Game)) return;
            (CurrentLevel, experience) = (initialLevel, 0);
        }).BindTo(owner);
        owner.Broker.Receive<DeadEnemy>().Subscribe(dead => AddExperience(dead.Enemy.AcquirableExperience, owner)).BindTo(owner);
    }

    /// <summary>One level at most; what is left waits for the next enemy.</summary>
    public void AddExperience(int value, ShootingController owner)
    {
        experience += value;
        int need = needExperiences[Math.Min(needExperiences.Length - 1, CurrentLevel)];
        if (experience < need) return;
        experience -= need;
        LevelUp(owner);
    }

    public void LevelUp(ShootingController owner)
    {
        CurrentLevel++;
        owner.Broker.Publish(GameLevelUp.Get());
    }

    /// <summary>Goes evenly from the first value at level 0 to the second one at the limit.</summary>
    public float Evalute(float min, float max, int levelMax) => (max - min) * MathF.Min((float)CurrentLevel / levelMax, 1) + min;
}
