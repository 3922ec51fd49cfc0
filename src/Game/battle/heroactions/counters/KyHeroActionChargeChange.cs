/*
 * Turns the time for which the action is held into a stage from 0 to 3 and releases the matching
 * attack. Initialize prepares the four strikes and must run before any of them is used.
 * UpdateInternal counts the time, shows the stage's range and tells the hero of each rise, and
 * EndInternal starts the release through RunBlitzAttack. SendSkillInternal then receives the
 * number of a strike, counted from 1, and hits the targets that its row finds.
 */
using System.Collections;

namespace Vandrix;

/// <summary>A charge in three stages. Each has a clip of its own, whose skill events choose among four rows to strike with.</summary>
public sealed class KyHeroActionChargeChange(KySkillParamGrowth growth) : KyHeroAction
{
    private const int Strikes = 4;

    private readonly KySkillParamGrowth m_skillParamGrowth = growth;
    /// <summary>
    /// Strike 1 stands at place 0. A place stays null if its row could not be grown, and
    /// m_strikeEffects has null at the same place.
    /// </summary>
    private readonly KySkillParamGrowth?[] m_strikes = new KySkillParamGrowth?[Strikes];
    private readonly List<float>?[] m_strikeEffects = new List<float>?[Strikes];
    private float m_currentChargeTime;
    /// <summary>
    /// The stage last told to the hero and the one before that update; comparing them shows a rise.
    /// </summary>
    private int m_preChargeState, m_chargeStage;

    public float ChargeTimeMin => m_skillParamGrowth.Skill01Param01;
    public float ChargeTimeStage2 => m_skillParamGrowth.Skill01Param02;
    public float ChargeTimeStage3 => m_skillParamGrowth.Skill01Param03;
    public int ChargeSkillId1 => (int)m_skillParamGrowth.Skill02Param01;
    public int ChargeSkillId2 => (int)m_skillParamGrowth.Skill02Param02;
    public int ChargeSkillId3 => (int)m_skillParamGrowth.Skill02Param03;
    public int ChargeSkillId4 => (int)m_skillParamGrowth.Skill02Param04;
    /// <summary>
    /// The fraction is cut off, not rounded: 4.9 gives 4.
    /// </summary>
    public float ChargeRangeMin => MathF.Truncate(m_skillParamGrowth.Skill03Param01);
    public float ChargeRangeStage2 => MathF.Truncate(m_skillParamGrowth.Skill03Param02);
    public float ChargeRangeStage3 => MathF.Truncate(m_skillParamGrowth.Skill03Param03);

    public override bool IsChargeComplete => IsStarted && m_currentChargeTime >= ChargeTimeMin;

    public override void Initialize()
    {
        ReadOnlySpan<int> rows = [ChargeSkillId1, ChargeSkillId2, ChargeSkillId3, ChargeSkillId4];
        for (int i = 0; i < Strikes; i++)
        {
            // A missing row leaves both arrays null at this place, and SendSkillInternal then
            // ignores that strike.
            if ((m_strikes[i] = GrowRow(rows[i])) is not { } strike) continue;
            List<float> effects = m_strikeEffects[i] = [];
            for (int slot = 0; slot < KyGameDefine.SKILL_TYPE_MAX; slot++) effects.AddEffect(strike.EffectAt(slot));
            // The row's id comes last, after the effects of all slots.
            effects.Add(rows[i]);
        }
    }

    public int GetCurrentCharge() => GetCurrentCharge(m_currentChargeTime);

    public int GetCurrentCharge(float time)
    {
        // Tested from the longest time down, so that the highest stage reached wins. The bounds
        // are exclusive: with 0.5, 1 and 2 seconds, a time of 1 is still stage 1, and 1.1 is stage
        // 2.
        if (time > ChargeTimeStage3) return 3;
        if (time > ChargeTimeStage2) return 2;
        return time > ChargeTimeMin ? 1 : 0;
    }

    /// <summary>
    /// A time of 0 marks a stage that this hero does not have. Stage 1 is always counted.
    /// </summary>
    public int GetChargeMax()
    {
        if (ChargeTimeStage3 > 0) return 3;
        return ChargeTimeStage2 > 0 ? 2 : 1;
    }

    public float GetCurrentRange(int chargeStage) => chargeStage switch
    {
        1 => ChargeRangeMin,
        2 => ChargeRangeStage2,
        3 => ChargeRangeStage3,
        _ => 0,
    };

    /// <param name="index">of the strike, from 1</param>
    public KySkillParamGrowth? GetCardSkillGrowth(int index) => index is >= 1 and <= Strikes ? m_strikes[index - 1] : null;

    /// <inheritdoc cref="GetCardSkillGrowth"/>
    public KyMasterDataCardSkillRecord? GetCardSkill(int index) => GetCardSkillGrowth(index)?.SkillParamLink;

    /// <inheritdoc cref="GetCardSkillGrowth"/>
    public List<float>? GetCardSkillParam(int index) => index is >= 1 and <= Strikes ? m_strikeEffects[index - 1] : null;

    /// <summary>A copy starts from where its owner has let go.</summary>
    public void RunBlitzAttack(Vector3 fromPosition, Vector3 targetPosition, int chargeState)
    {
        if (!heroControl.IsLocalPlayer) heroControl.Warp(fromPosition, updateTargetPosition: false, isResetMove: true);
        SetHeroDirection(targetPosition);
        // The stage is told before the release begins, so that the hero already knows it when the
        // release starts.
        Hero.HeroActionAfterCharge(chargeState);
        Hero.HeroActionAfter();
        CountUse();
    }

    /// <summary>Lets a copy follow its owner again after so many seconds, or as soon as the release is over.</summary>
    public IEnumerator EnableSyncPositionAfter(float time)
    {
        // The first frame passes unchecked, which gives a release that was only just triggered
        // time to begin. Otherwise the loop could end at once and the sync would return too early.
        yield return null;
        for (float waited = 0; waited < time && Hero.IsHeroActionAfter(); waited += Hero.deltaTime) yield return null;
        heroControl.IgnorePositionSync = false;
    }

    protected override void StartInternal()
    {
        // The time must be cleared before the stage is read from it; otherwise the hero would
        // start with the stage of the last charge.
        m_currentChargeTime = 0;
        m_chargeStage = GetCurrentCharge();
        Hero.HeroActionAfterCharge(m_chargeStage);
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        m_currentChargeTime += elapsedTime;
        if (m_currentChargeTime < ChargeTimeMin) return;
        m_preChargeState = m_chargeStage;
        m_chargeStage = GetCurrentCharge();
        ShowActionRangeByOverride(GetCurrentRange(m_chargeStage));
        // Told only on a rise, not in each frame. A long frame that leads from stage 1 past both
        // bounds reports stage 3 once and leaves out 2.
        if (m_chargeStage > m_preChargeState) Hero.HeroActionAfterCharge(m_chargeStage);
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        // Uses the total time handed in, not the time counted by the updates, so the two may
        // differ by a frame. Stage 0 means let go too early: only the range is hidden, and no use
        // is counted.
        int stage = GetCurrentCharge(totalElapsedTime);
        if (stage > 0)
        {
            m_chargeStage = stage;
            RunBlitzAttack(fromPosition, toPosition, stage);
        }
        HideActionRange();
    }

    protected override void CancelInternal()
    {
        HideActionRange();
        int stage = GetCurrentCharge();
        // Makes up for a rise that no update has reported yet. The stage told to the hero is never
        // lowered here.
        if (stage <= m_chargeStage) return;
        Hero.HeroActionAfterCharge(stage);
        m_chargeStage = stage;
    }

    protected override void SendSkillInternal(int index, float attackRate, int attribute)
    {
        // A number outside 1 to 4, or one whose row is missing, strikes nobody.
        if (GetCardSkillGrowth(index) is not { } strike) return;
        List<KyBattleObject> targets = GetAffectObjects(
            strike, Hero.Transform.Forward, rangeScale: 1, includeMuteki: false, customForwardOffset: 0, customHeight: -1, offset: 0);
        foreach (KyBattleObject target in targets)
        {
            // In battle only heroes are hit, while in the lobby other objects count too. Both must
            // be in sight.
            if ((target is not KyBattleHero && !KyBattleController.IsLobby()) || !CanSee(target)) continue;
            // The list cannot be null here, because Initialize fills it together with the strike
            // found above.
            AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, GetCardSkillParam(index)!);
            attack.power = SkillPower(strike, attackRate, attribute);
            Send(target, attack);
        }
    }
}
