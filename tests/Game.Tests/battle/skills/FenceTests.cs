/*
 * Drives heroes towards the wall of the stage by pursuit, drag, pull and warp, and checks that
 * they stay before it. After Begin, Face finds the wall through FootOfFence and sets both heroes
 * before it. FarthestOut then steps the battle and returns a signed distance, negative inside and
 * positive beyond. The move must therefore be started just before FarthestOut, which watches the
 * frames that follow.
 */
using ATK_ATTR = battle.ATK_ATTR;

namespace Game.Tests;

/// <summary>Nobody gets through the unseen fence along the brinks.</summary>
public sealed class FenceTests : SkillFixture
{
    private const float Seconds = 5;

    private static Vector3 Outward => Vector3.UnitX;

    [Test]
    public void Who_pursues_an_enemy_with_its_back_to_the_fence_stays_inside()
    {
        Begin("dq00");
        Face(ownBefore: 6, enemyBefore: 0.8f);
        ((KyHeroActionTeleportAttackPursue)Own.HeroActions![0]).SetTarget(Enemy, 0, 1, ATK_ATTR.SPECIAL, false, 0, 0);
        Hold(0.7f);
        Release(0);
        Assert.That(FarthestOut(Own), Is.LessThan(0));
    }

    [TestCase(false)]
    [TestCase(true)]
    public void Who_drags_an_enemy_along_leaves_it_inside(bool isSpecial)
    {
        Begin("gk00");
        Face(ownBefore: 5, enemyBefore: 2.5f);
        if (isSpecial)
        {
            Own.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);
            Own.SpecialAttackLocal();
        }
        else
        {
            Hold(1);
            Release(0);
        }
        Assert.That(FarthestOut(Enemy), Is.LessThan(0));
    }

    [TestCase(1, 0)]
    [TestCase(1, -1)]
    public void A_pull_ends_at_the_fence_and_goes_on_along_it(float outward, float along)
    {
        Begin("an00");
        Face(ownBefore: 1.5f, enemyBefore: 8);
        // With along at 0 this is the zero vector and the last bound is 0; with -1 it points to
        // negative Z and the hero must slide at least 2 that way.
        Vector3 start = Own.Transform.Position, aside = Vector3.UnitZ * along;
        var pull = new AttackParam
        {
            owner = Enemy.Hero,
            sender = Enemy.Hero,
            attr = ATK_ATTR.SKILL,
            param = EffectList.Of(MASTER_CARD_ID.SKILL_PULL_LARGE_DAMAGE, PlainRow, 1),
            from_pos = start + (Outward * outward + aside) * 4,
        };
        // The pull's source lies 4 outward of a hero standing 1.5 before the fence, so 2.5 beyond
        // it.
        KyBattleController.NotifyAttack(Enemy, Own.Hero, ref pull, null);
        Assert.That(FarthestOut(Own), Is.LessThan(0));
        Assert.That(Vector3.Dot(Own.Transform.Position - start, aside), Is.AtLeast(2 * along * along));
    }

    [Test]
    public void A_warp_beyond_the_fence_ends_before_it()
    {
        Begin("an00");
        Face(ownBefore: 3, enemyBefore: 8);
        Own.Warp(FootOfFence() + Outward * 2, updateTargetPosition: false, isResetMove: true);
        // The lower bound shows that the hero did move: it started at -3 and must end within 1 of
        // the fence.
        Assert.That(FarthestOut(Own), Is.InRange(-1, 0));
    }

    private static Vector3 FootOfFence()
    {
        Physics.RayCast(Origin + Vector3.UnitY, Outward, out RayHit fence, 60, LayerFlag.DefaultAndStageCollider);
        // The ray also stops at default colliders, so this makes sure that it met the fence and no
        // other obstacle.
        Assert.That(fence.SceneObject.Layer, Is.EqualTo(LayerId.StageCollider));
        return fence.Point with { Y = Origin.Y };
    }

    /// <summary>Puts both so many metres before the fence, the enemy with its back to it.</summary>
    private void Face(float ownBefore, float enemyBefore)
    {
        Vector3 foot = FootOfFence();
        Own.Warp(foot - Outward * ownBefore, Maths.LookRotation(Outward), true);
        Enemy.Warp(foot - Outward * enemyBefore, Maths.LookRotation(-Outward), true);
        KyBattleController.Instance.m_CameraManager!.LookDir(Outward, doInterpolation: false);
        Battle.Wait(0.5f);
    }

    /// <returns>how far beyond the fence the hero gets in the next seconds</returns>
    private float FarthestOut(KyBattleHeroControl hero)
    {
        Vector3 foot = FootOfFence();
        float farthest = float.MinValue;
        for (int frame = 0; frame < Seconds * 30; frame++)
        {
            Battle.Step();
            // Frames in which the hero is dead don't count. Standing 0.8 before the fence gives
            // -0.8.
            if (!hero.IsDead) farthest = MathF.Max(farthest, Vector3.Dot(hero.Transform.Position - foot, Outward));
        }
        return farthest;
    }
}
