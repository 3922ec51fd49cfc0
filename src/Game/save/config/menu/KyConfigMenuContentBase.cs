namespace Vandrix;

/// <summary>
/// An entry of the config menu. It hears of the menu's opening and closing also while it is hidden, and before its own start.
/// </summary>
public class KyConfigMenuContentBase : YbComponent
{
    public virtual void Open() { }

    public virtual void Close() { }

    /// <summary>Whether a group that goes by its children is shown for this entry's sake.</summary>
    public virtual bool IsVisible() => false;
}
