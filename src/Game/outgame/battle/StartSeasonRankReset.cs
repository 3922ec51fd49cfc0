namespace Main.Windows;

/// <summary>Tells what a new season has made of the player's battle points.</summary>
public sealed class StartSeasonRankReset : BaseWindow<Common.VoidItem>
{
    public void SetData(string backgroundUrl, int battlePoint, int battlePointBeforeReset, bool playsReset) =>
        throw new NotSupportedException();
}
