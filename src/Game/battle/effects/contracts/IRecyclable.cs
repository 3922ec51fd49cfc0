namespace Vandrix;

/// <summary>An effect that the factory's cache hands out again once it has ended.</summary>
public interface IRecyclable
{
    bool IsCacheEnabled { set; }
    bool IsActive { get; }
    void Reset();
}
