using common;
using static Vandrix.TEXT_ID_LOBBY;

namespace Vandrix;

/// <summary>The lines that the lounge itself seems to say. They travel as a key and what it tells of, parted by ":".</summary>
internal static class LoungeNotice
{
    /// <summary>How many parts follow each key.</summary>
    private static readonly Dictionary<string, (TEXT_ID_LOBBY Text, int Parts)> s_notices = new()
    {
        ["LOBBY_LOGIN_HIGH_RANK_PLAYER"] = (TX_LOBBY_LOGIN_HIGH_RANK_PLAYER, 2),
        ["LOBBY_RECRUIT_CUSTOM_LOUNGE"] = (TX_LOBBY_RECRUIT_CUSTOM_LOUNGE, 1),
        ["LOBBY_RECRUIT_CUSTOM_BATTLE"] = (TX_LOBBY_RECRUIT_CUSTOM_BATTLE, 1),
        ["LOBBY_RECRUIT_BATTLE_ARENA"] = (TX_LOBBY_RECRUIT_BATTLE_ARENA, 1),
        ["LOBBY_RECRUIT_FREE_BATTLE"] = (TX_LOBBY_RECRUIT_FREE_BATTLE, 1),
        ["LOBBY_RECRUIT_2ON2_BATTLE"] = (TX_LOBBY_RECRUIT_2ON2_BATTLE, 1),
        ["LOBBY_NOTIFY_TRANSFER_HOST"] = (TX_LOBBY_NOTIFY_TRANSFER_HOST, 1),
    };

    /// <summary>What players read. A line with another key, or with too few parts, stays as it is.</summary>
    public static string Read(string line)
    {
        string[] parts = line.Split(':');
        if (!s_notices.TryGetValue(parts[0], out (TEXT_ID_LOBBY Text, int Parts) notice) || parts.Length <= notice.Parts) return line;
        object[] told = [.. parts.Skip(1).Take(notice.Parts).Select(static part => part.ApplyNgword())];
        return string.Format(KyMasterDataText.GetText(notice.Text), told);
    }

    /// <summary>Another player's program can send anything. Only what ours sends is believed to come from the lounge.</summary>
    public static bool IsForged(ChatMessage line) =>
        line is { messageType: MessageType.MESTYPE_SYSTEM, userId: not 0 } && !s_notices.ContainsKey(line.chatMessage.Split(':')[0]);
}
