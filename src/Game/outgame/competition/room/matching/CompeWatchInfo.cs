namespace Main.Competition;

/// <summary>How far the player is with choosing a battle to watch.</summary>
public enum ECompeWatchState { Unselected, SelectedOnlyDisplay, SelectedWait }

/// <summary>Whose battles of a competition the player has chosen to watch. It outlives the room's screen.</summary>
public sealed class CompeWatchInfo
{
    public ECompeWatchState State;

    /// <summary>0 for anybody.</summary>
    public int UserId;

    public void Clear() => Set(ECompeWatchState.Unselected, 0);

    internal void Set(ECompeWatchState state, int userId)
    {
        State = state;
        UserId = userId;
    }
}
