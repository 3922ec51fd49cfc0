namespace Protocol;

/// <summary>The most that a message holds anywhere, however deep: what lets a receiver refuse an absurd one without walking it.</summary>
/// <param name="LargestFloat">without its sign; not a number if any of them is none</param>
public readonly record struct WireExtent(float LargestFloat, int LongestList);
