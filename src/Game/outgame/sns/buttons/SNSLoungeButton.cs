namespace Main.Sns;

/// <summary>The home's button for the lounges.</summary>
public sealed class SNSLoungeButton : Component
{
    public SNSHomeView.Lounge lounge = new();

    public SNSHomeView.Lounge Lounge => lounge;
}
