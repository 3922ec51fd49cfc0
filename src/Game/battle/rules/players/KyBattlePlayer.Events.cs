/*
 * Turns hits, heals, kills, deaths and captures into score, assist times and display. OnDamage
 * comes after the hit points have changed: it first books the heal or hit for the players
 * involved, even without a linked hero, and only then shows numbers and effects. The times of hurt
 * and help are read on the game clock by the WasLately checks. OnDeath clears the hurt times and
 * ends the streak that OnKill counts. Rewards of OnKill go back through the gauge and the hero's
 * attack queue.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What the player is told of: hits, heals, deaths and captures of its hero.
public partial class KyBattlePlayer
{
    /// <summary>So many seconds a hit or a help counts towards an assist.</summary>
    private const float AssistSeconds = 10;

    /// <summary>The game time at which each user last hurt, and last helped, this hero.</summary>
    private readonly Dictionary<int, float> m_hurtTimes = new(KyGameDefine.MAX_MULTIPLAYER_COUNT);
    private readonly Dictionary<int, float> m_helpTimes = new(KyGameDefine.MAX_MULTIPLAYER_COUNT);
    /// <summary>
    /// Null until the first death; each later one replaces it.
    /// </summary>
    private KyBattleDeathRecord? m_lastDeathRecord;

    public int GetDeathCount() => m_battlePlayerScore.DeathCount;
    public int GetKillCount() => m_battlePlayerScore.KillCount;
    public KyBattleDeathRecord? GetLastDeathRecord() => m_lastDeathRecord;

    /// <summary>Who killed this hero last; 0 for nobody.</summary>
    public int GetLastKilledUserId() => m_lastDeathRecord?.m_killerUserId ?? 0;

    public void CaptureLand() => m_battlePlayerScore.AddCaptureCount(1);
    public void NoteHelpFrom(int userId) => m_helpTimes[userId] = KyGameTimer.Game.time;
    public bool WasLatelyHurtBy(int userId) => IsRecent(m_hurtTimes, userId);
    public bool WasLatelyHelpedBy(int userId) => IsRecent(m_helpTimes, userId);

    /// <summary>After a hit or a heal has changed the hero's hit points.</summary>
    /// <returns>false, with nothing done, when the hero had none left before</returns>
    public virtual bool OnDamage(AttackParam aAttackParam, int aDamage, bool aIsWeak, int aBeforeHp)
    {
        if (aBeforeHp <= 0) return false;
        KyBattlePlayer? attacker = KyBattleUtility.PlayerOf(aAttackParam.owner);
        bool isHeal = aAttackParam.HasAttr(ATK_ATTR.HEAL);
        // A heal is booked by what the hero really gained: 200 on a hero at 950 of 1000 counts 50.
        // A hit passes both its full power and the life it took, so a blow of 500 against 120 left
        // books 120 lost and 500 power.
        if (isHeal) CountHeal(attacker, m_heroLink != null ? m_heroLink.Hp - aBeforeHp : aDamage);
        else CountHit(attacker, aDamage, Math.Min(aDamage, aBeforeHp));
        if (aDamage <= 0 || !IsHeroControllerLinked() || aAttackParam.HasAttr(ATK_ATTR.NO_DAMAGE_EFFECT)) return true;

        if (ShowsNumber(aAttackParam, attacker)) ShowNumber(aAttackParam, aDamage, aIsWeak, attacker);
        if (isHeal) ShowHeal(aAttackParam);
        else ShowHit(attacker);
        return true;
    }

    public void OnDeath(AttackParam attack, bool isWeak, DEATH_REASON reason)
    {
        KyBattlePlayer? killer = KyBattleUtility.PlayerOf(attack.owner);
        // A hero that fells itself has killer 0. The time is the rule time less what the timer
        // still shows, for example 300 - 180 = 120 seconds.
        m_lastDeathRecord = new KyBattleDeathRecord
        {
            m_deathReason = reason,
            m_killerUserId = killer is null || killer == this ? 0 : killer.m_id,
            m_time = KyBattleController.RuleTime - KyBattleController.GameTimer,
        };
        m_continuousKillCount = 0;
        // Hits on the life just lost must not count towards the next death; the help times stay.
        m_hurtTimes.Clear();
        KyBattleGuiCutInDeathManager.Play(this);
        if (!IsPlayedHere()) return;

        if (m_heroLink == null || !m_heroLink.IsEnableRebirthBuff) KyBattleGuiKillPlayerInfoManager.Open(attack, isWeak);
        KyBattleDeckCardManager.CancelCardAll();
    }

    private int KillVoice() =>
        m_heroControlLink.SceneObject.TryGetComponent(out KyBattleSkillPlacard? placard)
            ? placard.GetKillEnemyVoiceGroupId()
            : (int)MASTER_SOUND_ID.VO_KILL_ENEMY;

    public void OnKill()
    {
        // Raised before AddKill, which so gets 1 for the first kill since the last death.
        m_continuousKillCount++;
        m_battlePlayerScore.AddKill(m_continuousKillCount);
        if (!IsHeroControllerLinked()) return;

        if (IsPlayedHere()) KyAudioManager.PlaySe("se_game_kill00");
        if (m_heroLink.Hp > 0) m_heroControlLink.SendVoice(KillVoice());
        if (m_heroLink.GetEnabledBuffDebuff(SKILL_ADD_SKILLPOW_KILL) is { } gain) AddSkillGaugePercent(gain.param);
        if (m_heroLink.GetEnabledBuffDebuff(SKILL_HEAL_EACH_KILL) is not { } reward) return;
        // The reward is a share of the maximum, 0.1 of 2000 giving 200, and is only queued here:
        // the hit points change when the damage pass resolves it.
        var heal = new AttackParam { owner = m_heroLink, sender = m_heroLink, attr = ATK_ATTR.HEAL };
        heal.SetAndFixOverflowPower(reward.param * m_heroLink.MaxHp);
        m_heroLink.SendAttack(ref heal);
    }

    /// <summary>
    /// A user not yet noted is not recent; exactly ten seconds ago still is.
    /// </summary>
    private static bool IsRecent(Dictionary<int, float> times, int userId) =>
        times.TryGetValue(userId, out float time) && KyGameTimer.Game.time - time <= AssistSeconds;

    private void CountHeal(KyBattlePlayer? healer, int gained)
    {
        if (healer is null) return;

        // The blow of an enemy heals whoever drains it, which is the struck player's own doing.
        if (!healer.IsGroupId(m_groupId)) healer = this;
        // A heal at full life gains 0 and scores nothing, yet its giver is still noted as a
        // helper.
        if (gained > 0) healer.m_battlePlayerScore.AddHeal(gained);
        NoteHelpFrom(healer.m_id);
    }

    private void CountHit(KyBattlePlayer? attacker, int power, int lost)
    {
        if (power <= 0) return;
        m_battlePlayerScore.AddReceivedDamage(lost, power);
        // Damage without another player behind it is received but credited to nobody, and leaves
        // no hurt time for an assist.
        if (attacker is null || attacker == this) return;
        attacker.m_battlePlayerScore.AddSentDamage(lost, power);
        m_hurtTimes[attacker.m_id] = KyGameTimer.Game.time;
    }

    private bool ShowsNumber(in AttackParam attack, KyBattlePlayer? attacker)
    {
        // Protected damage hides the number from the attacker alone; the struck owner still sees
        // it. In a replay or while spectating, nearness to the camera decides instead.
        if (!KyBattleController.IsReplayOrSpectate())
            return IsOwner() || (attacker is not null && attacker.IsOwner() && !attack.HasAttr_2(ATK_ATTR_2.PROTECTED_DAMAGE));
        Camera? camera = KyBattleController.GetPlayerCamera();
        float viewDistance = KyBattleGuiPlayerDamageManager.GetDamaveViewDistanceReplay();
        return camera != null && Vector3.Distance(camera.Transform.Position, HeroPosition) <= viewDistance;
    }

    private void ShowNumber(in AttackParam attack, int damage, bool isWeak, KyBattlePlayer? attacker)
    {
        float usualPower = attacker?.m_battleHeroReal.TotalAttack ?? damage;
        KyBattleGuiPlayerDamageManager.EmitDamage(m_heroLink.Transform, damage, damage, usualPower, isWeak, IsOwner(),
            aIsHero: true, aIsHeal: attack.HasAttr(ATK_ATTR.HEAL));
    }

    private void ShowHeal(in AttackParam attack)
    {
        string effect = attack.HasAttr_2(ATK_ATTR_2.MINI_HEAL_EFFECT) ? "fx_heal_mini"
            : attack.HasAttr_2(ATK_ATTR_2.HEAL_WITH_RECOVERY_FLAG) ? "fx_heal_recovery"
            : "fx_heal";
        SkillFx.Under(m_heroLink.Transform, effect, selfManage: false);
        KyBattleGuiAllyHeroManager.NotifyHeal(this);
    }

    private void ShowHit(KyBattlePlayer? attacker)
    {
        if (m_heroFaceTextureController != null) m_heroFaceTextureController.EmitDamage(0);
        if (IsOwner() && attacker is not null && attacker != this) KyBattleGuiDamageDirectionManager.EmitDamage(attacker.m_id);
    }
}
