using Main.Common;
using message;
using Network.WebSocket;

namespace Main.Community;

/// <summary>Some players whom the server recommends.</summary>
public sealed class RecommendList : FixedListPanel<RecommendComponent, RecommendItem>
{
    /// <summary>Say whom the list recommends, or that it has nobody.</summary>
    public SceneObject m_heading = null!, m_nothing = null!;

    public override void UpdateItems()
    {
        base.UpdateItems();
        m_heading.SetActive(DataSource.Count > 0);
        m_nothing.SetActive(DataSource.Count == 0);
    }

    /// <param name="recommendNum">how many at most</param>
    public void SetData(int recommendNum) =>
        ObservableSocket.Request(new ReqGetRecommendUser { limit = recommendNum }).Subscribe(answer =>
        {
            DataSource = answer.recommendUser.ConvertAll(static user => new RecommendItem
            {
                type = user.recommendType,
                profile = user.profile!,
            });
            UpdateItems();
        }, static _ => { }).BindTo(this);
}
