namespace Main.Account.DeckEdit;

/// <summary>A scale tween that others can follow.</summary>
public sealed class TweenScaleExt : ScaleTween
{
    /// <summary>The factor of each step.</summary>
    public ReactiveProperty<float> OnUpdateExt { get; } = new();

    public bool IsTweening() => Factor is not (0 or 1);

    protected override void OnSample(float factor, bool finished)
    {
        base.OnSample(factor, finished);
        OnUpdateExt.Value = factor;
    }
}
