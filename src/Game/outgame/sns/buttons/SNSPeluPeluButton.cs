namespace Main.Sns;

/// <summary>The home's button for the video service.</summary>
public sealed class SNSPeluPeluButton : Component
{
    public SNSHomeView.PeluPelu pelupelu = new();

    public SNSHomeView.PeluPelu PeluPelu => pelupelu;
}
