namespace Main.Account.DeckEdit;

/// <summary>Scales a panel and lets its parent grow by as much, so that what stands below makes room.</summary>
public sealed class TweenScaleWithParentRect : Tweener
{
    public Vector3 from, to = Vector3.One;

    private RectTransform? mRectTransform, mParentRectTransform;

    /// <summary>The own size as it is seen, and the parent's size, at both ends.</summary>
    private Vector2 from2, to2, from3, to3;

    public Vector3 value { get => cachedRectTransform.LocalScale; set => cachedRectTransform.LocalScale = value; }
    public Vector2 value2 { get; private set; }
    public Vector2 value3 { get; private set; }

    /// <summary>The first look takes the sizes, once and for all.</summary>
    public RectTransform cachedRectTransform
    {
        get
        {
            if (mRectTransform != null) return mRectTransform;
            mRectTransform = (RectTransform)Transform;
            from2 = mRectTransform.SizeDelta * from.AsVector2();
            to2 = mRectTransform.SizeDelta * to.AsVector2();
            from3 = cachedParentRectTransform.SizeDelta;
            to3 = from3 + to2 - from2;
            return mRectTransform;
        }
    }

    public RectTransform cachedParentRectTransform
    {
        get
        {
            if (mParentRectTransform == null) mParentRectTransform = (RectTransform)Transform.Parent!;
            return mParentRectTransform;
        }
    }

    public static ScaleTween Begin(SceneObject target, Vector3 from, Vector3 to, float duration, float delay) =>
        ScaleTween.Begin(target, from, to, duration, delay);

    protected override void OnSample(float factor, bool finished)
    {
        value = from + factor * (to - from);
        value2 = from2 + factor * (to2 - from2);
        value3 = from3 + factor * (to3 - from3);
        cachedParentRectTransform.SizeDelta = value3;
    }
}
