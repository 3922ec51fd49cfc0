namespace Vandrix;

// What ends with a state of the animation.
public partial class KyBattleHeroControl
{
    /// <summary>Ends what belonged to the state before; each state's handler calls it on its first frame.</summary>
    public virtual void ResetStateFlag()
    {
        Attacks.FinishAttack();
        Forget(Moment.State);
        if (!m_hero.IsDashing() && !m_hero.IsDeading() && !m_hero.IsDeadWaiting())
            Marks.ResetHideTargetUIFlag(HideTargetUIFlag.Dead | HideTargetUIFlag.Dash);
        if (IsInterrupted || m_hero.IsDowning() || KyBattleController.IsGameEnded) CancelCardsAndCapture();

        bool isInSpecial = m_hero.IsSpecialAttaking();
        bool isSeenClose = isInSpecial || m_hero.IsSpecialAttackEnding() || m_hero.IsGameWin1st() || m_hero.IsGameStartWait();
        if (!isSeenClose) m_hero.ReleaseFixedLODLevel();
        if (!isInSpecial && !m_hero.IsSpecialTrigger() && !m_hero.IsRespawning() && !IsPenetrateWall) m_hero.ResetMuteki();
    }

    public void InactiveAllEffects()
    {
        var own = GetComponent<KyBattleFxUniqueHeroEffect>();
        if (own == null) return;
        foreach (var effect in own.Effects)
            if (effect.EffectObject != null) effect.EffectObject.SetActive(false);
    }

    private bool IsInterrupted =>
        IsKnockedAbout || m_hero.IsDashDamaging() || m_hero.IsStan() || m_hero.IsDeading() || m_hero.IsDeadWaiting();

    protected internal virtual MASTER_HERO_ID MoveTypeOf(KyMasterDataHeroStateRecord state) => (MASTER_HERO_ID)state.move_type;

    protected internal virtual void ApplyCameraOf(KyMasterDataHeroStateRecord state) => View.Use(View.CameraOf(state));

    protected internal virtual MASTER_HERO_ID CameraTypeOf(KyMasterDataHeroStateRecord state) => (MASTER_HERO_ID)state.camera_type;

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
