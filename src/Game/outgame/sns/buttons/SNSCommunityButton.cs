namespace Main.Sns;

/// <summary>The home's button for the community.</summary>
public sealed class SNSCommunityButton : Component
{
    public SNSHomeView.Community community = new();

    public SNSHomeView.Community Community => community;
}
