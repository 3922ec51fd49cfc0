namespace Vandrix;

/// <summary>A manager of which one at a time is registered. A second one is removed; its scene object stays.</summary>
public abstract class Singleton<T> : Component where T : Singleton<T>
{
    private static T? instance;

    /// <summary>That of the registered instance.</summary>
    public static Transform? TransformLink;

    /// <summary>
    /// Searches the scenes while nobody is registered. None without the manager: who can do without it asks <see cref="IsValid"/> first.
    /// </summary>
    public static T Instance
    {
        get
        {
            if (instance == null) instance = SceneSingletons.Find<T>();
            return instance!;
        }
    }

    public static bool IsValid => instance != null;

    /// <summary>Whether this component is the instance. It goes if it is not.</summary>
    public bool CheckInstance()
    {
        if (Instance != this)
        {
            Destroy(this);
            return false;
        }
        TransformLink = Transform;
        return true;
    }

    protected override void CreationStep() => CheckInstance();

    protected override void DestructionStep()
    {
        if (instance != this) return;
        instance = null;
        TransformLink = null;
    }
}
