namespace Main.Sns.Lounge;

/// <summary>The lounge's screens in the home scene.</summary>
public sealed class LoungeMenuManager : Singleton<LoungeMenuManager>
{
    public void ShowMenuLounge(bool stack) => throw new NotSupportedException();

    public void JoinCustomLounge(int serverId, long roomId, bool passwordFlg, string roomName, int hostUserId) =>
        throw new NotSupportedException();
}
