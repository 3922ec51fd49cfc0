using System.Reactive;
using System.Reactive.Linq;
using common;
using lobbymessage;
using Main.Account;
using Main.CacheData;
using Main.Common;
using Network.WebSocket;
using static Main.CacheData.ObservableMasterData;

namespace Main.Sns.Lounge;

/// <summary>The lounges that are open, and the way into each.</summary>
public sealed partial class LoungeView : MainContentView
{
    public LoungeList m_loungeList = null!;
    public DropDown m_filter = null!;

    /// <summary>The subjects that stand for no subject, and for the lounges of hosts whom the player follows.</summary>
    public int FilterIdDefault, FilterIdFollowingHost = 1;

    /// <summary>So near to its end the list loads more.</summary>
    public float m_customListItemHeight = 230;

    /// <summary>The screen slides in between them.</summary>
    public Vector2 m_openTweenFrom, m_openTweenTo;

    /// <summary>Shows also the row that tells of an empty list.</summary>
    [NotInTemplate] public bool isTestMode;

    private readonly Dictionary<int, int> m_FilterDropdownIdxMap = [];
    private int m_CurrentFilterId;

    /// <summary>The one whose lounges are listed.</summary>
    private int m_shownFilterId;

    /// <summary>The player cannot stand in a lounge and look for another.</summary>
    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams
        .WhenAll(
            Load<KyMasterDataLoungeAttr>().AsUnit(),
            Load<KyMasterDataLoungeStage>().AsUnit(),
            LoadText(TEXT_GROUP_INDEX.MAIN).AsUnit(),
            ObservableUserData.GetDeck(true))
        .SelectMany(static _ => LeaveHeldRoom())
        .SelectMany(static _ => MainUtility.DownloadAllChangedAssets(YbAssetBundleLoaderEx.TargetAssetType.PreDownloadAssetOnly))
        .ThenShow(() =>
        {
            m_load.Disposable = null;                   // of an earlier showing
            SetFilterItem();
            loadContents(refreshFlg: true);
        });

    /// <summary>The list was pulled down.</summary>
    public void OnPullToRefresh() => loadContents(refreshFlg: true);

    public void UpdatePasswordFlag(long roomId, bool isPassword) => m_loungeList.UpdatePasswordFlag(roomId, isPassword);

    protected override void CreationStep()
    {
        base.CreationStep();
        m_loungeList.onScrollUpdate += OnScrollUpdate;
        m_filter.ValueChanged.Add(OnFilterChanged);
        var slide = GetComponent<AnchoredPositionTween>();
        if (slide != null) (slide.From, slide.To) = (m_openTweenFrom, m_openTweenTo);
    }

    protected override void DestructionStep() => m_load.Dispose();

    private static IObservable<Unit> LeaveHeldRoom()
    {
        List<ChatRoomInfo>? rooms = ObservableUserData.JoinedChatRoom?.joinedChatRoomList;
        ChatRoomInfo? held = rooms?.Find(static room => room.status == LobbyPlayerStatus.LOBBY_PLAYER_STATUS_JOIN);
        if (held is null) return Observable.Return(Unit.Default);
        return KyLobbyUtility.Leave(
            held.serverInfo?.serverId ?? 0, held.roomId, LobbyPlayerStatusReason.LOBBY_PLAYER_STATUS_REASON_NONE)
            .Do(_ => rooms!.Remove(held))
            .AsUnit();
    }

    private void SetFilterItem()
    {
        m_filter.Options.Clear();
        m_FilterDropdownIdxMap.Clear();
        foreach ((int index, KyMasterDataLoungeAttrRecord subject) in KyMasterDataLoungeAttr.GetList().Index())
        {
            m_filter.Options.Add((KyMasterDataText.GetText((TEXT_ID_MAIN)subject.label_text_id), null));
            m_FilterDropdownIdxMap[index] = subject.id;
        }
        m_CurrentFilterId = m_shownFilterId = m_FilterDropdownIdxMap.GetValueOrDefault(0, FilterIdDefault);
        m_filter.SetSilently(0);
    }

    private void OnFilterChanged(int index)
    {
        if (m_LoadingFlg)
        {
            ShowFilter();
            return;
        }
        m_CurrentFilterId = m_FilterDropdownIdxMap.GetValueOrDefault(index, FilterIdDefault);
        m_filter.SetScrollPosition();
        loadContents(refreshFlg: true);
    }

    private void ShowFilter() => m_filter.SetSilently(m_FilterDropdownIdxMap.FirstOrDefault(option => option.Value == m_CurrentFilterId).Key);
}
