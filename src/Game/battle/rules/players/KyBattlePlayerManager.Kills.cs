using battle;

namespace Vandrix;

// The book of deaths, kills and levels.
public partial class KyBattlePlayerManager
{
    /// <summary>Counts a death, and for the other side the kill and its assists.</summary>
    public static DEATH_REASON NotifyDeath(KyBattlePlayer dead, in AttackParam attack, bool isWeak)
    {
        KyBattlePlayer? killer = KyBattleUtility.PlayerOf(attack.owner);
        if (killer == dead) killer = null;
        DEATH_REASON reason = GetDeathReason(attack, killer is not null);
        dead.m_battlePlayerScore.AddDeath();
        if (killer is not null && killer.m_groupId != dead.m_groupId)
        {
            CountAssists(killer, dead);
            killer.OnKill();
            LevelUp(killer, isAnnounced: reason is DEATH_REASON.NORMAL_ATTACK or DEATH_REASON.SKILL_ATTACK or DEATH_REASON.SPECIAL_ATTACK);
        }
        dead.OnDeath(attack, isWeak, reason);
        return reason;
    }

    /// <summary>A captured land raises every hero of the group by a level.</summary>
    public static void AddTeamLevel(int groupId)
    {
        foreach (KyBattlePlayer player in Players)
            if (player.IsGroupId(groupId)) LevelUp(player, isAnnounced: true);
    }

    private static DEATH_REASON GetDeathReason(in AttackParam attack, bool hasKiller)
    {
        if (attack.HasAttr(ATK_ATTR.SUSPEND_PENALTY)) return DEATH_REASON.SUSPEND_PENALTY;
        if (attack.HasAttr(ATK_ATTR.FALL)) return DEATH_REASON.FALL_HELL;

        // A titan is no player, so it has to be known before a death without a killer counts as the hero's own doing.
        if (attack.HasAttr_2(ATK_ATTR_2.TITANSTAMP)) return DEATH_REASON.TITAN_STAMP;
        if (attack.HasAttr_2(ATK_ATTR_2.TITANBODY)) return DEATH_REASON.TITAN_BODY;
        if (attack.HasAttr(ATK_ATTR.SUICIDE) || !hasKiller) return DEATH_REASON.SUICIDE_ATTACK;
        if (attack.HasAttr(ATK_ATTR.SPECIAL)) return DEATH_REASON.SPECIAL_ATTACK;
        return attack.HasAttr(ATK_ATTR.SKILL) ? DEATH_REASON.SKILL_ATTACK : DEATH_REASON.NORMAL_ATTACK;
    }

    private static void CountAssists(KyBattlePlayer killer, KyBattlePlayer dead)
    {
        foreach (KyBattlePlayer ally in Players)
        {
            if (ally == killer || ally.m_groupId != killer.m_groupId) continue;
            if (dead.WasLatelyHurtBy(ally.m_id)) ally.m_battlePlayerScore.AddKillAssist();
            if (killer.WasLatelyHelpedBy(ally.m_id)) ally.m_battlePlayerScore.AddAssist();
        }
    }

    private static void LevelUp(KyBattlePlayer player, bool isAnnounced)
    {
        int before = player.GetHeroLevel();
        player.AddLevel();
        if (!isAnnounced || !player.IsPlayedHere() || player.GetHeroLevel() <= before) return;
        KyBattleGuiLevelUpManager.EmitLevelUp(player.GetHeroLevel());
        KyAudioManager.PlaySe("se_game_levelup00", aDelay: 0.4f);
    }
}
