/*
 * Heals the hero at a fixed interval and, on a second countdown, rolls and throws one random item
 * after another. StartInternal sets both countdowns and draws the first item, so that its range
 * and icon show at once. Each update then follows the stick, heals and works on the item, but only
 * while the hero is in its action animation. Ending and cancelling run the same clean-up.
 * lotteryItemID is the item being made, and skillRangeID remembers whose range is open so that
 * exactly that one gets closed.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>While it is held the hero heals, and makes one item after another by chance, each of which it throws.</summary>
public sealed class KyHeroActionAlchemyItem(KySkillParamGrowth growth) : KyHeroAction
{
    /// <summary>
    /// Stands for no open range, so CloseSkillRange may be called when nothing is open.
    /// </summary>
    private const int NoRange = -1;

    /// <summary>So many seconds before an item is ready, that shows.</summary>
    private const float NoticeTime = 0.5f;

    private static readonly MASTER_CARD_ID[] allAlchemyItemList = [HR_ACTION60_1, HR_ACTION60_2, HR_ACTION60_3, HR_ACTION60_4];
    private static readonly int s_throwItemHash = Animator.StringToHash("ThrowItem");

    /// <summary>Seconds for the first item of a hold, and for each later one.</summary>
    private readonly float baseAlchemyTime = growth.Skill01Param01, secondAlchemyTime = growth.Skill01Param02;

    private readonly float healRatio = growth.Skill02Param01, healInterval = growth.Skill02Param02;
    private float remainingTime, healRemainningTime;
    private Transform heroBoneTransform = null!;
    private KyDestroyTimer? successEffectObject;
    private int skillRangeID = NoRange, alchemizedCount;
    private MASTER_CARD_ID lotteryItemID = HR_ACTION60_1;
    private bool isForceCloseSkillRangeForTouchStick;

    /// <summary>
    /// Depends on alchemizedCount, so the count has to be raised before remainingTime is set from
    /// this.
    /// </summary>
    private float AlchemyTime => alchemizedCount == 0 ? baseAlchemyTime : secondAlchemyTime;

    public override void Initialize() => KyBattleGuiAlchemyItemManager.RegistHero(heroControl);

    protected override void StartInternal()
    {
        isForceCloseSkillRangeForTouchStick = false;
        alchemizedCount = 0;
        remainingTime = AlchemyTime;
        healRemainningTime = healInterval;
        heroBoneTransform = SkillFx.BodyOf(Hero);
        UpdateItemID();
        CountUse();
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        // Time that passes outside the action animation is dropped for both countdowns, not caught
        // up later.
        if (!Hero.IsTag(KyBattleHeroBase.HeroActionHash)) return;
        if (successEffectObject != null)
        {
            // The effect is placed in the world and not hung under the bone, so it has to be moved
            // after it at each update.
            successEffectObject.Transform.Position = heroBoneTransform.Position;
            successEffectObject.Transform.Rotation = heroBoneTransform.Rotation;
        }
        FollowStick();
        UpdateHeal(elapsedTime);
        UpdateAlchemyItem(elapsedTime);
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition) => CancelInternal();

    protected override void CancelInternal()
    {
        if (successEffectObject != null) successEffectObject.End();
        CloseSkillRange();
        if (IsManual) KyBattleGuiAlchemyItemManager.HideItem();
    }

    /// <summary>
    /// Opens the range only at the update where the stick goes from untouched to touched, and
    /// closes it whenever the stick is free. A range that UpdateItemID opened meanwhile is
    /// therefore closed again at the next update without a touch.
    /// </summary>
    private void FollowStick()
    {
        bool isTouched = KyBattleController.IsTouchStick();
        if (!isTouched) CloseSkillRange();
        else if (isForceCloseSkillRangeForTouchStick) OpenSkillRange();
        isForceCloseSkillRangeForTouchStick = !isTouched;
    }

    /// <summary>
    /// Gives at most one heal per update and then starts a full interval. With 0.1 s left and 0.3 s
    /// elapsed, the 0.2 s too many are lost.
    /// </summary>
    private void UpdateHeal(float elapsedTime)
    {
        healRemainningTime -= elapsedTime;
        if (healRemainningTime > 0) return;
        AttackParam heal = NewAttack(ATK_ATTR.HEAL | ATK_ATTR.HERO_ACTION);
        heal.SetAndFixOverflowPower(healRatio * Hero.MaxHp);
        // Counted before the heal is sent, while the health is still that from before it; a heal
        // at full health doesn't count.
        if (Hero.GetRatioHp() < 1) heroControl.BattlePlayer.m_battlePlayerScore.AddActionHealCount(1);
        Send(Hero, heal);
        healRemainningTime = healInterval;
    }

    /// <summary>
    /// The countdown rests while the throw animation plays. Progress runs from 0 to 1 as the time
    /// runs out: of 4 s with 1 s left, 0.75 is shown.
    /// </summary>
    private void UpdateAlchemyItem(float elapsedTime)
    {
        if (Hero.IsName(s_throwItemHash)) return;
        remainingTime -= elapsedTime;
        if (IsManual) KyBattleGuiAlchemyItemManager.ShowProgress(Maths.InverseLerp(AlchemyTime, 0, remainingTime));
        if (remainingTime < NoticeTime && successEffectObject == null) CreateSuccessEffect();
        if (remainingTime > 0) return;
        // The order matters: the count picks the next duration, and the finished item must be
        // thrown before UpdateItemID overwrites lotteryItemID.
        alchemizedCount++;
        remainingTime = AlchemyTime;
        KyBattleGuiAlchemyItemManager.SendPlayThrowAnimation(heroControl, lotteryItemID);
        UpdateItemID();
    }

    private void CreateSuccessEffect()
    {
        SceneObject? effect = SkillFx.At(heroBoneTransform.Position, heroBoneTransform.Rotation, "fx_ar00_HA_spiral", selfManage: true);
        successEffectObject = effect.Part<KyDestroyTimer>();
        // Clearing the field when the effect ends lets the next item get an effect of its own.
        if (successEffectObject != null) successEffectObject.OnEnd = () => successEffectObject = null;
    }

    private void UpdateItemID()
    {
        // The old range has to go first, since OpenSkillRange overwrites skillRangeID and the old
        // one could then no longer be closed. The draw doesn't leave out the last item, so one can
        // come twice in a row.
        CloseSkillRange();
        lotteryItemID = allAlchemyItemList[Randoms.Range(0, allAlchemyItemList.Length)];
        OpenSkillRange();
        if (IsManual) KyBattleGuiAlchemyItemManager.ShowItem(lotteryItemID);
    }

    private void OpenSkillRange()
    {
        if (!IsManual || KyBattleGuiAlchemyItemManager.GrowItem(heroControl, (int)lotteryItemID) is not { } item) return;
        skillRangeID = (int)lotteryItemID;
        KyBattleGuiUtility.OpenSkillRangeOwner(skillRangeID, item);
    }

    private void CloseSkillRange()
    {
        if (skillRangeID != NoRange) KyBattleGuiUtility.CloseSkillRangeOwner(skillRangeID);
        skillRangeID = NoRange;
    }
}
