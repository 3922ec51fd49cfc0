/*
 * Lets callers name a text by its typed id alone: the enum's type selects the overload, which adds
 * the matching group and passes the id's number on as the key. Nothing here loads a group, so
 * until RequestLoad has brought it in, callers get the placeholder message instead of the text.
 */
namespace Vandrix;

public sealed partial class KyMasterDataText
{
    /// <summary>
    /// ReloadAll skips this group, so texts put there by ParseTextFromJson outlast a change of the
    /// content.
    /// </summary>
    public static string GetText(TEXT_ID_INFOMATION aTextId) => GetText(TEXT_GROUP_INDEX.INFOMATION, (int)aTextId);
    public static string GetText(TEXT_ID_BATTLE aTextId) => GetText(TEXT_GROUP_INDEX.BATTLE, (int)aTextId);
    public static string GetText(TEXT_ID_COMMON aTextId) => GetText(TEXT_GROUP_INDEX.COMMON, (int)aTextId);
    public static string GetText(TEXT_ID_BATTLE_TIPS aTextId) => GetText(TEXT_GROUP_INDEX.BATTLE_TIPS, (int)aTextId);
    public static string GetText(TEXT_ID_MAIN aTextId) => GetText(TEXT_GROUP_INDEX.MAIN, (int)aTextId);
    public static string GetText(TEXT_ID_CARD aTextId) => GetText(TEXT_GROUP_INDEX.CARD, (int)aTextId);
    public static string GetText(TEXT_ID_TUTORIAL aTextId) => GetText(TEXT_GROUP_INDEX.TUTORIAL, (int)aTextId);
    public static string GetText(TEXT_ID_HERO aTextId) => GetText(TEXT_GROUP_INDEX.HERO, (int)aTextId);
    public static string GetText(TEXT_ID_CHALLENGE aTextId) => GetText(TEXT_GROUP_INDEX.CHALLENGE, (int)aTextId);
    public static string GetText(TEXT_ID_PURCHASE aTextId) => GetText(TEXT_GROUP_INDEX.PURCHASE, (int)aTextId);
    public static string GetText(TEXT_ID_SEASON aTextId) => GetText(TEXT_GROUP_INDEX.SEASON, (int)aTextId);
    public static string GetText(TEXT_ID_LOVEVANDRIX aTextId) => GetText(TEXT_GROUP_INDEX.LOVEVANDRIX, (int)aTextId);
    public static string GetText(TEXT_ID_LOBBY aTextId) => GetText(TEXT_GROUP_INDEX.LOBBY, (int)aTextId);
    /// <summary>
    /// The one pair whose names differ; the lookup goes by the group's number, so the id type's
    /// name plays no part.
    /// </summary>
    public static string GetText(TEXT_ID_DIZEZIVER aTextId) => GetText(TEXT_GROUP_INDEX.LIVE_ARENA, (int)aTextId);
    public static string GetText(TEXT_ID_STAGEMAKER aTextId) => GetText(TEXT_GROUP_INDEX.STAGEMAKER, (int)aTextId);
    /// <summary>
    /// A further id type needs its own overload, since C# turns no enum into another implicitly.
    /// </summary>
    public static string GetText(TEXT_ID_SOUND aTextId) => GetText(TEXT_GROUP_INDEX.SOUND, (int)aTextId);

    /// <summary>The addresses among these texts come ready for use: they lie on the web server that the game server has named.</summary>
    public static string GetText(TEXT_ID_NETWORK aTextId) => KyGameStatus.FillInWebViewUrl(GetText(TEXT_GROUP_INDEX.NETWORK, (int)aTextId));
}
