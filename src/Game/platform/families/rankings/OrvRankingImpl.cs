namespace Zt.Orv;

/// <summary>Holds the native side of the rankings and of their scores.</summary>
public sealed class OrvRankingImpl
{
    public static readonly OrvRankingImpl instance = new();

    public readonly IOrvRanking ranking = new NativeOrvRanking();
    public readonly IOrvScore score = new NativeOrvScore();
}
