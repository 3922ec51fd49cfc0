/*
 * Chooses the object that a prepared card or the hero's special is aimed at. UpdateSkillTarget and
 * UpdateSpecialSkillTarget gather candidates in range, thin them out by the rules of the card or
 * hero, and let GetNearestSkillRangeObject pick the one with the lowest score. The results stay in
 * m_skillTarget and m_specialSkillTarget between calls, so a target can be held while it still
 * qualifies. Card searches run only while the hero has no m_targetObj, and a frame counter spaces
 * them out.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Whom a card or the special would meet while it is aimed.
public partial class KyBattleHeroControl
{
    /// <summary>A card that teleports to its target looks over low walls, but does not reach who stands far above.</summary>
    private const float TeleportStepHeight = 2, TeleportRiseLimit = 2.5f;

    /// <summary>
    /// Angles here are measured to either side, so 180 gives a cosine limit of -1 and shuts out no
    /// direction.
    /// </summary>
    private const float AllAround = 180, SpecialSearchHeight = 50;

    /// <summary>The row by which the flyer's special finds its prey, as it was grown last.</summary>
    private KySkillParamGrowth? m_eagleSearchSkill;

    /// <summary>
    /// Anything that is not a KyBattleHero yields true, so a list filtered with this keeps heroes
    /// only, and of those only the ones that are neither hidden, dying nor running home.
    /// </summary>
    public static bool IsRemoveToTargetList(KyBattleObject target) =>
        target.IsHide() || target is not KyBattleHero hero || hero.IsDeading() || IsRunningHome(hero);

    /// <summary>Whether an object is of the kind and side that a skill is meant for.</summary>
    public bool CheckSkillTargetMatching(KyBattleObject target, KySkillParamGrowth parameters)
    {
        bool isFriend = target.GroupId == m_hero.GroupId;
        bool isBody = target.m_Type is TARGET_TYPE.PLAYER or TARGET_TYPE.MOVABLEOBJECT;
        bool isLand = target.m_Type == TARGET_TYPE.LAND;
        // Kinds without an arm of their own, such as TARGET_NONE or TARGET_ME, match every object;
        // CanBeAimedAt has to turn those away itself.
        return (MASTER_CARD_ID)parameters.SkillParamLink!.target switch
        {
            TARGET_ENEMY or TARGET_ENEMYONE => isBody && !isFriend,
            TARGET_FRIEND or TARGET_FRIENDONE => isBody && isFriend,
            TARGET_ENEMYLAND => isLand && !isFriend,
            TARGET_FRIENDLAND => isLand && isFriend,
            TARGET_LAND or TARGET_ALL_LAND => isLand,
            _ => true,
        };
    }

    /// <summary>The candidate that is nearest and most ahead, of those that suit the skill.</summary>
    /// <param name="angleLimit">degrees to either side</param>
    public KyBattleObject? GetNearestSkillRangeObject(
        KySkillParamGrowth parameters, List<KyBattleObject> list, float angleLimit, bool ignoreInvisible = false,
        float ignoreStepHeight = 0)
    {
        if (!KyBattleUtility.IsNeedTargetSkill(parameters)) return null;
        bool needsSight = KyBattleUtility.IsNeedRaycheckSkillTarget(parameters);
        // Comparing cosines spares an arccosine per candidate: a limit of 60 degrees becomes 0.5,
        // and whoever has a smaller cosine stands outside the cone.
        float cosLimit = MathF.Cos(angleLimit * Maths.DegreesToRadians), bestScore = float.MaxValue;
        KyBattleObject? best = null;
        foreach (KyBattleObject candidate in list)
        {
            if (candidate == m_hero || (ignoreInvisible && candidate.IsInvisible()) || !CanBeAimedAt(candidate, parameters)) continue;
            Vector3 way = Flat(candidate.Transform.Position - Position);
            float distance = way.Length();
            // A candidate on the hero's own spot has no direction; it counts as straight ahead,
            // which also avoids a division by zero.
            float ahead = distance > float.Epsilon ? Vector3.Dot(Transform.Forward, way / distance) : 1;
            float score = KyBattleUtility.CalcTargetDist(distance, ahead);
            // A lower score is better, and on a tie the earlier candidate stays.
            if (ahead < cosLimit || score >= bestScore) continue;
            // The ray check comes last, so it is spent only on candidates that would otherwise
            // win.
            if (needsSight && !CheckRaycastTarget(candidate, parameters.AreaRange, 0.5f, ignoreStepHeight)) continue;
            best = candidate;
            bestScore = score;
        }
        return best;
    }

    /// <summary>Between vanishing and appearing in its own warp.</summary>
    public bool IsHeroInWarpProcess() =>
        Is(FN00) && m_hero.IsHeroActionAfter()
        && m_hero.HeroAnimation.FindTransform("Character1_Hips") is var hips && hips != null && hips.LocalScale == Vector3.Zero;

    /// <summary>
    /// A null card gives 0, because the lifted comparison with true is then false.
    /// </summary>
    private static float StepHeightOf(KyCardReal? card) =>
        card?.HasSkillType(SKILL_TELEPORT_ATTACK_IN_RANGE) == true ? TeleportStepHeight : 0;

    /// <summary>
    /// Only a hero of kind AT_CG00 in the after phase of its action counts; other objects, and ids
    /// without a player hero, give false.
    /// </summary>
    private static bool IsRunningHome(KyBattleObject target) =>
        IsHero(target) && KyBattleController.GetPlayerHero(target.Id) is var hero && hero != null
        && hero.Is(AT_CG00) && hero.Hero.IsHeroActionAfter();

    private static bool IsGoneForTraps(KyBattleObject target) => target.IsDead() || target.IsHide() || IsRunningHome(target);

    /// <summary>
    /// The kinds refused first name no single object to aim at. Movable objects are refused as
    /// well, although CheckSkillTargetMatching counts them as bodies.
    /// </summary>
    private bool CanBeAimedAt(KyBattleObject target, KySkillParamGrowth skill) =>
        (MASTER_CARD_ID)skill.SkillParamLink!.target is not (TARGET_NONE or TARGET_ME or TARGET_EXCEPT_SELF or TARGET_ALL_LAND)
        && target.m_Type != TARGET_TYPE.MOVABLEOBJECT
        && CheckSkillTargetMatching(target, skill);

    /// <summary>
    /// CARD_SE_2022_040 keeps its plain range even while GiantScaling is set.
    /// </summary>
    private float SkillRangeScale(KyCardReal card) =>
        card.Id != (int)CARD_SE_2022_040 && GiantScaling != null ? GiantScaling.SkillRangeScale : 1;

    private void RemoveTooHighForTeleport(List<KyBattleObject> targets)
    {
        // Runs backwards so that RemoveAt shifts only entries already looked at. With the hero at
        // height 1, a target at 3.5 stays and one at 3.6 goes; targets below are not touched.
        for (int i = targets.Count - 1; i >= 0; i--)
            if (targets[i].Transform.Position.Y > Position.Y + TeleportRiseLimit) targets.RemoveAt(i);
    }

    private void UpdateSkillTarget()
    {
        // Must be read before the next line overwrites the previous slot.
        bool isSameCard = m_prePrepareCardSlot == m_prepareCardSlot;
        m_prePrepareCardSlot = m_prepareCardSlot;
        if (m_prepareCardSlot == NoSlot)
        {
            // The slot is already empty while the skill input is being carried out, so the target
            // is kept for it. Otherwise the counter goes to 0 and the next prepared card searches
            // at once.
            if (IsInputSkillAttack()) return;
            m_skillTarget = null;
            m_skillTargetSearchFrame = 0;
        }
        else if (m_targetObj != null) m_skillTarget = null;
        else if (m_skillTargetSearchFrame > 0) m_skillTargetSearchFrame--;
        else
        {
            // The counter is used up before the next search: an interval of 3 means three calls
            // that only count down and a search on the fourth.
            m_skillTargetSearchFrame = m_skillTargetSearchInterval;
            KyCardReal? card = m_battlePlayer.GetCardReal(m_prepareCardSlot);
            // Within the same card a target that still holds is not exchanged for a better one,
            // which keeps the aim from jumping between candidates.
            if (card is null || !KyBattleUtility.IsNeedTargetSkill(card.m_skillParamGrowth)) m_skillTarget = null;
            else if (!isSameCard || !KeepsSkillTarget(card)) SetSkillTargetObj(FindSkillTarget(card), isRequiredSync: true);
        }
    }

    /// <summary>
    /// Tests only visibility and, for skills that need it, a clear line within AreaRange; angle and
    /// score are not weighed again.
    /// </summary>
    private bool KeepsSkillTarget(KyCardReal card)
    {
        KySkillParamGrowth skill = card.m_skillParamGrowth;
        if (m_skillTarget == null || m_skillTarget.IsInvisible()) return false;
        return !KyBattleUtility.IsNeedRaycheckSkillTarget(skill)
            || CheckRaycastTarget(m_skillTarget, skill.AreaRange, 0.5f, StepHeightOf(card));
    }

    private KyBattleObject? FindSkillTarget(KyCardReal card)
    {
        KySkillParamGrowth skill = card.m_skillParamGrowth;
        KyMasterDataCardSkillRecord record = skill.SkillParamLink!;
        Vector3 forward = Transform.Forward;
        List<KyBattleObject> candidates = GetSkillRangeTargetObject(
            skill, ref forward, record.target, isArround: true, rangeScale: SkillRangeScale(card), ignoreInvisible: true);
        if (record.area_shape == (int)AREA_ENEMY_ONE_SET_CIRCLE)
        {
            // Invisible candidates are not covered by this filter; the pick below leaves them out.
            candidates.RemoveAll(IsGoneForTraps);
            // area_param2 is the full opening angle here, while the limit is per side: 90 becomes
            // 45.
            return GetNearestSkillRangeObject(skill, candidates, record.area_param2 / 2, ignoreInvisible: true);
        }
        if (card.HasSkillType(SKILL_TELEPORT_ATTACK_IN_RANGE)) RemoveTooHighForTeleport(candidates);
        float angleLimit = BattleParam.SKILL_TARGET_ANGLE_LIMIT;
        return GetNearestSkillRangeObject(skill, candidates, angleLimit, ignoreInvisible: true, StepHeightOf(card));
    }

    private void UpdateSpecialSkillTarget()
    {
        if (!m_prepareSpecialSkill)
        {
            m_specialSkillTarget = null;
            return;
        }
        // The heroes differ in how long a target lasts. The guard on the first KM00, NH00, OR00
        // arm covers all three: they search only without a target, then hold it until it turns
        // invisible. EG00, AA00 and BM00 search on every call and fall back to the last target
        // when nothing is found. FA00 remembers nothing.
        KyBattleObject? target = (MASTER_HERO_ID)HeroId switch
        {
            EG00 => Visible(FoundOrKept(FindEaglePrey())),
            KM00 or NH00 or OR00 when m_specialSkillTarget == null =>
                Visible(FindSpecialTarget(Special, Special.SkillParamLink!.area_param2)),
            KM00 or NH00 or OR00 => Visible(m_specialSkillTarget),
            FA00 => FindSpecialTarget(Special, AllAround, onlyPresentHeroes: true, skipsInvisible: true),
            AA00 => FoundOrKept(FindSpecialTarget(Special, AllAround)),
            BM00 => Visible(FoundOrKept(FindSpecialTarget(Special, Special.Skill01Param04, onlyPresentHeroes: true))),
            _ => m_specialSkillTarget,
        };
        // A kept target may have fallen or left since it was found, so AA00 and BM00 test it once
        // more after the choice.
        bool isGone = target != null && ((Is(AA00) && target.Hp < 1) || (Is(BM00) && IsRemoveToTargetList(target)));
        m_specialSkillTarget = isGone ? null : target;

        KyBattleObject? FoundOrKept(KyBattleObject? found) => found != null ? found : m_specialSkillTarget;
        static KyBattleObject? Visible(KyBattleObject? obj) => obj != null && obj.IsInvisible() ? null : obj;
    }

    private KyBattleObject? FindEaglePrey()
    {
        // A missing row has a null level, which differs from any hero level, so this covers the
        // first use as well as a level change.
        if (m_eagleSearchSkill?.Level != HeroReal.HeroLevel) m_eagleSearchSkill = GrowSkill(HR_ACTION31);
        return m_eagleSearchSkill is null ? null : FindSpecialTarget(m_eagleSearchSkill, AllAround);
    }

    private KyBattleObject? FindSpecialTarget(
        KySkillParamGrowth skill, float angleLimit, bool onlyPresentHeroes = false, bool skipsInvisible = false)
    {
        // Height is not checked as usual; SpecialSearchHeight is handed over instead, so the angle
        // and the score do the narrowing.
        List<KyBattleObject> candidates = GetSkillAttackRangeObject(
            skill, Transform.Forward, skill.SkillParamLink!.target, includeMuteki: true, isCheckHeight: false,
            customHeight: SpecialSearchHeight, pivot: Pivot.Center, ignoreInvisible: skipsInvisible);
        if (onlyPresentHeroes) candidates.RemoveAll(IsRemoveToTargetList);
        // Invisible candidates are left out at one of two stages: by the range search when
        // skipsInvisible is set, otherwise here.
        return GetNearestSkillRangeObject(skill, candidates, angleLimit, ignoreInvisible: !skipsInvisible);
    }
}
