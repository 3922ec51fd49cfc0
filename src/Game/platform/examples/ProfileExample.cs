/*
 * Loads the profiles of up to two members and the player's own, and reports changes to the latter.
 * LoadMyProfile has to succeed first, because the detailed profile and the reports go through the
 * ORVMyProfile that its callback keeps in _own. Answers arrive in the On methods, which replace
 * the shown text with the result and then append the profile's values.
 */
using System.Globalization;
using static Vandrix.ORVMyProfile;
using static Vandrix.ORVProfile;

namespace Vandrix;

/// <summary>Reads members' profiles, and changes the player's own.</summary>
public sealed class ProfileExample : FamilyExample, ORVLoadProfilesCB, ORVLoadDetailedProfileCB, ORVLoadMyProfileCB,
    ORVReportNicknameCB, ORVReportTodayWordsCB, ORVReportGenderCB
{
    public string memberNo1 = "", memberNo2 = "", nickname = "", gender = "M", todayWords = "";
    /// <summary>
    /// Null until a load has succeeded; WithOwn checks this for its callers.
    /// </summary>
    private ORVMyProfile? _own;

    public void OnProfilesLoad(List<ORVProfile> profiles, ORVResult result)
    {
        Show(result);
        // Each profile is disposed as soon as its values are in the text, so nothing may hold on
        // to it after this callback.
        foreach (ORVProfile profile in profiles)
        {
            Describe(profile);
            profile.Dispose();
        }
    }

    public void OnDetailedProfileLoad(ORVDetailedProfile profile, ORVResult result) =>
        Show(result, ("Gender", profile.GetGender()), ("Age", profile.GetAge()), ("Today words", profile.GetTodayWords()));

    public void OnMyProfileLoad(ORVMyProfile profile, ORVResult result)
    {
        Show(result);
        // After a failure the profile is not touched, and an earlier one in _own stays in use.
        if (!result.IsSuccess()) return;
        _own = profile;
        Describe(profile);
    }

    public void OnReport(ORVResult result) => Show(result);

    protected override void DrawFamily()
    {
        ORVGUI.LabelAndTextField("Member No[1]", ref memberNo1);
        ORVGUI.LabelAndTextField("Member No[2]", ref memberNo2);
        if (ORVGUI.Button("Load profile")) LoadProfiles(Members(), this);
        if (ORVGUI.Button("Load detail profile")) WithOwn(own => own.LoadDetailedProfile(this));
        if (ORVGUI.Button("Load MyProfile")) LoadMyProfile(this);

        ORVGUI.LabelAndTextField("Nickname", ref nickname);
        // Two checks apply in turn: without an own profile the hint to load it appears, even if
        // the nickname is empty too.
        if (ORVGUI.Button("Report nickname"))
            WithOwn(own => Report(nickname, "Nickname is empty.", text => own.ReportNickname(text, this)));
        ORVGUI.LabelAndTextField("Gender(M/F)", ref gender);
        // Only "F" or "f" reports female; any other text, even an empty one, reports male.
        if (ORVGUI.Button("Report gender"))
            WithOwn(own => own.ReportGender(
                gender is "F" or "f" ? ORVDetailedProfile.ORVGender.ORV_GENDER_FEMALE : ORVDetailedProfile.ORVGender.ORV_GENDER_MALE,
                this));
        ORVGUI.LabelAndTextField("Today words", ref todayWords);
        if (ORVGUI.Button("Report today words"))
            WithOwn(own => Report(todayWords, "Today words is empty.", text => own.ReportTodayWords(text, this)));
    }

    private List<long> Members()
    {
        List<long> members = [];
        // Text that is empty or not a whole number is passed over, so "12" and "abc" give a list
        // with 12 alone, and two empty fields give an empty list. The same number in both fields
        // is kept twice.
        foreach (string text in (string[])[memberNo1, memberNo2])
            if (long.TryParse(text, CultureInfo.InvariantCulture, out long member)) members.Add(member);
        return members;
    }

    private void WithOwn(Action<ORVMyProfile> action)
    {
        if (_own is null) Show("LoadMyProfile must be called.");
        else action(_own);
    }

    /// <summary>
    /// Only a length of zero counts as empty; a text of spaces is sent.
    /// </summary>
    private void Report(string text, string whenEmpty, Action<string> send)
    {
        if (text.Length == 0) Show(whenEmpty);
        else send(text);
    }

    /// <summary>
    /// Adds to the text and does not clear it, so several profiles can follow one another. The
    /// callers call Show first, which removes the previous answer.
    /// </summary>
    private void Describe(ORVProfile profile)
    {
        Add("Member No", profile.GetMemberNo());
        Add("Nickname", profile.GetNickname());
        Add("Last login", profile.GetLastLoginDate());
    }
}
