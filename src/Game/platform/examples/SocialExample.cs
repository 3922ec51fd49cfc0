using System.Globalization;

namespace Vandrix;

/// <summary>Finds members by their names at other services, and the other way round.</summary>
public sealed class SocialExample : FamilyExample, ORVSocial.ORVQueryORVMemberNosCB, ORVSocial.ORVQueryIdpIdsCB
{
    public string idpId = "", memberNo = "";

    public void onORVMemberNosReceive(Dictionary<string, long> memberNos, ORVResult result)
    {
        Show(result);
        foreach ((string id, long member) in memberNos) Add(id, member);
    }

    public void onOauthIDsReceive(Dictionary<long, string> idpIds, ORVResult result)
    {
        Show(result);
        foreach ((long member, string id) in idpIds) Add($"{member}", id);
    }

    protected override void DrawFamily()
    {
        ORVGUI.LabelAndTextField("IDP ID", ref idpId);
        if (ORVGUI.Button("Query\n member No") && idpId.Length > 0) ORVSocial.QueryORVMemberNos([idpId], this);
        ORVGUI.LabelAndTextField("Member No", ref memberNo);
        if (ORVGUI.Button("Query\n IDP ID") && long.TryParse(memberNo, CultureInfo.InvariantCulture, out long member))
            ORVSocial.QueryIdpIds([member], this);
    }
}
