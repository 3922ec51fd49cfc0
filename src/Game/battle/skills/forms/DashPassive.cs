using battle;

namespace Vandrix;

/// <summary>A passive that turns a long enough dash into an attack on whomever it touches.</summary>
/// <remarks>Its row's first slot holds the seconds of the dash, and how long which camera follows a touch; the others the blow.</remarks>
public abstract class DashPassive : Component, ISynchronizableHeroComponent
{
    /// <summary>A copy counts the dash itself, and takes its owner's count when they differ by more.</summary>
    private const float ChargeTolerance = 0.5f;

    protected KyBattleHeroControl m_owner = null!;
    protected float m_dashChargeTimer;

    private readonly structure.LayerPassiveState m_layerStateCache = new();
    private readonly List<float> paramsBuffer = [];
    private List<float> myParamsBuffer = [];
    private KySkillParamGrowth m_skillParamGrowth = null!;
    private Collider? m_hitCollider;

    public float DashChargeTime => m_skillParamGrowth.SkillParamLink!.skill_type1_param1_min;

    protected KyBattleHero Hero => m_owner.Hero;
    protected bool IsAreaOn => m_hitCollider != null && m_hitCollider.Enabled;
    protected bool IsCharged => m_dashChargeTimer > DashChargeTime && !Hero.IsFreezeDebuff(false);

    public void SetUp(KyBattleHeroControl owner, KySkillParamGrowth skillParamGrowth)
    {
        m_skillParamGrowth = skillParamGrowth;
        if (m_owner != null) return;
        m_owner = owner;
        Initalize();
    }

    public void PrepareSync(structure.SyncHeroInfo syncInfo) => syncInfo.layerPassiveState = m_layerStateCache;

    public virtual void ApplySync(structure.SyncHeroInfo syncInfo)
    {
        if (syncInfo.layerPassiveState is not { } told || !float.IsFinite(told.chargeTime)) return;
        if (MathF.Abs(m_dashChargeTimer - told.chargeTime) > ChargeTolerance) m_dashChargeTimer = told.chargeTime;
    }

    /// <summary>Makes what shows the area; it carries the collider.</summary>
    protected abstract SceneObject? SetUpEffects();

    protected virtual bool IsValidTarget(KyBattleObject target) => !target.IsDead() && !target.IsHide() && target.GroupId != Hero.GroupId;

    protected override void FrameStep()
    {
        if (m_owner == null) return;
        UpdateDashTimer(KyGameTimer.Game.deltaTime);
        bool isOn = IsCharged;
        if (m_owner.IsLocalPlayer)
        {
            m_layerStateCache.chargeTime = m_dashChargeTimer;
            m_layerStateCache.damageAreaEnabled = isOn;
        }
        // No record comes after the end that would tell a copy to stop.
        else if (KyBattleController.IsGameEnded) isOn &= Hero.IsDashingAll();
        if (isOn != IsAreaOn) UpdateDamageAreaEnable(isOn);
    }

    protected virtual void UpdateDashTimer(float dt)
    {
        if (Hero.IsDashingAll()) m_dashChargeTimer += dt;
        else if (m_owner.IsLocalPlayer) m_dashChargeTimer = 0;
    }

    protected virtual void UpdateDamageAreaEnable(bool enable)
    {
        if (m_hitCollider == null) return;
        m_hitCollider.Enabled = enable;
        m_hitCollider.SceneObject.SetActive(enable);
    }

    /// <summary>Every client that sees the touch sends both attacks; each counts where its receiver is run.</summary>
    protected virtual void HitEnemy(KyBattleHeroControl target)
    {
        Vector3 from = Transform.Position, to = target.Transform.Position;
        var attack = new AttackParam { owner = Hero, sender = Hero, from_pos = from, to_pos = to };
        if (target.IsLocalPlayer)
        {
            attack.hit_pos = to;
            AttackParam blow = attack with { attr = ATK_ATTR.DASH | ATK_ATTR.DAMAGE_SKILL, param = paramsBuffer };
            List<float>? unused = [];
            blow.power = KyBattleUtility.CalcSkillPower(
                m_owner.BattlePlayer, m_skillParamGrowth.SkillParamLink, m_skillParamGrowth, 1, ref unused, blow.attr);
            KyBattleController.NotifyAttack(m_owner, target.Hero, ref blow, null);
        }
        AttackParam view = attack with { attr = ATK_ATTR.HERO_ACTION, param = myParamsBuffer };
        KyBattleController.NotifyAttack(m_owner, Hero, ref view, null);
    }

    private void Initalize()
    {
        m_owner.Equipment.Synchronize(this);
        KySkillParamGrowth skill = m_skillParamGrowth;
        KyMasterDataCardSkillRecord record = skill.SkillParamLink!;
        paramsBuffer.AddEffect(skill.EffectAt(1));
        paramsBuffer.AddEffect(skill.EffectAt(2));
        paramsBuffer.Add(record.id);
        myParamsBuffer = EffectList.Of(MASTER_CARD_ID.SKILL_CAMERA_OVERRIDE, record.id, skill.Skill01Param03, skill.Skill01Param04);

        SceneObject? area = SetUpEffects();
        if (area == null) return;
        area.DressFor(m_owner);
        area.SendTeamColor((EGroupId)Hero.GroupColorId, m_owner.UserId);        // in a lounge the hero can change its colour
        area.SetActive(false);
        if (record.area_shape == (int)MASTER_HERO_ID.AREA_CIRCLE) area.AddComponent<SphereCollider>().Radius = skill.AreaRange;
        m_hitCollider = area.GetComponent<Collider>();
        if (m_hitCollider == null) return;
        m_hitCollider.IsTrigger = true;
        m_hitCollider.Enabled = false;
        area.Layer = LayerId.Attack;
        area.AddComponent<DashDamageArea>().SetUp(this);
    }

    private sealed class DashDamageArea : KyBattleSkillFieldBase<KyBattleObject, bool>
    {
        private DashPassive m_parentClass = null!;

        public void SetUp(DashPassive parentClass) => m_parentClass = parentClass;

        protected override bool IsValidTarget(KyBattleObject targetObject) => m_parentClass.IsValidTarget(targetObject);

        protected override void OnObjectEnter(ObjectWrapper targetObjectWrapper)
        {
            KyBattleHeroControl? hero = KyBattleUtility.ControlOf(targetObjectWrapper.TargetObject);
            if (hero != null) m_parentClass.HitEnemy(hero);
        }
    }
}
