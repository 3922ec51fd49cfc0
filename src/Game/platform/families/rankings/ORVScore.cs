/*
 * Wraps a score that lives in the native library: the object holds just its index, asks
 * OrvRankingImpl's IOrvScore at each call, and gives the index back through
 * ORVUtility.ReleaseObject.
 */
using Zt.Orv;

namespace Vandrix;

/// <summary>A member's line in one of the platform's rankings.</summary>
public sealed class ORVScore(int index) : OrvBaseDisposable
{
    private static IOrvScore Native => OrvRankingImpl.instance.score;

    public double GetScore() => Native.GetScore(index);
    public int GetGrade() => Native.GetGrade(index);
    public int GetChangeGrade() => Native.GetChangeGrade(index);
    public long GetMemberNo() => Native.GetMemberNo(index);
    public string? GetExtraData() => Native.GetExtraData(index);

    protected override void FreeManagedObjects() => ORVUtility.ReleaseObject(index);
}
