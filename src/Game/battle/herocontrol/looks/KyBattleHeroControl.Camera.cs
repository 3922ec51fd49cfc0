/*
 * Chooses the camera for the control's current state and turns the player's camera when asked.
 * CameraOf starts from the state's type and makes a few exceptions, CameraWithSkills looks up the
 * record, and OverrideCameraParamForSkill lets buffs come first, then the hero's form, then a
 * cancelled counter. A counter's camera is temporary: the source is saved and a routine brings it
 * back. The saved record and the berserk camera share m_cameraParamCache.
 */
using System.Collections;
using static Vandrix.MASTER_HERO_ID;

namespace Vandrix;

// Which camera follows the hero, and where that looks.
public partial class KyBattleHeroControl
{
    /// <summary>
    /// Null as long as the hero has no state.
    /// </summary>
    public KyMasterDataHeroCameraRecord? GetCurrentCameraParam() => m_curState is null ? null : CameraOf(m_curState);

    /// <summary>The camera for a kill in the present state, if that has one.</summary>
    public KyMasterDataHeroCameraRecord? GetFinishCameraParam() =>
        m_curState is { finish_camera_type: not 0 and var id } ? CameraWithSkills(id, isFinish: true) : null;

    /// <summary>The camera that a buff or a form of the hero wants in place of a state's own.</summary>
    public KyMasterDataHeroCameraRecord OverrideCameraParamForSkill(
        KyMasterDataHeroCameraRecord source, List<KyBattleObjectBuffDebuff> buffs, bool isFinish)
    {
        // List order matters: the loop ends at the first berserk or override buff, and the form
        // and counter below are not asked then.
        foreach (KyBattleObjectBuffDebuff buff in buffs)
        {
            if (buff.Effect == MASTER_CARD_ID.SKILL_HERO_MODE_CHANGE_ONI) return BerserkCamera(source);
            if (buff.Effect != MASTER_CARD_ID.SKILL_CAMERA_OVERRIDE) continue;
            bool isAnimated = (MASTER_HERO_ID)source.reset is CAM_INIT_ANIM_HIDE_CP or CAM_INIT_ANIM1_HIDE_CP or CAM_INIT_ANIM2_HIDE_CP;
            // The override yields to a camera that plays a clip, and an id without a record falls
            // back to the source.
            return isAnimated ? source : KyMasterDataHeroCamera.GetById((int)buff.Param2) ?? source;
        }
        if (FormCamera(isFinish) is { } id) return KyMasterDataHeroCamera.GetById((int)id) ?? source;
        // An attack keeps its own camera even if a counter was cancelled.
        if (FindHeroAction<KyHeroActionReactCounter>() is not { CanceledCamera: true } counter || m_hero.IsAnyAttacking()) return source;
        source.CopyTo(m_cameraParamCache ??= new KyMasterDataHeroCameraRecord());
        // Remembered together with the saved camera, as RestoreCamera gives it back only in this
        // same state.
        prevStateHashCamera = m_hero.GetStateHash();
        StartRoutine(RestoreCamera(counter.CanceledCameraDuration));
        return KyMasterDataHeroCamera.GetById((int)CAM_HERO_ACTION_CANCEL_FM00) ?? source;
    }

    /// <summary>
    /// A derived control can choose another type here; the exceptions in CameraOf are applied to
    /// its answer.
    /// </summary>
    protected virtual MASTER_HERO_ID CameraTypeOf(KyMasterDataHeroStateRecord state) => (MASTER_HERO_ID)state.camera_type;

    private KyMasterDataHeroCameraRecord? CameraOf(KyMasterDataHeroStateRecord state)
    {
        MASTER_HERO_ID id = CameraTypeOf(state);
        if (id == CAM_GAME_START && KyBattleController.Is2on2Battle) id = CAM_GAME_START_2ON2;
        // Comes after the 2-on-2 swap and so overrules it. In states other than idle and moving
        // the type found so far stays.
        if (Is(OA00) && IsAppearBackClock)
        {
            if (m_hero.IsIdle()) id = CAM_IDLE_HS_OA00;
            else if (m_hero.IsMoving()) id = CAM_MOVE_HS_OA00;
        }
        return CameraWithSkills((int)id, isFinish: false);
    }

    private KyMasterDataHeroCameraRecord? CameraWithSkills(int id, bool isFinish)
    {
        KyMasterDataHeroCameraRecord? camera = KyMasterDataHeroCamera.GetById(id);
        // The record is returned as it is when there is no match whose buffs could matter.
        if (camera is null || !KyBattleController.IsValid || KyBattleController.IsGameEnded) return camera;
        return OverrideCameraParamForSkill(camera, m_hero.GetBuffDebuffList(), isFinish);
    }

    /// <summary>A hero that runs wild is seen from behind, whatever it does.</summary>
    private KyMasterDataHeroCameraRecord BerserkCamera(KyMasterDataHeroCameraRecord source)
    {
        KyMasterDataHeroCameraRecord camera = m_cameraParamCache ??= new KyMasterDataHeroCameraRecord();
        // The edits below touch only this copy, so the source keeps its reset, type and easing.
        source.CopyTo(camera);
        camera.reset = (int)CAM_INIT_CHARA_FIX;
        camera.type = (int)CAM_TYPE_NORMAL;
        KyMasterDataAllRecord? easing = KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_HERO_PARAMS_RR00_CAMERASTATE_OVERRIDE);
        // Only zero or more replaces the easing; a negative number or a missing record leaves the
        // copied value.
        if (easing?.param1 >= 0) camera.pos_comp = easing.param1;
        if (easing?.param2 >= 0) camera.look_comp = easing.param2;
        return camera;
    }

    /// <summary>
    /// Null lets the caller go on to the counter. DB00 at custom level 1 gets its jump camera in an
    /// air dash, while at level 0 no case fits and the result is null. Only FM00 tells a finish
    /// from a normal attack; for the others isFinish makes no difference.
    /// </summary>
    private MASTER_HERO_ID? FormCamera(bool isFinish) => (MASTER_HERO_ID)HeroId switch
    {
        DB00 when m_customLevel == 1 && (m_hero.IsDashing() || m_hero.IsDashJump()) => CAM_DASH_HUGE_DB00,
        DB00 when m_customLevel == 1 && m_hero.IsDashAir() => CAM_DASH_JUMP_HUGE_DB00,
        DB00 when m_customLevel == 1 && m_hero.IsDashLanding() => CAM_DASH_LANDING_HUGE_DB00,
        FN00 when m_hero.IsAttacking() && m_hero.HasBuffDebuffByEffectId(MASTER_CARD_ID.SKILL_HERO_CUSTOM_LEVEL_SKILL_GUAGE) =>
            CAM_HERO_PASSIVE_ATTACK_FN00,
        FM00 when m_customLevel == 1 && m_hero.param_mode_change == 0 && m_hero.IsAttacking() =>
            isFinish ? CAM_FINISH_NORMAL_ABI_FAR_FM00 : CAM_ATTACK_NORMAL_ABI_FAR_FM00,
        _ => null,
    };

    private IEnumerator RestoreCamera(float seconds)
    {
        yield return new WaitSeconds(seconds);
        // Checked after the wait, because state and ownership of the view can both change
        // meanwhile.
        if (m_hero.GetStateHash() == prevStateHashCamera && KyBattleController.IsPlayerCameraOwner(this))
            KyBattleController.SetPlayerCameraParam(this, m_cameraParamCache);
    }

    private void TurnCamera()
    {
        if (KyBattleController.GetCurrentPlayerCameraParam() is not { } camera) return;
        Vector3 ahead = m_hero.IsDashing() && !IsEnableAI ? DashDir : Transform.Forward;
        // Maps the camera's reset mode to a direction; zero means that the camera is left as it
        // is. A new reset mode that should turn the camera has to be listed here.
        Vector3 direction = (MASTER_HERO_ID)camera.reset switch
        {
            CAM_INIT_FOLLOW or CAM_INIT_TARGET_FIX or CAM_INIT_FOLLOW_HIDE_CP or CAM_INIT_TARGET_FIX_HIDE_CP
                or CAM_INIT_TARGET_FIX_HIDE_STICK or CAM_INIT_TARGET_MID_FIX or CAM_INIT_TARGET_MID_FIX_HIDE_CP => Towards(TargetObj),
            CAM_INIT_CHARA or CAM_INIT_CHARA_HIDE_CP or CAM_INIT_CHARA_FIX or CAM_INIT_CHARA_FIX_HIDE_CP
                or CAM_INIT_CHARA_HALFFIX_OR_NONE or CAM_INIT_CHARA_FIX_NO_INTER_HIDE_CP => ahead,
            CAM_INIT_DEADMAN_FIX or CAM_INIT_DEADMAN_FIX_HIDE_CP or CAM_INIT_DEADMAN_FIX_HIDE_STICK => Towards(m_killedObj),
            CAM_INIT_DRAG_TARGET_FIX when KyBattleController.IsTouchStick() => Towards(TargetObj),
            CAM_INIT_EAGLE_EYE when Eagle != null => Eagle.Transform.Forward,
            _ => Vector3.Zero,
        };
        // The record also decides whether the turn is eased or made at once.
        if (direction != Vector3.Zero) KyBattleController.LookPlayerCameraDir(direction, !camera.IsNoInterpolationReset);

        // With nobody to look at, the hero's own direction serves.
        Vector3 Towards(KyBattleObject? obj) => obj != null ? Flat(obj.Transform.Position - Position).Normalized() : ahead;
    }
}
