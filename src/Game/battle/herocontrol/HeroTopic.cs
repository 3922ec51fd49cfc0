namespace Vandrix;

/// <summary>When something that a hero remembers is over.</summary>
public enum Moment
{
    /// <summary>A frame has been carried out, with the events of its clips.</summary>
    Frame,

    /// <summary>A fixed step is over; the physics that follow tell anew what the hero touches.</summary>
    Step,

    /// <summary>The animation has entered another state.</summary>
    State,
    Death,

    /// <summary>The hero takes on another form, or its own again.</summary>
    Form,
}

/// <summary>
/// One topic of a hero's control. What it remembers it alone writes; the control conducts it, and others ask it or tell it.
/// </summary>
public abstract class HeroTopic(KyBattleHeroControl control)
{
    protected KyBattleHeroControl Control { get; } = control;
    protected KyBattleHero Hero => Control.Hero;
    protected KyBattlePlayer Player => Control.BattlePlayer;
    protected KyBattleHeroEffect Effect => Control.Effect;
    protected HeroRule Rule => Control.Rule;
    protected Transform Transform => Control.Transform;
    protected Vector3 Position => Control.Transform.Position;

    /// <summary>The hero stands on its stage, and the tables are read.</summary>
    public virtual void Start() { }

    /// <summary>Lets go of what does not outlast the moment.</summary>
    public virtual void Forget(Moment moment) { }
}
