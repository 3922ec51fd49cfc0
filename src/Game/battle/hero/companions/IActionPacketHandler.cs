namespace Vandrix;

/// <summary>A component on a hero's own object that takes the relay's actions of certain ids.</summary>
public interface IActionPacketHandler
{
    ACTIONID[] SupportedActionIds { get; }

    void Handle(MLTACTION packet);
}
