namespace Vandrix;

/// <summary>An effect that wants to know the hero who sent it.</summary>
public interface IHeroDependEffect
{
    void Initialize(KyBattleHeroControl heroControl);
}
