namespace Main.Common;

/// <summary>What lies behind a family of screens: it is there while the present screen is one of those beside it.</summary>
[Requires(typeof(AlphaTween))]
public sealed class SharedGround : Component
{
    protected override void StartStep()
    {
        AlphaTween fade = GetComponent<AlphaTween>()!;
        fade.SkipToEnd(forward: false);
        MainContentViewManager.Instance.OnViewChangedAsObservable()
            .Subscribe(view => fade.Play(view != null && view.Transform.IsChildOf(Transform.Parent!)))
            .BindTo(this);
    }
}
