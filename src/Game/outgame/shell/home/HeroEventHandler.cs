/*
 * Takes the pointer's clicks and passes them on in two streams: one for every tap, and one that is
 * thinned out to a tap per FramesBetweenClicks. StartStep joins each stream to a pair of events,
 * one plain and one that carries the tap. Handlers may be added before or after that, as the
 * events exist from the start.
 */
namespace Main.World;

/// <summary>Hears the taps on the hero of the home stage.</summary>
public sealed class HeroEventHandler : ObservableTrigger, IPointerClick
{
    private const int FramesBetweenClicks = 10;

    public bool IsEnabled = true;

    /// <summary>For a tap that follows no other too closely.</summary>
    public UiEvent onClick = new();

    /// <summary>For every tap, before the other.</summary>
    public UiEvent onFirstClick = new();

    private readonly Signal<PointerEvent> onPointerClick = new(), onPointerClickFirst = new();
    private readonly UiEvent<PointerEvent> onClickAction = new(), onFirstClickAction = new();

    public void AddClickHandler(Action<PointerEvent> handler) => onClickAction.Add(handler);
    public void AddClickHandler(Action handler) => onClick.Add(handler);
    public void AddClickFirstHandler(Action<PointerEvent> handler) => onFirstClickAction.Add(handler);
    public void AddClickFirstHandler(Action handler) => onFirstClick.Add(handler);

    public void OnPointerClick(PointerEvent e)
    {
        // Stands before both streams, so a disabled hero neither reacts nor counts.
        if (!IsEnabled) return;
        // The order matters: Hero counts here and reacts on the other stream, so the hundredth tap
        // can show its own reaction.
        onPointerClickFirst.OnNext(e);
        onPointerClick.OnNext(e);
    }

    protected override void StartStep()
    {
        Pass(onPointerClickFirst.OncePer(1), onFirstClick, onFirstClickAction);
        Pass(onPointerClick.OncePer(FramesBetweenClicks), onClick, onClickAction);
    }

    protected override void RaiseOnCompletedOnDestroy()
    {
        // Completing the signals ends the streams that StartStep built on them.
        onPointerClick.OnCompleted();
        onPointerClickFirst.OnCompleted();
    }

    private void Pass(IObservable<PointerEvent> taps, UiEvent plain, UiEvent<PointerEvent> withTap) => taps.Subscribe(tap =>
    {
        plain.Raise();
        withTap.Raise(tap);
    }).BindTo(this);
}
