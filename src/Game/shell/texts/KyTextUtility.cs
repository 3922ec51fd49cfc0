using System.Text;
using Main.CacheData;

namespace Vandrix;

/// <summary>Texts and asset names with places for the names of heroes, cards, elements and players, such as "Hero/%HERO%".</summary>
public static class KyTextUtility
{
    private const char REPLACE_DELIMITER_CHAR = '%';
    private const string FORMAT_HERO_PREFAB = "Hero/%HERO%";
    private const string FORMAT_HERO_ICON = "Vandrix/ui_game_vdx_%HERO%";
    private const string FORMAT_HERO_FRIEND_ICON = "Vandrix/ui_game_vdx_friend_%HERO%";

    /// <summary>Of fire, water and tree.</summary>
    private static readonly string[] REPLACE_ATTR = ["fire", "water", "tree"];
    private static readonly string[] s_attributeNames = ["火", "水", "木"], s_englishAttributeNames = ["fire", "water", "nature"];

    private static readonly Dictionary<string, ConvertFunc> g_dicReplaceTargetFunc = new()
    {
        ["HERO"] = ForOne(static id => KyMasterDataHero.GetById(id)?.file),
        ["HRNM"] = ForEach(static id => KyMasterDataHero.GetById(id)?.Name),
        ["CARD"] = ForOne(static id => Card(id)?.file),
        ["CDNM"] = ForOne(static id => Card(id)?.Name()),
        ["SKNM"] = ForOne(static id => KyMasterDataCardSkill.IsValid ? KyMasterDataCardSkill.Instance.GetRecordById(id)?.Name() : null),
        ["ATTR"] = ForOne(static attribute => OfAttribute(REPLACE_ATTR, attribute)),
        ["ARNM"] = ForOne(
            static attribute => OfAttribute(KyLanguageDefine.IsEnglish ? s_englishAttributeNames : s_attributeNames, attribute)),
        ["PLNM"] = ForOne(static userId => KyBattlePlayerManager.GetBattlePlayerByUserId(userId)?.m_playerInfoLink?.user.Name()),
    };

    // Not the shared builder: looking a name up may take that one.
    private static readonly StringBuilder s_text = new();

    /// <summary>Finds the text for a place.</summary>
    /// <param name="userdParamCount">how many parameters it has used, 0 or 1</param>
    private delegate string ConvertFunc(ref int userdParamCount, int aParamIndex, int[] aParams);

    /// <summary>
    /// Fills the places with what the parameters stand for, in their order. Only heroes' names work with more than one parameter.
    /// </summary>
    public static string ConvertFormatText(string aText, int[] aParams)
    {
        int next = 0;
        return Fill(aText, name =>
        {
            int used = 0;
            string text = g_dicReplaceTargetFunc.TryGetValue(name, out ConvertFunc? convert) ? convert(ref used, next, aParams) : "";
            next += used;
            return text;
        });
    }

    /// <summary>Each place takes the one that its name asks for.</summary>
    public static string ConvertText(
        string aText, int aHeroId, int aCardId, int aAttrId, int aPlayerId, int aSkillId) => Fill(aText, name =>
    {
        int used = 0, parameter = name switch
        {
            "HERO" or "HRNM" => aHeroId,
            "CARD" or "CDNM" => aCardId,
            "ATTR" or "ARNM" => aAttrId,
            "PLNM" => aPlayerId,
            _ => aSkillId,
        };
        return g_dicReplaceTargetFunc.TryGetValue(name, out ConvertFunc? convert) ? convert(ref used, 0, [parameter]) : "";
    });

    public static string GetHeroPrefabName(int aHeroId) => ConvertFormatText(FORMAT_HERO_PREFAB, [aHeroId]);

    /// <summary>The picture of a hero in the battle's interface.</summary>
    public static string GetHeroIconName(int aHeroId, int aGroupId)
    {
        bool isFriend = KyBattleUtility.GetTeamSide(aGroupId) == (int)ETeamSide.Friend;
        string name = ConvertFormatText(isFriend ? FORMAT_HERO_FRIEND_ICON : FORMAT_HERO_ICON, [aHeroId]);
        return Sbt.i + name + (aGroupId == (int)EGroupId.Blue ? "_f" : "_e");
    }

    /// <summary>What stands between two marks is a place; a mark without a second one is a character like any other.</summary>
    private static string Fill(string text, Func<string, string> textFor)
    {
        int open = text.IndexOf(REPLACE_DELIMITER_CHAR), copied = 0;
        if (open < 0) return text;
        s_text.Clear();
        while (open >= 0 && text.IndexOf(REPLACE_DELIMITER_CHAR, open + 1) is > 0 and var close)
        {
            s_text.Append(text, copied, open - copied).Append(textFor(text[(open + 1)..close]));
            copied = close + 1;
            open = text.IndexOf(REPLACE_DELIMITER_CHAR, copied);
        }
        return s_text.Append(text, copied, text.Length - copied).ToString();
    }

    private static ConvertFunc ForOne(Func<int, string?> textOf)
    {
        ConvertFunc each = ForEach(textOf);
        return (ref int used, int index, int[] parameters) => parameters.Length == 1 ? each(ref used, index, parameters) : "";
    }

    private static ConvertFunc ForEach(Func<int, string?> textOf) => (ref int used, int index, int[] parameters) =>
    {
        if (index >= parameters.Length) return "";
        used = 1;
        return textOf(parameters[index]) ?? "";
    };

    private static KyMasterDataCardRecord? Card(int id) => KyMasterDataCard.IsValid ? KyMasterDataCard.Instance.GetRecordById(id) : null;

    private static string OfAttribute(string[] words, int attribute) => (EAttributeType)attribute switch
    {
        EAttributeType.Fire => words[0],
        EAttributeType.Water => words[1],
        EAttributeType.Tree => words[2],
        _ => "",
    };
}
