using System.Collections;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

/// <summary>The hero has two light weapons of which it takes one, and a heavy one that its special brings for a while.</summary>
public sealed class ThreeWeaponsRule : HeroRule
{
    private const int WeaponChangeDelayFrames = 10;

    private KyBattleHeroControl.VezodidaType m_baseVezodidaType;

    /// <summary>Whether the first of the light ones is in use, or would be.</summary>
    public bool IsVezodidaBaseTypeAS => m_baseVezodidaType == KyBattleHeroControl.VezodidaType.AS;

    public override void AddBuff(KyBattleObjectBuffDebuff entry)
    {
        if (!KyBattleManagerBase.IsVezodidaWeaponBuff(entry.EffectId)) return;
        Hero.RemoveBuffDebuff(other => other != entry && KyBattleManagerBase.IsVezodidaWeaponBuff(other.EffectId));
        if (entry.Effect == SKILL_HERO_MODE_CHANGE_NH_BK)
        {
            Hero.param_mode_change = 2;
            Control.Form.StartSpecialSkillTimer(entry);
        }
        else
        {
            m_baseVezodidaType =
                entry.Effect == SKILL_MODE_CHANGE_NH_SG ? KyBattleHeroControl.VezodidaType.SG : KyBattleHeroControl.VezodidaType.AS;
            Hero.param_mode_change = (int)m_baseVezodidaType;
            Control.SpecialSkill.StopTimer();
        }
        Control.Form.BecomeHero((int)entry.Param2);
    }

    public override void Respawn()
    {
        if (!Control.SpecialSkill.IsTimed) return;
        Control.SpecialSkill.StopTimer();
        Control.Passive.ExecPassiveSkill([IsVezodidaBaseTypeAS ? 2 : 1]);
    }

    public override void CallForSpecialEnd() => StartRoutine(TakeLightWeapon());

    /// <summary>One taunt for each light weapon, and for the heavy one a taunt with each of them on the back.</summary>
    public override void ChooseTaunt()
    {
        int weapon = (int)Hero.param_mode_change;
        Hero.int_tuant_type = weapon == 2 && !IsVezodidaBaseTypeAS ? 3 : weapon;
    }

    private IEnumerator TakeLightWeapon()
    {
        for (int frame = 0; frame < WeaponChangeDelayFrames; frame++) yield return null;
        Control.Passive.ExecPassiveSkill([Hero.int_sp_skill_param == 0 ? 2 : 1, 3]);
    }
}
