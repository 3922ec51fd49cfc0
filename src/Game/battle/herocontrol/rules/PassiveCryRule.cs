using static Vandrix.MASTER_SOUND_ID;

namespace Vandrix;

/// <summary>The hero speaks of her passive, once for each target, in place of her usual cry.</summary>
public sealed class PassiveCryRule : HeroRule
{
    private bool m_VaruduPassiveVoiceCallEnd;

    public override void MeetFoe() => m_VaruduPassiveVoiceCallEnd = false;

    public override int ChooseVoice(int group)
    {
        if (group != (int)VO_N_ATTACK || m_VaruduPassiveVoiceCallEnd) return group;
        KyBattleObjectBuffDebuff? passive =
            Hero.GetBuffDebuffList().Find(static entry => entry.SkillId == (int)MASTER_CARD_ID.HR_PASSIVE26);
        m_VaruduPassiveVoiceCallEnd = passive is { IsEnable: true };
        return m_VaruduPassiveVoiceCallEnd ? (int)VO_PASSIVE : group;
    }
}
