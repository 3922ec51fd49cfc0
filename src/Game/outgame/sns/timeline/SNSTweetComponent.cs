using Main.CacheData;
using Main.Common;
using Main.Community;
using Main.Community.UserGuild;
using Main.Windows;
using message;
using Network.WebSocket;

namespace Main.Sns.Follow;

/// <summary>
/// Draws a row of a time line. Posts and replies have a frame and a header each; invitations and stages use those of posts.
/// </summary>
public sealed partial class SNSTweetComponent : CustomListViewItem<SNSTweetItem>
{
    public TimeLineView m_timeLineView = null!;
    public ColumnLayout m_verticalLayout = null!;

    /// <summary>Shown for all rows but notices, and for those.</summary>
    public SceneObject[] goTweetObjects = [];
    public SceneObject goSystemRoot = null!;

    // The frames of posts (0) and of replies (1).
    public Image imgLeft00 = null!, imgHeader00 = null!, imgLeft01 = null!, imgHeader01 = null!;

    /// <summary>The thread's line beside a reply, and its end beside the last one.</summary>
    public Image imgReply = null!, imgLastReply = null!;
    public Image imgBattle = null!, imgLounge = null!;

    public TextLabel textDate0 = null!;
    public Image imgIcon0 = null!, imgOfficial0 = null!;
    public TextLabel textName0 = null!;
    public Image imgNotFollow0 = null!;
    public TextLabel textDate1 = null!;
    public Image imgIcon1 = null!, imgOfficial1 = null!;
    public TextLabel textName1 = null!;
    public Image imgNotFollow1 = null!;

    public LayoutElement layoutElementTextRoot = null!;
    public TextLabel textComment = null!;
    public Button btnCopyClipboard = null!;

    /// <summary>Replies, joins or shows the stage. Its parent is hidden with it.</summary>
    public Button btnReply = null!;
    public TextLabel btnReplyText = null!;

    /// <summary>They open the author's card.</summary>
    public List<Button> btnFollows = [];

    /// <summary>Shown for those who follow the player as well.</summary>
    public Image? followType;
    public TextLabel textSystemMsg = null!;
    public GuildIconComponent guildIcon = null!;
    public SceneObject stageMakerBannerRoot = null!;
    public RawImage imgStageMakerBanner = null!;
    public TextLabel txtStageMakerStageName = null!;

    /// <summary>Left, right, top and bottom; notices have none. Rows get their first post before their creation step.</summary>
    private Vector4? defaultPadding;
    private Vector4 emptyPadding;

    private static bool IsViewMode => MainViewArgs.Instance.TimeLineViewMode;
    private bool IsReply => Item.itemType == SNSTweetItem.EItemType.Reply;

    public override void SetData(SNSTweetItem item)
    {
        Item = item;
        bool isNotice = item.itemType == SNSTweetItem.EItemType.System;
        foreach (SceneObject part in goTweetObjects) part.SetActive(!isNotice);
        goSystemRoot.SetActive(isNotice);
        defaultPadding ??= new Vector4(
            m_verticalLayout.MarginLeft, m_verticalLayout.MarginRight, m_verticalLayout.MarginTop, m_verticalLayout.MarginBottom);
        SetPadding(isNotice ? emptyPadding : defaultPadding.Value);
        if (isNotice)
        {
            setupSystem(item);
            return;
        }
        ShowFrame();
        switch (item.itemType)
        {
            case SNSTweetItem.EItemType.InviteBattle:
                setupInviteBattle(item, item.m_BattleRoom!);
                break;
            case SNSTweetItem.EItemType.InviteChat:
                setupInviteChat(item, item.m_ChatRoom!);
                break;
            case SNSTweetItem.EItemType.InviteStageMaker:
                setupInviteStageMakek(item);
                break;
            default:
                setupTweet(item);
                break;
        }
        ShowAuthorButtons();
        layoutElementTextRoot.PreferredHeight = textComment.PreferredHeight;
    }

    /// <summary>Following the author may have begun or ended.</summary>
    public void UpdateFollowView()
    {
        if (Item.itemType == SNSTweetItem.EItemType.System) return;
        bool isStranger = !Item.IsFollow && !Item.IsMine;
        imgNotFollow0.SceneObject.SetActive(isStranger && !IsReply);
        imgNotFollow1.SceneObject.SetActive(isStranger && IsReply);
        if (followType != null) followType.SceneObject.SetActive(FollowMarks.IsMutual(Item.userId));
    }

    protected override void StartStep()
    {
        foreach (Button button in btnFollows) button.Click.Add(OnFollowButton);
        btnCopyClipboard.Click.Add(() =>
        {
            if (Item.Words.Length > 0) YbUtility.CopyTextToClipboard(SystemTextMaster.translate(Item.Words));
        });
        btnReply.Click.Add(() => m_action?.Invoke());
    }

    /// <summary>The player may have followed the author on another page.</summary>
    protected override void EnablingStep()
    {
        if (Item is not null) UpdateFollowView();
    }

    private void SetPadding(Vector4 padding)
    {
        (m_verticalLayout.MarginLeft, m_verticalLayout.MarginRight) = (padding.X, padding.Y);
        (m_verticalLayout.MarginTop, m_verticalLayout.MarginBottom) = (padding.Z, padding.W);
    }

    private void setupSystem(SNSTweetItem item)
    {
        textSystemMsg.Text = item.content;
        guildIcon.SetData(item.guildIconItem!);
    }

    private void setupTweet(SNSTweetItem item)
    {
        ShowHeader(item.date, item.iconNo, item.official, item.name);
        ShowPost(item);
        ShowAction(KyTextSetter.GetComment(), isUsable: true, Reply);
        btnReply.Transform.Parent!.SceneObject.SetActive(item.replyButton);
    }

    /// <summary>That of a reply, or that of a post.</summary>
    private void ShowFrame()
    {
        foreach (Image part in (Image[])[imgLeft00, imgHeader00]) part.SceneObject.SetActive(!IsReply);
        foreach (Image part in (Image[])[imgLeft01, imgHeader01]) part.SceneObject.SetActive(IsReply);
        imgReply.SceneObject.SetActive(IsReply && !Item.replyButton);
        imgLastReply.SceneObject.SetActive(IsReply && Item.replyButton);
        imgBattle.SceneObject.SetActive(Item.itemType == SNSTweetItem.EItemType.InviteBattle);
        imgLounge.SceneObject.SetActive(Item.itemType == SNSTweetItem.EItemType.InviteChat);
        stageMakerBannerRoot.SetActive(Item.itemType == SNSTweetItem.EItemType.InviteStageMaker);
    }

    private void ShowHeader(int date, int iconNo, common.OfficialPlayer official, string name)
    {
        (IsReply ? textDate1 : textDate0).Text = ServerDateTime.SNSViewTime(date);
        disposables.Add((IsReply ? imgIcon1 : imgIcon0).ShowLoaded(KyMasterDataExItemIcon.GetRecordById(iconNo)?.Path()));
        disposables.Add(official.SetOfficialIcon(IsReply ? imgOfficial1 : imgOfficial0));
        (IsReply ? textName1 : textName0).Text = name;
    }

    private void ShowPost(SNSTweetItem item) => textComment.Text = string.Join(' ', item.hashTag
        .Where(static id => id > 0)
        .Select(static id => KyMasterDataExItemTweetTag.Instance.GetRecordById(id)?.ViewText)
        .OfType<string>()
        .Prepend(SystemTextMaster.translate(item.content)));

    private void ShowAuthorButtons()
    {
        foreach (Button button in btnFollows) button.Interactable = !Item.IsMine && !IsViewMode;
        UpdateFollowView();
    }

    private void Reply()
    {
        WindowsManager windows = WindowsManager.Instance;
        TweetInput input = windows.Get<TweetInput>()!;
        input.PrentTweetId = Item.tweetId;
        input.GuildId = Item.guildId;
        windows.Show<TweetInput, ETimeLineType, bool>(Item.timeLineType, isDone =>
        {
            if (isDone) return;
            m_timeLineView.ReadyGuildTimeLine(null);
            m_timeLineView.ShowNoStack(IsViewMode);
        });
    }

    private void OnFollowButton()
    {
        SNSTweetItem item = Item;
        UserCard.Open(
            new ReqGetFriendDeck { followUserId = { item.userId } },
            item.IsFollow,
            new FollowWindow.OpenContext { isShowBadReputationMenu = true },
            () => item.OnFollowComplete?.Invoke(item)).BindTo(this);
    }
}
