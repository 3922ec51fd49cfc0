namespace Main;

/// <summary>Leads the home scene.</summary>
public sealed class MainControl : Singleton<MainControl>
{
    public Camera? mainCamera;
    public World.HeroManager heroManager = null!;

    /// <summary>Whether input waits for a screen change or an answer.</summary>
    public bool IsBlocking() => throw new NotSupportedException();

    /// <summary>Changes to the battle scene for the battle tutorial.</summary>
    public void ChangeTutorialScene(bool updateTutorialState, bool skipIfPlayed) => throw new NotSupportedException();
}
