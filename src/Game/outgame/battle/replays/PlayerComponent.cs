/*
 * Fills one place in a team of a listed battle. SetData takes user id 0 for an empty place, hides
 * the player's blocks and shows the no-data mark; otherwise ShowPlayer loads name, icon, rank,
 * hero and cards. The team's colours are set either way. A click opens the player's card, which is
 * barred for computer players and where UserCard refuses.
 */
using Main.CacheData;
using Main.Common;
using Main.Community;
using Main.Windows;
using structure;

namespace Main.Battle.Replay;

/// <summary>A player of a listed battle with hero and cards, or an empty place.</summary>
public sealed class PlayerComponent : FixedListPanelComponent<BattleReplayPlayer>
{
    public TextLabel txtUserName = null!;
    public Image imgUserIcon = null!, imgUserRank = null!, imgHero = null!;
    public Image imgCard01 = null!, imgCard02 = null!, imgCard03 = null!, imgCard04 = null!;
    public Image imgBackGround = null!, imgBackGroundLine = null!;
    public SceneObject imgNoData = null!;
    public Button m_button = null!;

    /// <summary>For the blue team, and for the other.</summary>
    public Color[] teamFont = [], background = [], backgroundLine = [];

    public override void SetData(BattleReplayPlayer item)
    {
        Item = item;
        bool isTaken = item.userId != 0;
        // One part stands for each block: its parent is what gets switched, together with whatever
        // else lies under that parent.
        Component[] groups = [imgHero, txtUserName, imgCard01];
        foreach (Component part in groups) part.Transform.Parent!.SceneObject.SetActive(isTaken);
        imgNoData.SetActive(!isTaken);
        if (isTaken) ShowPlayer(item);
        // Index 0 is blue and 1 is any other group, so the three colour arrays need two entries
        // each. Empty places carry their team's groupId and are coloured as well.
        int side = item.groupId == (int)EGroupId.Blue ? 0 : 1;
        txtUserName.Color = teamFont[side];
        imgBackGround.Color = background[side];
        imgBackGroundLine.Color = backgroundLine[side];
        m_button.Interactable = !item.isCpu && UserCard.CanOpen(item.userId);
    }

    protected override void StartStep() => m_button.OnClickUniqueAsObservable().Subscribe(_ => OpenCard()).BindTo(this);

    private void ShowPlayer(BattleReplayPlayer player)
    {
        txtUserName.Text = player.name.ApplyNgword();
        disposables.Add(imgUserIcon.ShowLoaded(KyMasterDataExItemIcon.GetRecordById(player.iconId)?.Path()));
        disposables.Add(imgUserRank.ShowLoaded(player.battleRank.RankPath()));
        disposables.Add(imgHero.ShowLoaded(KyMasterDataHero.Instance.GetMenuListImageFileById(player.heroId)));
        ShowCard(imgCard01, player.deckInfo?.card1);
        ShowCard(imgCard02, player.deckInfo?.card2);
        ShowCard(imgCard03, player.deckInfo?.card3);
        ShowCard(imgCard04, player.deckInfo?.card4);
    }

    /// <summary>
    /// A missing deck or card becomes INVALID_ID, so the slot is still given a lookup instead of
    /// being passed over.
    /// </summary>
    private void ShowCard(Image image, CardInfo? card) =>
        disposables.Add(image.ShowLoaded(KyMasterDataCard.Instance.GetFileById(card?.cardId ?? KyGameDefine.INVALID_ID)));

    /// <summary>
    /// The follow state is read at the click, not when the place was filled.
    /// </summary>
    private void OpenCard() => UserCard.Open(
        new message.ReqGetFriendDeck { followUserId = { Item.userId } },
        ObservableUserData.IsFollow(Item.userId),
        new FollowWindow.OpenContext { isShowBadReputationMenu = true, isHideBadReputationReason = true }).BindTo(this);
}
