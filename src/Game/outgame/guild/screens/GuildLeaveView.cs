/*
 * Fills the guild list through GuildUtility with the Leave component type before the view is
 * displayed, and allows the display at once.
 */
using Main.Common;
using System.Reactive.Linq;

namespace Main.Community.UserGuild;

/// <summary>The player's guilds, to leave one.</summary>
public sealed class GuildLeaveView : MainContentView
{
    public GuildList m_guildList = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        m_guildList.SetData(GuildUtility.GetGuildList(EGuildComponentType.Leave, null));
        return Observable.Return(true);
    }
}
