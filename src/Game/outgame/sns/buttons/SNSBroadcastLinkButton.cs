namespace Main.Sns;

/// <summary>The home's button for a live broadcast.</summary>
public sealed class SNSBroadcastLinkButton : Component
{
    public SNSHomeView.BroadcastLink broadcastLink = new();

    public SNSHomeView.BroadcastLink BroadcastLink => broadcastLink;
}
