using minigame;
using minigame.shooting;
using minigame.shooting.state;

namespace Game.Tests;

/// <summary>Plays the shooter: it goes below an enemy, and out of the way of what comes down.</summary>
/// <param name="pause">frames between two decisions</param>
internal sealed class ShooterPlayer(ConsoleStage stage, ShootingController game, int pause, int seed)
{
    /// <summary>How far it keeps from a shot, and how many frames ahead it sees one come down.</summary>
    private const float Room = 50, Sight = 45;

    private readonly Random _random = new(seed);
    private readonly Dictionary<BulletController, Vector3> _places = [];
    private readonly List<(float X, float Frames)> _shots = [];
    private float _goal;

    /// <returns>how many seconds the game lasted</returns>
    public float Play(float longest)
    {
        stage.Press(BTN_FLG.START);
        stage.Stage.Until(() => game.State == GameSystemStateController.State.Game, "the ship is there");
        int frames = 0;
        for (; game.State == GameSystemStateController.State.Game && frames < longest * 30; frames++)
        {
            if (frames % pause == 0) Steer();
            stage.Stage.Step();
        }
        Hold(0);
        return frames / 30f;
    }

    private void Steer()
    {
        float ship = game.Hero.Transform.LocalPosition.X, height = game.Hero.Transform.LocalPosition.Y;
        EnemyController[] enemies = game.parents.Enemy.GetComponentsInChildren<EnemyController>();
        if (enemies.Length > 0 && _random.Next(3) == 0) _goal = enemies[_random.Next(enemies.Length)].Transform.LocalPosition.X;
        _shots.Clear();
        foreach (BulletController drop in game.parents.EnemyBullet.GetComponentsInChildren<BulletController>())
        {
            Vector3 place = drop.Transform.LocalPosition, moved = place - _places.GetValueOrDefault(drop, place);
            _places[drop] = place;
            if (moved.Y >= 0 || place.Y < height - 30) continue;
            float frames = MathF.Max(0, (place.Y - height) / -moved.Y * pause);
            if (frames < Sight) _shots.Add((place.X + moved.X * frames / pause, frames));
        }
        float best = ship, least = float.MaxValue;
        for (float x = -270; x <= 270; x += 15)
        {
            float cost = MathF.Abs(x - _goal) / 1000 + MathF.Abs(x - ship) / 3000;
            foreach ((float at, float frames) in _shots)
            {
                // Where the ship will be by then, on its way there.
                float then = ship + Math.Clamp(x - ship, -10 * frames, 10 * frames);
                if (MathF.Abs(at - then) < Room) cost += 1 + (Room - MathF.Abs(at - then)) / Room;
            }
            if (cost < least) (best, least) = (x, cost);
        }
        Hold(MathF.Abs(best - ship) < 9 ? 0 : MathF.Sign(best - ship));
    }

    private static void Hold(float way)
    {
        ConsoleStage.Body.OnReleaseButton(2);
        ConsoleStage.Body.OnReleaseButton(3);
        if (way != 0) ConsoleStage.Body.OnPressButton(way > 0 ? 2 : 3);
    }
}
