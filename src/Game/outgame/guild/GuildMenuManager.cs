using Main.Common;

namespace Main.Community.UserGuild;

/// <summary>Leads from one screen of the guilds to another.</summary>
public sealed class GuildMenuManager : Singleton<GuildMenuManager>
{
    public MainContentView m_viewTop = null!;

    public void ShowMyGuild(bool aIsStack) => throw new NotSupportedException();
    public void ShowTop(bool aIsStack, structure.Guild aTargetGuild, Action? aOnBackCallback) => throw new NotSupportedException();
    public void ShowTop(bool aIsStack, int aGuildId, Action? aOnBack) => throw new NotSupportedException();
}
