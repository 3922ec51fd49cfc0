/*
 * Fills a ProfileList with the players in the cached follow list, all at once rather than by
 * pages. BeforeDisplay loads texts, master data and follow data, has the follow list fetched again
 * if its user ids differ from the cached follow ids, and only then calls SetData. Choosing in the
 * dropdown or coming back to the screen runs SetData alone, without a new request from here. The
 * chosen order lives in m_Order and is shared by these three ways in.
 */
using System.Reactive;
using System.Reactive.Linq;
using Main.Account;
using Main.CacheData;
using Main.Common;

namespace Main.Community.User;

/// <summary>Whom the player follows: favourites first, then in the order that the player has chosen.</summary>
public sealed class FollowListView : MainContentView
{
    private const double FreshSeconds = 300;

    public ProfileList profileList = null!;

    /// <summary>Shown while there is nobody.</summary>
    public SceneObject imgToSearchUser = null!;
    public DropDown m_DropdownFilter = null!;
    /// <summary>
    /// Starts as LoginDateTime_New, the enum's zero value, until the dropdown reports a choice.
    /// </summary>
    private Order m_Order;

    /// <summary>
    /// The values must run from 0 without gaps, because a dropdown index is cast straight to this
    /// type: index 2 is BattleRank_High. A new member also needs a case in Arrange and in GetText,
    /// or it sorts by favourites only under an empty label.
    /// </summary>
    public enum Order { LoginDateTime_New, LoginDateTime_Old, BattleRank_High, BattleRank_Low, Syllabary }

    public override IObservable<bool> BeforeDisplay(MainContentView? preview) => Streams.WhenAll(
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
        ObservableMasterData.Load<KyMasterDataAccount>(),
        ObservableMasterData.Load<KyMasterDataExItemIcon>(),
        ObservableMasterData.Load<KyMasterDataHero>(),
        ObservableUserData.GetFollow(FreshSeconds),
        ObservableUserData.GetFollowId(true),
        ObservableUserData.GetFollowerId(true)).SelectMany(static _ => LoadAnewIfOthersChangedIt()).ThenShow(() => SetData(m_Order));

    /// <summary>
    /// Sorts the cache anew, so follows that were added or removed there while another screen was
    /// open appear here.
    /// </summary>
    public override void BeforeDisplayOnBack(MainContentView? preview)
    {
        SetData(m_Order);
        base.BeforeDisplayOnBack(preview);
    }

    protected override void StartStep()
    {
        ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN).Subscribe(_ =>
        {
            // Old options must go first, or the positions would no longer match the enum's values.
            m_DropdownFilter.Options.Clear();
            m_DropdownFilter.Options.AddRange(Enum.GetValues<Order>().Select(static order => (order.GetText(), (Sprite?)null)));
            m_DropdownFilter.RefreshShownValue();
            // Leaves one handler, however often this runs, so a choice sorts the list once.
            m_DropdownFilter.ValueChanged.Clear();
            m_DropdownFilter.ValueChanged.Add(OnValueChangedDropdownFilter);
        }, static _ => { }).BindTo(this);
        base.StartStep();
    }

    /// <summary>Who enters the player's friend code is followed from then on, and who blocks the player no longer.</summary>
    private static IObservable<Unit> LoadAnewIfOthersChangedIt() =>
        ObservableUserData.FollowId.List().ToHashSet().SetEquals(ObservableUserData.Follow.List().Select(static one => one.profile!.userId))
            ? Observable.Return(Unit.Default)
            : ObservableUserData.GetFollow(useCache: false);

    /// <summary>
    /// The favourite flag outranks the chosen order. With BattleRank_High, favourites of rank 10
    /// and 30 and another player of rank 50 come out as 30, 10, 50. The sort is stable, so players
    /// equal in both keep their places from the cache.
    /// </summary>
    private static IEnumerable<structure.UserFollowProfile> Arrange(List<structure.UserFollowProfile> follows, Order order)
    {
        IOrderedEnumerable<structure.UserFollowProfile> favoritesFirst = follows.OrderByDescending(static followed => followed.favoriteFlg);
        return order switch
        {
            Order.LoginDateTime_New => favoritesFirst.ThenByDescending(static followed => followed.profile!.lastLogin),
            Order.LoginDateTime_Old => favoritesFirst.ThenBy(static followed => followed.profile!.lastLogin),
            Order.BattleRank_High => favoritesFirst.ThenByDescending(static followed => followed.profile!.battleRank),
            Order.BattleRank_Low => favoritesFirst.ThenBy(static followed => followed.profile!.battleRank),
            Order.Syllabary => favoritesFirst.ThenBy(static followed => followed.profile.Name(), StringComparer.CurrentCulture),
            _ => favoritesFirst,
        };
    }

    private void OnValueChangedDropdownFilter(int index)
    {
        m_Order = (Order)index;
        SetData(m_Order);
    }

    private void SetData(Order order)
    {
        profileList.SetData([.. Arrange(ObservableUserData.Follow.List(), order)
            .Select(static followed => ProfileItem.Of(followed.profile!))]);
        // Counted after the list is filled; the hint and the list are never both active.
        bool isEmpty = profileList.DataSource.Count == 0;
        imgToSearchUser.SetActive(isEmpty);
        profileList.SceneObject.SetActive(!isEmpty);
    }
}

/// <summary>What the orders are called.</summary>
public static class FollowListView_Extensions
{
    public static string GetText(this FollowListView.Order order) => order switch
    {
        FollowListView.Order.LoginDateTime_New => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_SORT_LOGIN_TIME_NEW),
        FollowListView.Order.LoginDateTime_Old => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_SORT_LOGIN_TIME_OLD),
        FollowListView.Order.BattleRank_High => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_SORT_RANK_HIGH),
        FollowListView.Order.BattleRank_Low => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_SORT_RANK_LOW),
        FollowListView.Order.Syllabary => KyMasterDataText.GetText(TEXT_ID_MAIN.TX_MAIN_SORT_PRONOUNCE),
        _ => "",
    };
}
