using Main.Common;

namespace Main.Battle.Custom;

/// <summary>A private room of two teams under its host's rules.</summary>
public sealed class CustomRoomView : MainContentView;
