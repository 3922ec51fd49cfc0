namespace Main.Account.Hero;

/// <summary>The screen on which the player chooses the main hero.</summary>
public sealed class HeroListView : Common.MainContentView
{
    /// <summary>The chosen hero greets the one before it in a way of its own.</summary>
    public bool IsVareriEffect { get; private set; }

    public void ResetVareriEffect() => IsVareriEffect = false;
}
