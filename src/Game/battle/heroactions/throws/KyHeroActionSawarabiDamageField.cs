/*
 * Runs one strip from its first particle until it hides itself. It is set up once by
 * SetEffectObject, Initialize and SetFollowObject, in that order; each use then calls Reset, sizes
 * and times the particles, and plays them. From there FrameStep moves the effect and FixedStep
 * stretches the trigger, both by the transporter's CurrentRange. When the transporter hides, the
 * trigger goes off and the particles fade out. _timer against m_lifeTime tells the hero when the
 * action is over and limits the fading.
 */
namespace Vandrix;

/// <summary>A rolled strip: a trigger that stretches from its origin to its transporter, and the particles that show it.</summary>
public sealed partial class KyHeroActionSawarabiDamageField : Component, IRecyclable
{
    /// <summary>
    /// Seconds past m_lifeTime after which the strip is hidden, whatever its particles do.
    /// </summary>
    private const float LongestFade = 3;

    /// <summary>How far the trigger reaches up and down; and the height from which something in the way makes the ridges larger.</summary>
    private const float SIZE_Y_UPPER = 2.5f, SIZE_Y_BOTTOM = 1.5f, SIZE_Y_THORN_SIZE_CHANGE = 1.8f;

    /// <summary>
    /// Gives a height of 4 around a centre at 0.5, so the box reaches from -1.5 to 2.5 about the
    /// origin.
    /// </summary>
    private const float COLLIDER_Y_SIZE = SIZE_Y_UPPER + SIZE_Y_BOTTOM, COLLIDER_Y_CENTER = (SIZE_Y_UPPER - SIZE_Y_BOTTOM) / 2;

    /// <summary>The particles that last as long as the strip have this and one more letter for a name.</summary>
    private const string TimedName = "pt_ba00_action0";

    private static readonly MinMaxCurve s_lowThorns = new(2.2f, 2.7f), s_highThorns = new(2.7f, 3.2f);

    /// <summary>If there is one, the strip stays until it has begun to play.</summary>
    public ParticleSystem? m_disable_trigger_particle;

    private readonly RayHit[] raycastHits = new RayHit[32];
    private KyBattleHeroControl heroControl = null!;
    private KySkillParamGrowth skillParamGrowth = null!;
    private SceneObject? m_objEffect, m_objFollow;
    private SceneObject m_objField = null!;
    private SawarabiField m_field = null!;
    private SawarabiFieldForLobbyReact? m_fieldForSoccer;
    private BoxCollider fieldCollider = null!;
    private KyHeroActionSawarabiTransporter? transporter;
    private ParticleSystem[] particleSystems = [], listParticleSystemSetLifeTime = [], listParticleSystemThorn = [];
    private float m_lifeTime, _timer;
    private bool isPlayTriggerParticle;

    /// <summary>Its action keeps it and shows it again, cached or not.</summary>
    public bool IsCacheEnabled { private get; set; }

    public bool IsActive => SceneObject.ActiveSelf;
    private float ColliderSizeX => skillParamGrowth.SkillParamLink!.area_param2;

    /// <summary>
    /// Time to run the length plus the wait: 9 at a speed of 3 with a wait of 2 gives 5 s. At a
    /// speed of zero only the wait counts, which also avoids the division.
    /// </summary>
    public static float calcLifeTime(float speed, float length, float waitTime) => speed > 0 ? length / speed + waitTime : waitTime;

    public void Initialize(KyBattleHeroControl heroControl, KySkillParamGrowth growth)
    {
        particleSystems = GetComponentsInChildren<ParticleSystem>(includeInactive: true);
        this.heroControl = heroControl;
        skillParamGrowth = growth;
        // Without a trigger particle there is nothing to wait for, so FadeOut never gets to the
        // branch that reads it.
        isPlayTriggerParticle = m_disable_trigger_particle == null;
        // Needs heroControl and skillParamGrowth set, since the collider's width and both fields
        // are made from them.
        CreateSawarabiField();
        InitListParticleSystem();
    }

    public void SetEffectObject(SceneObject? obj) => m_objEffect = obj;

    public void SetFollowObject(SceneObject obj)
    {
        m_objFollow = obj;
        transporter = m_field._transporter = obj.GetComponent<KyHeroActionSawarabiTransporter>();
    }

    public void Reset()
    {
        if (m_objEffect != null) m_objEffect.Transform.LocalPosition = Vector3.Zero;
        // Shrinks the box before the objects are shown, so that it doesn't strike with the length
        // of the last use. The collider's object needs its own SetActive because FadeOut switches
        // it off.
        FitFieldColliderSize(0);
        SceneObject.SetActive(true);
        m_objField.SetActive(true);
        m_objEffect.DressFor(heroControl);
    }

    public void FitFieldColliderSize(float distance)
    {
        // With its centre at half the distance the box always begins at the origin: for 6 the
        // centre is 3, and it covers 0 to 6.
        fieldCollider.Center = new Vector3(0, COLLIDER_Y_CENTER, distance / 2);
        fieldCollider.Size = new Vector3(ColliderSizeX, COLLIDER_Y_SIZE, distance);
    }

    /// <summary>The ridges rise higher when the strip has to go over something.</summary>
    public void SetParticleStartSize(float distance)
    {
        // The ray runs 1.7 above the ground, so a crate 1 high is passed over and changes nothing.
        // An obstacle with its top at 2 is hit and counts, since 2 is not above 2.5; a wall 5 high
        // is hit but is too tall to climb. One that counts is enough.
        Vector3 origin = Transform.Position, eye = origin + Vector3.UnitY * (SIZE_Y_THORN_SIZE_CHANGE - 0.1f);
        int count = Physics.RayCastAll(eye, Transform.Forward, raycastHits, distance + 0.1f, LayerFlag.BG);
        bool climbs = false;
        for (int i = 0; i < count; i++) climbs |= raycastHits[i].Collider.Bounds.Max.Y - origin.Y <= SIZE_Y_UPPER;
        foreach (ParticleSystem thorn in listParticleSystemThorn) thorn.StartSize = climbs ? s_highThorns : s_lowThorns;
    }

    public void CalcParticleLifeTime(float speed, float length, float waitTime)
    {
        if (particleSystems.Length == 0) return;
        m_lifeTime = calcLifeTime(speed, length, waitTime);
        foreach (ParticleSystem timed in listParticleSystemSetLifeTime)
        {
            timed.Duration = m_lifeTime;
            // A lifetime given as a curve keeps its shape and is scaled to the strip's lifetime;
            // any other becomes that constant.
            timed.StartLifetime =
                timed.StartLifetime.CurveMax is { } curve ? new MinMaxCurve(curve) { Multiplier = m_lifeTime } : m_lifeTime;
        }
    }

    public void PlayParticles()
    {
        foreach (ParticleSystem particle in particleSystems) particle.Play();
        // Starts the clock together with the particles, as m_lifeTime is measured from here.
        _timer = 0;
    }

    /// <summary>
    /// Looping systems are left out, because they don't stop by themselves and would hold up the
    /// end.
    /// </summary>
    public bool IsPlayParticle() => Array.Exists(particleSystems, static particle => !particle.Loop && !particle.IsStopped);

    public void SetTransportParamBuffer() =>
        m_field.SetTransportParamBuffer(heroControl.Transform.Forward, skillParamGrowth.Skill02Param02);

    protected override void FrameStep()
    {
        if (m_objFollow == null || transporter == null || heroControl == null)
        {
            SceneObject.SetActive(false);
            return;
        }
        _timer += KyGameTimer.Game.deltaTime;
        // Ends the action for the hero even while the particles are still fading.
        if (_timer >= m_lifeTime) heroControl.Hero.bool_hero_action_after_end = true;
        // The transporter hiding itself is the signal to fade; until then the effect rides at the
        // front.
        if (!m_objFollow.ActiveSelf) FadeOut();
        else if (m_objEffect != null) m_objEffect.Transform.LocalPosition = Vector3.UnitZ * transporter.CurrentRange;
    }

    protected override void FixedStep()
    {
        // The box grows in the physics step, where its overlaps are found, and not with the drawn
        // frame.
        if (transporter != null) FitFieldColliderSize(transporter.CurrentRange);
    }

    /// <summary>
    /// Switches the trigger off first, so fading particles hurt nobody. The strip then waits for
    /// the trigger particle to have played and for the others to stop. With a lifetime of 5 s it is
    /// hidden after 8 s in any case.
    /// </summary>
    private void FadeOut()
    {
        m_objField.SetActive(false);

        // Particles that nobody sees stand still, and would never end.
        if (_timer > m_lifeTime + LongestFade) SceneObject.SetActive(false);
        else if (!isPlayTriggerParticle) isPlayTriggerParticle = m_disable_trigger_particle!.IsPlaying;
        else if (!IsPlayParticle()) SceneObject.SetActive(false);
    }

    private void CreateSawarabiField()
    {
        m_objField = new SceneObject("Collider") { Layer = LayerId.BulletObj };
        m_objField.Transform.SetParent(Transform, keepWorldPlacement: false);
        fieldCollider = m_objField.AddComponent<BoxCollider>();
        fieldCollider.IsTrigger = true;
        FitFieldColliderSize(0);
        m_field = m_objField.AddComponent<SawarabiField>();
        m_field.Initialize(heroControl, skillParamGrowth);
        if (KyBattleController.IsValid)
        {
            m_fieldForSoccer = m_objField.AddComponent<SawarabiFieldForLobbyReact>();
            m_fieldForSoccer.Initialize(heroControl, skillParamGrowth);
        }
        m_objField.SetActive(false);
    }

    private void InitListParticleSystem()
    {
        // Takes the name plus exactly one letter: "pt_ba00_action01" fits, while
        // "pt_ba00_action01_a" is too long and keeps its own lifetime.
        listParticleSystemSetLifeTime = Array.FindAll(particleSystems,
            static particle => particle.Name.Contains(TimedName, StringComparison.Ordinal) && particle.Name.Length == TimedName.Length + 1);
        listParticleSystemThorn =
            Array.FindAll(particleSystems, static particle => particle.Name.Contains("_thorn", StringComparison.Ordinal));
    }
}
