namespace Main.Competition;

/// <summary>How far the player is with choosing a battle to watch.</summary>
public enum ECompeWatchState { Unselected, SelectedOnlyDisplay, SelectedWait }

/// <summary>Whose battle of a competition the player has chosen to watch.</summary>
public sealed class CompeWatchInfo
{
    public ECompeWatchState State;
    public int UserId;
}
