using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// The skill whose lasting effects all hold who stay inside, and the air drop that is picked up by staying.
public sealed partial class KyBattleBuffDebuffArea
{
    private readonly List<KySkillParamGrowth.Parameter> m_boundEffects = [];
    private KySkillParamGrowth? m_boundSkill;
    private AttackParam m_boundAttack;
    private bool m_ignoresOwner;

    /// <summary>The seconds that are left of an area that no skill object looks after; negative for no end.</summary>
    private float? m_ownLifeTime;

    private KyBattleHeroControl? m_dropTaker;
    private bool m_hasTakerStooped;

    /// <summary>From now on, whoever of the group is inside holds these effects.</summary>
    internal void Bind(
        KySkillParamGrowth skill, IEnumerable<KySkillParamGrowth.Parameter> effects, int targetGroupId, AttackParam attack, bool ignoresOwner)
    {
        m_boundSkill = skill;
        m_boundEffects.Clear();
        m_boundEffects.AddRange(effects.Where(static effect => EffectRules.IsLasting((MASTER_CARD_ID)effect.skillType)));
        m_boundAttack = attack;
        m_targetGroupId = targetGroupId;
        m_ignoresOwner = ignoresOwner;
        foreach (KyBattleHeroControl hero in m_enteredHeroes) GiveBoundSkill(hero);
    }

    /// <summary>The area clears its own lists, and ends after so many seconds or with its owner's life.</summary>
    internal void LiveFor(float seconds) => m_ownLifeTime = seconds;

    /// <summary>An area that hangs on a hero is part of its body and never touches it; yet the hero is inside.</summary>
    internal bool IsCarriedBy(KyBattleHeroControl hero) => IsEnable && hero == m_owner && Transform.Parent == hero.Hero.Transform;

    protected override void FixedStep()
    {
        if (m_ownLifeTime is not null) ClearEnterdList();
    }

    protected override void FrameStep()
    {
        if (m_effect.skillType == (int)SKILL_HERO_AIRDROP) UpdateAirDrop();
        if (m_owner != null && IsCarriedBy(m_owner)) GiveBoundSkill(m_owner);
        if (m_ownLifeTime is not >= 0) return;
        m_ownLifeTime = MathF.Max(0, m_ownLifeTime.Value - KyGameTimer.Game.deltaTime);
        if (m_ownLifeTime == 0 || m_owner == null || m_owner.Hero.IsDead()) Destroy(SceneObject);
    }

    protected override void DisablingStep() => StopTakingDrop();

    private void GiveBoundSkill(KyBattleHeroControl hero)
    {
        if (m_boundSkill?.SkillParamLink is not { } record || (m_ignoresOwner && hero == m_owner)) return;
        if (!Reaches(hero, m_targetGroupId, m_boundAttack) || hero.Hero.Hp < 1) return;
        ESkillSourceType source = m_boundAttack.GetSkillSourceType();
        if (source == ESkillSourceType.None) source = KyBattleUtility.SourceOf(m_boundSkill);
        for (int i = 0; i < m_boundEffects.Count; i++)
        {
            KySkillParamGrowth.Parameter effect = m_boundEffects[i];
            if (HoldsAlready(hero.Hero, effect.skillType)) continue;

            // Each client's areas make their own entries, so these take no id.
            KyBattleObjectBuffDebuff entry = KyBattleUtility.CreateBattleObjectBuffDebuffFromSkill(
                0, m_boundSkill, ref effect, m_owner!.UserId, EBuffDebuffArea.Obj, record.area_shape, this, record.category, source, hero)!;
            if (m_boundAttack.HasAttr(ATK_ATTR.DOT) || entry.Effect == SKILL_REMOTE_SILENT_OVER_TIME)
            {
                // The entry's own attack tells how strong the owner's poisons are.
                AttackParam own = entry.additionalAttackParam;
                entry.additionalAttackParam = m_boundAttack;
                if (own.HasParam()) entry.additionalAttackParam.CopyParam(ref own);
            }
            hero.Hero.AddBuffDebuff(entry);
        }
    }

    private bool HoldsAlready(KyBattleHero body, int effectId)
    {
        foreach (KyBattleObjectBuffDebuff entry in body.GetBuffDebuffList())
            if (entry.LinkArea == this && entry.EffectId == effectId) return true;
        return false;
    }

    /// <summary>The clip of the pick-up gives the weapon, by the special's other effect, and that takes the drop away.</summary>
    private void UpdateAirDrop()
    {
        bool isAtDrop = m_owner != null && m_owner.Rule is ThreeWeaponsRule && m_owner.IsLocalPlayer && m_owner.IsInArea(this);
        if (!isAtDrop || !KyBattleController.IsGameRunning) StopTakingDrop();
        else if (m_dropTaker == null)
        {
            if (m_owner!.CanVezodidaAirDrop()) StartTakingDrop(m_owner);
        }
        else if (m_dropTaker.Hero.IsSpecialAttackVezodidaAirDropGetting()) m_hasTakerStooped = true;
        else if (m_hasTakerStooped) StopTakingDrop();
    }

    private void StartTakingDrop(KyBattleHeroControl taker)
    {
        m_dropTaker = taker;
        m_hasTakerStooped = false;
        taker.VezodidaAirDropGetting = true;
        taker.CancelHeroAction();

        // When the heavy weapon's time is over she takes the light one that she has not got now.
        taker.Hero.SetSpecialSkillIntParam(taker.IsVezodidaBaseTypeAS ? 1 : 0);
        taker.Hero.bool_special_skill_cancel_nh = false;
        taker.Hero.trg_sp_skill_other();
        Vector3 place = taker.Transform.Position;
        KyNetworkController.SendActionSpecialVezodidaAirDropGetStart(TARGET_TYPE.NONE, 0, place, place, taker.UserId, 0, 0);
    }

    private void StopTakingDrop()
    {
        if (m_dropTaker == null) return;
        Vector3 place = m_dropTaker.Transform.Position;
        if (m_dropTaker.VezodidaAirDropGetting)
        {
            m_dropTaker.Hero.Resettrg_sp_skill_other();
            m_dropTaker.Hero.bool_special_skill_cancel_nh = true;
            KyNetworkController.SendActionSpecialVezodidaAirDropGetCancel(TARGET_TYPE.NONE, 0, place, place, m_dropTaker.UserId, 0, 0);
        }
        m_dropTaker.VezodidaAirDropGetting = false;
        m_dropTaker = null;
    }
}
