namespace minigame.shooting.state;

public interface IState
{
    void Enter();
    void Exit();
}

/// <summary>A state in which others do the work.</summary>
public sealed class Empty : IState
{
    public static readonly Empty Instance = new();

    public void Enter() { }
    public void Exit() { }
}
