namespace Vandrix;

/// <summary>The colours of remarks that flow across the battle. A mixed one is drawn by lot.</summary>
public enum EChatColor { Normal, Pink, Orange, Mix_Pink_Orange }
