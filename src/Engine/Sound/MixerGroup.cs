namespace Engine;

/// <summary>Tells audio sources of one kind from others, such as music from voices.</summary>
public sealed class MixerGroup : Asset
{
    public MixerGroup() { }
    public MixerGroup(string name) => Name = name;
}
