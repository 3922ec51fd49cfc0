using System.Globalization;
using System.Reactive.Linq;
using static Vandrix.ORVCore;
using static Vandrix.SystemTextMaster;

namespace Zt.Orv.Local;

/// <summary>
/// Whatever keeps a player from his account on this machine is asked before the login: neither the accounts nor the player begin anew
/// unless he says so.
/// </summary>
public sealed partial class LocalPlatform
{
    private const int Retry = 0, UseCopy = 1, BeginAnew = 2, ShowOthers = 3, FirstName = 10;

    /// <summary>None: the accounts are kept by servers elsewhere.</summary>
    public static IKeptAccounts? Accounts { get; set; }

    /// <summary>For the player: which file it is, and what is wrong with it.</summary>
    public static string Describe(AccountsTrouble trouble)
    {
        string fault = string.Format(CultureInfo.InvariantCulture, GetText(trouble.Fault switch
        {
            AccountsFault.Lost => SystemTextId.AccountsLost,
            AccountsFault.Damaged => SystemTextId.AccountsDamaged,
            AccountsFault.Newer => SystemTextId.AccountsNewer,
            _ => SystemTextId.AccountsClosed,
        }), trouble.File);
        return trouble.CopyDate is { } date
            ? $"{fault}\n{string.Format(CultureInfo.InvariantCulture, GetText(SystemTextId.AccountsCopy), TextOf(date))}"
            : fault;
    }

    private static string TextOf(DateTime date) => date.ToLocalTime().ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    private void LoginWithAccounts(Request request, ORVLoginType? wanted)
    {
        bool canAsk = Accounts is not null && m_member.No == 0 && CommonDialogManager.IsValid;
        if (canAsk) LookAtAccounts(wanted, () => Login(request, wanted));
        else Login(request, wanted);
    }

    /// <summary>As often as it takes: the file may have been mended meanwhile.</summary>
    private void LookAtAccounts(ORVLoginType? wanted, Action next) => MainThread.RunOnPool(
        static () =>
        {
            AccountsTrouble? trouble = Accounts!.Look();
            bool canAskForPlayer = trouble is null && LocalAccounts.SharedFolder is null;
            return (Trouble: trouble, Players: canAskForPlayer ? Accounts.Players : []);
        },
        found =>
        {
            if (this == null) return;
            if (found.Trouble is null) LookForPlayer(wanted, found.Players, next);
            else AskAboutFile(found.Trouble, () => LookAtAccounts(wanted, next));
        },
        error =>
        {
            Log.Exception(error);
            next();
        });

    private void AskAboutFile(AccountsTrouble trouble, Action next) => Ask("LOCAL_ACCOUNTS_FILE", sheet =>
    {
        sheet.TitleText = GetText(SystemTextId.Check);
        sheet.BodyText = Describe(trouble);
        if (trouble.Fault is AccountsFault.Lost or AccountsFault.Damaged)
            sheet.AddButton(GetText(SystemTextId.AccountsBeginAnew), BeginAnew, false);
        sheet.AddButton(GetText(SystemTextId.Retry), Retry, true);
        if (trouble.CopyDate is not null) sheet.AddButton(GetText(SystemTextId.AccountsUseCopy), UseCopy, false);
    }).Subscribe(answer =>
    {
        try
        {
            if (answer == UseCopy) Accounts!.UseCopy();
            else if (answer == BeginAnew) Accounts!.BeginAnew();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException) { Log.Warning($"{trouble.File} stays as it is: {e.Message}"); }
        next();
    }).BindTo(this);

    private void LookForPlayer(ORVLoginType? wanted, IReadOnlyList<KnownPlayer> players, Action next)
    {
        bool mayBeLost = false;
        LocalMembers.Use(members => mayBeLost = members.MayHaveLost(wanted, players));
        if (players.Count == 0 || !mayBeLost) next();
        else AskForName(players, 0, memberNo =>
        {
            if (memberNo is { } known) LocalMembers.Use(members => members.Find(wanted, known));
            next();
        });
    }

    /// <summary>There is room for three buttons: of more than two players, one is named at a time.</summary>
    /// <param name="first">the number of the player who is named first</param>
    /// <param name="answer">gets null for a new player</param>
    private void AskForName(IReadOnlyList<KnownPlayer> players, int first, Action<long?> answer) => Ask("LOCAL_PLAYERS", sheet =>
    {
        sheet.TitleText = GetText(SystemTextId.Check);
        sheet.BodyText = GetText(SystemTextId.AccountsWhoIsIt);
        sheet.SetSign(Resources.Load<Sprite>("sprites/sign_question"));
        sheet.AddButton(GetText(SystemTextId.AccountsNobody), BeginAnew, false);
        if (players.Count > 2) sheet.AddButton(GetText(SystemTextId.AccountsOthers), ShowOthers, false);
        if (players.Count == 2) sheet.AddButton(players[1].Name, FirstName + 1, false);
        sheet.AddButton(players[first].Name, FirstName + first, false);
    }).Subscribe(chosen =>
    {
        if (chosen >= FirstName) answer(players[chosen - FirstName].MemberNo);
        else if (chosen == BeginAnew) answer(null);
        else AskForName(players, chosen == ShowOthers ? (first + 1) % players.Count : first, answer);
    }).BindTo(this);
}
