/*
 * Supplies the part of the buff pass that concerns particular heroes. ApplyMode runs inside the
 * loop over the entries and sets levels, speeds, berserk and laughter; ApplyRulesOfSingleHeroes
 * runs once after it and may overrule the level. Both write to m_customLevel and
 * otherWinAnimation, so their order matters. The passive voices keep flags and a waiting time
 * between passes, which stop a line from being spoken on each one.
 */
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// The modes, levels and voices that buffs give to single heroes, frame by frame.
public partial class KyBattleHeroControl
{
    private const float LaughterDelay = 4, GlowReserve = 0.5f;
    private const int ClockCostume = 4;

    private void ApplyMode(KyBattleObjectBuffDebuff entry, ref BuffPass pass)
    {
        switch (entry.Effect)
        {
            case SKILL_HERO_CUSTOM_LEVEL_LAND_DIFF:
                m_customLevel = LevelByLands();
                // Level 2 leans the stance to -1, levels 4 and 5 to 1, and 0 and 3 leave it
                // neutral. The animator eases towards the value over time instead of jumping.
                float stance = m_customLevel switch { 2 => -1, >= 4 => 1, _ => 0 };
                if (m_hero.animator != null) m_hero.animator.SetFloat("stance", stance, 0.15f, Time.Delta);
                break;
            case SKILL_HERO_CUSTOM_LEVEL_TIME or SKILL_HERO_CUSTOM_LEVEL_SKILL_GUAGE:
                m_customLevel = (int)entry.Param2;
                if (entry.Effect == SKILL_HERO_CUSTOM_LEVEL_TIME && Is(MASTER_HERO_ID.LR00)) otherWinAnimation = true;
                break;
            case SKILL_HERO_SCALE_UP when Is(MASTER_HERO_ID.DB00):
                m_customLevel = 1;
                otherWinAnimation = true;
                break;
            case SKILL_HERO_FREEZE_TIME:
                EndSpecialWithFreezeTime();
                entry.param = 1;
                break;
            case SKILL_HERO_FREEZE_TIME_MOVE:
                entry.param = SpeedAgainstFrozenTime();
                pass.MovesInFrozenTime = true;
                break;
            case SKILL_HERO_MODE_CHANGE_ONI or SKILL_HERO_MODE_CHANGE_ONI_RA:
                paramsBufferForAttackBuffDebuff.AddEffect(SKILL_DESTROY_BUFF, p2: entry.Param4);
                // The destroying effect above applies on every client, but only the hero's own
                // client goes on to drive the berserk AI, and only while the hero has life.
                if (entry.Effect != SKILL_HERO_MODE_CHANGE_ONI || !IsLocalPlayer || m_hero.Hp < 1) break;
                Computer.UpdateBerserk(searchInterval: entry.Param3);
                pass.IsBerserk = true;
                break;
            case SKILL_DASH_ATTACK_NODEFENCE_BUFF when Is(MASTER_HERO_ID.SI00) && entry.LastTime > LaughterDelay:
                // The compound assignment calls UpdateLaughter even if the flag is already set,
                // which matters because the call also starts and stops the voice.
                pass.IsMute |= UpdateLaughter();
                break;
            case SKILL_DETERIORATION_DEFENCE_BY_USING_FUNNELS when HeroActions is not null:
                foreach (KyHeroAction action in HeroActions)
                    if (action is KyHeroActionFunnelControl flyers) entry.param = flyers.heroDefDownRatio;
                break;
        }
    }

    /// <summary>
    /// The level depends on the lead in captured lands and is higher when the hero's side is
    /// behind. With 1 land against 4 the lead is -3, giving level 5; with 4 against 1 it is 3,
    /// giving level 2. A lead beyond 7 either way gives 0.
    /// </summary>
    private int LevelByLands()
    {
        int lead = KyBattleController.GetCapturedLandNum(m_hero.GroupId)
            - KyBattleController.GetCapturedLandNum(KyBattleUtility.GetGroupIdInverse(m_hero.GroupId));
        return lead switch
        {
            >= -7 and <= -2 => 5,
            -1 => 4,
            0 or 1 => 3,
            >= 2 and <= 7 => 2,
            _ => 0,
        };
    }

    private void EndSpecialWithFreezeTime()
    {
        bool isActing = KyBattleTimeScaleManager.IsInFreezeActionTime() && KyBattleController.IsGameRunning;
        // Called on each pass while the entry lasts, so a special that is already ending is left
        // alone and not ended twice.
        if (isActing || m_hero.IsSpecialAttackEnding()) return;
        SpecialSkill.EndAtOnce();
    }

    private static float SpeedAgainstFrozenTime()
    {
        if (!KyBattleTimeScaleManager.IsValid) return 1;
        KyBattleTimeScaleManager time = KyBattleTimeScaleManager.Instance;
        // A fully stopped clock is answered with 0, which also avoids dividing by it.
        if (time.m_currentTimeScale == 0) return 0;
        // Dividing by the current scale makes up for the slowed clock: with a replay scale of 1
        // and a current scale of 0.1 the result is ten times CustomSpeedRatio.
        return KyBattleTimeScaleManager.CustomSpeedRatio * time.m_replayTimeScale / time.m_currentTimeScale;
    }

    /// <returns>whether the hero laughs, and so says nothing else</returns>
    private bool UpdateLaughter()
    {
        const int Laughter = (int)MASTER_SOUND_ID.VO_SI_HS;
        if (m_hero.IsLargeDamage() || m_hero.IsUpperDamage() || m_hero.IsDeading() || m_hero.IsStanDebuff || m_hero.IsFreezeDebuff(false)
            || KyBattleTimeScaleManager.IsFreezeTime())
        {
            m_effect.StopVoice(UserId, Laughter);
            return false;
        }
        // The previous pass left the voice disabled if the hero was laughing, so it must be
        // enabled before the next laugh can be spoken.
        m_effect.voiceEnable = true;
        if (m_effect.IsPlayVoice(UserId, Laughter)) return true;
        // The last record is passed in for the choice of the next and then replaced. If none is
        // found nothing is spoken, yet the hero still counts as laughing and stays mute.
        m_merrikLastLaughter = KyBattleUtility.GetVoiceRecordRandom(m_battlePlayer, Laughter, m_merrikLastLaughter);
        if (m_merrikLastLaughter is not null) Speak(m_merrikLastLaughter, Laughter, Transform, isAttached: true, priority: 0);
        return true;
    }

    private void ApplyRulesOfSingleHeroes()
    {
        switch ((MASTER_HERO_ID)HeroId)
        {
            case MASTER_HERO_ID.BN00 or MASTER_HERO_ID.BA00:
                AnnouncePassiveOnce(ref m_PenkuPassiveVoiceCallEnd);
                break;
            case MASTER_HERO_ID.BD00:
                AnnouncePassiveOnce(ref m_BugdollPassiveVoiceCallEnd);
                break;
            case MASTER_HERO_ID.RA00 when IsAffectingPassiveSkill():
                AnnounceSpentPassive();
                break;
            case MASTER_HERO_ID.FM00:
                if (m_hero.HasBuffDebuffBySkillId(HR_PASSIVE52)) m_customLevel = 1;
                KyMasterDataAllRecord? kills = KyMasterDataAll.GetById(vdx_Param_All_ID.AMAIRO_ANOTHER_MOTION_CONDITIONS);
                if (kills is not null && m_battlePlayer.GetKillCount() >= (int)kills.param1) otherWinAnimation = true;
                break;
            case MASTER_HERO_ID.IW00:
                m_customLevel = HasMarked(Hits.Target) ? 1 : 0;
                break;
            // Without a revenge counter the case does not match, and the level set earlier in the
            // pass stands.
            case MASTER_HERO_ID.SD00 when KyHeroActionRevengeCounter.GetCurrentRevengeCounter(this) is { } revenge:
                m_customLevel = revenge.getCurrentCumulatedDamage() > 0 ? 1 : 0;
                break;
            case MASTER_HERO_ID.OA00 when !KyBattleController.IsGameRunning && KyBattleController.IsGameResultCutting:
                m_customLevel = CostumeNo == ClockCostume ? 1 : 0;
                break;
        }
        if (PassiveSkillId == (int)HR_PASSIVE49 && m_hero.IsSpecialAttaking()) KeepGlowing();
    }

    /// <summary>
    /// The caller's flag is the memory: it turns true once an enabled entry of the passive is
    /// found, and from then on the method returns at once.
    /// </summary>
    private void AnnouncePassiveOnce(ref bool isAnnounced)
    {
        if (isAnnounced || !IsAffectingPassiveSkill()) return;
        foreach (KyBattleObjectBuffDebuff entry in m_hero.GetBuffDebuffList())
            isAnnounced |= entry.SkillId == PassiveSkillId && entry.IsEnable;
        if (isAnnounced) SendVoice((int)MASTER_SOUND_ID.VO_PASSIVE);
    }

    /// <summary>
    /// Speaks when the passive's entry is found disabled, then stays silent until the entry has
    /// been enabled again and Param4 has run out. With Param4 at 10, a second use spent after 6 is
    /// announced only at 10, if the entry is still disabled then.
    /// </summary>
    private void AnnounceSpentPassive()
    {
        // Clamping at 0 is what lets the test below compare with exactly 0.
        m_NalPassiveVoiceCallWaitTime = MathF.Max(0, m_NalPassiveVoiceCallWaitTime - KyGameTimer.Game.deltaTime);
        foreach (KyBattleObjectBuffDebuff entry in m_hero.GetBuffDebuffList())
        {
            if (entry.SkillId != PassiveSkillId) continue;
            if (entry.IsEnable || m_hero.IsHpZero()) m_NalPassiveVoiceCallEnd = false;
            else if (!m_NalPassiveVoiceCallEnd && m_NalPassiveVoiceCallWaitTime == 0)
            {
                SendVoice((int)MASTER_SOUND_ID.VO_PASSIVE);
                m_NalPassiveVoiceCallEnd = true;
                m_NalPassiveVoiceCallWaitTime = entry.Param4;
                return;
            }
        }
    }

    /// <summary>
    /// The sender must be this very hero, so the same debuff from somebody else does not count as a
    /// mark.
    /// </summary>
    internal bool HasMarked(KyBattleObject? target)
    {
        if (target == null) return false;
        foreach (KyBattleObjectBuffDebuff entry in target.GetBuffDebuffList())
            if (entry.Effect == SKILL_SMOKE_DEBUF && entry.SenderId == m_hero.m_Id) return true;
        return false;
    }

    /// <summary>This passive does not run out in the middle of the hero's special.</summary>
    private void KeepGlowing()
    {
        foreach (KyBattleObjectBuffDebuff entry in m_hero.GetBuffDebuffList())
            if (entry.SkillId == PassiveSkillId && entry.Duration >= 0)
                entry.Duration = MathF.Max(entry.Duration, entry.LastTime + GlowReserve);
    }
}
