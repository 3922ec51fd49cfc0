namespace Vandrix;

/// <summary>Knows everything that wears a team's colour, and recolours what belongs to one player.</summary>
public static class KyLobbyTeamColorChanger
{
    private static readonly List<ILobbyTeamColorChange> m_changeList = [];

    public static void Regist(ILobbyTeamColorChange changer) => m_changeList.Add(changer);
    public static void Unregist(ILobbyTeamColorChange changer) => m_changeList.Remove(changer);
    public static void UnregistAll() => m_changeList.Clear();

    public static void ChangeTeamColor(EGroupId groupId, int userId)
    {
        foreach (ILobbyTeamColorChange changer in m_changeList)
            if (changer.OwnerUserId == userId) changer.SetTeamColor(groupId);
    }
}
