namespace Vandrix;

/// <summary>The strip that tells of recruitments, famous arrivals and a new host, one after another.</summary>
public sealed class KyLobbyGuiSystemMessage : Singleton<KyLobbyGuiSystemMessage>
{
    public void SetSystemMessage(string aMessage) => throw new NotSupportedException();
}
