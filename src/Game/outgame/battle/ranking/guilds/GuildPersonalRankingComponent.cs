using Main.CacheData;
using Main.Common;
using Main.Community;
using static Main.Battle.GuildPersonalRanking.GuildPersonalRankingItem;

namespace Main.Battle.GuildPersonalRanking;

/// <summary>A row of a guild's members: a member, or a heading.</summary>
public sealed class GuildPersonalRankingComponent : CustomListViewItem<GuildPersonalRankingItem>
{
    public LayoutElement rootLayoutElement = null!, rankingLayoutElement = null!;
    public SceneObject rankingRoot = null!;

    /// <summary>Only the present season shows them.</summary>
    public Image userIcon = null!, rankIcon = null!;
    public TextLabel userName = null!, battlePoint = null!;
    public Button toFollowButton = null!;

    /// <summary>Marks the player's own row.</summary>
    public SceneObject positionImage = null!;
    public SeparatorElement firstSeparator = new(), middleSeparator = new();

    public float RankingHeight => rankingLayoutElement.PreferredHeight;
    public float FirstSeparatorHeight => firstSeparator.layoutElement.PreferredHeight;
    public float MiddleSeparatorHeight => middleSeparator.layoutElement.PreferredHeight;

    private SeparatorElement CurrentSeparator => Item.Type == ItemType.FirstSeparator ? firstSeparator : middleSeparator;

    public override void SetData(GuildPersonalRankingItem item)
    {
        Item = item;
        rankingRoot.SetActive(item.Type == ItemType.Ranking);
        firstSeparator.root.SetActive(item.Type == ItemType.FirstSeparator);
        middleSeparator.root.SetActive(item.Type == ItemType.MiddleSeparator);
        rootLayoutElement.PreferredHeight = item.Height;
        toFollowButton.Interactable = UserCard.CanOpen(item.RankingInfo?.userId ?? 0);
        if (item.RankingInfo is { } member) ShowMember(member, item.IsCurrentSeason);
        else CurrentSeparator.message.Text = item.SeparatorMessage;
    }

    public void ToFollowWindow() =>
        UserCard.OpenLatest(Item.RankingInfo!.userId, ObservableUserData.IsFollow(Item.RankingInfo.userId)).BindTo(this);

    protected override void StartStep() => toFollowButton.OnClickUniqueAsObservable().Subscribe(_ => ToFollowWindow()).BindTo(this);

    private void ShowMember(structure.GuildPersonalRankingInfo member, bool hasIcons)
    {
        userIcon.SceneObject.SetActive(hasIcons);
        rankIcon.SceneObject.SetActive(hasIcons);
        if (hasIcons)
        {
            disposables.Add(userIcon.ShowLoaded(KyMasterDataExItemIcon.GetRecordById(member.iconNo)?.Path()));
            disposables.Add(rankIcon.ShowLoaded(member.battleRank.RankPath()));
        }
        userName.Text = member.userName.ApplyNgword();
        battlePoint.Text = $"{member.battlePoint:N0}";
        positionImage.SetActive(ObservableUserData.User.IsMyself(member.userId));
    }

    /// <summary>The parts of a heading.</summary>
    [TemplateRecord]
    public sealed class SeparatorElement
    {
        public SceneObject root = null!;
        public LayoutElement layoutElement = null!;
        public TextLabel message = null!;
    }
}
