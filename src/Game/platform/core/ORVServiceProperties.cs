/*
 * Forwards questions about the game's service to the current core and keeps no state of its own.
 * LoadServiceProperties starts a load whose outcome reaches the callback interface;
 * ORVLaunchingInfo implements it and reads GetLaunchingInfo only after a success. The getters
 * return what the core gives at that moment. The nested types supply the states, server names and
 * page names used in these calls.
 */
using Zt.Orv;

namespace Vandrix;

/// <summary>What the platform says of the game's service: whether it is open, and where its pages are.</summary>
public sealed class ORVServiceProperties
{
    /// <summary>
    /// Read anew on each call rather than stored, so an object that a caller has kept follows
    /// OrvCoreImpl.Instance to another core.
    /// </summary>
    private static IOrvCore Core => OrvCoreImpl.Instance.core;

    public void LoadServiceProperties(ORVLoadServicePropertiesCB? callback) => Core.LoadServiceProperties(callback);
    public ORVLaunchingState GetLaunchingState() => Core.GetLaunchingState();

    /// <summary>Values are texts, numbers, flags, lists and further dictionaries.</summary>
    public Dictionary<string, object?> GetLaunchingInfo() => Core.GetLaunchingInfo();

    /// <param name="webName">one of <see cref="ORVWebName"/></param>
    public string? GetWebURL(string webName) => Core.GetWebURL(webName);
    /// <summary>
    /// The address may be null, as may the one from GetWebURL, so check it before use.
    /// </summary>
    public string? GetServerAddress(ORVServerName serverName) => Core.GetServerAddress(serverName);
    public int GetMaxRankingSize() => Core.GetMaxRankingSize();
    public bool HasORVServiceProperties() => Core.HasORVServiceProperties();
    public string GetServiceProperties(string key) => Core.GetServiceProperties(key);

    public interface ORVLoadServicePropertiesCB { void OnServicePropertiesLoad(ORVResult result); }

    /// <summary>An inspection is a maintenance.</summary>
    public enum ORVLaunchingState
    {
        /// <summary>
        /// The numbers are decimal and are no bit flags: 10 is a state of its own, not 8 and 2
        /// together, so compare with equality. OK is 0, which also makes it the value of a variable
        /// that was never assigned.
        /// </summary>
        ORV_LAUNCHINGSTATE_OK = 0,
        ORV_LAUNCHINGSTATE_GAME_INFO_FAIL = 1,
        ORV_LAUNCHINGSTATE_CLIENT_VERSION_FAIL = 2,
        ORV_LAUNCHINGSTATE_CLIENT_LATESET_VERSION_EXIST = 3,
        ORV_LAUNCHINGSTATE_TESSORA_INSPECTION = 4,
        ORV_LAUNCHINGSTATE_GAME_INSPECTION = 8,
        ORV_LAUNCHINGSTATE_PLATFORM_INSPECTION = 10,
        ORV_LAUNCHINGSTATE_RESOURCE_UPDATE_FAIL = 20,
        ORV_LAUNCHINGSTATE_BLOCKED_DEVICE = 91,
        ORV_LAUNCHINGSTATE_NOT_USABLE_DEVICE = 92,
        ORV_LAUNCHINGSTATE_SERVICE_CLOSED = 98,
        ORV_LAUNCHINGSTATE_INTERNAL_ERROR = 99,
        ORV_LAUNCHINGSTATE_ACCESS_DENIED = 255,
    }

    public enum ORVServerName
    {
        /// <summary>
        /// Numbered by position, from LAUNCHING as 0 to WEB as 14. Inserting a name in the middle
        /// shifts those after it, so code that works with the number would mean another server.
        /// </summary>
        LAUNCHING, ACCOUNT, TICKET, PROFILE, SOCIAL, MESSAGE, MAIL, SEARCH, RANKING, ACHIEVEMENT, PAYMENT, DELIVERY, PUSH, LOG, WEB,
    }

    public static class ORVWebName
    {
        /// <summary>
        /// The texts are lookup names for GetWebURL, not addresses. They do not follow from the
        /// constants' names: the last one says "vomleEventPageUrl", with a "Page" that its constant
        /// lacks. Copy a text exactly when adding one.
        /// </summary>
        public const string ORV_WEBNAME_PRIVACY_URL = "privacyUrl";
        public const string ORV_WEBNAME_TERMS_URL = "termsUrl";
        public const string ORV_WEBNAME_SMART_TERMS_URL = "smartTermsUrl";
        public const string ORV_WEBNAME_PERSONAL_INFO_COLLECTION_URL = "personalInfoCollectionUrl";
        public const string ORV_WEBNAME_PERSONAL_INFO_CONSIGNMENT = "personalInfoConsignmentUrl";
        public const string ORV_WEBNAME_TESSORA_PERSONALINFO_PROVIDING = "tessoraPersonalInfoProvidingUrl";
        public const string ORV_WEBNAME_PERSONAL_INFO_SUPPORTS_URL = "personalInfoSupportsUrl";
        public const string ORV_WEBNAME_DOWNLOAD_URL = "downloadUrl";
        public const string ORV_WEBNAME_SMS_CERT_HELP_URL = "smsCertHelpUrl";
        public const string ORV_WEBNAME_FAQ_URL = "faqUrl";
        public const string ORV_WEBNAME_PUNISH_INFO_URL = "punishInfoUrl";
        public const string ORV_WEBNAME_MINI_BANNER_URL = "miniBannerUrl";
        public const string ORV_CUSTOMER_CENTER_URL = "customerCenterUrl";
        public const string ORV_WEBNAME_WEB_CS_URL = "webCSUrl";
        public const string ORV_WEBNAME_GAME_REDIRECTION = "gameRedirectionUrl";
        public const string ORV_WEBNAME_WEBUIBASE = "webUiBase";
        public const string ORV_WEBNAME_MAINTENANCE_INFO_URL = "maintenanceInfoUrl";
        public const string ORV_WEBNAME_VOMLE_EVENT_URL = "vomleEventPageUrl";
    }
}
