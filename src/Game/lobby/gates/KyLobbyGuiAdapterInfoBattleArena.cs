/*
 * Shows the members of an arena room and lets the host start matching. Show stores the gate and
 * its type, sets up the panel and then fills it through UpdateArenaRoomInfo, which later pushes
 * also call. Matching can be started from the panel or from the full view, and both ways end in
 * StartMatching, which reads the stored room, gate and type.
 */
using common;
using message;
using static common.LobbyAdapterType;
using static Vandrix.TEXT_ID_LOBBY;

namespace Vandrix;

/// <summary>The team behind an arena's gate, as a small panel over the lounge.</summary>
public sealed class KyLobbyGuiAdapterInfoBattleArena : Component
{
    public Button m_btnOpenView = null!;
    public TextLabel m_txtTitle = null!;
    public Button m_btnStart = null!;
    public List<KyLobbyGuiBattleArenaMemberInfo> m_memberInfo = [];

    private PshArenaRoom m_arenaRoomInfo = new();
    private int m_adapterId;
    private LobbyAdapterType m_adapterType;

    public void Show(PshArenaRoom info, int aAdapterId, LobbyAdapterType aAdapterType, bool aIsHost)
    {
        m_adapterId = aAdapterId;
        m_adapterType = aAdapterType;
        m_btnStart.Interactable = aIsHost;
        SceneObject.SetActive(true);
        // A two-on-two team has one member fewer, so the last place is hidden.
        m_memberInfo[KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM - 1].SceneObject.SetActive(aAdapterType != LOBBY_ADAPTER_TYPE_BATTLE_2ON2);
        m_txtTitle.Text = aAdapterType switch
        {
            LOBBY_ADAPTER_TYPE_BATTLE_ARENA => KyMasterDataText.GetText(TX_LOBBY_MENU_BAR_ARENA),
            LOBBY_ADAPTER_TYPE_BATTLE_ENJOY => KyMasterDataText.GetText(TX_LOBBY_MENU_BAR_ENJOY),
            LOBBY_ADAPTER_TYPE_BATTLE_2ON2 => KyMasterDataText.GetText(TX_LOBBY_MENU_BAR_2ON2),
            _ => "",
        };
        UpdateArenaRoomInfo(info);
    }

    public void Hide() => SceneObject.SetActive(false);

    public void UpdateArenaRoomInfo(PshArenaRoom info)
    {
        m_arenaRoomInfo = info;
        // Falls back to 0 when the owner's player is not there yet.
        int me = KyLobbyMain.Instance.OwnerLobbyPlayer?.userId ?? 0;
        for (int i = 0; i < KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM; i++)
        {
            // Places beyond the team's size are emptied, so that a member who has left does not
            // stay on show.
            if (i >= info.team1.Count) m_memberInfo[i].Clear();
            else if (info.team1[i] is { heroInfo: { } hero } member)
                m_memberInfo[i].SetData(hero.heroId, hero.costumeNo, member.user?.userId == me);
        }
    }

    protected override void StartStep()
    {
        // The field is read at the tap, so the view opens with the latest room.
        m_btnOpenView
            .OnClickUnique(_ => KyLobbyViewManager.Instance.ShowArenaRoom(aIsStack: true, m_arenaRoomInfo, StartMatching))
            .BindTo(this);
        m_btnStart.OnClickUnique(_ =>
        {
            // Blocks a second tap; the next Show sets the button anew.
            m_btnStart.Interactable = false;
            StartMatching();
        }).BindTo(this);
    }

    private void StartMatching() => KyLobbyUtility.StartArenaBattleMatching(m_arenaRoomInfo, m_adapterId, m_adapterType);
}
