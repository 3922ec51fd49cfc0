namespace Main.Battle;

/// <summary>The screen of a room in which players gather before a battle.</summary>
internal interface IRoomScreen
{
    /// <summary>0 while the player is in no room.</summary>
    int RoomId { get; }
}
