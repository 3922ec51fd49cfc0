namespace Vandrix;

/// <summary>Templates may put it beside an input field; on this platform it changes nothing.</summary>
public sealed class InputFieldTypeSwitcher : Component;
