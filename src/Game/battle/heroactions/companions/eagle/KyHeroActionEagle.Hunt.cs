/*
 * Decides once a frame what the flyer does: Update_State settles CurrentState, the steering's
 * destination and the animator's parameters, and the turning and moving steps then act on them.
 * Decide drops a lost enemy, places the destination, compares distances and then dives or hunts,
 * in that order, because each step reads what the earlier ones set. SetEnemy assigns Enemy and
 * restarts the timers and attack flags with it. When a timer runs out the hunt ends through
 * SetEnemy as well, which a copy ignores until the sync record brings the change.
 */
namespace Vandrix;

// Where it wants to be, and what it does there.
public sealed partial class KyHeroActionEagle
{
    /// <summary>Distances to its destination.</summary>
    public float m_FollowToAttackDistanceThreshold, m_FollowToMoveDistanceThreshold, m_MoveToFollowDistanceThreshold;
    public float m_MoveToDiveAttackDistanceThreshold, m_MoveToDiveAttackHeightThreshold = 6, m_MoveToTurnDistanceThreshold;
    public float m_ForcePositionSyncDistanceThreshold;

    /// <summary>How far above its target's name it flies, and the circle on which several flyers share a target.</summary>
    public float m_OffsetOverheadHeight, m_OffsetRoundRadius;

    /// <summary>The speed from which it leans into its flight, and how fast the blends of its clips follow.</summary>
    public float m_BlendFollowVelocityThreshold, m_BlendFollowMoveSpeed, m_BlendAssaultMoveSpeed;

    private float m_BlendFollowMove, m_BlendAssaultMove;
    private float m_SoloAttackTimeLimit, m_SoloAttackTimer, m_EnemyFollowTimeLimit, m_EnemyFollowTimer;
    private bool m_IsAttacked, m_IsDiveAttacked;
    private KyBattleHeroControl? m_AttackTarget, m_DiveAttackTarget;

    private Vector3 Overhead => Vector3.UnitY * (Flight.HeadHeightOf(Target) + m_OffsetOverheadHeight);

    /// <param name="allowRemoteUpdate">without it, a copy keeps its enemy</param>
    public void SetEnemy(KyBattleHeroControl? enemy, bool allowRemoteUpdate)
    {
        // Naming the same enemy again changes nothing, so a repeated order or sync record neither
        // refills the timers nor allows a second dive.
        if ((!IsLocal && !allowRemoteUpdate) || enemy == Enemy) return;
        Enemy = enemy;
        m_IsAttacked = m_IsDiveAttacked = false;
        RefillTimers();
        // A dive clip may still be playing. Without a dive target its blow hits nobody, and
        // resetting the trigger keeps an unused dive from starting at the next enemy.
        m_DiveAttackTarget = null;
        m_animator.ResetTrigger(Hash.trg_dive_attack);
    }

    /// <summary>Its place among the flyers that share its target, in the order of their players.</summary>
    public void GetRoundIndex(out int roundIndex, out int roundEagleNum)
    {
        roundIndex = roundEagleNum = 0;
        foreach (KyBattleHeroControl player in KyBattleController.GetAllPlayer())
        {
            // The owner's own flyer is counted too. With players 0, 2 and 5 on one target, the
            // flyer of player 2 gets index 1 of 3 and so sits 120 degrees past the first angle.
            KyHeroActionEagle? other = KyHeroActionEagleControl.EagleOf(player);
            if (other == null || other.Target != Target) continue;
            roundEagleNum++;
            if (player.PlayerIndex < Owner.PlayerIndex) roundIndex++;
        }
    }

    /// <summary>
    /// A lone flyer hovers straight above its target; the test also keeps a count of zero out of
    /// the division.
    /// </summary>
    public Vector3 GetRoundOffset(int index, int count) =>
        count < 2 ? Vector3.Zero : Flight.RoundOffset(360f / count * index + Flight.FirstRoundAngle, m_OffsetRoundRadius);

    private void Update_State(float dt)
    {
        // While an event clip plays, Decide is skipped, so the timers and the destination stand
        // still.
        if (IsEvent()) CurrentState = State.Event;
        else Decide(dt);
        m_animator.SetBool(Hash.bool_enemy_target, Enemy != null);
        Blend(ref m_BlendFollowMove, Hash.blend_follow_move, m_VelocityMagnitudeAverage > m_BlendFollowVelocityThreshold,
            m_BlendFollowMoveSpeed * dt);
        Blend(ref m_BlendAssaultMove, Hash.blend_assault_move, Enemy != null, m_BlendAssaultMoveSpeed * dt);
    }

    private void Decide(float dt)
    {
        bool isOwnerLost = Owner.Hero.Hp < 1 || Owner.IsVuvudiruStun();
        // This comes before Update_Distination, which goes by Target and would otherwise still
        // lead to the lost enemy.
        if (isOwnerLost || (Enemy != null && Flight.IsOutOfReach(Enemy))) SetEnemy(null, allowRemoteUpdate: false);
        Update_Distination();

        Vector3 way = m_IntelFreeFly.Distination - Transform.Position;
        float level = (way with { Y = 0 }).Length();
        // Two limits keep it from flickering between states. With limits of 2 and 5, a flyer 3
        // away stays in the state it had. The first limit ignores height, because Follow moves
        // straight to the destination and closes a height gap by itself.
        if (level <= m_MoveToFollowDistanceThreshold) SetMoving(false);
        else if (way.Length() > m_FollowToMoveDistanceThreshold) SetMoving(true);

        m_animator.SetBool(Hash.bool_turning, Enemy == null && !isOwnerLost && level <= m_MoveToTurnDistanceThreshold);
        if (Enemy == null) StopAttacking();
        else
        {
            // The dive is tried first because Hunt may drop the enemy, and TryDive takes its
            // target from Enemy.
            TryDive(way);
            Hunt(Enemy, way.Length() <= m_FollowToAttackDistanceThreshold, dt);
        }
    }

    private void SetMoving(bool isMoving)
    {
        CurrentState = isMoving ? State.Move : State.Follow;
        m_animator.SetBool(Hash.bool_move, isMoving);
    }

    private void Update_Distination()
    {
        // A fallen owner with the rebirth buff is still followed where it lies.
        if ((Owner.Hero.Hp < 1 && !Owner.Hero.IsEnableRebirthBuff) || Owner.IsVuvudiruStun())
        {
            m_IntelFreeFly.Distination = Flight.HomeOf(Owner) + Overhead;
            return;
        }
        Vector3 above = Target.Transform.Position + Overhead;
        GetRoundIndex(out int index, out int count);
        m_IntelFreeFly.Distination = Flight.InSight(above, above + GetRoundOffset(index, count));
    }

    /// <summary>Once for each enemy that it is sent at.</summary>
    private void TryDive(Vector3 way)
    {
        bool isNear = way.Length() <= m_MoveToDiveAttackDistanceThreshold && MathF.Abs(way.Y) <= m_MoveToDiveAttackHeightThreshold;
        m_animator.SetBool(Hash.bool_dive_attack, isNear);
        if (!isNear || m_IsDiveAttacked || Flight.IsBlocked(Transform.Position, Transform.Position + way)) return;
        m_animator.SetTrigger(Hash.trg_dive_attack);
        // Stays set until SetEnemy changes the enemy.
        m_IsDiveAttacked = true;
        // Kept apart from m_AttackTarget, which StopAttacking clears: a dive may start outside
        // attack range and must still land its blow.
        m_DiveAttackTarget = Enemy;
    }

    /// <summary>No time counts before it has first reached its enemy.</summary>
    private void Hunt(KyBattleHeroControl enemy, bool isInRange, float dt)
    {
        m_IsAttacked |= isInRange;
        // Once the enemy has been reached, this runs on even while it is out of range. With a
        // limit of 5, an enemy that flees at once is given up 5 seconds later.
        if (m_IsAttacked) m_EnemyFollowTimer = MathF.Max(m_EnemyFollowTimer - dt, 0);
        if (isInRange && m_EnemyFollowTimer > 0)
        {
            Attack(enemy, dt);
            return;
        }
        if (m_IsAttacked && m_EnemyFollowTimer == 0) SetEnemy(null, allowRemoteUpdate: false);
        StopAttacking();
    }

    /// <summary>Beside its owner it never tires.</summary>
    private void Attack(KyBattleHeroControl enemy, float dt)
    {
        CurrentState = State.NearAttack;
        m_AttackTarget = enemy;
        bool isDual = Owner.Hero.IsAttacking() && (Owner.TargetObj == enemy.Hero || Owner.AttackTargetObj == enemy.Hero);
        m_animator.SetBool(Hash.bool_dual_attack, isDual);
        // Fighting the same enemy as the owner refills both timers. With limits of 3 and 5, two
        // seconds alone leave 1 and 3, and one shared frame restores 3 and 5.
        if (isDual) RefillTimers();
        else m_SoloAttackTimer = MathF.Max(m_SoloAttackTimer - dt, 0);
        m_animator.SetFloat(Hash.float_solo_attack_time, m_SoloAttackTimer);
        if (m_SoloAttackTimer > 0) return;
        SetEnemy(null, allowRemoteUpdate: false);
        StopAttacking();
    }

    private void RefillTimers()
    {
        m_SoloAttackTimer = m_SoloAttackTimeLimit;
        m_EnemyFollowTimer = m_EnemyFollowTimeLimit;
    }

    private void StopAttacking()
    {
        m_AttackTarget = null;
        m_animator.SetBool(Hash.bool_dual_attack, false);
        m_animator.SetFloat(Hash.float_solo_attack_time, 0);
    }

    private void Blend(ref float blend, int parameter, bool isOn, float step)
    {
        float before = blend;
        blend = Maths.MoveTowards(blend, isOn ? 1 : 0, step);
        // MoveTowards ends exactly on 0 or 1, so the animator is no longer called once the blend
        // has arrived.
        if (blend != before) m_animator.SetFloat(parameter, blend);
    }
}
