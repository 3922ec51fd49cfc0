namespace Engine;

/// <summary>Brings components to life, starts and stops them, and ends them. All of it in fixed order.</summary>
internal static class Life
{
    internal static readonly StepList Frame = new(Steps.Frame), AfterFrame = new(Steps.AfterFrame), Fixed = new(Steps.Fixed),
        Drawn = new(Steps.Draw, waitsForStart: false), Panels = new(Steps.Panel);

    private static readonly Comparison<SceneObject> s_startOrder = static (a, b) =>
        a.StartOrder != b.StartOrder ? a.StartOrder.CompareTo(b.StartOrder) : a.InstanceId.CompareTo(b.InstanceId);

    private static List<SceneObject> s_waitingForStart = [], s_starting = [];

    // PERF: showing an object leaves no garbage. A creation step may show another, so each call takes empty lists of its own.
    private static readonly Stack<(List<SceneObject> Objects, List<Component> Born)> s_spareLists = [];

    /// <summary>All creation steps below the root, then all enabling steps.</summary>
    public static void Begin(SceneObject root) => Begin([root]);

    public static void Begin(ReadOnlySpan<SceneObject> roots)
    {
        (List<SceneObject> objects, List<Component> born) = s_spareLists.TryPop(out var spare) ? spare : ([], []);
        foreach (SceneObject root in roots) CollectActive(root, objects);
        foreach (SceneObject o in objects)
            for (int i = 0; i < o.ComponentCount; i++)
                if (!o.GetComponentAt(i).IsCreated) born.Add(o.GetComponentAt(i));
        if (born.Exists(static c => c.Table.Order != 0)) SortByOrder(born);
        foreach (Component c in born)
        {
            SceneObject o = c.SceneObject;
            // An object that hides itself while it is created is created whole; what lies below it waits.
            if (c.IsDestroyed || c.IsCreated || (!o.ActiveInHierarchy && !o.IsBeingCreated)) continue;
            o.IsBeingCreated = true;
            Create(c);
        }
        foreach (SceneObject o in objects) o.IsBeingCreated = false;
        foreach (SceneObject o in objects)
            for (int i = 0; i < o.ComponentCount; i++) Refresh(o.GetComponentAt(i));
        objects.Clear();
        born.Clear();
        s_spareLists.Push((objects, born));
    }

    public static void Create(Component c)
    {
        c.IsCreated = true;
        try { c.CreationStep(); }
        catch (Exception e) { Log.Uncaught(e, c); }
    }

    /// <summary>Starts or stops the component when its flags, or those above it, have changed.</summary>
    public static void Refresh(Component c)
    {
        bool shouldRun = c.IsCreated && c.IsActiveAndEnabled && !c.SceneObject.IsBeingCreated;
        if (shouldRun == c.IsRunning) return;
        c.IsRunning = shouldRun;
        if (shouldRun)
        {
            List(c);
            if (!c.HasStarted) WaitForStart(c.SceneObject, c.Table.Order);
            try { c.EnablingStep(); }
            catch (Exception e) { Log.Uncaught(e, c); }
        }
        else
        {
            Unlist(c);
            Routines.Drop(c);
            try { c.DisablingStep(); }
            catch (Exception e) { Log.Uncaught(e, c); }
            c.Lifetime?.Disabled();
        }
    }

    /// <summary>Disabling steps, then destruction steps; after that all of them equal null.</summary>
    public static void End(List<Component> components)
    {
        foreach (Component c in components)
        {
            if (!c.IsRunning) continue;
            c.IsRunning = false;
            Unlist(c);
            Routines.Drop(c);
            try { c.DisablingStep(); }
            catch (Exception e) { Log.Uncaught(e, c); }
            c.Lifetime?.Disabled();
        }
        foreach (Component c in components)
        {
            if (!c.IsCreated || c.IsDestroyed) continue;
            c.IsCreated = false;                        // a component that destroys itself here is not ended twice
            try { c.DestructionStep(); }
            catch (Exception e) { Log.Uncaught(e, c); }
        }
        foreach (Component c in components)
        {
            c.MarkDestroyed();
            TypeIndex.Remove(c);
            c.Lifetime?.Destroyed();
        }
    }

    /// <summary>Starts object by object until nobody waits: what a start step creates starts in the same pass.</summary>
    public static void StartPass()
    {
        while (s_waitingForStart.Count > 0)
        {
            (s_starting, s_waitingForStart) = (s_waitingForStart, s_starting);
            s_starting.Sort(s_startOrder);
            foreach (SceneObject o in s_starting) o.IsWaitingForStart = false;
            foreach (SceneObject o in s_starting) Start(o);
            s_starting.Clear();
        }
    }

    public static void Clear()
    {
        s_waitingForStart.Clear();
        s_starting.Clear();
        Frame.Clear();
        AfterFrame.Clear();
        Fixed.Clear();
        Drawn.Clear();
        Panels.Clear();
    }

    private static void Start(SceneObject o)
    {
        if (o.IsDestroyed || !o.ActiveInHierarchy) return;          // waits again when it is shown
        // All enabled components start, even if the first one hides the object.
        for (int i = 0; i < o.ComponentCount; i++)
        {
            Component c = o.GetComponentAt(i);
            if (c.HasStarted || !c.Enabled || !c.IsCreated) continue;
            c.HasStarted = true;
            try
            {
                c.StartStep();
                if (c.StartRoutineStep() is { } rest && c.IsActiveAndEnabled) Routines.Start(c, rest, nameof(Component.StartRoutineStep));
            }
            catch (Exception e) { Log.Uncaught(e, c); }
        }
    }

    private static void WaitForStart(SceneObject o, int order)
    {
        if (o.IsWaitingForStart) { o.StartOrder = Math.Min(o.StartOrder, order); return; }
        o.IsWaitingForStart = true;
        o.StartOrder = order;
        s_waitingForStart.Add(o);
    }

    private static void List(Component c)
    {
        Steps steps = c.Table.Steps;
        if ((steps & Steps.Frame) != 0) Frame.Add(c);
        if ((steps & Steps.AfterFrame) != 0) AfterFrame.Add(c);
        if ((steps & Steps.Fixed) != 0) Fixed.Add(c);
        if ((steps & Steps.Draw) != 0) Drawn.Add(c);
        if ((steps & Steps.Panel) != 0) Panels.Add(c);
    }

    private static void Unlist(Component c)
    {
        Steps steps = c.Table.Steps;
        if ((steps & Steps.Frame) != 0) Frame.Remove();
        if ((steps & Steps.AfterFrame) != 0) AfterFrame.Remove();
        if ((steps & Steps.Fixed) != 0) Fixed.Remove();
        if ((steps & Steps.Draw) != 0) Drawn.Remove();
        if ((steps & Steps.Panel) != 0) Panels.Remove();
    }

    private static void CollectActive(SceneObject o, List<SceneObject> into)
    {
        if (!o.ActiveInHierarchy) return;
        into.Add(o);
        for (int i = 0; i < o.Transform.ChildCount; i++) CollectActive(o.Transform.GetChild(i).SceneObject, into);
    }

    private static void SortByOrder(List<Component> list)
    {
        Component[] sorted = [.. list.OrderBy(static c => c.Table.Order)];      // stable, unlike Sort
        list.Clear();
        list.AddRange(sorted);
    }
}
