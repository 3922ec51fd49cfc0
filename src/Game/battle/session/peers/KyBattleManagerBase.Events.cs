/*
 * Plays out hits, deaths and captures told by other clients, and passes on arrival times and
 * thrown items. Until loading is completed these messages are dropped. Hits and deaths are turned
 * into an AttackParam by ConvertMltDamageToAttackParam and handed to KyBattleController, which is
 * told of captures as well. Heroes run here are left out of told hits and deaths, as this client
 * decides those itself.
 */
using battle;

namespace Vandrix;

/// <summary>Hits, deaths and captures that other clients have decided happen here, too.</summary>
public abstract partial class KyBattleManagerBase
{
    /// <summary>
    /// Upper limits for what a message may ask: 80 repeated hits become 50, and a rate of 3.5
    /// becomes 2.
    /// </summary>
    private const int MostRepeatedHits = 50;
    private const float SlowestRepeatedHit = 2;

    public void OnMltDamageCallback(int aUserId, MltDamage aPacket) => _onMltDamage(aUserId, aPacket);

    public virtual void OnMltDamageListCallback(int aUserId, MltDamageList aPacket)
    {
        foreach (MltDamage damage in aPacket.damageList) _onMltDamage(aUserId, damage);
    }

    public void OnMltDeadCallback(int aUserId, MltDead aPacket)
    {
        // The sender's id names the hero that died, so a client can report only the death of its
        // own player.
        KyBattleHeroControl? hero = m_isLoadingCompleted ? GetCopy(aUserId) : null;
        if (hero == null || aPacket.damage is not { } damage) return;
        // The hit points are brought to 0 before the death is announced, so whoever is notified
        // finds the hero without any.
        hero.Hero.SetHp(0);
        var attack = new AttackParam();
        ConvertMltDamageToAttackParam(damage, ref attack);
        KyBattleController.NotifyDeadPlayer(hero, ref attack, damage.isWeak, aPacket.respawnOther);
    }

    public void OnMltCaptureLandCallback(int aClientId, MltCaptureLand aPacket)
    {
        if (!m_isLoadingCompleted) return;
        KyBattleHeroControl? hero = GetPlayerHero(aPacket.from_id?.id ?? 0);
        KyStageLand? land = KyBattleController.GetLandPoint(aPacket.landId);
        if (hero == null || land == null) return;
        hero.IsReceivedFirstAction = true;
        // The helpers are entered before the capture is announced, so that the land's list is full
        // by then. Entries that are no player, or are unknown, are passed over, and one already
        // listed is not added twice.
        foreach (structure.Target entry in aPacket.entry)
        {
            KyBattleHeroControl? helper = entry.type == (int)TARGET_TYPE.PLAYER ? GetPlayerHero(entry.id) : null;
            if (helper == null) continue;
            if (!land.m_capturingHeroList.Contains(helper)) land.m_capturingHeroList.Add(helper);
            land.OnEnterCaptureArea(helper);
        }
        KyBattleController.NotifyCompleteCapture(land, hero);
    }

    public void OnMltCheckArrivalTimeCallback(int aUserId, MltCheckArrivalTime aPacket)
    {
        // Requests are answered whether or not this client is measuring; only the records that
        // come back need the manager to be active.
        if (m_isLoadingCompleted) PacketArrivalTimeReportManager.ResponsePacket(aUserId, aPacket);
    }

    public void OnNtfReceiveArrivalTimeCallback(int aUserId, NtfReceiveArrivalTime aPacket)
    {
        if (m_isLoadingCompleted && PacketArrivalTimeReportManager.IsActive) PacketArrivalTimeReportManager.AddRecord(aUserId, aPacket);
    }

    public virtual void OnMltThrowAlchemyItemCallback(int userID, MltThrowAlchemyItem packet)
    {
        if (m_isLoadingCompleted)
            KyBattleGuiAlchemyItemManager.NotifyThrowItem(userID, packet.itemID, packet.from.ToVector3(), packet.to.ToVector3());
    }

    public virtual void OnMltPlayThrowAnimationCallback(int userID, MltPlayThrowAnimation packet)
    {
        if (m_isLoadingCompleted) KyBattleGuiAlchemyItemManager.NotifyPlayThrowAnimation(userID);
    }

    /// <summary>The attack shares the message's lists.</summary>
    public void ConvertMltDamageToAttackParam(MltDamage aDamage, ref AttackParam oParam)
    {
        // The message names one attacker, who becomes both owner and sender.
        oParam.owner = oParam.sender = GetTargetObject(aDamage.from_id);
        oParam.hit_pos = aDamage.hitPos.ToVector3();
        oParam.from_pos = aDamage.from.ToVector3();
        oParam.to_pos = aDamage.to.ToVector3();
        oParam.id = aDamage.damageId;
        oParam.object_id = aDamage.fromObjectId;
        oParam.power = aDamage.value;
        oParam.attr = (ATK_ATTR)aDamage.attr;
        oParam.attr2 = (ATK_ATTR_2)aDamage.attr2;
        oParam.card_id = aDamage.cardId;
        oParam.repeatedHitCnt = Math.Min(aDamage.repeatedHitCnt, MostRepeatedHits);
        oParam.repeatedHitRate = MathF.Min(aDamage.repeatedHitRate, SlowestRepeatedHit);
        oParam.skillIndex = aDamage.skillIndex;
        oParam.param = aDamage.paramList;
        // With no protectors told, the attack's three lists are left as the caller passed them.
        if (aDamage.protectHeroId.Count > 0) ConvertProtectors(aDamage, ref oParam);
    }

    protected void _onMltDamage(int aUserId, MltDamage aPacket)
    {
        KyBattleObject? target = m_isLoadingCompleted ? GetTargetObject(aPacket.to_id) : null;
        KyBattleHeroControl? hero = KyBattleUtility.ControlOf(target);
        // A target that is no hero has no control and goes on; only a hero run here stops the hit.
        if (target == null || (hero != null && hero.IsLocalPlayer)) return;
        // Read before the hit is applied, so that the blow that took the hero down can be told
        // from later ones: 30 to 0 is recorded as the last damage, 0 to 0 is not.
        int before = target.Hp;
        var attack = new AttackParam();
        ConvertMltDamageToAttackParam(aPacket, ref attack);
        KyBattleController.NotifyDamageObject(target, ref attack, aPacket.isWeak, aPacket.isMuteki);
        if (hero != null && before >= 1 && target.Hp <= 0) hero.Blows.SetLastDamage(ref attack, aPacket.isWeak);
    }

    /// <summary>The three lists stay in step: a protector who is unknown, or lacks a part, is left out of all.</summary>
    private void ConvertProtectors(MltDamage damage, ref AttackParam attack)
    {
        attack.protectHeros = [];
        attack.protectPowers = [];
        attack.protectPowerRates = [];
        // Zip ends with the shortest list: three ids with two powers and three rates give two
        // protectors.
        var parts = damage.protectHeroId.Zip(damage.protectDamageValue, damage.protectDamageValueRate);
        foreach ((structure.Target id, int power, float rate) in parts)
        {
            KyBattleObject? protector = GetTargetObject(id);
            if (protector == null) continue;
            attack.protectHeros.Add(protector);
            attack.protectPowers.Add(power);
            attack.protectPowerRates.Add(rate);
        }
    }
}
