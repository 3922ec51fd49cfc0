/*
 * Carries out Facebook login, logout and canvas payment by passing each call to a kit found in the
 * scene. Its HasAdapter answers true, the condition under which NativeOrvCore logs in through the
 * library instead of the bridge.
 */
using Zt.Orv;

namespace Melko.Social;

/// <summary>Facebook's sign-in through the <see cref="IFacebookKit"/> of the scene.</summary>
public sealed class FacebookImplementation : FacebookInterface
{
    /// <summary>Those that the platform names. The login asks for the public profile alone.</summary>
    public static List<string>? Permissions { get; set; }

    /// <summary>
    /// Searched anew at each use, so no kit is held here when scenes change. Without one, even
    /// reading FBAccessToken throws.
    /// </summary>
    private static IFacebookKit Kit =>
        SceneObject.FindFirst<IFacebookKit>() ?? throw new NativeCallException("There is no Facebook kit in the scene.");

    public override bool HasAdapter() => true;
    public override bool HasFacebookAdapter() => true;
    public override string? FBAccessToken => Kit.AccessToken;

    public override void FBInit(Action onInitCompleted)
    {
        if (Kit.IsInitialized) onInitCompleted();
        else Kit.Init(onInitCompleted);
    }

    public override void FBLogin(Action<bool, string?> callback)
    {
        // A token at hand answers before this method returns, with an empty error where the kit
        // may give null, so a callback has to accept both as no error.
        if (Kit.AccessToken is not null) callback(false, "");
        else Kit.LogIn(["public_profile"], (isCancelled, error) =>
        {
            if (!string.IsNullOrEmpty(error)) ORVLog.Error($"Facebook login failed. error : {error}");
            callback(isCancelled, error);
        });
    }

    public override void FBLogout()
    {
        if (Kit.AccessToken is not null) Kit.LogOut();
    }

    public override void FBCanvasPay(string productUrl, string requestId, Action<string?, string?> callback)
    {
        ORVLog.Debug($"product url : {productUrl} requestId : {requestId}");
        Kit.PayOnCanvas(productUrl, "purchaseitem", requestId, (error, rawResult) =>
        {
            ORVLog.Debug($"result error : {error} raw result : {rawResult}");
            callback(error, rawResult);
        });
    }
}
