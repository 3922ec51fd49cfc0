namespace Vandrix;

/// <summary>The saved layout of the spectator's screen; the names are the tags of one group.</summary>
public enum ESaveBattleWatch { UiState, CameraMode, GroupId, ZoomMapEnable }
