namespace Main.Competition;

/// <summary>The button that folds the room's tabs open and shut.</summary>
public sealed class CompeTopBtnExpansion : Component
{
    public bool IsExpand => throw new NotSupportedException();

    public void Expand(bool aIsExpand, bool aIsImmediate) => throw new NotSupportedException();
}
