namespace Vandrix;

/// <summary>Something that only one hero has at home. It sits on the hero's root, beside the holder.</summary>
public class KyHomeHeroComponentBase : Component
{
    /// <summary>The hero has been built.</summary>
    public virtual void Initialize() { }
}
