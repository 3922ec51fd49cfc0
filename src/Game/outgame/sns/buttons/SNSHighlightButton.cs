namespace Main.Sns;

/// <summary>The home's button for the news.</summary>
public sealed class SNSHighlightButton : Component
{
    public SNSHomeView.Highlight highlight = new();

    public SNSHomeView.Highlight Highlight => highlight;
}
