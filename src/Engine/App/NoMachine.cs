namespace Engine;

/// <summary>The machine of tests and servers: it has no window and remembers what it was told.</summary>
public sealed class NoMachine : IMachine
{
    public string Clipboard { get; set; } = "";
    public bool KeepsAwake { get; set; }
    public string GraphicsName { get; init; } = "";
    public string Language { get; set; } = "";

    /// <summary>Null while nobody types.</summary>
    public Rect? TextInputArea { get; private set; }

    /// <summary>The address that was opened last.</summary>
    public string? OpenedAddress { get; private set; }

    /// <summary>Seconds, in all.</summary>
    public float Rumbled { get; private set; }

    public void Rumble(float seconds) => Rumbled += seconds;
    public void StartTextInput(Rect area) => TextInputArea = area;
    public void StopTextInput() => TextInputArea = null;

    public bool OpenAddress(string address)
    {
        OpenedAddress = address;
        return true;
    }
}
