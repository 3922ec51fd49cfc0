namespace Protocol;

/// <summary>The one error of the codec: bytes that are no message of the wanted type, or a record that cannot be written.</summary>
public class WireException(string message) : Exception(message);
