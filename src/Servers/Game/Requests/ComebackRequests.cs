/*
 * Rewards a returned player who enters another's code, and credits the caller's mission.
 * NoteReturn records the return at login, Answer accepts one code for it within a limited time,
 * and TellReward announces the present at the next home screen. They share three counters on the
 * returned player's account, while the day limits and the reward come from the one row that Terms
 * reads.
 */
using System.Globalization;
using message;
using packet;
using Servers.Storage;
using Vandrix;

namespace Servers.Game.Requests;

/// <summary>A player calls another back who has been away for long. Both get something, once for each return.</summary>
internal static class ComebackRequests
{
    private const string ReturnedAt = "returned at", AnsweredAt = "invitation answered at", IsUntold = "invitation reward untold";
    private const int SecondsPerDay = 24 * 60 * 60;

    /// <summary>It names the player and opens nothing, so the user id serves.</summary>
    public static ResIssueInviteCharacterCode IssueCode(Call call, ReqIssueInviteCharacterCode request) =>
        new() { characterCode = call.Player.Id.ToString(CultureInfo.InvariantCulture) };

    public static ResUrlSchemeStart Answer(Call call, ReqUrlSchemeStart request)
    {
        Account player = call.Player;
        // Text that is no number becomes null and gets the same error as an unknown id.
        Account? named = int.TryParse(request.characterCode, CultureInfo.InvariantCulture, out int id) ? call.Accounts.Find(id) : null;
        Account caller = Refuse.UnlessThere(named, Result.ERROR_INVITE_COMEBACK_INVLID_CODE);
        Refuse.Unless(caller.Id != player.Id, Result.ERROR_INVITE_COMEBACK_MY_CODE);
        long returnedAt = player.Counters[ReturnedAt];
        // The last second still counts: with param2 at 7, a code is taken up to 604800 seconds
        // after the return.
        Refuse.Unless(call.Now - returnedAt <= (long)Terms(call).param2 * SecondsPerDay, Result.ERROR_INVITE_COMEBACK_NOT_COVERD);
        // An earlier answer blocks another until a new return moves ReturnedAt past it.
        Refuse.Unless(player.Counters[AnsweredAt] < returnedAt, Result.ERROR_INVITE_COMEBACK_ALREADY_DISTRIBUTED);

        player.Counters[AnsweredAt] = call.Now;
        player.Counters[IsUntold] = 1;
        call.PresentsOf(player).Send((int)Terms(call).param3);
        call.MissionsOf(caller).Advance(MASTER_MISSION_ID.TYPE_SNS_INVITE, 1);
        return new ResUrlSchemeStart();
    }

    /// <summary>At a login, before its time is stored.</summary>
    public static void NoteReturn(Call call)
    {
        int lastLogin = call.Player.User.lastLogin;
        // A lastLogin of 0 means no login yet, so a new account is not taken for a returning one.
        // With param1 at 30, the absence must exceed 2592000 seconds.
        if (lastLogin > 0 && call.Now - lastLogin > (long)Terms(call).param1 * SecondsPerDay) call.Player.Counters[ReturnedAt] = call.Now;
    }

    /// <summary>The home shows the reward once.</summary>
    public static void TellReward(Call call, ResGetHighlight answer)
    {
        if (call.Player.Counters[IsUntold] == 0) return;
        call.Player.Counters[IsUntold] = 0;
        answer.comebackRewardIdList.Add((int)Terms(call).param3);
    }

    private static KyMasterDataAllRecord Terms(Call call) => call.Tables.Parameter(vdx_Param_All_ID.INVITE_COMEBACK_PARAM);
}
