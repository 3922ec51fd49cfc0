/*
 * Turns the id of a passive skill into three choices: when it should work, how one sees that it
 * does, and what switching it does. KyBattleHeroControl reads them in each of its steps; nothing
 * is stored here. The choices must fit together: a kind known by its flag needs a switching that
 * sets the flag, and one known by its range needs Switching.Range, or the update would find a
 * difference each time.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>How a passive skill is run; the id of its row decides that.</summary>
/// <param name="When">when it should be in effect</param>
/// <param name="Sign">by what one knows that it is</param>
/// <param name="Switch">what switching it on and off does</param>
public readonly record struct PassiveKind(PassiveKind.Condition When, PassiveKind.Evidence Sign, PassiveKind.Switching Switch)
{
    /// <summary>
    /// Never matches no case in the base IsEnablePassiveSkill, so the update does not start such a
    /// skill; it needs a direct call of SetEnablePassiveSkill or ExecPassiveSkill.
    /// </summary>
    public enum Condition { Never, Running, Alive, FromDeathOn, AtDeath, LowLife, AliveUnlessDummy, FullGauge, Delayed }

    /// <summary>
    /// None always reads as not in effect, so the skill is switched on in each update in which its
    /// condition holds. Such a condition has to end by itself, as Delayed does when the execution
    /// clears its flag.
    /// </summary>
    public enum Evidence { None, Flag, Range, Buff }

    /// <summary>
    /// Only Range, FlagOnce, FlagAlways and BuffToggle do something of their own when switched off;
    /// BuffOnce and AfterDeath leave the buff alone, and Always executes in both directions.
    /// </summary>
    public enum Switching { Range, BuffOnce, FlagOnce, FlagAlways, BuffToggle, AfterDeath, Always }

    /// <summary>None for a row that other code runs, or that only holds numbers.</summary>
    public static PassiveKind? Of(int passiveId) => (MASTER_CARD_ID)passiveId switch
    {
        HR_PASSIVE05 or HR_PASSIVE08 or HR_PASSIVE18 or HR_PASSIVE34 or HR_PASSIVE46 or HR_PASSIVE48 or HR_PASSIVE53 or HR_PASSIVE59
            or HR_PASSIVE68 => new(Condition.Running, Evidence.Flag, Switching.FlagOnce),
        HR_PASSIVE10 or HR_PASSIVE11 or HR_PASSIVE12 or HR_PASSIVE14 or HR_PASSIVE19 or HR_PASSIVE21 or HR_PASSIVE24 or HR_PASSIVE25
            or HR_PASSIVE27 or HR_PASSIVE28 or HR_PASSIVE29 or HR_PASSIVE35 or HR_PASSIVE38 or HR_PASSIVE39 or HR_PASSIVE42
            or HR_PASSIVE47 => new(Condition.Running, Evidence.Buff, Switching.BuffOnce),
        HR_PASSIVE16 or HR_PASSIVE26 => new(Condition.Running, Evidence.Buff, Switching.FlagOnce),
        HR_PASSIVE30 => new(Condition.Running, Evidence.Buff, Switching.BuffToggle),
        HR_PASSIVE03 or HR_PASSIVE07 or HR_PASSIVE32 or HR_PASSIVE33 or HR_PASSIVE40 or HR_PASSIVE45 or HR_PASSIVE50 or HR_PASSIVE56
            or HR_PASSIVE57 or HR_PASSIVE65 or HR_PASSIVE66 or HR_PASSIVE67 => new(Condition.Alive, Evidence.Flag, Switching.FlagOnce),
        HR_PASSIVE31 or HR_PASSIVE69 => new(Condition.Alive, Evidence.Buff, Switching.BuffOnce),
        HR_PASSIVE02 or HR_PASSIVE15 or HR_PASSIVE51 or HR_PASSIVE61 => new(Condition.Alive, Evidence.Range, Switching.Range),
        HR_PASSIVE04 or HR_PASSIVE37 => new(Condition.FromDeathOn, Evidence.Range, Switching.Range),
        HR_PASSIVE06 => new(Condition.AtDeath, Evidence.None, Switching.BuffOnce),
        HR_PASSIVE09 => new(Condition.LowLife, Evidence.Buff, Switching.BuffToggle),
        HR_PASSIVE13 => new(Condition.AliveUnlessDummy, Evidence.Buff, Switching.BuffOnce),
        HR_PASSIVE55 => new(Condition.FullGauge, Evidence.Buff, Switching.BuffToggle),
        HR_PASSIVE49 => new(Condition.Delayed, Evidence.None, Switching.Always),
        HR_PASSIVE01 => new(Condition.Never, Evidence.Buff, Switching.AfterDeath),
        HR_PASSIVE20 or HR_PASSIVE43 or HR_PASSIVE52 or HR_PASSIVE54 => new(Condition.Never, Evidence.Buff, Switching.FlagAlways),
        _ => null,
    };
}
