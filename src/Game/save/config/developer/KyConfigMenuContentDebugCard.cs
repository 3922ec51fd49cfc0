namespace Vandrix;

/// <summary>Buttons for a player's cards, which have no effect.</summary>
public sealed class KyConfigMenuContentDebugCard : KyConfigMenuDebugContent
{
    public void OnButtonClickUnlockAllCard() { }
    public void OnButtonClickAddCardEnergy() { }
    public void OnButtonClickCardRankMax() { }
    public void OnButtonClickCardLevelMax() { }
}
