/*
 * Chooses what the body does in a frame and then runs what its state calls for. CheckActionBranch
 * asks the Decide methods in order of urgency, from death down to attacks; the first to answer
 * true has already dealt with the body, and walking is left for when none does. UpdateAction looks
 * the state tag up in a table of handlers and falls back on ActionMove. Both halves share
 * m_ignoreMoveAction, which the first sets and the second obeys, so the decision has to come
 * before the action.
 */
using static Vandrix.KyBattleHeroBase;

namespace Vandrix;

// What the body is told to do in this frame, the most pressing thing first; then what its present state asks of the control.
public partial class KyBattleHeroControl
{
    /// <summary>The square of the speed from which a hero leaps off a ledge.</summary>
    private const float LeapSpeedSquared = 7;

    /// <summary>
    /// Whether the last movement decision was a dash. It is cleared before the Decide methods run,
    /// so a frame spent on something else makes the next dash count as a new beginning.
    /// </summary>
    private bool m_isPreDash;
    private int m_PrevStateTagHash;

    /// <summary>The hero does not walk in this frame.</summary>
    protected bool m_ignoreMoveAction;

    /// <summary>A copy whose owner has acted already does not wait for this client's start.</summary>
    internal bool IsWaitingForGameStart => !KyBattleController.IsGameStarted && (IsLocalPlayer || !IsReceivedFirstAction);

    public void ForceMoveStop() => m_hero.SetMove(Vector3.Zero);

    protected virtual void CheckActionBranch()
    {
        if (KyBattleController.IsGameResultCutting)
        {
            m_hero.Idle();
            m_ignoreMoveAction = true;
            return;
        }
        bool wasDashing = m_isPreDash;
        m_isPreDash = false;
        m_ignoreMoveAction = false;
        if (DecideDeath() || DecideHelplessness() || DecideWaiting() || DecideSkills() || DecideAttacks()) return;
        if (m_hero.IsHeroAction()) m_hero.Idle();
        else DecideMovement(wasDashing);
    }

    /// <summary>For who never fights, and so only goes about.</summary>
    protected void DecideWithoutFight()
    {
        bool wasDashing = m_isPreDash;
        m_isPreDash = m_ignoreMoveAction = false;
        if (DashAttacks.CheckDashSkillJump()) DashSkillJump(false, Vector3.Zero, Vector3.Zero, Vector3.Zero);
        else DecideMovement(wasDashing);
    }

    protected void UpdateAction(float dt)
    {
        int tag = m_hero.IsAttacking() ? AttackHash : m_hero.GetStateTagHash();
        bool isNewTag = m_hero.TrigChangeStateTag();
        if (isNewTag) BeginTag(tag);

        // Death comes before the table, so the handler of a dead hero's state does not run.
        if (IsDead) Death.ActionDead(dt);
        else if (m_dicActionFunc.TryGetValue(tag, out Action<float>? handler)) handler(dt);
        else if (IsInWinState()) Ceremony.ActionGameWin();
        else if (!m_ignoreMoveAction) ActionMove(dt);

        // Removed after the handler, which can therefore still read these buffs in the first frame
        // of the new state.
        if (isNewTag) m_hero.RemoveBuffDebuff(static buff => buff.RemoveWhenChangeState);
        Rule.UpdateAction();
        Hold.UpdateHeroAction(dt);
    }

    private void BeginTag(int tag)
    {
        if (KyBattleController.IsGameRunning) SetRenderUpdateAlways(IsManual);
        // A special that has just been left still carries out its waiting events. This has to come
        // before the tag is overwritten, since the old tag is what tells.
        if (m_PrevStateTagHash == SpecialSkillHash) SpecialSkill.ActTrigSpecialSkills();
        m_PrevStateTagHash = tag;
        if (IsInterrupted) DropForestalledAttacks();
    }

    private bool IsInWinState() => m_hero.GetStateHash() is GameWin1stHash or GameWin2ndHash or GameWin3rdHash or GameWin1stOtherHash;

    private bool DecideDeath()
    {
        if (!Death.Decide()) return false;
        m_hero.Dead();
        m_ignoreMoveAction = true;
        return true;
    }

    private bool DecideHelplessness()
    {
        // A hero that is out of the area without Hp in frozen time has its special ended first.
        // The two guards below keep that end from being asked for twice.
        bool fellInFreeze = Death.IsOutOfArea && m_hero.Hp < 1 && m_hero.IsFreezeTimeBuff && KyBattleTimeScaleManager.IsFreezeTime();
        if (fellInFreeze && !m_hero.IsSpecialAttackEnding() && !SpecialSkill.IsEndComing) SpecialSkill.EndSpecialSkill();
        else if (IsReeling()) m_hero.Idle();
        else if (Hindrances.IsForcedIdle) m_hero.ForcedIdle();
        else if (IsStunned())
        {
            m_hero.Stan();
            m_ignoreMoveAction = true;
        }
        else if (IsFrozenByDebuff) m_ignoreMoveAction = true;
        else return false;
        return true;
    }

    /// <summary>Who is thrown into the air may still play a card.</summary>
    private bool IsReeling() =>
        Reactions.IsThrown || m_hero.IsMidDamage() || m_hero.IsLargeDamage() || m_hero.IsDashDamaging()
        || (m_hero.IsUpperDamage() && !IsInputSkillAttack());

    /// <summary>
    /// Penalty stun is tested first and so holds even under IsMuteki, though not in frozen time or
    /// during a special. The ordinary stun spares a hero in its special or with the freeze buff,
    /// unless the rule leaves specials open and time runs.
    /// </summary>
    private bool IsStunned()
    {
        bool isTimeRunning = !KyBattleTimeScaleManager.IsFreezeTime();
        if (m_hero.IsPenaltyStunDebuff && isTimeRunning && !m_hero.IsSpecialAttaking()) return true;
        if (!m_hero.IsStanDebuff || m_hero.IsMuteki(false)) return false;
        return (!m_hero.IsSpecialAttaking() && !m_hero.IsFreezeTimeBuff) || (Rule.SpecialLeavesOpen && isTimeRunning);
    }

    /// <summary>
    /// Once the game has ended this answers true in every case, so no card, attack or step follows.
    /// A hero with the freeze buff may still play the end of a special whose time is over.
    /// </summary>
    private bool DecideWaiting()
    {
        if (m_hero.IsLandCapturing() || IsPrepareCapturing) m_hero.Idle();
        else if (m_hero.IsSpecialAttackEnding())
        {
            m_ignoreMoveAction = true;
            // The timer is stopped so that it cannot call for the end that is already playing.
            SpecialSkill.StopTimer();
            m_hero.Idle();
        }
        else if (m_hero.IsRespawning()) m_hero.Idle();
        else if (IsWaitingForGameStart) m_hero.WaitStart();
        else if (!KyBattleController.IsGameEnded) return false;
        else if (KyBattleTimeScaleManager.IsInFreezeActionTime() && m_hero.IsFreezeTimeBuff && SpecialSkill.IsTimeOver) EndTimedSpecial();
        else m_hero.Idle();
        return true;
    }

    /// <summary>
    /// The body is told to rest before anything begins: as long as it is told to stand stunned, neither a card nor the end of a
    /// special gets its turn.
    /// </summary>
    private bool DecideSkills()
    {
        bool isPlaying = m_hero.IsSpecialAttaking() || m_hero.IsSkillAttacking();
        bool isCardDue = IsInputSkillAttack();
        bool isEndDue = SpecialSkill.IsTimeOver && !(m_hero.IsDeading() && TrgRespawn);
        if (!isPlaying && !isCardDue && !isEndDue) return false;
        m_hero.Idle();
        if (isPlaying) return true;
        // When a card and the end fall due in the same frame, the card goes first.
        if (isCardDue) Cards.StartCard();
        else EndTimedSpecial();
        return true;
    }

    private void EndTimedSpecial()
    {
        if (m_hero.IsSpecialAttackEnding() || IsHeroActionReleased) return;
        CancelHeroAction();
        SpecialSkill.EndSpecialSkill();
    }

    private bool DecideAttacks()
    {
        // The vectors count for remote calls alone, so zeros will do. The dash strike below is
        // left to the owner, who announces it in BeginDashAttack.
        if (DashAttacks.CheckDashSkillJump()) DashSkillJump(false, Vector3.Zero, Vector3.Zero, Vector3.Zero);
        else if (IsLocalPlayer && DashAttacks.CheckDashAttack())
        {
            if (m_hero.IsSpecialDashAttackBuff) SpecialDashAttack();
            else DashAttack();
        }
        else if (Attacks.CheckAttack() || m_hero.IsDashAttacking()) m_hero.Attack(m_battlePlayer.GetRoleType());
        else return false;
        return true;
    }

    private void DecideMovement(bool wasDashing)
    {
        bool isTurningHard = IsEnableAI && MathF.Abs(m_hero.DeltaRotY) > BattleParam.AI_IGNORE_INPUT_DASH_ANGLE_HALF;
        bool isDash = IsInputDash && !isTurningHard;
        if (Stick.IsBackStepAsked && m_hero.IsGround() && CanMove) m_hero.BackStep();

        // Asked once, before Jump can change the state that it reads, because the answer is needed
        // again below.
        bool isAtLedge = IsRunningOffLedge();
        if (isAtLedge && (IsLocalPlayer || m_agent.Enabled || IsRemoteJump)) Jump();
        else CancelJump();

        // Under the agent the real speed decides, not the stick: above 0.01 it counts as moving.
        bool isMove = m_agent.Enabled ? Flat(m_hero.Speed).LengthSquared() > 1e-4f : IsInputMove || (isDash && Stick.HasDash);
        bool isRiding = Rule.RidesDashing && (m_hero.IsDashStart() || m_hero.IsDashing());
        if (m_agent.Enabled && isRiding)
        {
            isMove = IsInputMove || IsInputDash;
            isDash |= isMove;
        }
        else if (!m_agent.Enabled && isAtLedge && !IsLocalPlayer && WaitAtLedge()) isMove = isRiding;

        Walk.UpdateDashDirection(isBeginning: isDash && !wasDashing);
        if (isMove) m_hero.Move(isDash, Walls.CheckWallHit());
        else m_hero.Idle();
        m_isPreDash = isDash;
    }

    /// <summary>
    /// The speed is compared squared: 2.6 gives 6.76 and the hero does not leap, 2.7 gives 7.29 and
    /// it does.
    /// </summary>
    private bool IsRunningOffLedge() =>
        m_hero.IsGround() && !m_hero.IsFrontGround() && !m_hero.IsCheckGroundedFrontWall
        && m_hero.Speed.LengthSquared() > LeapSpeedSquared
        && !(m_hero.IsJump() || m_hero.IsDashJump() || m_hero.IsLanding() || m_hero.IsDashSkillJumping());

    private void Jump()
    {
        m_hero.Jump();
        if (IsLocalPlayer) KyBattleController.RequestPlayerSync();
        Companions.Tell(static companion => companion.Jump());
    }

    private void CancelJump()
    {
        m_hero.CancelJump();
        Companions.Tell(static companion => companion.CancelJump());
    }

    /// <summary>A copy does not leap before its owner has.</summary>
    private bool WaitAtLedge()
    {
        // Once the owner's jump is known, the stashed speed comes back and the walk goes on. Until
        // then the copy stands still, unless it rides a dash.
        if (IsRemoteJump)
        {
            m_hero.UnstashGroundSpeed();
            return false;
        }
        Copy.Expect(Position);
        m_hero.StashGroundSpeed();
        return true;
    }
}
