using Servers.Content;
using Vandrix;
using static Vandrix.vdx_Param_All_ID;

namespace Servers.Game.Crowds;

/// <summary>
/// Texts as long as players may write them. Half of them are in Chinese letters, the widest that there are, and the others in long
/// words, which leave lines half empty.
/// </summary>
/// <param name="first">the number of the first name</param>
internal sealed class WidestTexts(Tables tables, int first)
{
    private const string Chinese = "守護海港燈塔的大船長帶領所有夥伴揚帆出航，一起佔領每一座島嶼，";
    private const string English = "Grandmaster Wolmmington commandeers magnificent merchantmen, wherever worthwhile winnings await. ";

    public string Name(int index) => Numbered(index, PROFILE_TEXT_LIMIT, static row => row.param1);
    public string GuildName(int index) => Numbered(index, GUILD_INPUT_ITEM_LENGTH, static row => row.param1);
    public string ShortName(int index) => Text(index, Limit(GUILD_INPUT_ITEM_LENGTH, static row => row.param2));
    public string GuildComment(int index) => Text(index, Limit(GUILD_INPUT_ITEM_LENGTH, static row => row.param5));
    public string StageName(int index) => Numbered(index, STAGEMAKER_STAGE_INFO_LIMIT, static row => row.param1);
    public string StageComment(int index) => Text(index, Limit(STAGEMAKER_STAGE_INFO_LIMIT, static row => row.param2));
    public string CompetitionName(int index) => Numbered(index, COMPE_TEXT_LIMIT, static row => row.param1);
    public string Post(int index) => Text(index, Limit(TIMELINE_TEXT_LIMIT, static row => row.param1));

    /// <summary>With a number in wide digits at its end, so that no two are alike.</summary>
    private string Numbered(int index, string limit, Func<KyMasterDataAllRecord, float> lengthOf)
    {
        string number = string.Concat($"{first + index:0000}".Select(static digit => (char)(digit - '0' + '０')));
        return Text(index, Limit(limit, lengthOf) - number.Length).TrimEnd() + number;
    }

    private static string Text(int index, int length)
    {
        string phrase = index % 2 == 0 ? Chinese : English;
        return string.Concat(Enumerable.Repeat(phrase, 1 + (length / phrase.Length)))[..length];
    }

    private int Limit(string row, Func<KyMasterDataAllRecord, float> lengthOf) => (int)lengthOf(tables.Parameter(row));
}
