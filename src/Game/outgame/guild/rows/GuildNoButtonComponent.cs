/*
 * Binds a guild, or a free place, to a row that opens the guild's screen when tapped. Type picks
 * the parts: own guilds and found ones share the info block and have a root each, while NotJoin
 * shows the free place and turns the button off. The tap reads GuildInfo when it happens, so a
 * record exchanged in the item is the one opened.
 */
using Main.Common;
using static Main.Community.UserGuild.EGuildNoButtonComponentType;
using static structure.Guild;

namespace Main.Community.UserGuild;

/// <summary>A guild that leads to its screen: one of the player's, or one that was found.</summary>
public sealed class GuildNoButtonComponent : CustomListViewItem<GuildNoButtonItem>
{
    public Button m_btnTop = null!;
    public SceneObject m_goInfoRoot = null!, m_goNotJoinRoot = null!;
    public GuildInfo m_info = null!;
    public SceneObject m_goMyGuildRoot = null!, m_goRequestBadge = null!, m_goMainTag = null!, m_goRequestingTag = null!;
    public SceneObject m_goSearchRoot = null!;
    public GuildConditionTag m_conditionTag = null!;

    public override void SetData(GuildNoButtonItem item)
    {
        Item = item;
        m_goInfoRoot.SetActive(item.Type != NotJoin);
        m_goNotJoinRoot.SetActive(item.Type == NotJoin);
        m_goMyGuildRoot.SetActive(item.Type == MyGuild);
        m_goSearchRoot.SetActive(item.Type == Search);
        m_btnTop.Interactable = item.Type != NotJoin;
        // The order matters: IsGuildMaster must be false for a null guild, because the next
        // operand reads the guild.
        m_goRequestBadge.SetActive(item.Type == MyGuild && item.GuildInfo.IsGuildMaster() && item.GuildInfo!.isQueueRequest);
        if (item.GuildInfo is not { } guild) return;
        m_info.SetData(guild);
        m_goMainTag.SetActive(guild.isMainGuild);
        m_goRequestingTag.SetActive(guild.joinStatus == JoinStatus.JOIN_REQUEST);
        m_conditionTag.SetData(guild);
    }

    protected override void StartStep() => m_btnTop.Click.Add(() => GuildMenuManager.Instance.ShowTop(true, Item.GuildInfo!, null));
}
