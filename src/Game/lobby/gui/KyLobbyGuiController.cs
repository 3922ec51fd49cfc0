namespace Vandrix;

/// <summary>The lounge's interface as its other parts see it.</summary>
public sealed class KyLobbyGuiController : Singleton<KyLobbyGuiController>
{
    public KyLobbyGuiChatLog ChatLog => throw new NotSupportedException();
    public bool IsRestrictedSendingChat => throw new NotSupportedException();
    public bool IsRestrictedSendingStampAndFixedPhrese => throw new NotSupportedException();

    public void Init(KyLobbyHeroControl aOwnerHero) => throw new NotSupportedException();
    public void UpdatePassword(string aPassword) => throw new NotSupportedException();
    public void RestrictSendChat() => throw new NotSupportedException();
    public void RestrictSendStampAndFixPhrase() => throw new NotSupportedException();
}
