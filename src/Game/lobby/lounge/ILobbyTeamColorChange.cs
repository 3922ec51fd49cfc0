namespace Vandrix;

/// <summary>Something of a player's that changes its colour when the player changes sides in the lobby.</summary>
public interface ILobbyTeamColorChange
{
    void SetTeamColor(EGroupId groupId);
    int OwnerUserId { get; }
}
