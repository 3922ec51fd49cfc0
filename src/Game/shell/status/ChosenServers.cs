namespace Vandrix;

/// <summary>
/// Keeps the choice of servers, which is made before there is a <see cref="KyGameStatus"/>, for as long as the world lasts.
/// </summary>
internal sealed class ChosenServers : Singleton<ChosenServers>
{
    private ServerAddresses? m_addresses;

    /// <summary>None: those of the settings.</summary>
    public static ServerAddresses? Addresses => IsValid ? Instance.m_addresses : null;

    public static void Choose(ServerAddresses addresses)
    {
        if (!IsValid) new SceneObject(nameof(ChosenServers)).AddComponent<ChosenServers>().SceneObject.KeepAcrossScenes();
        Instance.m_addresses = addresses;
    }
}
