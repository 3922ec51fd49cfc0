namespace Engine.Ui;

public static partial class ShownObjects
{
    /// <summary>In pixels: so much may touch.</summary>
    private const float Tolerance = 3;

    /// <summary>A list that is lower than this, in pixels, needs no word when it is empty.</summary>
    private const float SmallestList = 120;

    /// <summary>
    /// What somebody who looks at the screen would find fault with: texts that are cut off, covered by something or written over each
    /// other, and lists that are empty without a word.
    /// </summary>
    public static List<string> Faults()
    {
        Canvas.LayOutNow();
        List<Graphic> shown = [.. All().Select(static o => o.GetComponent<Graphic>()).OfType<Graphic>().Where(IsSeen)];
        List<ShownText> texts = [];
        List<string> faults = [];
        for (int i = 0; i < shown.Count; i++)
        {
            if (shown[i] is not TextLabel { Text.Length: > 0, Color.A: > 0.1f } label) continue;
            (Rect letters, bool isCut) = label.Look();
            if (letters.Width <= 0) continue;
            Rect whole = AreaOf(label.RectTransform, letters), seen = SeenPart(label.RectTransform, whole, out bool isCutOff);
            if (seen.Width <= Tolerance || seen.Height <= Tolerance) continue;
            texts.Add(new ShownText(label, i, seen));
            if (isCut) faults.Add($"{Describe(label.SceneObject)} is cut short");
            else if (isCutOff) faults.Add($"{Describe(label.SceneObject)} is cut off");
        }
        foreach (ShownText text in texts) AddCovers(text, shown, texts, faults);
        foreach (ScrollView list in All()
            .Select(static o => o.GetComponent<ScrollView>())
            .OfType<ScrollView>()
            .Where(static list => list.Enabled))
            if (IsEmptyWithoutWord(list, shown)) faults.Add($"{Describe(list.SceneObject)} is empty without a word");
        return faults;
    }

    /// <param name="Order">its place in the order of drawing</param>
    /// <param name="Area">of the letters that are seen, in pixels</param>
    private sealed record ShownText(TextLabel Label, int Order, Rect Area);

    /// <summary>A text that nothing is left to see of is hidden on purpose.</summary>
    private static void AddCovers(ShownText text, List<Graphic> shown, List<ShownText> texts, List<string> faults)
    {
        Transform layer = LayerOf(text.Label.Transform);
        string? cover = null;
        for (int i = text.Order + 1; i < shown.Count; i++)
        {
            if (shown[i] is not Image image || LayerOf(image.Transform) != layer) continue;
            Rect area = SeenPart(image.RectTransform, ScreenPoint.AreaOf(image.RectTransform), out _);
            bool isShade = image.Color.A > 0.1f && Holds(area, Screen);
            if (isShade || (IsPlate(image) && Holds(area, text.Area))) return;
            if (cover is null && IsPlate(image) && Touch(text.Area, area)) cover = Describe(image.SceneObject);
        }
        if (cover is not null) faults.Add($"{Describe(text.Label.SceneObject)} lies below {cover}");
        foreach (ShownText other in texts)
        {
            if (other.Order > text.Order && LayerOf(other.Label.Transform) == layer && Touch(text.Area, other.Area))
                faults.Add($"{Describe(text.Label.SceneObject)} and {Describe(other.Label.SceneObject)} are written over each other");
        }
    }

    /// <summary>It hides what lies below: a simple sprite may have holes anywhere, and a sliced one is a frame or a face.</summary>
    private static bool IsPlate(Image image) =>
        image.Color.A > 0.9f && image.RectTransform.Rect is { Width: > 0, Height: > 0 }
        && (image.Sprite == null || (image.Type == ImageType.Sliced && IsFilled(image.Sprite)));

    private static bool IsFilled(Sprite sprite)
    {
        if (sprite.Texture is not Texture2D picture || picture.Pixels.Length == 0) return true;
        Vector2 middle = sprite.Area.Center;
        return picture.Pixels[((int)middle.Y * picture.Width) + (int)middle.X] >> 24 > 200;
    }

    /// <summary>Windows, screens and dialogs may cover each other. Each has a group of its own.</summary>
    private static Transform LayerOf(Transform t)
    {
        Transform top = t;
        for (Transform? above = t; above is not null; above = above.Parent)
        {
            if (above is RectTransform { Group: not null }) return above;
            top = above;
        }
        return top;
    }

    private static bool Touch(Rect a, Rect b) =>
        MathF.Min(a.MaxX, b.MaxX) - MathF.Max(a.X, b.X) > Tolerance && MathF.Min(a.MaxY, b.MaxY) - MathF.Max(a.Y, b.Y) > Tolerance;

    private static Rect AreaOf(RectTransform rect, Rect part)
    {
        Rect own = rect.Rect, area = ScreenPoint.AreaOf(rect);
        Vector2 scale = area.Size / Vector2.Max(own.Size, new Vector2(0.01f));
        Vector2 low = area.Position + ((part.Position - own.Position) * scale);
        return Rect.FromCorners(low, low + (part.Size * scale));
    }

    /// <param name="isCutOff">a part is missing that no scrolling would show</param>
    private static Rect SeenPart(RectTransform rect, Rect area, out bool isCutOff)
    {
        isCutOff = !Holds(Screen, area);
        bool isRunning = false;
        Rect seen = Common(area, Screen);
        ScrollView? list = ScrollView.Around(rect);
        for (Transform? t = rect.Parent; t is RectTransform above; t = t.Parent)
        {
            if (above.Mask is null) continue;
            Rect mask = ScreenPoint.AreaOf(above);
            seen = Common(seen, mask);
            if (list != null && above.IsChildOf(list.Transform) && !above.IsChildOf(list.Content!))
                isCutOff |= (!list.Horizontal && !Holds(mask, area, 0)) || (!list.Vertical && !Holds(mask, area, 1));
            else isRunning |= list == null || above.IsChildOf(list.Content!);       // with a mask of its own a text moves, or is being typed
        }
        isCutOff &= !isRunning;
        return seen;
    }

    private static bool Holds(Rect outer, Rect inner) => Holds(outer, inner, 0) && Holds(outer, inner, 1);

    private static bool Holds(Rect outer, Rect inner, int axis) =>
        inner.Position[axis] >= outer.Position[axis] - Tolerance
        && inner.Position[axis] + inner.Size[axis] <= outer.Position[axis] + outer.Size[axis] + Tolerance;

    private static Rect Common(Rect a, Rect b)
    {
        Vector2 low = Vector2.Max(a.Position, b.Position);
        return Rect.FromCorners(low, Vector2.Max(low, Vector2.Min(a.Position + a.Size, b.Position + b.Size)));
    }

    private static bool IsEmptyWithoutWord(ScrollView list, List<Graphic> shown)
    {
        var view = (RectTransform)list.Transform;
        Rect area = ScreenPoint.AreaOf(view);
        if (area.Height < SmallestList || area.Width < SmallestList || !Overlap(area, Screen)) return false;
        Transform layer = LayerOf(view);
        return !shown.Exists(graphic => graphic.Color.A > 0.1f && graphic.Transform != view
            && (graphic.Transform.IsChildOf(view) || (graphic is TextLabel { Text.Length: > 0 } && LayerOf(graphic.Transform) == layer))
            && Touch(area, ScreenPoint.AreaOf(graphic.RectTransform)));
    }
}
