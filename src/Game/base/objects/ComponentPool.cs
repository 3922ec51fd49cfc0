namespace Vandrix;

/// <summary>Copies of templates that are used again and again, a pool for each template.</summary>
public sealed class ComponentPool<T> where T : Component
{
    private readonly Func<T>? createInstanceSelector;
    private readonly Action<T>? onBeforeRentAction;
    private readonly Action<T>? onBeforeReturnAction;
    private readonly Dictionary<T, Pool> pools = [];

    public ComponentPool() { }

    /// <param name="createInstanceSelector">makes a copy; none: the template is copied</param>
    /// <param name="onBeforeRentAction">none: the copy is shown</param>
    /// <param name="onBeforeReturnAction">none: the copy is hidden</param>
    public ComponentPool(Func<T>? createInstanceSelector, Action<T>? onBeforeRentAction, Action<T>? onBeforeReturnAction) =>
        (this.createInstanceSelector, this.onBeforeRentAction, this.onBeforeReturnAction) =
            (createInstanceSelector, onBeforeRentAction, onBeforeReturnAction);

    public Pool GetPool(T original)
    {
        if (!pools.TryGetValue(original, out Pool? pool)) pools[original] = pool = new Pool(this, original);
        return pool;
    }

    /// <summary>Destroys the template's idle copies.</summary>
    /// <param name="callOnBeforeRent">each is taken out as if it were rented</param>
    public void Clear(T original, bool callOnBeforeRent)
    {
        if (pools.Remove(original, out Pool? pool)) pool.Clear(callOnBeforeRent);
    }

    public void ClearAll(bool callOnBeforeRent)
    {
        foreach (Pool pool in pools.Values) pool.Clear(callOnBeforeRent);
        pools.Clear();
    }

    /// <summary>Copies of one template. Idle ones that went with their scene are passed over.</summary>
    public sealed class Pool
    {
        private readonly Queue<T> m_idle = new();
        private readonly ComponentPool<T> owner;
        private readonly T original;

        internal Pool(ComponentPool<T> owner, T original) => (this.owner, this.original) = (owner, original);

        /// <summary>The copy that has been idle for longest, or a new one.</summary>
        public T Rent()
        {
            T? instance = TakeIdle();
            if (instance == null) instance = owner.createInstanceSelector is { } create ? create() : EngineObject.Copy(original);
            BeforeRent(instance);
            return instance;
        }

        public void Return(T instance)
        {
            if (instance == null) throw new ArgumentException("A destroyed copy cannot be used again.", nameof(instance));
            if (owner.onBeforeReturnAction is { } action) action(instance);
            else instance.SceneObject.SetActive(false);
            m_idle.Enqueue(instance);
        }

        internal void Clear(bool callOnBeforeRent)
        {
            for (T? instance = TakeIdle(); instance != null; instance = TakeIdle())
            {
                if (callOnBeforeRent) BeforeRent(instance);
                EngineObject.Destroy(instance.SceneObject);
            }
        }

        private T? TakeIdle()
        {
            while (m_idle.TryDequeue(out T? instance))
                if (instance != null) return instance;
            return null;
        }

        private void BeforeRent(T instance)
        {
            if (owner.onBeforeRentAction is { } action) action(instance);
            else instance.SceneObject.SetActive(true);
        }
    }
}
