namespace Main.Competition;

/// <summary>Shows how far a joined competition has come.</summary>
public sealed class CompeProgressImage : Component
{
    public void SetState(CacheData.ObservableUserData.CompeJoinInfo? joined) => throw new NotSupportedException();
}
