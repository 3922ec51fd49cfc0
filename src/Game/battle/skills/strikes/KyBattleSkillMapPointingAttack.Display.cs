/*
 * Runs the overlay of the choosing phase: the effects before the camera, the fog, and the pausing
 * of both when time is frozen. OpenDisplay creates the effects, ShowChoice and ShowOutcome change
 * them as points are chosen or time runs out, and CloseDisplay hides them and brings the fog back.
 * Two lists carry the state: m_shown holds what CloseDisplay must hide, and effects holds the
 * particles that SetFrozen pauses. An empty m_shown also tells FrameStep that no display is open.
 */
namespace Vandrix;

// What the player sees over the stage while choosing: effects that hang before the camera.
public sealed partial class KyBattleSkillMapPointingAttack
{
    private const string DisplayStartFxName = "fx_mc00_special_01_display_start", DisplayMainFxName = "fx_mc00_special_01_display_loop";
    private const string DisplayCompeteFxName = "fx_mc00_special_01_display_completed";
    private const string DisplayTimeOutFxName = "fx_mc00_special_01_display_auto", DisplayTimerFxName = "fx_mc00_special_01_display_timer";
    private const string DisplayBulletsFxName = "fx_mc00_special_01_display_bullet";
    private const string DisplayLockOnFxName = "fx_mc00_special_01_display_lock";

    /// <summary>Along the ray of its tap.</summary>
    private const float MarkerDistance = 0.5f;

    /// <summary>What is hidden when the time is over, and the particles that keep the game's time.</summary>
    private readonly List<SceneObject?> m_shown = [];
    private readonly List<ParticleSystem> effects = [];
    private ParticleSystem[] displayTimerFxSystems = [];
    private KyBattleSkillMapPointingAttackBullets? displayBulletsFxObj;

    /// <summary>The stage has fog, which is switched off for the view from above.</summary>
    private bool m_owesFog;

    public static void SetDisableFog(KyBattleHeroControl ctrl)
    {
        if (!KyBattleController.IsManualPlayer(ctrl)) return;
        if (!ctrl.SceneObject.TryGetComponent(out KyBattleSkillMapPointingAttack? attack)) return;

        // The debt is added to, not overwritten: a second call finds the fog already off and would
        // otherwise forget that it must come back.
        attack.m_owesFog |= SceneLook.Fog;
        SceneLook.Fog = false;
    }

    /// <summary>
    /// Does nothing unless SetDisableFog took the fog away, so a stage without fog does not get
    /// any.
    /// </summary>
    public static void SetEnableFog(KyBattleHeroControl ctrl)
    {
        if (!ctrl.SceneObject.TryGetComponent(out KyBattleSkillMapPointingAttack? attack) || !attack.m_owesFog) return;

        attack.m_owesFog = false;
        SceneLook.Fog = true;
    }

    public static void ChangeSimulationSpeed(ParticleSystem particles, float speed) => particles.SimulationSpeed = speed;

    /// <summary>The special can be broken off between the camera's rise and the choosing.</summary>
    protected override void FrameStep()
    {
        // With a display open, CloseDisplay gives the fog back. This covers a special that ended
        // before OpenDisplay was reached.
        if (m_owesFog && m_shown.Count == 0 && !heroControl.Hero.IsSpecialAttaking()) SetEnableFog(heroControl);
    }

    private static SceneObject? Overlay(string name) =>
        SkillFx.Under(KyBattleController.GetBattleCameraBaseTransform(), name, selfManage: false);

    private static ParticleSystem[] ParticlesOf(SceneObject? effect) =>
        effect != null ? effect.GetComponentsInChildren<ParticleSystem>(true) : [];

    private void OpenDisplay()
    {
        SetDisableFog(heroControl);
        SceneObject? start = Overlay(DisplayStartFxName), loop = Overlay(DisplayMainFxName), timer = Overlay(DisplayTimerFxName);
        SceneObject? icons = Overlay(DisplayBulletsFxName);
        // The start effect is left out, so CloseDisplay does not hide it, though its particles are
        // paused with the rest. Entries may be null, which is why CloseDisplay checks each one.
        m_shown.AddRange([loop, timer, icons]);
        displayBulletsFxObj = icons.Part<KyBattleSkillMapPointingAttackBullets>();
        if (displayBulletsFxObj != null) displayBulletsFxObj.SetDisplayAll(true);

        displayTimerFxSystems = ParticlesOf(timer);
        effects.AddRange([.. ParticlesOf(start), .. ParticlesOf(loop), .. displayTimerFxSystems]);
        foreach (ParticleSystem particles in effects) ChangeSimulationSpeed(particles, KyGameTimer.Game.timeScale);
    }

    /// <summary>
    /// The index is the number of points chosen before this one, so the first choice hides icon 0.
    /// </summary>
    private void ShowChoice(int index, Transform camera, Vector3 place)
    {
        m_shown.Add(KyBattleFactory.CreateEffect(DisplayLockOnFxName, place, camera.Rotation, Vector3.One, 1, camera));
        if (displayBulletsFxObj != null) displayBulletsFxObj.SetDisplay(index, false);
    }

    /// <summary>
    /// A full choice stops the timer's particles where they are and shows an effect that stays
    /// until CloseDisplay. Otherwise the time-out effect is left to itself and the remaining icons
    /// go.
    /// </summary>
    private void ShowOutcome(bool isComplete)
    {
        if (isComplete)
        {
            foreach (ParticleSystem particles in displayTimerFxSystems) ChangeSimulationSpeed(particles, 0);
            m_shown.Add(Overlay(DisplayCompeteFxName));
            return;
        }
        Overlay(DisplayTimeOutFxName);
        if (displayBulletsFxObj != null) displayBulletsFxObj.SetDisplayAll(false);
    }

    private void CloseDisplay()
    {
        SetEnableFog(heroControl);
        foreach (SceneObject? effect in m_shown)
            if (effect != null) effect.SetActive(false);
        m_shown.Clear();
        // Forgetting the pointer makes MovePointer create a new one, starting at the middle of the
        // screen, the next time.
        m_pointerFx = null;
        effects.Clear();
    }

    private void SetFrozen(bool isFrozen)
    {
        foreach (ParticleSystem particles in effects)
        {
            // The list already holds the particle systems of the children, so each is paused and
            // resumed on its own. Only paused ones are played again, or a finished effect would
            // start over.
            if (isFrozen) particles.Pause(withChildren: false);
            else if (particles.IsPaused) particles.Play(withChildren: false);
        }
        if (isFrozen) heroControl.Hero.HeroAnimation.StopUpdate();
        else heroControl.Hero.HeroAnimation.StartUpdate();
        if (!KyBattleController.IsPlayerCameraOwner(heroControl)) return;

        KyPlayerCamera camera = KyBattleController.Instance.m_CameraManager!.PlayerCamera;
        if (isFrozen) camera.StopUseUnscaledDeltaTimeWhenFollowTarget();
        else camera.StartUseUnscaledDeltaTimeWhenFollowTarget();
    }
}
