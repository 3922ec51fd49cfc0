using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;

namespace Main.Community.User;

/// <summary>Who follows the player, without those whom the player blocks.</summary>
public sealed class FollowerListView : MainContentView
{
    public ProfileList profileList = null!;

    /// <summary>Shown while there is nobody.</summary>
    public SceneObject imgToSearchUser = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        profileList.Clear();
        return Streams.WhenAll(ProfileList.LoadForRows(), ReqestFollower(0, profileList.PageItemlimit)).ThenShow(() =>
        {
            bool isEmpty = profileList.DataSource.Count == 0;
            imgToSearchUser.SetActive(isEmpty);
            profileList.SceneObject.SetActive(!isEmpty);
        });
    }

    /// <summary>Asks for a page and adds it. One value when that is done.</summary>
    public IObservable<Unit> ReqestFollower(int offset, int limit)
    {
        // Whom the player has blocked since is listed here, but follows no more.
        int lost = profileList.DataSource.Count(static row => ObservableUserData.IsBlock(row.user.userId));
        return ObservableSocket.Request(new ReqGetFollowerList { offset = offset - lost, limit = limit }).Select(answer =>
        {
            // The ids may be a minute old: whoever is listed here does follow the player.
            foreach (structure.Profile user in answer.profile)
                if (!ObservableUserData.IsFollower(user.userId)) ObservableUserData.FollowerId.Put(user.userId);
            // Pages count them, shown or not.
            profileList.AddSkipItemCount(answer.profile.RemoveAll(static user => ObservableUserData.IsBlock(user.userId)));
            profileList.AddPage(answer.profile);
            return Unit.Default;
        });
    }

    protected override void StartStep()
    {
        profileList.AskForFurtherPages(ReqestFollower);
        base.StartStep();
    }
}
