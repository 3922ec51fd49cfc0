using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;

namespace Main.Community;

/// <summary>A list of players that can be loaded page by page.</summary>
public sealed class ProfileList : CustomListPageView<ProfileComponent, ProfileItem>
{
    /// <summary>One value when everything that rows show is there, also how the player stands to others.</summary>
    public static IObservable<Unit> LoadForRows() => Streams.WhenAll(
            ObservableMasterData.LoadText(TEXT_GROUP_INDEX.MAIN),
            ObservableMasterData.Load<KyMasterDataAccount>(),
            ObservableMasterData.Load<KyMasterDataExItemIcon>(),
            ObservableMasterData.Load<KyMasterDataHero>(),
            ObservableUserData.GetFollowId(true),
            ObservableUserData.GetFollowerId(true),
            ObservableUserData.GetBlockId(true)).AsUnit();

    public void SetData(List<ProfileItem> itemList) => DataSource.Refill(itemList);

    /// <summary>Adds a page, without those whom newer ones have pushed onto it from the page before.</summary>
    public void AddPage(List<structure.Profile> page)
    {
        HashSet<int> listed = [.. DataSource.Select(static row => row.user.userId)];
        AddSkipItemCount(page.RemoveAll(user => listed.Contains(user.userId)));
        DataSource.AddRange(page.Select(ProfileItem.Of));
    }

    /// <param name="ask">gets where a page begins and how many it holds</param>
    public void AskForFurtherPages(Func<int, int, IObservable<Unit>> ask) => OnPageAdd.Skip(1)
        .Subscribe(page => ask(page * PageItemlimit, PageItemlimit).Subscribe(static _ => { }, static _ => { }).BindTo(this))
        .BindTo(this);
}
