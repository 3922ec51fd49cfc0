/*
 * Turns an organiser's request into the terms that EntryRequests.Create stores, or refuses it.
 * Read first checks the organiser and the values that stand alone, then copies the accepted ones
 * into a new CompetitionRoom, and last runs the checks that need the finished start time.
 * Operators take a path of their own: they name an absolute start, have more lengths to choose
 * from, and skip the rank minimum, the delays and the limits on open competitions. The class
 * itself adds nothing to the store and takes no money.
 */
using common;
using message;
using packet;
using Servers.Game.Matching;
using Servers.Game.Requests;
using Vandrix;

namespace Servers.Game.Competitions;

/// <summary>Reads what an organiser wants. The request is refused when any of it is something that no screen offers.</summary>
internal sealed class CompetitionWish(Call call, CompetitionTerms terms)
{
    private const int PasswordDigits = 4, OpenOnesOfPlayer = 1;

    /// <returns>the terms of the competition, and its password</returns>
    public CompetitionRoom Read(ReqCreateCompetition request)
    {
        // A request without a room is refused here, so the checks below can read its fields.
        CompetitionRoom wish = Refuse.UnlessThere(request.room);
        bool isOfficial = call.Operations.IsOperator(call.Player.Id);
        MatchingRequests.RefuseInMaintenance(call);
        Refuse.Unless(!call.Operations.IsRestricted(call.Player.Id), Result.ERROR_COMPE_RESTRICT_USER);
        // The entry condition looks at mostBattleRank, whereas CheckRanks compares battleRank with
        // the limits of the competition.
        Refuse.Unless(
            isOfficial || (int)call.Player.User.mostBattleRank >= terms.LowestRank, Result.ERROR_COMPE_NOT_ENOUGH_RANK);
        Refuse.Unless(wish.distType is TeamDistributeType.DIST_RANDOM or TeamDistributeType.DIST_POSSIBLE_GUILD);
        Refuse.Unless(terms.Capacities.Contains(wish.capacity));
        Refuse.Unless((isOfficial ? terms.OperatorsLengths : terms.Lengths).Contains(wish.competitionTermMinutes));
        CheckRanks(wish);
        CheckPrizes(wish.rewardList);
        // A new object rather than the received one, so a field that is not copied here never
        // reaches the store. Whether it is official follows from the operator check, not from the
        // request. A player's start is counted from now: a delay of 30 minutes gives call.Now +
        // 1800.
        var read = new CompetitionRoom
        {
            name = ReadName(wish.name),
            password = ReadPassword(wish.password),
            distType = wish.distType,
            createUserId = call.Player.Id,
            sponsorUserName = call.Player.User.name,
            sponsorOsType = KyGameStatus.GetOsType(),
            isOfficial = isOfficial,
            isJoinHost = wish.isJoinHost,
            capacity = wish.capacity,
            competitionStartTime = isOfficial ? wish.competitionStartTime : call.Now + 60 * request.startAfterMinutes,
            competitionTermMinutes = wish.competitionTermMinutes,
            joinRank = wish.rankLimitLower,
            rankLimitLower = wish.rankLimitLower,
            rankLimitUpper = wish.rankLimitUpper,
            audienceUserLimit = terms.Watchers,
            regulationList = CustomRules.ReadOffered(call.Tables, request.regulationList, isForCompetition: true),
        };
        read.isNeedPassword = read.password.Length > 0;
        read.rewardList.AddRange(wish.rewardList);
        // An operator's start is an absolute time and could lie in the past. A player's start
        // comes from a delay, which CheckCalendar compares with the offered ones before the result
        // is returned.
        if (isOfficial) Refuse.Unless(read.competitionStartTime > call.Now, Result.ERROR_COMPE_START_DATE_PAST);
        else CheckCalendar(read, request.startAfterMinutes);
        CheckMaintenance(read);
        return read;
    }

    private string ReadName(string name)
    {
        // The word check takes the name by reference and may change it, so the cleaning has to
        // work on what it leaves behind.
        Refuse.Unless(call.Tables.BannedWords.CheckWord(ref name), Result.ERROR_INVALID_NAME);
        string clean = PlayerText.Clean(call, name, terms.NameLength);
        // Tested after the cleaning, because a name can become empty only there.
        Refuse.Unless(clean.Length > 0);
        return clean;
    }

    private static string ReadPassword(string password)
    {
        // Empty means that no password is needed. Otherwise it is compared as text, so 0042 is
        // accepted and 42 is not; digits of other scripts are refused too.
        Refuse.Unless(password.Length == 0 || (password.Length == PasswordDigits && password.All(char.IsAsciiDigit)));
        return password;
    }

    private void CheckRanks(CompetitionRoom wish)
    {
        // With the next check this keeps LowestRank <= lower <= upper <= HighestRank.
        Refuse.Unless(wish.rankLimitLower >= terms.LowestRank && wish.rankLimitUpper <= terms.HighestRank);
        Refuse.Unless(wish.rankLimitLower <= wish.rankLimitUpper);
        int own = (int)call.Player.User.battleRank;
        // An organiser who plays must fit the limits he sets; one who only watches is not bound by
        // them.
        Refuse.Unless(
            !wish.isJoinHost || (own >= wish.rankLimitLower && own <= wish.rankLimitUpper), Result.ERROR_COMPE_NOT_ENOUGH_RANK);
    }

    /// <summary>Those that every competition has cannot be left out.</summary>
    private void CheckPrizes(List<CompetitionReward> chosen)
    {
        List<KyMasterDataCompeRewardRecord> offered = call.Tables.CompetitionPrizes.recordList.FindAll(static row => row.IsAvailable());
        // A prize may be chosen once, whatever its reward index.
        Refuse.Unless(chosen.DistinctBy(static prize => prize.id).Count() == chosen.Count);
        // The choice must be an offered row, and its index must lead to a reward id above 0.
        Refuse.Unless(chosen.TrueForAll(prize => offered.Exists(row => row.id == prize.id
            && row.GetRewardIdByIndex(prize.rewardIndex) > 0)));
        Refuse.Unless(offered.TrueForAll(row => !row.IsFixSelection() || chosen.Exists(prize => prize.id == row.id)));
    }

    private void CheckCalendar(CompetitionRoom read, int delay)
    {
        Refuse.Unless(terms.Delays.Contains(delay));
        Refuse.Unless(
            call.Store.Competitions.CountOpenOf(call.Player.Id) < OpenOnesOfPlayer, Result.ERROR_COMPE_CREATE_CAPACITY_OVER_SELF);
        // The start counts here, not the delay, so this needs the time that Read has worked out.
        Refuse.Unless(
            call.Store.Competitions.CountFrom(read.competitionStartTime) < terms.OpenFromOneTime,
            Result.ERROR_COMPE_CREATE_CAPACITY_OVER_GAME);
    }

    /// <summary>It ends before a planned maintenance, or begins well after it.</summary>
    private void CheckMaintenance(CompetitionRoom read)
    {
        if (call.Operations.Planned is not { } planned) return;
        // The counting belongs to the competition: 30 minutes of battles with, say, 5 minutes of
        // counting give results 2100 seconds after the start. They may fall exactly on the start
        // of the maintenance, but a later competition must begin strictly after its end plus the
        // margin.
        int results = read.competitionStartTime + 60 * read.competitionTermMinutes + terms.CountingSeconds;
        Refuse.Unless(
            results <= planned.Start.ToUnixTimeSeconds()
                || read.competitionStartTime > planned.End.ToUnixTimeSeconds() + terms.MaintenanceMargin,
            Result.ERROR_COMPE_CREATE_FOR_MAINTENANCE);
    }
}
