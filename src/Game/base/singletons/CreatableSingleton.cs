/*
 * Looks for a component of the type in the scenes on first access, else builds one, and caches it
 * until its destruction step.
 */
namespace Vandrix;

/// <summary>A manager that is made when somebody asks for it, and then stays.</summary>
public abstract class CreatableSingleton<T> : Component where T : CreatableSingleton<T>
{
    private static T? instance;

    public static T Instance
    {
        get
        {
            if (instance == null) instance = SceneObject.FindFirst<T>();
            if (instance != null) return instance;
            var sceneObject = new SceneObject(typeof(T).Name);
            instance = sceneObject.AddComponent<T>();
            sceneObject.KeepAcrossScenes();
            return instance;
        }
    }

    public static bool IsInstantiated => instance != null;

    protected override void CreationStep()
    {
        // Only the getter registers, so a component created before any access passes here.
        if (instance != null && instance != this) Destroy(SceneObject);
    }

    protected override void DestructionStep()
    {
        // A duplicate being removed leaves the registration alone.
        if (instance == this) instance = null;
    }
}
