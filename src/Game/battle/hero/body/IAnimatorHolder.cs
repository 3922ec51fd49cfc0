namespace Vandrix;

/// <summary>An object whose animator an effect can follow.</summary>
public interface IAnimatorHolder
{
    int GroupId { get; }
    int GroupColorId { get; }

    int GetStateHash();
    int GetStateTagHash();
    bool IsDamaging();
    string? GetCurrentClipName();
    bool GetAnimatorEnabled();
}
