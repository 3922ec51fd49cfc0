namespace Vandrix;

/// <summary>The member's own profile at the platform. So far only the kind of its listeners.</summary>
public sealed class ORVMyProfile
{
    public interface ORVChangeMyProfileListener;
}
