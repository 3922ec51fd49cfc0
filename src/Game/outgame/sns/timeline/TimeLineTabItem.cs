namespace Main.Sns.Follow;

/// <summary>A tab of the time lines: that of follows, a guild's, or the place of a guild that is missing.</summary>
public sealed class TimeLineTabItem
{
    public ETimeLineTabType type;
    public string? name;
    public int tabIndex;
    public bool isSelected, isNew, isInvite, isInviteLounge, isLocked;
    public structure.Guild? guild;

    public enum ETimeLineTabType { Private, Guild }
}
