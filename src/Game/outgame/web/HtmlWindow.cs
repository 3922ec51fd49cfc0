namespace Main.Windows;

/// <summary>A web page over the screen.</summary>
public class HtmlWindow : Component
{
    public static bool IsAnyVisible => false;

    public void Close() => throw new NotSupportedException();
}

/// <summary>The game's own pages, by their numbers.</summary>
public sealed class SimpleHtmlWindow : HtmlWindow
{
    public void Open(int idx) => throw new NotSupportedException();
}
