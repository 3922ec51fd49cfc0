using Main.Competition;

namespace Vandrix;

/// <summary>Keeps the place of the competition's menu for developers.</summary>
public sealed class DebugMenuCompe : Component
{
    public CompeTopResultEffect? m_compeTopResultEffect;

    protected override void CreationStep() => Enabled = false;
}
