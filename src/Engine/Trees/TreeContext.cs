namespace Engine;

/// <summary>What surrounds the files that are built: other assets, styles, and who hears of mistakes.</summary>
internal abstract class TreeContext
{
    public abstract TreeFile? Styles { get; }

    /// <summary>A template or another asset by its name. Null when there is none; a broken one is a placeholder.</summary>
    public abstract EngineObject? Find(string name, Type type);

    /// <summary>A template for a place inside another one, to be changed there. Null when there is none.</summary>
    public abstract SceneObject? Nest(string name);

    /// <summary>The template is on the way, so nobody can nest it yet.</summary>
    public abstract bool IsBeingBuilt(string name);

    /// <summary>Names of that kind, for hints.</summary>
    public abstract IEnumerable<string> Names(Type type);

    public abstract void Report(SourceError error);
}
