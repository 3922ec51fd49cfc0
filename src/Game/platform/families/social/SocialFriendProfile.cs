/*
 * Wraps a friend held by the native library: it keeps the index, asks IOrvSocial anew at each
 * getter, and releases the index when its managed objects are freed.
 */
using Zt.Orv;

namespace Vandrix;

/// <summary>A friend at another service.</summary>
public sealed class SocialFriendProfile(int index) : OrvBaseDisposable
{
    private static IOrvSocial Native => OrvSocialImpl.instance.social;

    public string? GetSocialId() => Native.GetSocialId(index);
    public string? GetSocialNickname() => Native.GetSocialNickname(index);
    public string? GetSocialPhotoUrl() => Native.GetSocialPhotoUrl(index);

    protected override void FreeManagedObjects() => ORVUtility.ReleaseObject(index);
}
