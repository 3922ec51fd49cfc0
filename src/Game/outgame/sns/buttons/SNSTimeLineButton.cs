namespace Main.Sns;

/// <summary>The home's button for the time line.</summary>
public sealed class SNSTimeLineButton : Component
{
    public SNSHomeView.TimeLine timeline = new();

    public SNSHomeView.TimeLine TimeLine => timeline;
}
