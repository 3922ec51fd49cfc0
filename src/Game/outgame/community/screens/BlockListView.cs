using System.Reactive;
using System.Reactive.Linq;
using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;

namespace Main.Community.User;

/// <summary>Whom the player blocks, and how many more that could be.</summary>
public sealed class BlockListView : MainContentView
{
    public ProfileList profileList = null!;

    /// <summary>Shown while there is nobody.</summary>
    public SceneObject imgNoData = null!;
    public TextLabel txtBlockNum = null!, txtBlockMax = null!;

    public override IObservable<bool> BeforeDisplay(MainContentView? preview)
    {
        profileList.Clear();
        return Streams.WhenAll(ProfileList.LoadForRows(), ReqestBlock(0, profileList.PageItemlimit)).ThenShow(() =>
        {
            bool isEmpty = profileList.DataSource.Count == 0;
            imgNoData.SetActive(isEmpty);
            profileList.SceneObject.SetActive(!isEmpty);
            txtBlockMax.Text = $"{(int)KyMasterDataAll.GetRequired(vdx_Param_All_ID.ACCOUNT_BLOCK_PARAM).param1}";
            UpdateBlockNun();
        });
    }

    /// <summary>Asks for a page and adds it. One value when that is done.</summary>
    public IObservable<Unit> ReqestBlock(int offset, int limit)
    {
        int released = profileList.DataSource.Count(static row => !ObservableUserData.IsBlock(row.user.userId));
        return ObservableSocket.Request(new ReqGetBlockList { offset = offset - released, limit = limit }).Select(answer =>
        {
            profileList.AddPage(answer.profile);
            return Unit.Default;
        });
    }

    /// <summary>The player has blocked somebody, or nobody any more.</summary>
    public void UpdateBlockNun() => txtBlockNum.Text = $"{ObservableUserData.BlockId.Count()}";

    protected override void StartStep()
    {
        profileList.AskForFurtherPages(ReqestBlock);
        base.StartStep();
    }
}
