/*
 * Takes a device from its serial to a ticket and on to a login. Authenticate and SignUp both find
 * the account through FindByDevice, which limits wrong guesses by origin, and both hand out a
 * ticket; SignUp first creates the account if there is none. LogIn then works on the player of the
 * call and brings the account up to date, in an order that depends on the time of the previous
 * login. The other requests report server state or link a save.
 */
using message;
using packet;
using Servers.Game.Seasons;
using Servers.Game.Social;
using Servers.Storage;

namespace Servers.Game.Requests;

/// <summary>The way into the game: authentication, sign-up, login.</summary>
internal static class LoginRequests
{
    private const int LongestSerial = 64;

    public static ResAuth Authenticate(Call call, ReqAuth request)
    {
        Refuse.Unless(request.protoVer == (int)ReqAuth.ProtocolVersion.VERSION, Result.ERROR_VERSION_PROTOCOL);
        var answer = new ResAuth
        {
            assetBundleServerUrl = call.Addresses.Content,
            webViewUrl = call.Addresses.Web,
        };
        // Without an account there is no ticket; the answer then only says whether the serial is
        // listed among the rescues.
        if (FindByDevice(call, request.sno) is { } account)
            (answer.isRegisterd, answer.userId, answer.ticket) = (true, account.Id, IssueTicket(call, account, request.deviceInfo));
        else answer.isSalvageAccount = call.Store.Rescues.Contains(request.sno);
        return answer;
    }

    public static ResCreateUser SignUp(Call call, ReqCreateUser request)
    {
        Account account = FindByDevice(call, request.sno) ?? Create(call, request);
        // The same wish again is one whose answer got lost. With another one the client starts anew, and finds its account.
        Refuse.Unless(account.User.name == request.name && account.User.iconNo == request.iconNo, Result.ERROR_DATA_MISMATCH);
        return new ResCreateUser { userId = account.Id, ticket = IssueTicket(call, account, request.deviceInfo) };
    }

    public static ResLogin LogIn(Call call, ReqLogin request)
    {
        Account player = call.Player;
        Refuse.Unless(request.userId == player.Id, Result.ERROR_AUTH);
        // Returns before anything on the account changes, so a try during maintenance does not
        // count as a login and the time away goes on.
        if (call.Operations.Maintenance)
            return new ResLogin { isMaintenance = true, assetBundleServerUrl = call.Addresses.Content };
        // A player who is not listed gets the default value, which also lifts a restriction stored
        // at an earlier login.
        player.User.restrictStatus = call.Operations.Restrictions.GetValueOrDefault(player.Id);
        ClockSetBack.Mend(player, call.Now);
        // This and WelcomeBack need the previous lastLogin. If it were overwritten first, no
        // absence would ever be noticed.
        ComebackRequests.NoteReturn(call);
        call.PresentsOf(player).WelcomeBack(player.User.lastLogin);
        player.User.lastLogin = call.Now;
        // Made once, at the first login that finds it empty, and kept from then on.
        if (player.User.inquiryCode.Length == 0) player.User.inquiryCode = Secret.NewCode(Account.InquiryCodeLength);
        new RankPoints(call, player).EnterSeason();
        Battles.Penalties.SettleLate(call);
        player.LinkSave(request.saveConnectAccountType);
        PeopleRequests.Register(call, player);

        // A program that has just started counts its requests from 1 again, and is in no room or queue.
        call.Store.Answers.Forget(player.Id);
        call.KeepsAnswer = false;
        // Only queued here; the player is not removed from rooms while LogIn itself runs.
        call.WhenStored.Add(() => call.Server.Rooms.Evict(player.Id));
        structure.User user = player.OwnUser().With(static own => own.guildList, Guilds.GuildRecords.OfPlayer(call));
        return new ResLogin
        {
            user = user,
            assetBundleServerUrl = call.Addresses.Content,
            innerAccountType = call.Operations.IsOperator(player.Id)
                ? common.InnerAccountType.INNER_ACCOUNT_TYPE_OPERATION
                : common.InnerAccountType.INNER_ACCOUNT_TYPE_NONE,
            twitter_screen_name = call.Store.OutsideAccounts.Of(player.Id, OutsideAccounts.Twitter) ?? "",
        };
    }

    public static ResChangeSaveDataConnectStatus LinkSave(Call call, ReqChangeSaveDataConnectStatus request)
    {
        call.Player.LinkSave(request.saveConnectAccountType);
        return new ResChangeSaveDataConnectStatus();
    }

    /// <summary>Trial battles ask without a login.</summary>
    public static ResGetServerStatus GetServerStatus(Call call, ReqGetServerStatus request) =>
        new() { isMaintenance = call.Operations.Maintenance };

    public static ResEmergencyMessage GetEmergencyMessage(Call call, ReqEmergencyMessage request) =>
        call.Operations.Emergency is { } message
            ? new() { id = message.Id, subject = message.Subject, contents = message.Contents, repeat = message.Repeat }
            : new();

    public static ResGetManifestCrc GetManifestCrc(Call call, ReqGetManifestCrc request) =>
        new() { manifestCrc = call.Server.Content.ManifestCrc };

    /// <summary>
    /// A device's number opens its account. One that opens none counts as a wrong guess of its address, also when the device is new. What a player
    /// has guessed elsewhere does not keep him from coming back.
    /// </summary>
    public static Account? FindByDevice(Call call, string sno)
    {
        // A malformed serial is refused first, so it is neither looked up nor counted as a wrong
        // guess.
        CheckSerial(sno);
        // Asked before the lookup, so an origin with too many wrong guesses is refused even with a
        // serial that exists.
        Refuse.Unless(call.Server.Guesses.MayTry(0, call.Origin), Result.ERROR_LIMITOVER);
        Account? owner = call.Accounts.FindBySerial(sno);
        if (owner is null) call.Server.Guesses.NoteWrong(0, call.Origin);
        return owner;
    }

    /// <summary>
    /// Allows 1 to 64 printable ASCII characters, from '!' to '~'. A space, a control character or
    /// a letter outside ASCII is refused.
    /// </summary>
    public static void CheckSerial(string sno) =>
        Refuse.Unless(sno.Length is > 0 and <= LongestSerial && sno.All(static c => c is > ' ' and <= '~'), Result.ERROR_AUTH);

    /// <summary>
    /// Called by SignUp once FindByDevice has found nothing, which has also checked the serial.
    /// Everything that can refuse the name, icon or origin comes before Accounts.Add, so no account
    /// is made for a refused wish.
    /// </summary>
    private static Account Create(Call call, ReqCreateUser request)
    {
        ProfileRequests.CheckName(call.Tables, request.name);
        Refuse.Unless(Starter.Icons(call.Tables).Contains(request.iconNo));
        // Taken after the name and icon have passed, so a mistyped name uses up none of the
        // origin's allowance. A call without an origin is not limited here.
        Refuse.Unless(call.Origin is not { } origin || call.Server.Allowances.Accounts.TryTake(origin), Result.ERROR_LIMITOVER);
        Account account = call.Accounts.Add(
            request.sno, new structure.User { name = request.name, iconNo = request.iconNo, region = request.region });
        call.Store.Rescues.End(request.sno);
        account.LinkSave(request.saveConnectAccountType);
        Starter.Equip(call.Tables, account, call.TreasuryOf(account, "start"));
        if (!call.Server.Settings.HasTutorial) Starter.WaiveTutorial(account);
        if (call.Server.Settings.HasVeterans) Starter.Promote(call.Tables, account.User);
        // The normal reward of the first row in the level table goes to the present box, so a new
        // player starts with a present.
        call.PresentsOf(account).Send(call.Tables.Levels.recordList[0].reward_id_normal);
        if (call.Server.Settings.IsCrowded) new Crowds.Crowd(call, account).Gather();
        return account;
    }

    /// <summary>
    /// The ticket gets a fixed end in seconds: with a life of one hour, one issued at 1000 ends at
    /// 4600. Fractions of a second are cut off.
    /// </summary>
    private static string IssueTicket(Call call, Account account, string deviceId) =>
        call.Store.Tickets.Issue(account.Id, deviceId, call.Now + (long)call.Server.Settings.TicketLife.TotalSeconds);
}
