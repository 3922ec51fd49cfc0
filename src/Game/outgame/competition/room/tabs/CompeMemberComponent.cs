using common;
using Main.CacheData;
using Main.Common;
using Main.Community;
using Main.Windows;
using message;

namespace Main.Competition;

/// <summary>A member of the room. All but the player's own row lead to the member's card.</summary>
public sealed class CompeMemberComponent : CustomListViewItem<CompeMemberItem>
{
    /// <summary>User icon, battle rank and main hero.</summary>
    public Image m_imgIcon = null!, m_imgRank = null!, m_imgHero = null!;
    public TextLabel m_txtName = null!;
    public Button? m_btnTop;
    public Image m_imgTeam = null!;
    public Color m_colBlueTeam, m_colRedTeam;
    public SceneObject m_goSelf = null!;

    public override void SetData(CompeMemberItem item)
    {
        Item = item;
        m_imgTeam.Color = item.Team switch
        {
            CompetitionTeam.TEAM_BLUE => m_colBlueTeam,
            CompetitionTeam.TEAM_RED => m_colRedTeam,
            _ => default,
        };
        disposables.Add(m_imgIcon.ShowLoaded(item.Profile.IconPath()));
        disposables.Add(m_imgHero.ShowLoaded(item.Profile.HeroMenuPath()));
        disposables.Add(m_imgRank.ShowLoaded(item.Profile.BattleRankPath()));
        m_txtName.Text = item.Profile.Name();
        bool isMine = ObservableUserData.User.IsMyself(item.Profile.userId);
        m_goSelf.SetActive(isMine);
        if (m_btnTop != null) m_btnTop.Enabled = !isMine;
    }

    protected override void StartStep()
    {
        if (m_btnTop != null) m_btnTop.OnClickUnique(_ => OpenCard()).BindTo(this);
    }

    private void OpenCard()
    {
        CompeMemberItem shown = Item;
        if (ObservableUserData.User.IsMyself(shown.Profile.userId)) return;
        UserCard.Open(
            new ReqGetFriendDeck { followUserId = { shown.Profile.userId }, currentFlg = true },
            shown.Follow,
            new FollowWindow.OpenContext
            {
                onMoveToOtherView = shown.OnMoveToGuildView,
                onReturnAndCloseWindow = shown.OnReturnFromGuildView,
                isForciblyGetLatestInfo = true,
            },
            () => shown.Follow = !shown.Follow).BindTo(this);
    }
}
