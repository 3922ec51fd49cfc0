namespace Zt.Orv;

/// <summary>The SDK's scores, each known by its index in the native library.</summary>
public interface IOrvScore
{
    double GetScore(int index);
    int GetGrade(int index);
    int GetChangeGrade(int index);
    long GetMemberNo(int index);
    string? GetExtraData(int index);
}
