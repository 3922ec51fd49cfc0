/*
 * Finds the camera record for the hero's present state and gives it to the players whose view
 * belongs to this hero. A state leads to a camera type, the hero's rule may change that, and
 * buffs, the hero's form or a cancelled counter may then replace the record. Outside a running
 * match the plain record is used. Use hands a record over, while Turn only swings the present
 * player camera to a direction that suits its reset mode.
 */
using System.Collections;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

/// <summary>Which camera follows the hero, and where that looks.</summary>
public sealed class HeroCamera(KyBattleHeroControl control) : HeroTopic(control)
{
    /// <summary>
    /// Made on first need and then reused, both for the changed berserk camera and for the camera
    /// to return to after a counter. Its content lasts only until the next of these writes it.
    /// </summary>
    private KyMasterDataHeroCameraRecord? m_cameraParamCache;
    private HeroCameraAnimationReplacer? m_cameraAnimationReplacer;
    /// <summary>
    /// The state in which the counter's camera was taken on; RestoreCamera compares it with the
    /// state at the end of the wait.
    /// </summary>
    private int prevStateHashCamera;

    /// <summary>What plays in place of some of the common clips of cameras.</summary>
    public HeroCameraAnimationReplacer? OwnClips => m_cameraAnimationReplacer;

    public void UseClips(HeroCameraAnimationReplacer? replacer) => m_cameraAnimationReplacer = replacer;

    public KyMasterDataHeroCameraRecord? GetCurrentCameraParam() => Control.State.Row is { } state ? CameraOf(state) : null;

    /// <summary>The camera for a kill in the present state, if that has one.</summary>
    public KyMasterDataHeroCameraRecord? GetFinishCameraParam() =>
        Control.State.Row is { finish_camera_type: not 0 and var id } ? CameraWithSkills(id, isFinish: true) : null;

    public KyMasterDataHeroCameraRecord? CameraOf(KyMasterDataHeroStateRecord state)
    {
        MASTER_HERO_ID id = Control.CameraTypeOf(state);
        // The swap comes before Rule.CameraOf, so the hero's rule sees the 2-on-2 start and has
        // the last word.
        if (id == CAM_GAME_START && KyBattleController.Is2on2Battle) id = CAM_GAME_START_2ON2;
        return CameraWithSkills((int)Rule.CameraOf(id), isFinish: false);
    }

    /// <summary>A camera that plays a clip cannot be taken on in mid-flight.</summary>
    public void Override(KyMasterDataHeroCameraRecord? camera)
    {
        if (camera is null || !KyBattleController.IsValid || KyBattleController.IsGameEnded || IsAnimated(camera)) return;
        Use(camera);
    }

    /// <summary>Hands the camera to the player who follows the hero.</summary>
    public void Use(KyMasterDataHeroCameraRecord? camera)
    {
        // The two checks are independent, so a hero that owns both views sets both.
        if (KyBattleController.IsPlayerCameraOwner(Control)) KyBattleController.SetPlayerCameraParam(Control, camera);
        if (KyBattleController.IsCutinCameraOwner(Control)) KyBattleController.SetCutinCameraParam(Control, camera);
    }

    public void Turn()
    {
        if (!KyBattleController.IsPlayerCameraOwner(Control) || KyBattleController.GetCurrentPlayerCameraParam() is not { } camera) return;
        // Under manual control a dashing hero may face another way than it dashes, so the dash
        // direction counts; otherwise its facing does.
        Vector3 ahead = Hero.IsDashing() && !Control.IsEnableAI ? Control.DashDir : Transform.Forward;
        // Zero stands for "do not turn". Reset modes that are not listed end there, and so do the
        // drag mode without a touch stick and the eagle's view without an eagle.
        Vector3 direction = (MASTER_HERO_ID)camera.reset switch
        {
            CAM_INIT_FOLLOW or CAM_INIT_TARGET_FIX or CAM_INIT_FOLLOW_HIDE_CP or CAM_INIT_TARGET_FIX_HIDE_CP
                or CAM_INIT_TARGET_FIX_HIDE_STICK or CAM_INIT_TARGET_MID_FIX or CAM_INIT_TARGET_MID_FIX_HIDE_CP =>
                Towards(Control.TargetObj),
            CAM_INIT_CHARA or CAM_INIT_CHARA_HIDE_CP or CAM_INIT_CHARA_FIX or CAM_INIT_CHARA_FIX_HIDE_CP
                or CAM_INIT_CHARA_HALFFIX_OR_NONE or CAM_INIT_CHARA_FIX_NO_INTER_HIDE_CP => ahead,
            CAM_INIT_DEADMAN_FIX or CAM_INIT_DEADMAN_FIX_HIDE_CP or CAM_INIT_DEADMAN_FIX_HIDE_STICK => Towards(Control.KilledObj),
            CAM_INIT_DRAG_TARGET_FIX when KyBattleController.IsTouchStick() => Towards(Control.TargetObj),
            CAM_INIT_EAGLE_EYE when Control.Companions.Eagle != null => Control.Companions.Eagle.Transform.Forward,
            _ => Vector3.Zero,
        };
        if (direction != Vector3.Zero) KyBattleController.LookPlayerCameraDir(direction, !camera.IsNoInterpolationReset);

        // Without a target, or without a killer, the camera looks ahead instead of staying where
        // it is.
        Vector3 Towards(KyBattleObject? obj) =>
            obj != null ? KyBattleHeroControl.Flat(obj.Transform.Position - Position).Normalized() : ahead;
    }

    /// <summary>
    /// The reset mode alone tells whether a camera plays a clip.
    /// </summary>
    private static bool IsAnimated(KyMasterDataHeroCameraRecord camera) =>
        (MASTER_HERO_ID)camera.reset is CAM_INIT_ANIM_HIDE_CP or CAM_INIT_ANIM1_HIDE_CP or CAM_INIT_ANIM2_HIDE_CP;

    private KyMasterDataHeroCameraRecord? CameraWithSkills(int id, bool isFinish)
    {
        KyMasterDataHeroCameraRecord? camera = KyMasterDataHeroCamera.GetById(id);
        // An unknown id gives null. With no valid match or after its end, buffs and forms no
        // longer count.
        if (camera is null || !KyBattleController.IsValid || KyBattleController.IsGameEnded) return camera;
        return OverrideCameraParamForSkill(camera, Hero.GetBuffDebuffList(), isFinish);
    }

    /// <summary>The camera that a buff or a form of the hero wants in place of a state's own.</summary>
    private KyMasterDataHeroCameraRecord OverrideCameraParamForSkill(
        KyMasterDataHeroCameraRecord source, List<KyBattleObjectBuffDebuff> buffs, bool isFinish)
    {
        // The first matching buff in the list decides. With a camera override before the berserk
        // buff, the override wins; the other way round, the berserk camera does.
        foreach (KyBattleObjectBuffDebuff buff in buffs)
        {
            if (buff.Effect == MASTER_CARD_ID.SKILL_HERO_MODE_CHANGE_ONI) return BerserkCamera(source);
            if (buff.Effect != MASTER_CARD_ID.SKILL_CAMERA_OVERRIDE) continue;
            // A camera that plays a clip is kept, and so is the source when Param2 names no
            // record.
            return IsAnimated(source) ? source : KyMasterDataHeroCamera.GetById((int)buff.Param2) ?? source;
        }
        if (Rule.Camera(isFinish) is { } id) return KyMasterDataHeroCamera.GetById((int)id) ?? source;
        // Last choice, after buffs and form: a cancelled counter shows its camera only while the
        // hero is not attacking.
        if (Hero.IsAnyAttacking() || Control.FindHeroAction<KyHeroActionReactCounter>() is not { CanceledCamera: true } counter)
            return source;
        // Saved before the other camera is returned, so that RestoreCamera has something to go
        // back to.
        source.CopyTo(m_cameraParamCache ??= new KyMasterDataHeroCameraRecord());
        prevStateHashCamera = Hero.GetStateHash();
        Control.StartRoutine(RestoreCamera(counter.CanceledCameraDuration));
        return KyMasterDataHeroCamera.GetById((int)CAM_HERO_ACTION_CANCEL_FM00) ?? source;
    }

    /// <summary>A hero that runs wild is seen from behind, whatever it does.</summary>
    private KyMasterDataHeroCameraRecord BerserkCamera(KyMasterDataHeroCameraRecord source)
    {
        KyMasterDataHeroCameraRecord camera = m_cameraParamCache ??= new KyMasterDataHeroCameraRecord();
        // The changes below go into the copy and leave the source record as it was.
        source.CopyTo(camera);
        camera.reset = (int)CAM_INIT_CHARA_FIX;
        camera.type = (int)CAM_TYPE_NORMAL;
        KyMasterDataAllRecord? easing = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_HERO_PARAMS_RR00_CAMERASTATE_OVERRIDE);
        // A missing record or a negative number keeps the source's easing: -1 changes nothing,
        // while 0 is taken over. The comparison with null is false, so no separate check is
        // needed.
        if (easing?.param1 >= 0) camera.pos_comp = easing.param1;
        if (easing?.param2 >= 0) camera.look_comp = easing.param2;
        return camera;
    }

    private IEnumerator RestoreCamera(float seconds)
    {
        yield return new WaitSeconds(seconds);
        // If the hero has gone on to another state, that state's camera must not be replaced by
        // the old one; nor may a view that has passed to another hero.
        if (Hero.GetStateHash() == prevStateHashCamera && KyBattleController.IsPlayerCameraOwner(Control))
            KyBattleController.SetPlayerCameraParam(Control, m_cameraParamCache);
    }
}
