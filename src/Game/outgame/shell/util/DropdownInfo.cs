namespace Main;

/// <summary>An option of a drop-down list, with the value behind it.</summary>
public sealed record DropdownInfo<T>(int Index, string Label, T Data);
