using common;
using Main.Windows;

namespace Lobby.Windows;

/// <summary>Asks who has come to a gate whether to fight or to watch. One of the three actions runs.</summary>
public sealed class KyLobbyGuiSelectBattleJoinType
    : BaseWindow<(Action JoinBattle, Action JoinAudience, Action Close, LobbyAdapterType AdapterType)>;
