/*
 * Ties the hero's level, weapon mode, win, return and camera to its passive and mode-change buffs.
 * AfterBuffs sets the level that Camera reads later, and RemoveBuff holds the mode at 1 until a
 * stun is over. One parameter row serves twice: param1 is the kill count for the other win, param2
 * the chance of the other return.
 */
using static Vandrix.MASTER_CARD_ID;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>
/// His strong glasses: while they are in focus he strikes in another way, and he takes them off only when nothing stuns him.
/// </summary>
public sealed class SpectaclesRule : HeroRule
{
    private bool delaysModeChangeInit;

    public override void AfterBuffs(ref int level)
    {
        if (Hero.HasBuffDebuffBySkillId(HR_PASSIVE52)) level = 1;
        KyMasterDataAllRecord? kills = KyMasterDataAll.GetById(vdx_Param_All_ID.AMAIRO_ANOTHER_MOTION_CONDITIONS);
        if (kills is not null && Control.BattlePlayer.GetKillCount() >= (int)kills.param1) Control.Ceremony.ChooseWin(isOther: true);
    }

    public override void RemoveBuff(KyBattleObjectBuffDebuff entry)
    {
        if (entry.Effect == SKILL_HERO_MODE_CHANGE_FM && Hero.IsStanDebuff)
        {
            // The mode's buff is gone already, so this flag alone remembers that the end of the
            // stun must set the mode back to 0.
            delaysModeChangeInit = true;
            Hero.param_mode_change = 1;
        }
        else if (entry.Effect == SKILL_STAN && delaysModeChangeInit && Hero.param_mode_change == 1)
        {
            delaysModeChangeInit = false;
            Hero.param_mode_change = 0;
        }
    }

    public override bool ChooseOtherRespawn()
    {
        KyMasterDataAllRecord? conditions = KyMasterDataAll.GetById(vdx_Param_All_ID.AMAIRO_ANOTHER_MOTION_CONDITIONS);
        bool isChosen = conditions is not null && Randoms.Range(0f, 1f) <= conditions.param2;
        // A fox fire component decides for the other return whatever the draw gave; without it, a
        // param2 of 0.3 means about three times in ten.
        if (!SceneObject.TryGetComponent(out KyBattleSkillFoxFire? foxFire)) return isChosen;
        foxFire.ShowMaskModel();
        return true;
    }

    public override MASTER_HERO_ID? Camera(bool isFinish)
    {
        if (Control.CustomLevel != 1 || Hero.param_mode_change != 0 || !Hero.IsAttacking()) return null;
        return isFinish ? CAM_FINISH_NORMAL_ABI_FAR_FM00 : CAM_ATTACK_NORMAL_ABI_FAR_FM00;
    }
}
