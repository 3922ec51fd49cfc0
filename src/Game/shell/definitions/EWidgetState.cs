namespace Vandrix;

/// <summary>Where a widget that opens and closes with a movement stands.</summary>
public enum EWidgetState { Close, Opening, Open, Closing }
