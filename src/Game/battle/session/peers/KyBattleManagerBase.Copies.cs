/*
 * Applies what other clients and the game state messages tell to the heroes this client does not
 * run. GetCopy picks out such heroes, and _syncHero applies a whole hero record in a fixed order:
 * targets, place, player, life, buffs, then the rest. OnMltPosCallback and OnMltSyncPlayerCallback
 * carry smaller parts of the same state. For a while after BeginCatchingUp, told scores and hit
 * points also serve to make up levels that were missed. IsReceivedFirstSync separates the record
 * that puts a hero in place from those that move it.
 */
using battle;
using structure;

namespace Vandrix;

/// <summary>The game's state and the copies of heroes follow what those who run them tell.</summary>
public abstract partial class KyBattleManagerBase
{
    /// <summary>In seconds: by then all have told their scores, and most heroes have been whole once.</summary>
    private const float CatchingUp = 12;

    /// <summary>
    /// Measured on the unscaled clock, so a change of game speed does not stretch the period.
    /// </summary>
    private float m_catchesUpUntil;

    private bool IsCatchingUp => Time.UnscaledNow < m_catchesUpUntil;
    private bool IsTakingPlaces => m_isLoadingCompleted && !IsGameEnded;

    public void OnPshSyncGameCallback(PshSyncGame aPacket)
    {
        if (aPacket.syncGame is not { } state) return;
        // Start and end are acted on only when they are news, judged by the state still held here,
        // so this must come before SetSyncGame. If one message brings both, the start runs first.
        if (state.isStarted && m_syncGame is not { isStarted: true }) _onPshGameStart();
        if (state.isEnded && !IsGameEnded) _onPshGameEnd(WinnerOf(state.result));

        // A state from before the end may come after it.
        state.isEnded |= IsGameEnded;
        // A start that is already known is kept: if the held state is started and the new one says
        // it is not, the stored one still says started.
        state.isStarted |= m_syncGame is { isStarted: true };
        SetSyncGame(state);
    }

    public void OnMltPosCallback(int aUserId, MltPos aPacket)
    {
        KyBattleHeroControl? ctrl = GetCopy(aUserId);
        if (ctrl == null || !IsTakingPlaces) return;
        ctrl.SetTarget(aPacket.target.ToVector3(), GetTargetObject(aPacket.id), aPacket.isDash, aSyncDash: false);
        // The first place is set outright before SetRemotePos is given the same place, so the hero
        // is not drawn across the map from where it stood.
        if (!ctrl.IsReceivedFirstSync) _onReceiveFirstSync(ctrl, aPacket.pos.ToVector3());
        // This message carries no speed or elapsed time; zero and -1 stand for that, as in
        // SyncPlace.
        ctrl.SetRemotePos(aPacket.pos.ToVector3(), Vector3.Zero, -1);
        ctrl.SetRemoteRot(aPacket.rotY);
        ctrl.SetSkillTargetObj(GetTargetObject(aPacket.skill_target), isRequiredSync: true);
        ctrl.MergeInput(aPacket.inputList);
    }

    public void OnMltSyncPlayerCallback(int aUserId, MltSyncPlayer aPacket)
    {
        KyBattleHeroControl? ctrl = GetCopy(aUserId);
        if (ctrl == null || !m_isLoadingCompleted) return;
        SyncHp(ctrl.Hero, aPacket.hp);
        // The change is announced only when the slot differs, so repeated messages do not equip
        // the same card again.
        if (aPacket.equipSlot != ctrl.BattlePlayer.GetCurrentEquipCardSlotNo())
            KyBattleController.NotifyChangeEquipCardPlayer(ctrl, aPacket.equipSlot);
        ctrl.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(aPacket.skillGauge);
    }

    public void OnMltSyncHeroCallback(int aUserId, MltSyncHero aPacket)
    {
        foreach (SyncHeroInfo info in aPacket.heroes)
        {
            KyBattleHeroControl? ctrl = GetCopy(info.userId);
            if (ctrl == null) continue;
            _syncHero(ctrl, info);
            // A count of zero means the sender has no skill objects, so those still kept here for
            // this hero are dropped. With any other count nothing is removed at this point.
            if (aPacket.syncSkillObjCount == 0) _deleteSyncSkillObj([info.userId], [], []);
        }
    }

    public void OnMltSyncBattleScoreCallback(int aUserId, MltSyncBattleScore aPacket)
    {
        SyncScore(aUserId, aPacket.score);
        foreach (BattleScoreInfo entry in aPacket.scoreList) SyncScore(entry.userId, entry.score);
        // Waits until all scores of the message are in, because a hero's level is worked out from
        // its allies' captures too.
        if (IsCatchingUp) CatchUpWithLevels();
    }

    /// <summary>Who comes into a running game has missed some of what raises heroes.</summary>
    protected void BeginCatchingUp() => m_catchesUpUntil = Time.UnscaledNow + CatchingUp;

    /// <summary>The first place that is heard of a hero puts it there; later ones draw it.</summary>
    protected virtual void _onReceiveFirstSync(KyBattleHeroControl aHero, Vector3 aPos)
    {
        aHero.IsReceivedFirstSync = true;
        aHero.ResetInputSync();
        aHero.Transform.Position = aPos;
    }

    /// <summary>None for a hero that this client runs: nobody else has a say in that.</summary>
    protected KyBattleHeroControl? GetCopy(int userId)
    {
        // An unknown id and a hero run here give the same answer, so callers need one null check
        // to leave both alone.
        KyBattleHeroControl? hero = GetPlayerHero(userId);
        return hero == null || hero.IsLocalPlayer ? null : hero;
    }

    protected void _syncHero(KyBattleHeroControl ctrl, SyncHeroInfo info)
    {
        // Kept from before SyncPlace, which may set the flag. SyncTargets reads the flag as well
        // and therefore has to run ahead of SyncPlace.
        bool wasPlaced = ctrl.IsReceivedFirstSync;
        if (!IsGameEnded) SyncTargets(ctrl, info);
        if (!IsGameEnded && !ctrl.Hero.IsGameStartWait()) SyncPlace(ctrl, info);
        SyncPlayer(ctrl, info);
        // Must come before SyncLife, which may raise the maximum to the told hit points and so
        // hide that the hero was behind.
        if (IsCatchingUp) ctrl.BattlePlayer.CatchUpWithLife(info.hp);
        SyncLife(ctrl, info);
        // A negative count means that the buffs were left out and come in a message of their own.
        // Without this check the empty list would be read as a hero without buffs, and the copy's
        // would be removed.
        if (info.buffDebuffCount >= 0) _syncHeroBuff(ctrl, info.buffDebuffCount, info.buffList);
        foreach (ISynchronizableHeroComponent? companion in ctrl.SynchronizableHeroComponents) companion?.ApplySync(info);
        ctrl.SyncSkillSequenceNo(info.skillSequenceNo);
        if (ctrl.Is(MASTER_HERO_ID.AT_NT00) && !ctrl.Hero.IsSpecialAttaking()) SyncNeetLevel(ctrl, info.neetLevel);
        for (int slot = 0; slot < info.cardSlotCoolTime.Count; slot++)
            ctrl.BattlePlayer.SyncCooldownTime(slot, info.cardSlotCoolTime[slot]);
        _checkSyncCaptureLand(ctrl, info.captureLandId, info.captureLandGuardingCount);
        // A copy not yet placed when the record came may hold a reserved death that the record
        // contradicts. SyncLife has to run first, as the hit points tested here are the told ones.
        if (!wasPlaced && ctrl.IsDeadReserve && ctrl.Hero.Hp > 0 && !info.isDead) ctrl.Hero.ResetDeadReserve();
        if (info.damageFieldCount > 0) SyncDamageField(ctrl, info.damageFieldCount, info.damageFieldTotalDamage);
        if (info.isAreaWarp) ctrl.RestartTrail();
    }

    private static int WinnerOf(SyncGame.BattleResult result) => result switch
    {
        SyncGame.BattleResult.RESULT_BLUE_WIN => (int)EGroupId.Blue,
        SyncGame.BattleResult.RESULT_RED_WIN => (int)EGroupId.Red,
        _ => KyGameDefine.GAME_RESULT_DRAW,
    };

    /// <summary>Levels are not told: a copy that has missed one learns of it by hit points above its maximum.</summary>
    private static void SyncHp(KyBattleHero hero, int hp)
    {
        // The maximum is raised first, so that the new value fits: with a maximum of 1000, a told
        // 1200 makes both 1200. A told 900 leaves the maximum as it is; nothing here lowers it.
        if (hp > hero.MaxHp) hero.SetMaxHp(hp);
        hero.SetHp(hp);
    }

    private static void SyncLife(KyBattleHeroControl ctrl, SyncHeroInfo info)
    {
        // The copy has begun its respawn while the record still tells of the death before it. Hit
        // points and death are then skipped, or the hero would die again; the other states are
        // still taken.
        bool isOvertakenByRespawn = ctrl.TrgRespawn && (info.isDead || info.hp <= 0);
        if (!isOvertakenByRespawn)
        {
            SyncHp(ctrl.Hero, info.hp);
            ctrl.SyncDeadState(info.isDead);
        }
        ctrl.IsOnBeltConveyor = info.isOnBeltConveyor;
        ctrl.IsRemoteJump = info.isJump;
        ctrl.SyncDeadReserve(info.isDeadReserve);
        ctrl.SyncDeadWait(info.isDeadWait);
        ctrl.IsRemoteInvisible = info.isInvisible;
        ctrl.SetSyncCatchWall(info.isCatchWall);
        ctrl.SyncUnderFloor(info.isUnderFloor);
    }

    private static void SyncNeetLevel(KyBattleHeroControl ctrl, int level)
    {
        // Level 0 is what a hero without the component sends, so none is added for it.
        if (level <= 0) return;
        KySkillParamGrowth special = ctrl.BattlePlayer.GetSpecialSkillParamGrowth();
        if (!ctrl.SceneObject.TryGetComponent(out KyBattleSkillSuperNeet? neet))
        {
            neet = ctrl.SceneObject.AddComponent<KyBattleSkillSuperNeet>();
            neet.Init(ctrl.Hero, ctrl.Hero.HeroAnimation);
        }
        // The first effect of the add-buff kind decides, and its param2 caps the level: with 5
        // told, param2 at 3 and a present level of 1, two levels are added. Levels are never taken
        // away here. The loop ends only because each AddNeetLevelFromSync raises the level.
        for (int index = 0; index < KyGameDefine.SKILL_TYPE_MAX; index++)
        {
            if (special.EffectAt(index) is not { skillType: (int)MASTER_CARD_ID.SKILL_HERO_ADD_BUFF } effect) continue;
            while (neet.GetNeetLevel() < Math.Min(level, (int)effect.param2)) neet.AddNeetLevelFromSync(special, effect);
            return;
        }
    }

    /// <summary>
    /// The host begins a capture of which it has missed the message. A player who is returning gives one up that the host does not know.
    /// </summary>
    private static void _checkSyncCaptureLand(KyBattleHeroControl ctrl, int aLandId, int aGuardingCount)
    {
        bool isCapturing = ctrl.IsInCapturing || ctrl.IsPrepareCapturing;
        // With no land told, the one the copy itself has in hand is looked up, since that is the
        // capture that may have to be given up.
        KyStageLand? land = KyBattleController.GetLandPoint(aLandId != 0 ? aLandId : ctrl.captureLandId);
        if (land == null) return;
        if (aLandId == 0)
        {
            if (isCapturing && KyBattleController.IsManualPlayer(ctrl)) ctrl.FailedCaptureLand(land);
        }
        else if (!isCapturing && KyBattleController.IsHost() && aGuardingCount >= land.GuardingCount && land.GroupId != GroupOf(ctrl))
        {
            // Reached only on the host, for a land not yet held by the hero's group and a told
            // guarding count that is not behind the land's own. With the land at 2, a told 1
            // belongs to an earlier capture and is ignored, while a told 2 begins one.
            ctrl.SetTarget(land.Transform.Position, land, aIsDush: false, aSyncDash: false);
            ctrl.CaptureLand(land);
            land.OnEnterCaptureArea(ctrl);
        }
    }

    private static void SyncDamageField(KyBattleHeroControl ctrl, int count, int totalDamage)
    {
        // A total is normally taken only with a count at least as high: 3 told against 5 held is
        // refused. If both totals are negative, the told count is set first, so the check below
        // passes even for a lower one.
        if (totalDamage < 0 && ctrl.GetDamageFieldTotalDamage() < 0) ctrl.SetDamageFieldCount(count);
        if (count >= ctrl.GetDamageFieldCount()) ctrl.SetDamageFieldTotalDamage(totalDamage);
    }

    /// <summary>
    /// Levels are not told. Scores and lands show how many a hero has at least: one for each kill, and for each land of its team.
    /// </summary>
    private void CatchUpWithLevels()
    {
        foreach (KyBattleHeroControl hero in m_allPlayerList)
        {
            int group = GroupOf(hero);
            // Lands held now and the highest capture count in the team are both lower bounds, so
            // the larger is used and not their sum. With 2 lands, a best count of 3 and 4 kills,
            // the level is 1 + 4 + 3 = 8.
            int captures = KyBattleController.GetAllLandPoint()?.Count(land => land.GroupId == group) ?? 0;
            foreach (KyBattleHeroControl ally in GetPlayersByGroupId(group))
                captures = Math.Max(captures, ally.BattlePlayer.m_battlePlayerScore.CaptureCount);
            hero.BattlePlayer.CatchUpWithLevel(1 + hero.BattlePlayer.GetKillCount() + captures);
        }
    }

    private void SyncTargets(KyBattleHeroControl ctrl, SyncHeroInfo info)
    {
        ctrl.TargetGenerateCount = info.targetGenerateCount;
        ctrl.Hero.GenerateCount = info.generateCount;
        ctrl.SetTarget(info.target.ToVector3(), GetTargetObject(info.id), info.isDash, info.isSyncDash);
        ctrl.SetSkillTargetObj(GetTargetObject(info.skill_target), isRequiredSync: true);
        ctrl.SetRemoteAttackTarget(GetTargetObject(info.attack_target));
        ctrl.SyncSkillIndex(info.skillIndex);
        // Taken only until the hero is first placed; after that the copy keeps its own count.
        if (!ctrl.IsReceivedFirstSync) ctrl.DashAttackCount = info.dashAttackCount;
    }

    private void SyncPlace(KyBattleHeroControl ctrl, SyncHeroInfo info)
    {
        Vector3 place = info.pos.ToVector3();
        if (!ctrl.IsReceivedFirstSync) _onReceiveFirstSync(ctrl, place);
        // A told speed is put through WithinWorld before use and goes with the time it was
        // measured over. Without one, zero and -1 are passed.
        if (info.speed is { } speed)
            ctrl.SetRemotePos(place, KyNetworkUtility.WithinWorld(new Vector3(speed.x, speed.y, speed.z)), info.elapsedTime);
        else ctrl.SetRemotePos(place, Vector3.Zero, -1);
        ctrl.SetRemoteRot(info.rotY);
        ctrl.MergeInput(info.inputList);
    }

    private void SyncPlayer(KyBattleHeroControl ctrl, SyncHeroInfo info)
    {
        KyBattlePlayer player = ctrl.BattlePlayer;
        ctrl.IsHeroActionEnabled = info.isHeroAction;
        if (info.equipSlot != player.GetCurrentEquipCardSlotNo()) EquipCopy(ctrl, info.equipSlot);
        player.m_battlePlayerSkillGauge.SetCurrentValue(info.skillGauge);
        player.m_continuousKillCount = info.continuousKillCount;
        // A last killer that is missing or is no player leaves the one known here unchanged.
        if (info.lastKillerId is { type: (int)TARGET_TYPE.PLAYER } killer) SetLastKillPlayer(ctrl.UserId, killer.id);
        ctrl.SyncCombo(info.comboCount, info.comboTimer);
    }

    private void SyncScore(int userId, common.BattleScore? score)
    {
        KyBattleHeroControl? hero = GetCopy(userId);
        if (hero == null) return;
        KyBattlePlayerScore known = hero.BattlePlayer.m_battlePlayerScore;
        // GetCopy lets m_player through only while this client does not run it. Its score is then
        // handed to CatchUp instead of being overwritten, except in a replay or when spectating,
        // where it is copied like the others.
        if (hero == m_player && !KyBattleController.IsReplayOrSpectate()) known.CatchUp(score);
        else known.CopyFromBattleScoreStructure(score);
    }
}
