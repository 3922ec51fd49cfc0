/*
 * The length of the hold picks one of three levels, and the release plays that level's bounds on
 * the hero's state machine. While the hold lasts, UpdateInternal sums its time and keeps the
 * ground ring, the shown range and the charge state in step with the level. EndInternal then
 * starts AttackProcess, which enters the state of the level and, after a set time, triggers the
 * end of its loop. The blows do not come from that routine: SendSkillInternal receives them by
 * number and looks up the matching row built in Initialize.
 */
using System.Collections;

namespace Vandrix;

/// <summary>One of three series of bounds, by the hold. The hero's states make the way; their clips name the row of each blow.</summary>
public sealed class KyHeroActionThreeLevelJumpAttack(KySkillParamGrowth skillParamGrowth) : KyHeroAction
{
    private const int Attacks = 8, AirAttack = 7;
    private const string ChargeEffect = "fx_sk00_HA_charge_ground", ChargeRing = "pt_sk00_HA_charge_ground";

    /// <summary>
    /// Indexed by level minus one, so level 2 gives 1.5.
    /// </summary>
    private static readonly float[] s_ringSizes = [1, 1.5f, 2];

    private readonly float chargeTime = skillParamGrowth.Skill01Param01, moveLooptime = skillParamGrowth.Skill01Param04;
    private readonly float level2Time = skillParamGrowth.Skill01Param02, level3Time = skillParamGrowth.Skill01Param03;
    private readonly float level2RangeLength = skillParamGrowth.Skill02Param01, level3RangeLength = skillParamGrowth.Skill02Param02;
    private readonly float airAttackCheckOffset = skillParamGrowth.Skill02Param03;
    private readonly ChargeParticle chargeGroundParticle = new(ChargeEffect, ChargeRing);
    private StrikeRow[] m_attacks = [];
    private StrikeRow? m_selected;
    private float currentChargeTime;
    /// <summary>
    /// The level that the ring was last sized for, kept from one hold to the next. At -1 it equals
    /// no level, so the first call goes on to size the ring.
    /// </summary>
    private int currentChrageEffectLevel = -1;
    private bool isMultiHit;

    public override void Initialize()
    {
        // Row n has the id Record.id + n and lies at index n - 1, so blow 7 reads m_attacks[6].
        m_attacks = [.. Enumerable.Range(1, Attacks).Select(number => StrikeRow.Of(heroControl, Record.id + number, number > 1 ? 0 : -1))];
        // A missing master row compares as null and leaves the action at one target a blow.
        isMultiHit = (int?)KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_ZODEDE_HA_MULTI_HIT)?.param1 == 1;
    }

    protected override void StartInternal()
    {
        currentChargeTime = 0;
        Hero.Resettrg_hero_action_after_near();
        Hero.Resettrg_hero_action_after_middle();
        Hero.Resettrg_hero_action_after_far();
        Hero.Resettrg_hero_action_after_end_loop();
        Hero.HeroActionAfterCharge(0);
        setChargeEffect(1);
    }

    protected override void UpdateInternal(float elapsedTime)
    {
        currentChargeTime += elapsedTime;
        int level = LevelAt(currentChargeTime);
        setChargeEffect(level);
        // Until the minimum charge is reached only the ring reacts; neither the range nor the
        // charge state changes.
        if (currentChargeTime < chargeTime) return;
        Hero.HeroActionAfterCharge(level);
        if (level == 1) ShowActionRange();
        else ShowActionRangeByOverride(level == 2 ? level2RangeLength : level3RangeLength);
    }

    protected override void EndInternal(float totalElapsedTime, Vector3 fromPosition, Vector3 toPosition)
    {
        HideActionRange();
        if (totalElapsedTime < chargeTime) return;
        // The total handed in replaces the sum of the frames, because AttackProcess takes the
        // level from this field.
        currentChargeTime = totalElapsedTime;
        heroControl.StartRoutine(AttackProcess());
    }

    protected override void CancelInternal() => HideActionRange();

    /// <summary>A number beyond the rows strikes with the last one again.</summary>
    protected override void SendSkillInternal(int index, float attackRate, int attribute)
    {
        if (index is >= 1 and <= Attacks) m_selected = m_attacks[index - 1];
        // Nothing is selected until a first valid number has come.
        if (m_selected is not { } row) return;
        List<KyBattleObject> targets = GetAffectObjects(row, offset: index == AirAttack ? airAttackCheckOffset : 0);
        KyBattleObject? nearest = isMultiHit ? null : targets.MinBy(target => Vector3.Distance(target.Transform.Position, Position));
        foreach (KyBattleObject target in targets)
        {
            if ((!isMultiHit && target != nearest) || !IsHeroOrInLobby(target) || !CanSee(target)) continue;
            AttackParam attack = NewAttackAhead(target, (ATK_ATTR)attribute | StrikeAttr, row.Effects);
            attack.power = row.Power(attackRate, (ATK_ATTR)attribute);
            // One point ahead of the hero serves for all targets, whereas power and effects come
            // from the row.
            attack.to_pos = Position + Hero.Transform.Forward * 3;
            Send(target, attack);
        }
    }

    /// <summary>
    /// The longest time is tested first. With level times of 1 and 2 seconds, a hold of 1.5 gives
    /// level 2.
    /// </summary>
    private int LevelAt(float held) => held >= level3Time ? 3 : held >= level2Time ? 2 : 1;

    private IEnumerator AttackProcess()
    {
        Hero.HeroActionAfterAt(LevelAt(currentChargeTime));
        CountUse();
        // Runs on the hero's own time. The test comes before the step, so even a loop time of 0
        // waits one frame.
        for (float timer = 0; timer <= moveLooptime; timer += Hero.deltaTime) yield return null;
        Hero.trg_hero_action_after_end_loop();
    }

    private void setChargeEffect(int level)
    {
        // The level is stored only after the particle has been found, so a failed search is tried
        // again on the next call.
        if (level == currentChrageEffectLevel || !chargeGroundParticle.Find(heroControl)) return;
        chargeGroundParticle.Resize(s_ringSizes[level - 1]);
        currentChrageEffectLevel = level;
    }
}
