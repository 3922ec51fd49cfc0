namespace Vandrix;

/// <summary>Groups of tweens, called by their ids.</summary>
[TemplateRecord]
public sealed class KyUguiTweenGroupList
{
    public KyUguiTweenGroup[]? TweenGroupList;

    /// <returns>false for no groups, or at the first one that is empty</returns>
    public bool Initialize() => TweenGroupList is { Length: > 0 } && Array.TrueForAll(TweenGroupList, static group => group.Initialize());

    public bool Play(int aGroupId, bool aIsForward) => Find(aGroupId)?.Play(aIsForward) ?? false;
    public bool PlaySkip(int aGroupId, bool aIsForward) => Find(aGroupId)?.PlaySkip(aIsForward) ?? false;

    private KyUguiTweenGroup? Find(int id)
    {
        foreach (KyUguiTweenGroup group in TweenGroupList ?? [])
            if (group.GroupId == id) return group;
        return null;
    }
}
