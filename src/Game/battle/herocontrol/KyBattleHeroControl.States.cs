using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// What holds in each state of the animation, and what ends with it.
public partial class KyBattleHeroControl
{
    /// <summary>A state that the table does not know leaves the last one's rules in force.</summary>
    protected virtual void UpdateState(float dt)
    {
        int stateHash = m_hero.GetStateHash(), tagHash = m_hero.GetStateTagHash();
        bool isFirst = m_curState is null;
        KyMasterDataHeroStateRecord? state = isFirst || m_hero.TrigChangeState() ? KyMasterDataHeroState.GetById(HeroId, stateHash) : null;
        if (state is null && (isFirst || m_hero.TrigChangeStateTag())) state = KyMasterDataHeroState.GetById(HeroId, tagHash);
        if (state is null) return;

        KyMasterDataHeroMoveRecord? move = KyMasterDataHeroMove.GetById((int)MoveTypeOf(state));
        if (move is not null) ApplyMoveRecord(move);
        ApplyCameraOf(state);
        if (Rule.SpecialCarries && m_hero.IsPreSpecialAttaking() && !m_hero.IsSpecialAttaking())
        {
            IgnorePositionSyncWarp = false;
            IgnoreSpeedSync = false;
        }
        RecordState(state, move, stateHash, tagHash);
        ApplyStateRecord(state);
        if (!IsKnockedAbout && !m_hero.IsDashDamaging()) Pushes.EndTransport();
        OnStateUpdated();
        OtherTarget = null;
    }

    /// <summary>Ends what belonged to the state before; each state's handler calls it on its first frame.</summary>
    public virtual void ResetStateFlag()
    {
        Attacks.FinishAttack();
        ClearStateTriggers();
        if (!m_hero.IsDashing() && !m_hero.IsDeading() && !m_hero.IsDeadWaiting())
            Marks.ResetHideTargetUIFlag(HideTargetUIFlag.Dead | HideTargetUIFlag.Dash);
        if (IsInterrupted || m_hero.IsDowning() || KyBattleController.IsGameEnded) CancelCardsAndCapture();

        bool isInSpecial = m_hero.IsSpecialAttaking();
        bool isSeenClose = isInSpecial || m_hero.IsSpecialAttackEnding() || m_hero.IsGameWin1st() || m_hero.IsGameStartWait();
        if (!isSeenClose) m_hero.ReleaseFixedLODLevel();
        if (!isInSpecial && !m_hero.IsSpecialTrigger() && !m_hero.IsRespawning() && !IsPenetrateWall) m_hero.ResetMuteki();
        if (!KyBattleController.IsGameEnded) otherWinAnimation = false;
    }

    public void InactiveAllEffects()
    {
        if (m_heroEffect == null) return;
        foreach (var effect in m_heroEffect.Effects)
            if (effect.EffectObject != null) effect.EffectObject.SetActive(false);
    }

    private bool IsInterrupted =>
        IsKnockedAbout || m_hero.IsDashDamaging() || m_hero.IsStan() || m_hero.IsDeading() || m_hero.IsDeadWaiting();

    private void ApplyMoveRecord(KyMasterDataHeroMoveRecord move)
    {
        m_agent.Speed = OwnSpeed(move.move_max);
        m_agent.Acceleration = move.move_acc;
        m_agent.AngularSpeed = move.rot_max;
        m_hero.SetRotationSpeed(move.rot_acc, move.rot_max);
        if (move.push_pow <= 0) return;
        Vector3 direction = Transform.TransformDirection(new Vector3(move.push_x, move.push_y, move.push_z)).Normalized();
        Push(direction * move.push_pow, 0, aIsIgnorePushGuardBuff: true);
    }

    protected virtual MASTER_HERO_ID MoveTypeOf(KyMasterDataHeroStateRecord state) => (MASTER_HERO_ID)state.move_type;

    protected virtual void ApplyCameraOf(KyMasterDataHeroStateRecord state)
    {
        View.Use(View.CameraOf(state));
    }

    protected internal virtual MASTER_HERO_ID CameraTypeOf(KyMasterDataHeroStateRecord state) => (MASTER_HERO_ID)state.camera_type;

    private void RecordState(KyMasterDataHeroStateRecord state, KyMasterDataHeroMoveRecord? move, int stateHash, int tagHash)
    {
        m_prevState = m_curState;
        m_prevStateHashUpdateState = m_curStateHashUpdateState;
        m_prevStateTagHashUpdateState = m_curStateTagHashUpdateState;
        m_curState = state;
        m_curMove = move;
        m_curStateHashUpdateState = stateHash;
        m_curStateTagHashUpdateState = tagHash;
    }

    private void ApplyStateRecord(KyMasterDataHeroStateRecord state)
    {
        m_hero.HeroAnimation.TargetLookIKWeight = state.lookat_weight;
        m_hero.m_receivePushRate = state.receive_push_rate * HeroRecord.dmg_push_rate;
        m_hero.m_receivePullRate = state.receive_pull_rate * HeroRecord.dmg_pull_rate;
        m_hero.SetTargetDamageLayerWeight(state.damage_layer_weight);
        KyHeroFaceTextureController? face = m_battlePlayer.m_heroFaceTextureController;
        if (face != null) face.ResetFacial(0);
        if (state.visible_attack_area) Marks.ResetHideTargetUIFlag(HideTargetUIFlag.State);
        else Marks.SetHideTargetUIFlag(HideTargetUIFlag.State);
    }

    private void OnStateUpdated()
    {
        Rule.EnterState();
        if (!m_hero.IsSpecialAttaking()) return;
        bool hasSpecialInActs = Is(DN00) || Is(AA00) || Is(SK00) || Is(BM00);
        if (hasSpecialInActs && m_hero.IsPreSpecialAttaking()) KyBattleController.SpecialAttackStateUpdate(this, false);
    }

    private void ClearStateTriggers()
    {
        Forget(Moment.State);
        m_isResetResultPosition = false;
        m_trgRespawn = false;
    }

    private void CancelCardsAndCapture()
    {
        Cards.CancelSkill();
        if (TargetObj is KyStageLand) Targets.ClearVandrixTarget();
        Capture.Cancel();
    }

    /// <summary>
    /// A dash attack or a special that a hit has forestalled would keep cards refused. A living copy keeps it: its owner has
    /// begun it for certain.
    /// </summary>
    private void DropForestalledAttacks()
    {
        if (!IsLocalPlayer && !m_hero.IsDeading()) return;
        DashAttacks.DropAttack();
        m_hero.Resettrg_dash_attack();
        m_hero.Resettrg_special_dash_attack();
        SpecialSkill.Drop();
    }

    private void ActionTaunt(float dt)
    {
        if (m_hero.TrigChangeStateTag()) ResetStateFlag();
    }

    private void ActionWaitStartGame(float dt) => ResetStateFlag();
}
