namespace Vandrix;

/// <summary>Which picture of a hero a cut-in shows.</summary>
public enum HeroCutInType { Normal, Dead }
