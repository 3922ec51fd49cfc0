namespace Network;

/// <summary>A request was given up.</summary>
public sealed class ChannelException(string message) : Exception(message)
{
    /// <summary>The player has read that the server refuses it. Else no answer has come, and the server may have carried it out.</summary>
    public bool IsRefusal { get; init; }
}
