/*
 * Shows a guild with the one button that the item's Type names, or a free place when GuildInfo is
 * null. Leaving and ending a guild go through confirmation windows, handing it over through
 * GuildMenuManager, and posting through the item's own callback.
 */
using Main.Common;
using Main.Windows;
using static Main.Community.UserGuild.EGuildComponentType;

namespace Main.Community.UserGuild;

/// <summary>One of the player's guilds, with one thing to do: leave it, end it, hand it over, or post there.</summary>
public sealed class GuildComponent : CustomListViewItem<GuildItem>
{
    public SceneObject m_goInfoRoot = null!, m_goNotJoinRoot = null!;
    public GuildInfo m_info = null!;
    public Button m_btnLeave = null!, m_btnDissolve = null!, m_btnMigration = null!, m_btnPost = null!;

    public override void SetData(GuildItem item)
    {
        Item = item;
        m_goInfoRoot.SetActive(item.GuildInfo is not null);
        m_goNotJoinRoot.SetActive(item.GuildInfo is null);
        if (item.GuildInfo is { } guild) m_info.SetData(guild);
        // GuildInfo may be null here, so the four permission checks have to accept null.
        Offer(m_btnLeave, Leave, item.GuildInfo.CanLeave());
        Offer(m_btnDissolve, Dissolve, item.GuildInfo.CanDissolve());
        Offer(m_btnMigration, Migration, item.GuildInfo.CanMigration());
        Offer(m_btnPost, Post, item.GuildInfo.CanPost());
    }

    protected override void StartStep()
    {
        m_btnLeave.Click.Add(() => WindowsManager.Instance.Show<GuildConfirmLeave, structure.Guild>(Item.GuildInfo!));
        m_btnDissolve.Click.Add(() => WindowsManager.Instance.Show<GuildConfirmDissolve, structure.Guild>(Item.GuildInfo!));
        m_btnMigration.Click.Add(() => GuildMenuManager.Instance.ShowMigrationSelect(true, Item.GuildInfo!));
        m_btnPost.OnClickUnique(_ => Item.OnTapCallback?.Invoke(Item)).BindTo(this);
    }

    /// <summary>
    /// Reads Item, so SetData must have stored it first. Type decides what is seen and permission
    /// what can be pressed: a Leave row whose guild cannot be left still shows its button, but
    /// without effect.
    /// </summary>
    private void Offer(Button button, EGuildComponentType type, bool isAllowed)
    {
        button.SceneObject.SetActive(Item.Type == type);
        button.Interactable = isAllowed;
    }
}
