using Main.Common;

namespace Main.Community.UserGuild;

/// <summary>Leads from one screen of the guilds to another.</summary>
public sealed class GuildMenuManager : Singleton<GuildMenuManager>
{
    public MainContentView m_viewTop = null!;

    public void ShowTop(bool aIsStack, int aGuildId, Action? aOnBack) => throw new NotSupportedException();
}
