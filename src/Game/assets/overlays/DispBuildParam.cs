namespace Vandrix;

/// <summary>The settings of a display of the build's parameters, which shows nothing.</summary>
public sealed class DispBuildParam : Component
{
    public TextLabel? m_Text;
}
