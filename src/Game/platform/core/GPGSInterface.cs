using Zt.Orv;

namespace Melko.Social;

/// <summary>Google's sign-in where its library is missing: nothing is ever answered.</summary>
public class GPGSInterface : AdapterInterface
{
    private const string Missing = "GPGS adapter required.";

    public virtual bool HasAdapter() => false;
    public virtual void InitializeGPGS() => ORVLog.Error(Missing);
    public virtual void GetGoogleServerAuthCode(Action<string?> callback) => ORVLog.Error(Missing);
    public virtual void GoogleLogout() => ORVLog.Error(Missing);
}
