using System.Reactive.Linq;
using static Vandrix.ORVCore;
using static Vandrix.ORVResult.ORVResultCode;

namespace Zt.Orv.Local;

/// <summary>The providers' own sheet, on which the player says which account is meant.</summary>
public sealed partial class LocalPlatform
{
    private const int NoAccount = -1;

    /// <summary>Not when an account was found to be taken a moment ago: that one is meant.</summary>
    private void Remap(Request request, ORVLoginType type, bool overwrite)
    {
        if (overwrite || type == ORVLoginType.UNKNOWN || !CommonDialogManager.IsValid) Map(request, type, overwrite);
        else AskForAccount(type).Subscribe(answer =>
        {
            int code = answer == NoAccount
                ? ORV_RESULT_CODE_USER_CANCELED
                : LocalMembers.Use(members => members.Chosen[type] = LocalAccounts.Names[answer]);
            if (code == 0) Map(request, type, overwrite: false);
            else Reply("onAccountRemapping", request, code, 0L, (int)m_member.Type, m_member.No, m_member.Ticket);
        }).BindTo(this);
    }

    /// <summary>One value: the place of the account's name. A sheet that goes with its scene counts as cancelled.</summary>
    private IObservable<int> AskForAccount(ORVLoginType type) => CommonDialogManager.Instance
        .ShowDialogAsObservable("LOCAL_ACCOUNT", sheet =>
        {
            sheet.TitleText = type == ORVLoginType.FACEBOOK ? "Facebook" : "Google";
            sheet.BodyText = KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_LOCAL_ACCOUNT);
            sheet.SetSign(Resources.Load<Sprite>("sprites/sign_question"));
            sheet.AddButton(SystemTextMaster.GetText(SystemTextMaster.SystemTextId.Cancel), NoAccount, true);
            for (int i = 0; i < LocalAccounts.Names.Length; i++) sheet.AddButton(LocalAccounts.Names[i], i, false);
        }, -1, m_sheets)
        .SelectMany(static sheet =>
            sheet.OnReturnAsObservable().Merge(Streams.EveryFrame.Where(_ => sheet == null).Select(static _ => NoAccount)))
        .Take(1);
}
