/*
 * Carries out what the card's buttons and toggles ask for: follow, unfollow, block, unblock,
 * favourite and the outside page. OnButton picks the main action from item.type; Follow or Act
 * then sends the request and, on success, updates ObservableUserData, calls the submit delegate
 * and closes the card, in that order. ChangeFavorite and ChangeBlock serve the toggles: they leave
 * the card open and turn the toggle back when the request fails.
 */
using System.Reactive.Linq;
using Main.CacheData;
using Main.Community;
using Main.Util;
using message;
using Network.WebSocket;
using structure;

namespace Main.Windows;

// What the player does with the one who is shown. The player's own lists follow once the server has agreed.
public sealed partial class FollowWindow
{
    private void OnButton()
    {
        // Keeps a second tap from sending the same request again while the first is under way.
        if (buttonProcessing) return;
        buttonProcessing = true;
        Profile user = item.user2!;
        switch (item.type)
        {
            case OpenContext.Type.Follow:
                Follow(user);
                break;
            case OpenContext.Type.RemoveFollow:
                Act(new ReqRemoveFollow { userId = user.userId }, () => NoteUnfollowed(user.userId));
                break;
            case OpenContext.Type.Block:
                Act(new ReqBlock { userId = user.userId }, () => NoteBlocked(user.userId));
                break;
            // Takes each type not named above, so unblocking is the fallback.
            default:
                Act(new ReqRemoveBlock { userId = user.userId }, () => ObservableUserData.BlockId.Remove(user.userId));
                break;
        }
    }

    private static void NoteUnfollowed(int userId)
    {
        // NoteBlocked comes here for players who were not followed as well. Without this test,
        // blocking such a player would lower a followNum of 12 to 11.
        if (!ObservableUserData.IsFollow(userId)) return;
        ObservableUserData.FollowId.Remove(userId);
        ObservableUserData.Follow.Remove(userId);
        ObservableUserData.User!.followNum--;
    }

    /// <summary>The server has ended the follow as well.</summary>
    private static void NoteBlocked(int userId)
    {
        ObservableUserData.BlockId.Put(userId);
        NoteUnfollowed(userId);
    }

    /// <summary>
    /// Runs note before the delegate, so that the opener's callback already finds the changed
    /// lists. The profile is read before the request, so the delegate gets the player shown at the
    /// time of the tap. On an error nothing is noted and the card stays open.
    /// </summary>
    private void Act<T>(Protocol.IRequest<packet.Rpc, T> request, Action note) where T : Protocol.Record
    {
        Profile user = item.user2!;
        ObservableSocket.Request(request).HoldTaps().Subscribe(_ =>
        {
            note();
            DoSubmitDelegate(user);
            CloseAndReturn();
        }, static _ => { }).BindTo(this);
    }

    private void Follow(Profile user)
    {
        User own = ObservableUserData.User!;
        // The count in Highlight takes precedence over the one in the user record.
        int followers = ObservableUserData.Highlight?.maxFollowerNum ?? own.followerNum;
        // A result below 1 means no further follow is possible: the limit window then shows both
        // counts, and no request is sent.
        if (KyMasterDataAll.Instance.CheckMaxFollowNum(own.followNum, followers) < 1)
        {
            CloseAndReturn();
            Manager.Show<LimitFollower, Tuple<int, int>>(Tuple.Create(own.followNum, followers));
            return;
        }
        // The delegate gets the profile from the answer, not the one shown on the card. The server
        // can still refuse after the check above; ERROR_LIMITOVER has a text of its own, and other
        // errors share the general one.
        ObservableSocket.Request(new ReqFollow { userId = user.userId }).HoldTaps().Subscribe(answer =>
        {
            UserFollowProfile followed = answer.userFollowProfile!;
            ObservableUserData.FollowId.Put(user.userId);
            ObservableUserData.Follow.Put(followed);
            ObservableUserData.User!.followNum++;
            DoSubmitDelegate(followed.profile!);
            CloseAndReturn();
        }, static error => MainUtility.Tell(
            TEXT_ID_MAIN.TX_HOME_COMMON_CONFIRM,
            error is ResultException refusal && refusal.Result() == packet.Result.ERROR_LIMITOVER
                ? TEXT_ID_MAIN.TX_MAIN_FOLLOW_DIALOG_TO_FOLLOWER_LIMIT
                : TEXT_ID_MAIN.TX_MAIN_FOLLOW_DIALOG_FAILED_TO_FOLLOW)).BindTo(this);
    }

    private void ChangeFavorite(bool isFavorite)
    {
        int userId = item.user2!.userId;
        if (!ObservableUserData.IsFollow(userId)) return;
        FollowMarks.ChangeFavorite(userId, isFavorite).Subscribe(_ =>
        {
            // Written to the context as well, because WayBack reopens the card with that same
            // object.
            tglFavorite.IsOn = item.isFollowingAndFavorite = isFavorite;
            HomeUtilBase.PlaySwitch(isFavorite);
        }, _ => tglFavorite.IsOn = !isFavorite).BindTo(this);
    }

    /// <summary>From the menu. The card stays open.</summary>
    private void ChangeBlock(bool isBlocked)
    {
        int userId = item.user2!.userId;
        int most = (int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.ACCOUNT_BLOCK_PARAM).param1;
        // With a limit of 50, a player who has blocked 49 may block one more, and one who has
        // blocked 50 is refused. The toggle is then set back, since no request will follow.
        if (isBlocked && ObservableUserData.BlockId.Count() >= most)
        {
            tglBlock.IsOn = false;
            MainUtility.Tell(TEXT_ID_MAIN.TX_HOME_COMMON_INFO, TEXT_ID_MAIN.TX_FOLLOW_DIALOG_BLOCK_LIMIT);
            return;
        }
        HomeUtilBase.PlaySwitch(isBlocked);
        if (isBlocked)
            ObservableSocket.Request(new ReqBlock { userId = userId }).HoldTaps().Subscribe(_ =>
            {
                NoteBlocked(userId);
                tglBlock.IsOn = true;
                // Has to follow NoteBlocked: by now the player's lists hold the block and no
                // longer the follow, and the mark of mutual following goes too.
                item.type = PurposeNow(item);
                ShowPurpose(item);
                imgMutualFollow.SceneObject.SetActive(false);
            }, _ => tglBlock.IsOn = false).BindTo(this);
        else
            ObservableSocket.Request(new ReqRemoveBlock { userId = userId }).HoldTaps().Subscribe(_ =>
            {
                ObservableUserData.BlockId.Remove(userId);
                tglBlock.IsOn = false;
            }, _ => tglBlock.IsOn = true).BindTo(this);
    }

    private void OpenOutsidePage()
    {
        string name = item.user2!.twitterScreenName;
        if (name.Length == 0) return;
        // Escaping keeps characters such as / or ? in the name from altering the address. A text
        // that does not yield an https address opens nothing.
        string address = string.Format(KyMasterDataText.GetText(TEXT_ID_MAIN.TX_FOLLOW_DIALOG_TWITTER_URL), Uri.EscapeDataString(name));
        if (address.StartsWith("https://", StringComparison.Ordinal)) Application.Machine.OpenAddress(address);
    }
}
