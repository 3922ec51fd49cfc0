/*
 * Passes static queries on to OrvSocialImpl's IOrvSocial and declares the callbacks that take the
 * answers. Nothing is kept here between calls.
 */
using Zt.Orv;

namespace Vandrix;

/// <summary>Leads from other services' names to the platform's members, and back.</summary>
public sealed class ORVSocial
{
    /// <summary>
    /// Sent as a number by LoadFriends: Facebook is 0, Google Plus 1 and Game Center 2, so the
    /// order must stay.
    /// </summary>
    public enum GlobalIdp { FACEBOOK, GOOGLE_PLUS, APPLE_GAMECENTER }

    private static IOrvSocial Native => OrvSocialImpl.instance.social;

    public static void QueryORVMemberNos(List<string> idpIdList, ORVQueryORVMemberNosCB callback) =>
        Native.QueryMemberNos(idpIdList, callback);
    public static void QueryIdpIds(List<long> memberNoList, ORVQueryIdpIdsCB callback) => Native.QueryIdpIds(memberNoList, callback);
    public static void LoadFriends(GlobalIdp globalIdp, int index, int count, ORVLoadFriendsCB callback) =>
        Native.LoadFriends((int)globalIdp, index, count, callback);

    public interface ORVQueryORVMemberNosCB { void onORVMemberNosReceive(Dictionary<string, long> memberNos, ORVResult result); }

    /// <summary>
    /// The dictionary runs opposite to that of ORVQueryORVMemberNosCB: the member number is the key
    /// here and the value there.
    /// </summary>
    public interface ORVQueryIdpIdsCB { void onOauthIDsReceive(Dictionary<long, string> idpIds, ORVResult result); }

    public interface ORVLoadFriendsCB { void onCompletion(List<SocialFriendProfile> friends, ORVResult result); }
}
