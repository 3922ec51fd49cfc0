using Melko.Social;

namespace Zt.Orv.Local;

/// <summary>Plays Facebook's library: the player agrees at once, unless the <see cref="Trouble"/> file says otherwise.</summary>
public sealed class LocalFacebook : Component, IFacebookKit
{
    public bool IsInitialized { get; private set; }
    public string? AccessToken { get; private set; }

    public void Init(Action completed)
    {
        IsInitialized = true;
        completed();
    }

    public void LogIn(List<string> readPermissions, Action<bool, string?> answered)
    {
        int code = Trouble.Read().CodeOf(Trouble.Facebook);
        bool isCancelled = code == ORVResult.ORVResultCode.ORV_RESULT_CODE_USER_CANCELED;
        if (code == 0) AccessToken = LocalPlatform.NewTicket();
        answered(isCancelled, code == 0 || isCancelled ? null : Trouble.NameOf(code));
    }

    public void LogOut() => AccessToken = null;

    /// <summary>Only a web page has a canvas.</summary>
    public void PayOnCanvas(string productUrl, string action, string requestId, Action<string?, string?> answered) =>
        answered("This machine has no canvas.", null);
}
