namespace Vandrix;

/// <summary>The number pad by which a player joins a room that battles on a player-made stage. It shows the stage first.</summary>
public sealed class KyStageMakerUiSearchRoomView : Main.Battle.Common.BattleRoomIdView;
