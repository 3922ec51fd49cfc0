namespace Main.Common;

/// <summary>What windows are opened with that need nothing.</summary>
public sealed class VoidItem;
