namespace Vandrix;

/// <summary>
/// Links the guest's account to Google, from the first question to the last dialog. Only the members called so far; no scene has it yet.
/// </summary>
public class KyIdpMappingController : Singleton<KyIdpMappingController>
{
    /// <param name="aCallback">gets the result and the SDK's code</param>
    /// <returns>false when no linking starts, and so the callback never comes</returns>
    public static bool RequestMapping(EIdpMappingContext aContext, Action<EOrvMappingResult, int> aCallback) =>
        IsValid && Instance.StartMapping(aContext, aCallback);

    /// <summary>Forgets a linking that was begun.</summary>
    public static void Clear()
    {
        if (IsValid) throw new NotSupportedException("Accounts cannot be linked yet.");
    }

    protected virtual bool StartMapping(EIdpMappingContext context, Action<EOrvMappingResult, int> callback) =>
        throw new NotSupportedException("Accounts cannot be linked yet.");
}
