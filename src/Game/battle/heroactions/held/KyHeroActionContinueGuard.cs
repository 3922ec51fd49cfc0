namespace Vandrix;

/// <summary>Shelters those in range: they take a share of the damage only, and stay on their feet.</summary>
public sealed class KyHeroActionContinueGuard(float damageRatio) : LendingAction(new KyHeroActionGuardWork(damageRatio))
{
    /// <summary>Called whenever the shelter has gone up.</summary>
    public Action? onStart;

    private SceneObject? m_barrier;
    private KyBattleFxScaleChangeForScript[] battleFxScaleChanges = [];
    private KyBattleFxInOutEffect[] battleFxObjects = [];

    public override void Initialize()
    {
        m_barrier = SkillFx.Under(SkillFx.BodyOf(Hero), "fx_jt00_barrier_02");
        if (m_barrier == null) return;
        KyBattleUtility.AdaptTeamColor(m_barrier, Hero.GroupColorId);
        battleFxScaleChanges = m_barrier.GetComponentsInChildren<KyBattleFxScaleChangeForScript>(includeInactive: true);
        battleFxObjects = m_barrier.GetComponentsInChildren<KyBattleFxInOutEffect>(includeInactive: true);
        foreach (KyBattleFxScaleChangeForScript part in battleFxScaleChanges)
        {
            part.SetCurrentTime(0);
            part.SceneObject.SetActive(false);
        }
        foreach (KyBattleFxInOutEffect part in battleFxObjects)
        {
            part.SetCurrentTime(0, true);
            part.SceneObject.SetActive(false);
            part.InactivateInsteadDestroyWhenOut = true;
            part.PlayInWhenEnabled = false;
        }
    }

    public override void Dispose()
    {
        EngineObject.Destroy(m_barrier);
        base.Dispose();
    }

    protected override void StartInternal()
    {
        base.StartInternal();
        FxScaleForward();
        onStart?.Invoke();
    }

    protected override void CancelInternal()
    {
        base.CancelInternal();
        FxScaleBackward();
    }

    private void FxScaleForward()
    {
        foreach (KyBattleFxScaleChangeForScript part in battleFxScaleChanges) part.Forward(false);
        foreach (KyBattleFxInOutEffect part in battleFxObjects) part.PlayIn(false);
    }

    private void FxScaleBackward()
    {
        foreach (KyBattleFxScaleChangeForScript part in battleFxScaleChanges) part.Backward(false);
        foreach (KyBattleFxInOutEffect part in battleFxObjects) part.PlayOut(false, 0, false);
    }
}
