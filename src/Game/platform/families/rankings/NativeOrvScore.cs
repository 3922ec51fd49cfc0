/*
 * Turns the calls of IOrvScore into OrvNativeBridge.RankingScoreGet requests, where a number from
 * 0 to 4 selects the value and the type argument must match what that number yields.
 */
namespace Zt.Orv;

/// <summary>Asks the native library for a score's values.</summary>
public sealed class NativeOrvScore : IOrvScore
{
    public double GetScore(int index) => OrvNativeBridge.RankingScoreGet<double>(0, index);
    public int GetGrade(int index) => OrvNativeBridge.RankingScoreGet<int>(1, index);
    public int GetChangeGrade(int index) => OrvNativeBridge.RankingScoreGet<int>(2, index);
    public long GetMemberNo(int index) => OrvNativeBridge.RankingScoreGet<long>(3, index);
    public string? GetExtraData(int index) => OrvNativeBridge.RankingScoreGet<string>(4, index);
}
