namespace Vandrix;

/// <summary>A manager of which one at a time is registered. A second one goes with its whole scene object.</summary>
public abstract class SingletonSceneObject<T> : Component where T : SingletonSceneObject<T>
{
    private static T? instance;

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

    /// <summary>Whether this component is the instance. Its object goes if it is not.</summary>
    public bool CheckInstance()
    {
        if (Instance == this) return true;
        Destroy(SceneObject);
        return false;
    }

    protected override void CreationStep() => CheckInstance();

    protected override void DestructionStep()
    {
        if (instance == this) instance = null;
    }
}
