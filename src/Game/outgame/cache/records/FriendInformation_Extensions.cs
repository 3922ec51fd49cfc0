/*
 * Finds the master data behind a friend's news: its news row by type, its card and pictures by
 * card id.
 */
using structure;

namespace Vandrix;

/// <summary>What the time line shows of a friend's news.</summary>
public static class FriendInformation_Extensions
{
    private const int FirstNewsRow = 10000;

    /// <summary>
    /// Types 1 to 3 read rows 10001 to 10003, so type 2 reads 10002; other types ask for row 0.
    /// </summary>
    public static KyMasterDataInfomationRecord? Data(this FriendInformation? source) => source is null
        ? null
        : KyMasterDataInfomation.Instance.GetRecordById((int)source.type is >= 1 and <= 3 ? FirstNewsRow + (int)source.type : 0);

    public static KyMasterDataCardRecord? Card(this FriendInformation? source) =>
        source is null ? null : KyMasterDataCard.Instance.GetRecordById(source.cardId);

    public static string ImageCardPath(this FriendInformation? source) =>
        source is null ? "" : KyMasterDataCard.Instance.GetFileById(source.cardId);

    /// <summary>
    /// Also "" when the card id has no record.
    /// </summary>
    public static string ImageCardRarityPath(this FriendInformation? source) => source.Card()?.ImageRarity() ?? "";
}
