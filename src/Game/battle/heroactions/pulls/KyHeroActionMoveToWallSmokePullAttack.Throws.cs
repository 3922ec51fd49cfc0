/*
 * Flies the head to whatever the throw met, then starts the matching animation, effects and pull.
 * PlayOutcome reads the decided status and picks a hit method; each calls Launch with a goal and a
 * callback for the arrival. The callback either sends the head back through ReturnHead or, in the
 * Catch methods, makes new head and chain effects and hands them to StartPull, which ends them.
 * Owner and copies share this path, so the status, targets and positions must be set beforehand.
 */
namespace Vandrix;

// The flight of the head, and what is seen where it arrives.
public sealed partial class KyHeroActionMoveToWallSmokePullAttack
{
    private const float FollowRate = 8, LookLength = 3, WallSearchLength = 100;

    private void PlayOutcome(SceneObject go)
    {
        switch (currentTargetingStatus)
        {
            // The null guards send a throw whose target has gone to the default case, where it
            // flies out and comes back empty.
            case TargetingStatus.HIT_ENEMY or TargetingStatus.HIT_ENEMY_WHILE_CAN_NOT_PULL when currentTargert != null:
                hitEnemyAction(go, currentTargert);
                break;
            case TargetingStatus.HIT_ENEMY_COUNTER when currentTargert != null:
                hitEnemyCounterAction(go, currentTargert);
                break;
            case TargetingStatus.HIT_MOVABLEOBJ when currentTargetMovableObj != null:
                hitMovableObjAction(go, currentTargetMovableObj);
                break;
            case TargetingStatus.HIT_WALL:
                hitWallAction(go);
                break;
            default:
                hitNothingAction(go);
                break;
        }
    }

    private void hitNothingAction(SceneObject go)
    {
        // The goal keeps the height of the head, so that it flies level for the whole
        // maxThrowDistance.
        Vector3 goal = (Position + Hero.Transform.Forward * maxThrowDistance) with { Y = go.Transform.Position.Y };
        Launch(go, null, goal, turn => ReturnHead(goal, turn));
    }

    private void hitEnemyCounterAction(SceneObject go, KyBattleHeroControl enemy)
    {
        Vector3 goal = enemy.Transform.Position with { Y = go.Transform.Position.Y };
        Launch(go, null, goal, turn =>
        {
            // The strike is still sent, but no pull routine follows; the head returns as after a
            // miss.
            pullAttack(1, 0);
            ReturnHead(goal, turn);
        });
    }

    private void hitEnemyAction(SceneObject go, KyBattleHeroControl enemy)
    {
        // Serves twice: CatchEnemy puts its effects here, and IsBroken takes it as the first place
        // to measure a warp from.
        targetLastPos = enemy.Transform.Position;
        Launch(go, enemy.Hero, targetLastPos, turn => CatchEnemy(enemy, turn));
    }

    private void hitMovableObjAction(SceneObject go, KyBattleObject thing) =>
        Launch(go, thing, thing.Transform.Position, turn => CatchObject(thing, turn));

    private void hitWallAction(SceneObject go) => Launch(go, null, currentWallHitPosition, CatchWall);

    /// <param name="arrive">gets the way in which the head is turned</param>
    private void Launch(SceneObject go, KyBattleObject? target, Vector3 goal, Action<Quaternion> arrive)
    {
        if (go.Transform.ChildCount > 0) go.Transform.GetChild(0).LocalPosition = Vector3.Zero;
        // Without the mover nothing arrives, so neither strike nor pull follows.
        if (!go.TryGetComponent(out KyBattleFxMoveToTarget? mover)) return;
        if (target != null) mover.SetTarget(target);
        else mover.SetTarget(goal);
        // On the copies AdjustEffect has stopped the head and removed its callback; speed and
        // callback are set here to let it go.
        mover.Speed = throwSpeed;
        mover.SetArriveCallback(() =>
        {
            // The hero may be gone by the time the head arrives.
            if (heroControl == null) return;
            var trail = go.GetComponentInChildren<TrailRenderer>();
            if (trail != null) trail.Clear();
            // The flying head ends before arrive puts a new one in its place, and its rotation is
            // handed on.
            EndEffect(go);
            arrive(go.Transform.Rotation);
        });
    }

    private void ReturnHead(Vector3 from, Quaternion turn)
    {
        SceneObject? head = SkillFx.At(from, turn, "fx_iw00_HA_03_After01_NoHit");
        SceneObject? chain = CreateChain(head);
        if (head != null && head.TryGetComponent(out KyBattleFxMoveToTarget? mover))
        {
            mover.SetTarget(Hero);
            mover.SetArriveCallback(() =>
            {
                EndEffect(head);
                EndEffect(chain);
            });
        }
        // Fires at once, without waiting for the head to be back; the callback above only clears
        // the effects.
        Hero.trg_hero_action_after_sub();
    }

    private void CatchEnemy(KyBattleHeroControl enemy, Quaternion turn)
    {
        // The strike goes out before the pull, because PullTogether waits for the enemy to show
        // it.
        pullAttack(1, 0);
        SceneObject? head = SkillFx.At(targetLastPos, turn, "fx_iw00_HA_03_After05_HitEnemy");
        SceneObject? smoke = SkillFx.At(targetLastPos, turn, "fx_iw00_HA_03_After05_HitEnemy_smoke");
        // An enemy lost during the flight leaves the effects where they were made. PullTogether
        // accepts the null and ends at once, so StartPull still cleans up.
        if (enemy != null)
        {
            Transform? spine = enemy.Hero.HeroAnimation.FindTransform("Character1_Spine");
            Attach(head, enemy.Transform, spine);
            Attach(smoke, enemy.Transform, spine);
        }
        SceneObject? chain = CreateChain(head);
        Hero.trg_hero_action_after_attack();
        SceneObject? ground = CreateGroundEffect(turn);
        StartPull(PullTogether(enemy!), head, chain, () => FadeOut(ground));
    }

    private void CatchObject(KyBattleObject thing, Quaternion turn)
    {
        pullAttack(1, 0);
        // If the thing has gone, the hero's own place makes the distance 0, and PullHalfway
        // finishes without moving anybody.
        Vector3 there = thing != null ? thing.Transform.Position : Position;
        SceneObject? head = SkillFx.At(there, turn, "fx_iw00_HA_03_After05_HitEnemy");
        if (thing != null) Attach(head, thing.Transform, thing.Transform);
        SceneObject? chain = CreateChain(head);
        Hero.trg_hero_action_after_attack();
        StartPull(PullHalfway(Vector3.Distance(there, Position)), head, chain, null);
    }

    private void CatchWall(Quaternion turn)
    {
        Vector3 point = currentWallHitPosition, eye = Position + Vector3.UnitY * Hero.Height;
        SceneObject? head = SkillFx.At(point, turn, "fx_iw00_HA_03_After04_HitWall");
        SceneObject? crack = SkillFx.At(point, turn, "fx_iw00_HA_03_After04_HitWall_crack");
        // The flight gives no surface normal, so a ray from the top of the hero finds it. The
        // crack then looks at a point LookLength inside the wall and lies flat against it.
        if (crack != null && Physics.RayCast(eye, (point - eye).Normalized(), out RayHit wall, WallSearchLength, StageMask))
            crack.Transform.LookAt(point - wall.Normal * LookLength);
        SceneObject? chain = CreateChain(head);
        Hero.trg_hero_action_after_move();
        SceneObject? ground = CreateGroundEffect(turn);
        StartPull(PullToWall(head), head, chain, () =>
        {
            FadeOut(ground);
            // PullToWall may stop on a timeout or a freeze with the pull still running, so it is
            // cancelled here.
            heroControl.CancelPull(ignorePush: true);
            // Takes the head's last rotation, since PullToWall has kept turning it; turn is used
            // only if no head was made.
            SkillFx.At(point, head != null ? head.Transform.Rotation : turn, "fx_iw00_HA_03_After04_HitWall_end");
        });
    }

    /// <summary>From the hero's hand to the first child of the head.</summary>
    private SceneObject? CreateChain(SceneObject? head)
    {
        SceneObject? chain = SkillFx.At(Vector3.Zero, Quaternion.Identity, "fx_iw00_HA_02_Attract");
        // The line needs a child of the head as its far end; without one its positions are not
        // set.
        if (chain != null && head != null && head.Transform.ChildCount > 0 && chain.TryGetComponent(out KyBattleFxChain? line))
            line.SetPositions(Hero.HeroAnimation.FindTransform("Character1_RightHand"), head.Transform.GetChild(0));
        return chain;
    }

    private SceneObject? CreateGroundEffect(Quaternion turn)
    {
        SceneObject? ground = SkillFx.At(Position, turn, "fx_iw00_HA_ground");
        Attach(ground, Hero.Transform, Hero.Transform);
        return ground;
    }

    private static void Attach(SceneObject? effect, Transform owner, Transform? followed)
    {
        // A bone that was not found leaves the effect standing where it was made.
        if (effect == null || followed == null) return;
        var attachment = effect.GetOrAddComponent<KyAttachPosition2>();
        attachment.m_attachTransform = owner;
        attachment.FollowParam = new FollowParam { followTransform = followed, followInter = FollowRate, flag = FollowFlag.All };
    }

    private static void EndEffect(SceneObject? effect)
    {
        // Ending goes through the timer, so an effect without one is left alone.
        if (effect != null && effect.TryGetComponent(out KyDestroyTimer? timer)) timer.End();
    }

    private static void FadeOut(SceneObject? effect)
    {
        if (effect != null) effect.SendPlayOut(reset: true);
    }
}
