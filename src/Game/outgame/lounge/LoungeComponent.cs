/*
 * Draws one row of the lounge list in one of four shapes, chosen by the item's type, and starts
 * the joining when its button is tapped. SetData switches the four root objects and fills the one
 * that is shown; for a player's lounge it ends in UpdateRemainingTime, which runs the countdown on
 * the same targetItem. The copy used for measuring goes through SetData too, but skips images,
 * heading texts and button handlers.
 */
using common;
using Main.Common;
using Network.WebSocket;

namespace Main.Sns.Lounge;

/// <summary>A row of the list of lounges: a heading, the public lounge, a player's lounge, or that there is none.</summary>
public sealed partial class LoungeComponent : CustomListViewItem<LoungeItem>
{
    private const string PublicBanner = "Lounge/icon/ui_Main_LoungeRoot_MenuLounge_Public";

    // One of them is shown.
    public SceneObject m_title = null!, m_public = null!, m_custom = null!, m_customEmpty = null!;

    public Image? m_titleIcon;
    public TextLabel m_titleText = null!, m_titleInfo = null!;
    public LoungeHeader[] header = [];

    public Button m_publicButton = null!;
    public Image m_publicBanner = null!;

    public Button m_customButton = null!;
    public TextLabel m_name = null!, m_attribute = null!, m_hostName = null!, m_memberNum = null!;
    public SceneObject m_invitedIcon = null!, m_joinedIcon = null!, m_lockIcon = null!;
    public Image m_stageIcon = null!;

    public LayoutGroup? m_emptyLayout;

    private LoungeItem? targetItem;

    /// <summary>The list only finds out heights with it.</summary>
    private bool IsMeasuring => Name == DefaultItemCopyName;

    public override void SetData(LoungeItem item)
    {
        // The measuring copy is filled again only when the type changes, so successive rows of one
        // type are measured with the content of the first.
        if (IsMeasuring && targetItem?.type == item.type) return;
        Item = targetItem = item;
        m_title.SetActive(item.type is LoungeItem.Type.PublicTitle or LoungeItem.Type.CustomTitle);
        m_public.SetActive(item.type == LoungeItem.Type.Public);
        m_custom.SetActive(item.type == LoungeItem.Type.Custom);
        m_customEmpty.SetActive(item.type == LoungeItem.Type.CustomEmpty);
        switch (item.type)
        {
            case LoungeItem.Type.Public:
                if (!IsMeasuring) disposables.Add(m_publicBanner.ShowLoaded(PublicBanner));
                break;
            case LoungeItem.Type.Custom:
                ShowLounge(item);
                break;
            case LoungeItem.Type.CustomEmpty:
                if (!IsMeasuring && m_emptyLayout != null)
                    disposables.Add(Streams.NextFrame().Subscribe(_ => m_emptyLayout.UpdateLayout()));
                break;
            default:
                // Both headings end here. A type without an entry takes the last one, so header
                // must not be empty: header[^1] is evaluated even when a match exists.
                if (!IsMeasuring) ShowTitle(header.FirstOrDefault(heading => heading.type == item.type, header[^1]));
                break;
        }
    }

    protected override void CreationStep()
    {
        if (IsMeasuring) return;
        m_publicButton.OnClickUnique(static _ => LoungeMenuManager.Instance.JoinPublicLounge()).BindTo(this);
        // Item is read at the tap, not now, so this one handler serves each lounge that the reused
        // row is given.
        m_customButton.OnClickUnique(_ => Join(Item)).BindTo(this);
    }

    /// <summary>Whose place is still kept needs no password.</summary>
    private static void Join(LoungeItem lounge) => LoungeMenuManager.Instance.JoinCustomLounge(
        lounge.serverId, lounge.roomId, lounge.passwordFlg && SecondsLeft(lounge) < 1, lounge.roomName, lounge.hostUserId);

    /// <summary>
    /// 0 when no limit is set, negative when it has passed. With a limit 30 seconds ahead, Join
    /// asks for no password even if the lounge has one; from 0 downwards it asks.
    /// </summary>
    private static int SecondsLeft(LoungeItem lounge) =>
        lounge.returnJoinLimitDate < 1 ? 0 : lounge.returnJoinLimitDate - ServerDateTime.Now().ToUnixTime();

    private void ShowTitle(LoungeHeader heading)
    {
        m_titleText.Text = heading.Title;
        m_titleInfo.Text = heading.Info;
        if (m_titleIcon != null) m_titleIcon.Show(heading.icon);
    }

    private void ShowLounge(LoungeItem lounge)
    {
        m_name.Text = lounge.roomName.ApplyNgword();
        m_hostName.Text = lounge.hostUserName.ApplyNgword();
        ShowMembers(lounge);
        m_invitedIcon.SetActive(lounge.invitedFlg);
        m_lockIcon.SetActive(lounge.passwordFlg);
        // An unknown attrId and a record without a label both give 0, which leaves the text blank.
        int subject = KyMasterDataLoungeAttr.GetById(lounge.attrId)?.label_text_id ?? 0;
        m_attribute.Text = subject == 0 ? "" : KyMasterDataText.GetText((TEXT_ID_MAIN)subject);
        string? icon = KyMasterDataLoungeStage.GetById(lounge.bgId)?.icon_file;
        if (!IsMeasuring) disposables.Add(m_stageIcon.ShowLoaded(string.IsNullOrEmpty(icon) ? null : icon));
        // Hiding comes first because SetRemainingTimeVisible also switches m_joinedIcon; the next
        // line then sets the icon from the data. UpdateRemainingTime comes last and brings the
        // countdown back if the place is still kept.
        SetRemainingTimeVisible(false);
        m_joinedIcon.SetActive(lounge.joinedFlg);
        UpdateRemainingTime();
    }

    private void ShowMembers(LoungeItem lounge) => m_memberNum.Text = $"{lounge.joinCount}/{lounge.joinMax}";
}
