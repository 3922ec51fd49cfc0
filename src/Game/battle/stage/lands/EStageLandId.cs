namespace Vandrix;

/// <summary>The lands of a stage. The last figure of an id is the land's index, from 1.</summary>
public enum EStageLandId { None = 0, A = 11, B = 12, C = 13, D = 14, E = 15, B2 = 16, D2 = 17 }
