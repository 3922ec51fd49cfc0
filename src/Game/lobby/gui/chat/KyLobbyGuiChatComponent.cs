/*
 * Draws one chat item in one of five layouts: own or member's words in full, the same two in
 * short, and the notice. SetData only stores the item and its height; AfterFrameStep then switches
 * the layouts and fills in texts and images, once per assignment. HeightOf works apart from this
 * on the list's template, and KyLobbyGuiChatList stores its result in the item before a row takes
 * it over. Muting runs from the dialog through a socket request to the chat log.
 */
using common;
using lobbymessage;
using Main.Common;
using Network.WebSocket;
using static Vandrix.KyLobbyGuiChatItem.ELobbyChatType;

namespace Vandrix;

/// <summary>
/// A row of the lounge's chat. It can show everything: the player's own words, another member's, a notice, and each of them short.
/// </summary>
public sealed class KyLobbyGuiChatComponent : CustomListViewItem<KyLobbyGuiChatItem>
{
    public KyLobbyGuiChatLog m_chatLog = null!;
    public Animator m_fadeAnimator = null!;
    public CanvasGroup m_canvasGroup = null!;

    public SceneObject m_goSelfRoot = null!, m_goSelfMessageRoot = null!;
    public TextLabel m_txtSelfName = null!, m_txtSelfMessage = null!, m_txtSelfDate = null!;
    public Image m_imgSelfIcon = null!, m_imgSelfStamp = null!;

    public SceneObject m_goMemberRoot = null!, m_goMemberMessageRoot = null!;
    public TextLabel m_txtMemberName = null!, m_txtMemberMessage = null!, m_txtMemberDate = null!;
    public Image m_imgMemberIcon = null!, m_imgMemberStamp = null!;

    /// <summary>Asks whether to hide what this member says.</summary>
    public Button m_btnMember = null!;

    public SceneObject m_goSystemRoot = null!;
    public TextLabel m_txtSystemMessage = null!;
    public Button m_btnCopyClipboard = null!;
    public SimpleChatBody simpleSelfChat = null!, simpleMemberChat = null!;

    private float m_height;

    /// <summary>The row still shows its last item.</summary>
    private bool m_isSetData;

    public float Height => m_height;

    private bool IsSelf => Item.ChatType == Self;

    /// <summary>
    /// Drawing waits for AfterFrameStep, so when a row gets several items within one frame only the
    /// last is drawn.
    /// </summary>
    public override void SetData(KyLobbyGuiChatItem aItem)
    {
        Item = aItem;
        m_isSetData = true;
        // Only free text in a full row can be copied; stamps, fixed phrases, notices and short
        // rows hide the button.
        m_btnCopyClipboard.SceneObject.SetActive(!aItem.IsSimple && aItem.Msg.messageType == MessageType.MESTYPE_FREE);
        m_height = aItem.Height;
        // PlayFadeIn does nothing for such an item, so the row must be made opaque here.
        if (aItem.IsPlayedFadein) m_canvasGroup.Alpha = 1;
    }

    /// <summary>Only the list's template is asked: rows take the heights of their items.</summary>
    public float HeightOf(KyLobbyGuiChatItem item)
    {
        // Short items are sorted out first because they keep their message type: a short stamp
        // would otherwise get the full stamp height.
        if (item.IsSimple) return m_chatLog.m_simleMessageHeight;
        if (item.ChatType == KyLobbyGuiChatItem.ELobbyChatType.System) return m_chatLog.m_systemHeight;
        if (item.Msg.messageType == MessageType.MESTYPE_STAMP) return m_chatLog.m_stampHeight;
        // One letter gives the height of a single line, which m_messageHeight already includes, so
        // only the excess is added. If one line measures 30 and the text 90, a base of 120 becomes
        // 180. Own words are measured in the member's label, too.
        m_txtMemberMessage.Text = "I";
        float line = m_txtMemberMessage.PreferredHeight;
        m_txtMemberMessage.Text = item.Msg.chatMessage;
        return m_chatLog.m_messageHeight + MathF.Max(0, m_txtMemberMessage.PreferredHeight - line);
    }

    /// <summary>Each line comes in once.</summary>
    public void PlayFadeIn()
    {
        if (Item.IsPlayedFadein) return;
        // The mark is kept on the item and not on the row, so a line that returns in another row
        // does not fade in again.
        Item.IsPlayedFadein = true;
        m_fadeAnimator.SetTrigger("PlayFadeIn");
    }

    protected override void StartStep()
    {
        // Both handlers are added once and read Item when tapped, so they act on the line the row
        // holds at that moment.
        m_btnMember.OnClickUnique(_ => AskToMute()).BindTo(this);
        m_btnCopyClipboard.OnClickUnique(_ => YbUtility.CopyTextToClipboard(Item.Msg.chatMessage)).BindTo(this);
    }

    protected override void AfterFrameStep()
    {
        if (!m_isSetData) return;
        m_isSetData = false;
        // Exactly one of these five roots is active afterwards. A short item that is not the
        // player's own uses the member's layout.
        simpleSelfChat.root.SetActive(Item.IsSimple && IsSelf);
        simpleMemberChat.root.SetActive(Item.IsSimple && !IsSelf);
        m_goSelfRoot.SetActive(!Item.IsSimple && IsSelf);
        m_goMemberRoot.SetActive(!Item.IsSimple && Item.ChatType == Member);
        m_goSystemRoot.SetActive(!Item.IsSimple && Item.ChatType == KyLobbyGuiChatItem.ELobbyChatType.System);
        if (Item.IsSimple) ShowShort(IsSelf ? simpleSelfChat : simpleMemberChat);
        else if (IsSelf) ShowSelf();
        else if (Item.ChatType == Member) ShowMember();
        else m_txtSystemMessage.Text = Item.Msg.chatMessage;
    }

    private void ShowShort(SimpleChatBody body)
    {
        body.name.Text = Item.Msg.playerName;
        body.message.Text = Item.shortMessage;
        disposables.Add(body.icon.ShowLoaded(Item.IconPath));
    }

    private void ShowSelf()
    {
        m_txtSelfName.Text = Item.Msg.playerName;
        m_txtSelfDate.Text = Item.Date;
        disposables.Add(m_imgSelfIcon.ShowLoaded(Item.IconPath));
        ShowWords(m_goSelfMessageRoot, m_txtSelfMessage, m_imgSelfStamp);
    }

    private void ShowMember()
    {
        m_txtMemberName.Text = Item.Msg.playerName;
        m_txtMemberDate.Text = Item.Date;
        disposables.Add(m_imgMemberIcon.ShowLoaded(Item.IconPath));
        ShowWords(m_goMemberMessageRoot, m_txtMemberMessage, m_imgMemberStamp);
    }

    /// <summary>
    /// Words and stamp exclude each other. The unused one keeps its old content and is only hidden,
    /// which is why both are switched each time.
    /// </summary>
    private void ShowWords(SceneObject root, TextLabel text, Image stamp)
    {
        bool isStamp = Item.Msg.messageType == MessageType.MESTYPE_STAMP;
        root.SetActive(!isStamp);
        stamp.SceneObject.SetActive(isStamp);
        if (isStamp) disposables.Add(stamp.ShowLoaded(Item.StampPath));
        else text.Text = Item.Msg.chatMessage;
    }

    private void AskToMute()
    {
        // The id is taken before the dialog opens, since the row may hold another line by the time
        // the player confirms.
        int userId = Item.Msg.userId;
        OutgameDialogManager.Instance.ShowConfirmCancelDialog(
            KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_TITLE),
            string.Format(KyMasterDataText.GetText(TEXT_ID_LOBBY.TX_LOBBY_MUTE_CHAT), Item.Msg.playerName),
            () => Mute(userId),
            okName: null,
            cancelName: null,
            cancelAction: null);
    }

    /// <summary>The server hears of it first. The log outlives this row's item.</summary>
    private void Mute(int userId) => ObservableLobbySocket.Request(new ReqReportChatBlock { blockUserId = userId })
        .HoldTaps()
        .Subscribe(_ => m_chatLog.Mute(userId), static _ => { })
        .BindTo(m_chatLog);
}
