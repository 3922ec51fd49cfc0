namespace Engine;

public enum SubEmitterMoment
{
    /// <summary>Emits along the particle's way, as if each particle carried it.</summary>
    Birth,

    /// <summary>Gives its bursts where the particle ends.</summary>
    Death,

    /// <summary>Gives its bursts where the particle hits something.</summary>
    Collision,
}

/// <summary>Another system that emits where particles of this one are; it emits nothing by itself.</summary>
public struct SubEmitter
{
    [TemplateField] public ParticleSystem? System { get; set; }
    [TemplateField] public SubEmitterMoment When { get; set; }
}
