/*
 * Draws a member on the guild's screen and handles the row's two buttons. The top button opens the
 * card of another member; the comment button appears on the player's own row if he can post. Both
 * handlers keep the item in a local before they open a window, because the row may be bound to
 * somebody else when the callback runs. The results are written to that item, so a later SetData
 * shows them.
 */
using Main.CacheData;
using Main.Common;
using Main.Windows;
using structure;

namespace Main.Community.UserGuild;

/// <summary>A member of a guild. Others lead to their cards; the player's own row to what he tells the guild.</summary>
public sealed class GuildTopProfileComponent : CustomListViewItem<GuildTopProfileItem>
{
    /// <summary>With the comment, which only members see, and without it.</summary>
    public int m_heightJoin, m_heightNotJoin;
    public GuildMember m_member = null!;
    public Button m_btnTop = null!, m_btnInputComment = null!;
    public SceneObject m_goComment = null!, m_goMaster = null!;

    /// <summary>Mark the player's own row, and those that lead on.</summary>
    public SceneObject m_goMine = null!, m_goArrow = null!;
    public TextLabel m_txtComment = null!;

    /// <summary>Stands in the place of a comment that was never written.</summary>
    public SceneObject m_noComment = null!;

    public override void SetData(GuildTopProfileItem item)
    {
        Item = item;
        m_member.SetData(item.profile);
        m_goMaster.SetActive(item.guild.guildMaster?.userId == item.profile.userId);
        m_goComment.SetActive(item.guild.CanPost());
        ShowComment(item.comment ?? "");
        m_btnInputComment.SceneObject.SetActive(item.IsMine && item.guild.CanPost());
        m_btnTop.Enabled = !item.IsMine;
        m_goMine.SetActive(item.IsMine);
        m_goArrow.SetActive(!item.IsMine);
    }

    protected override void StartStep()
    {
        m_btnTop.Click.Add(OpenCard);
        m_btnInputComment.Click.Add(WriteComment);
    }

    protected override void Release()
    {
        m_member.Release();
        base.Release();
    }

    private void ShowComment(string comment)
    {
        // The word filter touches the label only; the item keeps the text as written, and the
        // input window opens with that.
        m_txtComment.Text = comment.ApplyNgword();
        m_noComment.SetActive(comment.Length == 0);
    }

    private void OpenCard()
    {
        GuildTopProfileItem shown = Item;
        // Read before the card opens, so the callback sets the opposite of the state at opening.
        // If it ran twice, a follow of true would still end as false and not flip back.
        bool wasFollowed = shown.follow;
        UserCard.Open(
            new message.ReqGetFriendDeck { followUserId = { shown.profile.userId } },
            wasFollowed,
            new FollowWindow.OpenContext
            {
                dontRedisplayWhenReturn = true,
                isShowBadReputationMenu = true,
                isHideBadReputationReason = true,
            },
            () => shown.follow = !wasFollowed);
    }

    private void WriteComment()
    {
        GuildTopProfileItem own = Item;
        WindowsManager.Instance.Show<GuildCommentInput, (Guild, string), string>((own.guild, own.comment ?? ""), written =>
        {
            own.comment = written;
            // The guild record holds the message as well, so the player's entry there is brought
            // in line with the item.
            GuildUserMessage? told = own.guild.guildUserMessage.Find(static one => ObservableUserData.User.IsMyself(one.userId));
            if (told is not null) told.message = written;
            // The data above is updated in any case; the label only while this component still
            // exists and shows the same item.
            if (this != null && Item == own) ShowComment(written);
        });
    }
}
