/*
 * Lends the main camera to the competition's room and returns it. Init loads the clips, backs up
 * the scene, flies the camera in and hangs it under the stage's camera parent, whose clips move it
 * from then on. Pause and Resume hand the camera over and back while another screen is on top, and
 * Revert restores the backup. Two flags mark the stages: isBackedUp is set before the flight,
 * m_isInitialized only after the camera has been taken.
 */
using System.Reactive;
using System.Reactive.Linq;
using common;

namespace Main.Competition;

/// <summary>Takes the home's camera and fog for the room of a competition, moves the camera there, and gives all of it back.</summary>
public sealed class CompeTopEnvironment : Component
{
    private const string
        CAMERA_ANIMATION_NAME_IN_FROM_HOME = "ch_cam_anim_menu_default_to_compe00",
        CAMERA_ANIMATION_NAME_OUT_FROM_HOME = "ch_cam_anim_menu_compe_to_default00",
        CAMERA_ANIMATION_NAME_IN_FROM_OTHER = "ch_cam_anim_menu_gacha_to_compe00",
        CAMERA_ANIMATION_NAME_OUT_FROM_OTHER = "ch_cam_anim_menu_compe_to_gacha00",
        CAMERA_ANIMATION_NAME_MAIN_LOOP = "st_cam_anim_home_compe00",
        CAMERA_ANIMATION_NAME_WIN_BLUE = "st_cam_anim_home_compe01",
        CAMERA_ANIMATION_NAME_WIN_RED = "st_cam_anim_home_compe02";

    private static readonly string[] s_mainCameraClips =
    [
        CAMERA_ANIMATION_NAME_IN_FROM_HOME, CAMERA_ANIMATION_NAME_OUT_FROM_HOME,
        CAMERA_ANIMATION_NAME_IN_FROM_OTHER, CAMERA_ANIMATION_NAME_OUT_FROM_OTHER,
    ];

    private static readonly string[] s_roomClips =
        [CAMERA_ANIMATION_NAME_MAIN_LOOP, CAMERA_ANIMATION_NAME_WIN_BLUE, CAMERA_ANIMATION_NAME_WIN_RED];

    public Color m_bgColor, m_fogColor;
    public float m_fogStartDistance, m_fogEndDistance;

    private ClipPlayer m_mainCameraAnimation = null!;
    /// <summary>
    /// Where the room's clip stood at Pause, in the clip's own time; Resume continues from there.
    /// </summary>
    private float m_cameraPauseTime;
    private bool m_isFromHomeView;

    /// <summary>The room has the camera.</summary>
    private bool m_isInitialized;
    private string m_currentCameraAnimationName = CAMERA_ANIMATION_NAME_MAIN_LOOP;

    // What the camera and the scene were before the room.
    private Transform? m_backupCameraParent;
    private Vector3 m_backupCameraAngle;
    private Color m_backupBgColor, m_backupFogColor;
    private float m_backupFogStartDistance, m_backupFogEndDistance, m_backupFieldOfView;
    private bool isBackedUp;

    private static Camera Camera => MainControl.Instance.mainCamera!;
    private static CompeEffectManager Effects => CompeEffectManager.Instance;

    /// <summary>One value when the camera has arrived.</summary>
    public IObservable<Unit> Init() => Observable.Defer(() =>
    {
        // The flights belong to the main camera's player and the room's clips to the stage's
        // player, so each group is loaded into its own.
        IEnumerable<IObservable<Unit>> loads = s_mainCameraClips.Select(name => LoadClip(m_mainCameraAnimation, name))
            .Concat(s_roomClips.Select(static name => LoadClip(Effects.CameraAnimation, name)));
        // The flight waits for every clip, and the camera is taken only when the flight is over.
        // As all of this is deferred, nothing happens before someone subscribes.
        return Streams.WhenAll(loads)
            .SelectMany(_ => FlyIn())
            .Do(_ => TakeCamera());
    });

    /// <summary>Gives the camera back. Nothing happens when the room never took it.</summary>
    public void Revert()
    {
        // Tests isBackedUp rather than m_isInitialized, so that leaving during the flight also
        // restores the colours and the fog. A second call does nothing.
        if (!isBackedUp) return;
        isBackedUp = false;
        m_mainCameraAnimation.Enabled = true;
        // Stops AfterFrameStep from overwriting the field of view that is restored below.
        m_isInitialized = false;
        HangCamera(m_backupCameraParent);
        Camera.Transform.LocalEulerAngles = m_backupCameraAngle;
        Camera.BackgroundColor = m_backupBgColor;
        Camera.FieldOfView = m_backupFieldOfView;
        SceneLook.FogColor = m_backupFogColor;
        SceneLook.FogStart = m_backupFogStartDistance;
        SceneLook.FogEnd = m_backupFogEndDistance;
    }

    /// <summary>
    /// Flies out the way the camera came: FlyIn has noted whether the home's top view was on
    /// screen.
    /// </summary>
    public void PlayBackCameraAnimation() => MainControl.Instance.HomeUtil.MainCameraAnimationBlend(
        m_isFromHomeView ? CAMERA_ANIMATION_NAME_OUT_FROM_HOME : CAMERA_ANIMATION_NAME_OUT_FROM_OTHER);

    /// <summary>For as long as another screen covers the room.</summary>
    public void Pause()
    {
        if (!m_isInitialized) return;
        // Read before the clip is stopped, so that its place is not lost.
        if (Effects.CameraAnimation[m_currentCameraAnimationName] is { } clip) m_cameraPauseTime = clip.Time;
        Effects.CameraAnimation.Stop(m_currentCameraAnimationName);
        // The room's flag stays set, which is what allows Resume to take the camera again.
        HangCamera(m_backupCameraParent);
    }

    public void Resume()
    {
        if (!m_isInitialized) return;
        HangCamera(Effects.CameraParent);
        // A loop paused at 3.2 seconds goes on from 3.2 instead of from its start.
        if (Effects.CameraAnimation[m_currentCameraAnimationName] is { } clip) clip.Time = m_cameraPauseTime;
        Effects.CameraAnimation.CrossFade(m_currentCameraAnimationName);
    }

    /// <param name="aLookAtTeam">the camera shows both teams, whichever it is</param>
    public void PlayCameraLoop(CompetitionTeam aLookAtTeam) => Blend(CAMERA_ANIMATION_NAME_MAIN_LOOP);
    public void PlayCameraWinBlue() => PlayVictory(CAMERA_ANIMATION_NAME_WIN_BLUE, isFinished: false);
    public void PlayCameraWinRed() => PlayVictory(CAMERA_ANIMATION_NAME_WIN_RED, isFinished: false);
    public void PlayCameraWinBlueFinish() => PlayVictory(CAMERA_ANIMATION_NAME_WIN_BLUE, isFinished: true);
    public void PlayCameraWinRedFinish() => PlayVictory(CAMERA_ANIMATION_NAME_WIN_RED, isFinished: true);

    protected override void CreationStep() => m_mainCameraAnimation = Camera.GetComponent<ClipPlayer>()!;

    protected override void AfterFrameStep()
    {
        // The clips can carry the field of view in the parent's Z scale: a scale of 40 gives a
        // field of view of 40. It is copied each frame while the room has the camera.
        if (m_isInitialized) Camera.FieldOfView = Effects.CameraParent.LocalScale.Z;
    }

    /// <summary>One value, also when there is no such clip.</summary>
    private static IObservable<Unit> LoadClip(ClipPlayer player, string name)
    {
        // A clip that the player already holds is not loaded again, for instance on a second
        // visit.
        if (player[name] is not null) return Observable.Return(Unit.Default);
        return YbAssetBundleLoaderEx.LoadAssetAsObservable<AnimationClip>("Camera/" + name, true).Select(clip =>
        {
            // The player may be gone by the time the clip arrives. The value is sent on in any
            // case, so that WhenAll does not wait for it in vain.
            if (clip != null && player != null) player.AddClip(clip, name);
            return Unit.Default;
        });
    }

    /// <summary>
    /// The local position and angles are kept, so the camera takes up the same place relative to
    /// its new parent.
    /// </summary>
    private static void HangCamera(Transform? parent) => Camera.Transform.SetParent(parent, keepWorldPlacement: false);

    private IObservable<Unit> FlyIn() => Observable.Defer(() =>
    {
        // Must come before the colours and the fog are set, or Revert would restore the room's
        // look.
        BackUp();
        Camera.BackgroundColor = m_bgColor;
        SceneLook.FogColor = m_fogColor;
        SceneLook.FogStart = m_fogStartDistance;
        SceneLook.FogEnd = m_fogEndDistance;
        m_isFromHomeView = MainControl.Instance.IsTopViewHome();
        string flight = m_isFromHomeView ? CAMERA_ANIMATION_NAME_IN_FROM_HOME : CAMERA_ANIMATION_NAME_IN_FROM_OTHER;
        MainControl.Instance.HomeUtil.MainCameraAnimationBlend(flight);
        // The room itself is not shown yet.
        return Streams.EveryFrame
            .Where(_ => m_mainCameraAnimation[flight] is not { IsPlaying: true } clip || clip.NormalizedTime >= 1)
            .Take(1)
            .AsUnit();
    });

    private void BackUp()
    {
        isBackedUp = true;
        m_backupCameraParent = Camera.Transform.Parent;
        m_backupCameraAngle = Camera.Transform.LocalEulerAngles;
        m_backupBgColor = Camera.BackgroundColor;
        m_backupFieldOfView = Camera.FieldOfView;
        m_backupFogColor = SceneLook.FogColor;
        m_backupFogStartDistance = SceneLook.FogStart;
        m_backupFogEndDistance = SceneLook.FogEnd;
    }

    private void TakeCamera()
    {
        // The main camera's player would otherwise go on moving the camera against the room's
        // clips.
        m_mainCameraAnimation.Enabled = false;
        Camera.Transform.LocalPosition = Vector3.Zero;
        // Hanging keeps local values, so the camera ends up at the parent's origin, turned half
        // round about the vertical axis.
        Camera.Transform.LocalEulerAngles = new Vector3(0, 180, 0);
        Effects.SceneObject.SetActive(true);
        HangCamera(Effects.CameraParent);
        PlayCameraLoop(CompetitionTeam.TEAM_NONE);
        m_isInitialized = true;
    }

    private void Blend(string name)
    {
        m_currentCameraAnimationName = name;
        Effects.CameraAnimation.CrossFade(name);
    }

    private void PlayVictory(string name, bool isFinished)
    {
        // Ends the loop at once, so the victory is not blended with it.
        Effects.CameraAnimation.Stop();
        Blend(name);
        // 1 jumps to the last picture for a victory already seen, 0 plays it from the start.
        if (Effects.CameraAnimation[name] is { } clip) clip.NormalizedTime = isFinished ? 1 : 0;
    }
}
