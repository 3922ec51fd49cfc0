namespace Vandrix;

/// <summary>
/// Marks the object with the managers that outlive scenes. Each scene may bring it; the first one stays, and what lies below a later
/// one never comes to life.
/// </summary>
public sealed class KyStaticSystem : SingletonSceneObject<KyStaticSystem>
{
    protected override void CreationStep()
    {
        if (CheckInstance()) SceneObject.KeepAcrossScenes();
        else SceneObject.SetActive(false);
    }
}
