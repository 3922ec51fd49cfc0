namespace Engine;

/// <summary>Remembers the wanted level of detail. The models have one level so far.</summary>
[StepOrder(900)]
public sealed class LodSwitcher : Component
{
    /// <summary>-1 while the distance decides.</summary>
    public int FixedLevel { get; private set; } = -1;

    public void SetFixedLevel(int level) => FixedLevel = level;
    public void ReleaseFixedLevel() => FixedLevel = -1;
}
