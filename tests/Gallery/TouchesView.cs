using Main.Common;

namespace Gallery;

/// <summary>The widgets that are dragged, flicked, scrolled and typed into; the cards tell what was done to them.</summary>
public sealed class TouchesView : MainContentView
{
    public SwipeButton Swipe = null!;
    public KyGuiUpDownFlickHelper Flick = null!;
    public TextLabel SwipeNote = null!, FlickNote = null!;
    private int _throws;

    protected override void CreationStep()
    {
        base.CreationStep();
        Swipe.OnSwipeAsObservable().Subscribe(_ =>
        {
            SwipeNote.Text = $"抽了 {++_throws} 張";
            Streams.Timer(0.5f).Subscribe(_ => Swipe.Init()).BindTo(this);
        }).BindTo(this);
        Flick.OnSelectExec = () => Tell("選擇");
        Flick.OnUpExec = () => Tell("使用");
        Flick.OnDownExec = () => Tell("裝備");
    }

    private bool Tell(string what)
    {
        FlickNote.Text = what;
        return true;
    }
}
