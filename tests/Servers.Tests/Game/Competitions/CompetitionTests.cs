/*
 * Checks what surrounds the battles of a competition: paying, searching, joining, chat,
 * invitations, dissolving and the rights of operators. The tests start from the organiser's Wish,
 * whose answer gives the room id that later requests need, and other clients then act on that
 * room. AssertRefused expects one exact error code. Chat is pushed only when the clock moves on,
 * so Pass stands between sending and checking. Having a room open and having joined it are
 * separate states: the first decides who hears pushes, the second who has a place.
 */
using common;
using message;
using Servers.Storage;
using static packet.Result;

namespace Servers.Tests;

/// <summary>Holding competitions, finding them and taking part.</summary>
public sealed class CompetitionTests : CompetitionFixture
{
    [Test]
    public void A_competition_is_paid_for_once_and_found()
    {
        ReqCreateCompetition wish = Wish(password: "1234");
        ResCreateCompetition held = Organiser.Ask(wish, requestId: 50);
        Assert.That(held.moneyCharge, Is.EqualTo(Gems - Cost));
        // The same request id marks a repetition, so the first room comes back and the price is
        // not taken again.
        Assert.That(Organiser.Ask(wish, requestId: 50).roomId, Is.EqualTo(held.roomId), "a request that is sent again");
        Assert.That(Organiser.User().moneyCharge, Is.EqualTo(Gems - Cost));

        TestClient tam = Entrant("Tam");
        CompetitionRoom listed = tam.Ask(new ReqGetCompetitionList()).competitionRoomList.Single();
        Assert.That(
            (listed.roomId, listed.name, listed.password, listed.isNeedPassword, listed.isJoined, listed.competitionState),
            Is.EqualTo((held.roomId, "Evening cup", "", true, false, CompetitionState.STATE_RECRUIT)));
        // The search takes the search id or any part of the name, whatever its case: "ing c" lies
        // in the middle of "Evening cup".
        foreach (string text in new[] { held.searchId, "EVENING", "ing c" })
            Assert.That(tam.Ask(new ReqSearchCompetition { searchStr = text }).competitionRoomList, Has.Count.EqualTo(1), text);
        Assert.That(tam.Ask(new ReqSearchCompetition { searchStr = "morning" }).competitionRoomList, Is.Empty);
    }

    /// <summary>
    /// Each case spoils a new and otherwise good wish, so the error can only come from that change.
    /// The rank case sets two fields, as it is the host's own joining that the lower limit of 6
    /// must stop.
    /// </summary>
    [Test]
    public void Impossible_wishes_are_refused_and_cost_nothing()
    {
        (Action<ReqCreateCompetition> Spoil, packet.Result Code)[] cases =
        [
            (static wish => wish.startAfterMinutes = 7, ERROR_BAD_PARAMERTER),
            (static wish => wish.room!.capacity = 13, ERROR_BAD_PARAMERTER),
            (static wish => wish.room!.competitionTermMinutes = 180, ERROR_BAD_PARAMERTER),
            (static wish => wish.room!.password = "12a4", ERROR_BAD_PARAMERTER),
            (static wish => wish.room!.name = "   ", ERROR_INVALID_NAME),
            (static wish => wish.room!.rewardList.RemoveAt(0), ERROR_BAD_PARAMERTER),
            (static wish => wish.room!.rewardList.Add(wish.room.rewardList[2]), ERROR_BAD_PARAMERTER),
            (static wish => wish.room!.rewardList[0].rewardIndex = 9, ERROR_BAD_PARAMERTER),
            (static wish => wish.room!.rankLimitUpper = 2, ERROR_BAD_PARAMERTER),
            (static wish => (wish.room!.isJoinHost, wish.room.rankLimitLower) = (true, 6), ERROR_COMPE_NOT_ENOUGH_RANK),
            (static wish => wish.regulationList!.regulations.Add(
                new BattleRegulation { type = BattleRegulation.RegulationType.SYSTEM_BOT, enabled = true, valueBool = true }), ERROR_BAD_PARAMERTER),
        ];
        foreach ((Action<ReqCreateCompetition> spoil, packet.Result code) in cases)
        {
            ReqCreateCompetition wish = Wish();
            spoil(wish);
            AssertRefused(Organiser, wish, code);
        }
        Assert.That(Organiser.User().moneyCharge, Is.EqualTo(Gems));
        // Unlike the organiser, this entrant has not been given gems. The good wish after it
        // passes, which shows that the refusals left nothing behind; a second is refused while the
        // first competition stands.
        AssertRefused(Entrant("Poor"), Wish(), ERROR_MONEY_INSUFFICIENT);
        Organiser.Ask(Wish());
        AssertRefused(Organiser, Wish(), ERROR_COMPE_CREATE_CAPACITY_OVER_SELF);
    }

    [Test]
    public void Password_rank_and_places_keep_players_out()
    {
        int room = Organiser.Ask(Wish(password: "1234")).roomId;
        TestClient tam = Entrant("Tam");
        AssertRefused(tam, new ReqGetCompetitionInfo { roomId = room }, ERROR_COMPE_INCORRECT_PASSWORD);
        AssertRefused(tam, new ReqJoinCompetition { roomId = room }, ERROR_COMPE_INCORRECT_PASSWORD);
        AssertRefused(tam, new ReqCheckCompetitionPassword { roomId = room, password = "4321" }, ERROR_COMPE_INCORRECT_PASSWORD);
        // The right password is remembered for this player: the info and the join below carry none
        // and still succeed. Checking it does not yet join him, hence isJoined is false.
        tam.Ask(new ReqCheckCompetitionPassword { roomId = room, password = "1234" });
        Assert.That(tam.Ask(new ReqGetCompetitionInfo { roomId = room }).room!.isJoined, Is.False);
        Assert.That(tam.Ask(new ReqJoinCompetition { roomId = room }).team, Is.AnyOf(CompetitionTeam.TEAM_BLUE, CompetitionTeam.TEAM_RED));

        // A new account has too low a rank for the room, and the right password does not help it.
        TestClient beginner = Player("Beginner");
        AssertRefused(beginner, new ReqJoinCompetition { roomId = room, password = "1234" }, ERROR_COMPE_NOT_ENOUGH_RANK);
        TestClient rival = Entrant("Rival");
        // The rival must pay for a room of his own. It runs at the same time as the one Tam has
        // joined, so Tam is refused there.
        Grant(rival, static account => account.User.moneyCharge = Gems);
        int other = rival.Ask(Wish()).roomId;
        AssertRefused(tam, new ReqJoinCompetition { roomId = other }, ERROR_COMPE_PERIODS_OVERLAP);
        AssertRefused(tam, new ReqJoinCompetition { roomId = 99 }, ERROR_COMPE_ROOM_NOT_FOUND);
        // Tam and eleven guests make 12 players and fill the room, so the next is refused even
        // with the password.
        for (int i = 0; i < 11; i++) Entrant("Guest" + i).Ask(new ReqJoinCompetition { roomId = room, password = "1234" });
        AssertRefused(Entrant("Late"), new ReqJoinCompetition { roomId = room, password = "1234" }, ERROR_COMPE_CAPACITY_OVER);
    }

    [Test]
    public void A_room_hears_who_comes_goes_and_talks()
    {
        int room = Organiser.Ask(Wish()).roomId;
        // Asking for the info makes the organiser hear the room although he has no place in it;
        // ReqLeaveCompetitionRoom at the end stops that.
        Organiser.Ask(new ReqGetCompetitionInfo { roomId = room });
        TestClient tam = Entrant("Tam");
        tam.Ask(new ReqJoinCompetition { roomId = room });
        tam.Ask(new ReqSendChat { roomId = room, chatMessage = "Hello", chatSendType = ChatSendType.TYPE_ALL });
        tam.Ask(new ReqSendChat { roomId = room, chatMessage = "Team only", chatSendType = ChatSendType.TYPE_TEAM });
        Pass(TimeSpan.FromSeconds(1));
        tam.Ask(new ReqJoinCancelCompetition { roomId = room });

        List<Protocol.Record> told = Organiser.TakeRoomPushes();
        // Blue and red are added because Tam's team is not fixed: the sum is 1 when he comes and 0
        // when he goes.
        Assert.That(told.OfType<PshMemberListUpdate>().Select(static news => (news.eventType, news.blueMemberSize + news.redMemberSize)), Is.EqualTo(new[]
        {
            (PshMemberListUpdate.EventType.EVENT_TYPE_MEMBERIN, 1), (PshMemberListUpdate.EventType.EVENT_TYPE_MEMBEROUT, 0),
        }));
        string[] both = ["Hello", "Team only"];
        // Both lines were said before the clock moved, so they arrive in one push; Single would
        // fail on two.
        Assert.That(told.OfType<PshSendChat>().Single().chatMessageList.Select(static said => said.chatMessage), Is.EqualTo(both));
        Assert.That(
            tam.Ask(new ReqGetCompetitionInfo { roomId = room }).recentChatList.Select(static said => said.chatMessage), Is.EqualTo(both[..1]),
            "a player without a team reads what is for all");
        AssertRefused(tam, new ReqSendChat { roomId = room, chatMessage = "Me again" }, ERROR_CHAT_SEND_FAILED);
        // A block must hide the organiser's words both in the pushes and in the list of recent
        // chat.
        tam.Ask(new ReqBlock { userId = Organiser.UserId });
        Organiser.Ask(new ReqSendChat { roomId = room, chatMessage = "Welcome, all" });
        Pass(TimeSpan.FromSeconds(1));
        Assert.That(tam.TakeRoomPushes().OfType<PshSendChat>().SelectMany(static push => push.chatMessageList).Select(static said => said.userId),
            Has.None.EqualTo(Organiser.UserId));
        Assert.That(tam.Ask(new ReqGetCompetitionInfo { roomId = room }).recentChatList.Select(static said => said.chatMessage),
            Is.EqualTo(both[..1]));
        tam.Ask(new ReqRemoveBlock { userId = Organiser.UserId });
        Organiser.TakeRoomPushes();

        Organiser.Ask(new ReqLeaveCompetitionRoom());
        tam.Ask(new ReqJoinCompetition { roomId = room });
        Assert.That(Organiser.TakeRoomPushes(), Is.Empty);
    }

    [Test]
    public void Who_opens_the_room_reads_the_latest_words_once()
    {
        int room = Organiser.Ask(Wish()).roomId;
        TestClient tam = Entrant("Tam"), una = Entrant("Una");
        foreach (TestClient member in new[] { tam, una }) member.Ask(new ReqJoinCompetition { roomId = room });
        // Una closes the room but stays a member. She opens it again after Tam has spoken and
        // before the clock moves, so Hello reaches her with the info and must not come again as a
        // push. Tam, whose room stayed open, gets the push.
        una.Ask(new ReqLeaveCompetitionRoom());
        tam.Ask(new ReqSendChat { roomId = room, chatMessage = "Hello", chatSendType = ChatSendType.TYPE_ALL });
        Assert.That(una.Ask(new ReqGetCompetitionInfo { roomId = room }).recentChatList, Has.Count.EqualTo(1));
        Pass(TimeSpan.FromSeconds(1));
        Assert.That(una.TakeRoomPushes().OfType<PshSendChat>(), Is.Empty);
        Assert.That(tam.TakeRoomPushes().OfType<PshSendChat>().Count(), Is.EqualTo(1));
    }

    [Test]
    public void Followers_are_invited_until_the_start()
    {
        int room = Organiser.Ask(Wish(password: "1234")).roomId;
        TestClient tam = Entrant("Tam"), stranger = Entrant("Stranger");
        tam.Ask(new ReqFollow { userId = Organiser.UserId });
        var invitation =
            new ReqInviteArenaRoom { roomId = room, arenaType = structure.ArenaType.ARENA_TYPE_COMPETITION, message = "Come!" };
        // Tam merely follows the organiser and has no part in the competition, so he may not
        // invite. Una may, once she has joined.
        AssertRefused(tam, invitation, ERROR_MATCHING_ROOM_NOT_PERMITTED);
        Organiser.Ask(invitation);
        structure.RoomInfo told = tam.Ask(new ReqGetTweet()).arenaRoom.Single();
        Assert.That((told.roomId, told.roomType, told.userMessage, told.isNeedPassword), Is.EqualTo((room, 2, "Come!", true)));
        Assert.That(stranger.Ask(new ReqGetTweet()).arenaRoom, Is.Empty);
        TestClient una = Entrant("Una");
        tam.Ask(new ReqFollow { userId = una.UserId });
        una.Ask(new ReqJoinCompetition { roomId = room, password = "1234" });
        una.Ask(invitation);
        Assert.That(tam.Ask(new ReqGetTweet()).arenaRoom, Has.Count.EqualTo(2));
        // Who gives up her place loses her invitation too, so one of the two remains; the start
        // then removes that one.
        una.Ask(new ReqJoinCancelCompetition { roomId = room });
        Assert.That(tam.Ask(new ReqGetTweet()).arenaRoom.Single().userId, Is.EqualTo(Organiser.UserId));
        PassMinutes(Delay);
        Assert.That(tam.Ask(new ReqGetTweet()).arenaRoom, Is.Empty);
    }

    [Test]
    public void A_dissolved_competition_gives_the_gems_back()
    {
        int room = Organiser.Ask(Wish()).roomId;
        TestClient tam = Entrant("Tam");
        tam.Ask(new ReqJoinCompetition { roomId = room });
        AssertRefused(tam, new ReqDissolveCompetition { roomId = room }, ERROR_BAD_PARAMERTER);
        Assert.That(Organiser.Ask(new ReqDissolveCompetition { roomId = room }).moneyCharge, Is.EqualTo(Gems));
        // A second attempt is refused, so the gems cannot come back twice. The organiser can still
        // look at the dissolved room, but Tam, who had joined it, cannot.
        AssertRefused(Organiser, new ReqDissolveCompetition { roomId = room }, ERROR_COMPE_ALREADY_DISSOLVE);
        AssertRefused(tam, new ReqGetCompetitionInfo { roomId = room }, ERROR_COMPE_ALREADY_DISSOLVE);
        Assert.That(Organiser.Ask(new ReqGetCompetitionInfo { roomId = room }).moneyCharge, Is.EqualTo(Gems));
        Assert.That(tam.Ask(new ReqGetJoinCompetition()).joinRoomList, Is.Empty);
        // A day leads past the planned start and end, which must not refund again. After another
        // week, 7 * 24 * 60 = 10080 minutes, even the organiser cannot open the room.
        PassMinutes(24 * 60);
        Assert.That(Organiser.User().moneyCharge, Is.EqualTo(Gems));
        PassMinutes(7 * 24 * 60);
        AssertRefused(Organiser, new ReqGetCompetitionInfo { roomId = room }, ERROR_COMPE_EXPIRED_VIEWING);
    }

    [Test]
    public void Operators_hold_official_competitions_at_any_time()
    {
        // With two dollar signs, double braces insert the id and single ones remain as JSON, which
        // gives a list of one operator.
        File.WriteAllText(Path.Combine(Settings.DataFolder, "operations.json"), $$"""{ "operators": [{{Organiser.UserId}}] }""");
        ReqCreateCompetition wish = Wish();
        // With 0 here the start comes from competitionStartTime. In the wish as it stands that
        // lies in the past; below it is set 3600 seconds ahead.
        wish.startAfterMinutes = 0;
        AssertRefused(Organiser, wish, ERROR_COMPE_START_DATE_PAST);
        wish.room!.competitionStartTime = (int)Clock.GetUtcNow().ToUnixTimeSeconds() + 3600;
        int room = Organiser.Ask(wish).roomId;
        Assert.That(Organiser.User().moneyCharge, Is.EqualTo(Gems), "nobody pays for its prizes");
        TestClient tam = Entrant("Tam");
        Assert.That(tam.Ask(new ReqGetCompetitionList()).competitionRoomList.Single().isOfficial, Is.True);
        tam.Ask(new ReqJoinCompetition { roomId = room });
        PassMinutes(61);
        Assert.That(StateOf(room, tam), Is.EqualTo(CompetitionState.STATE_BATTLE), "one player is enough");
    }
}
