namespace Vandrix;

/// <summary>Shows the lobby's panels.</summary>
public sealed class KyLobbyViewManager : Singleton<KyLobbyViewManager>
{
    public void CreateCustomRoom() => throw new NotSupportedException();
}
