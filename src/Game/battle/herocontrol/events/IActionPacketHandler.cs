namespace Vandrix;

/// <summary>A component on a hero that takes some of the hero's action messages.</summary>
public interface IActionPacketHandler
{
    List<battle.ACTION_ID> SupportedActionIds { get; }

    void Handle(battle.MltAction packet);
}
