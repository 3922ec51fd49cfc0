namespace Vandrix;

/// <summary>A trigger volume that knows who is inside it and since when, with a value of its own for each of them.</summary>
/// <typeparam name="TObject">the component by which it knows them</typeparam>
/// <typeparam name="TData">the value</typeparam>
public abstract class KyBattleSkillFieldBase<TObject, TData> : Component where TObject : Component
{
    /// <summary>Somebody inside. It is used again as soon as they have left, so nobody may keep it.</summary>
    public sealed class ObjectWrapper
    {
        public TObject TargetObject = null!;

        /// <summary>Seconds since they came in.</summary>
        public float Time;

        public bool IsPreviousFrameIn, IsCurrentFrameIn;
        public TData? Data;
        public KyBattleSkillFieldBase<TObject, TData>? BattleSkillFieldBase;
    }

    private readonly Stack<ObjectWrapper> wrapperCaches = [];
    private readonly List<ObjectWrapper> wrappers = [];
    private bool isManualMode;

    /// <summary>In the order in which they came in.</summary>
    public List<ObjectWrapper> Wrappers => wrappers;

    /// <summary>Whose time the stays are measured in; without one, that of the objects' clock.</summary>
    public KyGameBehaviour? ExternalTimer { get; set; }

    /// <summary>Code decides who is inside, not the trigger. A change of the mode puts everybody out.</summary>
    public bool IsManualMode
    {
        get => isManualMode;
        set
        {
            if (isManualMode == value) return;
            isManualMode = value;
            Clear(true);
        }
    }

    public void TryAdd(TObject targetObject)
    {
        if (!isManualMode) throw new InvalidOperationException("You can't add object manually without IsManualMode=true.");
        TryAddInternal(targetObject);
    }

    public void TryRemove(TObject targetObject)
    {
        if (!isManualMode) throw new InvalidOperationException("You can't remove object manually without IsManualMode=true.");
        TryRemoveInternal(targetObject);
    }

    public void Set(List<TObject> targetObjects)
    {
        if (!isManualMode) throw new InvalidOperationException("You can't set objects manually without IsManualMode=true.");
        for (int i = wrappers.Count - 1; i >= 0; i--)
            if (!targetObjects.Contains(wrappers[i].TargetObject)) RemoveAt(i, invokeEvent: true);
        foreach (TObject targetObject in targetObjects) TryAddInternal(targetObject);
    }

    public bool Contain(TObject targetObject) => Find(targetObject) is not null;

    public void Clear(bool invokeEvents)
    {
        while (wrappers.Count > 0) RemoveAt(wrappers.Count - 1, invokeEvents);
    }

    /// <summary>A collider is in the field in this physics step. Triggers on child objects report here too.</summary>
    public void ReportTrigger(Collider other)
    {
        if (!isManualMode && !KyBattleController.IsGameEnded) TryAddInternal(other.GetComponent<TObject>());
    }

    protected sealed override void TriggerStayStep(Collider other) => ReportTrigger(other);

    /// <summary>Whoever the last physics step has not reported leaves.</summary>
    protected sealed override void FixedStep()
    {
        for (int i = wrappers.Count - 1; i >= 0; i--)
        {
            ObjectWrapper wrapper = wrappers[i];
            if (wrapper.IsCurrentFrameIn || isManualMode)
            {
                wrapper.IsPreviousFrameIn = true;
                wrapper.IsCurrentFrameIn = false;
            }
            else RemoveAt(i, invokeEvent: true);
        }
    }

    protected override void FrameStep()
    {
        foreach (ObjectWrapper wrapper in wrappers)
            wrapper.Time += ExternalTimer != null ? ExternalTimer.deltaTime : KyGameTimer.Obj.deltaTime;
    }

    protected override void DisablingStep() => Clear(true);

    protected virtual bool IsValidTarget(TObject targetObject) => true;
    protected virtual void OnObjectEnter(ObjectWrapper targetObjectWrapper) { }
    protected virtual void OnObjectExit(ObjectWrapper targetObjectWrapper) { }

    protected void TryAddInternal(TObject? targetObject)
    {
        if (targetObject == null || !IsValidTarget(targetObject)) return;
        ObjectWrapper? wrapper = Find(targetObject);
        if (wrapper is null)
        {
            wrapper = GetOrCreateNewObjectWrapper();
            wrapper.TargetObject = targetObject;
            wrappers.Add(wrapper);
        }
        wrapper.IsCurrentFrameIn = true;
        if (wrapper.IsPreviousFrameIn) return;
        wrapper.Time = 0;
        wrapper.BattleSkillFieldBase = this;
        OnObjectEnter(wrapper);
    }

    protected void TryRemoveInternal(TObject targetObject)
    {
        for (int i = wrappers.Count - 1; i >= 0; i--)
            if (wrappers[i].TargetObject == targetObject) RemoveAt(i, invokeEvent: true);
    }

    protected ObjectWrapper GetOrCreateNewObjectWrapper() => wrapperCaches.TryPop(out ObjectWrapper? spare) ? spare : new ObjectWrapper();

    protected void ReturnObjectWrapper(ObjectWrapper objectWrapper)
    {
        objectWrapper.TargetObject = null!;
        objectWrapper.Time = 0;
        objectWrapper.IsPreviousFrameIn = objectWrapper.IsCurrentFrameIn = false;
        objectWrapper.Data = default;
        wrapperCaches.Push(objectWrapper);
    }

    private ObjectWrapper? Find(TObject targetObject)
    {
        foreach (ObjectWrapper wrapper in wrappers)
            if (wrapper.TargetObject == targetObject) return wrapper;
        return null;
    }

    private void RemoveAt(int index, bool invokeEvent)
    {
        ObjectWrapper wrapper = wrappers[index];
        wrappers.RemoveAt(index);
        if (invokeEvent) OnObjectExit(wrapper);
        ReturnObjectWrapper(wrapper);
    }
}
