namespace Engine.Ui;

public partial class InputField
{
    private const float RepeatDelay = 0.4f, RepeatInterval = 0.05f;
    private static Key s_repeated;
    private static double s_repeatAt;
    private string _shownComposition = "";

    private static bool IsShiftHeld => Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift);
    private static bool IsControlHeld =>
        Input.IsHeld(Key.LeftControl) || Input.IsHeld(Key.RightControl) || Input.IsHeld(Key.LeftMeta) || Input.IsHeld(Key.RightMeta);

    /// <summary>A finger has come down: outside the field that ends the editing.</summary>
    internal static void TellPress(SceneObject? hit)
    {
        if (Focused is { } field
            && (hit is null || !(hit.Transform.IsChildOf(field.Transform) || (Keyboard is not null && hit.Transform.IsChildOf(Keyboard)))))
            field.Deactivate();
    }

    /// <summary>Before anybody else looks at this frame's keys.</summary>
    internal static void ReadInput()
    {
        if (Focused is not { } field) return;
        try { field.ReadKeys(); }
        catch (Exception e) { Log.Uncaught(e, field); }
        Input.IsTyping = true;
    }

    internal static void Forget() => (Focused, Keyboard) = (null, null);

    /// <summary>Puts a text in place of the selection, as if it had been typed.</summary>
    public void Write(string text) => Insert(text);

    /// <summary>The selection goes, or the last character before the caret.</summary>
    public void Erase() => Delete(forward: false);

    private void ReadKeys()
    {
        if (!IsInteractable) { Deactivate(); return; }
        if (Input.Text.Length > 0) Insert(Input.Text);
        if (Input.Composition != _shownComposition)
        {
            _shownComposition = Input.Composition;
            ShowText();
            ShowCaret();
        }
        if (Input.Composition.Length > 0) return;       // its keys belong to the input method
        if (IsControlHeld && ReadShortcut()) return;
        ReadMovement();
        if (IsTyped(Key.Backspace)) Delete(forward: false);
        if (IsTyped(Key.Delete)) Delete(forward: true);
        if (IsTyped(Key.Enter) && MultiLine) Insert("\n");
        else if (TakeEnd()) { Deactivate(); return; }
        Blink();
    }

    /// <summary>The keys for back and for pressing end the editing and do nothing else; the space is a letter here.</summary>
    private static bool TakeEnd() =>
        Bindings.Take(Command.Back) || (Keyboard is null && !Input.WasPressed(Key.Space) && Bindings.Take(Command.Submit));

    private bool ReadShortcut()
    {
        if (Input.WasPressed(Key.A)) _editor.SelectAll();
        else if (Input.WasPressed(Key.V)) Insert(Application.Machine.Clipboard.Replace("\r\n", "\n"));
        else if (_editor.HasSelection && (Input.WasPressed(Key.C) || Input.WasPressed(Key.X)))
        {
            Application.Machine.Clipboard = _editor.SelectedText;
            if (Input.WasPressed(Key.X)) Delete(forward: true);
        }
        else return false;
        ShowCaret();
        return true;
    }

    private void ReadMovement()
    {
        int before = _editor.Caret, anchor = _editor.Anchor;
        bool select = IsShiftHeld, far = IsControlHeld;
        if (IsTyped(Key.Left)) _editor.Step(forward: false, far, select);
        if (IsTyped(Key.Right)) _editor.Step(forward: true, far, select);
        if (IsTyped(Key.Up)) _editor.MoveTo(MultiLine ? NeighbourLine(1) : 0, select);
        if (IsTyped(Key.Down)) _editor.MoveTo(MultiLine ? NeighbourLine(-1) : Text.Length, select);
        if (Input.WasPressed(Key.Home)) _editor.MoveTo(far || !MultiLine ? 0 : LineEnd(float.MinValue), select);
        if (Input.WasPressed(Key.End)) _editor.MoveTo(far || !MultiLine ? Text.Length : LineEnd(float.MaxValue), select);
        if (_editor.Caret != before || _editor.Anchor != anchor) ShowCaret();
    }

    private int NeighbourLine(int up)
    {
        Rect caret = TextLabel.GetCaret(_editor.Caret);
        Vector2 to = caret.Center + new Vector2(0, up * TextLabel.FontSize * TextLabel.LineSpacing);
        int index = TextLabel.GetIndexAt(to);
        // Beyond the first and the last line the same one answers.
        return TextLabel.GetCaret(index).Y == caret.Y ? up > 0 ? 0 : Text.Length : index;
    }

    private int LineEnd(float x)
    {
        Rect caret = TextLabel.GetCaret(_editor.Caret);
        int index = TextLabel.GetIndexAt(new Vector2(x, caret.Center.Y));
        return TextLabel.GetCaret(index).Y == caret.Y ? index : index - 1;      // a wrapped line ends in front of its last character
    }

    private void Insert(string text)
    {
        if (_editor.Insert(text, MultiLine, CheckCharacter)) Changed();
    }

    private void Delete(bool forward)
    {
        if (_editor.Delete(forward, IsControlHeld)) Changed();
    }

    /// <summary>Pressed in this frame, or held long enough to count again.</summary>
    private static bool IsTyped(Key key)
    {
        double now = Time.UnscaledNowExact;
        if (Input.WasPressed(key))
        {
            (s_repeated, s_repeatAt) = (key, now + RepeatDelay);
            return true;
        }
        if (s_repeated != key || !Input.IsHeld(key) || now < s_repeatAt) return false;
        s_repeatAt = now + RepeatInterval;
        return true;
    }
}
