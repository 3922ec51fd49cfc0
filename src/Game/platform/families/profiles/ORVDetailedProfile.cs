using Zt.Orv;
using static Zt.Orv.NativePluginUtil.StringBuilder;

namespace Vandrix;

/// <summary>What a member has told of himself, as far as he lets others see it.</summary>
public sealed class ORVDetailedProfile : OrvBaseDisposable
{
    private readonly int _index;

    public ORVDetailedProfile(int index)
    {
        _index = index;
        Native.SetDetailedProfileIndex(index);
    }

    public enum ORVRelationType { ORV_RELATIONTYPE_NONE, ORV_RELATIONTYPE_FOLLOW, ORV_RELATIONTYPE_BLOCK }

    public enum ORVGender { ORV_GENDER_UNKNOWN, ORV_GENDER_MALE, ORV_GENDER_FEMALE }

    public enum ORVPunishmentType { ORV_PUNISHTYPE_TODAYWORDS, ORV_PUNISHTYPE_PROFILEIMAGE }

    private static IOrvProfile Native => OrvProfileImpl.Instance.profile;

    public bool IsAdmin() => Native.IsAdmin(_index);
    public bool IsNicknameChanged() => Native.IsNicknameChanged(_index);
    public int GetAge() => Native.GetAge(_index);
    public ORVGender GetGender() => (ORVGender)Native.GetGender(_index);
    public string? GetTodayWords() => Native.GetTodayWords(_index);
    public bool IsAgeExposed() => Native.IsAgeExposed(_index);
    public bool IsGenderExposed() => Native.IsGenderExposed(_index);
    public ORVRelationType GetRelationTypeFromMe() => (ORVRelationType)Native.GetRelationTypeFromMe(_index);
    public ORVRelationType GetRelationTypeToMe() => (ORVRelationType)Native.GetRelationTypeToMe(_index);
    public string? GetGameUserData() => Native.GetGameUserData(_index);

    public List<int> GetPlayedGameNoList()
    {
        string? text = Native.GetPlayedGameNoList(_index);
        List<int> games = [];
        for (int left = GetIntValue(ref text); left > 0; left--) games.Add(GetIntValue(ref text));
        return games;
    }

    // The platform punishes nobody.

    public int GetPunishmentCount(ORVPunishmentType type) => 0;
    public DateTime GetPunishmentEndDate(ORVPunishmentType type) => DateTime.MinValue;

    protected override void FreeManagedObjects() => Native.ReleaseDetailedProfileIndex(_index);
}
