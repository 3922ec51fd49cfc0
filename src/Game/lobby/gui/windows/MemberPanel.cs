/*
 * Fills a name and three pictures from a lobby player or from a user record. Both Show overloads
 * only work out the paths; Load fetches the pictures and binds the loading to the owner.
 */
using common;
using Main.CacheData;

namespace Lobby.Windows;

/// <summary>Who is meant, in the questions to the host.</summary>
[TemplateRecord]
public sealed class MemberPanel
{
    public Image icon = null!, rank = null!, hero = null!;
    public TextLabel userName = null!;

    public void Show(LobbyPlayer player, Component owner)
    {
        userName.Text = player.Name();
        Load(player.IconPath(), player.battleRank.RankPath(), player.HeroMenuPath(), owner);
    }

    public void Show(structure.User? user, Component owner)
    {
        // The user may be null: the rank path is then null, and the other calls have to cope with
        // it.
        userName.Text = user.Name();
        Load(user.IconPath(), user?.battleRank.RankPath(), user.HeroMenuPath(), owner);
    }

    private void Load(string? iconPath, string? rankPath, string? heroPath, Component owner)
    {
        icon.ShowLoaded(iconPath).BindTo(owner);
        rank.ShowLoaded(rankPath).BindTo(owner);
        hero.ShowLoaded(heroPath).BindTo(owner);
    }
}
