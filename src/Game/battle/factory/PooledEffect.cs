/*
 * Wraps one effect object so that it can be played again instead of being made anew. The
 * constructor looks up the parts once and marks them as cached; after that IsInUse asks those
 * parts whether the effect still runs, and Reuse places it and restarts them. SetScale works apart
 * from this cycle and remembers the last particle scale, so a reused effect keeps its old scale
 * until SetScale is called again.
 */
namespace Vandrix;

/// <summary>An effect that the factory has made, with the parts that tell when it has ended and that start it anew.</summary>
internal sealed class PooledEffect
{
    private readonly YbLinkModelParticle[] m_models = [];
    private readonly KyDestroyTimer[] m_timers = [];
    private readonly IRecyclable[] m_recyclables = [];
    private readonly KyFxHeroSkill? m_card;
    private readonly KyBattleFxInOutEffect? m_inOut;

    /// <summary>The template's sizes, from the first use that changes them.</summary>
    private (ParticleSystem System, MinMaxCurve Size)[]? m_sizes;
    /// <summary>
    /// Starts at 1, the scale of the template's own sizes, so a first call with 1 leaves the
    /// particle systems untouched.
    /// </summary>
    private float m_particleScale = 1;

    public PooledEffect(SceneObject effect, bool isCached)
    {
        SceneObject = effect;
        m_inOut = effect.GetComponent<KyBattleFxInOutEffect>();
        // Without caching the part arrays stay empty and m_card stays null, so IsInUse depends
        // only on whether the object is active.
        if (!isCached) return;

        m_models = effect.GetComponentsInChildren<YbLinkModelParticle>(true);
        m_timers = effect.GetComponentsInChildren<KyDestroyTimer>(true);
        m_recyclables = effect.GetComponentsInChildren<IRecyclable>(true);
        m_card = effect.GetComponent<KyFxHeroSkill>();
        foreach (YbLinkModelParticle model in m_models) model.IsCached = true;
        foreach (KyDestroyTimer timer in m_timers) timer.IsCached = true;
        foreach (IRecyclable recyclable in m_recyclables) recyclable.IsCacheEnabled = true;
        if (m_card != null) m_card.IsCached = true;
    }

    public SceneObject SceneObject { get; }

    /// <summary>A hidden effect has ended, whatever its parts say; a shown one has when all parts that can end have.</summary>
    public bool IsInUse
    {
        get
        {
            if (!SceneObject.ActiveSelf) return false;
            foreach (YbLinkModelParticle model in m_models)
                if (model != null && model.IsActive) return true;
            foreach (KyDestroyTimer timer in m_timers)
                if (timer != null && timer.IsActive) return true;
            foreach (IRecyclable recyclable in m_recyclables)
                if (recyclable.IsActive) return true;
            // Reached when no listed part is active. A card then decides alone. Without one, an
            // effect with no parts (0 == 0) counts as in use for as long as it is shown, while one
            // with two ended timers (2 == 0 is false) is free.
            return m_card != null ? m_card.IsActive : m_models.Length + m_timers.Length + m_recyclables.Length == 0;
        }
    }

    public void Reuse(Vector3 position, Quaternion rotation)
    {
        // The pose is set before the object is activated, so nothing that starts on activation
        // sees the old place.
        SceneObject.Transform.Position = position;
        SceneObject.Transform.Rotation = rotation;
        SceneObject.SetActive(true);
        // An effect can be free while still active, and SetActive then changes nothing, so the
        // parts are restarted explicitly.
        foreach (YbLinkModelParticle model in m_models)
            if (model != null) model.Resume();
        foreach (KyDestroyTimer timer in m_timers)
            if (timer != null) timer.Resume();
        if (m_card != null) m_card.Resume();
        foreach (IRecyclable recyclable in m_recyclables) recyclable.Reset();
    }

    public void SetScale(Vector3 scale, float particleScale)
    {
        SceneObject.Transform.LocalScale = scale;
        if (m_inOut != null) m_inOut.InitialScale = scale;
        // The transform's scale is written on every call, but the particle sizes only when their
        // factor changes.
        if (particleScale == m_particleScale) return;

        m_particleScale = particleScale;
        // Sizes are noted before the first change, and later factors apply to these, not to the
        // current ones: a size of 2 scaled by 0.5 and then by 3 becomes 1 and then 6, not 3.
        m_sizes ??= [.. SceneObject.GetComponentsInChildren<ParticleSystem>(true).Select(static system => (system, system.StartSize))];
        foreach ((ParticleSystem system, MinMaxCurve size) in m_sizes) system.StartSize = Scaled(size, particleScale);
    }

    /// <summary>
    /// Constants are multiplied themselves, so a range of 1 to 2 at factor 3 becomes 3 to 6. Curves
    /// keep their shape and only their multiplier grows.
    /// </summary>
    private static MinMaxCurve Scaled(MinMaxCurve size, float factor) => size.Mode switch
    {
        RangeMode.Constant => new MinMaxCurve(size.Constant * factor),
        RangeMode.TwoConstants => new MinMaxCurve(size.ConstantMin * factor, size.ConstantMax * factor),
        RangeMode.Curve => new MinMaxCurve(size.CurveMax!) { Multiplier = size.Multiplier * factor },
        _ => new MinMaxCurve(size.CurveMin!, size.CurveMax!) { Multiplier = size.Multiplier * factor },
    };
}
