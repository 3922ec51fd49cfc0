namespace Vandrix;

// The order of a step of movement, and the doors to what takes part in it.
public partial class KyBattleHeroControl
{
    /// <summary>Who warps further shakes off those who attack it.</summary>
    private const float EscapeDistance = 1.5f;

    // Stick and dash
    public Vector3 DashDir { get => Walk.DashDir; set => Walk.SyncDashDirection(value); }
    public bool CanHide => m_hero.IsDashingAll() && Dash.CheckHidingThreshold();

    // What touches and moves the hero
    public bool IsCatchWall => Walls.IsCatchWall;
    public KyBattleObject? EnteredCapturingLand => Areas.CapturingLand;
    public bool IsOnBeltConveyor { get => Belts.IsRiding; set => Belts.SyncRiding(value); }
    public Vector3 PreBeltConveyorSpeed => Belts.Speed;
    public bool IgnoreDischarge { get => Parting.IsIgnored; set => Parting.Ignore(value); }
    public bool CanPull => Pushes.CanPull;
    public bool CanPush => Pushes.CanPush;
    public Action<bool>? OnPushFromDamageCallback
    {
        get => Pushes.OnPushFromDamageCallback;
        set => Pushes.TellOfBlows(value);
    }

    public bool IsPenetrateWall { get; set; }
    public bool IsAreaWarp => Track.IsAreaWarp;
    public GrounderIk? Grounder => Feet.Grounder;

    // Between owner and copies
    public bool IsNeedSyncNow => Track.IsNeedSyncNow;
    public bool IsRemoteJump { get => Copy.IsRemoteJump; set => Copy.SyncJump(value); }
    public bool IsUnderFloor => Copy.IsUnderFloor;
    public Vector3 RemoteSpeed => Copy.RemoteSpeed;
    public float RemoteElapsedTime => Copy.RemoteElapsedTime;
    public bool IgnorePositionSync { get => Copy.IgnorePositionSync; set => Copy.GoOwnWay(value); }
    public bool IgnorePositionSyncWarp { get => Copy.IgnorePositionSyncWarp; set => Copy.RefuseWarps(value); }

    /// <inheritdoc cref="PushWork"/>
    public void Push(
        Vector3 aPush, float aPushTime, bool aIsGuarded = false, bool aIsIgnoreState = false, bool aIsOverride = false,
        bool aIsIgnorePushGuardBuff = false, Func<bool>? isResetTimer = null) =>
        Pushes.Push(new PushWork(aPush, aPushTime, aIsIgnoreState, aIsGuarded, aIsOverride, aIsIgnorePushGuardBuff, isResetTimer));

    public void PushFromDamage(Vector3 aPush, float aPushTime, bool aIsGuarded, bool aIsIgnoreState) =>
        Pushes.PushFromDamage(new PushWork(aPush, aPushTime, aIsIgnoreState, aIsGuarded, false, false, null));

    public void OverWritePush(Vector3 velocity) => Pushes.OverWritePush(velocity);
    public void SetPushSpeedOverride(Vector3 speed) => Pushes.SetPushSpeedOverride(speed);
    public void Pull(Vector3 aPull, PULL_PRIORITY aPriority, float interRatio = 1) => Pushes.Pull(aPull, aPriority, interRatio);
    public void CancelPull(bool ignorePush) => Pushes.CancelPull(ignorePush);
    public void AddSelfBeltConveyorList(KyBeltConveyor? bc) => Belts.Touch(bc);
    public void CancelBeltConveyor() => Belts.Cancel();
    public bool IsInArea(KyBattleBuffDebuffArea aArea) => Areas.IsIn(aArea);
    public void LeaveAllBuffDebuffArea() => Areas.LeaveBuffs();
    public void DisposeMaxStep() => Feet.DisposeMaxStep();
    public bool CheckDashAttackThreshhold() => Dash.CheckDashAttackThreshhold();
    public void SetDestination(Vector3 target) => Agent.SetDestination(target);
    public bool IsRemoteControlled() => Agent.IsRemoteControlled();
    public void SetNeedSyncNow() => Track.SetNeedSyncNow();
    public void ResetNeedSyncNowFlag() => Track.ResetNeedSyncNowFlag();
    public virtual void SetRemotePos(Vector3 aPos, Vector3 aSpeed, float remoteElapsedTime) =>
        Copy.SetRemotePos(aPos, aSpeed, remoteElapsedTime);
    public void SetRemoteRot(float aRotY) => Copy.SetRemoteRot(aRotY);
    public void ResetRemoteRotYDelta() => Copy.ResetRemoteRotYDelta();
    public void SetSyncCatchWall(bool aIsCatchWall) => Copy.SetSyncCatchWall(aIsCatchWall);
    public void SyncUnderFloor(bool aIsUnderFloor) => Copy.SyncUnderFloor(aIsUnderFloor);

    /// <summary>Every teleport of a hero goes through here.</summary>
    /// <param name="isResetMove">the hero arrives standing, free of pushes and pulls</param>
    public void Warp(Vector3 aPos, bool updateTargetPosition, bool isResetMove)
    {
        if (m_hero.IsFallDeathDebuff || !IsFinite(aPos)) return;
        Vector3 from = Position;
        aPos = Fence.FindPlace(aPos);
        PlaceBodyAndAgent(aPos);
        if (TargetObj != null || updateTargetPosition) Targets.MoveTo(aPos);
        Copy.Expect(aPos);
        if (isResetMove) Pushes.Stop();
        if (Vector3.Distance(from, aPos) > EscapeDistance) KyBattleController.RemoveAllPlayerAttackTarget(m_hero);
        Belts.Cancel();
        Areas.LeaveJets();
        WarpBelongings(from);
    }

    public void Warp(Vector3 aPos, Quaternion aRot, bool updateTargetPosition)
    {
        Warp(aPos, updateTargetPosition, isResetMove: true);
        m_hero.SetRotation(aRot);
        ResetRemoteRotYDelta();
    }

    public bool CanAreaWarp() =>
        !m_hero.IsVuvudiruStun() && !m_hero.IsTeleporting() && !m_hero.IsFallDeathDebuff && !Rule.IsIn(Rule.ShunsWarps);

    public void AreaWarp(int DestinationId)
    {
        KyStageWarpArea? area = KyBattleController.GetWarpArea(DestinationId);
        if (area == null || !area.OnEnter(m_hero.SceneObject)) return;
        if (Pushes.IsPulling) CancelPull(ignorePush: true);         // it would drag the hero back across the stage
        Warp(area.Transform.Position, updateTargetPosition: false, isResetMove: false);
        RestartTrail();
        if (IsLocalPlayer) Track.NoteAreaWarp();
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

    internal void PlaceBodyAndAgent(Vector3 place)
    {
        m_agent.Warp(place);
        m_hero.Warp(place);
    }

    protected internal virtual float BrakeOf(KyMasterDataHeroMoveRecord move) => move.move_brake;
    protected virtual Vector3 UpdateMoveAir(float dt) => Walk.UpdateMoveAir(dt);

    protected virtual void MoveJet(ref Vector3 move, float dt)
    {
        if (!Areas.IsInJet) return;
        if (Rule.IsIn(Rule.ShunsJets)) move.Y = MathF.Min(0, move.Y);
        else Areas.LiftByJets(ref move, dt);
    }

    /// <summary>A velocity for the body, and a slide that is added to its place.</summary>
    protected void UpdateMove(float dt)
    {
        if (Hindrances.IsPinnedDown) return;
        Vector3 start = Copy.ExpectedPlace, move = Vector3.Zero, slide = Vector3.Zero;
        bool isIgnoreSlide = false, isSliding = false;
        Agent.BeginStep();
        if (Pushes.KeepsPulling()) slide = Pushes.UpdateMovePulling(dt);
        else if (Walk.UpdateMoveUnique(dt, out move, out isIgnoreSlide, out slide)) isSliding = slide.LengthSquared() > 1e-6f;
        else if (!m_hero.IsGround() && !m_hero.IgnoreGravity) move = UpdateMoveAir(dt);
        else move = Agent.TakeOver() ? Agent.UpdateAgentMoveGround(dt) : Walk.UpdateMoveGround(dt);
        MoveJet(ref move, dt);
        if (move != Vector3.Zero && !IsLocalPlayer) Copy.StopAtStage(start);

        bool isInWall = Walls.Follow(ref move, dt);
        Parting.Move(ref move, dt);
        if (!isIgnoreSlide)
        {
            Belts.Move(ref slide);
            isSliding |= Pushes.MoveSlide(ref slide, dt);
        }
        if (slide != Vector3.Zero) slide = Fence.StayInside(slide);
        m_hero.SetMove(move);

        Copy.Follow(dt, isInWall, ref move, ref slide);
        isSliding |= Belts.IsRiding || Pushes.IsPulling || Copy.IsDrawn;
        m_hero.SetRigidBodyInterpolation(!isSliding);
        if (isSliding) ApplySlide(slide);
        Pushes.ApplyOverwritten();
    }

    private void ApplySlide(Vector3 slide)
    {
        m_hero.AddMove(ref slide);
        Agent.Move(slide);
        Copy.Slide(slide);
    }

    /// <summary>The frame of a hero that is in no state with a handler of its own.</summary>
    protected void ActionMove(float dt)
    {
        if (m_hero.TrigChangeStateTag())
        {
            ResetStateFlag();
            if (m_hero.IsDashing()) DashAttacks.DropAttack();
            if (m_hero.IsDashing() && !CheckDashAttackThreshhold()) Marks.SetHideTargetUIFlag(HideTargetUIFlag.Dash);
        }
        SetDestination(TargetPos);
        Dash.Update(dt);
        Neighbour.Search();
    }

    private void WarpBelongings(Vector3 from)
    {
        Companions.Tell(static companion => companion.WarpAlong());
        if (SceneObject.TryGetComponent(out KyBattleSkillFreezingArea? trail)) trail.Warp(from);
        if (SceneObject.TryGetComponent(out KyBattleSkillRoseRoad? road)) road.PauseForWarp();
        Rule.Warp(from);
    }
}
