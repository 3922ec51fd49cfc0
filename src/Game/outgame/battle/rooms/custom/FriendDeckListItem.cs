namespace Main.Battle.Custom;

/// <summary>A place in a team of a custom room.</summary>
public sealed class FriendDeckListItem
{
    public structure.FriendDeckInfo frendDeck = new();
    public bool waiting = true;

    /// <summary>The member has asked to change teams; the member could change places with one who has.</summary>
    public bool isSelect, isChange;
    public bool isImage, isHideInfo;
    public WarningInfo warning;

    /// <summary>None: as in the layout.</summary>
    public Vector3? heroImageScale;

    /// <summary>The member's role, one of the cards, or the hero stands twice in the team.</summary>
    public record struct WarningInfo(bool isWarning207, bool isWarning208, bool isWarning209);
}
