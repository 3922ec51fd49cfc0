namespace Vandrix;

/// <summary>Keeps the place of the home's menu for developers, which is hidden.</summary>
public sealed class DebugMenuMain : Component
{
    protected override void CreationStep() => SceneObject.SetActive(false);
}
