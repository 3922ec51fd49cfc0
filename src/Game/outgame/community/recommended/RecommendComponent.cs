/*
 * Shows one recommended player with the reason for the recommendation, and opens the card to
 * follow or to end the follow. SetData fills the panel and calls ShowFollow, which also runs on
 * enabling and after the card's callback. The follow toggle does not change the follow; its state
 * is read from the item each time.
 */
using Main.Common;
using Main.Util;
using static Main.Windows.FollowWindow.OpenContext.Type;

namespace Main.Community;

/// <summary>A recommended player, with the reason and the way to follow.</summary>
public sealed class RecommendComponent : FixedListPanelComponent<RecommendItem>
{
    /// <summary>
    /// The order is the meaning: a recommendation's type, counted from 1, picks the entry one place
    /// lower.
    /// </summary>
    private static readonly TEXT_ID_COMMON[] s_reasons =
    [
        TEXT_ID_COMMON.TX_COMMON_PICKUP01, TEXT_ID_COMMON.TX_COMMON_PICKUP02, TEXT_ID_COMMON.TX_COMMON_PICKUP03,
        TEXT_ID_COMMON.TX_COMMON_PICKUP04, TEXT_ID_COMMON.TX_COMMON_PICKUP05,
    ];

    public Image imgIcon = null!, imgHero = null!, imgOfficial = null!;
    public TextLabel txtName = null!, txtLevel = null!;
    public Image imgRank = null!;
    public ToggleButton tglFollow = null!;
    public TextLabel txtRecommendMemo = null!;

    /// <summary>Shown for those who follow the player as well.</summary>
    public Image? followType;

    public override void SetData(RecommendItem item)
    {
        Item = item;
        structure.Profile user = item.profile;
        disposables.Add(imgIcon.ShowLoaded(user.IconPath()));
        disposables.Add(imgHero.ShowLoaded(user.HeroMenuPath()));
        disposables.Add(user.SetOfficialIcon(imgOfficial));
        txtName.Text = user.Name();
        txtLevel.Text = $"{user.Level()}";
        // Type 1 gives the first text and type 5 the last; 0, 6 or other numbers outside the table
        // give an empty memo instead of an index error.
        txtRecommendMemo.Text = item.type >= 1 && item.type <= s_reasons.Length ? KyMasterDataText.GetText(s_reasons[item.type - 1]) : "";
        disposables.Add(imgRank.ShowLoaded(user.BattleRankPath()));
        ShowFollow();
    }

    /// <summary>
    /// The new value is not used, as the tap only asks for the card.
    /// </summary>
    protected override void StartStep() => tglFollow.OnValueChanged.Add(_ => OpenCard());

    /// <summary>The player may have followed this one on another page.</summary>
    protected override void EnablingStep()
    {
        // Guards against enabling before SetData has given the panel an item.
        if (Item is not null) ShowFollow();
    }

    private void ShowFollow()
    {
        if (followType != null) followType.SceneObject.SetActive(FollowMarks.IsMutual(Item.profile.userId));
        tglFollow.IsOn = Item.follow;
    }

    private void OpenCard()
    {
        RecommendItem item = Item;
        // The menu flags stay false, so the card opened here offers neither the menu nor the
        // direct report button.
        var card = new Windows.FollowWindow.OpenContext { type = item.follow ? RemoveFollow : Follow };
        UserCard.Ask(item.profile.userId, isLatest: false, card).Subscribe(_ =>
        {
            card.user2 = item.profile;
            UserCard.Show(card, _ =>
            {
                // Redraws only if the panel still exists and still shows the player for whom the
                // card was opened.
                if (this != null && Item == item) ShowFollow();
            });
        }, static _ => { }).BindTo(this);
    }
}
