/*
 * Fills a player's card and offers one main action: to follow, to end a follow, to block or to end
 * a block. StartStep wires the buttons and toggles and leaves the window hidden, and BeforeOpen
 * then prepares it for each opening. BeforeOpen settles the purpose from the player's present
 * follows and blocks, drops the loads of the former card and loads master data, after which
 * ShowAll fills the fields. ShowDetails then asks the server for guilds and favorites, which
 * arrive later than the rest. The window is reused, so whatever one player's card sets has to be
 * reset or overwritten for the next.
 */
using System.Reactive;
using System.Reactive.Disposables;
using Main.Account.Profile;
using Main.CacheData;
using Main.Common;
using Main.Community;
using Main.Community.UserGuild;
using Main.Util;
using message;
using Network.WebSocket;
using structure;

namespace Main.Windows;

/// <summary>Another player's card, with the ways to follow and to block.</summary>
public sealed partial class FollowWindow : BaseWindowCallback<FollowWindow.OpenContext, Profile>
{
    public TextLabel txtHeader = null!;
    public Image imgIcon = null!, imgHero = null!, imgOfficial = null!;
    public TextLabel txtName = null!, lastLogin = null!, followNum = null!, followerNum = null!;
    public Image imgRank = null!;

    /// <summary>Does what the card was opened for.</summary>
    public Button btnFollow = null!;
    public TextLabel txtButton = null!;

    /// <summary>Only following is what the card leads to.</summary>
    public ButtonLook m_lookOfFollow = new(), m_lookOfOthers = new();
    public Image imgMutualFollow = null!;
    public ToggleButton tglFavorite = null!;
    public CardIcon card1 = null!, card2 = null!, card3 = null!, card4 = null!;
    public CardParamPanel cardParam = null!;
    public GuildMiniIconList guildMiniIconList = null!;

    /// <summary>Reports the player where blocking is switched off. Otherwise the menu's entry does.</summary>
    public Button m_ButtonBadReputation = null!;
    public Button m_btnMenu = null!;
    public ToggleButton tglBlock = null!;
    public Button m_btnBadReputation = null!, m_btnClose = null!;

    /// <summary>The link to the player's page elsewhere, and the button in it.</summary>
    public SceneObject m_goTwitter = null!;
    public Button m_btnTwitter = null!;
    public RowLayout m_layoutBtnTwitter = null!;
    public ProfileFavoriteIconList favoriteIconList = null!;
    public ProfileFavoriteLabelList favoriteProfileLabelList = null!;
    /// <summary>
    /// Shown and hidden together with the label list, so that no gap stays when there are no
    /// labels.
    /// </summary>
    public SceneObject favoriteProfileLabelListBeforeSpace = null!;
    public RectTransform profileListRoot = null!;
    public ScaleTween twnMenu = null!;

    /// <summary>The main action was chosen. It can be chosen once each time the card is opened.</summary>
    private bool buttonProcessing;

    /// <summary>What is loaded for the player who is shown.</summary>
    private readonly CompositeDisposable m_loads = [];

    /// <summary>Players can be blocked, and reported with a reason.</summary>
    private static bool IsBlockingOn => (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.ACCOUNT_BLOCK_PARAM).param6 != 0;
    private static bool IsEnabledOfProfileLabel => KyMasterDataAll.GetRequired(vdx_Param_All_ID.FOLLOW_DIALOG_LAYOUT).param2 > 0;

    /// <summary>
    /// The order matters: an icon's place, 0 to 3, is handed to cardParam.Show and also pairs the
    /// icon with the entry of cardInfoList at the same place.
    /// </summary>
    private CardIcon[] CardIcons => [card1, card2, card3, card4];

    protected override void StartStep()
    {
        // Assigned ahead of the base step, so that the base step already finds this card's own
        // close button.
        btnClose = m_btnClose;
        base.StartStep();
        Manager.Add(this);
        btnFollow.OnClickUniqueAsObservable().Subscribe(_ => OnButton()).BindTo(this);
        foreach ((int index, CardIcon icon) in CardIcons.Index()) icon.OnClick.Subscribe(card => cardParam.Show(card, index)).BindTo(this);
        m_ButtonBadReputation.OnClickUniqueAsObservable().Subscribe(_ => OnButtonBadReputation()).BindTo(this);
        m_btnBadReputation.OnClickUniqueAsObservable().Subscribe(_ => OnButtonBadReputation()).BindTo(this);
        m_btnMenu.OnClickUniqueAsObservable().Subscribe(_ => twnMenu.Toggle()).BindTo(this);
        m_btnTwitter.OnClickUniqueAsObservable().Subscribe(_ => OpenOutsidePage()).BindTo(this);
        tglFavorite.OnValueChanged.Add(ChangeFavorite);
        tglBlock.OnValueChanged.Add(ChangeBlock);
        CloseMenu();
        SceneObject.SetActive(false);
    }

    protected override void DestructionStep()
    {
        // Dispose ends the collection for good: a load added afterwards is disposed at once.
        // Between openings Clear is used instead, which leaves it usable.
        m_loads.Dispose();
        base.DestructionStep();
    }

    /// <summary>
    /// Needs user2 to be set, as PurposeNow reads it straight away. The purpose is written back
    /// into the context, so whoever holds that object sees the corrected type as well.
    /// </summary>
    protected override void BeforeOpen(OpenContext item)
    {
        item.type = PurposeNow(item);
        buttonProcessing = false;
        m_isReturning = false;
        // Cancels what is still loading for the former player, whose late images or answer would
        // otherwise land on this card.
        m_loads.Clear();
        // Returns the content to the top and keeps X; without this the card would open where the
        // last one was scrolled to.
        profileListRoot.AnchoredPosition = profileListRoot.AnchoredPosition with { Y = 0 };
        // ShowAll waits for all these tables and texts because names, paths and labels are made
        // from them. If a load fails, the empty error handler leaves the card unfilled. The
        // subscription itself sits in m_loads, so the next opening cancels it too.
        m_loads.Add(Streams.WhenAll(
            ObservableMasterData.Load<KyMasterDataHero>(),
            ObservableMasterData.Load<KyMasterDataCard>(),
            ObservableMasterData.Load<KyMasterDataCardExp>(),
            ObservableMasterData.Load<KyMasterDataCardSkill>(),
            ObservableMasterData.Load<KyMasterDataExItemIcon>(),
            ObservableMasterData.Load<KyMasterDataExItemGuildIcon>(),
            ObservableMasterData.Load<KyMasterDataExItemProfileLabel>(),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.HERO),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.CARD),
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.EXITEM)).Subscribe(_ => ShowAll(item), static _ => { }));
    }

    /// <summary>What the card was meant for may be done by now: on a guild's page before it came back, or from another row.</summary>
    private static OpenContext.Type PurposeNow(OpenContext context)
    {
        // The pair is kept and the side is chosen anew. A card opened with Follow for someone
        // followed by now becomes RemoveFollow, and one opened with RemoveBlock for someone no
        // longer blocked becomes Block.
        int userId = context.user2!.userId;
        return context.type is OpenContext.Type.Follow or OpenContext.Type.RemoveFollow
            ? ObservableUserData.IsFollow(userId) ? OpenContext.Type.RemoveFollow : OpenContext.Type.Follow
            : ObservableUserData.IsBlock(userId) ? OpenContext.Type.RemoveBlock : OpenContext.Type.Block;
    }

    private void ShowAll(OpenContext context)
    {
        Profile user = context.user2!;
        SetUserData(user);
        m_goTwitter.SetActive(user.twitterScreenName.Length > 0);
        // The object has only just been switched on, so its layout is updated one frame later. The
        // wait is kept in m_loads and ends with the card.
        if (m_goTwitter.ActiveSelf) m_loads.Add(Streams.NextFrame().Subscribe(_ => m_layoutBtnTwitter.UpdateLayout()));
        ShowPurpose(context);
        // Zip stops at the shorter side: entries beyond the fourth are ignored, and an icon
        // without an entry gets no new data.
        foreach ((CardIcon icon, CardInfo card) in CardIcons.Zip(context.cardInfoList)) icon.SetData(card);
        cardParam.Init();
        ShowDetails(context);
        ShowMenu(context);
    }

    private void SetUserData(Profile user)
    {
        m_loads.Add(imgIcon.ShowLoaded(user.IconPath()));
        m_loads.Add(user.SetOfficialIcon(imgOfficial));
        txtName.Text = user.Name();
        m_loads.Add(imgHero.ShowLoaded(user.HeroMenuPath()));
        lastLogin.Text = ServerDateTime.FromUnixTime(user.lastLogin).Format03();
        followNum.Text = $"{user.followNum}";
        followerNum.Text = $"{user.followerNum}";
        // Mutual follows and blocks come from the player's own cached data, not from the profile
        // that was passed in.
        imgMutualFollow.SceneObject.SetActive(FollowMarks.IsMutual(user.userId));
        tglBlock.IsOn = ObservableUserData.IsBlock(user.userId);
        // A rank number that the enum does not define has no picture to look up, so null is passed
        // instead of a path.
        m_loads.Add(imgRank.ShowLoaded(Enum.IsDefined(user.battleRank) ? user.BattleRankPath() : null));
    }

    /// <summary>
    /// Expects the type that PurposeNow has settled. The last arm of the switch stands for
    /// RemoveBlock.
    /// </summary>
    private void ShowPurpose(OpenContext context)
    {
        (txtHeader.Text, txtButton.Text) = context.type switch
        {
            OpenContext.Type.Follow => (KyTextSetter.GetFollowText(), KyTextSetter.GetToFollowText()),
            OpenContext.Type.RemoveFollow => (
                KyMasterDataText.GetText(TEXT_ID_MAIN.TX_FOLLOW_DIALOG_FOLLOWED), KyTextSetter.GetRemoveFollow()),
            OpenContext.Type.Block => (
                KyMasterDataText.GetText(TEXT_ID_MAIN.TX_FOLLOW_DIALOG_BLOCK),
                KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MENU_BLOCK_DO_BLOCK)),
            _ => (KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MENU_BLOCK_REMOVE_BLOCK), KyTextSetter.GetRelease()),
        };
        (context.type == OpenContext.Type.Follow ? m_lookOfFollow : m_lookOfOthers).PutOn(btnFollow);
        // The follow is checked again because time passes between PurposeNow and this call while
        // master data loads. The favorite mark belongs to a follow and means nothing without one.
        tglFavorite.SceneObject.SetActive(
            context.type == OpenContext.Type.RemoveFollow && ObservableUserData.IsFollow(context.user2!.userId));
        tglFavorite.IsOn = context.isFollowingAndFavorite;
    }

    /// <summary>What lists do not tell of the player.</summary>
    private void ShowDetails(OpenContext context)
    {
        // Empties the guilds, icons and labels before asking, so that the former player's do not
        // show while the request runs, or after it fails.
        guildMiniIconList.SetData([]);
        favoriteIconList.SetData([], null);
        ShowLabels(null);
        var request = new ReqUser { userId = context.user2!.userId, currentFlg = context.isForciblyGetLatestInfo };
        m_loads.Add(ObservableSocket.Request(request).Subscribe(answer =>
        {
            // An answer without a user leaves the lists as emptied above.
            if (answer.user is not { } user) return;
            List<Guild> guilds = user.guildList;
            // Passed by ref, so the variable may point to another list afterwards; use guilds from
            // here on, not user.guildList.
            GuildUtility.SortGuildListByOpenDate(ref guilds);
            SetGuildIcon(guilds);
            favoriteIconList.SetData([.. user.favoriteIcon], null);
            ShowLabels(user.favoriteProfileLabel);
        }, static _ => { }));
    }

    private void ShowLabels(List<int>? labels)
    {
        // Null means that nothing is known yet and hides the list. An empty list from the server
        // still shows it, provided that master data switches labels on.
        bool isShown = IsEnabledOfProfileLabel && labels is not null;
        favoriteProfileLabelList.SceneObject.SetActive(isShown);
        favoriteProfileLabelListBeforeSpace.SetActive(isShown);
        if (isShown) favoriteProfileLabelList.SetData([.. labels!], null);
    }

    /// <summary>
    /// A player without guilds gets one item with a null guild, which differs from the empty list
    /// that ShowDetails sets while waiting. Real guilds carry LeaveForGuild as their action.
    /// </summary>
    private void SetGuildIcon(List<Guild>? aGuildList) => guildMiniIconList.SetData(aGuildList is { Count: > 0 }
        ? aGuildList.ConvertAll(guild => new GuildMiniIconItem(guild, true, guild.rankGrade, LeaveForGuild))
        : [new GuildMiniIconItem(null, false, 0, null)]);

    private void ShowMenu(OpenContext context)
    {
        CloseMenu();
        // At most one of the two buttons shows. With blocking on and the menu wanted, m_btnMenu
        // appears and the direct report button stays hidden; with blocking off it is the reverse;
        // with isShowBadReputationMenu false both are hidden.
        m_ButtonBadReputation.SceneObject.SetActive(!IsBlockingOn && context.isShowBadReputationMenu);
        m_btnMenu.SceneObject.SetActive(IsBlockingOn && context.isShowBadReputationMenu);
        // Hides the parent rather than the button, so the whole entry leaves the menu.
        m_btnBadReputation.Transform.Parent!.SceneObject.SetActive(!context.isHideBadReputationReason);
    }

    /// <summary>
    /// Disabling the tween stops the run just started, and sampling at 0 puts the menu at its start
    /// without movement. ShowMenu calls this too, so a menu left open does not carry over to the
    /// next card.
    /// </summary>
    private void CloseMenu()
    {
        twnMenu.PlayFromStart();
        twnMenu.Enabled = false;
        twnMenu.Sample(0, finished: false);
    }

    /// <summary>Whom the card shows, and what it offers.</summary>
    public sealed class OpenContext
    {
        /// <summary>What the card is opened for.</summary>
        public Type type;
        /// <summary>
        /// Must be set before the window opens; BeforeOpen and the steps after it read it without a
        /// null check.
        /// </summary>
        public Profile? user2;

        /// <summary>The player's four cards.</summary>
        public List<CardInfo> cardInfoList = [];
        /// <summary>
        /// Gives the favorite toggle its first state. It is taken from here and not from the cached
        /// follows, so the opener has to keep it right.
        /// </summary>
        public bool isFollowingAndFavorite;

        /// <summary>The card does not come back after a guild's screen or a report.</summary>
        public bool dontRedisplayWhenReturn;
        public bool isShowBadReputationMenu;

        /// <summary>The menu is there to block only.</summary>
        public bool isHideBadReputationReason;

        /// <summary>Run before the player leaves for a guild's screen.</summary>
        public Func<IObservable<Unit>>? onMoveToOtherView;

        /// <summary>The card has come back.</summary>
        public bool isRedisplay;

        /// <summary>Run when a card that came back is closed.</summary>
        public Func<IObservable<Unit>>? onReturnAndCloseWindow;

        /// <summary>The server is asked for the player's latest state.</summary>
        public bool isForciblyGetLatestInfo;

        /// <summary>
        /// Two pairs, follow and block. PurposeNow can switch a card within its pair but not from
        /// one pair to the other.
        /// </summary>
        public enum Type { Follow, RemoveFollow, Block, RemoveBlock }
    }
}
