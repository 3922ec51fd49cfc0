/*
 * Gathers what a message needs from the running battle and passes the result to the plain sender
 * of that message, which gives it to the relay client. Ids, hero and score come from the battle
 * player manager, the game status and the battle controller at the moment of the call; nothing is
 * kept here between calls. Missing objects mostly become 0 or an unfilled field, while a missing
 * own player or an empty chat text stops the send.
 */
using battle;

namespace Vandrix;

// Messages that are put together from the battle's objects.
public static partial class KyNetworkController
{
    /// <summary>The host takes over the hero of a player who has timed out.</summary>
    public static void SendReqAltPlayer(int aClientId)
    {
        // The client's own record changes before the request leaves. The second call picks the
        // overload that takes a message, so this does not call itself.
        Client.AlterPlayer(aClientId);
        SendReqAltPlayer(new ReqAltPlayer { userId = aClientId });
    }

    /// <summary>Tells a returning player above which numbers the datagrams have to go on.</summary>
    public static void SendResPlayerReturn(int aClientId)
    {
        // The larger of the two counts wins, so the answer is below neither: with 40 counted for
        // the user and 55 sent by this client, it says 55.
        var answer = new ResPlayerReturn
        {
            userId = aClientId,
            packetIndex = Math.Max(Client.GetUserPacketCount(aClientId), Client.m_sendPacketCount),
            guaranteePacketIndex = Math.Max(Client.GetUserGuaranteePacketCount(aClientId), Client.m_sendGuaranteePacketCount),
        };
        SendResPlayerReturn(answer, aClientId);
    }

    public static void SendActionDead(MltDamage aLastDamage, int aUserId, bool respawnOther)
    {
        int attackerId = aLastDamage.from_id?.id ?? 0;
        // Without a from_id the comparison is with null and gives false, so attackerId and
        // attackerHeroId both stay 0. An attacker that is no player keeps its id but gets hero id
        // 0.
        bool isByHero = aLastDamage.from_id?.type == (int)TARGET_TYPE.PLAYER;
        var dead = new MltDead
        {
            damage = aLastDamage,
            respawnOther = respawnOther,
            battleEventHeader = CreateBattleEventHeader(KyBattlePlayerManager.GetBattlePlayerByUserId(aUserId)),
            attackerId = attackerId,
            attackerHeroId = isByHero ? KyBattlePlayerManager.GetBattlePlayerByUserId(attackerId)?.GetHeroId() ?? 0 : 0,
        };
        SendMltDead(dead, aUserId);
    }

    /// <summary>
    /// Never returns null. Battle and stage need a valid game status with a room; hero, position
    /// and time need a player.
    /// </summary>
    public static structure.BattleEvent.Header CreateBattleEventHeader(KyBattlePlayer? player)
    {
        var header = new structure.BattleEvent.Header();
        if (KyGameStatus.IsValid && KyGameStatus.Instance.battleRoom is { } room)
        {
            header.battleId = room.battleId;
            header.stageId = room.stageId;
        }
        if (player is null) return header;

        header.heroId = player.GetHeroId();
        header.position = KyProtoHelper.ToProto(player.HeroPosition);
        // Treats GameTimer as the time left: a RuleTime of 180 and a timer of 150.5 give 29500.
        // The cast cuts off fractions of a millisecond.
        header.elapsedTimeMilliseconds = (long)((KyBattleController.RuleTime - KyBattleController.GameTimer) * 1000);
        return header;
    }

    /// <param name="aOther">the computer's heroes that this client runs</param>
    public static void SendMltBattleScoreSync(KyBattleHeroControl aPlayer, List<KyBattleHeroControl>? aOther)
    {
        // Without an own battle player nothing goes out, not even the scores in aOther.
        if (aPlayer.BattlePlayer is not { } own) return;
        var scores = new MltSyncBattleScore { score = own.m_battlePlayerScore.ToBattleScoreStructure() };
        foreach (KyBattleHeroControl other in aOther ?? [])
        {
            if (other == null || other.BattlePlayer is not { } player) continue;
            scores.scoreList.Add(new structure.BattleScoreInfo
            {
                userId = player.m_id,
                score = player.m_battlePlayerScore.ToBattleScoreStructure()
            });
        }
        SendMltSyncBattleScore(scores, own.m_id);
    }

    public static void SendCaptureLand(KyStageLand aLand, KyBattleHero aHero)
    {
        var capture = new MltCaptureLand { landId = aLand.m_Id, from_id = KyNetworkUtility.CreateTargetId(aHero) };
        foreach (KyBattleHeroControl hero in aLand.m_capturingHeroList) capture.entry.Add(KyNetworkUtility.CreateTargetId(hero.Hero));
        SendMltCaptureLand(capture, 0);
    }

    public static void SendChat(string? aText, int aUserId, string? aExMsg)
    {
        if (!string.IsNullOrEmpty(aText)) SendMltChat(new MltChat { chat = aText, ex_msg = aExMsg ?? "" }, aUserId);
    }
}
