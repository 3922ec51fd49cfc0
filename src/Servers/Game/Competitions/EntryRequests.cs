/*
 * Carries a competition's membership from its creation to its start: organisers create or dissolve
 * it, players join or withdraw. Each request makes its checks first and then changes the store,
 * since a refusal should leave no payment or member behind. Pushes to the halls are not sent at
 * once but queued on call.WhenStored. Create and Join share CheckPlaces and TeamFor, so an
 * organiser who plays is held to the same limits and placed by the same rule as anyone who joins.
 */
using common;
using message;
using packet;
using Servers.Game.Requests;
using Servers.Storage;

namespace Servers.Game.Competitions;

/// <summary>Holding competitions, and taking part in them, until they begin.</summary>
internal static class EntryRequests
{
    private const string Reason = "competition";
    private const int SearchIdLength = 8;

    /// <summary>Its prizes are paid for at once, with paid gems.</summary>
    public static ResCreateCompetition Create(Call call, ReqCreateCompetition request)
    {
        var terms = new CompetitionTerms(call);
        CompetitionRoom wish = new CompetitionWish(call, terms).Read(request);
        // The password is taken out before the terms go into the entry, so that they carry no
        // plain text. Only its hash is kept, and isNeedPassword still tells that there is one.
        string password = wish.password;
        wish.password = "";
        // Drawn again until no stored competition has the same code.
        do wish.searchId = Secret.NewCode(SearchIdLength);
        while (call.Store.Competitions.HasSearchId(wish.searchId));

        // Official competitions cost nothing. For the others Held records the amount that is taken
        // below.
        int cost = wish.isOfficial ? 0 : call.Tables.CompetitionPrizes.CostOf(wish.rewardList);
        // The id stays 0 until the store has added the entry, so whatever needs entry.Id must come
        // after that. Results is set in a second step because it builds on the entry's own End.
        var entry = new CompetitionEntry(0, wish) { Held = cost };
        entry = entry with
        {
            Results = entry.End + terms.CountingSeconds,
            Password = wish.isNeedPassword ? Secret.Hash(password) : null,
        };
        // Must come after Results is set, since the overlap test reads it, and before the payment.
        // An organiser who only watches uses up no place.
        if (wish.isJoinHost) CheckPlaces(call, terms, entry);
        call.TreasuryOf(call.Player, Reason).TakePaidMoney(cost);
        entry = call.Store.Competitions.Add(entry);
        // No member is stored yet, so both teams are empty when TeamFor counts them. An organiser
        // who only watches still gets a member row, with TEAM_NONE; that row lets him write in the
        // chat and invite others.
        CompetitionTeam team = wish.isJoinHost ? TeamFor(call, entry) : CompetitionTeam.TEAM_NONE;
        call.Store.CompetitionMembers.Put(new CompetitionMember(entry.Id, call.Player.Id, team, call.Now));
        CompetitionLife.Plan(call, entry);
        return new ResCreateCompetition
        {
            roomId = entry.Id,
            searchId = wish.searchId,
            team = team,
            moneyCharge = call.Player.User.moneyCharge,
            moneyFree = call.Player.User.moneyFree,
        };
    }

    public static ResJoinCompetition Join(Call call, ReqJoinCompetition request)
    {
        CompetitionEntry entry = CompetitionRecords.FindOpen(call, request.roomId);
        CompetitionMember? own = call.Store.CompetitionMembers.Find(entry.Id, call.Player.Id);
        // Who is a member already goes straight to the answer: the password, the blocks and the
        // start are not checked again, and he keeps his team. The organiser comes in this way too.
        if (own is null)
        {
            Admit(call, entry, request.password);
            // The team is chosen before the row is put, so the newcomer does not weigh in the team
            // sizes. TellMembers comes after it, so its counts include him.
            own = new CompetitionMember(entry.Id, call.Player.Id, TeamFor(call, entry), call.Now);
            call.Store.CompetitionMembers.Put(own);
            TellMembers(call, entry, own, PshMemberListUpdate.EventType.EVENT_TYPE_MEMBERIN);
            call.WhenStored.Add(() => call.Server.Halls.Enter(entry.Id, own.Account, own.Team));
        }
        return new ResJoinCompetition { room = CompetitionRecords.Room(call, entry), team = own.Team }
            .With(static answer => answer.memberList, CompetitionRecords.Members(call, entry))
            .With(
                static answer => answer.recentChatList,
                CompetitionTalkRequests.Latest(call, entry.Id, own.Team));
    }

    /// <summary>Only before the start. An organiser calls the competition off instead.</summary>
    public static ResJoinCancelCompetition Withdraw(Call call, ReqJoinCancelCompetition request)
    {
        CompetitionEntry entry = CompetitionRecords.FindOpen(call, request.roomId);
        Refuse.Unless(call.Now < entry.Start, Result.ERROR_COMPE_ALREADY_START);
        // A withdrawn organiser would leave the competition without the one player who may
        // dissolve it.
        Refuse.Unless(entry.Creator != call.Player.Id);
        // Withdrawing without being a member is answered like a success, so a repeated request
        // does no harm.
        if (call.Store.CompetitionMembers.Find(entry.Id, call.Player.Id) is not { } own) return new ResJoinCancelCompetition();
        // The member becomes a guest: his row and his invitation go, and his place in the hall is
        // entered again without a team. The removal must precede TellMembers, whose counts would
        // otherwise still include him; own keeps his old data for the push.
        call.Store.CompetitionMembers.Remove(entry.Id, own.Account);
        call.Store.CompetitionMembers.AddGuest(entry.Id, own.Account);
        call.Store.CompetitionInvitations.Remove(entry.Id, own.Account);
        TellMembers(call, entry, own, PshMemberListUpdate.EventType.EVENT_TYPE_MEMBEROUT);
        call.WhenStored.Add(() => call.Server.Halls.Enter(entry.Id, own.Account, CompetitionTeam.TEAM_NONE));
        return new ResJoinCancelCompetition();
    }

    public static ResDissolveCompetition Dissolve(Call call, ReqDissolveCompetition request)
    {
        CompetitionEntry entry = CompetitionRecords.FindOpen(call, request.roomId);
        Refuse.Unless(entry.Creator == call.Player.Id);
        Refuse.Unless(call.Now < entry.Start, Result.ERROR_COMPE_ALREADY_START);
        CompetitionLife.CallOff(call, entry, CompetitionOutcome.Dissolved);
        // The balances are read after CallOff, so they show whatever it has done to them.
        return new ResDissolveCompetition { moneyCharge = call.Player.User.moneyCharge, moneyFree = call.Player.User.moneyFree };
    }

    /// <summary>
    /// Decides whether a new player may come in. The order matters to the player, as the first
    /// check that fails names the error he sees.
    /// </summary>
    private static void Admit(Call call, CompetitionEntry entry, string password)
    {
        Refuse.Unless(call.Now < entry.Start, Result.ERROR_COMPE_ALREADY_START);
        CompetitionRequests.RefuseUnlessKnown(call, entry, password);
        Refuse.Unless(!call.Operations.IsRestricted(call.Player.Id), Result.ERROR_COMPE_RESTRICT_USER);
        // A block counts in both directions, with an error of its own for each.
        Refuse.Unless(!call.Store.Blocks.Has(call.Player.Id, entry.Creator), Result.ERROR_MATCHING_ROOM_CREATE_BY_BLOCK);
        Refuse.Unless(!call.Store.Blocks.Has(entry.Creator, call.Player.Id), Result.ERROR_MATCHING_ROOM_CREATE_BY_BLOCKED);
        int rank = (int)call.Player.User.battleRank;
        Refuse.Unless(rank >= entry.Terms.rankLimitLower && rank <= entry.Terms.rankLimitUpper, Result.ERROR_COMPE_NOT_ENOUGH_RANK);
        CheckPlaces(call, new CompetitionTerms(call), entry);
        CompetitionMembers members = call.Store.CompetitionMembers;
        // Only the two teams fill the capacity; members with TEAM_NONE do not count. With a
        // capacity of 20, a player still gets in when 19 have joined.
        int joined = members.Count(entry.Id, CompetitionTeam.TEAM_BLUE) + members.Count(entry.Id, CompetitionTeam.TEAM_RED);
        Refuse.Unless(joined < entry.Terms.capacity, Result.ERROR_COMPE_CAPACITY_OVER);
    }

    /// <summary>Nobody plays in too many competitions, or in two at one time.</summary>
    private static void CheckPlaces(Call call, CompetitionTerms terms, CompetitionEntry entry)
    {
        // The player's own competitions count only if he plays in them; those he just watches
        // neither use up a place nor overlap.
        List<CompetitionEntry> joined = call.Store.Competitions.OfPlayer(call.Player.Id).FindAll(
            other => other.Outcome == CompetitionOutcome.Open && (other.Creator != call.Player.Id || other.Terms.isJoinHost));
        Refuse.Unless(joined.Count < terms.JoinedAtOnce, Result.ERROR_COMPE_JOIN_CAPACITY_OVER);
        // The periods run from the start to the results, not just to the last battle. One that
        // starts at the very second of another's results does not overlap it.
        Refuse.Unless(!joined.Exists(entry.Overlaps), Result.ERROR_COMPE_PERIODS_OVERLAP);
    }

    /// <summary>
    /// The smaller team; of two equal ones chance decides. Where guilds stay together, it is the one in which most of the player's guild
    /// are, as long as it has a place.
    /// </summary>
    private static CompetitionTeam TeamFor(Call call, CompetitionEntry entry)
    {
        List<CompetitionMember> members = call.Store.CompetitionMembers.All(entry.Id);
        int blue = members.Count(static member => member.Team == CompetitionTeam.TEAM_BLUE);
        int red = members.Count(static member => member.Team == CompetitionTeam.TEAM_RED);
        if (entry.Terms.distType == TeamDistributeType.DIST_POSSIBLE_GUILD && CompetitionGuilds.TeamOf(call, members) is { } team)
        {
            // Half the capacity is the most that the guild rule may fill: with a capacity of 20, a
            // guild team of 10 is full and the player goes on to the rule of the smaller team.
            int size = team == CompetitionTeam.TEAM_BLUE ? blue : red;
            if (size < entry.Terms.capacity / 2) return team;
        }
        // With 3 blue and 4 red the player becomes blue. Chance is asked only when both are equal.
        bool isBlue = blue == red ? call.Server.Settings.Chance.Next(2) == 0 : blue < red;
        return isBlue ? CompetitionTeam.TEAM_BLUE : CompetitionTeam.TEAM_RED;
    }

    /// <summary>
    /// The sizes are counted now, not when the push goes out, so callers must have changed the
    /// member rows before. The member himself is left out of the push.
    /// </summary>
    private static void TellMembers(Call call, CompetitionEntry entry, CompetitionMember member, PshMemberListUpdate.EventType what)
    {
        var push = new PshMemberListUpdate
        {
            eventType = what,
            memberInfo = CompetitionRecords.Profile(call, member),
            blueMemberSize = call.Store.CompetitionMembers.Count(entry.Id, CompetitionTeam.TEAM_BLUE),
            redMemberSize = call.Store.CompetitionMembers.Count(entry.Id, CompetitionTeam.TEAM_RED),
        };
        call.WhenStored.Add(() => call.Server.Halls.Tell(entry.Id, push, exceptId: member.Account));
    }
}
