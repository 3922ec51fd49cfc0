using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Belts, jets and warps.
public partial class KyBattleHeroControl
{
    /// <summary>Who warps further shakes off those who attack it.</summary>
    private const float EscapeDistance = 1.5f;

    private const float HatchEffectDistance = 15;

    /// <summary>Every teleport of a hero goes through here.</summary>
    /// <param name="isResetMove">the hero arrives standing, free of pushes and pulls</param>
    public void Warp(Vector3 aPos, bool updateTargetPosition, bool isResetMove)
    {
        if (m_hero.IsFallDeathDebuff || !IsFinite(aPos)) return;
        Vector3 from = Position;
        aPos = InsideFence(aPos);
        PlaceBodyAndAgent(aPos);
        if (TargetObj != null || updateTargetPosition) Targets.MoveTo(aPos);
        m_remotePosOriginal = m_remotePos = aPos;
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
        if (!Areas.IsInJet) return;
        if (Is(AT_CG00) && m_hero.IsHeroActionAfter())
        {
            move.Y = MathF.Min(0, move.Y);
            return;
        }
        Areas.LiftByJets(ref move, dt);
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
