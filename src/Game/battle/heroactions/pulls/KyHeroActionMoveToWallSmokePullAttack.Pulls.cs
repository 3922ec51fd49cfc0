/*
 * Moves the hero, and a hooked enemy with it, frame by frame once the head has arrived. StartPull
 * drives one of three routines, PullToWall, PullTogether or PullHalfway, and cleans up when it
 * ends, whether by arrival, timeout or interruption. The routines use the positions that targeting
 * or the sync message stored beforehand. While an enemy is pulled, currentTargert also keeps a
 * second routine alive that holds off its sync warp.
 */
using System.Collections;
using static Vandrix.KyBattleHeroBase;

namespace Vandrix;

// The pull along the string, and what breaks it.
public sealed partial class KyHeroActionMoveToWallSmokePullAttack
{
    private const float Arrival = 0.5f;

    /// <summary>An enemy who gets so far in one frame has warped away.</summary>
    private const float WarpDistance = 15;

    private Vector3 targetLastPos;

    private bool IsHeldUp => !Hero.IsHeroActionAfter() || Hero.IsFreezeDebuff(false);

    /// <summary>Whether the enemy has slipped off the hook.</summary>
    public bool isInSpecificInvalidStatus(KyBattleHeroControl target)
    {
        // Behind is judged on the level only: height is dropped, and an enemy exactly beside the
        // hero gives 0, which does not count.
        KyBattleHero body = target.Hero;
        bool isBehind = Vector3.Dot(Hero.Transform.Forward, (body.Transform.Position - Position) with { Y = 0 }) < 0;
        return body.IsHide() || (MASTER_HERO_ID)target.HeroId switch
        {
            MASTER_HERO_ID.FN00 =>
                body.GetStateHash() is HeroActionAfterWarpNearHash or HeroActionAfterWarpMiddleHash or HeroActionAfterWarpFarHash,
            MASTER_HERO_ID.DA00 => (body.IsHeroActionAfter() && isBehind) || body.IsName(HeroActionAfterAttackHash),
            MASTER_HERO_ID.OA00 => isBehind,
            _ => false,
        };
    }

    private static bool IsAt(Component hero, Vector3 place) => Vector3.Distance(hero.Transform.Position, place) <= Arrival;

    private void Pull(KyBattleHeroControl hero, Vector3 place) => hero.Pull(place, PULL_PRIORITY.HERO_ACTION, pullInterRatio);

    private void StartPull(IEnumerator pull, SceneObject? head, SceneObject? chain, Action? onEnd)
    {
        heroControl.StartRoutine(Run());

        IEnumerator Run()
        {
            while (pull.MoveNext()) yield return null;
            // A routine that gives up with yield break also lands here, so the effects always end
            // and the animation leaves its loop. onEnd runs first, while the head can still be
            // read.
            onEnd?.Invoke();
            EndEffect(head);
            EndEffect(chain);
            Hero.trg_hero_action_after_end_loop();
        }
    }

    private IEnumerator PullToWall(SceneObject? head)
    {
        Pull(heroControl, currentWallMovePosition);
        float timer = 0;
        while (!IsAt(Hero, currentWallMovePosition))
        {
            timer += Hero.deltaTime;
            Vector3 inward = ((currentWallHitPosition - Position) with { Y = 0 }).Normalized();
            // The aim lies LookLength beyond the wall point, so the head goes on facing into the
            // wall as the hero closes in.
            if (head != null) head.Transform.LookAt(currentWallHitPosition + inward * LookLength);
            if (timer >= pullMoveTimeOut || IsHeldUp) yield break;
            yield return null;
        }
    }

    private IEnumerator PullTogether(KyBattleHeroControl enemy)
    {
        // Waits for the strike to show on the enemy, but no longer than waitMidDamageTime; after
        // that the pull starts anyway.
        for (float waited = 0; waited < waitMidDamageTime && enemy != null && !enemy.Hero.IsMidDamage(); waited += Hero.deltaTime)
            yield return null;
        if (enemy == null) yield break;

        Pull(heroControl, currentMoveAttackSelfPosition);
        Pull(enemy, currentMoveAttackTargetPosition);
        heroControl.StartRoutine(KeepFromSyncWarp(enemy));
        float timer = 0;
        // A vanished enemy must enter the loop, since IsAt would read its transform; the body then
        // breaks the pull.
        while (enemy == null || !IsAt(Hero, currentMoveAttackSelfPosition) || !IsAt(enemy, currentMoveAttackTargetPosition))
        {
            timer += Hero.deltaTime;
            if (timer >= pullMoveTimeOut || enemy == null || IsBroken(enemy))
            {
                BreakPull(enemy);
                yield break;
            }
            // Stored after the check, so that the next frame compares against this one.
            // hitEnemyAction gives the first value.
            targetLastPos = enemy.Transform.Position;
            yield return null;
        }
    }

    private bool IsBroken(KyBattleHeroControl enemy) =>
        Vector3.Distance(enemy.Transform.Position, targetLastPos) >= WarpDistance || isForceStopPullAttackProcess
        || enemy.IsPenetrateWall || IsHeldUp || isInSpecificInvalidStatus(enemy);

    private void BreakPull(KyBattleHeroControl? enemy)
    {
        heroControl.CancelPull(ignorePush: true);
        if (enemy != null) enemy.CancelPull(ignorePush: true);
        // Clearing the target ends KeepFromSyncWarp and leaves a later punch with nobody to strike
        // outside the lobby.
        currentTargert = null;
    }

    private IEnumerator KeepFromSyncWarp(KyBattleHeroControl enemy)
    {
        // The flag is set again each frame and given back as soon as the action ends or the target
        // is cleared.
        while (Hero.IsHeroActionAfter() && currentTargert != null)
        {
            enemy.IgnorePositionSyncWarp = true;
            yield return null;
        }
        enemy.IgnorePositionSyncWarp = false;
    }

    private IEnumerator PullHalfway(float distance)
    {
        // An object 6 away brings the hero 3 forward; a distance of 0 is over at once.
        Vector3 goal = Position + Hero.Transform.Forward * (distance / 2);
        Pull(heroControl, goal);
        float timer = 0;
        while (!IsAt(Hero, goal) && (timer += Hero.deltaTime) < pullMoveTimeOut) yield return null;
    }
}
