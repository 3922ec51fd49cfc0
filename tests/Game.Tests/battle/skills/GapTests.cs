namespace Game.Tests;

/// <summary>A hero who follows her weapon to an enemy across a gap comes out on the ground beside it.</summary>
public sealed class GapTests
{
    private const float Width = 45, Grid = 1.5f;

    [TestCase("st02")]
    [TestCase("st03")]
    [TestCase("st05")]
    [TestCase("st07")]
    public void Who_warps_to_an_enemy_across_a_gap_does_not_fall(string arena)
    {
        var bot = new Bot("kz00", 1);
        using BattleStage battle = BattleStage.Match("fn00", friends: [bot], enemies: [bot, bot], arena: arena);
        foreach (KyBattleHeroControl one in battle.Heroes)
        {
            one.SetIsBattleHeroAiEnable(false);
            one.Attacks.Allow(false);
        }
        KyBattleHeroControl own = battle.Own, enemy = battle.Enemies[0];
        (Vector3 Near, Vector3 Far)[] gaps = [.. Gaps().Take(3)];
        Assert.That(gaps, Is.Not.Empty);
        foreach ((Vector3 near, Vector3 far) in gaps)
        {
            battle.Until(() => !own.IsDead && own.Hero.IsIdle() && enemy.Hero.IsIdle(), "both stand", 20);
            Vector3 way = ((far - near) with { Y = 0 }).Normalized();
            own.Warp(near, Maths.LookRotation(way), true);
            enemy.Warp(far, Maths.LookRotation(-way), true);
            KyBattleController.Instance.m_CameraManager!.LookDir(way, doInterpolation: false);
            battle.Wait(0.6f);
            Throw(battle, Vector3.Distance(near, far));
            for (int frame = 0; frame < 120; frame++)
            {
                battle.Step();
                Assert.That(own.IsDead, Is.False, $"she falls between {near:0} and {far:0}");
            }
        }
    }

    /// <summary>The circle moves out with the hold.</summary>
    private static void Throw(BattleStage battle, float distance)
    {
        const float Charge = 0.25f, Nearest = 4.5f, Reach = 9, Longest = 1.15f;
        Input.Feed(new InputEvent(InputKind.KeyDown, Code: (int)Key.Space));
        battle.Until(() => battle.Own.HeroActions![0].IsStarted, "the action has started", 3);
        battle.Wait(Charge + MathF.Max(0.02f, (distance - Nearest) / Reach * Longest));
        Input.Feed(new InputEvent(InputKind.KeyUp, Code: (int)Key.Space));
    }

    /// <summary>Pairs of places on one height with a fence and nothing else between them.</summary>
    private static IEnumerable<(Vector3 Near, Vector3 Far)> Gaps()
    {
        for (float x = -Width; x <= Width; x += Grid)
            for (float z = -Width; z <= Width; z += Grid)
                foreach (Vector3 way in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitZ, -Vector3.UnitZ])
                    if (Floor(new Vector3(x, 20, z), 40) is { } ground && Across(ground, way) is { } far) yield return (ground, far);
    }

    private static Vector3? Across(Vector3 ground, Vector3 way)
    {
        const float Widest = 10;
        Vector3 chest = ground + Vector3.UnitY;
        if (!Physics.RayCast(chest, way, out RayHit fence, 2, LayerFlag.DefaultAndStageCollider)) return null;
        if (fence.SceneObject.Layer != LayerId.StageCollider) return null;
        float width = fence.Distance + 1;
        while (width < Widest && Floor(chest + way * width + Vector3.UnitY, 3) is null) width += 0.25f;
        if (width >= Widest || Physics.RayCast(chest, way, out _, width + 1.5f, LayerFlag.BG)) return null;
        if (Floor(chest + way * (width + 0.6f) + Vector3.UnitY, 3) is not { } far || MathF.Abs(far.Y - ground.Y) > 1) return null;
        return Vector3.Distance(ground, far) is > 4 and < 9 ? far : null;
    }

    private static Vector3? Floor(Vector3 above, float depth) =>
        Physics.RayCast(above, -Vector3.UnitY, out RayHit hit, depth, LayerFlag.Default) && hit.Normal.Y > 0.9f ? hit.Point : null;
}
