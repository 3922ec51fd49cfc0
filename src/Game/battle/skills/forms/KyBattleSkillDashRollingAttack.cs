namespace Vandrix;

/// <summary>Rolls a hero who dashes for long into a ball that runs enemies over.</summary>
public sealed class KyBattleSkillDashRollingAttack : DashPassive
{
    private const float DASH_COLLIDER_RADIUS_RATIO = 1.5f;
    private const string HiddenBone = "Character1_Hips";

    private SceneObject? m_crackEffect;
    private ParticleSystem[] m_crackParticleSystems = [];
    private bool m_isEmittingCrack, m_isDashing;
    private int m_seId = KyAudioManager.NoSe;
    private float m_collider_radius_base;

    /// <summary>The seconds that the ball has rolled in the last dash; the dash attack grows with them.</summary>
    public float DashDuration { get; private set; }

    public void ResetDuration() => DashDuration = 0;

    public override void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        base.ApplySync(syncInfo);
        if (syncInfo.layerPassiveState is { damageAreaEnabled: false, chargeTime: < float.Epsilon }) m_dashChargeTimer = 0;
    }

    protected override SceneObject? SetUpEffects()
    {
        m_collider_radius_base = m_owner.GetColliderDamageRadius();
        Transform? model = SkillFx.BodyOf(Hero).Parent;
        m_crackEffect = SkillFx.Under(model, "fx_db00_action_02");
        if (m_crackEffect != null) m_crackParticleSystems = m_crackEffect.GetComponentsInChildren<ParticleSystem>();
        if (m_crackEffect != null) m_crackEffect.SetActive(false);
        string ball = $"fx_db00_action_01_{m_owner.CostumeNo:D2}";
        return SkillFx.Under(model, KyBattleFactory.IsEffectTemplateContains(ball) ? ball : "fx_db00_action_01_00");
    }

    protected override bool IsValidTarget(KyBattleObject target)
    {
        bool isReelingIn = KyHeroActionMoveToWallSmokePullAttack.IsCarriedOutBy(KyBattleUtility.ControlOf(target));
        return base.IsValidTarget(target) && (!isReelingIn || Hero.IsDashing());
    }

    protected override void FrameStep()
    {
        base.FrameStep();
        if (m_owner != null) UpdateCrackEffect();
    }

    protected override void DisablingStep() => KyAudioManager.StopSeById(m_seId);

    protected override void UpdateDashTimer(float dt)
    {
        bool wasDashing = m_isDashing;
        m_isDashing = Hero.IsDashingAll();
        if (m_isDashing && !wasDashing) DashDuration = 0;
        base.UpdateDashTimer(dt);
        if (IsCharged) DashDuration += dt;
    }

    protected override void UpdateDamageAreaEnable(bool enable)
    {
        base.UpdateDamageAreaEnable(enable);
        Hero.HeroAnimation.SetBoneScale(HiddenBone, IsAreaOn ? Vector3.Zero : Vector3.One);
        m_owner.SetColliderDamageRadius(m_collider_radius_base * (IsAreaOn ? DASH_COLLIDER_RADIUS_RATIO : 1));
    }

    protected override void HitEnemy(KyBattleHeroControl target)
    {
        Vector3 way = target.Transform.Position - Transform.Position;
        bool isBehindWall = Physics.RayCast(Transform.Position + Vector3.UnitY, way.Normalized(), out _, way.Length(),
            LayerFlag.DefaultAndStageCollider, TriggerHits.Ignore);
        if (!isBehindWall) base.HitEnemy(target);
    }

    private void UpdateCrackEffect()
    {
        if (m_crackEffect == null) return;
        bool isEmitting = IsAreaOn && Hero.IsGround();
        if (isEmitting && !m_isEmittingCrack) StartCrack(m_crackEffect);
        else if (!isEmitting && m_isEmittingCrack) StopCrack();
        m_isEmittingCrack = isEmitting;
        if (m_crackEffect.ActiveSelf && !IsAreaOn && (Hero.IsSpecialAttackEnding() || _isCrackParticleSystemStopped()))
            m_crackEffect.SetActive(false);
    }

    private void StartCrack(SceneObject crack)
    {
        crack.SetActive(true);
        foreach (ParticleSystem particles in m_crackParticleSystems) particles.Play();
        m_seId = KyAudioManager.PlaySe3D("se_db00_action_original01_loop", Transform.Position, isLoop: true, aBase: Transform);
    }

    private void StopCrack()
    {
        foreach (ParticleSystem particles in m_crackParticleSystems) particles.Stop();
        KyAudioManager.StopSeById(m_seId);
        m_seId = KyAudioManager.NoSe;
        if (Hero.IsDashJump() || Hero.IsDashAir()) KyAudioManager.PlaySe3D("se_db00_dash_jump01", Transform.Position);
    }

    private bool _isCrackParticleSystemStopped() => Array.TrueForAll(m_crackParticleSystems, static particles => particles.IsStopped);
}
