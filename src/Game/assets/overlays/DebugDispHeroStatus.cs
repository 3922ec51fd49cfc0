namespace Vandrix;

/// <summary>The settings of a display of a hero's state, which shows nothing.</summary>
public sealed class DebugDispHeroStatus : Component
{
    public TextLabel? m_Text;
    public string m_DisableColorCode = "grey";
}
