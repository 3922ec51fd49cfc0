/*
 * Keeps a glow on the hero's figure in step with the entries of the passive skill. AddBuff lights
 * it, AfterBuffs stretches the entry during the special, and RemoveBuff puts it out once the last
 * such entry is gone. Outside a running match FirstLevel returns the level to 0 and picks the
 * usual win, before AfterBuffs is asked.
 */
namespace Vandrix;

/// <summary>
/// Her passive makes the hero glow, and lasts through her special. Who glows at the end of the match wins in another way.
/// </summary>
public sealed class GlowingRule : HeroRule
{
    /// <summary>In seconds.</summary>
    private const float GlowReserve = 0.5f;

    public override int FirstLevel(int last)
    {
        if (!KyBattleController.IsGameRunning) return last;
        Control.Ceremony.ChooseWin(isOther: false);
        return 0;
    }

    public override void AfterBuffs(ref int level)
    {
        // A Duration of 10 becomes 10.3 once LastTime is 9.8. Negative durations are passed over,
        // since Max would make them positive.
        if (!Hero.IsSpecialAttaking()) return;
        foreach (KyBattleObjectBuffDebuff entry in Hero.GetBuffDebuffList())
            if (entry.SkillId == Control.PassiveSkillId && entry.Duration >= 0)
                entry.Duration = MathF.Max(entry.Duration, entry.LastTime + GlowReserve);
    }

    public override void AddBuff(KyBattleObjectBuffDebuff entry)
    {
        if (entry.SkillId == Control.PassiveSkillId && SceneObject.TryGetComponentInChildren(out KyHeroEmissionCange? glow))
            glow.UseEmission();
    }

    public override void RemoveBuff(KyBattleObjectBuffDebuff entry)
    {
        // Another entry of the same skill keeps the glow alight.
        if (entry.SkillId != Control.PassiveSkillId || Hero.HasBuffDebuffBySkillId(Control.PassiveSkillId)) return;
        var glow = GetComponentInChildren<KyHeroEmissionCange>();
        if (glow == null) return;
        if (KyBattleController.IsGameRunning)
        {
            glow.UnUseEmssion();
            Control.SendVoice((int)MASTER_SOUND_ID.VO_PASSIVE);
        }
        else glow.SetGrayScaleContrast(KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_VARERI_GRAYSCALE_CONTRAST)?.param1 ?? 1);
    }
}
