namespace Engine;

/// <summary>
/// A thing in a scene: a name, a layer, a tag, a transform and further components. Without a scene it is a template,
/// which never runs and is there to be copied.
/// </summary>
public sealed partial class SceneObject : EngineObject
{
    private readonly List<Component> _components = [];
    private bool _activeSelf = true, _isGoing;

    /// <summary>A living object in the active scene. Its components come to life in the given order.</summary>
    public SceneObject(string name, params Type[] components)
        : this(name, isTemplate: false, components.Any(typeof(Ui.RectTransform).IsAssignableFrom))
    {
        foreach (Type type in components)
            if (!typeof(Transform).IsAssignableFrom(type)) AddComponent(type);
    }

    internal SceneObject(string name, bool isTemplate, bool isRectangle = false)
    {
        Name = name;
        Transform = isRectangle ? new Ui.RectTransform() : new Transform();
        Transform.SceneObject = this;
        _components.Add(Transform);
        if (isTemplate) return;
        Enter(Scenes.Active);
        Life.Create(Transform);
        Life.Refresh(Transform);
    }

    public Transform Transform { get; private set; }

    /// <summary>Null for a template.</summary>
    public Scene? Scene { get; private set; }

    public bool IsTemplate => Scene is null;

    /// <summary>0 to 31; children have their own.</summary>
    public int Layer
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            LayerChanged?.Invoke(this);
        }
    }

    public string Tag { get; set; } = "Untagged";

    /// <summary>The object's own flag.</summary>
    public bool ActiveSelf => _activeSelf;

    /// <summary>The object is in a scene, and it and all its parents are active.</summary>
    public bool ActiveInHierarchy { get; private set; }

    internal static event Action<SceneObject>? LayerChanged;

    internal bool IsBeingCreated { get; set; }
    internal bool IsWaitingForStart { get; set; }
    internal int StartOrder { get; set; }

    /// <summary>The running rigid body on this object.</summary>
    internal RigidBody? Body { get; set; }
    public int ComponentCount => _components.Count;

    public void SetActive(bool active)
    {
        if (_activeSelf == active) return;
        _activeSelf = active;
        RefreshActive();
    }

    /// <summary>The object, which must be a root, stays when scenes are changed.</summary>
    public void KeepAcrossScenes()
    {
        if (Transform.Parent is not null) throw new InvalidOperationException($"\"{Name}\" has a parent; only a root can stay across scenes.");
        MoveTo(Scenes.Kept);
    }

    public T AddComponent<T>() where T : Component => (T)AddComponent(typeof(T));

    public Component AddComponent(Type type)
    {
        if (typeof(Transform).IsAssignableFrom(type)) return ReplaceTransform(type);
        foreach (Type needed in RequiresAttribute.Of(type))
            if (!_components.Exists(needed.IsInstanceOfType)) AddComponent(needed);
        var component = (Component)Activator.CreateInstance(type, true)!;
        component.SceneObject = this;
        _components.Add(component);
        if (IsTemplate) return component;
        TypeIndex.Add(component);
        if (ActiveInHierarchy)
        {
            Life.Create(component);
            Life.Refresh(component);
        }
        return component;
    }

    public Component GetComponentAt(int index) => _components[index];
    internal void Forget(Component component) => _components.Remove(component);

    /// <summary>Puts a template, with all below it, into a scene. The creation steps are the caller's next call.</summary>
    internal void Enter(Scene scene)
    {
        if (Transform.Parent is null) scene.Add(this);
        SetScene(scene);
        ActiveInHierarchy = _activeSelf && Transform.Parent?.SceneObject.ActiveInHierarchy != false;
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).SceneObject.SetActiveBelow(ActiveInHierarchy);
    }

    /// <summary>After a change of parent: the scene and the activity follow the new one.</summary>
    internal void ParentChanged(Transform? before)
    {
        Transform? parent = Transform.Parent;
        if (IsTemplate) return;
        Scene scene = parent?.SceneObject.Scene ?? Scene!;
        if (before is null) Scene!.Remove(this);
        if (parent is null) scene.Add(this);
        if (scene != Scene) SetScene(scene);
        RefreshActive();
    }

    private protected override void Remove()
    {
        if (_isGoing) return;
        _isGoing = true;
        var objects = new List<SceneObject>();
        var components = new List<Component>();
        Collect(objects);
        foreach (SceneObject o in objects) components.AddRange(o._components);
        if (!IsTemplate) Life.End(components);
        if (Transform.Parent is null) Scene?.Remove(this);
        Transform.Detach();
        foreach (SceneObject o in objects)
        {
            o.IsDestroyed = true;
            o.ActiveInHierarchy = false;
        }
    }

    /// <summary>
    /// Only while nobody walks through its children or components. One collider that lies forgotten in somebody's buffer must not keep
    /// its whole scene in memory.
    /// </summary>
    internal void DestroyAndLetGo()
    {
        DestroyNow(this);
        LetGo();
    }

    private void LetGo()
    {
        if (!IsDestroyed) return;
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).SceneObject.LetGo();
        _components.Clear();
        Transform.LetGo();
    }

    private void Collect(List<SceneObject> into)
    {
        into.Add(this);
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).SceneObject.Collect(into);
    }

    private void MoveTo(Scene scene)
    {
        if (Scene == scene) return;
        Scene?.Remove(this);
        scene.Add(this);
        SetScene(scene);
    }

    private void SetScene(Scene scene)
    {
        if (IsTemplate) foreach (Component c in _components) TypeIndex.Add(c);
        Scene = scene;
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).SceneObject.SetScene(scene);
    }

    private void RefreshActive()
    {
        bool active = _activeSelf && !IsTemplate && Transform.Parent?.SceneObject.ActiveInHierarchy != false;
        if (active == ActiveInHierarchy) return;
        SetActiveBelow(active);
        if (active) Life.Begin(this);
        else StopBelow();
    }

    private void SetActiveBelow(bool parentIsActive)
    {
        ActiveInHierarchy = parentIsActive && _activeSelf;
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).SceneObject.SetActiveBelow(ActiveInHierarchy);
    }

    private void StopBelow()
    {
        for (int i = 0; i < _components.Count; i++)
        {
            Component c = _components[i];
            Life.Refresh(c);
            c.HidingStep();
        }
        for (int i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).SceneObject.StopBelow();
    }

    private Transform ReplaceTransform(Type type)
    {
        if (type.IsInstanceOfType(Transform)) return Transform;
        var next = (Transform)Activator.CreateInstance(type, true)!;
        next.SceneObject = this;
        Transform.HandOver(next);
        _components[0] = next;
        if (!IsTemplate)
        {
            TypeIndex.Remove(Transform);
            TypeIndex.Add(next);
            next.IsCreated = Transform.IsCreated;
        }
        Transform.MarkDestroyed();
        Transform = next;
        Life.Refresh(next);
        return next;
    }
}
