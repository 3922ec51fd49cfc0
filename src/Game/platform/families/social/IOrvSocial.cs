using static Vandrix.ORVSocial;

namespace Zt.Orv;

/// <summary>The SDK's social queries. A friend is known by an index in the native library.</summary>
public interface IOrvSocial
{
    void QueryMemberNos(List<string> idpIds, ORVQueryORVMemberNosCB callback);
    void QueryIdpIds(List<long> memberNos, ORVQueryIdpIdsCB callback);
    void LoadFriends(int provider, int index, int count, ORVLoadFriendsCB callback);
    string? GetSocialId(int friend);
    string? GetSocialNickname(int friend);
    string? GetSocialPhotoUrl(int friend);
}
