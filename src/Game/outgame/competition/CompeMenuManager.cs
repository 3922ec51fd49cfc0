namespace Main.Competition;

/// <summary>Leads to the screens of the competitions.</summary>
public sealed class CompeMenuManager : Singleton<CompeMenuManager>
{
    /// <summary>Seconds in which the picture is covered on the way to a competition's top screen.</summary>
    public float TopTransitionDuration => throw new NotSupportedException();

    public void ShowList(bool aIsStack) => throw new NotSupportedException();

    public void ShowTop(bool aIsStack, int aRoomId, common.CompeUserStatus aUserStatus, bool aIsMoveDirectly, bool aIsReturnFromBattle) =>
        throw new NotSupportedException();
}
