/*
 * Shows one chat line in one of three layouts and handles its buttons. SetData turns on the layout
 * for the line's type and fills it; the buttons, bound once in StartStep, copy the message, show
 * it whole or ask about muting. After a yes, Mute stores the member under the line's room, saves,
 * and has the list drop him.
 */
using common;
using Main.CacheData;
using Main.Common;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

/// <summary>A line of the room's chat: the player's own, another member's, or the room's.</summary>
public sealed class CompeChatComponent : CustomListViewItem<CompeChatItem>
{
    public CompeChatList m_chatList = null!;

    public SceneObject m_goSelfRoot = null!;
    public TextLabel m_txtSelfName = null!, m_txtSelfMessage = null!;
    public Image m_imgSelfColor = null!;

    public SceneObject m_goMemberRoot = null!;
    public TextLabel m_txtMemberName = null!, m_txtMemberMessage = null!;
    public Image m_imgMemberColor = null!;

    /// <summary>Asks whether to hide what this member says.</summary>
    public Button m_btnMember = null!;

    public SceneObject m_goSystemRoot = null!;
    public TextLabel m_txtSystemMessage = null!;
    public Button m_btnCopyClipboard = null!;

    /// <summary>A row has room for one line of a message. These show all of it.</summary>
    public Button[] m_read = [];
    public Color m_colBlueTeam, m_colRedTeam, m_colOwner;

    public override void SetData(CompeChatItem item)
    {
        Item = item;
        m_goSelfRoot.SetActive(item.Type == ECompeChatType.Self);
        m_goMemberRoot.SetActive(item.Type == ECompeChatType.Member);
        m_goSystemRoot.SetActive(item.Type == ECompeChatType.System);
        // The room's own lines cannot be copied.
        m_btnCopyClipboard.SceneObject.SetActive(item.Type != ECompeChatType.System);
        // A line from the room has neither sender nor team colour, so only its text is set.
        if (item.Type == ECompeChatType.System) m_txtSystemMessage.Text = item.Message;
        else if (item.Type == ECompeChatType.Self) Show(m_txtSelfName, item.SenderName, m_txtSelfMessage, m_imgSelfColor);
        else Show(m_txtMemberName, item.SenderName.ApplyNgword(), m_txtMemberMessage, m_imgMemberColor);
    }

    protected override void StartStep()
    {
        // The handlers look at Item when pressed, not now, so they act on whichever line the row
        // shows by then.
        m_btnMember.OnClickUnique(_ => AskToMute()).BindTo(this);
        foreach (Button button in m_read) button.OnClickUnique(_ => Read()).BindTo(this);
        m_btnCopyClipboard.OnClickUnique(_ => YbUtility.CopyTextToClipboard(Item.Message)).BindTo(this);
    }

    private void Read()
    {
        // The same rule as in SetData: the player sees his own name as it is, and others' names
        // after ApplyNgword.
        string name = Item.Type == ECompeChatType.Self ? Item.SenderName : Item.SenderName.ApplyNgword();
        OutgameDialogManager.Instance.ShowInfomationDialog(name, Item.Message, null, null);
    }

    private void Show(TextLabel nameLabel, string name, TextLabel message, Image colour)
    {
        nameLabel.Text = name;
        message.Text = Item.Message;
        // A sender in neither team gets the owner's colour.
        colour.Color = Item.Team switch
        {
            CompetitionTeam.TEAM_BLUE => m_colBlueTeam,
            CompetitionTeam.TEAM_RED => m_colRedTeam,
            _ => m_colOwner,
        };
    }

    /// <summary>The row may show somebody else by the time of the answer.</summary>
    private void AskToMute()
    {
        // Kept in a local, so that the answer mutes the member who was asked about even if Item
        // has changed meanwhile.
        CompeChatItem asked = Item;
        string question = KyMasterDataText.GetText(TX_COMPE_TOP_TAB_MUTE_CHAT).Replace("{0}", asked.SenderName, StringComparison.Ordinal);
        OutgameDialogManager.Instance.ShowConfirmDialog(
            KyMasterDataText.GetText(TX_COMPE_TITLE), question, () => Mute(asked), okName: null, cancelName: null);
    }

    private void Mute(CompeChatItem line)
    {
        Dictionary<int, ListIntWrapper> muted = ObservableUserData.CompeMuteChat;
        // The first mute in a room creates that room's list and stores it in the dictionary, so
        // the id added next is part of what is saved.
        if (!muted.TryGetValue(line.CompeRoomId, out ListIntWrapper? members)) muted[line.CompeRoomId] = members = new ListIntWrapper();
        members.Data.Add(line.UserId);
        KySave.SaveHomeCompeMuteChat(muted);
        // Gets the member's id rather than the line, as the mute concerns the member and not a
        // single message.
        m_chatList.RemoveData(line.UserId);
    }
}
