/*
 * Carries out what a player asks of a single lounge. He first reserves, which makes the checks for
 * admission and keeps a place for a short time; joining then asks only for that place. What only
 * the host may do passes through OwnLounge, and so through Place and Find, before anything
 * changes. A refusal is an exception thrown by RefuseUnless, so checks have to stand before the
 * changes they guard. The Lounge itself tells the other guests.
 */
using common;
using lobbymessage;
using lobbypacket;
using Network.WebSocket;
using Servers.Game;
using Servers.Game.Guilds;
using Servers.Game.Seasons;
using static lobbypacket.Result;
using static Servers.Game.Handler;

namespace Servers.Lobby;

/// <summary>
/// What players ask of the lounge that they are in, or want to be in. None of it is stored, so it takes effect at once.
/// </summary>
internal static class LoungeRequests
{
    private const int PasswordLength = 4;

    /// <summary>
    /// Ties each request type to its answer type and method; a new request needs an entry here as
    /// well as a method.
    /// </summary>
    public static readonly Handler[] All =
    [
        ForPlayers<ReqReserveChatRoom, ResReserveChatRoom>(Reserve),
        ForPlayers<ReqJoinChatRoom, ResJoinChatRoom>(Join),
        ForPlayers<ReqLeaveChatRoom, ResLeaveChatRoom>(Leave),
        ForPlayers<ReqKickChatRoom, ResKickChatRoom>(Kick),
        ForPlayers<ReqTransferHostChatRoom, ResTransferHostChatRoom>(MakeHost),
        ForPlayers<ReqChangePasswordChatRoom, ResChangePasswordChatRoom>(ChangePassword),
        ForPlayers<ReqBGMSelectChatRoom, ResBGMSelectChatRoom>(ChangeMusic),
    ];

    /// <summary>Ends a request with a code of the lobby's own.</summary>
    public static void RefuseUnless(bool isAllowed, Result code)
    {
        // The code after a call can rely on the condition, but the compiler does not know this,
        // hence the null-forgiving marks that follow such calls.
        if (!isAllowed) throw new LobbyResultException(code);
    }

    /// <summary>The lounge that the player is in, which has to be the one that he means.</summary>
    public static (Lounge Lounge, Guest Guest) Place(Call call, long loungeId)
    {
        Lounge lounge = Find(call, loungeId);
        Guest? guest = lounge.Find(call.Player.Id);
        // A player who has only reserved, or has stepped out, is refused like one without a place.
        RefuseUnless(guest is { IsPresent: true }, ERROR_CHATROOM_NOT_JOIN);
        return (lounge, guest!);
    }

    /// <summary>
    /// Either nothing or exactly four ASCII digits: "0420" passes, while "420", "04201" and "12a4"
    /// do not. Opening a lounge uses the same rule.
    /// </summary>
    public static bool IsPassword(string text) =>
        text.Length == 0 || (text.Length == PasswordLength && text.All(char.IsAsciiDigit));

    public static bool IsLoungeMusic(Call call, int bgmId) => call.Tables.Music.recordList.Exists(row => row.id == bgmId && row.use_lounge);

    /// <summary>Who has a place there needs neither a password nor a free one.</summary>
    private static ResReserveChatRoom Reserve(Call call, ReqReserveChatRoom request)
    {
        // Maintenance is looked at here and not in Join, so a player whose place is already kept
        // can still arrive.
        RefuseUnless(!call.Operations.Maintenance, ERROR_UNDER_MAINTENANCE);
        Lounge lounge = Find(call, request.roomId);
        int userId = call.Player.Id;
        // Stands before the look for a place, so a ban or the host's block also stops a guest who
        // wants to come back.
        RefuseUnless(!lounge.IsBanned(userId) && !call.Store.Blocks.Has(lounge.HostId, userId), ERROR_CHATROOM_PERMISSION);
        if (lounge.Find(userId) is null)
        {
            bool isLocked = lounge.Password.Length > 0
                && !LoungeListRequests.InvitationsFor(call).Any(invitation => invitation.LoungeId == lounge.Id);
            if (isLocked)
            {
                // Reached only by a player without a place or an invitation to a locked lounge.
                // Whether he may guess is settled before the password is compared, and the outcome
                // of the comparison goes through Guess.
                RefuseUnless(call.MayGuess, ERROR_CHATROOM_TOO_SEND_CHAT);
                RefuseUnless(call.Guess(lounge.Password == request.password), ERROR_CHATROOM_INCORRECT_PASSWORD);
            }
            // Comes after the password, so a wrong one is answered as such even when the lounge is
            // full.
            RefuseUnless(
                !lounge.IsFull, lounge.IsPublic ? ERROR_CHATROOM_PUBLICROOM_CAPACITY_OVER : ERROR_CHATROOM_MEMBER_CAPACITY_OVER);
        }
        // Only after all checks, so that a refused player keeps the place he has elsewhere.
        call.Server.Lounges.LeaveOthers(userId, lounge, LobbyPlayerStatusReason.LOBBY_PLAYER_STATUS_REASON_MOVE_OTHER_LOUNGE);
        // Changes nothing for a guest who is present. One who is away gets a new time limit and a
        // fresh profile, but keeps his player index.
        lounge.Reserve(PlayerOf(call), Lounges.SecondsToArrive);
        return new ResReserveChatRoom();
    }

    private static ResJoinChatRoom Join(Call call, ReqJoinChatRoom request)
    {
        Lounge lounge = Find(call, request.roomId);
        Guest? guest = lounge.Find(call.Player.Id);
        RefuseUnless(guest is not null, ERROR_CHATROOM_NOT_RESERVED);
        // Neither password nor ban is checked again, since the place proves admission and a kick
        // takes it away. The predicate drops recent chat lines by speakers whom the player blocks.
        return lounge.Join(guest!, speaker => call.Store.Blocks.Has(guest!.UserId, speaker));
    }

    /// <summary>For a battle the place is kept. Who is not there any more has left already.</summary>
    private static ResLeaveChatRoom Leave(Call call, ReqLeaveChatRoom request)
    {
        if (call.Server.Lounges.Find(request.roomId) is { } lounge && lounge.Find(call.Player.Id) is { } guest)
        {
            if (request.reason == LobbyPlayerStatusReason.LOBBY_PLAYER_STATUS_REASON_MOVE_BATTLE)
                Lounges.SeeOff(lounge, guest);
            else lounge.Leave(guest, request.reason);
        }
        return new ResLeaveChatRoom();
    }

    private static ResKickChatRoom Kick(Call call, ReqKickChatRoom request)
    {
        Lounge lounge = OwnLounge(call, request.roomId);
        // Lounge.Kick chooses no new host, so a host who kicked himself would go on being named as
        // host after he had gone.
        RefuseUnless(request.kickUserId != call.Player.Id, ERROR_CHATROOM_PERMISSION);
        // A guest who has left in the meantime is no error, but he is not banned either, since the
        // ban is set in Lounge.Kick.
        if (lounge.Find(request.kickUserId) is { } guest) lounge.Kick(guest);
        return new ResKickChatRoom { stageInfo = lounge.StageInfo, hostUserId = lounge.HostId, roomName = lounge.Plan.Name };
    }

    private static ResTransferHostChatRoom MakeHost(Call call, ReqTransferHostChatRoom request)
    {
        Lounge lounge = OwnLounge(call, request.roomId);
        // The next host has to be present; with one who is away, Lounge would soon start looking
        // for another.
        RefuseUnless(lounge.Find(request.nextHostUserId) is { IsPresent: true }, ERROR_CHATROOM_TRANSFER_TARGET_NONE);
        lounge.MakeHost(request.nextHostUserId);
        return new ResTransferHostChatRoom();
    }

    private static ResChangePasswordChatRoom ChangePassword(Call call, ReqChangePasswordChatRoom request)
    {
        Lounge lounge = OwnLounge(call, request.roomId);
        RefuseUnless(IsPassword(request.newPassword), ERROR_BAD_PARAMERTER);
        // This also ends all invitations to the lounge, so whoever held one needs the new
        // password. Guests inside keep their places.
        lounge.ChangePassword(request.newPassword);
        return new ResChangePasswordChatRoom();
    }

    private static ResBGMSelectChatRoom ChangeMusic(Call call, ReqBGMSelectChatRoom request)
    {
        Lounge lounge = OwnLounge(call, request.roomId);
        RefuseUnless(IsLoungeMusic(call, request.newBgmId), ERROR_BAD_PARAMERTER);
        lounge.ChangeMusic(request.newBgmId);
        return new ResBGMSelectChatRoom();
    }

    private static Lounge Find(Call call, long id)
    {
        Lounge? lounge = call.Server.Lounges.Find(id);
        RefuseUnless(lounge is not null, ERROR_CHATROOM_NOT_FOUND);
        return lounge!;
    }

    private static Lounge OwnLounge(Call call, long id)
    {
        // Place comes first, so a host who has stepped out is told that he has not joined, not
        // that he lacks permission.
        Lounge lounge = Place(call, id).Lounge;
        RefuseUnless(lounge.HostId == call.Player.Id, ERROR_CHATROOM_PERMISSION);
        return lounge;
    }

    /// <summary>
    /// A snapshot taken when the place is reserved: a later change of name or hero does not reach
    /// the lounge through it. Status and player index are left for Lounge.Reserve to fill in.
    /// </summary>
    private static LobbyPlayer PlayerOf(Call call)
    {
        structure.User user = call.Player.User;
        // Falls back to the first hero if the main one is not found; a player without heroes would
        // make First throw.
        structure.HeroInfo hero = call.Player.Heroes.Find(user.mainHeroId) ?? call.Player.Heroes.All().First();
        // Season 0 stands for none open, and a player without a place in the ranking gets rank 0.
        int season = SeasonCalendar.Open(call)?.season.id ?? 0;
        var player = new LobbyPlayer
        {
            userId = user.userId,
            name = user.name,
            heroId = hero.heroId,
            costumeNo = hero.costumeNo,
            iconNo = user.iconNo,
            battleRank = (BattleRank)user.battleRank,
            guildShortName = call.Store.Guilds.Find(new Memberships(call).MainOf(user.userId))?.ShortName ?? "",
            currentSeasonRank = PlayerRankings.OfSeason(call.Store, season).Find(user.userId)?.Place ?? 0,
            level = user.level,
            exp = user.exp,
        };
        player.heroMedalList.AddRange(hero.medalList.Select(static medal => new LobbyHeroMedalInfo
        {
            heroId = medal.heroId,
            costumeNo = medal.costumeNo,
            medalIndex = medal.medalIndex,
            medalColor = (LobbyHeroMedalInfo.Color)medal.medalColor,
            medalId = medal.medalId,
        }));
        return player;
    }
}
