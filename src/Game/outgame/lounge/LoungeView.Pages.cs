using System.Reactive.Disposables;
using System.Reactive.Linq;
using common;
using message;
using Network.WebSocket;

namespace Main.Sns.Lounge;

// The list is loaded page by page, as far as the player scrolls.
public sealed partial class LoungeView
{
    /// <summary>Those that the list shows.</summary>
    private readonly List<ChatRoomInfo> m_ChatRoomInfoList = [];

    /// <summary>Where the next page begins; negative: there is none.</summary>
    private long m_NextRequestSeq;
    private int m_NextRequstInvitedIndex;
    private bool m_LoadingFlg;
    private readonly SerialDisposable m_load = new();

    private bool HasMore => m_NextRequestSeq >= 0;

    private void loadContents(bool refreshFlg)
    {
        if (m_LoadingFlg) return;
        if (refreshFlg)
        {
            m_ChatRoomInfoList.Clear();
            (m_NextRequestSeq, m_NextRequstInvitedIndex) = (0, 0);
            RequestGetChatRoomListUntilFillView(m_CurrentFilterId);
        }
        else if (HasMore) AddCustomLoungeList(m_CurrentFilterId);
    }

    /// <summary>Loads pages until there are enough lounges of the subject to fill the screen.</summary>
    private void RequestGetChatRoomListUntilFillView(int filterId)
    {
        int enough = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.HOME_LOBBY_LIST_LIMIT_AT_FIRST).param1;
        LoadPage(filterId, () =>
        {
            if (HasMore && m_ChatRoomInfoList.Count < enough) RequestGetChatRoomListUntilFillView(filterId);
        });
    }

    private void AddCustomLoungeList(int filterId) => LoadPage(filterId, static () => { });

    /// <summary>After a failure the list keeps what it shows, and can be refreshed, filtered and scrolled as before.</summary>
    private void LoadPage(int filterId, Action then)
    {
        m_LoadingFlg = true;
        bool isFirst = m_NextRequestSeq == 0;
        m_load.Disposable = ObservableSocket
            .Request(new ReqGetChatRoomList
            {
                requestSeq = m_NextRequestSeq,
                requestInvitedIndex = m_NextRequstInvitedIndex,
                isFollowHostOnly = filterId == FilterIdFollowingHost,
            })
            .AtEnd(() => m_LoadingFlg = false)
            .Subscribe(
                answer =>
                {
                    m_shownFilterId = filterId;
                    List<ChatRoomInfo> rooms = answer.chatRoomList.FindAll(room => Passes(room, filterId));
                    m_ChatRoomInfoList.AddRange(rooms);
                    if (isFirst) m_loungeList.SetData(rooms, isTestMode);
                    else m_loungeList.AddData(rooms, isTestMode);
                    (m_NextRequestSeq, m_NextRequstInvitedIndex) = (answer.nextRequestSeq, answer.nextRequestInvitedIndex);
                },
                _ =>
                {
                    m_CurrentFilterId = m_shownFilterId;
                    ShowFilter();
                },
                then);
    }

    /// <summary>The server has left out already what does not belong to a followed host.</summary>
    private bool Passes(ChatRoomInfo room, int filterId) =>
        filterId == FilterIdDefault || filterId == FilterIdFollowingHost || room.attrId == filterId;

    /// <summary>Loads more when the player comes near the end.</summary>
    private void OnScrollUpdate()
    {
        ScrollView scroll = m_loungeList.ScrollView!;
        if (scroll.Content!.AnchoredPosition.Y <= 1) return;
        float left = scroll.Content.Rect.Height - scroll.Viewport!.Rect.Height;
        if (left > 0 && scroll.VerticalNormalizedPosition <= m_customListItemHeight / left) loadContents(refreshFlg: false);
    }
}
