namespace Melko.Social;

/// <summary>What the game needs of Facebook's library. It answers on the main thread.</summary>
public interface IFacebookKit
{
    bool IsInitialized { get; }

    /// <summary>Null while nobody is logged in.</summary>
    string? AccessToken { get; }

    void Init(Action completed);

    /// <param name="answered">gets whether the player cancelled, and the error if there was one</param>
    void LogIn(List<string> readPermissions, Action<bool, string?> answered);
    void LogOut();

    /// <param name="answered">gets the error, if there was one, and the answer as it has come</param>
    void PayOnCanvas(string productUrl, string action, string requestId, Action<string?, string?> answered);
}
