namespace Vandrix;

/// <summary>The lowest quality level at which each feature is on.</summary>
public static class KyConfigQualityLevelDefine
{
    public static readonly int ENABLE_FONT_OUTLINE = 3;
    public static readonly int ENABLE_FONT_SHADOW = 3;
}
