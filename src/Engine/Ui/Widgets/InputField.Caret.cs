/*
 * Turns presses and drags on the field into caret moves in _editor, and keeps the caret visible. A
 * press on a field without focus changes no text position; the click that follows activates it and
 * places the caret. Pointer changes end in ShowCaret, which restarts the blinking and moves the
 * label through RevealCaret. A drag selects text only if the field had the focus when it began;
 * otherwise its events go to the handlers around it.
 */
namespace Engine.Ui;

public partial class InputField : IPotentialDrag, IBeginDrag, IDrag, IEndDrag
{
    private const float BlinkSeconds = 0.5f, DoubleClickSeconds = 0.4f;
    /// <summary>
    /// Negative infinity keeps the first press from counting as the second half of a double click.
    /// </summary>
    private double _blinkFrom, _lastClick = double.NegativeInfinity;
    private bool _isSelecting;
    private Vector2 _revealedIn;

    public override void OnPointerDown(PointerEvent e)
    {
        base.OnPointerDown(e);
        if (!IsFocused) return;
        bool isDouble = Time.UnscaledNowExact - _lastClick < DoubleClickSeconds;
        _lastClick = Time.UnscaledNowExact;
        if (isDouble) _editor.SelectWordAt(IndexAt(e));
        else _editor.MoveTo(IndexAt(e), IsShiftHeld);
        ShowCaret();
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (IsFocused) return;
        Activate();
        // Activate refuses a field that is not interactable or has no label, so the focus is
        // checked again.
        if (!IsFocused) return;
        // Counts the activating click as a first one: a press within 0.4 seconds selects a word.
        _lastClick = Time.UnscaledNowExact;
        _editor.MoveTo(IndexAt(e), select: false);
        ShowCaret();
    }

    // While it is not edited, a drag over it belongs to what lies around it: a list can be scrolled by its fields.

    public void OnPotentialDrag(PointerEvent e) => Handlers.SendAround<IPotentialDrag>(this, e, static (h, e) => h.OnPotentialDrag(e));

    public void OnBeginDrag(PointerEvent e)
    {
        // Decided once for the whole drag. If the focus goes meanwhile, OnDrag does nothing, since
        // the handlers around never got the beginning of this drag.
        _isSelecting = IsFocused;
        if (_isSelecting) return;
        e.PressedObject = null;
        Handlers.SendAround<IBeginDrag>(this, e, static (h, e) => h.OnBeginDrag(e));
    }

    public void OnDrag(PointerEvent e)
    {
        if (!_isSelecting) { Handlers.SendAround<IDrag>(this, e, static (h, e) => h.OnDrag(e)); return; }
        if (!IsFocused) return;
        _editor.MoveTo(IndexAt(e), select: true);
        ShowCaret();
    }

    public void OnEndDrag(PointerEvent e)
    {
        if (!_isSelecting) Handlers.SendAround<IEndDrag>(this, e, static (h, e) => h.OnEndDrag(e));
    }

    /// <summary>A label that has grown with its text need not stay moved.</summary>
    protected internal override void AfterFrameStep()
    {
        // RevealCaret stores the size it worked with, so this runs once per change of size.
        if (IsFocused && TextLabel.RectTransform.Rect.Size != _revealedIn) RevealCaret();
    }

    private int IndexAt(PointerEvent e) => TextLabel.GetIndexAt(ScreenPoint.ToLocal(TextLabel.RectTransform, e.Position, e.Camera));

    /// <summary>The caret shows at once after each change, and then blinks.</summary>
    private void ShowCaret()
    {
        _blinkFrom = Time.UnscaledNowExact;
        Blink();
        RevealCaret();
    }

    private void RevealCaret()
    {
        Rect place = TextLabel.GetCaret(CaretInLabel), area = TextLabel.RectTransform.Rect;
        _revealedIn = area.Size;
        // The shift already in force, measured from the place Activate stored; Reveal keeps it
        // while the caret is in view.
        Vector2 moved = TextLabel.RectTransform.AnchoredPosition - _labelHome;
        moved.X = Reveal(moved.X, place.X, place.X + TextMarks.CaretWidth, area.X, area.MaxX,
            TextLabel.PreferredWidth > area.Width && !MultiLine);
        moved.Y = Reveal(moved.Y, place.Y, place.MaxY, area.Y, area.MaxY, MultiLine && TextLabel.PreferredHeight > area.Height);
        TextLabel.RectTransform.AnchoredPosition = _labelHome + moved;
    }

    private void Blink()
    {
        if (_marks == null)
        {
            _marks = new SceneObject("Marks", typeof(RectTransform), typeof(TextMarks)).GetComponent<TextMarks>()!;
            _marks.IsTouchTarget = false;
            _marks.RectTransform.SetParent(TextLabel.Transform, keepWorldPlacement: false);
            (_marks.RectTransform.AnchorMin, _marks.RectTransform.AnchorMax, _marks.RectTransform.SizeDelta) =
                (Vector2.Zero, Vector2.One, Vector2.Zero);
            _marks.RectTransform.Pivot = TextLabel.RectTransform.Pivot;
        }
        // On for the first half of each second since the last change: 0.3 gives on, 0.7 off, 1.2
        // on again.
        bool isOn = (Time.UnscaledNowExact - _blinkFrom) % (2 * BlinkSeconds) < BlinkSeconds;
        int composed = Input.Composition.Length, start = _editor.SelectionStart;
        // During composition the marked range is the composed text, which ShowText has put where
        // the selection was: start 3 and two characters give 3 to 5.
        _marks.Set(isOn ? CaretInLabel : -1, start, composed > 0 ? start + composed : _editor.SelectionEnd, composed > 0);
    }

    private int CaretInLabel =>
        Input.Composition.Length == 0
            ? _editor.Caret
            : _editor.SelectionStart + Math.Clamp(Input.CompositionCursor, 0, Input.Composition.Length);

    /// <summary>How far the label has to be moved so that a span of it lies in its area.</summary>
    private static float Reveal(float moved, float low, float high, float areaLow, float areaHigh, bool isTooLong)
    {
        // With an area from 0 to 100, a caret at 130 to 132 gives -32. Going back to 120 it shows
        // at 88, so -32 stays; at 10 it would show at -22, so the shift becomes -10.
        if (!isTooLong) return 0;
        if (low + moved < areaLow) return areaLow - low;
        return high + moved > areaHigh ? areaHigh - high : moved;
    }
}
