namespace Engine;

/// <summary>Tells audio sources of one kind from others, such as music from voices.</summary>
public sealed class MixerGroup : Asset
{
    public MixerGroup() { }
    public MixerGroup(string name) => Name = name;

    /// <summary>Of all its sources.</summary>
    public float Volume { get; set; } = 1;
}
