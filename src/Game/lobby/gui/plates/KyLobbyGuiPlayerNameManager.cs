using common;

namespace Vandrix;

/// <summary>Makes and finds the plates and speech balloons over the lounge's heroes.</summary>
public sealed class KyLobbyGuiPlayerNameManager : Singleton<KyLobbyGuiPlayerNameManager>
{
    /// <summary>The player's setting: no names are shown.</summary>
    public bool IsForceHidePlayerName { get; set; }

    public static bool RegistBattlePlayer(KyLobbyPlayer? aBattlePlayer) => false;
    public static void UnregistBattlePlayer(int aUserId) { }
    public static void StartVisible() { }
    public static void SetIsShow(bool aIsShow) { }
    public static void Show() => SetIsShow(true);
    public static void Hide() => SetIsShow(false);
    public static void Speak(ChatMessage aChatMsg) { }
    public static void ShowAdapterIcon(LobbyAdapterJoinType aType, int aUserId) { }
    public static void HideAdapterIcon(int aUserId) { }
    public static void ShowPlayerName() { }
    public static void ShowPlayerName(int aUserId) { }
    public static void HidePlayerName() { }
    public static void HidePlayerName(int aUserId) { }
    public static void RefreshName() { }
    public static bool EndBattle() => false;
}
