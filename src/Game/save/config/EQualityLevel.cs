namespace Vandrix;

/// <summary>How much a device can draw, as data names it.</summary>
public enum EQualityLevel { Lv1 = 1, Lv2, Lv3, Lv4, Lv5 }
