namespace Main.Sns;

/// <summary>The home's button for the missions.</summary>
public sealed class SNSMissionButton : Component
{
    public SNSHomeView.Mission mission = new();

    public SNSHomeView.Mission Mission => mission;
}
