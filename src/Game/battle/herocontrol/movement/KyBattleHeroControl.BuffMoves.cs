using System.Collections;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// Buffs and debuffs that take the hero's movement over.
public partial class KyBattleHeroControl
{
    private const float BorrowedTurnRate = 5;

    /// <returns>whether one of them moves the hero in this step</returns>
    private bool UpdateMoveUnique(float dt, out Vector3 outMove, out bool isIgnoreSlide, out Vector3 outSlide)
    {
        outMove = m_hero.Speed;
        outSlide = Vector3.Zero;
        isIgnoreSlide = false;
        bool isRunning = false;
        foreach (KyBattleObjectBuffDebuff buff in m_hero.GetBuffDebuffList())
        {
            switch (buff.Effect)
            {
                case SKILL_BALLOON_FLY_DEAD:
                    m_remotePos += outMove * dt;
                    outMove.Y = MathF.Min(MathF.Max(0, buff.Param3 * dt + m_hero.Speed.Y), buff.Param4);
                    isIgnoreSlide = true;
                    break;
                case SKILL_AIR_MOVEMENT:
                    isIgnoreSlide |= MoveByBorrowedRecord((int)buff.Param2, ref outMove, dt);
                    break;
                case SKILL_RUN_CHAIN_SAW when buff.IsEnable:
                    outSlide = RunAway(buff, dt);
                    isRunning = true;
                    break;
                case SKILL_RUN_CHAIN_SAW:
                    KyAudioManager.StopSe("se_game_skill_chainsaw_loop");
                    if (m_hero.Speed.Y < 0.5f) StartRoutine(EndRunAway());
                    break;
                case SKILL_FALL_DEATH_DEBUFF:
                    m_hero.ResetMoveUp();
                    m_hero.DisableIsGround();
                    break;
            }
        }
        return isIgnoreSlide || isRunning;
    }

    /// <summary>Steers a floating hero as if it ran on the ground.</summary>
    private bool MoveByBorrowedRecord(int moveId, ref Vector3 move, float dt)
    {
        Vector3 velocity = Flat(move);
        move -= velocity;
        if (m_curMove is null || IsFrozenByDebuff || m_hero.IsStanDebuff || IsEnableAI) return false;
        if (KyMasterDataHeroMove.GetById(moveId) is not { } record) return false;
        Gait gait = TakeGait(record);
        m_remotePos += velocity * dt;
        Vector3 direction = AlongGround(Flat(MoveDir));
        if (!HasMoveInput) m_agent.Warp(Position);
        move += HasMoveInput ? Flat(gait.Drive(velocity, velocity.Length(), direction, dt)) : gait.Stop(velocity, dt);
        float yaw = Unwrapped(HasMoveInput ? RunningYaw(direction, followsDash: false) : StandingYaw());
        m_hero.SetRotation(Maths.Lerp(m_hero.RotY, yaw, BorrowedTurnRate * dt));
        return true;
    }

    /// <summary>The way of this step for a hero that runs straight on until it hits a wall.</summary>
    private Vector3 RunAway(KyBattleObjectBuffDebuff run, float dt)
    {
        m_agent.Speed = run.Param2 * dt;
        Vector3 slide = Belts.IsTouching ? Vector3.Zero : Belts.Speed;
        m_remotePos += slide * dt;
        Vector3 direction = Vector3.Transform(Vector3.UnitZ, Maths.AngleAxis(run.Param, Vector3.UnitY));
        slide += AlongGround(direction) * (run.Param2 * dt);
        if (IsInputMove) SetTargetYaw(YawOf(MoveDir));
        else if (IsManual && KyBattleController.IsPlayerCameraOwner(this) && !m_hero.IsHeroAction()) SetTargetYaw(YawOf(CameraForward));

        float size = GiantScaling != null && GiantScaling.IsSuperHugeMode ? GiantScaling.Scale.X : 1;
        float reach = slide.Length() + (1 + m_hero.Radius) * size / 2;
        if (!HitsStage(Position + Vector3.UnitY, direction, out _, reach)) return slide;
        Crash(run);
        return Vector3.Zero;
    }

    private void Crash(KyBattleObjectBuffDebuff run)
    {
        run.IsEnable = false;
        OverWritePush(Vector3.UnitY * run.Param3);
        m_effect.RemoveTrackableEffect("rupoRunChainSaw02");
        KyBattleFactory.CreateEffect("fx_skill_chainsaw03", Position, Transform.Rotation, Vector3.One);
        KyAudioManager.PlaySe3D("se_game_skill_chainsaw_rise", Position);
    }

    private IEnumerator EndRunAway()
    {
        yield return null;
        m_hero.RemoveBuffDebuff(SKILL_RUN_CHAIN_SAW);
    }

    private IEnumerator OrzuHSGravityProcess()
    {
        if (isInOrzuHSGravityProcess) yield break;
        m_hero.IsOverrideGravity = isInOrzuHSGravityProcess = true;
        while (m_hero.IsSpecialSkillStart() || m_hero.IsSpecialSkillLoop()) yield return null;
        m_hero.IsOverrideGravity = isInOrzuHSGravityProcess = false;
    }
}
