/*
 * Builds the finish messages for single, tutorial and room battles from the global battle and game
 * state; sending them is left to the caller. OfAudience and OfPlayer both start from OfRoom, which
 * fills in what holds for the room, and then add their role. Only OfPlayer adds result, score,
 * rank, winners and cards. The state must still be loaded when these are called, since they read
 * it at that moment.
 */
using Main.CacheData;
using message;

namespace Vandrix;

/// <summary>Puts together what the game server is told of a battle that has ended.</summary>
public static class FinishRequests
{
    /// <summary>
    /// Needs singleGame and the owning player to be set; the null-forgiving marks do not check, so
    /// a missing one throws.
    /// </summary>
    public static ReqFinishSingleBattle OfSingleBattle()
    {
        KyGameStatus.SingleGame game = KyGameStatus.Instance.singleGame!;
        return new ReqFinishSingleBattle
        {
            result = KyBattleController.GetBattleResult(),
            score = KyBattlePlayerManager.GetBattlePlayerOwner()!.m_battlePlayerScore.ToBattleScoreStructure(),
            heroId = game.heroId,
            challengeNo = game.challengNo,
            isChallengeSuccess = KyBattleController.IsChallengeSuccess,
        };
    }

    /// <summary>
    /// An empty array adds no ids; a null one makes AddRange throw.
    /// </summary>
    public static ReqFinishTutorialBattle OfTutorials(int[] tutorialIds)
    {
        var request = new ReqFinishTutorialBattle();
        request.tutorialId.AddRange(tutorialIds);
        return request;
    }

    public static ReqFinishBattle OfAudience()
    {
        // Result, score, rank and cards keep their default values, as a spectator has none of his
        // own.
        ReqFinishBattle request = OfRoom();
        request.isHost = false;
        request.isAudience = true;
        return request;
    }

    public static ReqFinishBattle OfPlayer()
    {
        KyBattlePlayer own = KyBattlePlayerManager.GetBattlePlayerOwner()!;
        List<KyBattlePlayer> players = KyBattlePlayerManager.BattlePlayerList!;
        ReqFinishBattle request = OfRoom();
        request.isHost = KyBattleController.IsHost();
        request.isAudience = false;
        request.result = KyBattleController.GetBattleResult();
        request.blueTeamLandCount = KyBattleController.GetCapturedLandNum((int)EGroupId.Blue);
        request.redTeamLandCount = KyBattleController.GetCapturedLandNum((int)EGroupId.Red);
        request.firstLandCaptureGroupId = KyBattleController.FirstLandCaptureGroupId;
        request.score = own.m_battlePlayerScore.ToBattleScoreStructure();
        // The score has to be assigned before this line, which writes the hero id into it as well
        // as into the request.
        request.score.heroId = request.useHeroId = own.GetHeroId();
        request.useCostumeId = own.CostumeNo;
        // One plus the number of team mates who stand higher. Standing compares score, then kills,
        // then the lower playerIndex: team mates with 300 points, 200 with 5 kills and 200 with 3
        // kills get ranks 1, 2 and 3. The player never counts himself, as he compares equal to
        // himself.
        request.teamRank = 1 + players.Count(other => other.m_groupId == own.m_groupId && Standing(other).CompareTo(Standing(own)) > 0);
        // The list stays empty if no player's group equals WinnerGroupId.
        request.winMember.AddRange(players.Where(static player => player.m_groupId == KyBattleController.WinnerGroupId).Select(MemberOf));
        request.card1 = CardOf(own, 0);
        request.card2 = CardOf(own, 1);
        request.card3 = CardOf(own, 2);
        request.card4 = CardOf(own, 3);
        request.isPeluPeluPublishing = false;
        request.maxPeluPeluWatchCount = 0;
        AddMainHero(request);
        return request;
    }

    /// <summary>
    /// Leaves isHost and isAudience to the caller. Needs battleRoom to be set.
    /// </summary>
    private static ReqFinishBattle OfRoom()
    {
        KyGameStatus.BattleRoom room = KyGameStatus.Instance.battleRoom!;
        return new ReqFinishBattle
        {
            roomId = KyBattleController.RoomId,
            isCustomBattle = KyBattleController.IsCustomBattle,
            suspendCount = KyNetworkController.GetSuspendCount(),
            stageId = room.stageId,
            battleType = room.battleType,
            eventId = room.eventId,
            isStageMaker = KyGameStatus.Instance.stageMakerStageData.IsUseStageMakerStage,
        };
    }

    private static void AddMainHero(ReqFinishBattle request)
    {
        request.isUpdateMainDeckHero = KyGameStatus.Instance.updateMainDeckHero;
        // Without a requested change, or without user data, the three main ids stay at their
        // defaults.
        if (!request.isUpdateMainDeckHero || ObservableUserData.User is not { } user) return;
        request.mainHeroId = user.mainHeroId;
        request.mainDeckId = user.mainDeckNo;
        // A main hero missing from the user's data gives costume 0.
        request.mainCostumeId = ObservableUserData.Hero.Get(user.mainHeroId)?.costumeNo ?? 0;
    }

    /// <summary>The greater one ranks higher.</summary>
    private static (int Score, int Kills, int Precedence) Standing(KyBattlePlayer player) =>
        (player.m_battlePlayerScore.BattleScore(), player.GetKillCount(), -player.m_playerInfoLink!.playerIndex);

    private static ReqFinishBattle.Member MemberOf(KyBattlePlayer player) =>
        new() { userId = player.m_id, mainHeroId = player.GetHeroId(), mainCostumeId = player.CostumeNo };

    private static ReqFinishBattle.Card? CardOf(KyBattlePlayer player, int slot)
    {
        // An empty slot, or a card without CardInfo, gives null, so the matching card field of the
        // request is null too.
        if (player.GetCardReal(slot) is not { CardInfo: { } info } card) return null;
        return new ReqFinishBattle.Card
        {
            cardId = info.cardId,
            useCount = card.BattleCardSystem?.m_useCount ?? 0,
            exp = info.exp,
            count = info.count,
            limitBreak = info.limitBreak,
        };
    }
}
