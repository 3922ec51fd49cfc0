/*
 * Answers players who look for competitions, open a competition's room or edit its comment. A
 * locked room is reached in two requests: CheckPassword notes the player as a guest, and GetInfo
 * later lets guests in without asking again. Storage is read and changed directly, while changes
 * to the hall, which lives in memory, are put on WhenStored. Checks end a request through Refuse,
 * so they stand before the changes they guard.
 */
using common;
using message;
using packet;
using Servers.Game.Requests;
using Servers.Storage;
using Vandrix;

namespace Servers.Game.Competitions;

/// <summary>Finding competitions, and looking into them.</summary>
internal static class CompetitionRequests
{
    /// <summary>The player's own ones first: the rest is as much as screens keep.</summary>
    public static ResGetCompetitionList GetList(Call call, ReqGetCompetitionList request)
    {
        // Runs before the queries below, so that whatever it stores can already be in this answer.
        if (call.Server.Settings.HoldsCups) OfficialCups.Announce(call);
        List<CompetitionEntry> own = call.Store.Competitions.OfPlayer(call.Player.Id).FindAll(static entry => IsListed(entry.Outcome));
        // The limit goes to the store before the player's own are dropped: with a limit of 50 and
        // 3 own ones among the results, 47 others remain. Without the filter those 3 would be
        // listed twice.
        IEnumerable<CompetitionEntry> others = call.Store.Competitions.Present(call.Now, new CompetitionTerms(call).Listed)
            .Where(entry => !own.Exists(known => known.Id == entry.Id));
        return new ResGetCompetitionList { maintenanceData = PlannedMaintenance(call) }
            .With(static answer => answer.competitionRoomList, own.Concat(others).Select(entry => CompetitionRecords.Room(call, entry)));
    }

    public static ResSearchCompetition Search(Call call, ReqSearchCompetition request)
    {
        // A blank search gets an empty answer without a query.
        if (string.IsNullOrWhiteSpace(request.searchStr)) return new ResSearchCompetition();
        return new ResSearchCompetition().With(
            static answer => answer.competitionRoomList,
            call.Store.Competitions.Search(request.searchStr, new CompetitionTerms(call).Listed)
                .Select(entry => CompetitionRecords.Room(call, entry)));
    }

    /// <summary>Those whose result the player has not seen.</summary>
    public static ResGetJoinCompetition GetJoined(Call call, ReqGetJoinCompetition request) => new ResGetJoinCompetition().With(
        static answer => answer.joinRoomList,
        call.Store.Competitions.OfPlayer(call.Player.Id)
            .Where(static entry => IsListed(entry.Outcome))
            .Select(entry => CompetitionRecords.Room(call, entry))
            .Where(static room => room.userStatus != CompeUserStatus.STATUS_REWARD_RECEIVED));

    /// <summary>Whoever knows the password may look in again.</summary>
    public static ResCheckCompetitionPassword CheckPassword(Call call, ReqCheckCompetitionPassword request)
    {
        CompetitionEntry entry = CompetitionRecords.FindOpen(call, request.roomId);
        // Must precede AddGuest, because being a guest is what opens the room from then on.
        RefuseUnlessKnown(call, entry, request.password);
        call.Store.CompetitionMembers.AddGuest(entry.Id, call.Player.Id);
        return new ResCheckCompetitionPassword();
    }

    /// <summary>
    /// The room opens with it: from now on the player is told what happens there. Once a competition has begun, only its members are
    /// let in. One that was called off still answers its organiser, who learns of the gems that have come back.
    /// </summary>
    public static ResGetCompetitionInfo GetInfo(Call call, ReqGetCompetitionInfo request)
    {
        // Check may call the competition off on the spot and returns the changed entry; the tests
        // below have to see that outcome, not the one first loaded.
        CompetitionEntry entry = CompetitionLife.Check(call, CompetitionRecords.Find(call, request.roomId));
        CompetitionMember? own = call.Store.CompetitionMembers.Find(entry.Id, call.Player.Id);
        Refuse.Unless(
            entry.Outcome != CompetitionOutcome.Dissolved || entry.Creator == call.Player.Id, Result.ERROR_COMPE_ALREADY_DISSOLVE);
        Refuse.Unless(own is not null || entry.StateAt(call.Now) == CompetitionState.STATE_RECRUIT, Result.ERROR_COMPE_ALREADY_START);
        // No password is passed on here, so a stranger to a locked room gets in by being noted as
        // a guest beforehand.
        Refuse.Unless(own is not null || MayLookIn(call, entry), Result.ERROR_COMPE_INCORRECT_PASSWORD);

        // An organiser learns here that too few have come, and asks for no result.
        if (entry.Outcome == CompetitionOutcome.Void && entry.Creator == call.Player.Id && own is not null)
            call.Store.CompetitionMembers.Put(own with { HasSeenResult = true });

        int listed = new CompetitionTerms(call).Listed;
        // One value picks both the old messages in the answer and the later pushes, so the two
        // agree. A visitor who is no member gets TEAM_NONE and reads only what is meant for
        // everybody.
        CompetitionTeam reads = CompetitionRecords.ReadBy(entry, own);
        call.WhenStored.Add(() => call.Server.Halls.Enter(entry.Id, call.Player.Id, reads));
        var answer = new ResGetCompetitionInfo
        {
            room = CompetitionRecords.Room(call, entry),
            regulationList = entry.Terms.regulationList,
            moneyCharge = call.Player.User.moneyCharge,
            moneyFree = call.Player.User.moneyFree,
            playerScore = own is null ? null : new CompePlayerScoreInfo { userId = own.Account, score = own.Points },
        };
        // Both guilds are set together when the competition begins, or neither is. If 3 of 5 blue
        // members share a main guild but red has no such majority, both stay unset.
        if (request.isNeedGuildInfo && entry is { BlueGuild: > 0, RedGuild: > 0 })
        {
            answer.blueTeamGuild = CompetitionRecords.Guild(call, entry.BlueGuild);
            answer.redTeamGuild = CompetitionRecords.Guild(call, entry.RedGuild);
        }
        return answer
            .With(static answer => answer.memberList, CompetitionRecords.Members(call, entry))
            .With(static answer => answer.recentChatList, CompetitionTalkRequests.Latest(call, entry.Id, reads))
            .With(static answer => answer.battleLogList, call.Store.CompetitionNews.Battles(entry.Id, listed))
            .With(static answer => answer.missionList, new CompetitionAwards(call, entry).MissionsOf(own));
    }

    /// <summary>Its number stands nowhere in the request: a player has one room open at most.</summary>
    public static ResLeaveCompetitionRoom LeaveRoom(Call call, ReqLeaveCompetitionRoom request)
    {
        // Does nothing if the player has no room open.
        call.WhenStored.Add(() => call.Server.Halls.Leave(call.Player.Id));
        return new ResLeaveCompetitionRoom();
    }

    public static ResInsertCompeComment SetFirstComment(Call call, ReqInsertCompeComment request)
    {
        // Stores the comment as ChangeComment does, but tells nobody in the room.
        SetComment(call, request.compeRoomId, request.comment);
        return new ResInsertCompeComment();
    }

    public static ResEditCompetitionComment ChangeComment(Call call, ReqEditCompetitionComment request)
    {
        CompetitionEntry entry = SetComment(call, request.roomId, request.comment);
        // Takes the text from the entry, as cleaned and stored, not from the request.
        var push = new PshCompeCommentUpdate { comment = entry.Terms.comment };
        call.WhenStored.Add(() => call.Server.Halls.Tell(entry.Id, push, exceptId: call.Player.Id));
        return new ResEditCompetitionComment();
    }

    /// <summary>Without a password, to those who have been asked for it, and to who can say it now.</summary>
    public static bool MayLookIn(Call call, CompetitionEntry entry, string password = "") =>
        entry.Password is null || call.Store.CompetitionMembers.IsGuest(entry.Id, call.Player.Id) || IsPassword(entry, password);

    /// <summary>Four digits cannot be found by trying.</summary>
    public static void RefuseUnlessKnown(Call call, CompetitionEntry entry, string password)
    {
        // Guests and rooms without a password pass here, before any guess is spent.
        if (MayLookIn(call, entry)) return;
        // Asked before the comparison: once no guesses are left, even the right password is
        // refused.
        Refuse.Unless(call.MayGuess, Result.ERROR_LIMITOVER);
        Refuse.Unless(call.Guess(IsPassword(entry, password)), Result.ERROR_COMPE_INCORRECT_PASSWORD);
    }

    /// <summary>
    /// The entry keeps a hash, so the given text is hashed before comparing. Without a password any
    /// text passes.
    /// </summary>
    private static bool IsPassword(CompetitionEntry entry, string password) =>
        entry.Password is null || entry.Password.SequenceEqual(Secret.Hash(password));

    /// <summary>
    /// Dissolved and Maintenance drop out of the lists. Void stays, so that members still find a
    /// competition that did not take place.
    /// </summary>
    private static bool IsListed(CompetitionOutcome outcome) =>
        outcome is CompetitionOutcome.Open or CompetitionOutcome.Finished or CompetitionOutcome.Void;

    private static CompetitionEntry SetComment(Call call, int id, string comment)
    {
        // Find rather than FindOpen: the organiser may still edit the comment after the
        // competition has ended, until it is removed.
        CompetitionEntry entry = CompetitionRecords.Find(call, id);
        Refuse.Unless(entry.Creator == call.Player.Id, Result.ERROR_COMPE_COMMENT_INSERT);
        // Changes the loaded entry's terms in place, hence the organiser check above and the
        // Change below that stores it.
        entry.Terms.comment = PlayerText.Clean(call, comment, new CompetitionTerms(call).CommentLength, mayHaveLines: true);
        call.Store.Competitions.Change(entry);
        return entry;
    }

    /// <summary>
    /// None when no maintenance is planned. Times are in seconds since 1970.
    /// </summary>
    private static structure.MaintenanceData? PlannedMaintenance(Call call) => call.Operations.Planned is { } planned
        ? new()
        {
            maintenanceStartTime = (int)planned.Start.ToUnixTimeSeconds(),
            maintenanceEndTime = (int)planned.End.ToUnixTimeSeconds(),
            maintenanceFlg = 1,
        }
        : null;
}
