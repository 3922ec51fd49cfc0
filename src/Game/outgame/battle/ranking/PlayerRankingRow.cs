using Main.Common;
using Main.Community;

namespace Main.Battle.Ranking;

/// <summary>A player's row in a ranking. It has four looks: one for each place on the podium, and the plain one.</summary>
public abstract class PlayerRankingRow<TItem> : CustomListViewItem<TItem> where TItem : RankingItem
{
    private const int Plain = 3;

    /// <summary>These have an entry for each look.</summary>
    public SceneObject[] objRanking = [], imgOwn = [];
    public TextLabel[] txtName = [], txtPoint = [];

    /// <summary>Of the plain look.</summary>
    public TextLabel txtRanking = null!;
    public Button btnFollow = null!;
    public LayoutElement layoutElement = null!;

    /// <summary>On the podium, and below it.</summary>
    public float[] rowHeight = [];

    public float Height => layoutElement.PreferredHeight;

    protected int Look => Item.rankingInfo.ranking is >= 1 and <= Plain ? Item.rankingInfo.ranking - 1 : Plain;

    public override void SetData(TItem item)
    {
        Item = item;
        structure.RankingInfo entry = item.rankingInfo;
        for (int i = 0; i < objRanking.Length; i++) objRanking[i].SetActive(i == Look);
        item.Height = layoutElement.PreferredHeight = rowHeight[Look == Plain ? 1 : 0];
        txtRanking.Text = $"{entry.ranking}";
        txtName[Look].Text = entry.profile.Name();
        txtPoint[Look].Text = $"{entry.point:N0}";
        imgOwn[Look].SetActive(item.isOwn);
        btnFollow.Interactable = UserCard.CanOpen(entry.profile?.userId ?? 0);
    }

    public void OnClickfollowButton()
    {
        TItem item = Item;
        bool wasFollowed = item.isFollow;
        UserCard.OpenLatest(item.rankingInfo.profile!.userId, wasFollowed, () => item.isFollow = !wasFollowed).BindTo(this);
    }

    protected override void StartStep() => btnFollow.OnClickUniqueAsObservable().Subscribe(_ => OnClickfollowButton()).BindTo(this);
}
