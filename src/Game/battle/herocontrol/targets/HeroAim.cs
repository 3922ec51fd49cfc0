/*
 * Holds the targets that a hero's card and special would meet while the player still aims. Input
 * calls only note a slot or a held button; the two update methods then search through
 * Control.Search and keep, replace or clear the target. Cards are searched at intervals and only
 * while the hero has no target of its own, whereas the special is looked at in each update, in the
 * way its rule names. Aborting leaves the targets standing until the next update, and
 * TakeSpecialTarget must come before the update that clears them.
 */
using static Vandrix.KyBattleHeroControl;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>Whom a card or the special would meet while it is aimed.</summary>
public sealed class HeroAim(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>In frames.</summary>
    private const int m_skillTargetSearchInterval = 5;

    /// <summary>A card that teleports to its target looks over walls as low as this.</summary>
    private const float TeleportStepHeight = 2;

    /// <summary>
    /// Angle limits count to each side of the hero's front, so 180 leaves nobody out.
    /// </summary>
    private const float AllAround = 180, SpecialSearchHeight = 50;

    /// <summary>
    /// The second slot holds the card of the update before; where the two differ, the target must
    /// be sought afresh. The last number counts down the updates until the next search.
    /// </summary>
    private int m_prepareCardSlot = NoSlot, m_prePrepareCardSlot = NoSlot, m_skillTargetSearchFrame;
    private bool m_prepareSpecialSkill;
    private KyBattleObject? m_skillTarget, m_specialSkillTarget, m_lastSpecialSkillTarget;

    /// <summary>The row by which the flyer's special finds its prey, as it was grown last.</summary>
    private KySkillParamGrowth? m_eagleSearchSkill;

    public KyBattleObject? CardTarget => m_skillTarget;
    public KyBattleObject? SpecialTarget => m_specialSkillTarget;

    /// <summary>Whom the last special was aimed at when it began.</summary>
    public KyBattleObject? LastSpecialTarget => m_lastSpecialSkillTarget;
    public bool IsAimingSpecial => m_prepareSpecialSkill;

    /// <summary>The copies have not been told of the card's target yet.</summary>
    public bool IsRequiredSyncSkillTargetObj { get; private set; }

    /// <summary>Whether to aim the special, as long as its button is held.</summary>
    public void AimSpecial(bool isAiming) => m_prepareSpecialSkill = isAiming;

    public void PrepareSkill(int slot)
    {
        // A new card is searched for at the next update; the same card, prepared again, keeps its
        // countdown.
        if (slot != m_prepareCardSlot) m_skillTargetSearchFrame = 0;
        m_prePrepareCardSlot = m_prepareCardSlot;
        m_prepareCardSlot = slot;
    }

    public void AbortSkill(int slot)
    {
        // A late abort for a card that has been replaced must not stop the one now prepared.
        if (slot == m_prepareCardSlot) AbortSkillAll();
    }

    public void AbortSkillAll() => m_prepareCardSlot = m_prePrepareCardSlot = NoSlot;

    public void Abort()
    {
        AbortSkillAll();
        m_prepareSpecialSkill = false;
    }

    public void SetSkillTargetObj(KyBattleObject? aObj, bool isRequiredSync)
    {
        // Clearing the target elsewhere in this class does not touch the flag, so only calls to
        // this method decide whether the copies must be told.
        m_skillTarget = aObj;
        IsRequiredSyncSkillTargetObj = isRequiredSync;
    }

    public void DropCardTarget() => m_skillTarget = null;
    /// <summary>
    /// Aiming itself goes on, so the next update may find somebody again.
    /// </summary>
    public void Drop() => m_skillTarget = m_specialSkillTarget = null;

    /// <summary>The special begins.</summary>
    /// <returns>whom it is aimed at</returns>
    public KyBattleObject? TakeSpecialTarget() => m_lastSpecialSkillTarget = m_specialSkillTarget;

    public static float StepHeightOf(KyCardReal? card) =>
        card?.HasSkillType(SKILL_TELEPORT_ATTACK_IN_RANGE) == true ? TeleportStepHeight : 0;

    /// <summary>On the way back to where its action began.</summary>
    public static bool IsRunningHome(KyBattleObject target) =>
        IsHero(target) && KyBattleController.GetPlayerHero(target.Id) is var hero && hero != null && hero.Rule.IsRunningHome;

    public static bool IsGoneForTraps(KyBattleObject target) => target.IsDead() || target.IsHide() || IsRunningHome(target);

    public void UpdateSkillTarget()
    {
        // Compared before the next line makes both slots equal, or a change of card would go
        // unnoticed.
        bool isSameCard = m_prePrepareCardSlot == m_prepareCardSlot;
        m_prePrepareCardSlot = m_prepareCardSlot;
        if (m_prepareCardSlot == NoSlot)
        {
            // The slot is empty already while the card is being played, and its target must last
            // until then.
            if (Control.IsInputSkillAttack()) return;
            m_skillTarget = null;
            m_skillTargetSearchFrame = 0;
        }
        else if (Control.TargetObj != null) m_skillTarget = null;
        else if (m_skillTargetSearchFrame > 0) m_skillTargetSearchFrame--;
        else
        {
            // After a search, five updates count 5 down to 0 and the sixth searches again.
            m_skillTargetSearchFrame = m_skillTargetSearchInterval;
            KyCardReal? card = Player.GetCardReal(m_prepareCardSlot);
            if (card is null || !KyBattleUtility.IsNeedTargetSkill(card.m_skillParamGrowth)) m_skillTarget = null;
            else if (!isSameCard || !KeepsSkillTarget(card)) SetSkillTargetObj(FindSkillTarget(card), isRequiredSync: true);
        }
    }

    private bool KeepsSkillTarget(KyCardReal card)
    {
        KySkillParamGrowth skill = card.m_skillParamGrowth;
        if (m_skillTarget == null || m_skillTarget.IsInvisible()) return false;
        // Cards that need no free line to their target keep it for as long as it can be seen; the
        // others cast a ray again at each search.
        return !KyBattleUtility.IsNeedRaycheckSkillTarget(skill)
            || Control.CheckRaycastTarget(m_skillTarget, skill.AreaRange, 0.5f, StepHeightOf(card));
    }

    private KyBattleObject? FindSkillTarget(KyCardReal card)
    {
        KySkillParamGrowth skill = card.m_skillParamGrowth;
        KyMasterDataCardSkillRecord record = skill.SkillParamLink!;
        Vector3 forward = Transform.Forward;
        List<KyBattleObject> candidates = Control.Search.GetSkillRangeTargetObject(
            skill, ref forward, record.target, isArround: true, rangeScale: Control.Search.SkillRangeScale(card), ignoreInvisible: true);
        if (record.area_shape == (int)AREA_ENEMY_ONE_SET_CIRCLE)
        {
            // Removed before the nearest is chosen, since otherwise a dead or hidden one close by
            // would hide a good target further off. The limit is half of area_param2: 90 gives 45
            // to each side.
            candidates.RemoveAll(IsGoneForTraps);
            return Control.Search.GetNearestSkillRangeObject(skill, candidates, record.area_param2 / 2, ignoreInvisible: true);
        }
        if (card.HasSkillType(SKILL_TELEPORT_ATTACK_IN_RANGE)) Control.Search.RemoveTooHighForTeleport(candidates);
        float angleLimit = BattleParam.SKILL_TARGET_ANGLE_LIMIT;
        return Control.Search.GetNearestSkillRangeObject(skill, candidates, angleLimit, ignoreInvisible: true, StepHeightOf(card));
    }

    public void UpdateSpecialSkillTarget()
    {
        if (!m_prepareSpecialSkill)
        {
            // Letting go of the button forgets the target, so the next aim starts without one to
            // keep.
            m_specialSkillTarget = null;
            return;
        }
        KySkillParamGrowth special = Control.HeroReal.HeroSpecialParamGrowth;
        SpecialAim way = Rule.SpecialAim;
        // First searches only while it has nobody, and an unseen target is dropped so that the
        // next update searches anew. Nearest keeps nobody: an empty search clears the target. The
        // other searching ways fall back on the target before. None leaves it as it is.
        KyBattleObject? target = way switch
        {
            SpecialAim.First when m_specialSkillTarget == null =>
                Visible(FindSpecialTarget(special, special.SkillParamLink!.area_param2)),
            SpecialAim.First => Visible(m_specialSkillTarget),
            SpecialAim.Nearest => FindSpecialTarget(special, AllAround, onlyPresentHeroes: true, skipsInvisible: true),
            SpecialAim.NearestOrLast => FoundOrKept(FindSpecialTarget(special, AllAround)),
            SpecialAim.Ahead => Visible(FoundOrKept(FindSpecialTarget(special, special.Skill01Param04, onlyPresentHeroes: true))),
            SpecialAim.Prey => Visible(FoundOrKept(FindEaglePrey())),
            _ => m_specialSkillTarget,
        };
        // A kept target has not passed through this update's search, so it is tested here: with
        // NearestOrLast it is let go at 0 Hp, with Ahead by the same test that sifts the
        // candidates.
        bool isGone = target != null && way switch
        {
            SpecialAim.NearestOrLast => target.Hp < 1,
            SpecialAim.Ahead => IsRemoveToTargetList(target),
            _ => false,
        };
        m_specialSkillTarget = isGone ? null : target;

        KyBattleObject? FoundOrKept(KyBattleObject? found) => found != null ? found : m_specialSkillTarget;
        static KyBattleObject? Visible(KyBattleObject? obj) => obj != null && obj.IsInvisible() ? null : obj;
    }

    private KyBattleObject? FindEaglePrey()
    {
        // The row is grown again only when the hero's level has changed, or when there is none
        // yet, and not in each update.
        if (m_eagleSearchSkill?.Level != Control.HeroReal.HeroLevel) m_eagleSearchSkill = Control.GrowSkill(HR_ACTION31);
        return m_eagleSearchSkill is null ? null : FindSpecialTarget(m_eagleSearchSkill, AllAround);
    }

    private KyBattleObject? FindSpecialTarget(
        KySkillParamGrowth skill, float angleLimit, bool onlyPresentHeroes = false, bool skipsInvisible = false)
    {
        List<KyBattleObject> candidates = Control.Search.GetSkillAttackRangeObject(
            skill, Transform.Forward, skill.SkillParamLink!.target, includeMuteki: true, isCheckHeight: false,
            customHeight: SpecialSearchHeight, pivot: Pivot.Center, ignoreInvisible: skipsInvisible);
        // Sifted before the choice, so that the nearest is taken from those who remain.
        if (onlyPresentHeroes) candidates.RemoveAll(IsRemoveToTargetList);
        return Control.Search.GetNearestSkillRangeObject(skill, candidates, angleLimit, ignoreInvisible: !skipsInvisible);
    }
}
