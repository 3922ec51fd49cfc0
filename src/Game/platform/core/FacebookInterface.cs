using Zt.Orv;

namespace Melko.Social;

/// <summary>Facebook's sign-in where its library is missing: nothing is ever answered.</summary>
public class FacebookInterface : AdapterInterface
{
    private const string Missing = "Facebook adapter required.";

    public virtual bool HasAdapter() => false;
    public virtual bool HasFacebookAdapter() => false;
    public virtual string? FBAccessToken => null;
    public virtual void FBInit(Action onInitCompleted) => ORVLog.Error(Missing);

    /// <param name="callback">gets whether the player cancelled, and the error if there was one</param>
    public virtual void FBLogin(Action<bool, string?> callback) => ORVLog.Error(Missing);
    public virtual void FBLogout() { }

    /// <param name="callback">gets the error and the answer as it has come</param>
    public virtual void FBCanvasPay(string productUrl, string requestId, Action<string?, string?> callback) => ORVLog.Error(Missing);
}
