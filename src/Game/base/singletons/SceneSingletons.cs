namespace Vandrix;

/// <summary>The search that both kinds of scene singletons share.</summary>
internal static class SceneSingletons
{
    public static T? Find<T>() where T : Component
    {
        var found = SceneObject.FindFirst<T>();
        if (found == null) Log.Error($"An instance of {typeof(T).FullName} is needed in the scene, but there is none.");
        return found;
    }
}
