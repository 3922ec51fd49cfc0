/*
 * Moves a scroll view to whole pages and keeps arrows and page marks in step with the current one.
 * Buttons, callers and the end of a drag go through GoToPage, which picks the page, notes the
 * present offset in _from and restarts _time. AfterFrameStep then calls Turn until TurnSeconds are
 * over, but not during a drag. It also watches the number of active children and has ShowPage
 * rebuild the marks when that changes.
 */
namespace Engine.Ui;

/// <summary>Turns a scroll view into pages: each active child of its content is one, and the view comes to rest at one of them.</summary>
public class Paginator : Component
{
    private const float TurnSeconds = 0.3f, FlickSpeed = 400;
    /// <summary>
    /// The -1 matches no page count, so the first AfterFrameStep shows arrows and marks.
    /// </summary>
    private int _page, _shownPages = -1;
    /// <summary>
    /// A _time equal to TurnSeconds means that no turn is under way.
    /// </summary>
    private float _from, _time = TurnSeconds;
    private bool _isDragged;
    private SceneObject? _currentMark;

    [TemplateField(Required = true)]
    public ScrollView ScrollView
    {
        get;
        set
        {
            field = value;
            value.IsPaged = true;
        }
    } = null!;

    /// <summary>Behind the last page comes the first one.</summary>
    [TemplateField] public bool Loop { get; set; }

    /// <summary>Their buttons turn the pages; they are hidden where there is none to turn to.</summary>
    [TemplateField] public SceneObject? PrevPage { get; set; }
    [TemplateField] public SceneObject? NextPage { get; set; }

    /// <summary>One is copied for each page, and for the current page the other one. Their parent holds nothing else.</summary>
    [TemplateField] public SceneObject? PageMark { get; set; }
    [TemplateField] public SceneObject? CurrentPageMark { get; set; }

    [TemplateField] public UiEvent<int> PageChanged { get; private set; } = new();

    /// <summary>From 0.</summary>
    public int CurrentPage
    {
        get => _page;
        set => GoToPage(value, false);
    }

    public int PageCount
    {
        get
        {
            int count = 0;
            for (int i = 0; i < Content.ChildCount; i++) count += Content.GetChild(i).SceneObject.ActiveSelf ? 1 : 0;
            return count;
        }
    }

    private Transform Content => ScrollView.Content!;
    private int Axis => ScrollView.Horizontal ? 0 : 1;

    public void Next() => GoToPage(_page + 1, false);
    public void Prev() => GoToPage(_page - 1, false);

    /// <param name="force">also to the page that is current already</param>
    public virtual void GoToPage(int page, bool force)
    {
        int count = PageCount;
        // The second remainder brings negative pages back into range: of 3 pages, -1 becomes 2 and
        // 3 becomes 0. Without pages the result is 0.
        page = Loop && count > 0 ? (page % count + count) % count : Math.Clamp(page, 0, Math.Max(0, count - 1));
        (_from, _time) = (ScrollView.GetOffset(Axis), 0);
        // The turn has been started above already, so a view dragged a little and let go slides
        // back to its page without PageChanged being raised.
        if (page == _page && !force) return;
        _page = page;
        ShowPage();
        PageChanged.Raise(page);
    }

    protected internal override void StartStep()
    {
        if (PageMark != null) PageMark.SetActive(false);
        if (CurrentPageMark != null) CurrentPageMark.SetActive(false);
        if (PrevPage != null) PrevPage.GetComponent<Button>()?.Click.Add(Prev);
        if (NextPage != null) NextPage.GetComponent<Button>()?.Click.Add(Next);
    }

    protected internal override void AfterFrameStep()
    {
        if (PageCount != _shownPages) ShowPage();
        // The flag outlives the drag by one step, which is how its end is noticed.
        if (ScrollView.IsDragged) _isDragged = true;
        else if (_isDragged)
        {
            _isDragged = false;
            ComeToRest();
        }
        else if (_time < TurnSeconds) Turn();
    }

    protected virtual void ShowArrows(bool hasPrev, bool hasNext)
    {
        if (PrevPage != null) PrevPage.SetActive(hasPrev);
        if (NextPage != null) NextPage.SetActive(hasNext);
    }

    /// <summary>A flick turns one page, otherwise the nearest one stays.</summary>
    private void ComeToRest()
    {
        // The sign is turned for the horizontal axis so that a positive speed leads to later pages
        // on both: a velocity of -500 in X becomes 500.
        float speed = ScrollView.Velocity[Axis] * (Axis == 0 ? -1 : 1), offset = ScrollView.GetOffset(Axis);
        int nearest = 0;
        for (int i = 1; i < PageCount; i++)
            if (MathF.Abs(PlaceOf(i) - offset) < MathF.Abs(PlaceOf(nearest) - offset)) nearest = i;
        // A drag that has already brought another page nearest does not get a further one from its
        // speed. The result may lie outside the pages by one; GoToPage wraps or clamps it.
        if (MathF.Abs(speed) > FlickSpeed && nearest == _page) nearest += MathF.Sign(speed);
        GoToPage(nearest, false);
    }

    private void Turn()
    {
        _time = MathF.Min(TurnSeconds, _time + Time.UnscaledDelta);
        // The target is looked up anew in each step, so the turn still ends at the page if the
        // layout moves it meanwhile. As _time is capped, the last step lands exactly there.
        float to = PlaceOf(_page), offset = Easing.Get(Ease.OutCubic, _from, to, _time / TurnSeconds);
        ScrollView.StopMovement();
        ScrollView.SetOffset(Axis, offset);
    }

    /// <summary>Of the page's beginning, from the content's beginning.</summary>
    private float PlaceOf(int page)
    {
        Rect area = ScrollView.Content!.Rect;
        for (int i = 0; i < Content.ChildCount; i++)
        {
            // The countdown comes last in the condition, so children that are inactive or have no
            // rectangle do not use up a page number.
            if (Content.GetChild(i) is not RectTransform child || !child.SceneObject.ActiveSelf || page-- > 0) continue;
            Vector3 place = child.LocalPosition;
            // Horizontally it is the distance between left edges, vertically between upper edges,
            // where Y grows upwards. With area.MaxY 0, place.Y -450 and a child's MaxY of 150 it
            // gives 300.
            return Axis == 0 ? place.X + child.Rect.X - area.X : area.MaxY - place.Y - child.Rect.MaxY;
        }
        return 0;
    }

    private void ShowPage()
    {
        // Must be read before _shownPages is overwritten: with an unchanged count the marks can
        // stay, and moving the current one is enough.
        bool hasMarks = _shownPages == PageCount;
        _shownPages = PageCount;
        ShowArrows(_shownPages > 1 && (Loop || _page > 0), _shownPages > 1 && (Loop || _page < _shownPages - 1));
        if (PageMark == null || CurrentPageMark == null || PageMark.Transform.Parent is not { } row) return;
        if (hasMarks && _currentMark != null)
        {
            // The marks are the last children, behind the two templates. With 5 marks there are 7
            // children, so page 2 goes to 7 - 5 + 2 = 4, the third mark.
            _currentMark.Transform.SiblingIndex = row.ChildCount - _shownPages + _page;
            return;
        }
        // Backwards, because removing a child shifts those behind it.
        for (int i = row.ChildCount - 1; i >= 0; i--)
            if (row.GetChild(i).SceneObject is var old && old != PageMark && old != CurrentPageMark) EngineObject.DestroyNow(old);
        for (int i = 0; i < _shownPages; i++)
        {
            SceneObject mark = EngineObject.Copy(i == _page ? CurrentPageMark : PageMark, row);
            mark.SetActive(true);
            if (i == _page) _currentMark = mark;
        }
    }
}
