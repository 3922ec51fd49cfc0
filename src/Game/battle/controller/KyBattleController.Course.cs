/*
 * Carries the turning points of a battle: start, card change, death, respawn, captured land and
 * end. The Notify methods change the heroes and the battle's counters; the host sends the start
 * and the captures, and a hero's own client sends its card changes and respawns. Death and respawn
 * belong together: NotifyDeadPlayer sets the collider flag, the killer and the voxel effect, and
 * _notifyRespawnPlayer takes them back. NotifyGameEnd stores the winner, from which the closing
 * voice is then chosen.
 */
using battle;
using static Vandrix.MASTER_CARD_ID;

namespace Vandrix;

// What changes who plays, who leads and who has won.
public partial class KyBattleController
{
    /// <summary>A hero gets up where it fell only if there is ground within so many units below it.</summary>
    private const float RebirthGroundDepth = 200;

    public string m_fxRebirthName = "fx_rebirth";

    /// <summary>Users whose special came too late in the game to be of use: their gauge is given back at their respawn.</summary>
    private readonly HashSet<int> m_gaugeRefunds = [];

    public static void NotifyGameStart()
    {
        if (IsHost()) KyNetworkController.SendPshGameStart(new PshGameStart());
    }

    public static void NotifyChangeEquipCardPlayer(KyBattleHeroControl aPlayer, int aSlotNo)
    {
        // A hero without a battle player has no cards to look the slot up in, so it is passed
        // over.
        if (!IsValid || aPlayer.BattlePlayer is not { } player) return;
        EAttributeType attribute = player.GetCardAttribute(aSlotNo);
        aPlayer.ChangeEquipCard(attribute);
        // For any other hero the change is applied but not sent, so a client reports only its own
        // hero's cards.
        if (aPlayer.IsLocalPlayer) KyNetworkController.SendActionEquipCard(aSlotNo, aPlayer.UserId);
        if (BattleManager != null && IsManualPlayer(aPlayer)) BattleManager.AddChangeAttributeCount(attribute);
    }

    // Death and respawn

    /// <summary>On the hero's own client when it falls, on the others when they hear of it.</summary>
    public static void NotifyDeadPlayer(KyBattleHeroControl aPlayer, ref AttackParam aAtkParam, bool aIsWeak, bool isOtherRespawn)
    {
        if (!IsValid) return;
        // A delayed death is handed over with its arguments and ends here for now: no killer is
        // noted, no collider switched off and no kill counted yet.
        if (aPlayer.IsDeadDelay())
        {
            aPlayer.DelayDead(aPlayer, aAtkParam, aIsWeak, isOtherRespawn);
            return;
        }
        KyBattleHeroControl? killer = KyBattleUtility.ControlOf(aAtkParam.owner);
        // A hero that brought itself down counts as having no killer. That keeps it from
        // celebrating its own death, from being noted as its own killer and from scoring a
        // personal kill.
        if (killer == aPlayer) killer = null;
        DEATH_REASON reason = aPlayer.BattlePlayer is { } player
            ? KyBattlePlayerManager.NotifyDeath(player, aAtkParam, aIsWeak) : DEATH_REASON.NONE;
        if (killer != null)
        {
            if (BattleManager != null) BattleManager.SetLastKillPlayer(aPlayer.UserId, killer.UserId);
            aPlayer.Death.NoteKiller(killer);
        }

        aPlayer.Dead();
        aPlayer.Hero.m_MutekiTimer = 0;
        aPlayer.OtherRespawn = isOtherRespawn;
        // Set under a reason of its own. The respawn clears this same reason, and the two must
        // stay paired or the hero would come back without its collider.
        aPlayer.DisableColliderReason.SetFlag(DISABLE_COLLIDER_REASON.TYPE_DEAD, true);
        LeaveEnteredBattleObjectArea(aPlayer);
        KyBattleFxHeroDeathVoxel.Death(aPlayer.UserId);

        ShowDeath(aPlayer, killer);
        if (killer != null) CelebrateKill(killer, aPlayer);
        // Runs without a killer too, so a self-inflicted death still counts for the other team.
        CountKill(aPlayer, killer, reason);
    }

    public static void NotifyRespawnPlayer(KyBattleHeroControl aPlayer, bool ignoreRebirthBuff = false,
        bool ignoreResetSpecialAttackEndTimer = false)
    {
        if (IsValid) Instance._notifyRespawnPlayer(aPlayer, ignoreRebirthBuff, ignoreResetSpecialAttackEndTimer);
    }

    // Lands

    /// <summary>On the host when a capture is complete, on the others when they hear of it.</summary>
    public static void NotifyCompleteCapture(KyStageLand aLand, KyBattleHeroControl aHero)
    {
        if (BattleManager == null) return;
        int group = aHero.Hero.m_GroupId;
        // Only the first capture of the battle finds None here; later ones leave the group as it
        // is.
        if (BattleManager.FirstLandCaptureGroup == (int)EGroupId.None) BattleManager.FirstLandCaptureGroup = group;
        // Only the host sends the capture. The others run the same steps below when they hear of
        // it, and do not send it on.
        if (IsHost()) KyNetworkController.SendCaptureLand(aLand, aHero.Hero);
        aLand.CaptureLand(aHero);
        if (IsManualPlayer(aHero)) BattleManager.AddLandCaptureCount(1);
        // Each completed capture raises the level of the capturing hero's team.
        KyBattlePlayerManager.AddTeamLevel(group);
    }

    /// <summary>Lands tell it; nothing depends on it.</summary>
    public static void NotifyChangeCaptureState(KyStageLand land) { }

    // The end

    /// <param name="aWinnerGroup">0 for a draw, or on the host to let the lands decide</param>
    public static void NotifyGameEnd(int aWinnerGroup)
    {
        if (BattleManager == null) return;
        if (aWinnerGroup == KyGameDefine.GAME_RESULT_DRAW && IsHost()) aWinnerGroup = CalcWinnerGroup();
        // There are three cases: a spectator stops its heartbeat, a replay sends nothing, and a
        // client that plays starts sending the end of the game.
        if (IsSpectate()) KyNetworkController.StopSendHeartbeat();
        else if (!IsReplayOrSpectate()) BattleManager.StartSendGameEnd(aWinnerGroup);
        Tell(GetLocalHeroControl(), CancelVandrixTarget);
        // Must come before the second voice below, since GetOutcomeVoice takes no argument and
        // reads the stored winner.
        Instance.m_winnerGroupId = aWinnerGroup;
        KyAudioManager.PlaySystemVoice(KyAudioVoice.GetText(EAudioVoice.vo_sys_battle_game_end00));
        KyAudioManager.PlaySystemVoice(KyAudioVoice.GetText(GetOutcomeVoice()), KyBattleGuiController.GetDelayWinLoseOpen());
    }

    /// <summary>The winners strike their poses, the best one first and under the result camera.</summary>
    public static void NotifyGameResult(List<KyBattleHeroControl>? aWinnerList, AnimationClip? aCameraAnim)
    {
        if (!IsValid) return;
        KyBattleGuiResourceHolder.ClearCutInSprite();
        AdatpFogDensityStart();
        AdaptDirectionalLightRotationDefault();
        // A missing list is treated as an empty one: no poses, no best hero and no word to the
        // stage, but the result camera is still shown.
        List<KyBattleHeroControl> winners = aWinnerList ?? s_noHeroes;
        for (int i = 0; i < winners.Count; i++)
        {
            winners[i].SetRenderUpdateAlways(true);
            // Ranks count from 1, so the hero at index 0 gets GameWin(1). The order of the list is
            // the order of the ranks.
            winners[i].GameWin(i + 1);
        }
        KyBattleHeroControl? best = winners.FirstOrDefault();
        if (best != null) best.FixLODHighModel();
        ShowResultCamera(best, aCameraAnim);
        if (best != null && StageManager != null) StageManager.NotifySequenceResult(best.Hero.m_GroupId, best.HeroId, best.UserId);
    }

    protected virtual void _notifyRespawnPlayer(KyBattleHeroControl hero, bool ignoreRebirthBuff, bool ignoreResetSpecialAttackEndTimer)
    {
        KyBattleHero body = hero.Hero;
        // Ends a waiting delayed death first, so that it cannot strike the hero after it has come
        // back.
        hero.StopDelayDead();

        // A hero that goes home alive does not use up its rebirth, on any client.
        bool isReborn = !ignoreRebirthBuff && body.Hp < 1 && body.IsEnableRebirthBuff;
        (Vector3 position, Quaternion rotation) = isReborn ? GetRebirthPlace(body) : GetHomePlace(hero);
        // The buff is spent only on a real rebirth. A hero with 0 hit points and the buff gets up
        // where it fell and loses the buff; one with 50 goes home and keeps it.
        if (isReborn)
        {
            SkillFx.Under(body.Transform, m_fxRebirthName, selfManage: false);
            body.RemoveBuffDebuff(SKILL_HERO_REBIRTH);
        }
        if (IsManualPlayer(hero)) ResetCameraForRespawn(hero, isFarAway: !isReborn);

        if (!ignoreResetSpecialAttackEndTimer) hero.ResetSpecialAttackEndTimer(false);
        hero.Respawn(position, rotation);
        // An override serves one respawn. It is cleared after the place has been read, and also
        // when the hero went home, so it cannot move a later rebirth.
        body.IsOverrideRebirthPosition = false;
        // Puts the killer's model back on the hero layer. This has to happen before ForgetKiller,
        // while the hero still knows its killer.
        if (IsManualPlayer(hero) && hero.KillerObj != null) hero.KillerObj.ChangeModelLayer(LayerId.Hero);
        hero.Death.ForgetKiller();
        // Remove answers true only if the user was in the set, so a refund is paid once.
        if (m_gaugeRefunds.Remove(hero.UserId))
            hero.BattlePlayer.m_battlePlayerSkillGauge.SetCurrentValue(KyBattlePlayerSkillGauge.MaxValue);

        if (hero.IsLocalPlayer) KyNetworkControllerHub.SendActionRespawn(hero.UserId);
        hero.DisableColliderReason.SetFlag(DISABLE_COLLIDER_REASON.TYPE_DEAD, false);
        KyBattleFxHeroDeathVoxel.Revive(hero.UserId);
    }

    /// <summary>Where it stands, if the stage has no point for it.</summary>
    private static (Vector3 Position, Quaternion Rotation) GetHomePlace(KyBattleHeroControl hero)
    {
        // Tries the hero's own point, then point 1 of its group, and at last the spot where it
        // stands.
        Transform? point = GetRespawnPoint(hero.Hero.m_GroupId, hero.RespawnPointId);
        if (point == null) point = GetRespawnPoint(hero.Hero.m_GroupId, 1);
        return point != null ? (point.Position, point.Rotation) : (hero.Transform.Position, hero.Transform.Rotation);
    }

    private static (Vector3, Quaternion) GetRebirthPlace(KyBattleHero body)
    {
        (Vector3 position, Quaternion rotation) = body.IsOverrideRebirthPosition
            ? (body.OverrideRebirthPosition, body.OverrideRebirthRotation)
            : (body.Transform.Position, body.Transform.Rotation);
        // The ray starts half a unit above the position, so a floor exactly at the hero's feet is
        // still hit. From a height of 10 it runs from 10.5 down to -189.5.
        bool hasGround = Physics.RayCast(position + Vector3.UnitY / 2, -Vector3.UnitY, out _, RebirthGroundDepth,
            LayerFlag.DefaultAndStageCollider, TriggerHits.Ignore);
        // Over a void the hero returns to the last ground it stood on but keeps the rotation found
        // above.
        return (hasGround ? position : body.LastGroundPosition, rotation);
    }

    /// <summary>
    /// The three effects are independent: a killer that carries several of these components shows
    /// each of them.
    /// </summary>
    private static void CelebrateKill(KyBattleHeroControl killer, KyBattleHeroControl dead)
    {
        if (killer.SceneObject.TryGetComponent(out KyBattleSkillRoseRoad? roses)) roses.ShowRoseEffect(dead);
        if (killer.SceneObject.TryGetComponent(out KyBattleSkillFoxFire? fire)) fire.ShowCakeEffect(dead);
        if (killer.SceneObject.TryGetComponent(out KyBattleSkillPlacard? placard)) placard.ShowPlacardEffect(dead);
    }

    private static void CountKill(KyBattleHeroControl dead, KyBattleHeroControl? killer, DEATH_REASON reason)
    {
        if (BattleManager == null || GetManualPlayer() == null) return;
        // The side is judged by who died, not by who killed. If a hero of the local group falls,
        // the other team gains a kill, even without a killer.
        if (dead.Hero.m_GroupId == GetLocalPlayerGroupId()) BattleManager.AddKillCountOtherTeam(reason);
        else BattleManager.AddKillCountMyTeam(reason);
        // Counted in addition to the team's kill: when the player's own hero fells an opponent,
        // both the team count and the personal count go up.
        if (IsManualPlayer(killer)) BattleManager.AddKillCount(reason);
    }

    private static EAudioVoice GetOutcomeVoice()
    {
        // The draw is tested first because it has no winning side. A viewer has no side of its
        // own, so the voice names the colour, and whatever is not a blue win is called red.
        if (WinnerGroupId == KyGameDefine.GAME_RESULT_DRAW) return EAudioVoice.vo_sys_battle_draw00;
        if (IsReplayOrSpectate())
            return IsWinner((int)EGroupId.Blue) ? EAudioVoice.vo_sys_replay_blue_win00 : EAudioVoice.vo_sys_replay_red_win00;
        return IsPlayerWon() ? EAudioVoice.vo_sys_battle_friend_win00 : EAudioVoice.vo_sys_battle_enemy_win00;
    }
}
