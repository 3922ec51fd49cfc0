namespace Engine.Desktop;

/// <summary>The machine lacks something that the program cannot do without, such as a display; the message says what.</summary>
public sealed class MachineException(string message) : Exception(message);
