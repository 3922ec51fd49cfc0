/*
 * Changes the player camera's record and runs clips on the player and cut-in rigs. A clip moves
 * the transform of its ClipPlayer, while isPlayAnimation in the rig's CameraInfo marks it as
 * running. Play starts a clip; StopCameraAnimation ends it, on request or from UpdateRig once the
 * clip has run out. Both rigs use these two methods, each with its own ClipPlayer, CameraInfo and
 * camera.
 */
namespace Vandrix;

// The player camera's records, and the clips of both rigs.
public sealed partial class KyCameraManager
{
    private const int EventLayer = 1;

    /// <summary>Played with the next record.</summary>
    public AnimationClip? ReserveAnimetionClip { get; set; }

    public void SetPlayerCameraParam(KyMasterDataHeroCameraRecord? aCameraParam, KyBattleHeroControl? aHero)
    {
        // Has to come before the reserved clip starts, or a reserved clip with its own lens would
        // be stopped as soon as it began.
        StopPlayerCameraAnimationForce();
        // Without a hero the clip stays reserved for a later call that brings one.
        if (ReserveAnimetionClip != null && aHero != null)
        {
            PlayPlayerCameraAnimation(ReserveAnimetionClip, aHero, null, 0);
            ReserveAnimetionClip = null;
        }
        m_PlayerCamera.SetCameraParam(aCameraParam);
        if (aHero == null) return;

        // Only a giant at CustomLevel 1 whose record was not made for giants is scaled, by param1,
        // or by 1 if that parameter is missing. The result is passed on even when false, so that
        // an earlier scaling does not linger.
        bool isScaling = aHero.Rule.BecomesGiant && aHero.CustomLevel == 1 && !IsMadeForGiant(aCameraParam);
        float ratio = isScaling ? KyMasterDataAll.GetById(vdx_Param_All_ID.BATTLE_HERO_DB00_CAMERA_OFFSET_SCALE)?.param1 ?? 1 : 1;
        m_PlayerCamera.SetOffsetScaling(isScaling, ratio);
    }

    /// <param name="aTargetHeroControl">with whose speed the clip keeps step</param>
    /// <param name="event_clip">runs beside it, for its events</param>
    public void PlayPlayerCameraAnimation(
        AnimationClip? clip, KyBattleHeroControl? aTargetHeroControl, AnimationClip? event_clip, float aBeginTime)
    {
        if (clip == null) return;
        Play(m_PlayerCameraAnimation, m_playerTarget, clip, aBeginTime);
        if (event_clip != null)
        {
            m_PlayerCameraAnimation.AddClip(event_clip, event_clip.Name);
            ClipState events = m_PlayerCameraAnimation[event_clip.Name]!;
            events.Layer = EventLayer;
            // Both clips start at the same time, which keeps the events in step with the picture.
            events.Time = aBeginTime;
            m_PlayerCameraAnimation.Play(event_clip.Name);
        }
        m_PlayerCamera.PlayCameraAnimation(aTargetHeroControl, m_PlayerCameraAnimation, clip.Name);
    }

    public void StopPlayerCameraAnimation() => StopCameraAnimation(m_PlayerCameraAnimation, m_playerTarget, m_PlayerCamera);

    /// <summary>Only a clip that carries its own lens.</summary>
    public void StopPlayerCameraAnimationForce()
    {
        if (m_PlayerCamera.IsMayaCameraAnimation()) StopPlayerCameraAnimation();
    }

    public void PlayCutinCameraAnimation(AnimationClip? clip)
    {
        if (clip == null) return;
        Play(m_CutinCameraAnimation, m_cutinTarget, clip, 0);
        m_CutinCamera.PlayCameraAnimation(null, m_CutinCameraAnimation, clip.Name);
    }

    public void StopCutinCameraAnimation() => StopCameraAnimation(m_CutinCameraAnimation, m_cutinTarget, m_CutinCamera);

    /// <summary>The camera stays where the clip has left it.</summary>
    public static void StopCameraAnimation(ClipPlayer aAnimation, CameraInfo aTarget, KyPlayerCameraBase aCamera)
    {
        // Makes a second call harmless: the camera would otherwise take the rest pose for the
        // clip's last one.
        if (!aTarget.isPlayAnimation) return;
        aAnimation.Stop();
        while (aAnimation.States.Count > 0) aAnimation.RemoveClip(aAnimation.States[0].Name);
        aAnimation.Clip = null;
        aTarget.isPlayAnimation = false;
        // Has to read the animated transform before Rest clears it, or the place where the clip
        // ended is lost.
        aCamera.SetAnimationLastPos(aTarget.animTrans);
        Rest(aTarget.animTrans);
        aCamera.ExitCameraAnimation();
    }

    private static void Play(ClipPlayer animation, CameraInfo info, AnimationClip clip, float beginTime)
    {
        info.isPlayAnimation = true;
        animation.Stop();
        animation.AddClip(clip, clip.Name);
        animation.Clip = clip;
        // The state is looked up by the clip's name, so the clip must have been added first.
        animation[clip.Name]!.Time = beginTime;
        animation.Play();
        animation.Sample();         // a clip that begins late in a frame shows in that frame
    }

    private static void Rest(Transform animated)
    {
        animated.LocalPosition = Vector3.Zero;
        animated.LocalRotation = Quaternion.Identity;
        animated.LocalScale = Vector3.One;
    }

    /// <summary>
    /// A null record gives a null id, which matches none of the three, so it counts as not made for
    /// a giant.
    /// </summary>
    private static bool IsMadeForGiant(KyMasterDataHeroCameraRecord? record) => (MASTER_HERO_ID?)record?.id
        is MASTER_HERO_ID.CAM_DASH_JUMP_HUGE_DB00 or MASTER_HERO_ID.CAM_DASH_LANDING_HUGE_DB00 or MASTER_HERO_ID.CAM_DASH_HUGE_DB00;
}
