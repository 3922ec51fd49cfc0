/*
 * Finds who stands in a skill's trigger volume and passes attacks, heals and bound effects on to
 * them. Setup must come first: it stores owner, skill and effect, works out the target group and
 * adds the collider, and without it nobody is reached. Trigger code then reports heroes and
 * movables through the Add methods, and ClearEnterdList empties the lists for a new round.
 * IsEntered and GetTargetHero only read those lists, while NotifyAttack and NotifyHeal filter them
 * with Reaches and deliver through Send.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>
/// The volume of a placed or carried skill: it knows the heroes inside, and brings them attacks, heals and lasting effects.
/// </summary>
public sealed partial class KyBattleBuffDebuffArea : Component
{
    private const string AreaTag = "BattleArea/BuffDebuffArea";

    /// <summary>On stages that players have made, an area with a smaller range is too flat to be found on their steps.</summary>
    private const float SmallRange = 2;

    // The heroes' own trigger code fills these in each physics step.
    private readonly List<KyBattleHeroControl> m_enteredHeroes = [], m_targetHeroes = [];
    private readonly List<KyLobbyReactObject> m_enteredMovables = [];

    private KyBattleHeroControl? m_owner;
    private KySkillParamGrowth? m_skill;
    private KySkillParamGrowth.Parameter m_effect;
    private Collider? m_collider;
    /// <summary>
    /// Setup derives it from the skill's target and the owner's group; Bind may replace it later.
    /// </summary>
    private int m_targetGroupId;

    /// <summary>How far the area is carried above the ground that it is meant for.</summary>
    public float Lift { get; set; }

    /// <summary>
    /// False until Setup has made a collider, and also when just one of component and collider is
    /// switched off.
    /// </summary>
    public bool IsEnable => Enabled && m_collider != null && m_collider.Enabled;

    /// <summary>The effect for which the area was made.</summary>
    internal int EffectId => m_effect.skillType;

    private KyMasterDataCardSkillRecord? Record => m_skill?.SkillParamLink;
    private bool IsForOwnerOnly => Record?.target == (int)TARGET_ME;

    public void Setup(KyBattleHeroControl owner, KySkillParamGrowth growth, KySkillParamGrowth.Parameter parameter)
    {
        m_owner = owner;
        m_skill = growth;
        m_effect = parameter;
        // A skill without a record gets no collider, so such an area never counts as enabled.
        if (Record is not { } record) return;
        m_targetGroupId = KyBattleUtility.GetTargetGroupId(record, owner.Hero.m_GroupId);
        SceneObject.Layer = LayerId.BattleArea;
        SceneObject.Tag = AreaTag;
        bool isBox = (MASTER_HERO_ID)record.area_shape is AREA_SQUARE or AREA_SQUARE_OFFSET or AREA_SET_SQUARE or AREA_SET_SQUARE_OFFSET;
        UseCollider(isBox ? SceneObject.AddComponent<BoxCollider>() : SceneObject.AddComponent<CapsuleCollider>());
        // The size comes last, because Resize works on the collider that has just been stored.
        Resize(growth.AreaRange);
    }

    public void SetEnable(bool isEnable)
    {
        Enabled = isEnable;
        if (m_collider != null) m_collider.Enabled = isEnable;
    }

    public void SetDisable() => SetEnable(false);
    /// <summary>
    /// The scale applies to the skill's own range, not to the current size, so calls do not add up:
    /// with range 4, a scale of 1.5 gives 6 and a following 1 gives 4 again.
    /// </summary>
    public void UpdateRangeScale(float scale) => Resize((m_skill?.AreaRange ?? 0) * scale);

    /// <summary>A trap's blast reaches farther than what sets it off.</summary>
    public void SetDamageRange()
    {
        // A range of 2 with a param3 of 3 becomes 5. A later UpdateRangeScale starts from
        // AreaRange again and drops the addition.
        if (m_skill is not null && KyBattleSkillRange.IsExplosiveSkillId(m_effect.skillType)) Resize(m_skill.AreaRange + m_effect.param3);
    }

    public void SwitchColliderForStageMaker()
    {
        if (m_skill is null || m_skill.AreaRange >= SmallRange) return;
        // The old collider goes at once, so that two triggers never report for the same area. A
        // range of 1.5 then gets a capsule of radius 1.5 and height 3.5.
        DestroyNow(m_collider);
        var capsule = SceneObject.AddComponent<CapsuleCollider>();
        capsule.Radius = m_skill.AreaRange;
        capsule.Height = m_skill.AreaRange + SmallRange;
        UseCollider(capsule);
    }

    // Who is inside

    public void ClearEnterdList()
    {
        m_enteredHeroes.Clear();
        m_targetHeroes.Clear();
        m_enteredMovables.Clear();
    }

    public void AddEnterdHero(KyBattleHeroControl hero)
    {
        // Trigger code may report the same hero repeatedly; only the first report after a clearing
        // hands out the bound effects.
        if (m_enteredHeroes.Contains(hero)) return;
        m_enteredHeroes.Add(hero);
        GiveBoundSkill(hero);
    }

    /// <summary>A hero that a turret may aim at; it gets nothing else from the area.</summary>
    public void AddTargetListHero(KyBattleHeroControl hero)
    {
        if (!m_targetHeroes.Contains(hero)) m_targetHeroes.Add(hero);
    }

    public void AddEnteredMovableObject(KyLobbyReactObject movable)
    {
        if (!m_enteredMovables.Contains(movable)) m_enteredMovables.Add(movable);
    }

    /// <summary>
    /// Measures from the ground below the area: at height 5 with a Lift of 2 that is 3, so an
    /// object at 4 is checked with 1.
    /// </summary>
    public bool CheckHeight(KyBattleObject battleObject) =>
        battleObject.CheckHeight(battleObject.Transform.Position.Y - (Transform.Position.Y - Lift));

    /// <summary>Whether anybody is inside whom the skill of an owner of that group is meant for.</summary>
    public bool IsEntered(int aGroupId, bool aOnlyLocalHero, bool ignoreInvisible)
    {
        if (Record is not { } record) return false;
        // Worked out from the group that was passed in, so the answer may concern another side
        // than m_targetGroupId.
        int group = KyBattleUtility.GetTargetGroupId(record, aGroupId);
        foreach (KyBattleHeroControl hero in m_enteredHeroes)
        {
            if (hero == null || hero.Hero.m_GroupId != group || hero.Hero.Hp < 1) continue;
            if ((hero.IsLocalPlayer || !aOnlyLocalHero) && !(ignoreInvisible && hero.Hero.IsInvisible())) return true;
        }
        // Movables belong to no side that is checked here; they count only on the host's client.
        return m_enteredMovables.Count > 0 && KyLobbyNetworkController.IsHostUser();
    }

    public bool IsEntered(KyBattleObject? obj)
    {
        foreach (KyBattleHeroControl hero in m_enteredHeroes)
            if (hero != null && hero.Hero == obj) return true;
        return obj is KyLobbyReactObject movable && m_enteredMovables.Contains(movable);
    }

    /// <summary>The nearest enemy in sight, or else something of the lobby that can be knocked about.</summary>
    public KyBattleObject? GetTargetHero(KyBattleObject from, int layerMask, bool ignoreInvisible)
    {
        KyBattleObject? nearest = null;
        float shortest = float.PositiveInfinity;
        for (int i = 0; i < m_enteredHeroes.Count + m_targetHeroes.Count; i++)
        {
            // One index runs through both lists: with two entered heroes, index 3 is the second
            // target hero. A hero in both is merely looked at twice.
            KyBattleHeroControl hero = i < m_enteredHeroes.Count ? m_enteredHeroes[i] : m_targetHeroes[i - m_enteredHeroes.Count];
            if (hero == null || hero.Hero.m_GroupId == from.m_GroupId || hero.Hero.Hp < 1 || hero.Hero.IsHide()) continue;
            float distance = Vector3.Distance(from.Transform.Position, hero.Transform.Position);
            if (distance >= shortest || (ignoreInvisible && hero.Hero.IsInvisible())) continue;
            // The ray is cast last, and only for a hero nearer than the best so far, which saves
            // casts; at equal distance the earlier one stays.
            if (KyBattleUtility.CheckRaycastTarget(from, hero.Hero, distance, layerMask)) (nearest, shortest) = (hero.Hero, distance);
        }
        return nearest != null || m_enteredMovables.Count == 0 ? nearest : m_enteredMovables[0];
    }

    // What they get

    public void NotifyAttack(ref AttackParam attack)
    {
        // Heroes must pass every rule of Reaches, movables only the height check.
        foreach (KyBattleHeroControl hero in m_enteredHeroes)
            if (Reaches(hero, m_targetGroupId, attack)) Send(attack, hero.Hero);
        foreach (KyLobbyReactObject movable in m_enteredMovables)
            if (movable != null && CheckHeight(movable)) Send(attack, movable);
    }

    /// <param name="ratio">the share of each hero's maximum life</param>
    public void NotifyHeal(ref AttackParam attack, int group, float ratio)
    {
        // Works on a copy, so the caller's attack does not turn into a heal although it came by
        // reference.
        AttackParam heal = attack with { attr = attack.attr | ATK_ATTR.HEAL };
        ratio = KyBattleUtility.CalcBuffDebuffParam(ratio, m_owner != null ? m_owner.Hero.GetBuffDebuffList() : null,
            EBuffDebuffPotencyType.SkillHeal);
        foreach (KyBattleHeroControl hero in m_enteredHeroes)
        {
            if (!Reaches(hero, group, heal)) continue;
            // Set anew for each hero before sending: a ratio of 0.1 asks for 200 from a maximum of
            // 2000 and 300 from 3000.
            heal.SetAndFixOverflowPower(hero.Hero.MaxHp * ratio);
            Send(heal, hero.Hero);
        }
    }

    /// <summary>
    /// The attack is taken by value, so the positions and generate count of one target do not carry
    /// over to the next.
    /// </summary>
    private static void Send(AttackParam attack, KyBattleObject target)
    {
        attack.hit_pos = KyBattleUtility.CalcAttackHitPosition(attack.sender, target);
        attack.to_pos = target.Transform.Position;
        attack.targetGenerateCount = target.GenerateCount;
        target.SendAttack(ref attack);
    }

    private bool Reaches(KyBattleHeroControl hero, int group, in AttackParam attack)
    {
        if (hero == null || m_owner == null || hero.Hero.m_GroupId != group || hero.Hero.IsBM00HS || !CheckHeight(hero.Hero)) return false;
        // A skill for its owner alone stops here, even if others of the group stand inside.
        if (IsForOwnerOnly) return hero == m_owner;
        // IsMuteki only holds off what comes from another group; heals and effects from the own
        // side still arrive, and IGNORE_MUTEKI gets past it.
        return group == m_owner.Hero.m_GroupId || !hero.Hero.IsMuteki(true) || attack.HasAttr_2(ATK_ATTR_2.IGNORE_MUTEKI);
    }

    private void UseCollider(Collider collider)
    {
        m_collider = collider;
        collider.IsTrigger = true;
    }

    private void Resize(float range)
    {
        if (m_owner == null || Record is not { } record) return;
        float height = m_owner.Hero.Height;
        if (m_collider is BoxCollider box)
        {
            box.Size = new Vector3(record.area_param2, height, range);
            // The box begins at area_param3 in front of the area and runs forward: with 1 and a
            // range of 4 its centre lies at 3 and it covers 1 to 5.
            box.Center = new Vector3(0, height / 2, record.area_param3 + range / 2);
        }
        else if (m_collider is CapsuleCollider capsule)
        {
            capsule.Radius = range;
            // The round ends add the range above and below the owner's height: height 2 and range
            // 3 give 8, which reaches from -3 to 5 around the centre at 1.
            capsule.Height = height + 2 * range;
            capsule.Center = new Vector3(0, height / 2, 0);
        }
    }
}
