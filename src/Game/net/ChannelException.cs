namespace Network;

/// <summary>A request has ended without an answer. The server may or may not have carried it out.</summary>
public sealed class ChannelException(string message) : Exception(message);
