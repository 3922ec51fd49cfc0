namespace Zt.Orv.Local;

/// <summary>How the simulated AR service is to fail. An old one is installed anew, unless that is declined.</summary>
public enum ArTrouble { None, Unsupported, Unknown, Old, Declined, Camera, Fatal, Lost }
