namespace Vandrix;

/// <summary>Hides its object when the scene starts.</summary>
public sealed class KyBootSceneCompEnable : Component
{
    protected override void StartStep() => SceneObject.SetActive(false);
}
