namespace Vandrix;

/// <summary>Whether the copy of an attack gets its effects.</summary>
public enum CloneRule { ALL_COPY = 0, NO_COPY_PARAM = 1 }
