namespace Vandrix;

/// <summary>A component on a hero's own object that takes the relay's actions of certain ids.</summary>
public interface IActionPacketHandler
{
    battle.ACTION_ID[] SupportedActionIds { get; }

    void Handle(battle.MltAction packet);
}
