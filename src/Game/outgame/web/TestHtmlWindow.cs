namespace Main.Windows;

/// <summary>A web window that ignores what its page sends.</summary>
public sealed class TestHtmlWindow : HtmlWindow;
