using minigame.shooting.state;

namespace minigame.shooting;

/// <summary>Makes the ship.</summary>
[TemplateRecord]
public sealed class HeroSpawner
{
    public HeroController heroTemplate = null!;

    /// <summary>Marks where it plays, and where it waits.</summary>
    public RectTransform appearancePosition = null!, hiddenPosition = null!;

    public HeroController Spawn(ShootingController owner, RectTransform heroParent, RectTransform bulletParent,
        HeroStateController.State initialState)
    {
        HeroController hero = EngineObject.Copy(heroTemplate);
        hero.Transform.SetParent(heroParent, keepWorldPlacement: false);
        hero.SceneObject.SetActive(true);
        return hero.Setup(owner, appearancePosition.LocalPosition, hiddenPosition.LocalPosition, bulletParent, initialState);
    }
}
