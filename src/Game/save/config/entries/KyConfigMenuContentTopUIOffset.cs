namespace Vandrix;

/// <summary>How far the upper part of the battle's interface moves down.</summary>
public sealed class KyConfigMenuContentTopUIOffset() : ConfigOffsetEntry(MaxOffsetLevel)
{
    public const int MaxOffsetLevel = 3;

    protected override int Level { get => KyConfigParam.TopMenuOffsetLevel; set => KyConfigParam.TopMenuOffsetLevel = value; }
}
