using System.Reactive.Linq;
using static Vandrix.ORVCore;
using static Vandrix.ORVResult.ORVResultCode;

namespace Zt.Orv.Local;

/// <summary>The providers' own sheet, on which the player says which account is meant.</summary>
public sealed partial class LocalPlatform
{
    /// <summary>What a sheet answers that goes without a choice.</summary>
    private const int Cancelled = -1;

    /// <param name="answer">gets the account's name, or null when the player has chosen none</param>
    internal static void ChooseAccount(string provider, Action<string?> answer)
    {
        var platform = SceneObject.FindFirst<LocalPlatform>();
        if (platform == null || !CommonDialogManager.IsValid) answer(null);
        else platform.Ask("LOCAL_ACCOUNT", sheet =>
        {
            sheet.TitleText = provider;
            sheet.BodyText = KyMasterDataText.GetText(TEXT_ID_COMMON.TX_COMMON_LOCAL_ACCOUNT);
            sheet.SetSign(Resources.Load<Sprite>("sprites/sign_question"));
            sheet.AddButton(SystemTextMaster.GetText(SystemTextMaster.SystemTextId.Cancel), Cancelled, true);
            for (int i = 0; i < LocalAccounts.Names.Length; i++) sheet.AddButton(LocalAccounts.Names[i], i, false);
        }).Subscribe(chosen => answer(chosen == Cancelled ? null : LocalAccounts.Names[chosen])).BindTo(platform);
    }

    /// <summary>One value: the pressed button's. A sheet that goes with its scene counts as cancelled.</summary>
    private IObservable<int> Ask(string id, Action<CommonDialog> fill) => CommonDialogManager.Instance
        .ShowDialogAsObservable(id, fill, -1, m_sheets)
        .SelectMany(static sheet =>
            sheet.OnReturnAsObservable().Merge(Streams.EveryFrame.Where(_ => sheet == null).Select(static _ => Cancelled)))
        .Take(1);

    /// <summary>Not when an account was found to be taken a moment ago: that one is meant.</summary>
    private void Remap(Request request, ORVLoginType type, bool overwrite)
    {
        if (overwrite || type == ORVLoginType.UNKNOWN || !CommonDialogManager.IsValid) Map(request, type, overwrite);
        else ChooseAccount(type == ORVLoginType.FACEBOOK ? "Facebook" : "Google", name =>
        {
            int code = name is null ? ORV_RESULT_CODE_USER_CANCELED : LocalMembers.Use(members => members.Chosen[type] = name);
            if (code == 0) Map(request, type, overwrite: false);
            else Reply("onAccountRemapping", request, code, 0L, (int)m_member.Type, m_member.No, m_member.Ticket);
        });
    }
}
