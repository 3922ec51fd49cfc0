/*
 * Lists guilds by the Migration component type. The list is built again on coming back as well, so
 * that a change made on a later screen is taken in.
 */
using Main.Common;
using System.Reactive.Linq;

namespace Main.Community.UserGuild;

/// <summary>The player's guilds, to hand one over.</summary>
public sealed class GuildMigrationView : MainContentView
{
    public GuildList m_guildList = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        _updateGuildList();
        return Observable.Return(true);
    }

    public override void BeforeDisplayOnBack(MainContentView? preview) => _updateGuildList();

    private void _updateGuildList() => m_guildList.SetData(GuildUtility.GetGuildList(EGuildComponentType.Migration, null));
}
