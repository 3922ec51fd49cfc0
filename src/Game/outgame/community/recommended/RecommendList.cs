using Main.CacheData;
using Main.Common;
using message;
using Network.WebSocket;

namespace Main.Community;

/// <summary>Some players whom the server recommends.</summary>
public sealed class RecommendList : FixedListPanel<RecommendComponent, RecommendItem>
{
    /// <param name="recommendNum">how many at most</param>
    public void SetData(int recommendNum) =>
        ObservableSocket.Request(new ReqGetRecommendUser { limit = recommendNum }).Subscribe(answer =>
        {
            DataSource = answer.recommendUser.ConvertAll(static user => new RecommendItem
            {
                type = user.recommendType,
                profile = user.profile!,
                follow = ObservableUserData.User.IsFollow(user.profile!.userId),
            });
            UpdateItems();
        }, static _ => { }).BindTo(this);
}
