namespace Vandrix;

/// <summary>Everybody whom a blast may reach.</summary>
public static class BlastTargets
{
    /// <summary>The heroes and, in the lounge, its things that can be knocked about; a new list.</summary>
    public static List<KyBattleObject> All()
    {
        List<KyBattleObject> targets = [];
        foreach (KyBattlePlayer player in KyBattlePlayerManager.BattlePlayerList ?? [])
            if (player.m_heroLink != null) targets.Add(player.m_heroLink);
        if (KyLobbyReactObjectManager.IsValid) targets.AddRange(KyLobbyReactObjectManager.Instance.m_objectList);
        return targets;
    }
}
