namespace Vandrix;

/// <summary>The tabs at the lounge's lower edge: motions, stamps, phrases and chat.</summary>
public sealed class KyLobbyGuiTabMenu : Component
{
    private ELobbyTabIndex m_currentTab;

    public ELobbyTabIndex CurrentTab => m_currentTab;

    public void Init() => throw new NotSupportedException();
}
