namespace Vandrix;

/// <summary>How far the lower part of the battle's interface moves up.</summary>
public class KyConfigMenuContentBottomUIOffset() : ConfigOffsetEntry(MaxOffsetLevel)
{
    public const int MaxOffsetLevel = 3;

    protected override int Level { get => KyConfigParam.BottomMenuOffsetLevel; set => KyConfigParam.BottomMenuOffsetLevel = value; }
}
