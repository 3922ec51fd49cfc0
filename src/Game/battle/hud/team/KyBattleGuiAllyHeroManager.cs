namespace Vandrix;

/// <summary>The list of the local player's team-mates.</summary>
public sealed class KyBattleGuiAllyHeroManager : Singleton<KyBattleGuiAllyHeroManager>
{
    /// <summary>From the top down; as many as a team can have team-mates.</summary>
    public List<KyBattleGuiAllyHeroHp> m_allyPlayers = [];
    private int m_registCount;

    /// <summary>Opponents and the local player take no entry; in a battle that is only watched nobody does.</summary>
    public static void RegistPlayer(KyBattlePlayer? aPlayer, int aOwnerGroupId)
    {
        if (!IsValid || aPlayer is null || aPlayer.m_groupId != aOwnerGroupId || aPlayer.IsOwner()
            || KyBattleController.IsReplayOrSpectate())
            return;
        if (Instance.m_registCount >= Instance.m_allyPlayers.Count) return;
        KyBattleGuiAllyHeroHp entry = Instance.m_allyPlayers[Instance.m_registCount++];
        if (entry == null) return;
        entry.SceneObject.SetActive(true);
        entry.SetPlayer(aPlayer);
    }

    public static void ResetAll()
    {
        if (!IsValid) return;
        Instance.m_registCount = 0;
        foreach (KyBattleGuiAllyHeroHp entry in Instance.m_allyPlayers)
        {
            entry.ResetPlayer();
            entry.SceneObject.SetActive(false);
        }
    }

    public static void NotifyHeal(KyBattlePlayer? aPlayer)
    {
        if (!IsValid) return;
        foreach (KyBattleGuiAllyHeroHp entry in Instance.m_allyPlayers)
            if (entry.SceneObject.ActiveInHierarchy) entry.NotifyHeal(aPlayer);
    }

    /// <summary>For a hero that has changed its form.</summary>
    public static void UpdateIcon(KyBattlePlayer? aPlayer)
    {
        if (!IsValid || aPlayer is null) return;
        foreach (KyBattleGuiAllyHeroHp entry in Instance.m_allyPlayers)
            if (entry.BattlePlayerLink == aPlayer) entry.UpdateIcon(aPlayer);
    }
}
