namespace Main.Windows;

/// <summary>Another player's card, with the ways to follow and to block.</summary>
public sealed class FollowWindow : BaseWindowCallback<FollowWindow.OpenContext, structure.Profile>
{
    /// <summary>Whom the card shows, and what it offers.</summary>
    public sealed class OpenContext
    {
        public Type type;
        public structure.Profile? user2;
        public List<structure.CardInfo> cardInfoList = [];
        public bool isFollowingAndFavorite, isShowBadReputationMenu, isHideBadReputationReason, isForciblyGetLatestInfo;

        public enum Type { Follow, RemoveFollow, Block, RemoveBlock }
    }
}
