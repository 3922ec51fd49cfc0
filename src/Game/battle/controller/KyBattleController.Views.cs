using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// The other cameras, and the moments that have a camera of their own.
public partial class KyBattleController
{
    private Routine? m_liveCameraRoutine;

    // The start

    /// <summary>The stage's own flight, for that group.</summary>
    public static void SetStageCamera(int aGroupId)
    {
        StopLiveCameraRoutine();
        if (Cameras == null || StageManager == null || !StageManager.IsValidCamera()) return;
        Cameras.SceneObject.SetActive(false);
        Cameras.CameraMode = EBattleCameraMode.Stage;
        StageManager.PlayCamera(aGroupId);
        StageManager.NotifySequenceStageCamera();
    }

    /// <summary>A team makes its entrance.</summary>
    public static void SetPlayerTeamCamera(KyBattleHeroControl aHero, AnimationClip? aCameraAnim, AnimationClip? aCameraEventAnim)
    {
        if (Cameras == null) return;
        PlayClipOn(aHero, CAM_GAME_START_EVENT, aCameraAnim, aCameraEventAnim);
        foreach (KyBattleHeroControl hero in GetAllPlayer())
            if (hero.Hero.m_GroupId == aHero.Hero.m_GroupId) hero.GameStartEvent(isFront: hero == aHero);
    }

    public static void NotifyGameCamera() => Tell(StageManager, static stage => stage.NotifySequenceGame());

    // Other views

    public static void SetOverheadCamera(KyBattleHeroControl? hero)
    {
        if (Cameras == null || hero == null) return;
        Transform? mark = StageManager != null ? StageManager.GetOverheadCameraPosition() : null;
        StopLiveCameraRoutine();
        ShowCameraRig();
        Cameras.StopPlayerCameraAnimation();
        Cameras.SetOverheadCamera(mark != null ? mark : Instance.Transform, hero.Hero.m_GroupId);
        ShowPlates(true);
    }

    /// <summary>The stick flies the camera from where it is, also up and down.</summary>
    public static void SetFreeCamera()
    {
        if (Cameras == null) return;
        StopLiveCameraRoutine();
        Cameras.StopPlayerCameraAnimation();
        Cameras.SetFreeCamera();
        ShowPlates(true);
        Tell(Stick, static stick => stick.IsXZOnly = false);
    }

    public static void OnPressOverheadCameraButton()
    {
        if (IsGameRunning) SetOverheadCamera(GetLocalHeroControl());
    }

    /// <summary>Also after the last moment, or the player would see the end from above.</summary>
    public static void OnReleaseOverheadCameraButton()
    {
        if (Cameras != null && GetCameraMode() == EBattleCameraMode.Overhead) Cameras.SetPlayerCamera();
    }

    /// <param name="aHero">none for the player's own</param>
    public static void SetARCamera(KyBattleHeroControl? aHero)
    {
        KyBattleHeroControl? hero = aHero != null ? aHero : GetLocalHeroControl();
        if (Cameras == null || hero == null) return;
        StopLiveCameraRoutine();
        ShowCameraRig();
        Cameras.SetARCamera(hero.Hero.m_GroupId);
    }

    public static void ChangeCameraFilterVisibleFromArSetting(bool isVisible)
    {
        if (Cameras == null) return;
        foreach (KyBattleCameraFringe fringe in Cameras.GetComponentsInChildren<KyBattleCameraFringe>(true))
            fringe.SetVisibleInAr(isVisible);
        foreach (LensAberrations lens in Cameras.GetComponentsInChildren<LensAberrations>(true)) lens.Enabled = isVisible;
    }

    public static void SetTutorialCamera(Transform aTarget, float aFov, float aPosInter, float aRotInter, float aFovInter, float aAnchorPosInter)
    {
        if (Cameras == null) return;
        StopLiveCameraRoutine();
        ShowCameraRig();
        Cameras.StopPlayerCameraAnimation();
        Cameras.SetTutorialCamera(aTarget, aFov, aPosInter, aRotInter, aFovInter, aAnchorPosInter);
    }

    /// <summary>Shows a hero as a broadcast would.</summary>
    /// <param name="aTarget">none for the player's own</param>
    public static void SetLiveCamera(KyBattleHeroControl? aTarget)
    {
        KyBattleHeroControl? hero = aTarget != null ? aTarget : GetLocalHeroControl();
        if (Cameras == null || hero == null) return;
        StopLiveCameraRoutine();
        if (hero.Hero.m_GroupId == (int)EGroupId.Blue) Tell(StageManager, static stage => stage.EnableLiveAreaBlue());
        else Tell(StageManager, static stage => stage.EnableLiveAreaRed());
        ShowCameraRig();
        Instance.m_liveCameraRoutine = Instance.StartRoutine(new LiveCameraDirector(Cameras, hero).StateUpdateLiveCameraSetting());
    }

    public static void StopLiveCameraRoutine()
    {
        if (IsValid) Instance.StopRoutine(Instance.m_liveCameraRoutine);
    }

    // Specials

    /// <summary>Plays the hero's own camera clip, if its state's camera is one that has a clip.</summary>
    /// <param name="isHit">also for a hero that the camera does not follow</param>
    public static void SpecialAttackStateUpdate(KyBattleHeroControl aFrom, bool isHit)
    {
        if (Cameras == null || !(isHit || IsPlayerCameraOwner(aFrom)) || aFrom.GetCurrentCameraParam() is not { } record) return;
        if ((MASTER_HERO_ID)record.reset is not (CAM_INIT_ANIM_HIDE_CP or CAM_INIT_ANIM1_HIDE_CP or CAM_INIT_ANIM2_HIDE_CP)) return;
        float time = aFrom.Hero.IsSpecialAttaking() ? aFrom.Hero.HeroAnimation.CurrentAnimationTime : 0;
        Cameras.PlayPlayerCameraAnimation(KyBattleFactory.GetHeroCameraAnimation(aFrom, record.reset), aFrom, null, time);
        aFrom.FixLODHighModel();
    }

    public static void BeginSpecialAttackEnd(KyBattleHeroControl from)
    {
        if (IsPlayerCameraOwner(from)) SetPlayerCameraParam(from, from.GetCurrentCameraParam());
    }

    public static void BeginSpecialAttackCutin(KyBattlePlayer player)
    {
        if (Cameras == null || !player.IsHeroControllerLinked()) return;
        KyBattleHeroControl hero = player.m_heroControlLink;
        Cameras.ResetCutinCameraParam();
        Cameras.SetCutinCamera(hero.Transform, hero.Hero.Transform, null);
        SetCutinCameraParam(hero, KyMasterDataHeroCamera.GetById((int)CAM_SP_SKILL_SP));     // the banner may have had to wait its turn
        Cameras.PlayCutinCameraAnimation(KyBattleFactory.GetHeroCameraAnimation(hero, (int)CAM_INIT_ANIM_HIDE_CP));
    }

    public static void EndSpecialAttackCutin() => Tell(Cameras, static cameras => cameras.EndCutinCamera());

    /// <summary>A hero that has been carried off sees the rest of the attacker's special as the attacker does.</summary>
    public static void StartVuvudiruHSHitCamera(KyBattleHeroControl attacker, KyBattleHeroControl target)
    {
        if (!IsPlayerCameraOwner(target) || attacker.GetCurrentCameraParam() is not { } record) return;
        Cameras!.SetPlayerCameraParam(record, attacker);
        Cameras.SetPlayerCamera(target.Transform, attacker.Hero.Transform, null);
        if (attacker.Hero.IsSpecialAttaking()) SpecialAttackStateUpdate(attacker, isHit: true);
    }

    // Deaths and the result

    private static void ShowDeath(KyBattleHeroControl dead, KyBattleHeroControl? killer)
    {
        if (Cameras == null) return;
        if (IsManualPlayer(dead) && !dead.Hero.IsEnableRebirthBuff)
        {
            Cameras.StopPlayerCameraAnimation();
            Cameras.PlayDead();
        }
        if (!IsManualPlayer(killer) || killer!.Hero.Hp < 1) return;
        if (killer.View.GetFinishCameraParam() is { } finish)
            Cameras.SetPlayerFinishCameraParam(finish, KyBattleParam.Instance.CAMERA_HERO_FINISH_TIME);
        Cameras.PlayKill();
    }

    private static void ResetCameraForRespawn(KyBattleHeroControl hero, bool isFarAway)
    {
        SetPlayerCamera(null);
        CancelVandrixTarget(hero);
        if (Cameras == null) return;
        if (isFarAway) Cameras.EnablePositionInterpolation(KyBattleParam.Instance.CAMERA_HERO_RESPAWN_INTER, false);
        Cameras.EndDead();
    }

    private static void ShowResultCamera(KyBattleHeroControl? best, AnimationClip? clip)
    {
        if (Cameras == null) return;
        StopLiveCameraRoutine();
        Cameras.EndDead();
        Cameras.ForceEndFinishCamera();
        if (best != null && clip != null) PlayClipOn(best, MASTER_HERO_ID.CAM_MVP, clip, null);
        else if (StageManager != null && StageManager.IsValidCamera()) SetStageCamera(GetLocalPlayerGroupId());
        else if (best != null) PlayClipOn(best, MASTER_HERO_ID.CAM_MVP, null, null);
    }

    private static void PlayClipOn(KyBattleHeroControl hero, MASTER_HERO_ID camera, AnimationClip? clip, AnimationClip? eventClip)
    {
        ShowCameraRig();
        SetPlayerCameraParam(hero, KyMasterDataHeroCamera.GetById((int)camera));
        Cameras!.SetPlayerCamera(null, hero.Hero.Transform, null);      // nobody's, or the hero's next state would end the clip
        Cameras.PlayPlayerCameraAnimation(clip, null, eventClip, 0);
        SkipPlyaerCameraInterporlation();
    }

    /// <summary>The names over heroes and lands.</summary>
    private static void ShowPlates(bool isShown)
    {
        KyBattleGuiPlayerNameManager.SetIsShow(isShown);
        KyBattleGuiStageLandNameManager.SetIsVisible(isShown);
    }

    /// <summary>The battle's cameras take over from the stage's.</summary>
    private static void ShowCameraRig()
    {
        Cameras!.SceneObject.SetActive(true);
        if (StageManager != null) StageManager.StopCamera();
    }
}
