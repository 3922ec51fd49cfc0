namespace Main.World;

/// <summary>Hears the taps on the hero of the home stage.</summary>
public sealed class HeroEventHandler : Component
{
    public bool IsEnabled = true;
}
