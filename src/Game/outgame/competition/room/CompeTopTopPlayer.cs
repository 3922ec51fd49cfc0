namespace Main.Competition;

/// <summary>Announces a player who has just taken the lead.</summary>
public sealed class CompeTopTopPlayer : Component
{
    public void Init() => SceneObject.SetActive(false);
}
