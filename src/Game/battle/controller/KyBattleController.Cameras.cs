/*
 * Steers the camera that follows a hero and fits the footer, stick and name plates to it. A change
 * of view runs from SetPlayerCamera, which picks the hero, through SetPlayerCameraParam, which
 * fills in a missing record, to the virtual _setPlayerCameraParam, which does the work. The record
 * drives both halves: its type chooses what is framed, its reset chooses what is hidden.
 * m_hideFooterGui and m_hideStick remember the last choice, so that the interface moves when it
 * changes. The static calls reach the camera manager through Cameras and do nothing, or answer
 * with a neutral value, while there is none.
 */
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// The camera that follows a hero, and what the interface does meanwhile.
public partial class KyBattleController
{
    /// <summary>What the player camera's record has hidden.</summary>
    [NotInTemplate] public bool m_hideFooterGui, m_hideStick;

    /// <summary>
    /// Looked up anew at each use. Instance is not touched unless IsValid holds, so callers need
    /// only test the result for null.
    /// </summary>
    private static KyCameraManager? Cameras => IsValid ? Instance.m_CameraManager : null;

    public static EBattleCameraMode GetCameraMode() => Cameras != null ? Cameras.CameraMode : EBattleCameraMode.None;
    public static Camera? GetPlayerCamera() => Cameras != null ? Cameras.m_Camera : null;
    public static Camera? GetStageCamera() => StageManager != null ? StageManager.GetStageCamera() : null;
    public static KyARCamera? GetArCamera() => Cameras != null ? Cameras.GetArCamera() : null;
    public static Transform? GetBattleCameraTransform() => Cameras != null ? Cameras.PlayerCameraTrans : null;
    public static Transform? GetBattleCameraBaseTransform() => Cameras != null ? Cameras.PlayerCameraBaseTrans : null;
    public static Transform? GetBattleAnimationCameraTransform() => Cameras != null ? Cameras.AnimationCameraTrans : null;
    public static Quaternion GetBattleCameraTargetRotation() => Cameras != null ? Cameras.PlayerCameraTargetRotation : Quaternion.Identity;
    public static KyMasterDataHeroCameraRecord? GetCurrentPlayerCameraParam() => Cameras != null ? Cameras.PlayerCameraParam : null;
    public static Vector3 WorldToScreenPos(Vector3 worldPosition) =>
        Cameras != null ? Cameras.WorldToScreenPos(worldPosition) : Vector3.Zero;
    /// <summary>
    /// Compares with the control's own transform, which FollowHero hands over as the first argument
    /// of SetPlayerCamera, and not with the body's transform, which is merely the default thing to
    /// frame.
    /// </summary>
    public static bool IsPlayerCameraOwner(KyBattleHeroControl? hero) =>
        Cameras != null && hero != null && Cameras.PlayerOwner == hero.Transform;
    public static bool IsCutinCameraOwner(KyBattleHeroControl? hero) =>
        Cameras != null && hero != null && Cameras.CutinOwner == hero.Transform;
    public static JitterMotion? GetPlayerCameraJitterMotion() => Cameras != null ? Cameras.GetPlayerJitterMotion() : null;
    public static Vector3 GetDeviverCameraOffset() => StageManager != null ? StageManager.GetDeviverCameraOffert() : Vector3.Zero;
    public static float GetDeviverHsCameraHight() => StageManager != null ? StageManager.GetDeviverCameraHightParam() : 0;

    // Whom it follows

    /// <param name="aHero">none for the player's own</param>
    public static void SetPlayerCamera(KyBattleHeroControl? aHero)
    {
        KyBattleHeroControl? hero = aHero != null ? aHero : GetLocalHeroControl();
        // Once the result is being cut, the result camera keeps the view and requests to follow a
        // hero are dropped.
        if (Cameras == null || hero == null || IsGameResultCutting) return;
        ShowCameraRig();
        SetPlayerCameraParam(hero, hero.GetCurrentCameraParam());
    }

    /// <summary><see cref="SetPlayerCamera"/> with a hard cut.</summary>
    public static void SetPlayerCameraFromTeamCamera(KyBattleHeroControl? aHero)
    {
        // The order matters: following a new target can start a glide in FollowWith, and the skip
        // after it ends that glide. The other way round, the view would still drift to the new
        // hero.
        SetPlayerCamera(aHero);
        SkipPlyaerCameraInterporlation();
    }

    public static void SetPlayerCameraFromBattleWatch(KyBattleHeroControl hero) => SetPlayerCameraParamFromBattleWatch(hero);

    public static void SetPlayerCameraParamFromBattleWatch(KyBattleHeroControl hero)
    {
        SetPlayerCamera(hero);
        // FollowWith starts a glide only if a target changed; here one starts even with the same
        // targets. A hero in the middle of its special is left out, so its camera gets no extra
        // glide from here.
        if (Cameras != null && !hero.Hero.IsSpecialAttaking())
            Cameras.EnablePositionInterpolation(KyBattleParam.Instance.CAMERA_HERO_CHANGE_TARGET_POS_INTER, false);
    }

    /// <summary>
    /// A null record means the idle camera, so passing null is the way back to the ordinary view.
    /// Unlike its callers here, this method does not stop during the result cut; only the glide is
    /// held back then, in FollowWith.
    /// </summary>
    public static void SetPlayerCameraParam(KyBattleHeroControl aHero, KyMasterDataHeroCameraRecord? aCameraParam)
    {
        if (Cameras != null)
            Instance._setPlayerCameraParam(aHero, aCameraParam ?? KyMasterDataHeroCamera.GetById((int)MASTER_HERO_ID.CAM_IDLE));
    }

    public static void SetPlayerCameraParamFromAI(KyBattleHeroControl hero, KyMasterDataHeroCameraRecord? record)
    {
        // The AI may not take the view away from the result cut or from a camera whose reset is
        // the fireworks one. Without a current record the pattern does not match and the change
        // goes through.
        if (IsGameResultCutting || GetCurrentPlayerCameraParam() is { reset: (int)CAM_INIT_FIREWORKS_VIEWING }) return;
        SetPlayerCameraParam(hero, record);
    }

    /// <summary>For the hero that the camera follows now.</summary>
    public static void SetPlayerCameraParamFromCamera(KyMasterDataHeroCameraRecord? aCameraParam)
    {
        if (Cameras == null || BattleManager == null || IsGameResultCutting) return;
        // The camera knows its owner only as a transform, so the hero is looked up from it. If no
        // player's hero belongs to that transform, the camera keeps its record.
        KyBattleHeroControl? hero = BattleManager.GetPlayerHero(Cameras.PlayerOwner);
        if (hero != null) SetPlayerCameraParam(hero, aCameraParam);
    }

    /// <summary>
    /// A null record leaves the cut-in camera as it is; no idle record is put in its place, as
    /// SetPlayerCameraParam does.
    /// </summary>
    public static void SetCutinCameraParam(KyBattleHeroControl hero, KyMasterDataHeroCameraRecord? record)
    {
        if (Cameras != null && record is not null) Cameras.SetCutinCameraParam(record);
    }

    /// <summary>Changes what a camera of that type frames; where the thing is missing, they stay as they are.</summary>
    public static void GetCameraTarget(int aCameraReset, KyBattleHeroControl hero, ref Transform? target1, ref Transform? target2)
    {
        // FollowHero passes the record's type here, not its reset. A type that is not listed gives
        // null and so keeps the caller's targets.
        Transform? framed = (MASTER_HERO_ID)aCameraReset switch
        {
            CAM_TYPE_TARGET or CAM_TYPE_TARGET_MID => TransformOf(hero.TargetObj),
            CAM_TYPE_DEADMAN => TransformOf(hero.KilledObj),
            CAM_TYPE_KILLER => TransformOf(hero.KillerObj),
            CAM_TYPE_FRIEND_RESPAWN => GetRespawnPoint(hero.Hero.m_GroupId, 1),
            CAM_TYPE_EAGLE_EYE => hero.FindHeroAction<KyHeroActionEagleControl>()?.EagleTransform,
            MASTER_HERO_ID.CAM_VUVUDIRU_SP_HIT => TransformOf(hero.VuvudiruHSHitOwner),
            _ => null,
        };
        if (framed == null) return;
        // FollowHero comes in with the hero's body and null. For an enemy E, CAM_TYPE_TARGET makes
        // that E and null, so the hero is no longer a target, while CAM_TYPE_TARGET_MID makes it
        // body and E, so both are.
        if (aCameraReset == (int)CAM_TYPE_TARGET_MID) target2 = framed;
        else target1 = framed;
    }

    /// <summary>
    /// Changes the targets but neither the record nor the interface. The next SetPlayerCameraParam
    /// works the targets out again from its record, so an override lasts only until then.
    /// </summary>
    public static void OverrideCameraTarget(KyBattleHeroControl aOwner, Transform? aTarget1, Transform? aTarget2)
    {
        if (Cameras != null) Cameras.SetPlayerCamera(aOwner.Transform, aTarget1, aTarget2);
    }

    // How it moves

    public static void SkipPlyaerCameraInterporlation()
    {
        if (Cameras == null) return;
        Cameras.DisablePositionInterpolation();
        Cameras.ResetPos();
    }

    public static void SetBattleCameraTargetRotation(Quaternion aRot)
    {
        if (Cameras != null) Cameras.PlayerCameraTargetRotation = aRot;
    }

    public static void OverwritePlayerCameraPreTargetRotation(Transform transform)
    {
        if (Cameras != null) Cameras.OverwritePlayerCameraPreTargetRotation(transform);
    }

    public static void LookPlayerCameraDir(Vector3 aDir, bool doInterpolation)
    {
        if (Cameras != null) Cameras.LookDir(aDir, doInterpolation);
    }

    public static void LookAtTargetPlayerCameraImmediate(Transform transform) =>
        Tell(Cameras, cameras => cameras.LookAtTargetPlayerCameraImmediate(transform));

    public static void SetForceLookPlayerCamera(Vector3 worldLookFrom, Vector3 worldLookTo, float duration, float interpolation,
        bool endCameraWarp, KyBattleHeroControl? aHeroControl, Vector3? upwards = null) =>
        Tell(Cameras, cameras => cameras.SetForceLook(worldLookFrom, worldLookTo, duration, interpolation, endCameraWarp, aHeroControl, upwards));

    public static void SetForceLookPlayerCamera2(Vector3 worldLookFromStart, Vector3 worldLookToStart, Vector3 worldLookFromEnd,
        Vector3 worldLookToEnd, float duration, float interpolation, bool endCameraWarp, KyBattleHeroControl? aHeroControl,
            Vector3? upwards = null) =>
        Tell(Cameras, cameras => cameras.SetForceLook2(worldLookFromStart, worldLookToStart, worldLookFromEnd, worldLookToEnd,
            duration, interpolation, endCameraWarp, aHeroControl, upwards));

    public static void StopPlayerCameraAnimation() => Tell(Cameras, static cameras => cameras.StopPlayerCameraAnimation());
    public static void RevertPreCameraParamPlayerCamera() => Tell(Cameras, static cameras => cameras.RevertPreCameraParamPlayerCamera());
    public static void DestroyCameraShake(KyCameraShake shake) => Tell(Cameras, cameras => cameras.DestroyCameraShake(shake));

    public static void RevertPlayerCameraJitterMotionShakeDefaultParam() =>
        Tell(Cameras, static cameras => cameras.RevertPlayerCameraJitterMotionShakeDefaultParam());

    public static KyCameraShake? PlayCameraShake(float aDelay, float aDuration, float aFadeOutDuration, float aPower, bool aIsAutoDeath) =>
        Cameras != null ? Cameras.PlayCameraShake(aDelay, aDuration, aFadeOutDuration, aPower, aIsAutoDeath) : null;

    protected virtual void _setPlayerCameraParam(KyBattleHeroControl hero, KyMasterDataHeroCameraRecord? record)
    {
        // A null record stops everything here, before the camera or the interface is touched, so
        // the two do not fall out of step.
        if (m_CameraManager == null || record is null) return;
        FollowWith(m_CameraManager, hero, record);
        // The footer follows the camera: its deck belongs to the hero that is watched, which need
        // not be the player's own.
        KyBattleGuiFooter.SetDeckOwner(hero);
        AdaptInterface((MASTER_HERO_ID)record.reset);
        // Only the value 1 shows the plates; any other number hides them.
        ShowPlates(record.visible_ui_name == 1);
        if (m_UIStick != null) m_UIStick.IsXZOnly = true;
        // Comes last, so the hit camera starts on top of the view and interface that the record
        // has just set. Without an owner of the hit, the record's view simply stays.
        if (record.type == (int)CAM_TYPE_VUVUDIRU_HS_HIT && hero.VuvudiruHSHitOwner != null)
            StartVuvudiruHSHitCamera(hero.VuvudiruHSHitOwner, hero);
    }

    /// <summary>The view glides to another target.</summary>
    protected static void FollowWith(KyCameraManager cameras, KyBattleHeroControl hero, KyMasterDataHeroCameraRecord record)
    {
        (Transform? before1, Transform? before2) = (cameras.TargetTrans1, cameras.TargetTrans2);
        // The old targets are read before this call because it replaces them; read afterwards,
        // they would be equal and no glide would ever start.
        FollowHero(cameras, hero, record);
        // One changed target is enough. A new record with the same targets starts no glide here.
        if (!IsGameResultCutting && (before1 != cameras.TargetTrans1 || before2 != cameras.TargetTrans2))
            cameras.EnablePositionInterpolation(KyBattleParam.Instance.CAMERA_HERO_CHANGE_TARGET_POS_INTER, false);
    }

    private static void FollowHero(KyCameraManager cameras, KyBattleHeroControl hero, KyMasterDataHeroCameraRecord record)
    {
        // The body is the fallback target. GetCameraTarget replaces it only when the thing it
        // looks for exists, so a target camera without an enemy still frames the hero.
        Transform? target1 = hero.Hero.Transform, target2 = null;
        GetCameraTarget(record.type, hero, ref target1, ref target2);
        cameras.SetPlayerCameraParam(record, hero);
        cameras.SetPlayerCamera(hero.Transform, target1, target2);
    }

    private static Transform? TransformOf(Component? thing) => thing != null ? thing.Transform : null;

    /// <summary>
    /// Maps a record's reset to what is hidden. A value in none of the cases changes nothing, so
    /// the interface keeps the state of the camera before. The ranges go by the numeric order of
    /// the constants: a new constant whose number falls inside a range joins that group without any
    /// change here.
    /// </summary>
    protected void AdaptInterface(MASTER_HERO_ID reset)
    {
        switch (reset)
        {
            // The ordinary cameras: everything comes back, and so does the default light.
            case >= CAM_INIT_NONE and <= CAM_INIT_DEADMAN_FIX:
            case CAM_INIT_DRAG_TARGET_FIX or CAM_INIT_CHARA_FIX or CAM_INIT_CHARA_HALFFIX_OR_NONE:
            case CAM_INIT_EAGLE_EYE or CAM_INIT_FIREWORKS_VIEWING:
                SetHidden(footer: false, stick: false);
                KyBattleLightEffect.RevertDefault();
                break;
            // Footer and stick both go, and the light still returns to its default.
            case (>= CAM_INIT_FOLLOW_HIDE_CP and <= CAM_INIT_ANIM_HIDE_CP) or CAM_INIT_CHARA_FIX_HIDE_CP
                or CAM_INIT_CHARA_FIX_NO_INTER_HIDE_CP:
                SetHidden(footer: true, stick: true);
                KyBattleLightEffect.RevertDefault();
                break;
            // Only the stick goes. The light is left alone, unlike in the two groups above.
            case >= CAM_INIT_TARGET_FIX_HIDE_STICK and <= CAM_INIT_DEADMAN_FIX_HIDE_STICK:
                SetHidden(footer: false, stick: true);
                break;
            // Hides the same as the earlier HIDE_CP group but keeps the present light, which is
            // why the two are not merged.
            case CAM_INIT_ANIM1_HIDE_CP or CAM_INIT_ANIM2_HIDE_CP:
                SetHidden(footer: true, stick: true);
                break;
        }
    }

    /// <summary>The footer takes the stick along when it slides.</summary>
    private void SetHidden(bool footer, bool stick)
    {
        const KyBattleGuiFooter.SLIDE_OUT_TYPE Reason = KyBattleGuiFooter.SLIDE_OUT_TYPE.SLIDE_OUT_TYPE_CAMERA;
        // Slides only when the wish differs from the stored flag. Two hiding cameras in a row
        // slide the footer out once.
        if (footer && !m_hideFooterGui)
        {
            KyBattleGuiFooter.SlideOut(false, Reason);
            KyBattleGuiHeader.SlideOutScore();
        }
        else if (!footer && m_hideFooterGui)
        {
            // Brings the stick back together with the footer, so m_hideStick is cleared at once
            // and the test below starts from a visible stick.
            KyBattleGuiFooter.SlideIn(Reason);
            KyBattleGuiHeader.SlideInScore();
            m_hideStick = false;
        }
        // Going from footer and stick hidden to only the stick hidden, the slide-in has just
        // cleared m_hideStick, so the stick is hidden again here. With the flag still true this
        // call would be skipped and the stick would stay in view. While the footer is out, nothing
        // is done to hide the stick, since it went along.
        if (!footer && stick && !m_hideStick) HideInputStick();
        else if (!stick && m_hideStick) KyBattleUtility.UpdateInputStickVisibleForAi();
        // Written last, because the tests above compare the new wish with the old flags.
        m_hideFooterGui = footer;
        m_hideStick = stick;
    }
}
