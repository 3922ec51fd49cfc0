namespace Main;

/// <summary>Leads the home scene.</summary>
public sealed class MainControl : Singleton<MainControl>
{
    public Camera? mainCamera;

    /// <summary>Whether input waits for a screen change or an answer.</summary>
    public bool IsBlocking() => throw new NotSupportedException();
}
