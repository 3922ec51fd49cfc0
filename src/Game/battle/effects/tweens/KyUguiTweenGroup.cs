namespace Vandrix;

/// <summary>Tweens that play together. Its operations answer false when it has none.</summary>
[TemplateRecord]
public sealed class KyUguiTweenGroup
{
    public int GroupId;
    public Tweener?[]? TweenList;

    private bool HasTweens => KyGameUtility.IsEnableTweenList(TweenList);

    /// <summary>Nothing plays by itself from now on.</summary>
    public bool Initialize() => Stop();

    public bool Play(bool aIsForward) => Play(aIsForward, int.MaxValue);

    /// <param name="aCount">only so many, from the first one on</param>
    public bool Play(bool aIsForward, int aCount)
    {
        KyGameUtility.PlayTweenListBegining(TweenList, aIsForward, aCount);
        return HasTweens;
    }

    /// <summary>They are over with their next update.</summary>
    public bool PlaySkip(bool aIsForward) => PlaySkip(aIsForward, int.MaxValue);

    public bool PlaySkip(bool aIsForward, int aCount)
    {
        KyGameUtility.PlayTweenListSkip(TweenList, aIsForward, aCount);
        return HasTweens;
    }

    public bool Stop()
    {
        KyGameUtility.SetIsEnableTweenList(TweenList, false);
        return HasTweens;
    }

    /// <summary>Calls at the end of the tween that takes longest.</summary>
    public void RegistTweenListEndCallback(Action? aCallback) => KyGameUtility.RegistTweenListEndCallback(TweenList, aCallback);

    public void SetDuration(float aDuration)
    {
        foreach (Tweener? tween in TweenList ?? [])
            if (tween != null) tween.Duration = aDuration;
    }
}
