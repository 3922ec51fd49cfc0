using minigame;
using minigame.shooting;
using minigame.shooting.state;

namespace Game.Tests;

/// <summary>Plays the shooter: it goes below an enemy, and out of the way of what comes down near it.</summary>
/// <param name="care">how near a shot may come before it moves away, in units; 0: it never does</param>
internal sealed class ShooterPlayer(ConsoleStage stage, ShootingController game, float care, int seed)
{
    private readonly Random _random = new(seed);
    private float _goal;

    /// <returns>how many seconds the game lasted</returns>
    public float Play(float longest)
    {
        stage.Press(BTN_FLG.START);
        stage.Stage.Until(() => game.State == GameSystemStateController.State.Game, "the ship is there");
        int frames = 0;
        for (; game.State == GameSystemStateController.State.Game && frames < longest * 30; frames++)
        {
            if (frames % 8 == 0) Steer();
            stage.Stage.Step();
        }
        Hold(0);
        return frames / 30f;
    }

    private void Steer()
    {
        Vector3 ship = game.Hero.Transform.LocalPosition;
        EnemyController[] enemies = game.parents.Enemy.GetComponentsInChildren<EnemyController>();
        if (enemies.Length > 0 && _random.Next(3) == 0) _goal = enemies[_random.Next(enemies.Length)].Transform.LocalPosition.X;
        float way = MathF.Abs(_goal - ship.X) < 14 ? 0 : MathF.Sign(_goal - ship.X);
        float danger = care;
        foreach (BulletController drop in game.parents.EnemyBullet.GetComponentsInChildren<BulletController>())
        {
            Vector3 place = drop.Transform.LocalPosition - ship;
            if (place.Y is < -20 or > 130 || MathF.Abs(place.X) > danger) continue;
            danger = MathF.Abs(place.X);
            way = place.X > 0 ? -1 : 1;
            if (MathF.Abs(ship.X + way * 60) > 300) way = -way;
        }
        Hold(way);
    }

    private static void Hold(float way)
    {
        ConsoleStage.Body.OnReleaseButton(2);
        ConsoleStage.Body.OnReleaseButton(3);
        if (way != 0) ConsoleStage.Body.OnPressButton(way > 0 ? 2 : 3);
    }
}
