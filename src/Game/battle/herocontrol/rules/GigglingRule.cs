/*
 * Keeps a laugh going while the hero's special buff is enabled and past its delay. Each AfterBuffs
 * call either stops the laugh, when the hero is hurt, held or frozen, or starts another if none is
 * playing, and then shuts off other voices.
 */
namespace Vandrix;

/// <summary>During her special the hero laughs all the way, and says nothing else.</summary>
public sealed class GigglingRule : HeroRule
{
    private const int Laughter = (int)MASTER_SOUND_ID.VO_SI_HS;

    /// <summary>In seconds, from the beginning of the special.</summary>
    private const float LaughterDelay = 4;

    /// <summary>
    /// Handed to the next random draw, and null until the first one.
    /// </summary>
    private KyMasterDataSoundVoiceRecord? m_merrikLastLaughter;

    private bool IsKeptFromLaughing =>
        Hero.IsLargeDamage() || Hero.IsUpperDamage() || Hero.IsDeading() || Hero.IsStanDebuff || Hero.IsFreezeDebuff(false)
        || KyBattleTimeScaleManager.IsFreezeTime();

    public override void AfterBuffs(ref int level)
    {
        KyBattleObjectBuffDebuff? special = Hero.GetBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_DASH_ATTACK_NODEFENCE_BUFF);
        if (special is not { IsEnable: true, LastTime: > LaughterDelay }) return;
        KyBattleHeroEffect effect = Control.Effect;
        if (IsKeptFromLaughing)
        {
            effect.StopVoice(Control.UserId, Laughter);
            // Leaves before voiceEnable is cleared, so this call does not mute the hero's other
            // voices.
            return;
        }
        if (!effect.IsPlayVoice(Control.UserId, Laughter))
        {
            m_merrikLastLaughter = KyBattleUtility.GetVoiceRecordRandom(Control.BattlePlayer, Laughter, m_merrikLastLaughter);
            if (m_merrikLastLaughter is not null)
                Control.Speak(m_merrikLastLaughter, Laughter, Control.Transform, isAttached: true, priority: 0);
        }
        // Comes after Speak, so the laugh is started before voices are turned off.
        effect.voiceEnable = false;
    }
}
