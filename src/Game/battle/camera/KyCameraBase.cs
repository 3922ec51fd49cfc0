namespace Vandrix;

/// <summary>Leads a camera.</summary>
public abstract class KyCameraBase : Component
{
    public Camera? m_Camera;
}
