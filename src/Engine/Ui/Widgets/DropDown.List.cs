/*
 * Opens and closes the list of a drop-down. Show lays a tap-catching layer over the root canvas,
 * copies the list template, fills it with a row per option, lays it out and moves it onto that
 * layer. A tap on a row or on the layer and the back command end in Hide, which removes layer and
 * list together. The layer doubles as the open state, and a static field remembers the drop-down
 * opened last.
 */
namespace Engine.Ui;

public partial class DropDown
{
    private static DropDown? s_open;
    private SceneObject? _catcher;

    public bool IsOpen => _catcher != null;

    /// <summary>Opens the list over everything else on the canvas.</summary>
    public void Show()
    {
        if (IsOpen || Options.Count == 0 || ListTemplate == null || OptionLabel == null || Canvas.FindAbove(Transform) is not { } canvas)
            return;
        s_open = this;
        _catcher = MakeCatcher(canvas.RootCanvas);
        // The copy starts beside its template, so that it gets its place and size there before
        // Lift moves it.
        RectTransform list = EngineObject.Copy(ListTemplate, ListTemplate.Parent);
        list.SceneObject.SetActive(true);
        var row = (RectTransform)OptionLabel.Transform.Parent!;
        // The search climbs from the row to the template and descends the copy by sibling index,
        // so the label must lie inside ListTemplate.
        AddRows(row, (RectTransform)Counterpart(row, ListTemplate, list));
        // Lift measures the list and its rows, so the layout has to be done by then.
        Canvas.LayOutNow();
        Lift(list, canvas.RootCanvas.RectTransform);
    }

    public void Hide()
    {
        if (_catcher != null)
        {
            _catcher.SetActive(false);
            EngineObject.Destroy(_catcher);
        }
        _catcher = null;
        // DisablingStep also hides a drop-down that is closed, which must not clear another one's
        // entry.
        if (ReferenceEquals(s_open, this)) s_open = null;
    }

    /// <summary>The back key closes the list and does nothing else.</summary>
    internal static void ReadInput()
    {
        // The open check comes first, so the command is taken only while a list is open.
        if (s_open is not null && Bindings.Take(Command.Back)) s_open.Hide();
    }

    /// <summary>Lies over the whole canvas: a tap beside the list closes it.</summary>
    private SceneObject MakeCatcher(Canvas root)
    {
        var catcher = new SceneObject("DropDownList", typeof(RectTransform));
        var rect = (RectTransform)catcher.Transform;
        rect.SetParent(root.Transform, keepWorldPlacement: false);
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (Vector2.Zero, Vector2.One, Vector2.Zero);
        catcher.AddComponent<GraphicRaycaster>();
        catcher.AddComponent<Image>().Color = Color.Clear;
        var button = catcher.AddComponent<Button>();
        button.TakesFocus = false;
        button.Click.Add(Hide);
        return catcher;
    }

    private void AddRows(RectTransform template, RectTransform row)
    {
        SceneObject content = row.Parent!.SceneObject;
        if (content.GetComponent<LayoutGroup>() is null) content.AddComponent<ColumnLayout>();
        content.GetOrAddComponent<ContentSizeFitter>().FitHeight = true;
        for (int i = 0; i < Options.Count; i++)
        {
            // The handlers need a variable for each pass; with i itself they would all see the
            // final count.
            int place = i;
            RectTransform copy = EngineObject.Copy(row, row.Parent);
            copy.SceneObject.SetActive(true);
            Counterpart(OptionLabel.Transform, template, copy).GetComponent<TextLabel>()!.Text = Options[i].Label;
            if (OptionImage != null && Counterpart(OptionImage.Transform, template, copy).GetComponent<Image>() is { } image)
                (image.Sprite, image.Enabled) = (Options[i].Image, Options[i].Image != null);
            if (copy.GetComponent<Toggle>() is { } toggle)
            {
                toggle.SetSilently(i == _value);
                toggle.TakesFocusFirst = i == _value;
                toggle.ValueChanged.Add(_ => Choose(place));
            }
            else copy.SceneObject.GetOrAddComponent<Button>().Click.Add(() => Choose(place));
        }
        row.SceneObject.SetActive(false);
    }

    private void Choose(int place)
    {
        // Closed before the value changes, so that a ValueChanged listener finds the list shut and
        // may open it again.
        Hide();
        Value = place;
    }

    /// <summary>Puts the list over everything: where it stands, no higher than its rows, and inside the canvas.</summary>
    private void Lift(RectTransform list, RectTransform canvas)
    {
        Vector2 size = list.Rect.Size;
        // A viewport 300 high with 120 of rows takes 180 off the list; 500 of rows take off
        // nothing.
        if (list.GetComponent<ScrollView>() is { Content: { } content } view)
            size.Y -= MathF.Max(0, (view.Viewport == null ? list : view.Viewport).Rect.Height - content.Rect.Height);
        list.SetParent(_catcher!.Transform);
        Vector3 place = list.Position;
        (list.AnchorMin, list.AnchorMax, list.SizeDelta) = (new Vector2(0.5f), new Vector2(0.5f), size);
        list.Position = place;
        // If the canvas ends at -400 and the list at -450, below is 50 and the list moves up by
        // 50; when both edges are crossed, the bottom one decides.
        float below = canvas.Rect.Y - (list.LocalPosition.Y + list.Rect.Y),
            above = list.LocalPosition.Y + list.Rect.MaxY - canvas.Rect.MaxY;
        if (below > 0 || above > 0) list.AnchoredPosition += new Vector2(0, below > 0 ? below : -above);
    }

    /// <summary>What stands in a copy where an object stands in the original.</summary>
    private static Transform Counterpart(Transform original, Transform root, Transform copy) =>
        ReferenceEquals(original, root) ? copy : Counterpart(original.Parent!, root, copy).GetChild(original.SiblingIndex);
}
