/*
 * Fills one row from a CompeInfoItem and leads the player into the room behind it. SetData writes
 * what stays the same while the row is shown, and UpdateTimeLeft the parts that depend on the
 * clock. A tap goes to Enter, which checks the time, then the password, and opens the
 * competition's top screen. A room that turns out to be deleted is taken off the list through
 * m_compeListView.
 */
using common;
using Main.Common;
using Network.WebSocket;
using static Vandrix.KyMasterDataText;
using static Vandrix.TEXT_ID_MAIN;

namespace Main.Competition;

/// <summary>A row of the list of competitions, and the way into its room.</summary>
public sealed partial class CompeInfoComponent : CustomListViewItem<CompeInfoItem>
{
    public CompeListView m_compeListView = null!;
    public Button m_btnTop = null!;
    public TextLabel m_txtCompeName = null!, m_txtOwner = null!, m_txtNumMembers = null!, m_txtNumMemberLimit = null!;

    /// <summary>How long the battles last.</summary>
    public TextLabel m_txtOpenTime = null!;

    /// <summary>The player takes part; a password is needed; the operators hold it.</summary>
    public Image m_imgDone = null!, m_imgLock = null!, m_imgOfficial = null!;

    /// <summary>What the best player can win, as far as there is room.</summary>
    public RewardUiSetter[] m_reward = [];
    public SceneObject m_goRule2on2 = null!, m_goRuleFixedCardLevel = null!, m_goRuleCardLimited = null!, m_goRuleHeroLimited = null!;

    public override void SetData(CompeInfoItem item)
    {
        // This has to come first, because UpdateTimeLeft at the end reads Item.
        Item = item;
        CompetitionRoom room = item.CompeRoomInfo;
        m_imgDone.SceneObject.SetActive(room.isJoined);
        m_imgLock.SceneObject.SetActive(room.isNeedPassword);
        m_imgOfficial.SceneObject.SetActive(room.isOfficial);
        m_txtCompeName.Text = room.Name();
        m_txtOwner.Text = room.OwnerName();
        // The count shown never passes the capacity: 52 joined with room for 50 reads 50.
        m_txtNumMembers.Text = $"{Math.Min(room.joinedUserNum, room.capacity)}";
        m_txtNumMemberLimit.Text = $"{room.capacity}";
        m_txtOpenTime.Text = $"{room.competitionTermMinutes}{GetText(TX_COMPE_CREATE_MINUTE)}";
        m_goRule2on2.SetActive(room.Is2on2());
        m_goRuleFixedCardLevel.SetActive(item.IsFixedCardLevel);
        m_goRuleCardLimited.SetActive(item.IsCardLimited);
        m_goRuleHeroLimited.SetActive(item.IsHeroLimited);
        // Slots without a reward are hidden. With three slots and two rewards the third goes; a
        // fourth reward would not be shown.
        for (int i = 0; i < m_reward.Length; i++)
        {
            bool isWon = i < item.TopRewardIdList.Count;
            m_reward[i].SceneObject.SetActive(isWon);
            if (isWon) m_reward[i].SetDataNum(item.TopRewardIdList[i]);
        }
        UpdateTimeLeft();
    }

    /// <summary>
    /// Item is read at the tap, so a row that has been given another competition enters that one.
    /// </summary>
    protected override void StartStep() => m_btnTop.Click.Add(() => Enter(Item));

    private void Enter(CompeInfoItem item)
    {
        CompetitionRoom room = item.CompeRoomInfo;
        DateTime now = ServerDateTime.Now();
        // The time is checked again because the button keeps the state of the last update, and the
        // start may have passed since.
        if (!room.isJoined && now >= item.StartDate)
        {
            MainUtility.Tell(
                TX_COMPE_TITLE, now >= item.ResultDate ? TX_COMPE_ERROR_COMPE_ENDED : TX_COMPE_ERROR_RECRUITMENT_ENDED);
            return;
        }
        CompeUtility.InputPassword(room).Subscribe(
            mayEnter =>
            {
                if (mayEnter) CompeMenuManager.Instance.ShowTop(aIsStack: true, room.roomId, room.userStatus, false, false);
            },
            error => OutgameDialogManager.Instance.ShowInfomationDialog(error, () =>
            {
                if (CompeUtility.IsRoomDeletedError(error as ResultException)) m_compeListView.RemoveAndUpdate(room.roomId);
            })).BindTo(m_compeListView);
    }
}
