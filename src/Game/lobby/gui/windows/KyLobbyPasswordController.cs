namespace Lobby;

/// <summary>Lets the host change the lounge's password.</summary>
public static class KyLobbyPasswordController
{
    /// <summary>From now on, for as long as this object lives.</summary>
    public static void Subscribe(SceneObject owner) => throw new NotSupportedException();
}
