namespace Vandrix;

/// <summary>Holds a beam that drains the gauge. Once that has run dry, only a new hold starts the beam again.</summary>
public sealed partial class KyHeroActionContinueGeroBeam(KySkillParamGrowth growth) : KyHeroAction, ISynchronizableHeroComponent
{
    private const string MuzzleBoneName = "R_wep_eff";

    /// <summary>Seconds into the hold at which the beam begins, and at which it may hit.</summary>
    private const float chargeDelayTime = 0.15f, collisionDelay = 0.5f;

    /// <summary>In degrees: so much the aim may change before the copies must hear of it at once.</summary>
    private const float angleDiffToSync = 5;

    private readonly structure.DeviverHAParam syncParam = new();
    private readonly KyHeroActionContinueGeroBeamWork m_work = new();
    private KyBattleSkillGeroBeamBulletManager bulletsManager = null!;
    private Transform rifleTrans = null!;
    private float currentChargeTime, lastTargetAngle;
    private bool isEmpty, isShooting, isCanceled;

    /// <summary>On a copy: the owner's last record has told of no beam.</summary>
    private bool m_isHeldBack;

    public KySkillParamGrowth SkillParam { get; set; } = growth;
    public float DamageRate => SkillParam.Skill01Param01;
    public float CostPerSecond => SkillParam.Skill01Param02;
    public float HitInterval => SkillParam.Skill01Param03;
    public float BulletSpeed => SkillParam.Skill01Param04;
    public Vector3 EffectScale => new(SkillParam.Skill02Param01, SkillParam.Skill02Param02, SkillParam.Skill02Param03);
    public float Range => SkillParam.Skill02Param04;

    public KyBattleHeroControl HeroControl => heroControl;
    public Transform RifleTrans => rifleTrans;
    public bool IsShooting => isShooting;
    public override bool IsChargeComplete => currentChargeTime >= chargeDelayTime;
    public bool IsCollisionEnable => currentChargeTime >= collisionDelay;
    public bool HasSkillGauge => heroControl.BattlePlayer.m_battlePlayerSkillGauge.CurrentValue > CostPerSecond;

    private bool IsInBeamState => Hero.IsNameHeroAction() || Hero.IsHeroActionAfter();

    public override void Initialize()
    {
        Transform? muzzle = Hero.Transform.FindDeepChild(MuzzleBoneName);
        rifleTrans = muzzle != null ? muzzle : Hero.Transform;
        bulletsManager = heroControl.SceneObject.GetOrAddComponent<KyBattleSkillGeroBeamBulletManager>();
        bulletsManager.Initialize(this);
        heroControl.Equipment.Synchronize(this);
    }

    /// <summary>A copy learns late of what has broken its owner's hold, but its beam stops with its clip.</summary>
    public override void Update(float elapsedTime)
    {
        base.Update(elapsedTime);
        if (!IsInBeamState || Hero.IsFreezeDebuff(false)) StopShooting();
    }

    public override void Dispose()
    {
        base.Dispose();
        heroControl.Equipment.Unsynchronize(this);
    }

    /// <summary>The copy takes up the hold, and shoots a beam of its own.</summary>
    public override void SendSkillForSync(Vector3 position, Vector3 to, float attackRate, int attribute, int targetId, int targetType)
    {
        if (heroControl.IsLocalPlayer) return;

        heroControl.SetHeroActionEnabled(true);
        Hero.HeroAction(true);
    }

    public void PrepareSync(structure.SyncHeroInfo syncInfo)
    {
        syncParam.id = Hero.Id;
        syncParam.isActive = isShooting && !lazyDisabled;
        syncInfo.deviverHAParam = syncParam;
    }

    public void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (heroControl.IsLocalPlayer || syncInfo.deviverHAParam is not { } told || told.id != Hero.Id || !Hero.IsHeroAction()) return;

        if (float.IsFinite(syncInfo.rotY)) Hero.SetRotation(syncInfo.rotY);
        m_isHeldBack = !told.isActive && (isShooting || m_isHeldBack);
        if (m_isHeldBack) StopShooting();
    }

    protected override void StartInternal()
    {
        CountUse();

        // The camera is the aim of the person who steers, not that of the computer players on the same machine.
        if (IsManual && !heroControl.IsEnableAI) Hero.SetRotation(KyBattleController.GetBattleCameraTargetRotation().ToEuler().Y);
        isEmpty = isCanceled = m_isHeldBack = false;
        currentChargeTime = 0;
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        if (!IsInBeamState) return;

        if (IsChargeComplete && HasSkillGauge)
        {
            if (!isShooting && !isEmpty && !isCanceled && !m_isHeldBack) StartShooting();
            if (isShooting && IsMuzzleInWall()) SetLazyDisableEffects();
            else if (isShooting) SetLazyEnableEffects();
            UseSkillGauge(elapsedTime);
        }
        currentChargeTime += elapsedTime;
        SetSyncImmidiatelyFlagIfNeed();
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        CancelInternal();
        Hero.HeroAction(false);
    }

    protected override void CancelInternal()
    {
        StopShooting();
        isCanceled = true;
    }

    protected override void SendSkillInternal(float attackRate, int attribute)
    {
        if (heroControl.IsLocalPlayer && heroControl.IsHeroActionEnabled) TellCopies(Position, Vector3.Zero, attackRate, attribute);
    }

    private void StartShooting()
    {
        SetActiveTrailBeam(true);
        SetActivePlazmaFx(true);
        Hero.m_heroActionWorks.Add(m_work);
        isShooting = true;
    }

    private void StopShooting()
    {
        if (!isShooting) return;

        isShooting = false;
        Hero.m_heroActionWorks.Remove(m_work);
        SetActiveTrailBeam(false);
        SetActivePlazmaFx(false);
    }

    private bool IsMuzzleInWall()
    {
        Vector3 way = rifleTrans.Position - Position;
        return Physics.RayCast(Position, way.Normalized(), out _, way.Length(), LayerFlag.BG | LayerFlag.LandObj, TriggerHits.Ignore);
    }

    private void UseSkillGauge(float dt)
    {
        heroControl.BattlePlayer.AddSkillGaugeFixed(-CostPerSecond * dt, ratio: 1, ignoreMedal: true);
        if (HasSkillGauge || isEmpty) return;

        SetActiveEmptyFx(true);
        CancelInternal();
        isEmpty = true;
    }

    private void SetSyncImmidiatelyFlagIfNeed()
    {
        float angle = Maths.Angle(heroControl.DashDir, heroControl.MoveDir);
        if (MathF.Abs(lastTargetAngle - angle) >= angleDiffToSync)
        {
            heroControl.SetNeedSyncNow();
            lastTargetAngle = angle;
        }
        else heroControl.ResetNeedSyncNowFlag();
    }
}
