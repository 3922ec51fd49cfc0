namespace Main.Sns;

/// <summary>The home's button for the stage maker.</summary>
public sealed class SNSStageMakerButton : Component
{
    public SNSHomeView.StageMaker stageMaker = new();

    public SNSHomeView.StageMaker StageMaker => stageMaker;
}
