namespace Vandrix;

/// <summary>Knows the gates of the lounge.</summary>
public sealed class KyLobbyAdapterManager : Singleton<KyLobbyAdapterManager>
{
    /// <summary>In the order in which they have started.</summary>
    public List<KyLobbyAdapter> Adapters { get; } = [];

    public KyLobbyAdapter? GetFromId(int adapterId) => Adapters.Find(gate => gate.AdapterId == adapterId);
}
