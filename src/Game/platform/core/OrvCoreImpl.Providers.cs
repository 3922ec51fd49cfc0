/*
 * Gets a proof of identity from Facebook or Google and hands it to the platform, to log in or to
 * link an account. LoginWith and MapWith are given one of the Ask methods, which starts a routine
 * on the plugin controller, so that controller has to exist. The routine polls once a frame until
 * the provider has answered, then calls proven or failed. A proof goes on to LoginWithAccessToken
 * or to the string overload of RequestMappingToAccount; a failure goes straight to the caller's
 * callback.
 */
using System.Collections;
using Melko.Social;
using static Vandrix.ORVCore;
using static Vandrix.ORVResult.ORVResultCode;

namespace Zt.Orv;

/// <summary>Logins and links for which the player first gets a proof from the identity's provider.</summary>
public sealed partial class OrvCoreImpl
{
    private const float FacebookPause = 2.3f, GooglePause = 1;
    private const string Cancelled = "403";

    /// <summary>Ends in one of the two.</summary>
    private delegate void AskProvider(Action<Dictionary<string, string>> proven, Action<ORVResult> failed);

    internal void LoginWithFacebook(ORVLoginCB? callback) =>
        LoginWith(AuthTypes.Facebook, AskFacebook, facebookImplementation.FBLogout, callback);
    internal void LoginWithGoogle(ORVLoginCB? callback) =>
        LoginWith(AuthTypes.Google, AskGoogle, gpgsImplementation.GoogleLogout, callback);

    /// <param name="logout">so that a proof that the platform refuses is not offered again</param>
    private void LoginWith(string loginType, AskProvider ask, Action logout, ORVLoginCB? callback) => ask(
        proof => LoginWithAccessToken(loginType, proof, result =>
        {
            // Decided by the result code alone: any other failure leaves the provider's session as
            // it is. The callback hears the result in both cases.
            if (result.GetCode() == ORV_RESULT_CODE_LOGIN_FAIL) logout();
            callback?.OnLogin(result, result.IsSuccess());
        }),
        result => callback?.OnLogin(result, false));

    /// <summary>
    /// Reached from the enum overload of RequestMappingToAccount; with a proof it goes on to the
    /// string overload, without one the callback gets 0 as the member number.
    /// </summary>
    private void MapWith(string mappingType, AskProvider ask, bool overwrite, ORVReMappingAndMemberNoCB? callback) =>
        ask(proof => RequestMappingToAccount(mappingType, overwrite, proof, callback), result => callback?.OnIdpIDMap(result, 0));

    private void AskFacebook(Action<Dictionary<string, string>> proven, Action<ORVResult> failed)
    {
        ORVLaunchingInfo info = ORVLaunchingInfo.Instance;
        // Has to be read before the load, since afterwards it could not tell whether this call
        // brought the info in. The permissions are taken over only in that case.
        bool wasLoaded = info.HasLaunchingInfo();
        info.LoadLaunchingInfo(() =>
        {
            if (!wasLoaded) FacebookImplementation.Permissions = info.GetFacebookPermission();
            ORVEnginePluginController.Instance!.StartRoutine(WaitForFacebook(proven, failed));
        }, failed);
    }

    private IEnumerator WaitForFacebook(Action<Dictionary<string, string>> proven, Action<ORVResult> failed)
    {
        bool isComplete = false;
        string? error = null, token = null;
        facebookImplementation.FBInit(() => facebookImplementation.FBLogin((isCancelled, problem) =>
        {
            // A login that reports no problem but leaves an empty token counts as cancelled too.
            if (isCancelled) error = Cancelled;
            else if (!string.IsNullOrEmpty(problem))
            {
                ORVLog.Warn($"Facebook login failed. error is {problem}");
                error = problem;
            }
            else if (string.IsNullOrEmpty(token = facebookImplementation.FBAccessToken)) error = Cancelled;
            isComplete = true;
        }));
        while (!isComplete) yield return null;
        // Adds up the frame times until they exceed FacebookPause, after a failure as well as
        // after a success.
        for (float waited = 0; waited <= FacebookPause; waited += Time.Delta) yield return null;

        // The error is still null only if the last branch above stored a token that is not empty,
        // which is what token! relies on.
        if (error is null) proven(new() { [LoginParams.AccessToken] = token! });
        else if (error == Cancelled) failed(Failure(ORV_RESULT_CODE_USER_CANCELED, "User cancelled login or did not fully authorize."));
        else failed(Failure(ORV_RESULT_CODE_INVALID_PARAMETER, error));
    }

    private void AskGoogle(Action<Dictionary<string, string>> proven, Action<ORVResult> failed) =>
        ORVEnginePluginController.Instance!.StartRoutine(WaitForGoogle(proven, failed));

    private IEnumerator WaitForGoogle(Action<Dictionary<string, string>> proven, Action<ORVResult> failed)
    {
        string? code = null;
        // Null stands for "no answer yet", so a null code is turned into an empty text; otherwise
        // the loop below would never end.
        gpgsImplementation.GetGoogleServerAuthCode(authCode => code = authCode ?? "");
        while (code is null) yield return null;
        if (code.Length == 0)
        {
            failed(Failure(ORV_RESULT_CODE_GPGS_AUTHCODE_EMPTY, "Please try again after calling the GPGS Logout API."));
            yield break;
        }
        yield return new WaitSeconds(GooglePause);
        proven(new() { [LoginParams.Code] = code });
    }

    private static ORVResult Failure(int code, string message) => new(ORVResult.ORVResultDomain.LOGINSERVICE, code, message);
}
