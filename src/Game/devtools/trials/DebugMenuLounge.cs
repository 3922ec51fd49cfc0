namespace Vandrix;

/// <summary>Keeps the place of the lounge's menu for developers.</summary>
public sealed class DebugMenuLounge : Component
{
    protected override void CreationStep() => Enabled = false;
}
