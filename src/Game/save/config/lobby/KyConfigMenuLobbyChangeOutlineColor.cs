namespace Vandrix;

/// <summary>Gives the own hero the other side's colour, as for a match of football.</summary>
public sealed class KyConfigMenuLobbyChangeOutlineColor : KyConfigMenuContentBase
{
    public void OnSwitch()
    {
        if (KyLobbyMain.IsValid && KyBattleController.IsValid) KyLobbyMain.Instance.LobbyControllerLink.ChangeManualPlayerOutlineColor();
    }
}
