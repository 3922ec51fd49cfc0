using Zt.Orv.Local;

namespace Vandrix;

/// <summary>Signs the player in at Twitter, which the local platform plays.</summary>
public static class TwitterKit
{
    /// <summary>There is nothing to prepare.</summary>
    public static void Init() { }

    /// <param name="onSuccess">gets the access token and its secret, neither of which is to be kept</param>
    public static void LogIn(Action<string, string> onSuccess, Action onFailure) => LocalPlatform.ChooseAccount("Twitter", name =>
    {
        if (name is null) onFailure();
        else onSuccess(name, LocalPlatform.NewTicket());
    });
}
