using Zt.Orv;

namespace Vandrix;

/// <summary>Any member's public profile at the platform, read from the native side at each call.</summary>
public class ORVProfile : OrvBaseDisposable
{
    private protected readonly int _index;

    public ORVProfile(int index)
    {
        _index = index;
        Native.SetProfileIndex(index);
    }

    private protected static IOrvProfile Native => OrvProfileImpl.Instance.profile;

    public static void LoadProfiles(List<long> memberNos, ORVLoadProfilesCB callback)
    {
        ORVLog.Info("Load profiles");
        Native.LoadProfiles([.. memberNos], ORVCallbackHandler.RegisterCallback(callback));
    }

    public static void RequestProfileImageUrls(List<long> memberNos, bool isThumbnail, ORVRequestProileImageUrlsCB callback) =>
        Native.LoadProfileImageUrls([.. memberNos], isThumbnail, ORVCallbackHandler.RegisterCallback(callback));
    public static void QueryCurrentGameNos(List<long> memberNos, ORVQueryCurrentGameNosCB callback) =>
        Native.LoadCurrentGameNos([.. memberNos], ORVCallbackHandler.RegisterCallback(callback));
    public static string? GetProfileImageURL(long memberNo, bool isThumbnail) => Native.GetProfileImageUrl2(memberNo, isThumbnail);

    public long GetMemberNo() => Native.GetMemberNo(_index);
    public string? GetNickname() => Native.GetNickname(_index);
    public string? GetProfileImageURL(bool isThumbnail) => Native.GetProfileImageURL(_index, isThumbnail);
    public bool IsValid() => Native.IsValidUser(_index);
    public bool IsOnlineExposed() => Native.IsOnlineExposed(_index);
    public DateTime GetLastLoginDate() => ORVUtility.ReadDate(Native.GetLastLoginDate(_index));
    public ORVDetailedProfile? GetDetailedProfile() =>
        Native.GetDetailedProfile(_index) is >= 0 and var index ? new ORVDetailedProfile(index) : null;
    public int GetRecentPlayedGameNo() => Native.GetRecentPlayedGameNo(_index);

    public void LoadDetailedProfile(ORVLoadDetailedProfileCB callback)
    {
        ORVLog.Info("Load detail profile");
        Native.LoadDetailedProfile(_index, ORVCallbackHandler.RegisterCallback(callback));
    }

    protected override void FreeManagedObjects() => Native.ReleaseProfileIndex(_index);

    public interface ORVLoadProfilesCB { void OnProfilesLoad(List<ORVProfile> profiles, ORVResult result); }

    public interface ORVRequestProileImageUrlsCB { void OnProfileImageUrlsReceive(List<string> urls, ORVResult result); }

    public interface ORVQueryCurrentGameNosCB { void OnCurrentGameNosReceive(Dictionary<long, int> gameNos, ORVResult result); }

    public interface ORVLoadDetailedProfileCB { void OnDetailedProfileLoad(ORVDetailedProfile profile, ORVResult result); }
}
