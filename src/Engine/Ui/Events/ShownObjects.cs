namespace Engine.Ui;

/// <summary>Sees the screen as a player does, for walks and the monkey: what is shown, and what a finger could press.</summary>
public static partial class ShownObjects
{
    /// <summary>How often a key is tried in one place.</summary>
    private const int MostPresses = 10;

    /// <summary>
    /// The shown objects with that name or text, in the order of the scene. In "A/B" B lies anywhere below an object that is called
    /// A, or that has a label with the text A as its child.
    /// </summary>
    /// <param name="textOf">gives the words for a part that begins with "@"</param>
    public static List<SceneObject> Find(string name, Func<string, string> textOf)
    {
        string[] path = [.. name.Split('/').Select(part => part.StartsWith('@') ? textOf(part) : part)];
        return [.. All().Where(o => (TextOf(o) == name || IsAt(o, path)) && IsShown(o))];
    }

    /// <summary>Everything that a finger on its middle would press or drag now.</summary>
    public static List<SceneObject> Pressable() => [.. All().Where(static o => IsHandler(o) && ObstacleOf(o) is null)];

    /// <summary>What a finger could press now, and arrow keys do not come to from where the focus is or would begin.</summary>
    public static List<SceneObject> OutOfKeysReach()
    {
        HashSet<Component> reached = [];
        HashSet<(Component, Vector3)> seen = [];       // the cells of long lists come again in other places
        var open = new Stack<Component>();
        if ((Focus.Stop ?? FocusSearch.First()) is { } first) open.Push(first);
        while (open.TryPop(out Component? widget))
        {
            reached.Add(widget);
            Transform place = widget.GetComponentInParent<ListViewItem>() is { } row ? row.Transform : widget.Transform;
            if (!seen.Add((widget, place.LocalPosition))) continue;
            foreach (Vector2 way in (Vector2[])[-Vector2.UnitY, Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY])
            {
                Focus.Set(widget);          // lists scroll with it, and on with each further press
                Component? next = null;
                for (int press = 0; press < MostPresses && next is null; press++) next = FocusSearch.Next(widget, way);
                if (next is not null) open.Push(next);
            }
        }
        Focus.Hide();
        return Pressable().FindAll(o => o.GetComponent<Selectable>() is { TakesFocus: true } widget && !reached.Contains(widget));
    }

    /// <summary>The last names of its path, and the first text on it.</summary>
    public static string Describe(SceneObject o)
    {
        string path = string.Join('/', Above(o).Take(3).Reverse().Append(o).Select(static part => part.Name));
        string? text = o.GetComponentsInChildren<TextLabel>()
            .Select(static label => TextOf(label.SceneObject))
            .FirstOrDefault(static t => t != null);
        return text is null ? path : $"{path} \"{text}\"";
    }

    /// <summary>In pixels from the lower left corner.</summary>
    public static Vector2 MiddleOf(SceneObject o) =>
        o.Transform is RectTransform rect ? ScreenPoint.AreaOf(rect).Center : ScreenPoint.FromWorld(o.Transform.Position, Camera.Main);

    /// <summary>Why a finger on its middle would not press it, or the widget that it lies on; null when it would.</summary>
    public static string? ObstacleOf(SceneObject o)
    {
        Vector2 point = MiddleOf(o);
        if (!Screen.Contains(point)) return "its middle lies outside the window";
        SceneObject? hit = HitTest.FindGraphic(point, out _) ?? HitTest.FindCollider(point, out _, out _);
        if (hit is null) return "it takes no touches";
        if (FirstLook.IsUnseen(hit)) return "nobody can have seen it yet";
        SceneObject? handler = Above(hit).Prepend(hit).FirstOrDefault(IsHandler);
        bool isOwn = handler is not null && (hit.Transform.IsChildOf(o.Transform) || o.Transform.IsChildOf(handler.Transform));
        if (!isOwn) return $"{Describe(hit)} takes the touch";
        return handler!.GetComponent<Selectable>() is { IsInteractable: false } ? "it is switched off" : null;
    }

    private static Rect Screen => new(0, 0, Application.Screen.Width, Application.Screen.Height);

    private static bool IsHandler(SceneObject o) =>
        Handlers.Has<IPointerClick>(o) || Handlers.Has<IPointerDown>(o) || Handlers.Has<IDrag>(o);

    /// <summary>The active objects, parents before children.</summary>
    private static List<SceneObject> All()
    {
        var all = new List<SceneObject>();
        foreach (SceneObject root in Scenes.All.Append(Scenes.Kept).Distinct().SelectMany(static scene => scene.Roots))
            AddActive(root, all);
        return all;
    }

    private static void AddActive(SceneObject o, List<SceneObject> all)
    {
        if (!o.ActiveInHierarchy) return;
        all.Add(o);
        for (int i = 0; i < o.Transform.ChildCount; i++) AddActive(o.Transform.GetChild(i).SceneObject, all);
    }

    private static IEnumerable<SceneObject> Above(SceneObject o)
    {
        for (Transform? t = o.Transform.Parent; t is not null; t = t.Parent) yield return t.SceneObject;
    }

    private static string? TextOf(SceneObject o) =>
        o.GetComponent<TextLabel>() is { Enabled: true, Text.Length: > 0 } label ? label.Text : null;

    private static bool IsAt(SceneObject o, string[] path)
    {
        if (!IsCalled(o, path[^1]) && TextOf(o) != path[^1]) return false;
        int missing = path.Length - 1;
        foreach (SceneObject above in Above(o))
            if (missing > 0 && (IsCalled(above, path[missing - 1]) || HasLabel(above, path[missing - 1]))) missing--;
        return missing == 0;
    }

    /// <summary>A copy also answers to its template's name.</summary>
    private static bool IsCalled(SceneObject o, string name) => o.Name == name || o.Name == name + "(Clone)";

    private static bool HasLabel(SceneObject o, string text) =>
        Enumerable.Range(0, o.Transform.ChildCount).Any(i => TextOf(o.Transform.GetChild(i).SceneObject) == text);

    /// <summary>A part of the interface is shown when a graphic on or below it is; everything else when it is active.</summary>
    private static bool IsShown(SceneObject o) => o.Transform is not RectTransform || o.GetComponentsInChildren<Graphic>().Any(IsSeen);

    private static bool IsSeen(Graphic graphic)
    {
        Rect area = ScreenPoint.AreaOf(graphic.RectTransform);
        if (!graphic.Enabled || !Overlap(area, Screen)) return false;
        for (Transform? t = graphic.Transform; t is RectTransform rect; t = t.Parent)
        {
            if (rect is { Group.Alpha: <= 0 } or { OwnCanvas.Enabled: false } || rect.LocalScale.X * rect.LocalScale.Y == 0) return false;
            if (rect.Mask is not null && !Overlap(area, ScreenPoint.AreaOf(rect))) return false;
        }
        return true;
    }

    private static bool Overlap(Rect a, Rect b) => a.X < b.MaxX && b.X < a.MaxX && a.Y < b.MaxY && b.Y < a.MaxY;
}
