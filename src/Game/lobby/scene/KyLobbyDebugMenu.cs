namespace Vandrix;

/// <summary>The developers' menu of the lounge, which stays hidden.</summary>
public sealed class KyLobbyDebugMenu : Component
{
    protected override void CreationStep() => SceneObject.SetActive(false);
}
