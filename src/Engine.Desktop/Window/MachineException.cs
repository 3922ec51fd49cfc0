namespace Engine.Desktop;

/// <summary>The machine lacks something that the program cannot do without, such as a display; the message says what.</summary>
public sealed class MachineException(string message, MachineNeed need = MachineNeed.Other) : Exception(message)
{
    public MachineNeed Need { get; } = need;
}

/// <summary>What a player may be able to help with.</summary>
public enum MachineNeed { Other, Graphics, Ports, Folder }
