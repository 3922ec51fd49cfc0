/*
 * Makes a hero's control ready for a match, in steps that lean on one another. The marks on the
 * ground come out of a shared template, or TakeOver carries them over together with the colliders
 * and tuning values of the control that is replaced. SetBattlePlayer then links player and hero
 * and sizes the search area, so the attack collider must be set by then. Initialize comes after
 * that: it starts the hero's parts one by one and reads group, life and card data that belong to
 * the linked player and hero.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// From the bare template to a hero that is ready for the match.
public partial class KyBattleHeroControl
{
    /// <summary>Takes the marks on the ground out of a copy of the template that all heroes share.</summary>
    public virtual void InitializeBeforeSetPlayer(SceneObject? commonContainerPrefab, int heroId, int costumeNo)
    {
        if (commonContainerPrefab == null) return;
        // What is kept gets a new parent before the copy is destroyed, since whatever still hangs
        // below the container goes with it.
        SceneObject container = Copy(commonContainerPrefab);
        KyBattleHeroTargetUI? marker = container.GetComponentInChildren<KyBattleHeroTargetUI>(includeInactive: true);
        if (marker != null)
        {
            marker.Initialize(m_hero, heroId, costumeNo, isScalingShadow: Rule.BecomesGiant);
            marker.SetPivot(m_hero);
            m_targetUi = marker;
        }
        Transform? area = container.Transform.Find("Area");
        // The area lies 0.02 above the hero's origin. A template without an "Area" is accepted and
        // leaves the hero without one.
        if (area != null) PutBelowBody(area, new Vector3(0, 0.02f, 0));
        Destroy(container);
    }

    /// <summary>For a control that takes the place of the one in a hero's template: what that was set to counts for it too.</summary>
    internal void TakeOver(KyBattleHeroControl template)
    {
        // Plain assignments: this control then works with the very colliders and marks of the
        // template's control, not with duplicates. A new setting that lives on the template needs
        // a line here, or a replacing control keeps its default.
        m_agent = template.m_agent;
        m_colliderDamage = template.m_colliderDamage;
        m_colliderAttack = template.m_colliderAttack;
        m_dischargeArea = template.m_dischargeArea;
        m_targetUi = template.m_targetUi;
        m_dischargePower = template.m_dischargePower;
        m_attackAreaOffsetRate = template.m_attackAreaOffsetRate;
        m_ignoreAgentDist = template.m_ignoreAgentDist;
        m_stopDistanceAtFriendLand = template.m_stopDistanceAtFriendLand;
        m_stopDistanceAtHero = template.m_stopDistanceAtHero;
    }

    public void SetBattlePlayer(KyBattlePlayer aBattlePlayer)
    {
        m_battlePlayer = aBattlePlayer;
        aBattlePlayer.LinkHeroControl(this);
        // The player must have its info linked already; the "!" only quiets the compiler and
        // checks nothing.
        m_hero.SetPlayerInfo(aBattlePlayer.m_playerInfoLink!);
        m_hero.SetBattleParam(HeroReal.TotalLife);
        m_effect.SetupInfo(this, (EGroupId)m_hero.GroupId, isSubHero: false);
        var (radius, offset) = GetAttackRangeInfo();
        // Sets ring and collider straight to the attack range, so that the easing in
        // HeroMarks.UpdateTargetUI starts from the right size.
        Marks.SetSearchArea(radius, offset, 1);
    }

    public virtual void Initialize()
    {
        Equipment.InitializeSpecialSkill();
        Dash.TakePassive(HeroReal.HeroPassiveParamGrowth);
        InitializeHeroAction();
        Equipment.InitializeGuardEffectComponent();
        Buffs.InitializeBuffDebuffSubscriptions();
        Freeze.Watch();
        // Reaches only components that are on the hero at this moment; one that a later step adds
        // is not initialized by it.
        InitializeLateComponents();
        // Slot 0 gives the base number of this hero. Group 1 and player index 2 make 1,000,000 +
        // 20,000,000 = 21,000,000, and slot 3 would add 300,000. Numbers of different heroes and
        // slots stay apart as long as slot and group are below 10.
        Numbers.Begin(SkillRangeLimiterId(0));
        Equipment.InitializeComponentsUsedInCardSkills();
        Equipment.InitializeActionPacketHandlers();
        InitializePreciseCollider();
        InitializeDisableColliderReason();
        m_custom.LazyInitialize();
    }

    /// <summary>Whether a card shows and hides its effect by itself.</summary>
    public static bool IsSelfManageEffect(KySkillParamGrowth? skillParamGrowth)
    {
        if (skillParamGrowth?.SkillParamLink is not { } record) return false;
        // The card's own id decides, or else either of its first two skill types, so a new card
        // with one of those types counts without being listed by id.
        return (MASTER_CARD_ID)record.id is CS_FALLEN_ANGEL_WING or CS_SNOWMAN or CS_CHERRYPIE or CS_GRANAT or CS_SUMMON_DOT_MONSTER
                or CS_DREAM_STORY or CS_ONIGIRI or CS_PIANO or CS_FIREWORKS or CS_SUPER_HUGE or CS_MAGICAL_GIRL_GEEK
            || (MASTER_CARD_ID)record.skill_type1 is SKILL_SET_ROLE_SYMBOL or SKILL_SET_MINI_WALL
            || (MASTER_CARD_ID)record.skill_type2 is SKILL_SET_ROLE_SYMBOL or SKILL_SET_MINI_WALL;
    }

    public bool IsNeedGuardEffect(KyBattleObjectBuffDebuff? work) =>
        work is not null && IsNeedGuardEffect(work.ParamLink, work.AffectType);

    /// <inheritdoc cref="HeroEquipment.IsNeedGuardEffect"/>
    public bool IsNeedGuardEffect(KySkillParamGrowth? skillParamGrowth, int affectType) =>
        Equipment.IsNeedGuardEffect(skillParamGrowth, affectType);

    /// <summary>The number under which the placed objects of one card of this hero are counted.</summary>
    public int SkillRangeLimiterId(int slotNo) => slotNo * 100_000 + m_hero.GroupId * 1_000_000 + PlayerIndex * 10_000_000;

    /// <summary>A sprinter's button dashes, so it has no actions.</summary>
    protected void InitializeHeroAction()
    {
        // Actions that are set already stay, which makes a second call harmless to them.
        if (HeroActions is not null) return;
        SetHeroAction(HeroRecord.hero_type == (int)MASTER_HERO_ID.HERO_SPRINTER ? [] : KyHeroAction.Create(this));
    }

    protected void InitializeLateComponents()
    {
        foreach (KyBattleFxUniqueHeroEffect effect in GetComponentsInChildren<KyBattleFxUniqueHeroEffect>()) effect.OwnerUserId = UserId;
        // The effects above have their owner by now, so a component may rely on that while it
        // initializes.
        foreach (IHeroComponent component in GetComponentsInChildren<IHeroComponent>()) component.Initialize(HeroId, CostumeNo);
        foreach (KyHeroApplyTeamColor colour in GetComponentsInChildren<KyHeroApplyTeamColor>())
        {
            colour.OwnerUserId = UserId;
            colour.SetTeamColor((EGroupId)m_hero.GroupId);
        }
    }

    /// <summary>A trigger as slim as the model, for what is aimed exactly.</summary>
    protected void InitializePreciseCollider()
    {
        // Without hero parameters there are no measures for the capsule, and a second call must
        // not add a second one.
        if (m_heroParam == null || PreciseColliderWrapper != null) return;
        var holder = new SceneObject("PreciseCollider") { Layer = LayerId.Hero };
        PutBelowBody(holder.Transform, Vector3.Zero);
        CapsuleCollider capsule = holder.AddComponent<CapsuleCollider>();
        capsule.IsTrigger = true;
        capsule.Direction = 1;
        capsule.Height = m_heroParam.PreciseColliderHeight;
        // Raised by half its height, so that it stands on the hero's origin instead of being
        // centred there: a height of 1.8 puts the centre at 0.9.
        capsule.Center = new Vector3(0, capsule.Height / 2, 0);
        capsule.Radius = m_heroParam.PreciseColliderRadius;
        PreciseColliderWrapper = holder.AddComponent<KyBattleHeroPreciseColliderWrapper>();
        PreciseColliderWrapper.HeroControl = this;
    }

    /// <summary>
    /// Passes on the collider as it is now, so m_colliderDamage has to be set, for instance by
    /// TakeOver, before this runs.
    /// </summary>
    protected void InitializeDisableColliderReason() => m_disabeleColliderReason.SetCollider(m_colliderDamage);

    /// <summary>
    /// Drops the placement the child had: it sits at the given spot in the hero's own space,
    /// unturned, and follows the hero's scale.
    /// </summary>
    private void PutBelowBody(Transform child, Vector3 place)
    {
        child.SetParent(Transform, keepWorldPlacement: false);
        child.LocalPosition = place;
        child.LocalRotation = Quaternion.Identity;
        child.LocalScale = Vector3.One;
    }
}
