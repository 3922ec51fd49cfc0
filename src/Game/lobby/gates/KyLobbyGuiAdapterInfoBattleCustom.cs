/*
 * Shows both teams of a custom room and lets players start the battle, open the full view or ask
 * for a change of team. Show resets the panel and hands over to UpdateCustomRoomInfo, which each
 * new push of the room also goes through. That method stores the room first, because Fill and the
 * team buttons read it from the field. A start from the panel or from the full view goes through
 * StartBattle.
 */
using Main.Battle.Custom;
using message;
using Player = structure.Player;

namespace Vandrix;

/// <summary>Both teams behind the gate of a custom battle, as a small panel over the lounge.</summary>
public sealed class KyLobbyGuiAdapterInfoBattleCustom : Component
{
    private const int Blue = 1, Red = 2;

    public Button m_btnOpenView = null!, m_btnStart = null!;

    /// <summary>Each asks for a place in its team.</summary>
    public Button m_btnBlueTeam = null!, m_btnRedTeam = null!;
    public List<KyLobbyGuiBattleCustomMemberInfo> m_blueMemberInfo = [], m_redMemberInfo = [];

    private PshCustomRoom m_customRoomInfo = new();
    private int m_adapterId;

    /// <summary>The battle of this room has been started.</summary>
    private bool m_hasStarted;

    private static int Me => KyLobbyMain.Instance.OwnerLobbyPlayer?.userId ?? 0;

    public void Show(PshCustomRoom info, int aAdapterId, bool aIsHost)
    {
        m_adapterId = aAdapterId;
        // Must be reset before the update below, which reads it to decide on the start button.
        m_hasStarted = false;
        SceneObject.SetActive(true);
        // A room without regulations is measured with an empty list; places from the team size on
        // are hidden.
        int size = (info.regulationList ?? new()).TeamSize();
        for (int i = 0; i < KyMasterDataUtility.BATTLE_ROOM_TEAM_MEMBER_NUM; i++)
        {
            m_blueMemberInfo[i].SceneObject.SetActive(i < size);
            m_redMemberInfo[i].SceneObject.SetActive(i < size);
        }
        UpdateCustomRoomInfo(info);
    }

    public void Hide() => SceneObject.SetActive(false);

    public void UpdateCustomRoomInfo(PshCustomRoom info)
    {
        m_customRoomInfo = info;
        // In both arrays, index 0 belongs to blue and index 1 to red.
        List<int>[] roles = CustomTeamsView.GetDuplicateRoleIdList(info, info.regulationList);
        List<int>[] cards = CustomTeamsView.GetDuplicateCardIdList(info, info.regulationList);
        Fill(m_blueMemberInfo, Blue, roles[0], cards[0]);
        Fill(m_redMemberInfo, Red, roles[1], cards[1]);
        bool isClean = Array.TrueForAll([.. roles, .. cards], static duplicates => duplicates.Count == 0);
        // Starting needs teams free of duplicate roles and cards, the player as host, at least one
        // player, and a battle not yet started. The last condition keeps a late push from enabling
        // the button again.
        m_btnStart.Interactable = isClean && info.hostId == Me && info.player.Count > 0 && !m_hasStarted;
    }

    protected override void StartStep()
    {
        m_btnOpenView.OnClickUnique(_ => OpenView()).BindTo(this);
        m_btnStart.OnClickUnique(_ =>
        {
            m_btnStart.Interactable = false;
            StartBattle();
        }).BindTo(this);
        m_btnBlueTeam.OnClickUnique(_ => ChooseTeam(Blue)).BindTo(this);
        m_btnRedTeam.OnClickUnique(_ => ChooseTeam(Red)).BindTo(this);
    }

    private void OpenView() => KyLobbyViewManager.Instance.ShowCustomRoom(aIsStack: true, m_customRoomInfo, StartBattle);

    private void StartBattle()
    {
        m_hasStarted = true;
        KyLobbyUtility.StartCustomBattle(m_customRoomInfo.roomId);
    }

    private void Fill(List<KyLobbyGuiBattleCustomMemberInfo> places, int team, List<int> roles, List<int> cards)
    {
        int place = 0;
        foreach (Player player in m_customRoomInfo.player)
        {
            // Skips the other team, players without a hero and whoever no longer fits. The place
            // only moves on for a player who is shown, so with teams 1, 2, 1 the third player
            // takes blue's second place.
            if (player.groupId != team || player.heroInfo is not { } hero || place >= places.Count) continue;
            bool isWarned = CustomTeamsView.IsWarningRole(hero, roles)
                || CustomTeamsView.IsWarningCard(player.battleDeckInfo, cards);
            int userId = player.user?.userId ?? 0;
            places[place++].SetData(hero.heroId, hero.costumeNo, userId == Me, userId == m_customRoomInfo.changeTeamId, isWarned);
        }
        // Empties the places left over from a fuller team.
        for (; place < places.Count; place++) places[place].Clear();
    }

    private void ChooseTeam(int team)
    {
        bool isWatching = m_customRoomInfo.audiences.Exists(static watcher => watcher.userId == Me);
        // Watchers and those who tap their own team have nothing to ask for, so they get the full
        // view.
        if (isWatching || Find(Me)?.groupId == team) OpenView();
        else if (MayAskForChange()) CustomTeamsView.ChangeTeam(m_customRoomInfo.roomId).BindTo(this);
    }

    private Player? Find(int userId) => m_customRoomInfo.player.Find(player => player.user?.userId == userId);

    /// <summary>Two who stand in different teams can change places with each other.</summary>
    private bool MayAskForChange()
    {
        // 0 means that nobody is asking. If somebody else is, both must be found among the players
        // and stand in different teams: 1 and 2 may change, 1 and 1 may not.
        int asking = m_customRoomInfo.changeTeamId;
        if (asking == 0 || asking == Me) return true;
        return Find(Me) is { } own && Find(asking) is { } other && own.groupId != other.groupId;
    }
}
