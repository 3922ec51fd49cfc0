namespace Vandrix;

/// <summary>A component on a hero's template that is set up once, when the hero has been created.</summary>
public interface IHeroComponent
{
    /// <param name="heroVariation">the costume's number</param>
    void Initialize(int heroId, int heroVariation);
}
