/*
 * Fills the guild list through GuildUtility with the Dissolve component type before the view is
 * displayed, then lets the display go ahead at once.
 */
using Main.Common;
using System.Reactive.Linq;

namespace Main.Community.UserGuild;

/// <summary>The player's guilds, to end one.</summary>
public sealed class GuildDissolveView : MainContentView
{
    public GuildList m_guildList = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        m_guildList.SetData(GuildUtility.GetGuildList(EGuildComponentType.Dissolve, null));
        return Observable.Return(true);
    }
}
