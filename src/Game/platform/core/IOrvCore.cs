/*
 * Separates the SDK's front from the platform beneath it: ORVCore reads the signed-in member and
 * starts operations here, and NativeOrvCore carries them out over the bridge. Operations with an
 * outcome return nothing and report to a callback that may be null, while the getters return their
 * value directly.
 */
using static Vandrix.ORVCore;
using static Vandrix.ORVServiceProperties;

namespace Zt.Orv;

/// <summary>What the SDK's core asks of a platform, and who is signed in there.</summary>
public interface IOrvCore
{
    /// <summary>
    /// Settable from outside because starting a login does not fill it in: NativeOrvCore's methods
    /// only send the call, and the answer writes the member later.
    /// </summary>
    long MemberNo { get; set; }
    string? Ticket { get; set; }
    ORVLoginType LoginType { get; set; }

    /// <summary>The provider that a logout has to leave as well.</summary>
    ORVLoginType LoginExtraType { get; set; }
    bool IsLoggedIn { get; set; }
    ORVState State { get; set; }
    string? GameInfoString { get; }

    bool Init(int gameNo, string gameId, string gameVersion);
    void WriteInitLog();
    void TestLogin(string uuid, ResultDelegate? callback);
    void Login(bool useManualLogin, ResultDelegate? callback);
    /// <summary>
    /// Takes the login interface and not a ResultDelegate, since an implementation may pass it on
    /// to a provider's own library.
    /// </summary>
    void Login(ORVOAuthProviderType providerType, ORVLoginCB? callback);
    void Resume(ResultDelegate? callback);
    void Login(string loginType, ResultDelegate? callback);
    void LoginByGuest(ResultDelegate? callback);
    void LoginWithAccessToken(string loginType, Dictionary<string, string>? datas, ResultDelegate? callback);
    void RequestAccessTokenByAuthCode(string loginType, string code, DataDelegate? callback);
    void LoginWithVomleToken(string loginType, string vomleAccessToken, ResultDelegate? callback);
    void Logout(ResultDelegate? callback);
    void Logout(bool openLogoutView, ResultDelegate? callback);
    void AccountMapping(ORVMappingType mappingType, bool overwrite, ORVReMappingAndMemberNoCB? callback);
    /// <summary>
    /// Names the identity by a word and can carry extra data, where the overload above sends the
    /// enumeration's number.
    /// </summary>
    void AccountMapping(string mappingType, bool overwrite, Dictionary<string, string>? datas, ORVReMappingAndMemberNoCB? callback);
    void LoadShortTermTicket(DataDelegate? callback);
    void LoadTransferKey(DataDelegate? callback);
    void TransferAccount(string transferKey, ResultDelegate? callback);
    void WithdrawAccount(ORVWithdrawAccountCB? callback);

    void LoadServiceProperties(ORVLoadServicePropertiesCB? callback);
    string? GetServerAddress(ORVServerName serverName);
    string GetServiceProperties(string key);
    Dictionary<string, object?> GetLaunchingInfo();
    ORVLaunchingState GetLaunchingState();
    void OpenVerificationWebview(VoidDelegate? callback);
    string? GetWebURL(string webName);
    int GetMaxRankingSize();
    bool HasORVServiceProperties();
}
