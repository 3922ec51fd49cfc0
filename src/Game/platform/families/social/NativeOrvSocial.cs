/*
 * Turns the calls of IOrvSocial into numbered requests to OrvNativeBridge. SocialCall takes the
 * callback ahead of the native arguments, and SocialGet takes a friend's index and returns text.
 * Both count from 0, so a number has meaning only together with its method.
 */
using static Vandrix.ORVSocial;

namespace Zt.Orv;

/// <summary>Asks the native library about friends.</summary>
public sealed class NativeOrvSocial : IOrvSocial
{
    public void QueryMemberNos(List<string> idpIds, ORVQueryORVMemberNosCB callback) => OrvNativeBridge.SocialCall(0, callback, idpIds);
    public void QueryIdpIds(List<long> memberNos, ORVQueryIdpIdsCB callback) => OrvNativeBridge.SocialCall(1, callback, memberNos);
    public void LoadFriends(int provider, int index, int count, ORVLoadFriendsCB callback) =>
        OrvNativeBridge.SocialCall(2, callback, provider, index, count);
    public string? GetSocialId(int friend) => OrvNativeBridge.SocialGet<string>(0, friend);
    public string? GetSocialNickname(int friend) => OrvNativeBridge.SocialGet<string>(1, friend);
    public string? GetSocialPhotoUrl(int friend) => OrvNativeBridge.SocialGet<string>(2, friend);
}
