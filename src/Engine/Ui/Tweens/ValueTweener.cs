namespace Engine.Ui;

/// <summary>Leads a value from one end to the other.</summary>
public abstract class ValueTweener<T> : Tweener
{
    [TemplateField]
    public T From { get; set; } = default!;

    [TemplateField]
    public T To { get; set; } = default!;

    /// <summary>The present one of what the tween changes.</summary>
    public abstract T Value { get; set; }

    public void SetStartToCurrentValue() => From = Value;
    public void SetEndToCurrentValue() => To = Value;
    public void SetCurrentValueToStart() => Value = From;
    public void SetCurrentValueToEnd() => Value = To;

    /// <param name="t">may lie beyond 0 and 1</param>
    protected abstract T Between(T from, T to, float t);

    protected override void OnSample(float factor, bool finished) => Value = Between(From, To, factor);

    /// <summary>Without a duration it ends at once, and nobody hears of it.</summary>
    private protected static TTween Begin<TTween>(SceneObject target, T from, T to, float duration, float delay)
        where TTween : ValueTweener<T>
    {
        TTween tween = Begin<TTween>(target, duration, delay);
        (tween.From, tween.To) = (from, to);
        if (duration > 0) return tween;
        tween.Sample(1, true);
        tween.Enabled = false;
        return tween;
    }
}
