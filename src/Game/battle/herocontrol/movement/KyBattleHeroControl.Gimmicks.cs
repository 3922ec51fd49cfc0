using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Belts, jets and warps.
public partial class KyBattleHeroControl
{
    /// <summary>Who warps further shakes off those who attack it.</summary>
    private const float EscapeDistance = 1.5f;

    private const float HatchEffectDistance = 15;

    public void AddSelfBeltConveyorList(KyBeltConveyor? bc)
    {
        if (bc != null && !m_beltConveyorList.Contains(bc)) m_beltConveyorList.Add(bc);
    }

    public void CancelBeltConveyor()
    {
        m_beltConveyorList.Clear();
        m_preBeltConveyorSpeed = Vector3.Zero;
        m_isOnBeltConveyor = false;
    }

    /// <summary>Every teleport of a hero goes through here.</summary>
    /// <param name="isResetMove">the hero arrives standing, free of pushes and pulls</param>
    public void Warp(Vector3 aPos, bool updateTargetPosition, bool isResetMove)
    {
        if (m_hero.IsFallDeathDebuff || !IsFinite(aPos)) return;
        Vector3 from = Position;
        aPos = InsideFence(aPos);
        PlaceBodyAndAgent(aPos);
        if (m_targetObj != null || updateTargetPosition) m_targetPos = aPos;
        m_remotePosOriginal = m_remotePos = aPos;
        if (isResetMove)
        {
            m_pushList.Clear();
            m_hero.SetMove(Vector3.Zero);
            CancelPull(ignorePush: true);
            m_pullPos = aPos;
        }
        if (Vector3.Distance(from, aPos) > EscapeDistance) KyBattleController.RemoveAllPlayerAttackTarget(m_hero);
        CancelBeltConveyor();
        m_enterJetParamList.Clear();
        WarpBelongings(from);
    }

    public void Warp(Vector3 aPos, Quaternion aRot, bool updateTargetPosition)
    {
        Warp(aPos, updateTargetPosition, isResetMove: true);
        m_hero.SetRotation(aRot);
        ResetRemoteRotYDelta();
    }

    public bool CanAreaWarp()
    {
        if (m_hero.IsVuvudiruStun() || m_hero.IsTeleporting() || m_hero.IsFallDeathDebuff) return false;
        return (MASTER_HERO_ID)HeroId switch
        {
            DQ00 or IW00 => !m_hero.IsHeroActionAfter(),
            BM00 or AA00 => !m_hero.IsSpecialAttaking(),
            _ => true,
        };
    }

    public void AreaWarp(int DestinationId)
    {
        KyStageWarpArea? area = KyBattleController.GetWarpArea(DestinationId);
        if (area == null || !area.OnEnter(m_hero.SceneObject)) return;
        Warp(area.Transform.Position, updateTargetPosition: false, isResetMove: false);
        RestartTrail();
        if (IsLocalPlayer) m_isNeedSyncNow = IsAreaWarp = true;
        bool isWatched = KyBattleController.IsReplayOrSpectate() ? KyBattleController.IsPlayerCameraOwner(this) : IsManual;
        if (isWatched) KyBattleSkillFlashManager.Exec("fx_st16_flash01");
    }

    /// <summary>Keeps the trail of a special from being drawn across a warp.</summary>
    public void RestartTrail()
    {
        if (SA00HSTrailEffect == null || !SA00HSTrailEffect.ActiveSelf) return;
        SA00HSTrailEffect.SetActive(false);
        SA00HSTrailEffect.SetActive(true);
    }

    protected virtual void MoveJet(ref Vector3 move, float dt)
    {
        if (m_enterJetParamList.Count == 0) return;
        if (Is(AT_CG00) && m_hero.IsHeroActionAfter())
        {
            move.Y = MathF.Min(0, move.Y);
            return;
        }
        Jets.Lift(m_enterJetParamList, Position, ref move, dt);
    }

    protected void AddBeltConveyorList(SceneObject obj)
    {
        if (obj.Tag != KyBeltConveyor.BeltTag || !obj.TryGetComponent(out KyBeltConveyor? belt) || !belt.IsTargetGroupId(m_hero.GroupId))
            return;
        if (Is(IW00) && m_hero.IsHeroActionAfter()) return;
        if (belt.m_isIgonoreCounterMuteki && m_hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_COUNTER_ATTACK)) return;
        if (belt.m_priority >= PULL_PRIORITY.SKILL && m_hero.IsMuteki(true)) return;
        AddSelfBeltConveyorList(belt);
    }

    /// <summary>The owner decides whether a hero rides a belt.</summary>
    private void MoveBeltConveyor(ref Vector3 slide)
    {
        bool canRide = (IsLocalPlayer || m_isOnBeltConveyor) && !IsDead && !m_ignoreBeltConveyor;
        Vector3? speed = canRide ? SumOfBelts() : null;
        if (IsLocalPlayer) m_isOnBeltConveyor = speed is not null;
        m_preBeltConveyorSpeed = speed is null ? Vector3.Zero : StopBeltAtWall(speed.Value);
        slide += m_preBeltConveyorSpeed * Time.FixedStep;
    }

    private Vector3? SumOfBelts()
    {
        Vector3? sum = null;
        foreach (KyBeltConveyor belt in m_beltConveyorList)
        {
            if (belt == null || (m_isPulling && belt.m_priority < m_pullPriority)) continue;
            if (belt.m_priority == PULL_PRIORITY.HERO_SKILL && m_curState is not { can_pull: true }) continue;
            sum = (sum ?? Vector3.Zero) + belt.GetScrollVec(Position);
        }
        return sum;
    }

    private Vector3 StopBeltAtWall(Vector3 speed)
    {
        Vector3 direction = speed.Normalized();
        if (!HitsStage(Position + s_kneeHeight, direction, out RayHit wall, speed.Length() * Time.FixedStep + m_hero.Radius)) return speed;
        if (isIgnoreBeltConveyorRaycastSituation(wall.SceneObject)) return speed;
        return direction * (MathF.Max(0, wall.Distance - m_hero.Radius) / Time.FixedStep);
    }

    /// <summary>The hero who rides its special as a belt goes through snowmen and statues.</summary>
    private bool isIgnoreBeltConveyorRaycastSituation(SceneObject hitObj)
    {
        Transform? parent = hitObj.Transform.Parent;
        if (!Is(SK00) || !m_hero.IsSpecialAttaking() || parent == null) return false;
        return hitObj.Name switch
        {
            "position" => IsCalled(parent, "fx_skill_snowman00_"),
            "pt_skill_statue_stay" => IsCalled(parent, "pt_skill_statue_appear") && IsCalled(parent.Parent, "fx_skill_statue_"),
            _ => false,
        };

        static bool IsCalled(Transform? transform, string part) =>
            transform != null && transform.Name.Contains(part, StringComparison.Ordinal);
    }

    private void PlaceBodyAndAgent(Vector3 place)
    {
        m_agent.Warp(place);
        m_hero.Warp(place);
    }

    private void WarpBelongings(Vector3 from)
    {
        bool isCarriedOff = m_hero.IsVuvudiruStun();
        if (!isCarriedOff && Eagle != null) Eagle.WarpWith(this);
        if (VarideControl != null) VarideControl.WarpBackOwnerJump(true);
        if (Is(IB00) && SceneObject.TryGetComponent(out KyBattleSkillFreezingArea? trail)) trail.Warp(from);
        if (SceneObject.TryGetComponent(out KyBattleSkillRoseRoad? road)) road.PauseForWarp();
        if (!Is(OA00) || isCarriedOff || !IsInOrAfterHeroAction || Vector3.Distance(from, Position) <= HatchEffectDistance) return;
        KyBattleFactory.CreateEffect($"fx_oa00_HA_start_{CostumeNo:D2}", from, Transform.Rotation, Vector3.One, selfManage: true);
    }
}
